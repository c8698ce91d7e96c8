/*
 * Shows the small sprites that accompany an actor: falcon and cart, status signs, emotions, misses
 * and damage digits. The world holds the mark objects, while `m_all` lists those attached to this
 * actor and `m_slots` points to the lasting ones, at most one per slot. Each new mark passes
 * through `Attach`, which tells it about its actor. `Detach` must forget a mark in both places
 * before the object is destroyed, or a pointer to it would dangle. When the actor goes first, the
 * destructor informs the marks that are left.
 */
#include "world/actors/actor_marks.h"

#include <algorithm>
#include <string>

#include "core/is_among.h"
#include "session/account_rights.h"
#include "session/character/job_kind.h"
#include "session/character/job_rules.h"
#include "session/character/jobs.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "world/actors/game_actor.h"
#include "world/actors/msg_effect.h"
#include "world/map/world.h"
#include "world/objects/spawn.h"

namespace {

constexpr int kPermanentEmotion = 34;
constexpr int kNoSprite = -1;

// Jobs that aren't listed get the usual sprite, whether or not they have a falcon. The caller
// decides if one is shown.
int GetFalconSprite(int job) {
    switch (job) {
        case kSniper: return 23;
        case kBabyHunter: return 24;
        case kSeolhwa: return 32;
        case kDeathKnight: return 33;
        case kDarkCollector: return 34;
        default: return 14;
    }
}

int GetMountSprite(int job) {
    constexpr int kGrown[] = {kRanger, kRebornRanger, kMountedRanger, kRebornMountedRanger},
                  kSmall[] = {kBabyRanger, kMountedBabyRanger};
    return IsAmong(kGrown, job) ? 35 : IsAmong(kSmall, job) ? 42 : kNoSprite;
}

int GetCartSprite(int job, std::uint32_t option) {
    const bool isSmall = IsSmallBodyJob(job), isNovice = IsSuperNovice(job);
    // `kOptionCart` is checked first and wins over the other cart bits.
    if ((option & kOptionCart) != 0) return isSmall ? (isNovice ? 30 : 25) : (isNovice ? 21 : 1);
    constexpr std::uint32_t kCarts[] = {kOptionCart2, kOptionCart3, kOptionCart4, kOptionCart5};
    // For example, `kOptionCart3` has the index 1, which gives sprite 17, or 27 for a small body.
    for (int i = 0; i < 4; ++i)
        if ((option & kCarts[i]) != 0) return 16 + i + (isSmall ? 10 : 0);
    return 1;
}

}  // namespace

ActorMarks::~ActorMarks() {
    // The loop runs over `m_all` itself, so nothing called here may attach or detach a mark.
    for (CMsgEffect* mark : m_all) mark->OnMasterGone();
}

void ActorMarks::Attach(CMsgEffect* mark) {
    m_all.push_back(mark);
    mark->Attach(m_actor);
}

void ActorMarks::Detach(const CMsgEffect* mark) {
    std::erase(m_all, mark);
    std::ranges::replace(m_slots, mark, nullptr);
}

// Detaches first, while the pointer is still valid, because the world may destroy the mark.
void ActorMarks::Remove(CMsgEffect* mark) {
    Detach(mark);
    if (CWorld* world = GetWorld()) world->RemoveObject(mark);
}

// ---- Marks that stay

int ActorMarks::GetSlotSprite(MarkSlot slot) const {
    // An unseen actor loses its falcon and cart, but the signs of its condition remain.
    const bool isSeen = (m_actor.m_option & kOptionUnseen) == 0;
    switch (slot) {
        case kSlotFalcon: return isSeen ? GetFalconSprite(m_actor.GetJob()) : kNoSprite;
        case kSlotCart: return isSeen ? GetCartSprite(m_actor.GetJob(), m_actor.m_option) : kNoSprite;
        case kSlotFreeze: return 3;
        case kSlotCurse: return 6;
        case kSlotSleep: return 7;
        case kSlotStun: return 8;
        case kSlotSilence: return 9;
        case kSlotUnseen: return 10;
        case kSlotCompanionTarget: return 31;
        case kSlotSpriteJob: return 44;
        default: return kNoSprite;
    }
}

void ActorMarks::Show(MarkSlot slot) { Show(slot, GetSlotSprite(slot)); }

