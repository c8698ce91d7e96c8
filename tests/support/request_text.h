// Describes requests to the game or login mode as texts, so that tests can compare them:
// `DescribeRequest(kModeWearItem, 4, 2)`.
#pragma once

#include <array>
#include <string>
#include <tuple>
#include <type_traits>
#include <utility>
#include <vector>

#include "session/chat/chat_room.h"
#include "session/guild/guild.h"
#include "session/skills/skill_info.h"
#include "shell/request.h"
#include "ui/mode_messages.h"

namespace request_text {

// The argument types of all requests that can be described. Add a line if a test needs another request.
using Signatures =
    std::tuple<std::tuple<>, std::tuple<int>, std::tuple<int, int>, std::tuple<int, int, int>,
               std::tuple<int, bool>, std::tuple<int, int, bool>, std::tuple<int, int, int, bool>,
               std::tuple<bool>, std::tuple<bool, bool>, std::tuple<int, long long>, std::tuple<std::string>,
               std::tuple<std::string, bool>, std::tuple<int, std::string>, std::tuple<int, int, std::string>,
               std::tuple<std::string, std::string, std::string>, std::tuple<std::string, std::string, bool>,
               std::tuple<int, int, int, int>, std::tuple<std::uint32_t, std::uint32_t, int>,
               std::tuple<std::array<int, 6>>, std::tuple<int, int, std::array<int, 6>>,
               std::tuple<bool, int, int, std::vector<int>, std::vector<int>>,
               std::tuple<AuctionSearch, int, std::string, int>, std::tuple<OwnAuctions>,
               std::tuple<std::string, ChatRoomRole>, std::tuple<ChatRoomInfo>,
               std::tuple<int, GuildRelation>, std::tuple<SkillInfo, int, bool>,
               std::tuple<ExperienceShare, bool, bool>, std::tuple<PetCommand>, std::tuple<HomunculusCommand>,
               std::tuple<MercenaryCommand>, std::tuple<RestartChoice>>;

template <typename Signature, typename List>
inline constexpr bool kIsOneOf = false;
template <typename Signature, typename... Known>
inline constexpr bool kIsOneOf<Signature, std::tuple<Known...>> = (std::is_same_v<Signature, Known> || ...);

// Returns the arguments of the request as a text. It is empty if their types aren't in `Signatures`.
std::string DescribeArguments(const RequestCall& call);

// Returns the request's number and arguments, as "19(4,2)". Zeros at the end are left out.
std::string DescribeCall(const RequestCall& call);

}  // namespace request_text

// Describes a request as "19(4,2) ": its number, its arguments and a space. `UIScreen::TakeRequests` returns
// the requests of the windows in the same form, so tests can compare the two.
template <typename Result, typename... Args>
std::string DescribeRequest(Request<Result, Args...> request, std::type_identity_t<Args>... args) {
    static_assert(request_text::kIsOneOf<std::tuple<Args...>, request_text::Signatures>,
                  "add its signature above");
    return request_text::DescribeCall(RequestCall(request, std::move(args)...)) + " ";
}
