// A player who finds things on the screen by reading. A step names a text, a tool tip or the image of a
// button, and the player clicks it wherever it is.
//
//     player.Do(RightClickOn("Hazel"));   // Right-clicks the name.
//     player.Do(kTextDelete);             // Clicks this entry of the menu.
//     player.Do(ClickBitmap("btn_ok"));
#pragma once

#include <algorithm>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "render/texts/text_encoding.h"
#include "tests/support/placeholder_bitmap.h"
#include "tests/support/ui_screen.h"
#include "ui/controls/balloon_text.h"
#include "ui/controls/button.h"

struct Step {
    enum What { kWord, kPicture, kTyped };
    enum How { kPress, kPressRight, kPressTwice, kPressBehind, kRead };

    Step(TextId word) : text(MsgStr(word)) {}
    Step(const char* word) : text(word) {}
    Step(std::string word) : text(std::move(word)) {}

    std::string text;
    What what = kWord;
    How how = kPress;
    // If the image is visible several times, this selects one of them, from 0.
    int n = 0;
    // The distance from the found point to the one that is clicked.
    int dx = 0, dy = 0;
};
inline Step With(Step step, Step::How how) {
    step.how = how;
    return step;
}
inline Step RightClickOn(const Step& step) { return With(step, Step::kPressRight); }
inline Step DoubleClickOn(const Step& step) { return With(step, Step::kPressTwice); }
inline Step TextBoxAfter(const Step& word) { return With(word, Step::kPressBehind); }
// A line break at the end of the text stands for the Enter key.
inline Step TypeText(const char* text) {
    Step step(text);
    step.what = Step::kTyped;
    return step;
}
// The name of the bitmap, without its folder and extension: "btn_ok".
inline Step ClickBitmap(const char* name, int n = 0) {
    Step step(name);
    step.what = Step::kPicture;
    step.n = n;
    return step;
}

// Clicks beside a text, or at a certain point of an image.
inline Step WithOffset(Step step, int dx, int dy) {
    step.dx = dx;
    step.dy = dy;
    return step;
}

class ReadingPlayer {
public:
    using Place = std::optional<platform::Point>;

    explicit ReadingPlayer(UIScreen& screen) : m_screen(screen) {}

    void Do(const Step& step) {
        if (step.what == Step::kTyped) return Type(step.text);
        Place place = Find(step);
        ASSERT_TRUE(place) << "no button or menu entry says \"" << TextToUtf8(step.text) << '"';
        place->x += step.dx;
        place->y += step.dy;
        const std::vector<const UIWindow*> lists = FindLists();
        const bool isRight = step.how == Step::kPressRight;
        m_screen.Click(place->x, place->y,
                       isRight ? platform::MouseButton::Right : platform::MouseButton::Left);
        if (step.how == Step::kPressTwice) {
            m_screen.PressMouseButton();
            m_screen.ReleaseMouseButton();
        }
        for (const UIWindow* list : FindLists()) {
            if (std::ranges::find(lists, list) == lists.end()) ExpectBeside(*place, *list);
        }
    }
    bool CanRead(const std::string& text) { return FindWord(With(text, Step::kRead)).has_value(); }

private:
    void Type(std::string text) {
        const bool isEntered = text.ends_with('\n');
        if (isEntered) text.pop_back();
        m_screen.Type(text);
        if (isEntered) m_screen.PressKey(platform::kKeyEnter);
    }

    // Returns the open menus and drop-down lists. They have to open beside the point that the player has
    // clicked.
    static std::vector<const UIWindow*> FindLists() {
        std::vector<const UIWindow*> lists;
        for (const int id : {kMenuWnd, kComboBoxWnd, kImgMenuWnd}) {
            if (const UIWindow* list = g_windowMgr.GetWindow(id)) lists.push_back(list);
        }
        return lists;
    }
    static void ExpectBeside(const platform::Point& place, const UIWindow& list) {
        constexpr int kNear = 40;
        EXPECT_TRUE(place.x > list.X() - kNear && place.x < list.X() + list.Width() + kNear &&
                    place.y > list.Y() - kNear && place.y < list.Y() + list.Height() + kNear)
            << "the list isn't beside the button that opened it";
    }

    struct Word {
        const UIWindow* window;
        int x, y;  // On the screen.
        std::string text;
    };
    static inline std::vector<Word> m_words;

    Place Find(const Step& step) {
        if (step.what == Step::kPicture) return FindPicture(step);
        const Place place = FindWord(step);
        return place ? place : FindToolTip(step.text);
    }

