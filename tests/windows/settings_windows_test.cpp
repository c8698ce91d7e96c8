// The windows for volumes, graphics and hot keys, and the notices in the corners of the screen.
#include <algorithm>

#include "core/lua_state.h"
#include "core/res_mgr.h"
#include "core/spr_res.h"
#include "platform/clock.h"
#include "render/device.h"
#include "render/sound_mgr.h"
#include "render/texts/text_ids.h"
#include "render/texture.h"
#include "sample/writers/sprite_writer.h"
#include "session/hot_keys.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/display_settings.h"
#include "shell/music_fade.h"
#include "tests/windows/window_fixture.h"
#include "ui/focus.h"
#include "ui/mode_messages.h"
#include "ui/skin.h"
#include "windows/character/notify_level_up_wnd.h"
#include "windows/map/minimap_zoom_wnd.h"
#include "windows/system/detail_level_wnd.h"
#include "windows/system/hot_key_wnd.h"
#include "windows/system/slider.h"

namespace {

// A stand-in for the data files of the hot keys. There are three pages with 2, 33 and 37 keys. On the
// second page, the keys from 2 to 30 have no name.
constexpr char kKeys[] =
    "own, room = {}, 'keys'\n"
    "function GetOriginalHotKeyListSize(tab) return tab == 3 and 37 or tab == 2 and 33 or 2 end\n"
    "function GetOriginalHotKeyInfo(tab, i)\n"
    "  if tab == 2 and i > 1 and i < 31 then return 0, 0, '', '' end\n"
    "  return 64 + tab * 5 + i, 18, 'Alt + ?', 'Deed ' .. tab .. '.' .. i end\n"
    "function GetUserHotKeyInfo(tab, i)\n"
    "  local key = own[tab * 100 + i]\n"
    "  if key then return key[1], key[2], GetKeyDes(key[1], key[2]), key[3] end\n"
    "  return 0, 0, '', '' end\n"
    "function GetHotKey(tab, i)\n"
    "  if own[tab * 100 + i] then return GetUserHotKeyInfo(tab, i) end\n"
    "  return GetOriginalHotKeyInfo(tab, i) end\n"
    "function GetKeyDes(key, held) return key == 0 and '' or key .. '+' .. held end\n"
    "function ChangeUserHotKey(tab, i, label, key, held) own[tab * 100 + i] = {key, held, label} end\n"
    "function SaveUserHotKeys(name) local file = io.open(name, 'w') file:write(room) file:close() end\n"
    "function FillDisk() room = '' end\n"
    "function GetWindowInfo() return 100, 20, 440, 430 end\n";

// Gives each test a game screen with the hot key functions of kKeys, default detail settings and
// sound switched on. The screen is a member, so it exists before the constructor's body runs the
// Lua code.
class SettingsWindows : public testing::Test {
protected:
    SettingsWindows() {
        screen.RunLua(kKeys);
        SetDetailSettings({});
        g_soundOn = true;
    }
    // Windows may store settings under this key, so it is removed before the next test can read
    // them.
    ~SettingsWindows() override { platform::UserSettings().RemoveKey(g_clientInfo.registryKey); }

    // Returns slider number n of an open window, counted from 0, or null if it has fewer. The
    // count goes down only at sliders: for n = 1, the first one lowers n to 0 and the second is
    // returned.
    static UISlider* Slider(int window, int n) {
        for (const auto& child : g_windowMgr.GetWindow(window)->Children()) {
            auto* slider = dynamic_cast<UISlider*>(child.get());
            if (slider != nullptr && n-- == 0) return slider;
        }
        return nullptr;
    }
    bool ShowsText(int window, const std::string& text) {
        const auto texts = screen.ReadTexts(g_windowMgr.GetWindow(window));
        return std::ranges::find(texts, text) != texts.end();
    }
    // The list has two columns of 18 rows, each 20 pixels high. Row 2 is clicked at (30, 85) and
    // row 20 at (250, 85).
    void ChooseRow(int row) {
        screen.Click(g_windowMgr.GetWindow(kHotKeyWnd), row < 18 ? 30 : 250, 45 + row % 18 * 20);
    }
    // Both numbers count from 0 here, while the Lua code counts the tabs from 1. So Key(0, 0)
    // starts as 64 + 1 * 5 + 0 = 69, and Key(0, 1) as 70.
    static HotKeyInfo Key(int tab, int index) { return GetHotKey(tab, index); }

    WindowScreen screen{CModeMgr::kGame};
};

}  // namespace