void ActorMarks::Show(MarkSlot slot, int sprite) {
    constexpr float kFalconDelay = 6;
    // A filled slot keeps its mark. To change the sprite, for example for another cart, the slot
    // must be hidden first.
    if (Has(slot) || sprite == kNoSprite) return;
    m_slots[slot] = CreateSpriteEffect(sprite, m_actor.m_pos, m_actor.m_gid);
    Attach(m_slots[slot]);
    if (slot == kSlotFalcon) m_slots[slot]->SetMotionDelay(kFalconDelay);
}

// The mount shares the slot of the cart, so an actor shows one or the other. Jobs without a mount
// sprite show nothing.
void ActorMarks::ShowMount() { Show(kSlotCart, GetMountSprite(m_actor.GetJob())); }

void ActorMarks::Hide(MarkSlot slot) {
    // Empties the slot at once, so a new mark can take it while the old one ends. The old one
    // stays in `m_all` until it is detached.
    if (CMsgEffect* mark = std::exchange(m_slots[slot], nullptr)) mark->End();
}

void ActorMarks::SendToAttack(MarkSlot slot, const Vec3& aim) {
    if (Has(slot)) m_slots[slot]->SendToAttack(aim);
}

// ---- Marks that end by themselves

void ActorMarks::Show(OneShotMark mark) {
    // The enum's values are sprite numbers. These marks take no slot, so several can be visible
    // together.
    Attach(CreateSpriteEffect(static_cast<int>(mark), m_actor.m_pos, m_actor.m_gid));
}

void ActorMarks::ShowEmotion(int emotion) {
    // The player has to wait until an emotion has ended before showing the next one. The permanent emotion
    // never ends, and an unknown emotion isn't shown at all, so both end the wait at once.
    if (m_actor.IsPlayer() && (emotion > kLastEmotion || emotion == kPermanentEmotion))
        Ask(kModeEmotionEnded);
    const bool isLasting = emotion == kPermanentEmotion;
    if (emotion > kLastEmotion || (isLasting && Has(kSlotEmotion))) return;
    CMsgEffect* mark = CreateEmotion(m_actor.m_pos, emotion, m_actor.m_gid);
    // Only the permanent emotion takes the slot, so that it isn't shown twice and
    // `UpdateHonourMark` can find it again.
    if (isLasting) m_slots[kSlotEmotion] = mark;
    Attach(mark);
}

void ActorMarks::UpdateHonourMark(int honour) {
    if (honour < 0)
        ShowEmotion(kPermanentEmotion);
    else if (Has(kSlotEmotion))
        Remove(m_slots[kSlotEmotion]);
}

void ActorMarks::ShowMiss(std::uint32_t color) {
    if (g_session.m_options.showsMisses) Attach(CreateMessageBalloon(m_actor.m_pos, color, m_actor.m_gid));
}

void ActorMarks::ShowNumber(int value, std::uint32_t color, MarkKind kind) {
    constexpr int kGreatest = 999999, kDigitWidth = 8;
    CWorld* world = GetWorld();
    if (world == nullptr) return;
    const bool isHidden = world->m_isGuildWar || world->m_isTeamFight;
    // During guild wars and team fights, only players with the admin right see numbers.
    if (isHidden && !g_session.HasAccountRight(kAdminRight)) return;
    if (kind == kMarkTotalDigit) {  // The new total damage replaces the previous one.
        // Goes through a copy, because `Remove` erases from `m_all`.
        for (CMsgEffect* mark : std::vector(m_all))
            if (mark->GetMarkKind() == kMarkTotalDigit) Remove(mark);
    }

    // The lower limit also keeps a minus sign out of the digits, since each character is converted
    // to a number below.
    const std::string digits = std::to_string(std::clamp(value, 0, kGreatest));
    // Centres the number on the actor, starting with the last digit: for 250, the 0 is at 8, the 5
    // at 0 and the 2 at -8.
    int x = static_cast<int>(digits.size()) * (kDigitWidth / 2) - kDigitWidth / 2;
    for (auto digit = digits.rbegin(); digit != digits.rend(); ++digit, x -= kDigitWidth) {
        CMsgEffect* mark = world->AddObject(std::make_unique<CMsgEffect>(m_actor.m_gid, kind));
        mark->m_color = color;
        mark->StartDigit(m_actor.m_pos, *digit - '0', x);
        if (kind == kMarkTotalDigit) mark->m_zoom = 0.5f;
        Attach(mark);
    }
}
