#include "render/texts/language.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>

#include "core/resource_types.h"
#include "core/service.h"
#include "platform/files.h"
#include "platform/window.h"
#include "render/fonts.h"
#include "render/texts/file_names.h"
#include "render/texts/letters.h"
#include "sample/writers/picture_writer.h"
#include "tests/support/client_folder.h"

namespace {

// Types as a player would.
class Typing : public testing::Test {
protected:
    void SetUp() override {
        g_codePage = 949;
        language.ClearInput();
    }

    void Press(int key, int heldKey = 0) {
        if (heldKey != 0) Send(platform::Event::Type::KeyDown, heldKey);
        Send(platform::Event::Type::KeyDown, key);
        language.OnKeyDown(key);
        Send(platform::Event::Type::KeyUp, key);
        if (heldKey != 0) Send(platform::Event::Type::KeyUp, heldKey);
    }
    void Send(platform::Event::Type type, int key) {
        platform::Event event;
        event.type = type;
        event.key = key;
        window->Push(event);
        while (window->Poll(event)) {
        }
    }
    void Type(const std::string& utf8) {
        platform::Event event;
        event.type = platform::Event::Type::Text;
        event.text = utf8;
        EXPECT_TRUE(language.OnImeMessage(event));
    }
    void Compose(const std::string& utf8, int cursor) {
        platform::Event event;
        event.type = platform::Event::Type::Composition;
        event.text = utf8;
        event.cursor = cursor;
        EXPECT_TRUE(language.OnImeMessage(event));
    }

    std::unique_ptr<platform::Window> window = platform::Window::Create("test", 16, 16, false);
    CLanguage language;
};

const char* const kKorean = "\xea\xb0\x80\xeb\x82\x98";  // two characters in UTF-8

}  // namespace

TEST_F(Typing, KeysMoveOverWholeCharacters) {
    Type(kKorean);
    EXPECT_EQ(language.GetText(), "가나");
    Press(platform::kKeyLeft);
    EXPECT_EQ(language.GetCaret(), 2);
    Press(platform::kKeyBackspace);
    EXPECT_EQ(language.GetText(), "나");
    Press(platform::kKeyDelete);
    EXPECT_EQ(language.GetText(), "");
    Press(platform::kKeyDelete);
    Press(platform::kKeyBackspace);
    EXPECT_EQ(language.GetCaret(), 0);
}

TEST_F(Typing, ShiftSelectsAndTypingReplaces) {
    Type("hello");
    Press(platform::kKeyLeft);
    Press(platform::kKeyHome, platform::kKeyShift);
    EXPECT_EQ(language.GetSelectionRange().end, 4);
    Type("J\t\r\x1b");  // control characters are no text
    EXPECT_EQ(language.GetText(), "Jo");
    language.SetSelection(-3, 99);
    EXPECT_EQ(language.GetAnchor(), 0);
    EXPECT_EQ(language.GetCaret(), 2);
    Press(platform::kKeyBackspace);
    EXPECT_EQ(language.GetText(), "");
}

TEST_F(Typing, MovesByBytesWithinTheText) {
    Type("hello");
    language.MoveCaretLeft(6);
    EXPECT_EQ(language.GetCaret(), 5);
    language.MoveCaretLeft(3);
    EXPECT_EQ(language.GetAnchor(), 2);
    language.MoveCaretRight(9);
    EXPECT_EQ(language.GetCaret(), 2);
    language.MoveCaretRight(3);
    EXPECT_EQ(language.GetCaret(), 5);
}