TEST_F(SettingsWindows, VolumesApplyAtOnce) {
    UIWindow* window = g_windowMgr.MakeWindow(kOptionWnd);
    EXPECT_EQ(std::ranges::count(screen.ReadTexts(window), "on"), 2)
        << "the names of the switches aren't truncated";
    // A page is 10 steps, but the volume ends at 127, so from 125 the slider moves by 2 and
    // returns that. The frame lets the open window take over the new value first.
    g_session.m_options.musicVolume = 125;
    screen.RunFrame();
    EXPECT_EQ(Slider(kOptionWnd, 0)->OnScroll({.steps = 1, .byPages = true}), 2);
    EXPECT_EQ(g_soundMgr.GetBgmVolume(), 127);
    g_soundMode = kSound2D;
    // On each new map, the music fades in. If the player changes the volume meanwhile, the new volume must
    // count.
    FadeMusicIn(100);
    // One page down from 127 gives 117. The fade that is still running must not bring back the
    // volume it started with.
    Slider(kOptionWnd, 0)->OnScroll({.steps = -1, .byPages = true});
    platform::SleepMilliseconds(30);
    EXPECT_EQ(g_soundMgr.GetBgmVolume(), 117);
    g_soundMode = kSoundOff;
    Slider(kOptionWnd, 1)->OnScroll({-500});
    EXPECT_EQ(g_soundMgr.GetEffectVolume(), 0);

    screen.Click(kOptionWnd, kIdCheckBox, 0);
    EXPECT_FALSE(g_session.m_options.isBgmOn);
    EXPECT_TRUE(screen.HasRequested(kModeMusicSwitched));
    screen.Click(kOptionWnd, kIdCheckBox, 1);
    EXPECT_FALSE(g_soundOn);
    g_soundOn = true;

    // The window is held 100 pixels from its left edge and dropped at x 305, so its own x becomes
    // 205. A new window must open there again.
    screen.Drag(window->X() + 100, window->Y() + 8, 305, 228);
    screen.Click(kOptionWnd, kIdClose);
    EXPECT_EQ(g_windowMgr.GetWindow(kOptionWnd), nullptr);
    EXPECT_EQ(g_windowMgr.MakeWindow(kOptionWnd)->X(), 205);
}

TEST_F(SettingsWindows, GraphicsSettingsApplyAtOnce) {
    const SpriteSheet sheet{.images = {{8, 4, std::vector<std::uint8_t>(32, 1)}}};
    screen.Folder().Write("sprite\\slug.spr", WriteSpriteSheet(sheet));
    const ResRef<CSprRes> slug = GetResMgr()->Get<CSprRes>("slug.spr");
    g_windowMgr.MakeWindow(kDetailLevelWnd);
    // This sets sprite mode 1, which halves the height but not the width: the image of 8 by 4
    // pixels gets the height 2.
    Slider(kDetailLevelWnd, 0)->OnScroll({.steps = -1, .byPages = true});
    EXPECT_EQ(slug->GetImage(kPaletteImage, 0)->height, 2) << "sprites that are already loaded change, too";
    // OnScroll returns the steps really made. The slider stops after 2 of the 7 steps at texture
    // mode 0, where the divisor is 4 instead of 1.
    EXPECT_EQ(Slider(kDetailLevelWnd, 1)->OnScroll({-7}), -2);
    screen.Click(kDetailLevelWnd, kIdCheckBox, 0);
    screen.Click(kDetailLevelWnd, kIdCheckBox, 4);
    EXPECT_TRUE(g_session.m_options.isNoCtrl);
    EXPECT_EQ(g_textureDetailDivisor, 4);
    EXPECT_TRUE(g_mipmapOption && g_halfSprHeight && !g_halfSprWidth);
    const DetailSettings kept = GetDetailSettings();
    EXPECT_TRUE(kept.spriteMode == 1 && kept.textureMode == 0 && kept.isTrilinear);
    // These settings live in globals, so the defaults are put back, and the check shows that this
    // undoes all three effects.
    SetDetailSettings({});
    EXPECT_FALSE(g_mipmapOption || g_halfSprHeight || g_textureDetailDivisor != 1);
}

