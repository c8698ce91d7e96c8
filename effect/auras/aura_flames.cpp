// Flames that flare up all around the owner.
#include "effect/auras/auras.h"
#include "effect/auras/motes.h"

namespace {

constexpr int kPictures = 5;

struct Flame {
    int age = 10;  // In ticks. A flame gets brighter in its first 10 ticks, then paler.
    int brightness = 0;
    int picture = 0;
    int direction = 0;  // Position around the owner, in degrees.
    float y = 0;        // Relative to `CEffectPrim::m_pos`.
};
struct Fire {
    FlameColors colors;
    float size = 0;  // Half of a flame's diagonal.
    std::vector<std::array<Flame, 4>> flames;
};

// Moves each flame through its cycle. After a restart, 9 ticks add 25 each, up to 225. Then every
// tick takes 12 away, until the 18th leaves 9, which is below 12, and the flame restarts elsewhere
// with a new picture. A cycle thus lasts 27 ticks.
void UpdateFlames(CEffectPrim& prim) {
    constexpr int kFlares = 10, kBrighter = 25, kPaler = 12;
    for (Flame& flame : prim.GetState<Fire>().flames | std::views::join) {
        if (++flame.age < kFlares) {
            flame.brightness += kBrighter;
        } else if ((flame.brightness -= kPaler) < kPaler) {
            flame.age = flame.brightness = 0;
            flame.direction = Random(360);
            flame.picture = Random(kPictures);
            flame.y = static_cast<float>(-Random(8) - 3);
        }
    }
}

// ---- Drawing

// Returns whether the flame's texture must be mirrored. Each texture shows a flame that leans to one side,
// but all flames must lean towards the owner.
bool IsMirrored(const Flame& flame, int yaw) {
    // The difference of two angles can wrap around, which the tests against 270 catch. With
    // direction 350 and yaw 10, `way` is 340, which means -20 and so counts as in front.
    constexpr int kLeft = -80, kRight = 70, kRound = 270;
    const int way = flame.direction - yaw;
    const bool isInFront = (way > kLeft && way < kRight) || way < -kRound || way > kRound;
    // Pictures 0 and 2 lean the other way than the rest, so in the same place they are mirrored
    // exactly when the others aren't.
    const bool isDrawnForRight = flame.picture == 0 || flame.picture == 2;
    return isInFront != isDrawnForRight;
}

void AddFlames(const CEffectPrim& prim, const std::array<Flame, 4>& flames, float size, const RgbColor& color,
               int mostAlpha, const Matrix& view) {
    constexpr float kAway = 4;
    const MoteDrawer square(prim, view, size);
    const int yaw = GetCameraAngles().yaw;
    for (const Flame& flame : flames) {
        const Vec3 place{kAway * CosDeg(flame.direction), flame.y, kAway * SinDeg(flame.direction)};
        // `mostAlpha` only limits the brightness. With a limit of 30, flames of brightness 120 and
        // 200 both get alpha 30, and one of 20 keeps its 20.
        square.Add(place, std::min(flame.brightness, mostAlpha), color, flame.picture,
                   IsMirrored(flame, yaw));
    }
}

void DrawLargeFlames(CEffectPrim& prim, const Matrix& view) {
    // Brightness never exceeds 250 here, so this limit leaves it unchanged.
    constexpr int kFull = 255;
    const auto& fire = prim.GetState<Fire>();
    for (const auto& four : fire.flames) AddFlames(prim, four, fire.size, fire.colors.large, kFull, view);
}
void DrawSmallFlames(CEffectPrim& prim, const Matrix& view) {
    const auto& [colors, size, flames] = prim.GetState<Fire>();
    // Draws each flame three times in the same place, with sizes 2, 2.4 and 4 for a `size` of 2.
    // `m_frame` is the limit for alpha, so the flames stay faint while it is low.
    for (const auto& four : flames) {
        AddFlames(prim, four, size, colors.small, prim.m_frame, view);
        AddFlames(prim, four, size * 1.2f, colors.glow, prim.m_frame, view);
        AddFlames(prim, four, size * 2, colors.halo, prim.m_frame, view);
    }
}
constexpr PrimType kLargeFlames{UpdateFlames, DrawLargeFlames, true};
constexpr PrimType kSmallFlames{UpdateFlames, DrawSmallFlames, true};

void LaunchFlames(CVexEffect& fx, const PrimType& type, int groupCount, const FlameColors& colors, float size,
                  int firstBrightness, int brighter) {
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, type, {});
    if (prim == nullptr) return;
    prim->SetTextureSeries("effect\\super%d.bmp", 1, kPictures);
    auto& fire = prim->GetState<Fire>();
    fire.colors = colors;
    fire.size = size;
    // New flames have age 10, so they begin in the fading part of their cycle, with the brightness
    // set below.
    fire.flames.resize(groupCount);
    for (auto& four : fire.flames) {
        // The four flames of a group start with different brightness, so that they don't go out
        // together. Large flames get 70, 130, 190 and 250, and restart after 5, 10, 15 and 20
        // ticks.
        for (int brightness = firstBrightness; Flame & flame : four) {
            flame.brightness = brightness;
            brightness += brighter;
            flame.picture = Random(kPictures);
            flame.direction = Random(360);
            flame.y = static_cast<float>(-Random(10));
        }
    }
}

}  // namespace

void ShowAuraFlames(CVexEffect& fx, int groupCount, const FlameColors& colors) {
    LaunchFlames(fx, kLargeFlames, groupCount, colors, 3.5f, 70, 60);
}
void ShowSmallAuraFlames(CVexEffect& fx, int groupCount, const FlameColors& colors) {
    // The groups start with brightness 40, 80, 120 and 160.
    LaunchFlames(fx, kSmallFlames, groupCount, colors, 2, 40, 40);
}
