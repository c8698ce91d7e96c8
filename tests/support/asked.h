// What was asked of the mode, to compare with: `Asked(kModeWearItem, 4, 2)`.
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

namespace asked {

// What calls carry that can be told. To compare others, add theirs here.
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
               std::tuple<ExperienceShare, bool, bool>, std::tuple<PetWish>, std::tuple<HomunculusWish>,
               std::tuple<MercenaryWish>, std::tuple<RestartPlace>>;

template <typename Signature, typename List>
inline constexpr bool kIsIn = false;
template <typename Signature, typename... Known>
inline constexpr bool kIsIn<Signature, std::tuple<Known...>> = (std::is_same_v<Signature, Known> || ...);

// What a call carries, without its number; nothing when its signature is none of those.
std::string Arguments(const RequestCall& call);

// "19(4,2)": its number and what it carries. Zeros at the end are left out.
std::string Describe(const RequestCall& call);

}  // namespace asked

// As `UIScreen::TakePosts` tells it.
template <typename Result, typename... Args>
std::string Asked(Request<Result, Args...> request, std::type_identity_t<Args>... args) {
    static_assert(asked::kIsIn<std::tuple<Args...>, asked::Signatures>, "add its signature above");
    return asked::Describe(RequestCall(request, std::move(args)...)) + " ";
}
