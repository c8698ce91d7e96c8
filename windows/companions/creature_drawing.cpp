/*
 * Draws the first frame of a monster's first motion, centred in a box and shrunk if it is too
 * large. One pass over the clips measures their common bounds, a second draws them with the same
 * scale and origin.
 */
#include "windows/companions/creature_drawing.h"

#include <algorithm>
#include <climits>

#include "core/act_res.h"
#include "core/res_mgr.h"
#include "core/spr_res.h"
#include "session/character/job_names.h"
#include "ui/window.h"

void DrawCreature(UIWindow& window, int job, int x, int y, int width, int height) {
    const std::string name = "몬스터\\" + GetClassName(job);
    auto* const sheet = GetResMgr()->GetIfExists<CSprRes>((name + ".spr").c_str());
    auto* const act = GetResMgr()->GetIfExists<CActRes>((name + ".act").c_str());
    if (sheet == nullptr || act == nullptr) return;
    const auto& clips = act->GetMotion(0, 0).clips;
    int left = INT_MAX, top = INT_MAX, right = INT_MIN, bottom = INT_MIN;
    for (const CSprClip& clip : clips) {
        const SprImage* const image = sheet->GetImage(clip.imageKind, clip.imageIndex);
        if (image == nullptr) continue;
        left = std::min(left, clip.x);
        top = std::min(top, clip.y);
        right = std::max(right, clip.x + image->DrawnWidth());
        bottom = std::max(bottom, clip.y + image->DrawnHeight());
    }
    // Also true if no clip had an image, as the bounds then keep their start values. This keeps
    // zero out of the divisions below.
    if (left >= right || top >= bottom) return;
    // The limit of 1 prevents enlarging. Clips from -20 to 60 in a box 40 wide and high enough get
    // scale 0.5 and origin x + 20 - 0.5 * 40 / 2 = x + 10, so they span x to x + 40.
    const float scale = std::min({1.0f, static_cast<float>(width) / static_cast<float>(right - left),
                                  static_cast<float>(height) / static_cast<float>(bottom - top)});
    const auto middle = [scale](int start, int size, int from, int to) {
        return static_cast<float>(start) + static_cast<float>(size) / 2 -
               scale * static_cast<float>(from + to) / 2;
    };
    for (const CSprClip& clip : clips)
        window.DrawActorSprite(middle(x, width, left, right), middle(y, height, top, bottom), sheet, clip,
                               scale);
}
