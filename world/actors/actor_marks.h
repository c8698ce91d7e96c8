// The small sprites that are attached to an actor: status marks, emotions, carts, falcons, damage numbers.
#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "core/vector.h"

enum MarkKind : int;
class CGameActor;
class CMsgEffect;

inline constexpr int kLastEmotion = 87;

// The marks that stay until they are hidden. An actor has at most one mark in each slot.
enum MarkSlot : int {
    kSlotFalcon,
    kSlotCart,  // The cart, or the mount that walks beside a ranger.
    kSlotFreeze,
    kSlotCurse,
    kSlotSleep,
    kSlotStun,
    kSlotSilence,
    // For `kHealthUnseen`, a condition that the server reports but the game doesn't show. So this mark is
    // always invisible.
    kSlotUnseen,
    kSlotEmotion,  // Emotion 34, which marks a punished player.
    kSlotCompanionTarget,
    kSlotQuest,      // Over an NPC that has something to do for the player, such as a quest.
    kSlotSpriteJob,  // Above an actor that is drawn with the sprite of another job.
    kMarkSlots,
};

// The marks that end with their animation. The values are the numbers of their sprites in
// `tables/mark_sprites.h`.
enum class OneShotMark : int { BreakingIce = 4, Smoke = 5, Critical = 12, LuckyDodge = 13, Total = 22 };

// All marks of an actor. The world owns them, and each mark detaches itself when it ends.
class ActorMarks {
public:
    explicit ActorMarks(CGameActor& actor) : m_actor(actor) {}
    // Ends the marks. Only smoke, breaking ice and damage numbers stay until their animation is over.
    ~ActorMarks();
    ActorMarks(const ActorMarks&) = delete;
    ActorMarks& operator=(const ActorMarks&) = delete;

    // --- Marks that stay. `Show` does nothing if the slot is taken.
    void Show(MarkSlot slot);
    void Show(MarkSlot slot, int sprite);  // Does nothing if `sprite` is -1.
    void ShowMount();                      // Shows the mount that belongs to the job.
    void Hide(MarkSlot slot);
    void Set(MarkSlot slot, bool isShown) { isShown ? Show(slot) : Hide(slot); }
    bool Has(MarkSlot slot) const { return m_slots[slot] != nullptr; }
    // Sends the falcon or the mount to attack at this position.
    void SendToAttack(MarkSlot slot, const Vec3& aim);

    // --- Marks that end by themselves
    void Show(OneShotMark mark);
    // Emotion 34 is permanent: it stays until `UpdateHonourMark` removes it.
    void ShowEmotion(int emotion);
    // If the honour is below 0, shows the permanent emotion, which marks a punished player. Otherwise removes
    // it.
    void UpdateHonourMark(int honour);
    void ShowMiss(std::uint32_t color);
    void ShowNumber(int value, std::uint32_t color, MarkKind digits);

    // --- All marks
    void Attach(CMsgEffect* mark);
    void Detach(const CMsgEffect* mark);
    const std::vector<CMsgEffect*>& GetAll() const { return m_all; }

private:
    int GetSlotSprite(MarkSlot slot) const;
    void Remove(CMsgEffect* mark);  // Removes the mark immediately, not in its next tick.

    CGameActor& m_actor;
    std::array<CMsgEffect*, kMarkSlots> m_slots{};
    std::vector<CMsgEffect*> m_all;
};
