// Effects that the server starts on actors: effects that show a number (such as the recovered HP), effects
// for a level-up, and spheres that circle an actor.
#include <algorithm>

#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "session/character/jobs.h"
#include "session/options.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "shell/packet_values.h"
#include "world/actors/msg_effect.h"
#include "world/actors/player.h"
#include "world/effects/vex_effect.h"
#include "world/map/world.h"

namespace {

// --- Effects that show a number

struct NumberColor {
    // The key for the lookup in ShowNumberEffect. An effect without a row is still launched, but
    // shows no number.
    int effect;
    // Opaque color with the bytes alpha, red, green, blue: 0xffff0000 is red.
    std::uint32_t tint;
};
constexpr NumberColor kNumberColors[] = {
    {kHpRecoveryEffect, 0xff00ff00},  {kSpRecoveryEffect, 0xff0000ff},  {kGreenNumberEffect, 0xff00ff00},
    {kBlueNumberEffect, 0xff0000ff},  {kRedNumberEffect, 0xffff0000},   {kPurpleNumberEffect, 0xffff00ff},
    {kBlackNumberEffect, 0xff000000}, {kWhiteNumberEffect, 0xffffffff}, {kYellowNumberEffect, 0xffffff00},
    {kPinkNumberEffect, 0xffff55b1},
};

// The number and the effect are independent: the number needs a row in kNumberColors, while the
// effect is launched in either case.
void ShowNumberEffect(CGameActor& actor, int effect, int value) {
    const auto row = std::ranges::find(kNumberColors, effect, &NumberColor::effect);
    if (row != std::end(kNumberColors)) actor.Marks().ShowNumber(value, row->tint, kMarkHealDigit);
    actor.LaunchEffect(effect);
}

// Adds in 64 bits, so that the sum can't overflow an int. The upper limit is the larger of `most`
// and `points`, so points that are already above the maximum aren't cut by a gain: 90 + 20 with a
// maximum of 100 gives 100, but 120 + 10 stays 120. A loss still counts in full, down to 0: 120 -
// 30 gives 90. At least one of `points` and `most` must not be negative, because std::clamp needs
// ordered limits.
int AddClamped(int points, int value, int most) {
    return static_cast<int>(
        std::clamp<std::int64_t>(std::int64_t{points} + value, 0, std::max(most, points)));
}

// Changes the player's own points in the session, so callers must first make sure that the effect
// belongs to the player. Effects other than the two for recovery change nothing.
void RecoverPoints(int effect, int value) {
    if (effect == kHpRecoveryEffect) g_session.m_hp = AddClamped(g_session.m_hp, value, g_session.m_maxHp);
    if (effect == kSpRecoveryEffect) g_session.m_sp = AddClamped(g_session.m_sp, value, g_session.m_maxSp);
}

void OnRecovery(CGameMode&, ByteReader& in) {
    // Declarators are evaluated from left to right, so the kind is read before the amount.
    const int kind = in.I16(), amount = in.I16();
    if (kind != kValueHp && kind != kValueSp) return;
    const int effect = kind == kValueHp ? kHpRecoveryEffect : kSpRecoveryEffect;
    RecoverPoints(effect, amount);
    ShowNumberEffect(*GetWorld()->GetPlayer(), effect, amount);
}

// Unlike OnRecovery, this names an actor and gives the effect directly. The effect id decides both
// the color of the number and, for the player, which points change.
void OnActorEffectValue(CGameMode&, ByteReader& in) {
    CGameActor* actor = FindActor(in.I32());
    const int effect = in.I32(), value = in.I32();
    if (actor == nullptr) return;
    if (actor->IsPlayer()) RecoverPoints(effect, value);
    ShowNumberEffect(*actor, effect, value);
}

// --- Other effects

void OnActorEffect(CGameMode&, ByteReader& in) {
    if (CGameActor* actor = FindActor(in.I32())) actor->LaunchEffect(in.I32());
}

void OnActorEffectByType(CGameMode&, ByteReader& in) {
    // The index is the type from the packet, so the order of the rows must not change. The 0 at
    // index 4 marks a type that shows nothing.
    constexpr int kEffects[] = {
        kAngelEffect,
        kJobLevelUpEffect,
        kRefiningFailureEffect,
        kRefiningSuccessEffect,
        0,
        kBrewingSuccessEffect,
        kBrewingFailureEffect,
        kFeatheredAngelEffect,
        kHighJobLevelUpEffect,
        kDressedAngelEffect,
    };
    CGameActor* actor = GetWorld()->GetGameActorById(in.I32());
    // Read as unsigned, so that the one comparison with the table size rejects negative values
    // too.
    const std::uint32_t type = in.U32();
    if (actor != nullptr && type < std::size(kEffects) && kEffects[type] != 0)
        actor->LaunchEffect(kEffects[type]);
}

void OnWeddingSparkles(CGameMode&, ByteReader& in) {
    const int id = in.I32();
    // With id 0 or with effects switched off, the actor isn't even looked up, and nothing is
    // shown.
    CGameActor* actor = id == 0 || !g_session.m_options.isEffectOn ? nullptr : FindActor(id);
    if (actor != nullptr) actor->LaunchEffect(kWeddingSparklesEffect);
}

// --- Spheres that circle an actor

EffectId GetSphereEffect(const CGameActor& actor) {
    // Only two jobs have spheres of their own. All others get the spirit spheres.
    const int job = actor.GetJob();
    return job == kBabyMonk     ? kSmallSpheresEffect
           : job == kGunslinger ? kBrownSpheresEffect
                                : kSpiritSpheresEffect;
}

// kReplace ends the actor's spheres before it starts new ones. kAdd ends nothing, and starts
// spheres only if the actor has none of that effect yet, so it doesn't raise the number of spheres
// already there. kReplacePlain ignores the job.
enum SphereChange { kReplace, kAdd, kReplacePlain };

template <SphereChange change>
void HandleSpheres(CGameMode&, ByteReader& in) {
    const int id = in.I32(), count = in.I16();
    CGameActor* actor = id == 0 || !g_session.m_options.isEffectOn ? nullptr : FindActor(id);
    if (actor == nullptr) return;
    const int effect = change == kReplacePlain ? kSpiritSpheresEffect : GetSphereEffect(*actor);
    if (change != kAdd) actor->StopEffect(effect);
    // Only the packet for kReplacePlain has this last field. The short circuit keeps the other two
    // variants from reading it.
    const bool keeps = change == kAdd || (change == kReplacePlain && in.U16() != 0);
    // With kReplace, a count of 0 thus only removes the spheres, since the old ones have been
    // stopped above.
    if (count < 1 || (keeps && actor->HasEffect(effect))) return;
    actor->StartSkillEffect(effect, {}, count);
}

constexpr GamePacketHandler OnSpiritSpheres = HandleSpheres<kReplace>;
constexpr GamePacketHandler OnSpiritSpheresAdd = HandleSpheres<kAdd>;
// Always shows the plain spheres, whatever the actor's job.
constexpr GamePacketHandler OnSpiritSpheres2 = HandleSpheres<kReplacePlain>;

// --- Two actors who hold each other

void OnActorHold(CGameMode&, ByteReader& in) {
    // The packet names the holder first. Swapping the two would give the wrong actor the extra
    // argument below.
    CGameActor *holder = FindActor(in.I32()), *held = FindActor(in.I32());
    const bool isOn = in.U32() != 0;
    // A hold starts only if both actors are known. Its end is applied to whichever of them is
    // found, so that one doesn't stay petrified because the other has gone.
    if (isOn && (holder == nullptr || held == nullptr)) return;
    if (holder != nullptr) holder->Petrify(isOn, true);
    if (held != nullptr) held->Petrify(isOn);
}

// clang-format off
constexpr GamePacket kActorEffectsPackets[] = {
    {kTellRecovery,         OnRecovery},
    {kTellEffectOfType,     OnActorEffectByType},
    {kTellSpheres,          OnSpiritSpheres},
    {kTellHold,             OnActorHold},
    {kTellMoreSpheres,      OnSpiritSpheresAdd},
    {kTellWeddingSparkles,  OnWeddingSparkles},
    {kTellEffect,           OnActorEffect},
    {kTellEffectWithNumber, OnActorEffectValue},
    {kTellPlainSpheres,     OnSpiritSpheres2},
};
// clang-format on

}  // namespace

// Only packets are handled here, so the list of messages is empty. `constinit` ensures that the
// table is ready before any dynamic initialization runs.
constinit const GameHandlers kActorEffectsHandlers{kActorEffectsPackets, {}, {}};
