// What the effects of the catalogue are written with. An effect is a row, a row calls builders, and a builder
// launches elements. All three stand in the folder of their family, in the file that is named after what a
// player sees:
//
//     // How the element moves and looks. Fields: `effect/element.h`, with `State` and `Parts` for what only
//     // this type knows of it; quads: `effect/quads.h`.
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
//     // The builder: runs every tick and acts in some of them.
//     void Cross(CVexEffect& fx, const char* texture, float size) {
//         CEffectPrim* prim = LaunchGlow(fx, 0, kCross, {texture});  // in frame 0; null in all others
//         if (prim == nullptr) return;
//         prim->m_size = size;
//         prim->FadeOut(20);
//     }
//
//     // The rows, in the family's `rows.cpp`: id, duration, clip, tick.
//     {40, 9999, Lasting("Cross.str"), [](CVexEffect& fx) {
//          fx.OwnerSound(0, "effect\\cross.wav");
//          Cross(fx, "effect\\cross.tga", 8);
//          fx.StepStrDefault();                                       // where the row has a clip
//      }},
//
// `effect_tests --gtest_filter=EffectPictures.*` shows what it looks like: see
// tests/effect/pictures_test.cpp. Types that several families use: `moving_sprite.h`, `sprite_ways.h`,
// `flat_disc.h`, `light_panel.h`, `screen_picture.h`, `facing_squares.h`, `ground_squares.h`, `ring_bands.h`.
#pragma once

#include <cstdlib>
#include <initializer_list>
#include <span>

#include "effect/clips/clips.h"
#include "effect/element.h"
#include "effect/quads.h"
#include "world/objects/able_to_make_effect.h"

class CGameActor;
enum ActorState : int;

// --- When

// Durations, in ticks, of effects that usually end earlier: with a status, with their owner, or by a packet.
inline constexpr int kStatusTicks = 29999;             // 8 minutes
inline constexpr int kEndless = 999999;                // 4 hours
inline constexpr int kForever = CVexEffect::kForever;  // 18 days

inline bool IsAt(const CVexEffect& fx, int frame) { return fx.GetFrame() == frame; }
inline bool IsEvery(const CVexEffect& fx, int ticks) { return fx.GetFrame() % ticks == 0; }
inline bool IsWithin(const CVexEffect& fx, int first, int last) {  // both included
    return fx.GetFrame() >= first && fx.GetFrame() <= last;
}
// For rows that last until somebody ends them: they begin again instead of ending.
inline void BeginAgainAtEnd(CVexEffect& fx) {
    if (fx.GetFrame() == CVexEffect::kForever - 1) fx.Rewind();
}
inline int Random(int n) { return std::rand() % n; }  // 0 to n - 1
inline float RandomBetween(float least, float most) {
    return least + (most - least) * static_cast<float>(std::rand()) / static_cast<float>(RAND_MAX);
}
// One of `values` steps from `least` on, which are hundredths or tenths.
inline float RandomPercent(int least, int values) { return static_cast<float>(least + Random(values)) / 100; }
inline float RandomTenths(int least, int values) { return static_cast<float>(least + Random(values)) / 10; }
// What an element loses a tick so that half its speed is left at its end.
inline float SlowToHalf(float speed, int ticks) { return speed / static_cast<float>(ticks) * -0.5f; }

// --- Elements

// At the effect's place, off it by `offset`.
CEffectPrim& Launch(CVexEffect& fx, const PrimType& type, const Vec3& offset = {});
// The same for one that shines and lasts as long as the effect.
CEffectPrim& LaunchLight(CVexEffect& fx, const PrimType& type,
                         std::initializer_list<const char*> textures = {});
// The effect stays with its owner, and in that frame begins such an element. Null in all other frames.
CEffectPrim* LaunchGlow(CVexEffect& fx, int frame, const PrimType& type,
                        std::initializer_list<const char*> textures);

// --- Where

inline void FollowOwner(CVexEffect& fx) { fx.m_pos = fx.m_owner->m_pos; }
int AngleToTarget(const CVexEffect& fx);  // from the effect, as `VectorToAngle` counts

// --- Sounds, in the tick of that frame. `CVexEffect::OwnerSound` plays one at the owner.

void EffectSound(const CVexEffect& fx, int frame, const char* wave, float height = 0);  // at the effect
void PlainSound(const CVexEffect& fx, int frame, const char* wave);                     // at its listener

// --- The owner. See `VisualFlags`: they last for a tick, so call these in each. `ShakeAt` throws the camera
// about.

CGameActor* ActorOf(const CVexEffect& fx);  // null: it plays on something else
// False when another effect has raised it already; then leave the counters of that state alone, too.
bool Raise(CVexEffect& fx, VisualFlags state);
inline void TintOwner(CVexEffect& fx, const RgbColor& color) {
    fx.m_owner->SetColor(-1, color.red, color.green, color.blue);
}
RgbColor RandomColor();
// Flickers between a colour and white in these frames, `isGlowing` with a light behind the body.
void FlashOwner(CVexEffect& fx, int first, int last, const RgbColor& color, bool isGlowing = false);
// Lights him up in one colour in these frames.
void GlowOwner(CVexEffect& fx, int first, int last, const RgbColor& color);
void TurnOwner(CVexEffect& fx, float degrees);
// He holds that motion of a skill from one frame to another, and is in that state meanwhile.
void PoseOwner(CVexEffect& fx, int first, int last, ActorState state, int motion);

// --- Rows

void RegisterRows(std::span<const EffectRow> rows);  // of one family; no other may have their ids
