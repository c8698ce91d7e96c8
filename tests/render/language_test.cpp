/*
 * Checks how the language, the code pages, the folders of images and the names of files depend on
 * the service, the server and the player's locale. `ChooseLanguage` takes these from global
 * variables and the environment, so the tests set them first, call it, and then look at the
 * results. This state outlives a test, so the tests put back what later ones could stumble over.
 * Paths of images are cached, which matters for the order of the steps.
 */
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
#include "render/texts/text_encoding.h"
#include "sample/writers/picture_writer.h"
#include "tests/support/client_folder.h"

TEST(Language, FollowsThePlayersSystem) {
    struct Row {
        const char* locale;
        bool hasFolder;
        int typed, service;  // The code pages of typed texts and of the country's edition of the game.
    };
    TempClientFolder folder;
    folder.Write("italian\\a.txt", "x");
    g_serviceType = kEnglishService;
    // The two code pages can differ: a Korean player of the English service types in 949, but the
    // game's texts stay in 1252. With a Turkish locale, both become 1254. Only the Italian folder
    // exists, so the other locales get the plain path.
    for (const Row& row : {Row{"tr_TR.UTF-8", false, 1254, 1254},
                           {"it_IT", true, 1252, 1252},
                           {"ko_KR.UTF-8", false, 949, 1252},
                           {"zh_TW", false, 950, 1252},
                           {"zh_CN", false, 936, 1252},
                           {"C", false, 1252, 1252}}) {
        setenv("LC_ALL", row.locale, 1);
        ChooseLanguage();
        EXPECT_EQ(GetUserLocaleCodePage(), row.typed) << row.locale;
        EXPECT_EQ(g_codePage, row.service) << row.locale;
        EXPECT_EQ(GetLocalizedPath("a.txt"), row.hasFolder ? "italian\\a.txt" : "a.txt") << row.locale;
    }
    unsetenv("LC_ALL");
    g_serviceType = kKoreanService;
    ChooseLanguage();
}

TEST(Language, FollowsTheService) {
    struct Row {
        int service, server, langType, codePage;
        bool codes;
    };
    TempClientFolder folder;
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
    // There is no language for this service. This must be reported once, whereas the services
    // above must not cause any error.
    g_serviceType = 16;
    ChooseLanguage();
    EXPECT_EQ(folder.Errors(), std::vector<std::string>{"no language setting !!!"});
    g_serviceType = g_serverType = 0;
    ChooseLanguage();
}

TEST(Language, ImagesComeFromSkinLanguageOrDefaultFolder) {
    TempClientFolder folder;
    RegisterResourceTypes();
    // The variable is static so that the callback can read it without a capture. The callback
    // returns its present value, so an assignment is enough to change the skin.
    static std::string skin;
    SetSkinCallbacks([] { return skin; });
    const std::string name = "유저인터페이스\\a.bmp";
    skin = "skin\\blue\\";
    g_serviceType = kEnglishService;
    setenv("LC_ALL", "en", 1);
    ChooseLanguage();
    // Forgets the cached paths first, so that files written since the last search are found. The
    // direct calls of `GetUIResPath` below check what happens without this.
    const auto find = [&] {
        ClearUIResPathCache();
        return GetUIResPath(name);
    };
    // If there is no such image anywhere, the name comes back unchanged. From here on, each new
    // file takes precedence over the ones before: the UI folder, the default folder, the language,
    // and at last the skin.
    EXPECT_EQ(find(), name);
    folder.Write("texture\\UI\\a.bmp", "x");
    EXPECT_EQ(GetUIResPath(name), name) << "the path is cached";
    EXPECT_EQ(find(), "UI\\a.bmp");
    folder.Write("texture\\" + name, "x");
    EXPECT_EQ(find(), name);
    folder.Write("texture\\english\\" + name, "x");
    EXPECT_EQ(find(), "english\\" + name);
    folder.Write("texture\\german\\" + name, "x");
    SetLanguageFolder("german");
    // The cache isn't cleared here, although it held the English path. A change of the language
    // folder must take effect at once.
    EXPECT_EQ(GetUIResPath(name), "german\\" + name) << "the language that the server has chosen";
    SetLanguageFolder("english");
    // This must be a real picture, unlike the other files, because the size of a skin's images is
    // checked.
    folder.Write("texture\\skin\\blue\\a.bmp", WriteBmp({1, 1, {0}}));
    EXPECT_EQ(find(), "skin\\blue\\a.bmp");
    skin.clear();
    EXPECT_EQ(GetUIResPath(name), "english\\" + name) << "without a skin";
    g_serviceType = kKoreanService;
    // The Korean service uses the default folder, even though an English image exists.
    EXPECT_EQ(find(), name);
    EXPECT_EQ(GetUIResPath("effect\\a.bmp"), "effect\\a.bmp");
    SetSkinCallbacks(nullptr);
    unsetenv("LC_ALL");
}

// The images of a skin mustn't need too much memory. A window may take its width from one image and its
// height from another, so an image of 100 x 20 pixels counts as 100 x 100. The sum of these areas has a
// limit.
TEST(Language, SkinImagesHaveASizeLimit) {
    TempClientFolder folder;
    RegisterResourceTypes();
    SetSkinCallbacks([] { return std::string("skin\\wide\\"); });
    // Each call needs a new name, because the path of an earlier one is cached. The images are one
    // pixel high, so their area counts as the square of the width.
    const auto isTaken = [&](const std::string& name, int width) {
        folder.Write("texture\\skin\\wide\\" + name,
                     WriteBmp({width, 1, std::vector<std::uint32_t>(static_cast<std::size_t>(width))}));
        return GetUIResPath("유저인터페이스\\" + name).starts_with("skin");
    };
    EXPECT_FALSE(isTaken("a.bmp", 4097));
    // Four images of 4096 * 4096 = 16777216 make 67108864 together, which is just allowed. The
    // refused image above doesn't count towards this sum. After it, even a single pixel is too
    // much.
    for (const char* name : {"b.bmp", "c.bmp", "d.bmp", "e.bmp"}) EXPECT_TRUE(isTaken(name, 4096)) << name;
    EXPECT_FALSE(isTaken("f.bmp", 1)) << "the images together exceed the limit";
    SetSkinCallbacks(nullptr);
}

TEST(FileNames, ConvertPlayerNames) {
    TempClientFolder folder;
    g_codePage = 1252;
    const std::string name = ToFileName("M\xfcller");
    EXPECT_EQ(FileNameToText(name), "M\xfcller");
    // Backslashes in a whole path become slashes.
    EXPECT_EQ(FileNameToText("/home/ann\\Replay\\a.rrf"), "/home/ann/Replay/a.rrf");
    // In a single name, separators and other characters that can't be in a file name each become
    // an underscore, so the result can't lead to another folder. Dots stay.
    EXPECT_EQ(ToFileName("../a\\b:c?\n"), ".._a_b_c__");
    // `name` was converted with the old code page. The change mustn't affect where the file is
    // written.
    g_codePage = 949;
    platform::WriteWholeFile(name, "his");
    // The file name on the disk is in UTF-8.
    EXPECT_TRUE(std::filesystem::exists(platform::ClientFolder() + "/M\xc3\xbcller"));
}
