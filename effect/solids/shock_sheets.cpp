// Upright sheets of lightning or frost that flare up around a body, each time in another direction.
#include "effect/billboards.h"
#include "effect/solids/solids.h"
#include "render/math3d.h"

namespace {

constexpr float kStartSize = 10;

struct Sheet {
    bool isOn = false;
    int age = 0, alpha = 0;
    RgbColor color;
    bool isShock = false;  // If true, the sheet never ends. Only set for `kSheetShock`.
    int heading = 0;
    float size = 0;   // Grows until the sheet has faded out.
    int flicker = 0;  // The phase of the change in size, in degrees.
};

// Begins a new flare in a new direction. `isShock` must be set before the call, because it decides
// the alpha. Age, color and flicker carry on.
void RestartSheet(Sheet& sheet) {
    sheet.size = kStartSize;
    sheet.heading = Random(360);
    sheet.alpha = sheet.isShock ? 200 : 100;
}

void UpdateSheets(CEffectPrim& prim) {
    constexpr float kGrows = 1.02f, kFullSize = 20;
    constexpr int kEnds = 300;
    for (Sheet& sheet : prim.Parts<Sheet>()) {
        if (!sheet.isOn || !AdvanceAge(sheet.age)) continue;
        Turn(sheet.flicker, 1);
        sheet.size *= kGrows;
        // From size 10, growth by 2 percent passes 20 on the 36th tick. A frost sheet then loses
        // its alpha of 100 in 34 ticks, so a flare takes 69 ticks; a shock sheet with 200 takes
        // 102.
        if (sheet.size > kFullSize) sheet.alpha -= 3;
        if (sheet.alpha >= 1) continue;
        // The age is tested only when a flare is over, so the last flare is shown to its end: a
        // frost sheet starts its fifth at about age 276 and ends near 345.
        if (sheet.isShock || sheet.age <= kEnds)
            RestartSheet(sheet);
        else
            sheet.isOn = false;
    }
}

// `number` is the index of the sheet and must stay below 4, the length of `kShades`. Blue and
// shock both take the default case.
RgbColor GetSheetColor(SheetColor color, int number) {
    constexpr int kShades[] = {105, 5, 55, 155};
    const int shade = kShades[number];
    switch (color) {
        case kSheetGreen: return {shade, 255, shade};
        case kSheetYellow: return {255, 255, shade};
        case kSheetRed: return {255, shade, shade};
        case kSheetPink: return {255, shade, 255};
        case kSheetCyan: return {shade, 255, 255};
        case kSheetWhite: return number == 3 ? RgbColor{} : RgbColor{shade, shade, shade};
        default: return {shade, shade, 255};
    }
}

void DrawSheets(CEffectPrim& prim, const Matrix& view) {
    constexpr float kMiddle = 10;  // Height of the centre above the ground.
    for (const Sheet& sheet : prim.Parts<Sheet>()) {
        if (!sheet.isOn || sheet.age <= 0) continue;
        const float size = sheet.size * (0.9f + 0.1f * SinDeg(sheet.flicker));
        // Up is negative y. At size 10 the sheet reaches from -5 to -15; above 20 its lower edge
        // sinks below the ground.
        const float half = size / 2, bottom = half - kMiddle;
        const float x = half * CosDeg(sheet.heading), z = half * SinDeg(sheet.heading);
        AddQuad(prim,
                {.corner = {{x, bottom, z}, {-x, bottom, -z}, {-x, bottom - size, -z}, {x, bottom - size, z}},
                 .alpha = sheet.alpha,
                 .color = sheet.color,
                 .isOnTop = !sheet.isShock},
                view);
    }
}

constexpr PrimType kSheets{UpdateSheets, DrawSheets, true};

}  // namespace

void ShowShockSheets(CVexEffect& fx, const char* texture, SheetColor color) {
    // Launches in frames 0 and 10, giving two sets of sheets. In other frames the result is null.
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, IsAtFrame(fx, 10) ? 10 : 0, kSheets, {texture});
    if (prim == nullptr) return;
    for (int i = 0; Sheet & sheet : prim->Parts<Sheet>()) {
        sheet.isOn = true;
        sheet.color = GetSheetColor(color, i);
        sheet.isShock = color == kSheetShock;
        // The ages 0, -20, -40 and -60 let the sheets appear one after the other. `i` is raised
        // here, so `GetSheetColor` above must come first.
        sheet.age = -20 * i++;
        sheet.flicker = Random(360);
        RestartSheet(sheet);
    }
}