TEST_F(SettingsWindows, ASkinIsChosenFromTheList) {
    platform::CreateFolder("skin");
    for (const char* skin : {"skin\\blue", "skin\\green", "skin\\red"}) platform::CreateFolder(skin);
    g_skinMgr.Scan();
    g_windowMgr.MakeWindow(kDetailLevelWnd);
    screen.Click(kDetailLevelWnd, UIDetailLevelWnd::kIdSkin);
    UIWindow* list = g_windowMgr.GetWindow(kComboBoxWnd);
    ASSERT_NE(list, nullptr);
    EXPECT_EQ(list->Height(), 64);
    screen.Click(list, 20, 24);
    EXPECT_EQ(g_skinMgr.GetCurSkinName(), "blue");
    EXPECT_TRUE(ShowsText(kDetailLevelWnd, "blue"));
    EXPECT_EQ(g_windowMgr.GetWindow(kComboBoxWnd), nullptr);
    // The skin manager is global, so the chosen skin must not stay for later tests.
    g_skinMgr.SetSkin(-1);
}

TEST_F(SettingsWindows, KeysAreBoundRowByRow) {
    // The hint is a window of its own, so a hint left behind would raise this number.
    const std::size_t others = g_windowMgr.Windows().size();
    g_windowMgr.MakeWindow(kHotKeyWnd);
    ChooseRow(0);
    screen.Click(kHotKeyWnd, kIdClose);
    screen.RunFrame();
    EXPECT_EQ(g_windowMgr.Windows().size(), others) << "the hint closes with its window";

    g_windowMgr.MakeWindow(kHotKeyWnd);
    screen.PressKey(platform::kKeyF1);  // Nothing happens, because no row is selected.
    ChooseRow(0);
    screen.PressKeyWith(platform::kKeyControl, 'K');
    EXPECT_TRUE(ShowsText(kHotKeyWnd, "75+17"));
    EXPECT_EQ(Key(0, 0).keyCode, 69) << "the key changes only with the OK button";
    screen.PressKeyWith(platform::kKeyControl, 'K');
    EXPECT_TRUE(screen.GetMessageBoxTexts().empty()) << "the same key again needs no question";

    ChooseRow(1);
    // The first row holds Ctrl+K, although only in the window so far. The first answer refuses to
    // take the key away from it, the second agrees.
    screen.answers = {kIdNo, kIdYes};
    screen.PressKeyWith(platform::kKeyControl, 'K');
    EXPECT_FALSE(ShowsText(kHotKeyWnd, MsgStr(kTextNotAssigned)));
    screen.PressKeyWith(platform::kKeyControl, 'K');
    EXPECT_EQ(screen.GetMessageBoxTexts().size(), 2u);
    EXPECT_TRUE(ShowsText(kHotKeyWnd, MsgStr(kTextNotAssigned))) << "the first row loses the key";
    screen.Click(kHotKeyWnd, kIdOk);
    EXPECT_EQ(g_windowMgr.GetWindow(kHotKeyWnd), nullptr);
    EXPECT_EQ(Key(0, 0).keyCode, 0);
    EXPECT_TRUE(Key(0, 1).keyCode == 'K' && Key(0, 1).modifiers == platform::kKeyControl);

    // From now on SaveUserHotKeys writes an empty file, as on a full disk. The file from the first
    // OK holds the 4 bytes of 'keys' and must survive, while the reset keys still count in the
    // running game.
    EXPECT_TRUE(g_session.m_lua->CallLuaFunc("FillDisk", ""));
    g_windowMgr.MakeWindow(kHotKeyWnd);
    screen.Click(kHotKeyWnd, UIHotKeyWnd::kReset);
    screen.Click(kHotKeyWnd, kIdOk);
    EXPECT_EQ(Key(0, 1).keyCode, 70) << "the original key";
    EXPECT_EQ(platform::ReadWholeFile("data\\UserKeys_s.lua")->size(), 4u)
        << "the old file stays if the new one can't be written";
}

TEST_F(SettingsWindows, HintForNewKeyHidesWithoutFocus) {
    const UIWindow* const window = g_windowMgr.MakeWindow(kHotKeyWnd);
    // The hint is recognised as a visible window that belongs to the hot key window.
    const auto isAsked = [&] {
        return std::ranges::any_of(g_windowMgr.Windows(), [&](const auto& hint) {
            return hint->Owner() == window && hint->IsShown();
        });
    };
    ChooseRow(0);
    screen.RunFrame();
    EXPECT_TRUE(isAsked());
    g_windowMgr.Focus().Set(nullptr);
    screen.RunFrame();
    EXPECT_FALSE(isAsked());
}

