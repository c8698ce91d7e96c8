/*
 * Splits the text of a book into lines and shows them 19 to a page, or speaks them one by one.
 * `Open` leads to both: `Load` fills the lines, page count and colour, then `ShowPage` fills the
 * text list or `ToggleReadingAloud` hides the window and creates a balloon. From then on, the
 * balloon's `OnProcess` drives the book through `SayNextLineIfDue`. The balloon belongs to the
 * window manager and not to the book, so `StopReading` has to remove it whenever reading ends,
 * even in the destructor.
 */
#include "windows/npc/book_wnd.h"

#include <algorithm>
#include <cstdlib>

#include "core/file.h"
#include "core/text_utils.h"
#include "platform/clock.h"
#include "platform/settings.h"
#include "render/texts/language.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "session/items/item_tables.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "ui/chat.h"
#include "ui/controls/balloon_text.h"
#include "ui/controls/button.h"
#include "ui/controls/list_box.h"
#include "ui/text_split.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

constexpr int kIdPrevious = 298, kIdNext = 299, kIdBookmark = 300;
constexpr int kLinesPerPage = 19;
// How long each line is shown when a book is read aloud, in milliseconds.
constexpr std::uint32_t kLineTime = 4000;
constexpr TextColor kVoice = Rgb(255, 0xe4, 0xe1);

// Shows the current line while the book is read aloud. It also asks the book for the next line, because
// `OnProcess` of the book itself isn't called while its window is hidden.
class UIReadAloudText : public UITransBalloonText {
public:
    explicit UIReadAloudText(UIBookWnd* book) : m_book(book) {}
    void OnProcess() override {
        if (m_book != nullptr) m_book->SayNextLineIfDue();
    }

private:
    UIRef<UIBookWnd> m_book;
};

// Returns the colour of the pages. If the text begins with a line such as "%ffe4e1", this line contains the
// colour, and is removed from the text.
TextColor ExtractPageColor(std::string& text) {
    if (!text.starts_with('%')) return GetColorChip(2, 2);
    const std::string digits = text.substr(1, 6);
    int parts[3] = {};
    // Two hex digits make one part: in "%ffe4e1", "ff" gives 15 * 16 + 15 = 255, "e4" gives 228
    // and "e1" gives 225. A character that isn't a hex digit counts as 0.
    for (std::size_t i = 0; i < digits.size(); ++i) {
        const char digit[] = {digits[i], '\0'};
        parts[i / 2] = parts[i / 2] * 16 + static_cast<int>(std::strtol(digit, nullptr, 16));
    }
    // Without a line break, `find` returns `npos`, the minimum is the last index, and the whole
    // text is erased.
    text.erase(0, std::min(text.find('\n'), text.size() - 1) + 1);
    return Rgb(parts[0], parts[1], parts[2]);
}

std::string GetBookmarkKey() {
    return g_clientInfo.registryKey + "\\BookMark\\" + g_session.m_serverName + "\\" +
           g_session.GetCharName();
}

}  // namespace

UIBookWnd::~UIBookWnd() { StopReading(); }

void UIBookWnd::OnCreate(int width, int height) {
    struct Button {
        int id, x, y;
        const char* name;
        TextId toolTip;
    };
    const Button buttons[] = {{kIdBookmark, 10, 25, "책갈피", kTextBookmark},
                              {kIdPrevious, width - 57, 25, "책왼쪽", kTextPreviousPage},
                              {kIdNext, width - 35, 25, "책오른쪽", kTextNextPage},
                              {kIdClose, width - 25, height - 25, "책닫기", kTextCloseBook}};
    m_textList = NewChild<UITextViewer>(30, 45, width - 60, height - 60);
    for (const Button& row : buttons) {
        auto* const button = NewChild<UISpriteButton>(row.x, row.y, 1, 1);
        button->SetSpriteName(std::string("book\\") + row.name + ".spr");
        button->SetActName(std::string("book\\") + row.name + ".act");
        // The sprite's size can be read only after its name is set, so the button starts as 1 x 1
        // and grows here.
        button->Resize(std::max(1, button->GetSpriteWidth()), std::max(1, button->GetSpriteHeight()));
        button->SetId(row.id);
        button->SetToolTip(MsgStr(row.toolTip));
    }
    m_pageColor = GetColorChip(2, 2);
}

void UIBookWnd::OnCommand(const UICommand& command) {
    // The page is saved before `Close`. When a reading ends by itself, the bookmark stays as it
    // was.
    if (command.id == kIdBookmark || command.id == kIdClose) SaveBookmark();
    if (command.id == kIdClose) Close();
    if (command.id == kIdPrevious) TurnPage(-1);
    if (command.id == kIdNext) TurnPage(1);
}

void UIBookWnd::OnKeyCommand(UIKey key) {
    if (key == UIKey::Left) TurnPage(-1);
    if (key == UIKey::Right) TurnPage(1);
}

void UIBookWnd::OnRequest(RequestCall& call) {
    constexpr bool kReadAloud = false;
    call.Answer(kOpenBook, [this](const std::string& itemId, int page) { Open(itemId, kReadAloud, page); });
}

// --- Content and pages

