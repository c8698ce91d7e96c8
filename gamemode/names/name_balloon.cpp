#include "gamemode/names/name_balloon.h"

#include <algorithm>

#include "core/table_checks.h"
#include "platform/settings.h"
#include "session/session.h"
#include "session/session_config.h"
#include "ui/controls/balloon_text.h"
#include "ui/window_mgr.h"
#include "world/objects/render_object.h"

namespace {

constexpr int kInitialSize = 8;  // The balloon grows with its text.
constexpr int kOverhang = 3;     // In pixels. This much of the balloon may be outside of the screen.

// The distance from the actor's feet to the balloon, in pixels of a screen of 640 x 480 and for an actor at
// the usual distance.
struct NameOffset {
    NamePosition place;
    int x, y;
    bool isBeside;  // Whether `y` is the centre of the balloon instead of its top.
};
constexpr NameOffset kOffsets[] = {{kNameBelow, 0, 20, false},
                                   {kNameAbove, 0, -100, false},
                                   {kNameLeft, -30, -25, true},
                                   {kNameRight, 30, -25, true}};
static_assert(IsIndexedBy(kOffsets, &NameOffset::place));

std::string GetSettingsKey() {
    return g_sessionConfig.registryKey + "\\NameBaloon\\" + g_session.m_serverName;
}

}  // namespace

NamePosition ReadNameBalloonPos() {
    const auto place = platform::UserSettings().GetNumber(GetSettingsKey(), "POS");
    return place == kNameAbove ? kNameAbove : kNameBelow;
}

void SaveNameBalloonPos(NamePosition place) {
    platform::UserSettings().SetNumber(GetSettingsKey(), "POS", place);
}

void MakeNameBalloon(UIRef<UINameBalloonText>& slot, NamePosition place) {
    if (slot) return;
    std::unique_ptr<UINameBalloonText> balloon;
    if (place == kNameLeft || place == kNameRight) {
        balloon = std::make_unique<UIVerticalNameBalloonText>();
    } else {
        balloon = std::make_unique<UINameBalloonText>();
    }
    balloon->Create(kInitialSize, kInitialSize);
    slot = g_windowMgr.AddWindow(std::move(balloon), UILayer::Signs);
}

void PlaceNameBalloon(UINameBalloonText& balloon, const CRenderObject& owner, NamePosition place) {
    const int screenWidth = g_windowMgr.ScreenWidth(), screenHeight = g_windowMgr.ScreenHeight();
    const int width = balloon.Width(), height = balloon.Height();
    const NameOffset& offset = kOffsets[owner.m_isPc ? place : kNameBelow];
    const auto scaled = [&owner](int pixels) {
        return static_cast<int>(owner.m_screenScale * static_cast<float>(pixels));
    };
    const int x = owner.m_screenX + scaled(screenWidth * offset.x / 640) - width / 2;
    const int y =
        owner.m_screenY + scaled(screenHeight * offset.y / 480) - (offset.isBeside ? height / 2 : 0);
    balloon.Move(std::max(std::min(x, screenWidth - width + kOverhang), -kOverhang),
                 std::max(std::min(y, screenHeight - height + kOverhang), -kOverhang));
}
