// Skins: other pictures for the windows of the game.
#include <gtest/gtest.h>

#include "sample/writers/picture_writer.h"
#include "sample/writers/zip_writer.h"
#include "session/options.h"
#include "tests/support/ui_screen.h"
#include "tests/ui/support_windows.h"
#include "ui/skin.h"

namespace {

constexpr char kPicture[] = "유저인터페이스\\panel.bmp";

std::string Plain(std::uint32_t color) { return WriteBmp({4, 4, std::vector<std::uint32_t>(16, color)}); }

class PictureWnd : public UIWindow {
public:
    void OnDraw() override { DrawBitmap(0, 0, kPicture); }
};

}  // namespace

TEST(Skins, GiveTheWindowsOtherPicturesWhileTheGameRuns) {
    UIScreen screen;
    screen.Folder().Write("texture\\유저인터페이스\\panel.bmp", Plain(0xff0000));
    platform::WriteWholeFile("skin\\Blue\\panel.bmp", Plain(0x0000ff));
    platform::WriteWholeFile("skin\\Green.ZIP", WriteZip({{"panel.bmp", Plain(0x00ff00)}}));
    platform::WriteWholeFile("skin\\Torn.zip", "no archive");
    platform::WriteWholeFile("skin\\readme.txt", "");
    g_session.m_options.skinName = "Blue";
    g_skinMgr.Scan();
    EXPECT_EQ(g_skinMgr.GetSkins(), (std::vector<std::string>{"Blue", "Green.ZIP", "Torn.zip"}));
    EXPECT_EQ(g_skinMgr.GetCurSkin(), 0);

    auto* window = Open<PictureWnd>(100, 100, 10, 10);
    const auto colorWith = [&](int skin) {
        g_skinMgr.SetSkin(skin);
        screen.Frame();
        return screen.Pixel(window, 1, 1);
    };
    EXPECT_EQ(colorWith(0), 0x0000ffu);
    EXPECT_EQ(colorWith(1), 0x00ff00u);
    EXPECT_EQ(g_session.m_options.skinName, "Green.ZIP");
    EXPECT_EQ(colorWith(2), 0xff0000u) << "a skin that can't be read changes nothing";
    EXPECT_EQ(colorWith(0), 0x0000ffu);
    EXPECT_EQ(colorWith(7), 0xff0000u);
    EXPECT_EQ(g_skinMgr.GetCurSkinName(), "<Basic Skin>");

    // The login has the usual pictures.
    g_skinMgr.SetSkin(0);
    EXPECT_FALSE(GetSkinFolder().empty());
    g_modeMgr.Leave();
    EXPECT_TRUE(GetSkinFolder().empty());
    g_modeMgr.Enter(CModeMgr::kGame, "");
    g_skinMgr.SetSkin(-1);
}