TEST_F(Typing, TheClipboardGetsNoPassword) {
    Type("secret");
    language.SetSelection(0, 6);
    Press('C', platform::kKeyControl);
    EXPECT_EQ(platform::ClipboardText(), "secret");
    language.SetPasswordMode(true);
    Press('X', platform::kKeyControl);
    EXPECT_EQ(platform::ClipboardText(), "******");
    EXPECT_EQ(language.GetText(), "");
    platform::SetClipboardText(kKorean);
    Press(platform::kKeyInsert, platform::kKeyShift);
    EXPECT_EQ(language.GetText(), "가나");
    Press('C', platform::kKeyControl);  // nothing is selected
    EXPECT_EQ(platform::ClipboardText(), kKorean);
}

TEST_F(Typing, APasswordTakesNoCompositionThatItCannotKeep) {
    Type("secret");
    language.SetSelection(0, 6);
    language.SetPasswordMode(true);
    Compose("\xf0\x9f\x98\x80", 1);
    language.KeepComposition();  // he clicks elsewhere
    EXPECT_EQ(language.GetText(), "secret");
    EXPECT_TRUE(language.HasRefused());
}

TEST_F(Typing, ACompositionStandsAtTheCaretUntilItIsCommitted) {
    Type("abcd");
    language.SetSelection(1, 3);
    Compose(kKorean, 1);
    EXPECT_EQ(language.GetTextWithComposition(), "a가나d");
    EXPECT_EQ(language.GetCompositionCursor(), 2);
    EXPECT_EQ(language.GetText(), "ad");
    platform::Event list;
    list.type = platform::Event::Type::Candidates;
    list.candidates = {"x", kKorean};
    list.chosen = 1;
    EXPECT_TRUE(language.OnImeMessage(list));
    EXPECT_EQ(language.GetCandidateCount(), 2);
    EXPECT_EQ(language.GetCandidate(language.GetSelectedCandidate()), "가나");
    EXPECT_EQ(language.GetCandidate(2), "");

    Type(kKorean);
    EXPECT_EQ(language.GetTextWithComposition(), "a가나d");
    EXPECT_EQ(language.GetText(), "a가나d");
    EXPECT_EQ(language.GetCandidateCount(), 0);
    Compose("x", 1);
    language.ClearInput();
    EXPECT_EQ(language.GetTextWithComposition(), "");
}

TEST(Language, FollowsThePlayersSystem) {
    struct Row {
        const char* locale;
        int language, codePage;
    };
    ClientFolder folder;
    folder.Write("italian\\a.txt", "x");
    g_serviceType = kEnglishService;
    for (const Row& row : {Row{"tr_TR.UTF-8", CLanguage::kTurkish, 1254},
                           {"it_IT", CLanguage::kItalian, 1252},
                           {"ko_KR.UTF-8", CLanguage::kEnglish, 949},
                           {"zh_TW", CLanguage::kEnglish, 950},
                           {"zh_CN", CLanguage::kEnglish, 936},
                           {"C", CLanguage::kEnglish, 1252}}) {
        setenv("LC_ALL", row.locale, 1);
        const CLanguage language;
        EXPECT_EQ(language.GetUserLanguage(), row.language) << row.locale;
        EXPECT_EQ(KeyboardCodePage(), row.codePage) << row.locale;
        EXPECT_EQ(language.GetLocalizedPath("a.txt"),
                  row.language == CLanguage::kItalian ? "italian\\a.txt" : "a.txt");
    }
    unsetenv("LC_ALL");
    g_serviceType = kKoreanService;
}

TEST(Language, FollowsTheService) {
    struct Row {
        int service, server, langType, codePage;
        bool codes;
    };
    ClientFolder folder;
    for (const Row& row : {Row{0, 0, 0, 949, false},
                           {4, 0, 4, 950, false},
                           {10, 0, 1, 1252, true},
                           {11, 0, 1, 1252, false},
                           {14, 0, 1, 1251, false},
                           {2, 3, 2, 932, true},
                           {12, 0, 6, 1252, false}}) {
        g_serviceType = row.service;
        g_serverType = row.server;
        ChooseLanguage();
        EXPECT_EQ(g_langType, row.langType) << row.service;
        EXPECT_EQ(g_codePage, row.codePage) << row.service;
        EXPECT_EQ(g_useCharsetCode, row.codes) << row.service;
    }
    EXPECT_TRUE(folder.Errors().empty());
    g_serviceType = 16;
    ChooseLanguage();
    EXPECT_EQ(folder.Errors(), std::vector<std::string>{"no language setting !!!"});
    g_serviceType = g_serverType = 0;
    ChooseLanguage();
}

