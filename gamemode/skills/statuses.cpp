// Statuses of actors, such as blessed, poisoned or hidden, when they begin and end. The player's own statuses
// also have icons.
#include <algorithm>
#include <optional>

#include "gamemode/actors/lasting_effects.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/skills/status_notices.h"
#include "platform/clock.h"
#include "render/sound_mgr.h"
#include "render/texts/msg_strings.h"
#include "session/character/player_state.h"
#include "session/chat/chat_line_kind.h"
#include "session/companions/companions.h"
#include "session/higher_layers.h"
#include "session/party/party.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "session/skills/skill_book.h"
#include "session/skills/status_ids.h"
#include "shell/packet_values.h"
#include "ui/chat.h"
#include "world/actors/player.h"
#include "world/actors/tables/status_looks.h"
#include "world/effects/vex_effect.h"
#include "world/map/world.h"

namespace {

// What either packet says about one status of one actor. After a packet without a duration,
// `endTime` stays at `kNoEnd` and both values stay 0, so code that relies on them has to look at
// `isTimed` first.
struct StatusChange {
    int statusId = 0;
    int actorId = 0;
    bool isOn = false;
    bool isTimed = false;  // Whether the packet also contained the fields below.
    std::uint32_t endTime = TimedStatus::kNoEnd;
    int value = 0, value2 = 0;

