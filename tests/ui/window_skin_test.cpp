// Skins, which replace the images of the game's windows.
#include <gtest/gtest.h>

#include "core/res_mgr.h"
#include "platform/files.h"
#include "render/texts/language.h"
#include "sample/writers/picture_writer.h"
#include "sample/writers/zip_writer.h"
#include "session/options.h"
#include "tests/support/ui_screen.h"
#include "tests/ui/test_windows.h"
#include "ui/chat.h"
#include "ui/skin.h"

namespace {

// Checks which image the windows show when a skin is chosen. The tests write folders and archives
// to `skin`, call `Scan`, and then look at the path from `GetUIResPath` or at a pixel on the
// screen. `PictureWnd` draws one image, and `FakeChat` collects the messages about images that
// can't be used. Since the chat is a local object, both tests have to call `SetChat(nullptr)`
// before they end.
constexpr char kPicture[] = "유저인터페이스\\panel.bmp";

std::string MakePlainBitmap(std::uint32_t color) {
    return WriteBmp({4, 4, std::vector<std::uint32_t>(16, color)});
}

class PictureWnd : public UIWindow {
public:
    void OnDraw() override { DrawBitmap(0, 0, kPicture); }
};

struct FakeChat : Chat {
    void AddLine(const std::string& text, TextColor, ChatLineKind, const std::string&) override {
        lines.push_back(text);
    }
    std::vector<std::string> lines;
};

}  // namespace

TEST(Skins, RespectMemoryLimit) {
    UIScreen screen;
    // A TGA image of 4096 x 4096 pixels, compressed in runs of 128.
    std::string large(18, '\0');
    // Byte 2 is the type, 10 for run-length compressed true colour. Bytes 13 and 15 are the high
    // bytes of width and height: 16 * 256 = 4096. Byte 16 is the number of bits per pixel.
    large[2] = 10, large[13] = large[15] = 16, large[16] = 24;
    // Each packet is one byte for a run of 128 pixels and three for their colour, so 4096 * 32
    // packets fill the image. The length 4 is needed because the bytes contain zeros.
    for (int i = 0; i < 4096 * 32; ++i) large += std::string("\xff\x00\x00\xff", 4);
    for (int i = 0; i < 6; ++i) platform::WriteWholeFile("skin\\Large\\" + std::to_string(i) + ".tga", large);
    g_session.m_options.skinName = "Large";
    g_skinMgr.Scan();
    FakeChat chat;
    SetChat(&chat);
    int taken = 0;
    for (int i = 0; i < 6; ++i) {
        const std::string path = GetUIResPath("유저인터페이스\\" + std::to_string(i) + ".tga");
        taken += path.starts_with("..\\..\\skin\\Large\\");
    }
    // Four of the six images are taken from the skin. The other two are refused with a single
    // message.
    EXPECT_EQ(taken, 4);
    EXPECT_EQ(chat.lines.size(), 1u);

    // The images that are in use stay in memory, because loading them again would delay a frame.
    screen.Wait(20000);
    GetResMgr()->PurgeDownTo(1);
    // With the files gone, only the copy in memory can answer the next question.
    ASSERT_TRUE(platform::DeleteDirectoryTree("skin"));
    EXPECT_TRUE(GetResMgr()->IsExist(GetUIResPath("유저인터페이스\\0.tga").c_str()));
    g_skinMgr.SetSkin(-1);
    SetChat(nullptr);
}

TEST(Skins, ReplaceImagesWhileGameRuns) {
    UIScreen screen;
    // The standard image is red and the usable skins are blue and green, so a pixel tells where
    // the image came from.
    screen.Folder().Write("texture\\유저인터페이스\\panel.bmp", MakePlainBitmap(0xff0000));
    platform::WriteWholeFile("skin\\Blue\\panel.bmp", MakePlainBitmap(0x0000ff));
    platform::WriteWholeFile("skin\\Green.ZIP", WriteZip({{"panel.bmp", MakePlainBitmap(0x00ff00)}}));
    platform::WriteWholeFile("skin\\Torn.zip", "no archive");
    platform::WriteWholeFile("skin\\Wrong\\panel.bmp", "no picture");
    FakeChat chat;
    SetChat(&chat);
    platform::WriteWholeFile("skin\\readme.txt", "");
    g_session.m_options.skinName = "Blue";
    g_skinMgr.Scan();
    EXPECT_EQ(g_skinMgr.GetSkins(), (std::vector<std::string>{"Blue", "Green.ZIP", "Torn.zip", "Wrong"}));
    EXPECT_EQ(g_skinMgr.GetCurSkin(), 0);

    auto* window = Open<PictureWnd>(100, 100, 10, 10);
    const auto colorWith = [&](int skin) {
        g_skinMgr.SetSkin(skin);
        screen.RunFrame();
        return screen.Pixel(window, 1, 1);
    };
    EXPECT_EQ(colorWith(0), 0x0000ffu);
    EXPECT_EQ(colorWith(1), 0x00ff00u);
    EXPECT_EQ(g_session.m_options.skinName, "Green.ZIP");
    EXPECT_EQ(colorWith(2), 0xff0000u) << "a damaged skin isn't used";
    EXPECT_EQ(colorWith(3), 0xff0000u);
    EXPECT_EQ(chat.lines,
              (std::vector<std::string>{
                  "The skin's file skin/Torn.zip isn't used: it is damaged.",
                  "The skin's file skin/Wrong/panel.bmp isn't used: it is damaged or too large."}));
    EXPECT_EQ(colorWith(0), 0x0000ffu);
    // There are four skins, 0 to 3, so 7 selects the standard images.
    EXPECT_EQ(colorWith(7), 0xff0000u);
    EXPECT_EQ(g_skinMgr.GetCurSkinName(), "<Basic Skin>");

    // The login always shows the standard images.
    g_skinMgr.SetSkin(0);
    EXPECT_FALSE(GetSkinFolder().empty());
    g_modeMgr.Leave();
    EXPECT_TRUE(GetSkinFolder().empty());
    g_modeMgr.Enter(CModeMgr::kGame, "");
    g_skinMgr.SetSkin(-1);
    SetChat(nullptr);
}
