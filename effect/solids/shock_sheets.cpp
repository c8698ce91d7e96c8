// Upright sheets of lightning or frost that flare up around a body, each time another way round.
#include <algorithm>
#include <utility>

#include "effect/facing_squares.h"
#include "effect/solids/solids.h"
#include "render/math3d.h"

// `height` grows until the sheet fades, `point[0]` is its flickering size, `arc` the phase of that, `mode` a
// `SheetColor`.

namespace {

constexpr float kStartHeight = 10;

void BeginAgain(PrimShapeBlock& sheet, int alpha) {
    sheet.height = kStartHeight;
    sheet.startAngle = Random(360);
    sheet.alpha = alpha;
}

void UpdateSheets(CEffectPrim& prim) {
    constexpr float kGrows = 1.02f, kFullHeight = 20;
    constexpr int kEnds = 300;
    for (PrimShapeBlock& sheet : prim.m_shape) {
        if (sheet.kind != 1 || !CountBlock(sheet)) continue;
        Turn(sheet.arc, 1);
        sheet.height *= kGrows;
        if (sheet.height > kFullHeight) sheet.alpha -= 3;
        if (sheet.alpha < 1) {
            if (sheet.mode == kSheetShock)
                BeginAgain(sheet, 200);
            else if (sheet.counter <= kEnds)
                BeginAgain(sheet, 100);
            else
                sheet.kind = 0;
        }
        sheet.point[0] = sheet.height * (0.9f + 0.1f * SinDeg(sheet.arc));
    }
}

RgbColor ColorOf(int color, int number) {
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
    constexpr float kMiddle = 10;  // above the ground
    for (int i = 0; i < ShapeBlocks::kCount; ++i) {
        const PrimShapeBlock& sheet = std::as_const(prim.m_shape)[i];
        if (sheet.kind != 1 || sheet.counter <= 0) continue;
        const float size = sheet.point[0], half = size / 2, bottom = half - kMiddle;
        const float x = half * CosDeg(sheet.startAngle), z = half * SinDeg(sheet.startAngle);
        AddQuad(prim,
                {.corner = {{x, bottom, z}, {-x, bottom, -z}, {-x, bottom - size, -z}, {x, bottom - size, z}},
                 .alpha = sheet.alpha,
                 .color = ColorOf(sheet.mode, i),
                 .isOnTop = sheet.mode != kSheetShock},
                view);
    }
}

constexpr PrimType kSheets{UpdateSheets, DrawSheets, true};

}  // namespace

void ShockSheets(CVexEffect& fx, const char* texture, SheetColor color) {
    CEffectPrim* prim = LaunchGlow(fx, IsAt(fx, 10) ? 10 : 0, kSheets, {texture});
    if (prim == nullptr) return;
    for (int i = 0; i < ShapeBlocks::kCount; ++i) {
        PrimShapeBlock& sheet = prim->m_shape[i];
        sheet.kind = 1;
        sheet.mode = color;
        sheet.counter = -20 * i;
        sheet.arc = Random(360);
        BeginAgain(sheet, color == kSheetShock ? 200 : 100);
    }
}
