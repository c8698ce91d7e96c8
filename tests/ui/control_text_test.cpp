// Every control that has a text draws it inside its own borders.
#include "tests/ui/control_host.h"
#include "ui/controls/balloon_text.h"
#include "ui/controls/chat_list_box.h"
#include "ui/controls/check_box.h"
#include "ui/controls/combo_box.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/controls/static_ctrl.h"
#include "ui/controls/tab.h"

namespace {

// Where each control is put in the host. The test scans this same rectangle, so the two must stay
// in step. It ends at 170, 60, inside a host of 300 by 100.
constexpr int kX = 20, kY = 20, kWidth = 150, kHeight = 40;

template <typename T>
T* Add(ControlHost& host) {
    return host.NewChild<T>(kX, kY, kWidth, kHeight);
}
// An instance of this has the signature of Case::make, so the table can name it without a lambda.
// Controls that need more than one call to get their text have a lambda instead.
template <typename T>
UIWindow* WithText(ControlHost& host, const std::string& text) {
    T* const control = Add<T>(host);
    control->SetText(text);
    return control;
}
template <typename T>
UIWindow* WithItem(ControlHost& host, const std::string& text) {
    T* const control = Add<T>(host);
    control->AddItem(text);
    return control;
}

struct Case {
    const char* name;
    // Takes the text as a parameter because the test builds each control twice, with different
    // letters. The host owns the result.
    UIWindow* (*make)(ControlHost& host, const std::string& text);
};
// clang-format off
const Case kCases[] = {
    {"label",               WithText<UIStaticText>},
    {"text box",            WithText<UIEditCtrl>},
    {"multi-line text box", WithText<UIEditCtrl3>},
    {"radio button",        WithText<UIRadioBtn>},
    {"balloon",             WithText<UIBalloonText>},
    {"list",                WithItem<UIListBox>},
    {"server list",         [](ControlHost& host, const std::string& text) -> UIWindow* { auto* list = Add<UIServerListBox>(host); list->AddItem(text); return list; }},
    {"text viewer",         WithItem<UITextViewer>},
    {"chat history",        [](ControlHost& host, const std::string& text) -> UIWindow* { auto* box = Add<UIChatHisBox>(host); box->AddChatLine(text, kBlack); return box; }},
    {"check box",           [](ControlHost& host, const std::string& text) -> UIWindow* { auto* box = Add<UICheckBox>(host); box->SetBitmapsAndName("a.bmp", "a.bmp", text); return box; }},
    {"drop-down list",      [](ControlHost& host, const std::string& text) -> UIWindow* { auto* box = Add<UIComboBoxDefWnd>(host); box->AddItem(text); box->SetCurSel(0); return box; }},
    {"tabs",                [](ControlHost& host, const std::string& text) -> UIWindow* { auto* tabs = Add<UITabControl>(host); tabs->Setup({}); tabs->Move(kX, kY); tabs->AddTab(text); return tabs; }},
};
// clang-format on

}  // namespace

TEST(ControlText, IsDrawnByEveryControl) {
    UIScreen screen;
    ControlHost* const host = ControlHost::Open(screen, 300, 100);
    for (const Case& c : kCases) {
        // Draws two texts with the same width. The pixels that differ belong to the letters.
        UIWindow* control = c.make(*host, "HHHH");
        screen.RunFrame();
        // Some controls choose their own size, so the smaller of the two is scanned. It must be
        // read here, while the first control still exists.
        const int width = std::min(control->Width(), kWidth), height = std::min(control->Height(), kHeight);
        const auto first = screen.ReadPixels();
        // The second control has to stand in the same place with nothing of the first one left
        // behind it.
        host->DeleteChild(control);
        control = c.make(*host, "OOOO");
        screen.RunFrame();
        const auto second = screen.ReadPixels();
        host->DeleteChild(control);
        int ink = 0;
        // The pixels are those of the whole screen, so the host's position is added. With the host
        // at 20, 20, a control of full size covers 40 to 190 across and 40 to 80 down.
        for (int y = host->Y() + kY; y < host->Y() + kY + height; ++y) {
            // The pixels lie row by row, 640 to a row: the point 40, 40 has the index 40 * 640 +
            // 40 = 25640.
            for (int x = host->X() + kX; x < host->X() + kX + width; ++x)
                ink += first[y * 640 + x] != second[y * 640 + x];
        }
        // A control that draws no text, or draws it outside its borders, gives 0 here. The limit
        // keeps a few stray pixels from counting as letters.
        EXPECT_GT(ink, 30) << c.name;
    }
}
