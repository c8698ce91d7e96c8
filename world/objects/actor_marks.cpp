// The small sprites that hang on an actor: status marks, emotions, carts, falcons and mounts.
#include <algorithm>

#include "core/is_among.h"
#include "session/job_kind.h"
#include "session/job_rules.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "world/map/world.h"
#include "world/objects/game_actor.h"
#include "world/objects/msg_effect.h"
#include "world/objects/spawn.h"
#include "world/objects/tables/mark_messages.h"

namespace {

// Hangs small sprites on an actor and takes them off again. Attach lists a mark in m_attachedList
// and tells it who its master is; lasting marks also stand in m_attachedSprites, one to a slot, so
// that a later message can end them. OnMarkMessage finds slot and sprite in two tables or in its
// switch, while emotions and misses arrive through other handlers. When a mark ends,
// OnAttachedEnded must clear both places.
constexpr int kLastingEmotion = 34;

int FalconSprite(int job) {
    switch (job) {
        case 4012: return 23;
        case 4034: return 24;
        case 4050: return 32;
        case 4051: return 33;
        case 4052: return 34;
        default: return 14;
    }
}

// Other jobs get -1, which AttachTo ignores, so nothing is hung on them.
int RiderSprite(int job) {
    constexpr int kGrown[] = {4056, 4062, 4084, 4085}, kSmall[] = {4098, 4111};
    return IsAmong(kGrown, job) ? 35 : IsAmong(kSmall, job) ? 42 : -1;
}

int CartSprite(int job, std::uint32_t option) {
    const bool isSmall = IsSmallBodyJob(job), isNovice = IsSuperNovice(job);
    if ((option & kOptionCart) != 0) return isSmall ? (isNovice ? 30 : 25) : (isNovice ? 21 : 1);
    constexpr std::uint32_t kCarts[] = {kOptionCart2, kOptionCart3, kOptionCart4, kOptionCart5};
    // The first option found decides: kOptionCart3 has index 1 and gives 17, or 27 for a small
    // body.
    for (int i = 0; i < 4; ++i)
        if ((option & kCarts[i]) != 0) return 16 + i + (isSmall ? 10 : 0);
    return 1;
}

}  // namespace

void CGameActor::Attach(CMsgEffect* mark) {
    if (mark == nullptr) return;
    m_attachedList.push_back(mark);
    mark->SendMsg(this, kActorAttach);
}

void CGameActor::AttachTo(MarkSlot slot, int sprite) {
    // A filled slot keeps its mark; another sprite can take the place only after Detach.
    if (m_attachedSprites[slot] != nullptr || sprite < 0) return;
    m_attachedSprites[slot] = CreateSpriteEffect(sprite, m_pos, m_gid);
    Attach(m_attachedSprites[slot]);
}

void CGameActor::Detach(MarkSlot slot) {
    // The slot is free at once, but the mark stays in m_attachedList until OnAttachedEnded is
    // called for it. A second call finds null and does nothing.
    if (CMsgEffect* mark = std::exchange(m_attachedSprites[slot], nullptr)) mark->SendMsg(this, kActorDetach);
}

void CGameActor::OnAttachedEnded(const CGameObject* mark) {
    std::erase_if(m_attachedList, [=](const CMsgEffect* held) { return held == mark; });
    ClearAttachedSlot(mark);
}

void CGameActor::ClearAttachedSlot(const CGameObject* mark) {
    const auto slot =
        std::ranges::find_if(m_attachedSprites, [=](const CMsgEffect* held) { return held == mark; });
    if (slot != m_attachedSprites.end()) *slot = nullptr;
}

void CGameActor::ShowEmotion(int emotion) {
    constexpr int kLastEmotion = 87;
    // A lasting one never ends, and without one nothing does: the player may show the next at once.
    if (IsPlayer() && (emotion > kLastEmotion || emotion == kLastingEmotion)) Ask(kModeEmotionEnded);
    if (emotion > kLastEmotion) return;
    // Passing emotions may hang side by side. The lasting one has a slot, so asking for it again
    // adds no second.
    if (emotion != kLastingEmotion) {
        Attach(CreateEmotion(m_pos, emotion, m_gid));
    } else if (m_attachedSprites[kSlotEmotion] == nullptr) {
        m_attachedSprites[kSlotEmotion] = CreateEmotion(m_pos, emotion, m_gid);
        Attach(m_attachedSprites[kSlotEmotion]);
    }
}

void CGameActor::HideEmotion() {
    CMsgEffect* mark = m_attachedSprites[kSlotEmotion];
    if (mark == nullptr) return;
    OnAttachedEnded(mark);
    if (CWorld* world = GetWorld()) world->RemoveObject(mark);
}

void CGameActor::ShowMiss(std::uint32_t color) {
    // With the option off, m_balloonCount doesn't rise either.
    if (!g_session.m_options.showsMisses) return;
    Attach(CreateMessageBalloon(m_pos, color, m_gid));
    ++m_balloonCount;
}

bool CGameActor::OnMarkMessage(int message) {
    for (const MarkMessage& row : kMarkMessages) {
        if (message != row.on && message != row.off) continue;
        if (message == row.on)
            AttachTo(row.slot, row.sprite);
        else
            Detach(row.slot);
        // Sleep also changes the state: it holds the actor, and its end returns to m_prevState.
        if (row.slot == kSlotSleep) SetState(message == row.on ? kStateHeld : m_prevState);
        return true;
    }
    for (const PassingMark& row : kPassingMarks) {
        if (message != row.message) continue;
        Attach(CreateSpriteEffect(row.sprite, m_pos, m_gid));
        return true;
    }
    switch (message) {
        case kActorFreezeOff107: Detach(kSlotFreeze); return true;
        case kActorCartOn:
            if ((m_option & kOptionUnseen) == 0) AttachTo(kSlotCart, CartSprite(GetJob(), m_option));
            return true;
        // Rider and cart share one slot, so only one of them can hang at a time and either message
        // for taking off ends it.
        case kActorRiderOn: AttachTo(kSlotCart, RiderSprite(GetJob())); return true;
        case kActorCartOff:
        case kActorRiderOff: Detach(kSlotCart); return true;
        case kActorFalconOn:
            if ((m_option & kOptionUnseen) == 0) AttachTo(kSlotFalcon, FalconSprite(GetJob()));
            // Looked up again, because AttachTo may have hung nothing; a falcon from before gets
            // the delay too.
            if (CMsgEffect* falcon = m_attachedSprites[kSlotFalcon]) falcon->SetMotionDelay(6);
            return true;
        case kActorFalconOff: Detach(kSlotFalcon); return true;
        case kActorHideEmotion: HideEmotion(); return true;
        default: return false;
    }
}