TEST_F(SettingsWindows, KeysThatCannotBeBound) {
    UIWindow* window = g_windowMgr.MakeWindow(kHotKeyWnd);
    window->OnTab(1);
    ChooseRow(0);
    screen.PressKey(platform::kKeyEnter);
    EXPECT_FALSE(ShowsText(kHotKeyWnd, "13+0")) << "Enter is reserved for the chat";
    // This row has the key that shows the chat's text box. It is the third row, because keys without a name
    // aren't listed.
    ChooseRow(2);
    // K, Ctrl+K and the space bar are refused for this row, which is index 31 of the second tab. A
    // function key is accepted.
    screen.PressKey('K');
    screen.PressKeyWith(platform::kKeyControl, 'K');
    screen.PressKey(platform::kKeySpace);
    EXPECT_TRUE(ShowsText(kHotKeyWnd, "Alt + ?"));
    screen.PressKey(platform::kKeyF1);
    EXPECT_TRUE(ShowsText(kHotKeyWnd, "112+0"));
    // Escape takes the key away from the selected row here and doesn't close the window.
    screen.PressKey(platform::kKeyEscape);
    EXPECT_TRUE(ShowsText(kHotKeyWnd, MsgStr(kTextNotAssigned)));
    // Cancel drops the changes but leaves the window open, so the test can go on with the same
    // pointer.
    screen.Click(kHotKeyWnd, kIdCancel);
    EXPECT_FALSE(ShowsText(kHotKeyWnd, MsgStr(kTextNotAssigned)));

    window->OnTab(2);
    // The third tab has 37 named keys and a page holds 36, so index 36 stands alone in row 0 of
    // the next page.
    screen.Click(kHotKeyWnd, UIHotKeyWnd::kNextPage);
    EXPECT_TRUE(ShowsText(kHotKeyWnd, "Deed 3.36"));
    // This page has only one row, so nothing is selected, and the F1 key has no effect.
    ChooseRow(1);
    screen.PressKey(platform::kKeyF1);
    ChooseRow(0);
    screen.PressKey(platform::kKeyF1);
    screen.Click(kHotKeyWnd, kIdOk);
    EXPECT_EQ(Key(2, 36).keyCode, platform::kKeyF1);
}

// A packet may close the window while the player is asked for a confirmation.
TEST_F(SettingsWindows, HotKeyWindowMayCloseDuringItsQuestion) {
    g_windowMgr.MakeWindow(kHotKeyWnd);
    ChooseRow(0);
    // This runs while the question is open. The window is marked for deletion and the answer is
    // still yes, so the code after the question must not rely on the window being there.
    screen.whileModal = [] {
        g_windowMgr.PostDelete(g_windowMgr.GetWindow(kHotKeyWnd));
        g_windowMgr.SetModalAnswer(kIdYes);
    };
    // The second row already has this key.
    screen.PressKeyWith(platform::kKeyAlt, 'F');
    EXPECT_EQ(g_windowMgr.GetWindow(kHotKeyWnd), nullptr);
}

TEST_F(SettingsWindows, LevelUpNoticesOpenStatsAndSkills) {
    UIWindow* equipment = g_windowMgr.MakeWindow(kEquipWnd);
    const int height = equipment->Height();
    equipment->OnCommand({kIdMinimize});
    // The equipment window brings the status window with it. It is deleted here, so that the click
    // on the notice has to open it again and also restore the minimised equipment window.
    g_windowMgr.DeleteWindow(kStatusWnd);
    g_windowMgr.MakeWindow(kNotifyLevelUpWnd);
    screen.Click(kNotifyLevelUpWnd, UINotifyLevelUpWnd::kIdNotice);
    EXPECT_EQ(equipment->Height(), height);
    const UIWindow* const stats = g_windowMgr.GetWindow(kStatusWnd);
    ASSERT_NE(stats, nullptr);
    EXPECT_EQ(stats->Y(), equipment->Y() + height) << "the window opens below the other one";
    g_windowMgr.MakeWindow(kNotifyJobLevelUpWnd);
    screen.Click(kNotifyJobLevelUpWnd, UINotifyLevelUpWnd::kIdNotice);
    EXPECT_NE(g_windowMgr.GetWindow(kNewSkillListWnd), nullptr);

    UIWindow* zoom = g_windowMgr.MakeWindow(kMinimapZoomWnd);
    // One step closer from 3.5 ends at 4, and one step farther from 1.2 ends at 1.
    g_session.m_options.minimapZoom = 3.5f;
    zoom->OnCommand({UIMinimapZoomWnd::kIdCloser});
    EXPECT_EQ(g_session.m_options.minimapZoom, 4);
    g_session.m_options.minimapZoom = 1.2f;
    zoom->OnCommand({UIMinimapZoomWnd::kIdFarther});
    EXPECT_EQ(g_session.m_options.minimapZoom, 1);
}
