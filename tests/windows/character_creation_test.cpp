// The window in which the player creates a character, and the rules for the character's name.
#include "render/fonts.h"
#include "render/texts/word_filter.h"
#include "tests/windows/character_fixture.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "windows/login/make_char_wnd.h"

using namespace platform;
using Wnd = UIMakeCharWnd;

namespace {

class CharacterCreation : public CharacterWindows {
protected:
    CharacterCreation() {
        screen.onRequest = [this](RequestCall& call) {
            call.Answer(kLoginGetNewStats, [this] { return stored; });
            call.Answer(kLoginSetNewStats, [this](const NewStats& stats) { stored = stats; });
        };
    }
    ~CharacterCreation() override { g_wordFilter = {}; }

    void RaiseStat(int stat) { Click(kMakeCharWnd, Wnd::kStat + stat); }

    NewStats stored{5, 5, 5, 5, 5, 5, 0, 1};
};

}  // namespace

TEST_F(CharacterCreation, RequestsCharacterWithChosenValues) {
    g_characterList.selectedSlot = 4;
    stored = {9, 7, 5, 1, 5, 7, 0, 23};
    g_windowMgr.MakeWindow(kMakeCharWnd);
    // Each stat has an opposite one, which falls when the stat is raised. Here the opposite stat is already
    // at its minimum, so nothing happens.
    RaiseStat(0);
    // Stat 5 is the opposite of stat 1. The sum of the two is too high here, so both are reset to 5.
    RaiseStat(5);
    RaiseStat(2);
    Click(kMakeCharWnd, Wnd::kNextHairStyle);
    for (int i = 0; i < 8; ++i) Click(kMakeCharWnd, Wnd::kHairColor);
    screen.Type("Linden");
    screen.SaveScreenshot("character_creation");
    screen.PressKey(kKeyEnter);

    const CHARACTER_INFO& made = g_characterList.newCharacter;
    EXPECT_EQ(FieldText(made.name), "Linden");
    EXPECT_EQ(std::vector<int>(made.stats, made.stats + 6), (std::vector{9, 5, 6, 1, 4, 5}));
    EXPECT_EQ(made.slot, 4);
    EXPECT_EQ(made.head, 1);
    EXPECT_EQ(made.headPalette, 8);
    EXPECT_TRUE(screen.HasRequested(kLoginMakeCharacter));
    EXPECT_EQ(g_windowMgr.GetWindow(kMakeCharWnd), nullptr);
    EXPECT_EQ(stored, (std::array{9, 5, 6, 1, 4, 5, 8, 1})) << "the next character begins with these stats";

    // The server has refused the character, so the window opens again.
    g_windowMgr.MakeWindow(kMakeCharWnd);
    screen.PressKey(kKeyEnter);
    EXPECT_EQ(FieldText(made.name), "Linden");
    EXPECT_EQ(made.headPalette, 8);
}

TEST_F(CharacterCreation, CancelReturnsToCharacterSelection) {
    g_windowMgr.MakeWindow(kMakeCharWnd);
    screen.PressKey(kKeyEscape);
    EXPECT_FALSE(HasGoneTo(kStepSelectCharacter));
    Click(kMakeCharWnd, Wnd::kPreviousHairStyle);
    Click(kMakeCharWnd, kIdCancel);
    EXPECT_TRUE(HasGoneTo(kStepSelectCharacter));
    EXPECT_EQ(g_windowMgr.GetWindow(kMakeCharWnd), nullptr);
}

TEST_F(CharacterCreation, RefusesInvalidNames) {
    struct Case {
        const char* name;
        std::vector<TextId> boxes;
        bool isTaken;
    };
    const Case cases[] = {
        {"abc", {kTextNameTooShort}, false},
        {"abcd", {}, true},
        {"darn it ", {kTextNameHasForbiddenWord, kTextNameEdgeBlank}, false},
        {" blank", {kTextNameEdgeBlank}, false},
        {"가나다라", {kTextOnlyEnglish}, false},
        {"|ee\x9cwierszcz", {kTextNameCannotBeUsed, kTextOnlyEnglish}, false},
        {"abcdefghijklmnopqrstuvw", {}, true},
        {"abcdefghijklmnopqrstuvwxyz", {kTextNameTooLong}, false},
        {"[Gm]Linden", {}, false},
        {"ab[GMx", {}, false},
        {"abc[GM", {}, true},
        {"A Warden", {}, false},
        {"A warden", {}, true},
        {"xyMASTERz", {}, false},
    };
    g_wordFilter.AddWord("darn");
    g_clientInfo.reservedName = "Warden";
    g_clientInfo.reservedNameAnyCase = "Master";
    g_serviceType = kEnglishService;
    g_useCharsetCode = true;
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        const std::size_t boxesBefore = screen.GetMessageBoxTexts().size();
        screen.requests.clear();
        g_windowMgr.MakeWindow(kMakeCharWnd);
        dynamic_cast<UIEditCtrl&>(*g_windowMgr.Focus().GetHolder()).SetText(c.name);
        screen.PressKey(kKeyEnter);
        std::vector<std::string> expected;
        for (const TextId text : c.boxes) expected.emplace_back(MsgStr(text));
        EXPECT_EQ(
            std::vector(screen.GetMessageBoxTexts().begin() + boxesBefore, screen.GetMessageBoxTexts().end()),
            expected);
        EXPECT_EQ(screen.HasRequested(kLoginMakeCharacter), c.isTaken);
        g_windowMgr.DeleteWindow(kMakeCharWnd);
    }
    g_useCharsetCode = false;
    g_clientInfo = {};
}
