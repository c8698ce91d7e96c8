// What was asked of the mode, to compare with: `Asked(kModeWearItem, 4, 2)`.
#pragma once

#include <string>
#include <type_traits>
#include <utility>

#include "shell/request.h"

namespace asked {

// What a call carries, without its number; records that nobody compares give nothing.
std::string Arguments(const RequestCall& call);

// "19(4,2)": its number and what it carries. Zeros at the end are left out.
std::string Describe(const RequestCall& call);

}  // namespace asked

// As `UIScreen::TakePosts` tells it.
template <typename Result, typename... Args>
std::string Asked(Request<Result, Args...> request, std::type_identity_t<Args>... args) {
    return asked::Describe(RequestCall(request, std::move(args)...)) + " ";
}
