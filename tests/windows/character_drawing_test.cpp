// How the windows of the login draw a character from its sprites.
#include "sample/writers/sprite_writer.h"
#include "session/character/sprite_paths.h"
#include "tests/windows/character_fixture.h"

namespace {

constexpr int kMale = 1;
constexpr std::uint32_t kBody = 0xff0000, kHead = 0x00ff00, kGear = 0x0000ff, kGearPart = 0xffff00,
                        kRobe = 0xffffff, kDyed = 0x00ffff;

class CharacterSprites : public CharacterWindows {
protected:
    // Writes a sprite that shows a square of 8 x 8 pixels. Before the square, each frame has `clip` empty
    // images. `y` is the position of the square's centre, and `attachY` that of its attachment point.
    void AddSprite(const std::string& name, std::uint32_t color, int clip, int y, int attachY) {
        SpriteSheet sheet;
        sheet.images.push_back({8, 8, std::vector<std::uint8_t>(64, 1)});
        sheet.colors[1] = color;
        ActionMotion motion;
        motion.clips.resize(clip, {.image = -1});
        motion.clips.push_back({.y = y, .width = 8, .height = 8});
        motion.attachPoints.push_back({0, attachY, 0});
        screen.Folder().Write("sprite\\" + name + ".spr", WriteSpriteSheet(sheet));
        screen.Folder().Write("sprite\\" + name + ".act",
                              WriteActions({.actions = std::vector(24, std::vector{motion})}));
    }
    static std::string RemoveExtension(const std::string& name) { return name.substr(0, name.rfind('.')); }

    // Returns the colour at this height above the feet of the first character, in pixels.
    std::uint32_t GetColorAt(int height) {
        return screen.Pixel(g_windowMgr.GetWindow(kSelectCharWnd), 124, 157 - height);
    }
    void Open() {
        g_windowMgr.DeleteWindow(kSelectCharWnd);
        g_windowMgr.MakeWindow(kSelectCharWnd);
        screen.RunFrame();
    }
};

}  // namespace

TEST_F(CharacterSprites, AreDrawnAtTheirAttachmentPoints) {
    CHARACTER_INFO& character = AddCharacter(0, "Linden");
    character.upperHeadGear = 290;  // This headgear consists of two sprites.
    character.robe = 1;
    screen.RunLua("function ReqRobSprName(id) return 'cape' end");

    int head = 1;
    AddSprite(RemoveExtension(GetRobeActName(0, kMale, 1, false)).substr(7), kRobe, 0, -10, 0);
    AddSprite(RemoveExtension(GetBodyActName(0, kMale)), kBody, 0, -20, -30);
    AddSprite(RemoveExtension(GetHeadActName(head, kMale)), kHead, 1, -10, 0);
    AddSprite(RemoveExtension(GetAccessoryActName(head, kMale, 290)), kGear, 0, -20, 0);
    AddSprite("악세사리\\남\\남_헬름", kGearPart, 0, -30, 0);
    Open();
    EXPECT_EQ(GetColorAt(10), kRobe);
    EXPECT_EQ(GetColorAt(20), kBody);
    EXPECT_EQ(GetColorAt(40), kHead);
    EXPECT_EQ(GetColorAt(50), kGear);
    EXPECT_EQ(GetColorAt(60), kGearPart);

    // Now the clothes have another colour, and the headgear is one that would hang too low, so it is drawn
    // higher.
    Colors colors{};
    colors[1] = kDyed;
    screen.Folder().Write("palette\\" + GetBodyPaletteName(0, kMale, 3), WritePalette(colors));
    character.bodyPalette = 3;
    character.upperHeadGear = 181;
    Open();
    EXPECT_EQ(GetColorAt(20), kDyed);
    EXPECT_EQ(GetColorAt(60), kGear);
    EXPECT_EQ(GetColorAt(48), UIScreen::kBackground) << "there is a gap below the raised headgear";
    EXPECT_TRUE(TempClientFolder::Errors().empty()) << TempClientFolder::Errors().front();
}

TEST_F(CharacterSprites, ChildrenAreSmallAndKeepTheirHeads) {
    // The job of a child, who is drawn with three quarters of the usual height.
    constexpr int kChild = 4023;
    AddCharacter(0, "Linden").job = kChild;
    int head = 1;
    AddSprite(RemoveExtension(GetBodyActName(kChild, kMale)), kBody, 0, -20, -40);
    AddSprite(RemoveExtension(GetHeadActName(head, kMale)), kHead, 1, 0, 0);
    Open();
    EXPECT_EQ(GetColorAt(15), kBody);
    EXPECT_EQ(GetColorAt(30), kHead);
    EXPECT_EQ(GetColorAt(40), UIScreen::kBackground);
}
