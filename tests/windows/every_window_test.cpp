// Checks that apply to every window of the game. The window opens, survives all clicks and keys, and closes.
// It covers the world behind it, and it redraws itself after each change. No button covers another one, no
// text is cut off, and the sample game has all its images. While the player types in the chat, no window that
// opens takes the keyboard away.
#include <cctype>
#include <filesystem>

#include "core/res_mgr.h"
#include "platform/encoding.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "render/texture.h"
#include "session/companions/companions.h"
#include "session/options.h"
#include "session/session.h"
#include "tests/support/placeholder_bitmap.h"
#include "tests/support/sample_folder.h"
#include "tests/windows/window_fixture.h"
#include "ui/controls/button.h"
#include "ui/controls/check_box.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"

namespace {

void Collect(const UIWindow* window, std::vector<std::pair<int, int>>& places) {
    int x = window->Width() / 2, y = window->Height() / 2;
    window->GetGlobalCoor(x, y);
    places.emplace_back(x, y);
    for (const auto& child : window->Children()) Collect(child.get(), places);
}

// Collects the visible buttons with their rectangles on the screen.
void FindButtons(const UIWindow* window, std::vector<std::pair<int, platform::Rect>>& buttons) {
    if (!window->IsShown()) return;
    if (dynamic_cast<const UIBitmapButton*>(window) != nullptr) {
        int x = 0, y = 0;
        window->GetGlobalCoor(x, y);
        buttons.emplace_back(window->Id(), platform::Rect{x, y, x + window->Width(), y + window->Height()});
    }
    for (const auto& child : window->Children()) FindButtons(child.get(), buttons);
}

void ExpectNoButtonCovered(const UIWindow* window) {
    std::vector<std::pair<int, platform::Rect>> buttons;
    FindButtons(window, buttons);
    for (auto a = buttons.begin(); a != buttons.end(); ++a) {
        for (auto b = buttons.begin(); b != a; ++b) {
            const auto& [id, r] = *a;
            const auto& [otherId, other] = *b;
            EXPECT_FALSE(r.left < other.right && other.left < r.right && r.top < other.bottom &&
                         other.top < r.bottom)
                << "button " << id << " covers " << otherId;
        }
    }
}

// Returns the texts that are cut off at the edge of the window.
std::vector<std::string> FindTextsOutside(UIScreen& screen, UIWindow* window) {
    static std::vector<std::string> outside;
    outside.clear();
    window->InvalidateAll();
    UIWindow::SetTextListener([](const UIWindow& drawing, int x, int y, std::string_view text) {
        // The outline of a text may reach beyond the edge by one pixel.
        const bool isInside = x >= 0 && y >= -1 && x + drawing.GetTextWidth(text) <= drawing.Width() + 1 &&
                              y < drawing.Height();
        if (!isInside) outside.push_back(TextToUtf8(text) + " at " + std::to_string(x));
    });
    screen.RunFrame();
    UIWindow::SetTextListener(nullptr);
    return outside;
}

// Returns the texts that are covered by a control.
std::vector<std::string> FindCoveredTexts(UIScreen& screen, UIWindow* window) {
    struct Text {
        const UIWindow* window;
        int x, y, width;
        std::string text;
    };
    static std::vector<Text> texts;
    texts.clear();
    window->InvalidateAll();
    UIWindow::SetTextListener([](const UIWindow& drawing, int x, int y, std::string_view text) {
        drawing.GetGlobalCoor(x, y);
        texts.push_back({&drawing, x, y, drawing.GetTextWidth(text), TextToUtf8(text)});
    });
    screen.RunFrame();
    UIWindow::SetTextListener(nullptr);
    std::vector<std::string> covered;
    for (const auto& control : window->Children()) {
        const bool isSeen = dynamic_cast<const UIBitmapButton*>(control.get()) != nullptr ||
                            dynamic_cast<const UICheckBox*>(control.get()) != nullptr ||
                            dynamic_cast<const UIEditCtrl*>(control.get()) != nullptr;
        if (!isSeen || !control->IsShown()) continue;
        // The height range of most letters in a line, in pixels. The letters may touch the edge of a control.
        constexpr int kLetterTop = 2, kLetterBottom = 10;
        int x = 0, y = 0;
        control->GetGlobalCoor(x, y);
        for (const Text& text : texts) {
            const bool isBeside = text.x + text.width <= x + 2 || text.x >= x + control->Width() - 2;
            const bool isAbove =
                text.y + kLetterBottom <= y + 1 || text.y + kLetterTop >= y + control->Height() - 3;
            if (text.window != control.get() && !isBeside && !isAbove) covered.push_back(text.text);
        }
    }
    return covered;
}

// Returns the shortened texts that don't appear in full in a tool tip.
std::vector<std::string> FindTextsWithoutToolTip(UIScreen& screen, UIWindow* window) {
    struct Text {
        int x, y;
        std::string text;
    };
    static std::vector<Text> shortened;
    shortened.clear();
    window->InvalidateAll();
    UIWindow::SetTextListener([](const UIWindow& drawing, int x, int y, std::string_view text) {
        constexpr int kIntoText = 4;
        drawing.GetGlobalCoor(x, y);
        if (text.ends_with("...")) shortened.push_back({x + kIntoText, y + kIntoText, std::string(text)});
    });
    screen.RunFrame();
    UIWindow::SetTextListener(nullptr);
    std::vector<std::string> untold;
    for (const auto& [x, y, text] : std::vector(shortened)) {
        if (UIWindow* const tip = g_windowMgr.GetWindow(kBalloonTextWnd)) tip->SetShow(false);
        screen.MoveMouseTo(x, y);
        const UIWindow* const tip = g_windowMgr.GetWindow(kBalloonTextWnd);
        if (tip == nullptr || !tip->IsShown()) untold.push_back(TextToUtf8(text));
    }
    return untold;
}

// Returns whether the window consists only of an image, which it gets after it has opened. Until then, it is
// transparent.
bool IsTransparentWindow(int window) {
    constexpr int kClear[] = {kCardItemIllustWnd, kIllustWnd, kPetTamingDeceiveWnd, kCollectionSystemWnd};
    return std::ranges::find(kClear, window) != std::end(kClear);
}

// Returns how much of the window is transparent, in per cent.
int GetTransparentPercent(UIScreen& screen, const UIWindow* window) {
    const int width = g_3dDevice.GetWidth(), height = g_3dDevice.GetHeight();
    const auto picture = screen.ReadPixels();
    int clear = 0, all = 0;
    for (int y = std::max(window->Y(), 0); y < std::min(window->Y() + window->Height(), height); ++y) {
        for (int x = std::max(window->X(), 0); x < std::min(window->X() + window->Width(), width); ++x, ++all)
            clear += static_cast<int>(picture[std::size_t{1} * y * width + x] == UIScreen::kBackground);
    }
    return 100 * clear / std::max(all, 1);
}

// Makes a text longer, as if it were translated into a wordy language, and replaces its letters by those of
// the Russian edition.
std::string MakeLonger(const std::string& text) {
    std::string wordy;
    bool isPlaceholder = false;
    for (int n = 0; const char c : text) {
        const bool isLetter = std::isalpha(static_cast<unsigned char>(c)) != 0;
        wordy += isLetter && !isPlaceholder ? static_cast<char>(0xe0 + (c | 0x20) - 'a') : c;
        if (isLetter && !isPlaceholder && n++ % 5 % 2 == 0) wordy += '\xee';
        isPlaceholder = c == '%' || (isPlaceholder && !isLetter);
    }
    return wordy;
}

}  // namespace

