// Effects that play a clip (an animation from a `.str` file) or a sound, show a damage number, shake the
// camera, or let the player's character say a random joke or scream.
#include "effect/owner/owner.h"
#include "session/skills/effect_ids.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "world/actors/game_actor.h"
#include "world/actors/msg_effect.h"

namespace {

// The template argument is the frame at which the sound plays. It delays only the sound: with 45,
// as in row 608, the clip is stepped from the first call and the sound joins it later.
template <int kFrame = 0>
void PlaySoundAndClip(CVexEffect& fx, const char* wave) {
    fx.PlaySoundAtOwner(kFrame, wave);
    // In this table, each function whose row has a clip makes this call in every tick, because the
    // function is what advances the clip. A new function for such a row needs it, too.
    fx.StepStrDefault();
}

// Gives the six food rows one plain function that they can name directly, as a row's function
// takes only the effect and no sound name.
void PlayHealSoundAndClip(CVexEffect& fx) { PlaySoundAndClip(fx, "_heal_effect.wav"); }

// Plays the clip on an owner who may be walking. A null wave means a clip without a sound, which
// row 749 uses.
void FollowOwnerAndPlayClip(CVexEffect& fx, const char* wave = nullptr) {
    // The effect catches up with its owner first, so that the sound and the clip of this tick come
    // after the move.
    FollowOwner(fx);
    // This sound belongs to the effect's position, not to the owner as in PlaySoundAndClip, and it
    // waits for frame 1.
    if (wave != nullptr) PlaySoundAtEffect(fx, 1, wave);
    fx.StepStrDefault();
}

// The camera shake and the sound share frame 1, so they start together. Row 670 shows the same
// clip without this function, and so without the shake and the sound.
void ShowDragonFear(CVexEffect& fx) {
    ShakeCameraAtFrame(fx, 1);
    PlaySoundAndClip<1>(fx, "effect\\dragonfear.wav");
}

// The sound is tied to the place of the effect instead of the owner, so PlaySoundAndClip can't be
// used here.
void ShowSnowstorm(CVexEffect& fx) {
    PlaySoundAtEffect(fx, 0, "effect\\wizard_stormgust.wav");
    fx.StepStrDefault();
}

void ShakeCameraRepeatedly(CVexEffect& fx) {
    // The current frame is passed as the frame to shake at, so the condition in ShakeCameraAtFrame
    // is met at once and the test for multiples of 5 alone sets the rhythm: 5, 10, 15 and so on up
    // to 95. The row lasts 200 ticks, so its second half is still.
    if (fx.GetFrame() < 100 && IsFrameMultipleOf(fx, 5)) ShakeCameraAtFrame(fx, fx.GetFrame());
}

// Both sounds are due at the same frame and are heard as one mixed sound.
void PlayPoisonSounds(CVexEffect& fx) {
    PlaySoundAtListener(fx, 1, "effect\\assasin_enchantpoison.wav");
    PlaySoundAtListener(fx, 1, "effect\\EF_PoisonAttack.wav");
}

void ShowDamageNumberOne(CVexEffect& fx, std::uint32_t color) {
    constexpr int kDamage = 1;
    // The pointer stays null in all frames but the first, so one check covers both a later frame
    // and an owner that isn't an actor. Without the frame test, a new number would appear in every
    // tick.
    CGameActor* actor = IsAtFrame(fx, 0) ? GetOwnerActor(fx) : nullptr;
    if (actor != nullptr) actor->Marks().ShowNumber(kDamage, color, kMarkHealDigit);
}

void SayRandomJokeOrScream(const CVexEffect& fx, bool isJoke) {
    // The request goes to the current mode and not to the owner; the effect only supplies the
    // frame. It is sent once, at frame 0, although the rows last 999 ticks.
    if (IsAtFrame(fx, 0)) Ask(kModeSayRandomLine, isJoke ? SkillLines::Jokes : SkillLines::Screams);
}

// This effect exists only to end another one on the same owner. It does so in its first frame,
// which is why its row needs just 2 ticks.
void StopConfinementEffect(CVexEffect& fx) {
    if (IsAtFrame(fx, 0)) fx.m_owner->StopEffect(kConfinementEffect);
}

// clang-format off
constexpr EffectRow kClipsAndSounds[] = {
    {244, 499,  PlayAndHold("매직로드.str"),    [](CVexEffect& fx) { PlaySoundAndClip(fx, "effect\\sage_magic rod.wav"); }},
    {295, 999,  {},                         [](CVexEffect& fx) { SayRandomJokeOrScream(fx, true); }, true},
    {296, 999,  {},                         [](CVexEffect& fx) { SayRandomJokeOrScream(fx, false); }, true},
    {491, 100,  PlayAndHold("찹쌀떡.str")},
    {492, 100,  PlayAndHold("ramadan.str")},
    {507, 100,  PlayAndHold("mapae.str")},
    {508, 100,  PlayAndHold("itempokjuk.str")},
    {563, 200,  {},                         ShakeCameraRepeatedly},
    {565, 100,  PlayAndHold("moonlight_1.str"), [](CVexEffect& fx) { PlaySoundAndClip(fx, "effect\\h_moonlight_1.wav"); }},
    {566, 100,  PlayAndHold("moonlight_2.str"), [](CVexEffect& fx) { PlaySoundAndClip(fx, "effect\\h_moonlight_2.wav"); }},
    {567, 100,  PlayAndHold("moonlight_3.str"), [](CVexEffect& fx) { PlaySoundAndClip(fx, "effect\\h_moonlight_3.wav"); }},
    {568, 100,  PlayAndHold("h_levelup.str"),   [](CVexEffect& fx) { PlaySoundAndClip(fx, "levelup.wav"); }},
    {593, 100,  PlayAndHold("food_str.str"),    PlayHealSoundAndClip},
    {594, 100,  PlayAndHold("food_int.str"),    PlayHealSoundAndClip},
    {595, 100,  PlayAndHold("food_vit.str"),    PlayHealSoundAndClip},
    {596, 100,  PlayAndHold("food_agi.str"),    PlayHealSoundAndClip},
    {597, 100,  PlayAndHold("food_dex.str"),    PlayHealSoundAndClip},
    {598, 100,  PlayAndHold("food_luk.str"),    PlayHealSoundAndClip},
    {605, 2,    {},                         StopConfinementEffect},
    {608, 100,  PlayAndHold("cook_suc.str"),    [](CVexEffect& fx) { PlaySoundAndClip<45>(fx, "_heal_effect.wav"); }},
    {609, 100,  PlayAndHold("cook_fail.str"),   [](CVexEffect& fx) { PlaySoundAndClip<50>(fx, "caramel_die.wav"); }},
    {635, 100,  PlayAndHold("fire dragon.str"), [](CVexEffect& fx) { PlaySoundAndClip(fx, "effect\\폭염룡.wav"); }},
    {636, 100,  PlayAndHold("icy.str"),         [](CVexEffect& fx) { PlaySoundAndClip(fx, "effect\\빙정락.wav"); }},
    {646, 100,  PlayAndHold("트랙킹.str")},
    {649, 100,  PlayAndHold("불스아이.str")},
    {652, 50,   {},                         [](CVexEffect& fx) { fx.PlaySoundAtOwner(0, "effect\\EF_hit2.wav"); ShowDamageNumberOne(fx, 0xffff0000); }},
    {653, 50,   {},                         [](CVexEffect& fx) { ShowDamageNumberOne(fx, 0xffff0000); }},
    {654, 50,   {},                         [](CVexEffect& fx) { ShowDamageNumberOne(fx, 0xffff00ff); }},
    {668, 28,   PlayAndHold("dfear.str"),       ShowDragonFear},
    {670, 28,   PlayAndHold("dfear.str")},
    {677, 50,   PlayAndHold("cwound.str"),      [](CVexEffect& fx) { PlaySoundAndClip<1>(fx, "effect\\wideb.wav"); }},
    {699, 100,  PlayAndHold("flower_leaf.str")},
    {704, 100,  PlayAndHold("mobile_ef02.str")},
    {705, 100,  PlayAndHold("mobile_ef01.str")},
    {706, 100,  PlayAndHold("mobile_ef03.str")},
    {708, 9999, PlayAndHold("storm_min.str"),   ShowSnowstorm},
    {709, 70,   PlayAndHold("pokjuk_jap.str")},
    {721, 100,  PlayAndHold("ado.str")},
    {727, 100,  PlayAndHold("crimson_r.str"),   [](CVexEffect& fx) { FollowOwnerAndPlayClip(fx, "crimson_r.wav"); }},
    {728, 100,  PlayAndHold("hell_in.str"),     [](CVexEffect& fx) { FollowOwnerAndPlayClip(fx, "hell_in.wav"); }},
    {731, 24,   PlayAndHold("dragon_h.str")},
    {734, 100,  PlayAndHold("chainlight.str"),  [](CVexEffect& fx) { FollowOwnerAndPlayClip(fx, "chainlight.wav"); }},
    {745, 100,  PlayAndHold("aimed.str"),       [](CVexEffect& fx) { FollowOwnerAndPlayClip(fx, "aimed.wav"); }},
    {746, 100,  PlayAndHold("arrowstorm.str"),  [](CVexEffect& fx) { FollowOwnerAndPlayClip(fx, "arrowstorm.wav"); }},
    {747, 100,  PlayAndHold("laulamus.str"),    [](CVexEffect& fx) { FollowOwnerAndPlayClip(fx, "lauagnus.wav"); }},
    {748, 100,  PlayAndHold("lauagnus.str"),    [](CVexEffect& fx) { FollowOwnerAndPlayClip(fx, "lauagnus.wav"); }},
    {749, 100,  PlayAndHold("mil_shield.str"),  [](CVexEffect& fx) { FollowOwnerAndPlayClip(fx); }},
    {771, 300,  {},                         PlayPoisonSounds},
    {776, 100,  {},                         [](CVexEffect& fx) { PlaySoundAtListener(fx, 45, "effect\\데스페라도.wav"); }},
    {920, 40,   PlayOnce("Firewall_per.str")},
};
// clang-format on

}  // namespace

// Rows without a function, such as 491, consist of a clip alone. Rows with an empty third field
// have no clip, and their function does all the work. Rows 652 and 653 show the same number in the
// same colour, but only 652 adds a hit sound.
void RegisterClipsAndSounds() { RegisterRows(kClipsAndSounds); }