TEST(Language, PicturesComeFromSkinLanguageOrUsualFolder) {
    ClientFolder folder;
    RegisterResourceTypes();
    static std::string skin;
    SetSkinFolder([] { return skin; });
    const std::string name = "유저인터페이스\\a.bmp";
    skin = "skin\\blue\\";
    g_serviceType = kEnglishService;
    setenv("LC_ALL", "en", 1);
    ChooseLanguage();
    const auto find = [&] {
        ForgetUIResPaths();
        return GetUIResPath(name);
    };
    EXPECT_EQ(find(), name);
    folder.Write("texture\\UI\\a.bmp", "x");
    EXPECT_EQ(GetUIResPath(name), name) << "remembered";
    EXPECT_EQ(find(), "UI\\a.bmp");
    folder.Write("texture\\" + name, "x");
    EXPECT_EQ(find(), name);
    folder.Write("texture\\english\\" + name, "x");
    EXPECT_EQ(find(), "english\\" + name);
    folder.Write("texture\\german\\" + name, "x");
    g_language->SetLanguageFolder("german");
    EXPECT_EQ(GetUIResPath(name), "german\\" + name) << "the server's choice";
    g_language->SetLanguageFolder("english");
    folder.Write("texture\\skin\\blue\\a.bmp", WriteBmp({1, 1, {0}}));
    EXPECT_EQ(find(), "skin\\blue\\a.bmp");
    skin.clear();
    EXPECT_EQ(GetUIResPath(name), "english\\" + name) << "another skin";
    g_serviceType = kKoreanService;
    EXPECT_EQ(find(), name);
    EXPECT_EQ(GetUIResPath("effect\\a.bmp"), "effect\\a.bmp");
    SetSkinFolder(nullptr);
    unsetenv("LC_ALL");
}

// A button takes its width from one picture and its height from another.
TEST(Language, SkinsGiveNoPicturesThatMakeHugeWindows) {
    ClientFolder folder;
    RegisterResourceTypes();
    SetSkinFolder([] { return std::string("skin\\wide\\"); });
    const auto isTaken = [&](const std::string& name, int width) {
        folder.Write("texture\\skin\\wide\\" + name,
                     WriteBmp({width, 1, std::vector<std::uint32_t>(static_cast<std::size_t>(width))}));
        return GetUIResPath("유저인터페이스\\" + name).starts_with("skin");
    };
    EXPECT_FALSE(isTaken("a.bmp", 4097));
    for (const char* name : {"b.bmp", "c.bmp", "d.bmp", "e.bmp"}) EXPECT_TRUE(isTaken(name, 4096)) << name;
    EXPECT_FALSE(isTaken("f.bmp", 1)) << "together they are too large";
    SetSkinFolder(nullptr);
}

TEST(FileNames, AreMadeOfPlayersNames) {
    ClientFolder folder;
    g_codePage = 1252;
    const std::string name = FileNameOf("M\xfcller");
    EXPECT_EQ(FileNameText(name), "M\xfcller");
    EXPECT_EQ(FileNameText("/home/ann\\Replay\\a.rrf"), "/home/ann/Replay/a.rrf");
    EXPECT_EQ(FileNameOf("../a\\b:c?\n"), ".._a_b_c__");
    g_codePage = 949;
    platform::WriteWholeFile(name, "his");
    EXPECT_TRUE(std::filesystem::exists(platform::ClientFolder() + "/M\xc3\xbcller"));  // UTF-8
}