// The windows are divided into several parts, which can be tested in parallel.
class EveryWindow : public testing::TestWithParam<int> {};
constexpr int kParts = 8;
INSTANTIATE_TEST_SUITE_P(Part, EveryWindow, testing::Range(0, kParts));

TEST_P(EveryWindow, OpensWorksAndCloses) {
    WindowScreen screen(CModeMgr::kGame);
    std::filesystem::create_symlink(GetSampleFolder() + "/data.kvf", platform::ClientFolder() + "/data.kvf");
    ASSERT_TRUE(g_fileMgr.AddPak("data.kvf"));
    // Clicks in the option windows load the files of all textures again. Earlier tests may have left textures
    // whose files don't exist. These would be reported as missing images.
    g_texMgr.Clear();
    GetResMgr()->Clear();
    PlaceholderBitmap::GetUsedNames().clear();
    for (int n = 0; const int id : g_windowMgr.WindowIds()) {
        if (n++ % kParts != GetParam()) continue;
        SCOPED_TRACE("window " + std::to_string(id));
        UIWindow* window = g_windowMgr.MakeWindow(id);
        // Some windows open only under a condition, for example if the party has a dungeon.
        if (window == nullptr) continue;
        EXPECT_EQ(g_windowMgr.GetWindow(id), window);
        screen.RunFrame();
        EXPECT_TRUE(IsTransparentWindow(id) || GetTransparentPercent(screen, window) < 30)
            << "the window has no background";
        EXPECT_EQ(FindTextsOutside(screen, window), std::vector<std::string>());
        std::vector<std::pair<int, int>> places;
        Collect(window, places);
        for (const auto& [x, y] : places) {
            g_windowMgr.MakeWindow(id);  // The last click may have closed the window.
            screen.Click(x, y);
            EXPECT_TRUE(screen.IsUpToDate()) << "after a click at " << x << ", " << y;
            if (const UIWindow* open = g_windowMgr.GetWindow(id)) ExpectNoButtonCovered(open);
            screen.Click(x, y, platform::MouseButton::Right);
            screen.TurnWheel(1);
            screen.Type("a1");
        }
        for (const int key : {platform::kKeyTab, platform::kKeyUp, platform::kKeyDown, platform::kKeyLeft,
                              platform::kKeyPageUp, platform::kKeyEnter, platform::kKeyEscape}) {
            g_windowMgr.MakeWindow(id);
            screen.PressKey(key);
        }
        g_windowMgr.MakeWindow(id);
        EXPECT_TRUE(g_windowMgr.DeleteWindow(id));
        EXPECT_EQ(g_windowMgr.GetWindow(id), nullptr);
        g_windowMgr.RemoveAllWindows();
        screen.RunFrame();
        for (const std::string& name : std::exchange(PlaceholderBitmap::GetUsedNames(), {}))
            ADD_FAILURE() << "no image " << platform::ToUtf8(name, 949);
    }
}

