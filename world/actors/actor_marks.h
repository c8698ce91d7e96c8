// The small sprites that hang on an actor: what its condition shows, emotions, carts, falcons, numbers.
#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "core/vector.h"

enum MarkKind : int;
class CGameActor;
class CMsgEffect;

inline constexpr int kLastEmotion = 87;

// Of those that stay, one each.
enum MarkSlot : int {
    kSlotFalcon,
    kSlotCart,  // or the rider's mount
    kSlotFreeze,
    kSlotCurse,
    kSlotSleep,
    kSlotStun,
    kSlotSilence,
    kSlotUnseen,   // a mark that isn't drawn
    kSlotEmotion,  // the lasting one
    kSlotCompanionTarget,
    kSlotQuest,      // what an NPC wants of the player
    kSlotSpriteJob,  // over one that wears the sprite of another job
    kMarkSlots,
};

// Those that end by themselves, by their sprites: see `CreateSpriteEffect`.
enum class OneShotMark : int { BreakingIce = 4, Smoke = 5, Critical = 12, LuckyDodge = 13, Total = 22 };

// The marks are objects of the world; each tells when it ends.
class ActorMarks {
public:
    explicit ActorMarks(CGameActor& actor) : m_actor(actor) {}
    ~ActorMarks();  // most go with their actor
    ActorMarks(const ActorMarks&) = delete;
    ActorMarks& operator=(const ActorMarks&) = delete;

    // --- Those that stay. Nothing is shown while the slot is taken.
    void Show(MarkSlot slot);
    void Show(MarkSlot slot, int sprite);  // -1: none
    void ShowMount();                      // of a rider, as his job has it
    void Hide(MarkSlot slot);
    void Set(MarkSlot slot, bool isShown) { isShown ? Show(slot) : Hide(slot); }
    bool Has(MarkSlot slot) const { return m_slots[slot] != nullptr; }
    void SendToAttack(MarkSlot slot, const Vec3& aim);  // falcons and mounts attack by themselves

    // --- Those that pass
    void Show(OneShotMark mark);
    void ShowEmotion(int emotion);      // one of them lasts
    void UpdateHonourMark(int honour);  // below 0 the lasting emotion marks a punished player
    void ShowMiss(std::uint32_t color);
    void ShowNumber(int value, std::uint32_t color, MarkKind digits);

    // --- All of them
    void Attach(CMsgEffect* mark);
    void Detach(const CMsgEffect* mark);
    const std::vector<CMsgEffect*>& GetAll() const { return m_all; }

private:
    int GetSlotSprite(MarkSlot slot) const;
    void Remove(CMsgEffect* mark);  // at once

    CGameActor& m_actor;
    std::array<CMsgEffect*, kMarkSlots> m_slots{};
    std::vector<CMsgEffect*> m_all;
};
