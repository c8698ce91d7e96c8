#include "gamemode/names/name_display.h"

#include "core/service.h"
#include "gamemode/game_mode.h"
#include "gamemode/input/follow_target.h"
#include "gamemode/names/name_balloon.h"
#include "gamemode/player_state.h"
#include "session/character/job_kind.h"
#include "session/character/player_state.h"
#include "session/guild/emblem_cache.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/objects/item.h"
#include "world/objects/mouse_pointer.h"

namespace {

constexpr TextColor kItemColor = Rgb(255, 0xef, 0x95);
constexpr TextColor kWeakColor = Rgb(0x9b, 0x9b, 0x9b);
// Limits for the player's level minus the monster's level. From `kWeakFrom` on, the monster counts as weak.
// Below `kStrongBelow`, it counts as strong.
constexpr int kWeakFrom = 16, kStrongBelow = -10;

struct NameColors {
    TextColor text, outline{};
};

// The Portuguese regional edition highlights the names of its staff, who have these ids.
bool IsHighlightedStaff(int id) {
    return g_serviceType == kPortugueseService && id >= 1610001 && id <= 1610010 && id != 1610005 &&
           id != 1610008;
}

// The colour of a monster's name shows how strong the monster is.
NameColors GetNameColors(const CGameMode& mode, const CGameActor& actor) {
    if (IsHighlightedStaff(actor.m_gid)) return {kRed, Rgb(0x64, 0x64, 0x64)};
    if (actor.m_level > 0 && IsMonster(&actor)) {
        const int above = g_session.m_status.baseLevel - actor.m_level;
        if (above >= kWeakFrom) return {kWeakColor};
        if (above < kStrongBelow) return {kRed};
    }
    return {GetNameColor(mode, actor.GetJob(), actor.m_gid)};
}

// The name of a dying monster can't be requested, because the client has already given it another id.
bool IsDying(const CGameActor& actor) {
    return !IsPlayerJob(actor.GetJob()) && (actor.m_state == kStateDead || actor.m_dieAfterHits);
}

void Hide(ShownName& name) {
    g_windowMgr.PostDelete(name.balloon);
    name = {};
}

// Closes the old balloon if the name now belongs to another actor or item, because names above and beside an
// actor need different kinds of balloons.
UINameBalloonText& PrepareNameBalloon(ShownName& name, int ownerId, NamePosition place) {
    if (name.ownerId != ownerId) Hide(name);
    name.ownerId = ownerId;
    name.isWanted = true;
    MakeNameBalloon(name.balloon, place);
    return *name.balloon;
}

void ShowActorName(CGameMode& mode, ShownName& name, const CGameActor& actor, const NameColors& colors) {
    const ActorNameLines& lines = mode.m_names.GetActorFullName(actor.m_gid);
    if (lines[0].empty()) return;
    UINameBalloonText& balloon =
        PrepareNameBalloon(name, actor.m_gid, actor.m_isPc ? mode.m_namePosition : kNameBelow);
    balloon.SetNameLines(lines, !IsPlayerJob(actor.GetJob()));
    const bool hasEmblem = g_session.m_options.isEmblemOn && actor.GetGuildId() != 0;
    balloon.SetEmblem(hasEmblem ? GetEmblemFileName(actor.GetGuildId(), actor.GetEmblemVersion())
                                : std::string());
    balloon.SetColors(colors.text, colors.outline);
}

// Shows the name beside the item, as vertical text.
void ShowItemName(ShownName& name, const CItem& item) {
    UINameBalloonText& balloon = PrepareNameBalloon(name, item.m_objectId, kNameRight);
    balloon.SetNameLines({item.m_name}, true);
    balloon.SetEmblem({});
    balloon.SetColors(kItemColor, kBlack);
}

void Update(ShownName& name) {
    if (!name.isWanted) return Hide(name);
    name.isWanted = false;
}

}  // namespace

TextColor GetNameColor(const CGameMode& mode, int job, int actorId) {
    const auto account = static_cast<std::uint32_t>(actorId);
    if (IsYellowAid(account)) return Rgb(255, 255, 0);
    if (const TextColor special = GetSpecialAidColor(account); special != kNoColor) return special;
    if (mode.m_names.IsMarkedNameId(actorId)) return Rgb(0xee, 0x6d, 0x6a);
    const JobKind kind = GetJobKind(job);
    return kind == JobKind::Npc       ? Rgb(0x95, 0xb8, 0xf7)
           : kind == JobKind::Monster ? Rgb(255, 0xc3, 0xc3)
                                      : kWhite;
}

void ShowHoverName(CGameMode& mode, int id) {
    const CGameActor* actor = FindActor(id);
    if (actor == nullptr) {
        const CItem* item = GetWorld()->GetItemById(id);
        if (item != nullptr) ShowItemName(mode.m_nameDisplay.hovered, *item);
        return;
    }
    if (actor->GetJob() == kPortalJob || IsDying(*actor)) return;
    ShowActorName(mode, mode.m_nameDisplay.hovered, *actor, GetNameColors(mode, *actor));
    if (mode.m_nameDisplay.copyNameMode && IsPlayerJob(actor->GetJob()) && IsAdminAid(g_session.m_accountId))
        GetChat().SetWhisperTarget(mode.m_names.GetActorName(id));
}

void MarkTarget(CGameMode& mode) {
    const int followed = GetFollowedActor();
    const int targetId = followed != 0 ? followed : GetPlayer().GetAttackTarget();
    const CGameActor* target = targetId == 0 ? nullptr : FindVisibleActor(targetId);
    mode.m_nameDisplay.pointedId = 0;
    if (target == nullptr || target->GetJob() == kPortalJob) {
        Ask(kModeHideCursorTarget, 0);
        return;
    }
    mode.m_nameDisplay.pointedId = targetId;
    // If the target is under the cursor, its name is shown already.
    if (mode.m_nameDisplay.hovered.ownerId != targetId) {
        ShowActorName(mode, mode.m_nameDisplay.target, *target,
                      {GetNameColor(mode, target->GetJob(), targetId)});
    }
    Ask(kModeShowCursorTarget, static_cast<int>(target->m_pos.x), static_cast<int>(target->m_pos.z), false);
}

// Moves the marker to the exact position of the target. `MarkTarget` can only pass whole numbers, and the
// target has moved since then.
void MoveTargetMarker(CGameMode& mode) {
    const int id = mode.m_nameDisplay.pointedId;
    const CGameActor* target = id == 0 ? nullptr : FindActor(id);
    if (target != nullptr && mode.m_mousePointer != nullptr)
        mode.m_mousePointer->Show({target->m_pos.x, target->m_pos.z}, false);
}

void UpdateNames(CGameMode& mode) {
    Update(mode.m_nameDisplay.hovered);
    Update(mode.m_nameDisplay.target);
}

void PositionNames(CGameMode& mode) {
    for (const ShownName* name : {&mode.m_nameDisplay.hovered, &mode.m_nameDisplay.target}) {
        if (!name->balloon) continue;
        const CRenderObject* owner = FindActor(name->ownerId);
        if (owner == nullptr) owner = GetWorld()->GetItemById(name->ownerId);
        if (owner != nullptr) PlaceNameBalloon(*name->balloon, *owner, mode.m_namePosition);
    }
}

void HideNames(CGameMode& mode) {
    Hide(mode.m_nameDisplay.hovered);
    Hide(mode.m_nameDisplay.target);
}
