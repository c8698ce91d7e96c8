// Clips and sounds over the owner, and messages that he or the game gets.
#include "effect/owner/owner.h"
#include "session/skills/effect_ids.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "world/actors/game_actor.h"
#include "world/actors/msg_effect.h"

namespace {

// Plays one sound over the owner and advances the row's clip. The frame is a template argument
// with a default of 0, so most rows can leave it out, while 609 uses 50 to hold the sound back.
template <int kFrame = 0>
void Sound(CVexEffect& fx, const char* wave) {
    fx.OwnerSound(kFrame, wave);
    // This runs in every tick, not only when the sound is due. If it depended on the frame of the
    // sound, the clip would stand still.
    fx.StepStrDefault();
}

// Wraps Sound with a fixed file name, because the food rows need a function that takes nothing but
// the effect.
void Heal(CVexEffect& fx) { Sound(fx, "_heal_effect.wav"); }

// For clips that have to stay with a moving owner. The sound is optional: row 749 passes none and
// gets only the clip.
void Follow(CVexEffect& fx, const char* wave = nullptr) {
    // This comes before the sound and the clip, so both are handled after the effect has moved in
    // this tick.
    FollowOwner(fx);
    if (wave != nullptr) EffectSound(fx, 1, wave);
    fx.StepStrDefault();
}

// Frame 1 appears twice, once for the shake and once for the sound. Change both together, or they
// drift apart.
void DragonFear(CVexEffect& fx) {
    ShakeAt(fx, 1);
    Sound<1>(fx, "effect\\dragonfear.wav");
}

void Snowstorm(CVexEffect& fx) {
    // EffectSound ties the sound to the effect, where Sound would tie it to the owner. This is the
    // only difference from Sound with its default frame.
    EffectSound(fx, 0, "effect\\wizard_stormgust.wav");
    fx.StepStrDefault();
}

void Quake(CVexEffect& fx) {
    // ShakeAt waits for a given frame, so handing it the current one makes it act right away.
    // IsEvery then decides alone: frame 10 shakes the camera, frame 11 doesn't. From frame 100 on
    // nothing happens, though the row lasts 200 ticks.
    if (fx.GetFrame() < 100 && IsEvery(fx, 5)) ShakeAt(fx, fx.GetFrame());
}

// The two files start at the same frame and overlap. PlainSound is used instead of Sound, and the
// row has no clip to step.
void Poison(CVexEffect& fx) {
    PlainSound(fx, 1, "effect\\assasin_enchantpoison.wav");
    PlainSound(fx, 1, "effect\\EF_PoisonAttack.wav");
}

// Shows a damage of 1 over the owner.
void Scratch(CVexEffect& fx, std::uint32_t color) {
    constexpr int kDamage = 1;
    // ActorOf is asked only at frame 0. In later frames, or if the owner isn't an actor, the
    // pointer is null and no number appears, so the owner gets one number per effect and not one
    // per tick.
    CGameActor* actor = IsAt(fx, 0) ? ActorOf(fx) : nullptr;
    if (actor != nullptr) actor->Marks().ShowNumber(kDamage, color, kMarkHealDigit);
}

// Sends a single request to the mode at the start of the effect. The flag picks the set of lines:
// true for jokes in row 295, false for screams in row 296. The line itself isn't chosen here.
void RandomLine(const CVexEffect& fx, bool isJoke) {
    if (IsAt(fx, 0)) Ask(kModeSayRandomLine, isJoke ? SkillLines::Jokes : SkillLines::Screams);
}

// Shows nothing itself. It stops the effect with the id kConfinementEffect on the owner, once, in
// the first frame, and the row then runs out after 2 ticks.
void EndAura(CVexEffect& fx) {
    if (IsAt(fx, 0)) fx.m_owner->StopEffect(kConfinementEffect);
}

// clang-format off
constexpr EffectRow kCues[] = {
    {244, 499,  Lasting("매직로드.str"),    [](CVexEffect& fx) { Sound(fx, "effect\\sage_magic rod.wav"); }},
    {295, 999,  {},                         [](CVexEffect& fx) { RandomLine(fx, true); }, true},
    {296, 999,  {},                         [](CVexEffect& fx) { RandomLine(fx, false); }, true},
    {491, 100,  Lasting("찹쌀떡.str")},
    {492, 100,  Lasting("ramadan.str")},
    {507, 100,  Lasting("mapae.str")},
    {508, 100,  Lasting("itempokjuk.str")},
    {563, 200,  {},                         Quake},
    {565, 100,  Lasting("moonlight_1.str"), [](CVexEffect& fx) { Sound(fx, "effect\\h_moonlight_1.wav"); }},
    {566, 100,  Lasting("moonlight_2.str"), [](CVexEffect& fx) { Sound(fx, "effect\\h_moonlight_2.wav"); }},
    {567, 100,  Lasting("moonlight_3.str"), [](CVexEffect& fx) { Sound(fx, "effect\\h_moonlight_3.wav"); }},
    {568, 100,  Lasting("h_levelup.str"),   [](CVexEffect& fx) { Sound(fx, "levelup.wav"); }},
    {593, 100,  Lasting("food_str.str"),    Heal},
    {594, 100,  Lasting("food_int.str"),    Heal},
    {595, 100,  Lasting("food_vit.str"),    Heal},
    {596, 100,  Lasting("food_agi.str"),    Heal},
    {597, 100,  Lasting("food_dex.str"),    Heal},
    {598, 100,  Lasting("food_luk.str"),    Heal},
    {605, 2,    {},                         EndAura},
    {608, 100,  Lasting("cook_suc.str"),    [](CVexEffect& fx) { Sound<45>(fx, "_heal_effect.wav"); }},
    {609, 100,  Lasting("cook_fail.str"),   [](CVexEffect& fx) { Sound<50>(fx, "caramel_die.wav"); }},
    {635, 100,  Lasting("fire dragon.str"), [](CVexEffect& fx) { Sound(fx, "effect\\폭염룡.wav"); }},
    {636, 100,  Lasting("icy.str"),         [](CVexEffect& fx) { Sound(fx, "effect\\빙정락.wav"); }},
    {646, 100,  Lasting("트랙킹.str")},
    {649, 100,  Lasting("불스아이.str")},
    {652, 50,   {},                         [](CVexEffect& fx) { fx.OwnerSound(0, "effect\\EF_hit2.wav"); Scratch(fx, 0xffff0000); }},
    {653, 50,   {},                         [](CVexEffect& fx) { Scratch(fx, 0xffff0000); }},
    {654, 50,   {},                         [](CVexEffect& fx) { Scratch(fx, 0xffff00ff); }},
    {668, 28,   Lasting("dfear.str"),       DragonFear},
    {670, 28,   Lasting("dfear.str")},
    {677, 50,   Lasting("cwound.str"),      [](CVexEffect& fx) { Sound<1>(fx, "effect\\wideb.wav"); }},
    {699, 100,  Lasting("flower_leaf.str")},
    {704, 100,  Lasting("mobile_ef02.str")},
    {705, 100,  Lasting("mobile_ef01.str")},
    {706, 100,  Lasting("mobile_ef03.str")},
    {708, 9999, Lasting("storm_min.str"),   Snowstorm},
    {709, 70,   Lasting("pokjuk_jap.str")},
    {721, 100,  Lasting("ado.str")},
    {727, 100,  Lasting("crimson_r.str"),   [](CVexEffect& fx) { Follow(fx, "crimson_r.wav"); }},
    {728, 100,  Lasting("hell_in.str"),     [](CVexEffect& fx) { Follow(fx, "hell_in.wav"); }},
    {731, 24,   Lasting("dragon_h.str")},
    {734, 100,  Lasting("chainlight.str"),  [](CVexEffect& fx) { Follow(fx, "chainlight.wav"); }},
    {745, 100,  Lasting("aimed.str"),       [](CVexEffect& fx) { Follow(fx, "aimed.wav"); }},
    {746, 100,  Lasting("arrowstorm.str"),  [](CVexEffect& fx) { Follow(fx, "arrowstorm.wav"); }},
    {747, 100,  Lasting("laulamus.str"),    [](CVexEffect& fx) { Follow(fx, "lauagnus.wav"); }},
    {748, 100,  Lasting("lauagnus.str"),    [](CVexEffect& fx) { Follow(fx, "lauagnus.wav"); }},
    {749, 100,  Lasting("mil_shield.str"),  [](CVexEffect& fx) { Follow(fx); }},
    {771, 300,  {},                         Poison},
    {776, 100,  {},                         [](CVexEffect& fx) { PlainSound(fx, 45, "effect\\데스페라도.wav"); }},
    {920, 40,   Once("Firewall_per.str")},
};
// clang-format on

}  // namespace

// The third field of a row says how its clip is played: Lasting for nearly all of them, Once for
// row 920. An empty field means no clip, as in rows 652 to 654, which differ in the colour of the
// number and in the hit sound that only 652 plays.
void RegisterCues() { RegisterRows(kCues); }