TEST_P(EveryWindow, HasRoomForLongTranslations) {
    const auto usePictures = [] {
        std::filesystem::create_symlink(GetSampleFolder() + "/data.kvf",
                                        platform::ClientFolder() + "/data.kvf");
        ASSERT_TRUE(g_fileMgr.AddPak("data.kvf"));
        GetResMgr()->Clear();
    };
    std::string texts;
    g_serviceType = kRussianService;
    {
        WindowScreen screen(CModeMgr::kGame);
        usePictures();
        LoadMsgStringTable();
        for (int id = 0; id < kMsgStringCount; ++id)
            texts += MakeLonger(GetMsgStringRaw(static_cast<TextId>(id))) + "#\r\n";
    }
    WindowScreen screen(CModeMgr::kGame);
    screen.Folder().Write("msgStringTable.txt", texts);
    LoadMsgStringTable();
    g_session.m_homun.job = 1002;
    usePictures();
    for (int n = 0; const int id : g_windowMgr.WindowIds()) {
        UIWindow* const window = n++ % kParts == GetParam() ? g_windowMgr.MakeWindow(id) : nullptr;
        if (window == nullptr) continue;
        screen.RunFrame();
        EXPECT_EQ(FindTextsOutside(screen, window), std::vector<std::string>()) << "window " << id;
        EXPECT_EQ(FindCoveredTexts(screen, window), std::vector<std::string>()) << "window " << id;
        EXPECT_EQ(FindTextsWithoutToolTip(screen, window), std::vector<std::string>()) << "window " << id;
        g_windowMgr.RemoveAllWindows();
        screen.RunFrame();
    }
    g_serviceType = kKoreanService;
}

TEST_P(EveryWindow, ReturnsFocusToChat) {
    WindowScreen screen(CModeMgr::kGame);
    g_session.m_options.canHideChatInput = false;
    g_windowMgr.MakeWindow(kNewChatWnd);
    screen.PressKey(platform::kKeyEnter);
    auto* const line = dynamic_cast<UIEditCtrl*>(g_windowMgr.Focus().GetHolder());
    ASSERT_NE(line, nullptr);
    for (int n = 0; const int id : g_windowMgr.WindowIds()) {
        if (n++ % kParts != GetParam() || id == kNewChatWnd) continue;
        SCOPED_TRACE("window " + std::to_string(id));
        for (const int key : {int{platform::kKeyEscape}, int{platform::kKeyEnter}, 0}) {
            UIWindow* const window = g_windowMgr.MakeWindow(id);
            // Some windows open only under a condition, for example if the party has a dungeon.
            if (window == nullptr) break;
            const UIRef<> opened(window);
            screen.Wait(1000);
            const std::size_t boxes = screen.GetMessageBoxTexts().size();
            if (key != 0) screen.PressKey(key);
            g_windowMgr.CloseWindow(id);
            screen.RunFrame();
            if (key != platform::kKeyEnter) {
                const bool isAsked = screen.GetMessageBoxTexts().size() > boxes &&
                                     screen.GetMessageBoxTexts().back() != MsgStr(kTextAskQuit);
                EXPECT_FALSE(isAsked) << "only quitting needs a confirmation";
            }
            EXPECT_EQ(g_windowMgr.Focus().GetHolder(), line) << "after key " << key;
            EXPECT_EQ(opened, nullptr);
        }
        screen.Type("a");
        {
            const UIFocus::ServerActionScope byServer;
            g_windowMgr.MakeWindow(id);
        }
        screen.Type("b");
        EXPECT_EQ(line->GetText(), "ab");
        line->SetText({});
        g_windowMgr.CloseWindow(id);
        screen.RunFrame();
    }
}