    // Finds a text that equals the text of the step, or otherwise one that begins with it.
    Place FindWord(const Step& step) {
        m_words.clear();
        g_windowMgr.InvalidateAllWindows();
        UIWindow::SetTextListener([](const UIWindow& window, int x, int y, std::string_view text) {
            window.GetGlobalCoor(x, y);
            m_words.push_back({&window, x, y, std::string(text)});
        });
        m_screen.RunFrame();
        UIWindow::SetTextListener(nullptr);
        for (const bool isWhole : {true, false}) {
            for (const Word& word : m_words) {
                if (isWhole ? word.text != step.text : !word.text.starts_with(step.text)) continue;
                constexpr int kIntoLetters = 5;
                const platform::Point middle{word.x + word.window->GetTextWidth(word.text) / 2,
                                             word.y + kIntoLetters};
                if (!IsVisible(*word.window, middle, step.how != Step::kRead)) continue;
                if (step.how != Step::kPressBehind) return middle;
                if (const Place entry = FindTextBoxAfter(*word.window, middle)) return entry;
            }
        }
        return {};
    }

    // Returns whether no other window covers this point. Clicks go through tool tips.
    static bool IsVisible(const UIWindow& window, const platform::Point& place, bool isPressed) {
        const auto windows = g_windowMgr.ListByDepth();
        const auto top = std::find_if(windows.rbegin(), windows.rend(), [&](const UIWindow* other) {
            const int x = place.x - other->X(), y = place.y - other->Y();
            return other->IsShown() && (!isPressed || other->ShouldDoHitTest()) && x >= 0 && y >= 0 &&
                   x < other->Width() && y < other->Height();
        });
        return top != windows.rend() && window.IsDescendantOf(*top);
    }

    template <typename Accepts>
    static void Collect(const UIWindow& window, const Accepts& accepts,
                        std::vector<platform::Point>& places) {
        if (!window.IsShown()) return;
        int x = window.Width() / 2, y = window.Height() / 2;
        window.GetGlobalCoor(x, y);
        if (accepts(window)) places.push_back({x, y});
        for (const auto& child : window.Children()) Collect(*child, accepts, places);
    }

    static Place FindTextBoxAfter(const UIWindow& label, const platform::Point& word) {
        const UIWindow* top = &label;
        while (top->Parent() != nullptr) top = top->Parent();
        std::vector<platform::Point> entries;
        Collect(*top, [](const UIWindow& window) { return window.CanGetFocus(); }, entries);
        constexpr int kLine = 12;
        std::erase_if(entries, [&](const platform::Point& entry) {
            return entry.x < word.x || std::abs(entry.y - word.y) > kLine;
        });
        if (entries.empty()) return {};
        return std::ranges::min(entries, {}, &platform::Point::x);
    }

    Place FindToolTip(const std::string& text) {
        std::vector<platform::Point> buttons;
        const auto isButton = [](const UIWindow& window) {
            return dynamic_cast<const UIButton*>(&window) != nullptr;
        };
        for (const auto& window : g_windowMgr.Windows()) Collect(*window, isButton, buttons);
        for (const platform::Point& place : buttons) {
            m_screen.MoveMouseTo(place.x, place.y);
            const auto* const tip = g_windowMgr.GetWindow<UIBalloonText>(kBalloonTextWnd);
            if (tip != nullptr && tip->IsShown() && tip->GetLine(0) == text) return place;
        }
        return {};
    }

    // Finds an image on the screen by its colour. `PlaceholderBitmap` gives each image its own colour.
    Place FindPicture(const Step& step) {
        m_screen.MoveMouseTo(0, 0);  // The image may look different while the cursor is above it.
        std::vector<std::uint32_t> colors;
        for (const std::string& path : PlaceholderBitmap::GetUsedNames()) {
            if (path.ends_with("\\" + step.text + ".bmp"))
                colors.push_back(PlaceholderBitmap::GetColorFor(path));
        }
        constexpr int kStep = 4;  // No image is smaller than this, in pixels.
        const auto picture = m_screen.ReadPixels();
        const int width = g_3dDevice.GetWidth(), height = g_3dDevice.GetHeight();
        std::uint32_t before = 0;
        for (int y = 0, n = step.n; y < height; y += kStep) {
            for (int x = 0; x < width; x += kStep) {
                const std::uint32_t color = picture[y * width + x];
                const bool isNext = std::exchange(before, color) != color;
                if (isNext && std::ranges::find(colors, color) != colors.end() && n-- == 0)
                    return platform::Point{x, y};
            }
        }
        return {};
    }

    UIScreen& m_screen;
};