void UIBookWnd::Open(const std::string& itemId, bool isReadAloud, int page) {
    // For the book that is already open, `page` is ignored and the current page counts. Reading
    // aloud starts there, or closes the book if it is being read already. A call without reading
    // aloud brings the pages back during a reading, and otherwise changes nothing.
    if (m_bookId == itemId) {
        if (!m_reading && !isReadAloud) return;
        page = m_page;
    } else {
        // `Load` comes first, so a missing file leaves the current book and its reading untouched.
        // After that the old reading must stop, or `ToggleReadingAloud` would close the window
        // instead of starting the new book.
        if (!Load(itemId)) return;
        StopReading();
    }
    if (isReadAloud)
        ToggleReadingAloud(page);
    else
        ShowPage(page);
}

bool UIBookWnd::Load(const std::string& itemId) {
    constexpr int kMargin = 10;
    CFile file;
    if (!file.Open(GetLocalizedPath("book\\" + itemId + ".txt").c_str())) return false;
    const auto bytes = file.Bytes();
    std::string text(bytes.begin(), bytes.end());
    m_bookId = itemId;
    m_bookName = GetItemTableEntry(std::atoi(itemId.c_str())).identified.name;
    // This has to happen before the split, or the colour line would be counted and shown as a line
    // of the book.
    m_pageColor = ExtractPageColor(text);
    m_textList->SetBackColor(m_pageColor);
    m_lines = SplitParagraphsByWidth(text, m_textList->Width() - kMargin);
    // Rounds up: 39 lines give (39 + 18) / 19 = 3 pages, 38 lines give 2, and an empty text gives
    // 0.
    m_pageCount = (static_cast<int>(m_lines.size()) + kLinesPerPage - 1) / kLinesPerPage;
    return true;
}

int UIBookWnd::GetValidPage(int page) const {
    // The range is checked after the bookmark is read, so a bookmark past the end, such as page 7
    // of 5, leads to page 1.
    if (page == 0) page = ReadBookmark();
    return page < 1 || page > m_pageCount ? 1 : page;
}

void UIBookWnd::ShowPage(int page) {
    StopReading();
    SetShow(true);
    m_page = GetValidPage(page);
    m_textList->ClearItems();
    const auto first = static_cast<std::size_t>((m_page - 1) * kLinesPerPage);
    const std::string charset = MakeCharsetCode();
    for (std::size_t i = first; i < std::min(first + kLinesPerPage, m_lines.size()); ++i)
        m_textList->AddItem(charset + m_lines[i]);
    Invalidate();
    g_windowMgr.MoveToTop(this);
}

void UIBookWnd::TurnPage(int by) {
    // `std::clamp` needs its bounds in order, so `max` keeps the upper one at 1 for a book without
    // pages. Keys and buttons do nothing during a reading.
    if (!m_reading) ShowPage(std::clamp(m_page + by, 1, std::max(1, m_pageCount)));
}

void UIBookWnd::Close() {
    StopReading();
    g_windowMgr.PostDelete(this);
}

// --- Reading aloud

void UIBookWnd::ToggleReadingAloud(int page) {
    if (m_reading) return Close();
    m_page = GetValidPage(page);
    m_nextLine = (m_page - 1) * kLinesPerPage;
    // Sets the last time 4001 ms back, so the first line is due at once and not after four
    // seconds.
    m_lastLineTime = timeGetTime() - kLineTime - 1;
    m_reading = true;
    SetShow(false);
    auto balloon = std::make_unique<UIReadAloudText>(this);
    balloon->Create(8, 8);
    balloon->SetTextColor(kVoice);
    m_balloon = g_windowMgr.AddWindow(std::move(balloon), UILayer::Signs);
}

void UIBookWnd::StopReading() {
    m_reading = false;
    g_windowMgr.PostDelete(m_balloon);
    m_balloon = nullptr;
}

void UIBookWnd::SayNextLineIfDue() {
    const std::uint32_t now = timeGetTime();
    if (!m_reading || now - m_lastLineTime <= kLineTime) return;
    const int count = static_cast<int>(m_lines.size());
    while (m_nextLine < count && IsBlankText(m_lines[m_nextLine])) ++m_nextLine;
    // The time check comes first, so the last line keeps its four seconds before the window
    // closes. Blank lines are skipped without a pause.
    if (m_nextLine >= count) return Close();
    Say(m_lines[m_nextLine]);
    ++m_nextLine;
    m_lastLineTime = now;
}

void UIBookWnd::Say(const std::string& line) {
    constexpr int kWidth = 100, kTop = 81;
    const std::string text = MakeCharsetCode() + RemoveColorCodes(line);
    Report(text, kVoice);
    if (m_balloon == nullptr) return;
    m_balloon->SetText(text, kWidth);
    // Centred after the text is set: on a screen 1024 wide, a balloon 100 wide goes to x = 462.
    m_balloon->Move((g_windowMgr.ScreenWidth() - m_balloon->Width()) / 2, kTop);
}

// --- Bookmarks

int UIBookWnd::ReadBookmark() const {
    // A book without a bookmark opens at page 1.
    return static_cast<int>(platform::UserSettings().GetNumber(GetBookmarkKey(), m_bookName).value_or(1));
}

void UIBookWnd::SaveBookmark() const {
    if (!m_bookName.empty()) platform::UserSettings().SetNumber(GetBookmarkKey(), m_bookName, m_page);
}

// --- Drawing

void UIBookWnd::OnDraw() {
    const int top = DrawTitleBar(false, {});
    DrawBackground(top);
    if (!m_bookName.empty())
        DrawString(m_width / 2 - 72, 2,
                   FormatString("%s ( %d / %d )", m_bookName.c_str(), m_page, m_pageCount));
    FillBox(1, top, m_width - 2, m_height - 18, m_pageColor);
}
