#include "windows/guild/guild_notice_wnd.h"

#include <algorithm>

#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "session/guild/guild.h"
#include "shell/mode_mgr.h"
#include "shell/packet_values.h"
#include "ui/controls/button.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kTitleEntryX = 50;

// Removes the space that `SendNotice` has added after each line. Otherwise each edit would add one more.
std::string TrimTrailingSpaces(std::string text) {
    text.erase(text.find_last_not_of(' ') + 1);
    return text;
}

// Splits the notice into lines for the text boxes. A text box can only hold text of one character set, so a
// new line begins with the word in which the character set changes.
std::vector<std::string> SplitNoticeLines(const std::string& notice) {
    std::vector<std::string> lines(1);
    // `codePageOfLine` is 0 while the line contains only ASCII characters, which are in every character set.
    int codePage = g_codePage, codePageOfLine = 0;
    for (std::size_t at = 0, next = 0; at < notice.size(); at = next) {
        next = FindNextLetter(notice, at, codePage);
        const bool isForeign = static_cast<unsigned char>(notice[at]) >= 0x80;
        if (isForeign && codePageOfLine != 0 && codePageOfLine != codePage) {
            const std::size_t word = lines.back().rfind(' ') + 1;
            lines.push_back(lines.back().substr(word));
            lines.end()[-2].erase(word);
        }
        if (isForeign) codePageOfLine = codePage;
        lines.back() += notice.substr(at, next - at);
    }
    return lines;
}

}  // namespace

UIEditCtrl* UIGuildNoticeWnd::AddTextBox(int id, int x, int y) {
    auto* entry = NewChild<UIEditCtrlVarId>(x, y, m_width - x - (id == kIdTitle ? 10 : 5), 16);
    entry->SetId(id);
    entry->SetBackColor(Rgb(242, 242, 242));
    return entry;
}

void UIGuildNoticeWnd::OnCreate(int width, int height) {
    UIGuildWnd::OnCreate(width, height);
    RequestGuildInfo();
    m_title = AddTextBox(kIdTitle, kTitleEntryX, 66);
    m_title->SetMaxLength(kNoticeTitleBytes - 1, AddCharsetCode);
    int y = 104;
    for (UIEditCtrl*& line : m_lines) {
        line = AddTextBox(kIdText, 5, y);
        line->SetMaxLength(kNoticeBytes - 1, [this, entry = line](const std::string& typed) {
            return AddCharsetCode(JoinLinesReplacing(entry, typed));
        });
        y += 19;
    }
    ShowSavedNotice();
    if (g_guild->isMaster) SetTexts(g_guild->noticeDraft);
    g_windowMgr.Focus().Set(m_title);
    m_sendButton = AddBarButton(kIdSend, 46, "btn_send");
}

std::vector<UIEditCtrl*> UIGuildNoticeWnd::GetTextBoxes() const {
    std::vector<UIEditCtrl*> entries{m_title};
    entries.insert(entries.end(), m_lines.begin(), m_lines.end());
    return entries;
}

std::vector<std::string> UIGuildNoticeWnd::GetTexts() const {
    std::vector<std::string> texts;
    for (const UIEditCtrl* entry : GetTextBoxes()) texts.push_back(entry->GetText());
    return texts;
}

void UIGuildNoticeWnd::SetTexts(const std::vector<std::string>& texts) {
    const std::vector<UIEditCtrl*> entries = GetTextBoxes();
    for (std::size_t i = 0; i < std::min(texts.size(), entries.size()); ++i) entries[i]->SetText(texts[i]);
}

void UIGuildNoticeWnd::ShowSavedNotice() {
    std::vector<std::string> texts = SplitNoticeLines(g_guild->notice);
    texts.insert(texts.begin(), g_guild->noticeTitle);
    for (std::string& text : texts) text = TrimTrailingSpaces(text);
    SetTexts(texts);
    m_savedTexts = GetTexts();
}

void UIGuildNoticeWnd::OnDraw() {
    UIGuildWnd::OnDraw();
    DrawStringInWidth(5, 67, kTitleEntryX - 7, MsgStr(kTextNoticeTitle) + std::string(":"));
    DrawString(5, 86, MsgStr(kTextNoticeText) + std::string(":"));
}

void UIGuildNoticeWnd::Refresh() {
    const bool isBlank = std::ranges::all_of(m_savedTexts, &std::string::empty);
    // The notice may arrive after the page was opened. It doesn't replace what the player has typed.
    if (isBlank && GetTexts() == m_savedTexts) ShowSavedNotice();
    m_sendButton->SetShow(g_guild->isMaster);
    InvalidateAll();
}

// Returns all lines as one text, because the server stores them in one field. Usually, `entry` is null. To
// check whether a change in a text box would still fit, pass this text box as `entry` and its new text as
// `typed`.
std::string UIGuildNoticeWnd::JoinLinesReplacing(const UIEditCtrl* entry, const std::string& typed) const {
    std::string text, last;
    for (const UIEditCtrl* line : m_lines) {
        const std::string next = line == entry ? typed : line->GetText();
        if (next.empty()) continue;
        if (!last.empty()) text += FormatText("%s ", last);
        last = next;
    }
    return text + last;
}

void UIGuildNoticeWnd::SendNotice() {
    const std::string title = m_title->GetText();
    std::string text = JoinLinesReplacing(nullptr, {});
    if (!text.empty()) text += ' ';
    if (g_guild->isMaster) Ask(kModeSendGuildNotice, g_guild->guildId, title, text);
    m_savedTexts = GetTexts();
}

void UIGuildNoticeWnd::OnDestroy() {
    UIGuildWnd::OnDestroy();
    const std::vector<std::string> texts = GetTexts();
    const bool hasEdits = g_guild->isMaster && texts != m_savedTexts;
    if (hasEdits || !g_guild->noticeDraft.empty())
        g_guild.Edit().noticeDraft = hasEdits ? texts : std::vector<std::string>();
}

void UIGuildNoticeWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdSend) return SendNotice();
    UIGuildWnd::OnCommand(command);
}
