// Functions with which effects are written.
//
// An effect is a row in a table: in `rows.cpp` of a folder such as `effect/rings/`. In each tick, the row
// calls functions named `Show...`. These launch elements, which are the parts that the player sees: sparks,
// rings, beams. Each element is a `CEffectPrim`. Write new functions and types of elements in the same
// folder, in the file that is named after what the player sees, such as `portals.cpp`. For example:
//
//     // Movement and look of an element. Its fields are in `effect/effect_prim.h`. Fields that only this
//     // type needs are kept by `GetState` or `Parts`. Functions that draw are in `effect/quads.h`.
//     void UpdateCross(CEffectPrim& prim) {
//         prim.FollowMaster();
//         prim.m_pos = prim.m_origin + prim.m_disp;
//         prim.m_spin += prim.m_spinSpeed;
//         prim.UpdateAlpha();
//     }
//     void DrawCross(CEffectPrim& prim, const Matrix& view) {
//         PrimQuad quad{.alpha = static_cast<int>(prim.m_alpha), .color = {255, 255, 200}};
//         MakeSquare(quad.corner, prim.m_size, static_cast<int>(prim.m_spin));
//         const auto [yaw, pitch] = GetCameraAngles();
//         RotateVectors(quad.corner, yaw, pitch);
//         AddQuad(prim, quad, view);
//     }
//     constexpr PrimType kCross{.update = UpdateCross, .draw = DrawCross};
//
//     // The row calls this function in each tick. It launches the element in frame 0.
//     void ShowCross(CVexEffect& fx, const char* texture, float size) {
//         CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kCross, {texture});
//         if (prim == nullptr) return;
//         prim->m_size = size;
//         prim->FadeOut(20);
//     }
//
//     // The row in `rows.cpp`: id, duration in ticks, clip, and the function for each tick.
//     {40, 9999, PlayAndHold("Cross.str"), [](CVexEffect& fx) {
//          fx.PlaySoundAtOwner(0, "effect\\cross.wav");
//          ShowCross(fx, "effect\\cross.tga", 8);
//          fx.StepStrDefault();  // only if the row has a clip
//      }},
//
// `Launch...(fx, ...)` creates an element at once. `Show...(fx, ...)` is called in every tick of the effect
// and launches its elements in the frames where they are due.
//
// Types of elements that several folders use are in `moving_sprite.h`, `sprite_paths.h`, `flat_disc.h`,
// `light_panel.h`, `screen_image.h`, `billboards.h`, `ground_squares.h` and `ring_bands.h`.
//
// To see what an effect looks like, run `effect_tests --gtest_filter=EffectPictures.*`: see
// tests/effect/pictures_test.cpp.
#pragma once

#include <cstdlib>
#include <initializer_list>
#include <span>

#include "effect/clips/clips.h"
#include "effect/effect_prim.h"
#include "effect/quads.h"
#include "world/objects/able_to_make_effect.h"

class CGameActor;
enum ActorState : int;

// --- Frames, durations and random numbers

// Durations in ticks, for effects that usually end earlier: with a status, with their owner, or when the
// server ends them.
inline constexpr int kStatusTicks = 29999;             // 8 minutes.
inline constexpr int kEndless = 999999;                // 4 hours.
inline constexpr int kForever = CVexEffect::kForever;  // 18 days.

inline bool IsAtFrame(const CVexEffect& fx, int frame) { return fx.GetFrame() == frame; }
inline bool IsFrameMultipleOf(const CVexEffect& fx, int ticks) { return fx.GetFrame() % ticks == 0; }
// Both frames are included.
inline bool IsWithinFrames(const CVexEffect& fx, int first, int last) {
    return fx.GetFrame() >= first && fx.GetFrame() <= last;
}
// Restarts an effect of the duration `kForever` instead of letting it end. Call this in each tick.
inline void RestartAtEnd(CVexEffect& fx) {
    if (fx.GetFrame() == CVexEffect::kForever - 1) fx.Rewind();
}
inline int Random(int n) { return std::rand() % n; }  // Returns 0 to n - 1.
inline float RandomBetween(float least, float most) {
    return least + (most - least) * static_cast<float>(std::rand()) / static_cast<float>(RAND_MAX);
}
// `RandomHundredths(50, 3)` returns 0.50, 0.51 or 0.52. `RandomTenths(5, 3)` returns 0.5, 0.6 or 0.7.
inline float RandomHundredths(int least, int values) {
    return static_cast<float>(least + Random(values)) / 100;
}
inline float RandomTenths(int least, int values) { return static_cast<float>(least + Random(values)) / 10; }
// Returns the acceleration per tick that leaves half of the speed after `ticks`.
inline float GetAccelToHalfSpeed(float speed, int ticks) { return speed / static_cast<float>(ticks) * -0.5f; }

// --- Elements

// Launches an element at the effect's position, moved by `offset`.
CEffectPrim& LaunchPrim(CVexEffect& fx, const PrimType& type, const Vec3& offset = {});
// Launches an element that glows and lasts as long as the effect.
CEffectPrim& LaunchGlowingPrim(CVexEffect& fx, const PrimType& type,
                               std::initializer_list<const char*> textures = {});
// Moves the effect to its owner. In the given frame, also launches a glowing element and returns it. Returns
// null in all other frames.
CEffectPrim* LaunchOnOwnerAtFrame(CVexEffect& fx, int frame, const PrimType& type,
                                  std::initializer_list<const char*> textures);

// --- Positions and directions

inline void FollowOwner(CVexEffect& fx) { fx.m_pos = fx.m_owner->m_pos; }
// Returns the direction from the effect to its target, in degrees: 0 is east, 90 is north.
int GetHeadingToTarget(const CVexEffect& fx);

// --- Sounds. These functions play a sound only in the given frame, so call them in each tick.
// `CVexEffect::PlaySoundAtOwner` plays a sound at the owner.

void PlaySoundAtEffect(const CVexEffect& fx, int frame, const char* wave, float height = 0);
// Plays a sound at the listener's position, so at full volume.
void PlaySoundAtListener(const CVexEffect& fx, int frame, const char* wave);

// --- The owner's appearance. `VisualFlags` change how the owner is drawn, but only for one tick. So call
// these functions in each tick. To shake the camera, use `ShakeCameraAtFrame`.

CGameActor* GetOwnerActor(const CVexEffect& fx);  // Null if the owner isn't an actor.
// Sets a visual flag of the owner. Some flags come with a value, such as `m_flashStep`. Change this value
// only if the function returns true. If it returns false, another effect has already set the flag and its
// value in this tick.
bool AddVisualFlag(CVexEffect& fx, VisualFlags state);
inline void TintOwner(CVexEffect& fx, const RgbColor& color) {
    fx.m_owner->SetColor(-1, color.red, color.green, color.blue);
}
RgbColor RandomColor();
// Lets the owner flicker between a colour and white from frame `first` to `last`. If `isGlowing` is set,
// there is also a light behind the body.
void FlashOwner(CVexEffect& fx, int first, int last, const RgbColor& color, bool isGlowing = false);
// Lights the owner up in one colour from frame `first` to `last`.
void GlowOwner(CVexEffect& fx, int first, int last, const RgbColor& color);
void TurnOwner(CVexEffect& fx, float degrees);
// Freezes the owner's skill animation at the image number `motion` from frame `first` to `last`, and sets the
// owner's state meanwhile.
void PoseOwner(CVexEffect& fx, int first, int last, ActorState state, int motion);

// --- Rows

// Registers the effects of one table. Their ids must not be in any other table.
void RegisterRows(std::span<const EffectRow> rows);