    bool IsSphere() const { return statusId >= kFirstSphereStatus && statusId <= kLastSphereStatus; }
    // For spheres, the lowest two bits select one of four kinds, so a value of 6 is kind 2. The
    // spin counter keeps its whole value, and other statuses store 0.
    int GetStoredValue() const { return IsSphere() ? value & 3 : statusId == kSpinCounterStatus ? value : 0; }
};

constexpr bool IsShownStatus(int status) {
    return std::ranges::any_of(kShownStatuses, [status](const StatusRange& range) {
        return status >= range.first && status <= range.last;
    });
}
// Every status in `kStatusLooks` or `kStatusNotices` has to be in `kShownStatuses`, too. Otherwise the player
// wouldn't see it on their own character and would get no text.
static_assert(std::ranges::all_of(kStatusLooks, IsShownStatus, &StatusLook::status),
              "a status with a look is missing in `kShownStatuses`");
// The third argument projects each row to its id, so the same check works for both tables.
static_assert(std::ranges::all_of(kStatusNotices, IsShownStatus, &StatusNotice::statusId),
              "a status with a notice is missing in `kShownStatuses`");

bool IsShown(const StatusChange& change) {
    const int id = change.statusId;
    if (change.isOn && !change.isTimed && std::ranges::find(kTimedStatuses, id) != std::end(kTimedStatuses))
        return false;
    // The end of this status gives no text and no change of the player's look. It is still removed
    // from the stored statuses, because `ApplyStatus` stores first.
    if (!change.isOn && id == kGodsWillStatus) return false;
    return IsShownStatus(id);
}

// --- The player's own statuses

// Some statuses keep their time and value when the server sends them again without these.
bool KeepsTime(const StatusChange& change) {
    // This applies just to a status that is already stored. If it isn't there yet, the packet is
    // stored as a new status without an end.
    return change.isOn && !change.isTimed &&
           (change.statusId == kAttackSpeedUpStatus || change.statusId == kOtherAgilityUpStatus ||
            change.IsSphere()) &&
           g_session.HasStatusEffect(change.statusId);
}

void StoreStatus(const StatusChange& change) {
    if (change.statusId == kSkillDelayStatus && !change.isOn)
        g_session.m_skillBook.delays.erase(SkillBook::kAllSkills);
    // A delay with a duration applies to the skills as a whole and is kept in the skill book under
    // `kAllSkills`, not among the statuses. Switching it off removes that entry above and then
    // goes on to the normal removal below.
    if (change.statusId == kSkillDelayStatus && change.isOn && change.isTimed) {
        g_session.m_skillBook.delays[SkillBook::kAllSkills] = change.endTime;
        return;
    }
    if (KeepsTime(change)) return;
    auto& statuses = g_session.m_statusEffects;
    // Removing the old entry first keeps one entry for each status. A status that is sent again
    // gets its new time and value and moves to the end of the list, and one that ends is simply
    // not added again.
    std::erase_if(statuses, [&](const TimedStatus& kept) { return kept.statusId == change.statusId; });
    if (change.isOn) statuses.push_back({change.statusId, change.endTime, change.GetStoredValue()});
}

// An empty result means that the status wasn't stored. It has to differ from 0, because 0 is also
// a valid kind of sphere.
std::optional<int> FindStoredValue(int statusId) {
    const auto& statuses = g_session.m_statusEffects;
    const auto kept = std::ranges::find(statuses, statusId, &TimedStatus::statusId);
    return kept != statuses.end() ? std::optional(kept->value) : std::nullopt;
}

// Shows a sphere of fire, lightning, water or stone. The value of the status selects which one.
void ShowSphere(CPlayer& player, const StatusChange& change, std::optional<int> formerValue) {
    // Without the further fields the kind isn't known, and a value of 0 would wrongly select the
    // first one. The sphere that is already there stays.
    if (change.isOn && !change.isTimed) return;
    // The packet for the end needn't name the kind, since the stored value tells which effect to
    // stop. When kind 1 is replaced by a value of 6, the effect at offset 1 stops and the one at
    // offset 2 starts.
    if (formerValue) player.StopEffect(kFirstSphereEffect + *formerValue);
    if (change.isOn) player.StartSkillEffect(kFirstSphereEffect + change.GetStoredValue(), {}, 1);
}

void ShowStatusOnPlayer(const StatusChange& change, std::optional<int> formerValue) {
    CPlayer& player = *GetWorld()->GetPlayer();
    if (change.IsSphere()) return ShowSphere(player, change, formerValue);
    switch (change.statusId) {
        case kChaseStrengthStatus:
            if (change.isOn) PlayWave("lava_golem_move.wav");
            break;
        case kAbyssMarshStatus:
            if (change.isOn && change.isTimed) player.LaunchEffect(kAbyssMarshEffect);
            break;
        default: break;
    }
    // This gets the value from the packet, not the stored one, which is 0 for most statuses.
    // Spheres don't come here, as `ShowSphere` has handled them.
    player.ShowStatus(change.statusId, change.isOn, change.value);
}

// Restarts the effect that draws the column of status icons.
void RefreshPlayerEffect() {
    CPlayer* player = GetWorld()->GetPlayer();
    if (CVexEffect* icons = player->FindEffect(kStatusIconsEffect)) icons->Rewind();
}

// --- Texts for the player

std::string GetNotice(const StatusChange& change) {
    // The value is a bonus in percent and is shown as a factor: 50 becomes 50 / 100.0 + 1.0 = 1.5.
    // Without a duration there are no values, so the table below is used instead.
    if (change.statusId == kMoreJobExperienceStatus && change.isOn && change.isTimed)
        return FormatMsg(kTextMoreJobExperience, change.value2, change.value / 100.0 + 1.0);
    const auto row = std::ranges::find(kStatusNotices, change.statusId, &StatusNotice::statusId);
    if (row == std::end(kStatusNotices)) return {};
    const TextId text = change.isOn ? row->begins : row->ends;
    return text != kNoText ? MsgStr(text) : "";
}

// `member` is the name of a party member, or empty for the player.
void ReportStatus(const StatusChange& change, const std::string& member) {
    constexpr TextColor kBegins = kCyanColor, kEnds = kRed;
    const std::string notice = GetNotice(change);
    if (notice.empty()) return;
    const std::string prefix = member.empty() ? "" : FormatMsg(kTextStatusOfMember, member);
    // The beginning and the end differ in colour, and the kind of line separates the player's own
    // statuses from those of the party.
    Report(prefix + notice, change.isOn ? kBegins : kEnds, member.empty() ? kStatusLine : kPartyStatusLine);
}

// --- Packets

void ApplyStatus(const StatusChange& change) {
    // Other actors change their look even if the status isn't in `kShownStatuses`. The text is
    // independent of that: a party member who is online gets one even if their actor isn't found
    // in the world.
    if (!IsMe(change.actorId)) {
        if (CGameActor* actor = GetWorld()->GetGameActorById(change.actorId))
            actor->ShowStatus(change.statusId, change.isOn, change.value);
        const PartyMemberInfo* member = g_session.m_party.members.Find(change.actorId);
        if (member != nullptr && member->isOnline && IsShown(change)) ReportStatus(change, member->name);
        return;
    }
    // This has to come before `StoreStatus`, which overwrites or removes the value. `ShowSphere`
    // needs it to stop the former sphere.
    const std::optional<int> formerValue = FindStoredValue(change.statusId);
    StoreStatus(change);
    RefreshPlayerEffect();
    // Statuses that aren't shown on the character have been stored by now, and the icons have been
    // refreshed for them too.
    if (!IsShown(change)) return;
    ReportStatus(change, {});
    ShowStatusOnPlayer(change, formerValue);
}

// Reads the fields with which both status packets begin. `OnStatusChangeTimed` continues from
// there with the time and the two values.
StatusChange ReadStatus(ByteReader& in) {
    StatusChange change;
    change.statusId = in.I16();
    change.actorId = in.I32();
    change.isOn = in.U8() != 0;
    return change;
}

void OnStatusChange(CGameMode&, ByteReader& in) { ApplyStatus(ReadStatus(in)); }

void OnStatusChangeTimed(CGameMode&, ByteReader& in) {
    StatusChange change = ReadStatus(in);
    change.isTimed = true;
    const std::uint32_t left = in.U32();
    // `kEndlessStatus` means that the status has no end. Only for `kSkillDelayStatus`, it is a normal
    // duration.
    const bool isEndless = left == kEndlessStatus && change.statusId != kSkillDelayStatus;
    // The packet tells the time that is left, but the end is stored in game time: at 50000 with
    // 3000 left, it is 53000. An endless status still counts as timed, so `IsShown` lets it
    // through.
    change.endTime = isEndless ? TimedStatus::kNoEnd : GetSessionGame().GetGameTime() + left;
    change.value = in.I32();
    change.value2 = in.I32();
    ApplyStatus(change);
}

void OnActorStatusUpdate(CGameMode&, ByteReader& in) {
    const int id = in.I32();
    const std::uint32_t option = in.U32();
    const int level = in.I32();
    // The other fields are read into variables first because C++ doesn't fix the order in which
    // arguments are evaluated. One read in the call is harmless, but two could swap their fields.
    ApplyActorStatus(id, option, level, in.I32());
}

// clang-format off
constexpr GamePacket kStatusesPackets[] = {
    {kTellStatus,       OnStatusChange},
    {kTellActorOptions, OnActorStatusUpdate},
    {kTellTimedStatus,  OnStatusChangeTimed},
};
// clang-format on

}  // namespace

constinit const GameHandlers kStatusesHandlers{kStatusesPackets, {}, {}};
