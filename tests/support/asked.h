// What was asked of the mode, to compare with: `Describe(call)` gives "19(4,2)", its number and what it
// carries. Zeros at the end are left out.
#pragma once

#include <string>

#include "shell/request.h"

namespace asked {

// What a call carries, without its number; records that nobody compares give nothing.
std::string Arguments(const RequestCall& call);

std::string Describe(const RequestCall& call);

}  // namespace asked
