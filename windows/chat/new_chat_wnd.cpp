/*
 * Builds the chat window's controls and moves lines through it in both directions. A typed line
 * goes from OnCommand to SendLine, which may stop it through ResetMissingTarget, and then by way
 * of ProcessTypedLine to SubmitCommand. An arriving text goes to AddLine, which hands it to the
 * history boxes and floating windows whose tabs take its kind. The session holds the tab lists and
 * the current target, and the key of an entry in its tabsOn is also the index of the tab's box in
 * m_boxes.
 */
#include "windows/chat/new_chat_wnd.h"

#include "core/service.h"
#include "render/texts/msg_strings.h"
#include "session/chat/chat_line_kind.h"
#include "session/chat/chat_state.h"
#include "session/guild/guild.h"
#include "session/options.h"
#include "session/party/party.h"
#include "session/session.h"
#include "shell/packet_ids.h"
#include "ui/chat.h"
#include "ui/combo_box_window.h"
#include "ui/controls/button.h"
#include "ui/controls/chat_list_box.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/controls/resizer.h"
#include "ui/controls/tab.h"
#include "ui/focus.h"
#include "ui/text_split.h"
#include "ui/window_mgr.h"
#include "windows/chat/chat_logs.h"
#include "windows/chat/chat_tabs.h"
#include "windows/chat/players_chat.h"
#include "windows/chat/sub_chat_his_wnd.h"
#include "windows/chat/typed_line.h"

namespace {

const std::string kPictures = "유저인터페이스\\basic_interface\\";

// In these kinds the text itself can begin with the speaker, as in "name : text", and AddLine
// takes the name from there.
bool BeginsWithSpeaker(ChatLineKind kind) {
    return kind == kPublicLine || kind == kPartyLine || kind == kGuildLine;
}

// A general line in the refusal color ignores the tabs' filters, so the player sees a refusal
// whichever tab is open.
bool IsShownInAllTabs(ChatLineKind kind, TextColor color) {
    return kind == kLineForAllTabs || (kind == kGeneralLine && color == kRefusalColor);
}

// Splits a text into lines of at most 94 bytes that fit into `width`.
std::vector<std::string> SplitLine(const std::string& text, int width) {
    constexpr int kLineBytes = 94;
    std::vector<std::string> lines;
    // The byte limit is applied first and the width second, so each piece can still become several
    // lines.
    for (const std::string& piece : SplitColoredTextByLength(text, kLineBytes)) {
        for (std::string& line : SplitColoredTextByWidth(piece, width)) lines.push_back(std::move(line));
    }
    return lines;
}

}  // namespace

UINewChatWnd::UINewChatWnd() { m_okId = kIdOk; }

UINewChatWnd::~UINewChatWnd() { SaveChatTabs(); }

// --- Controls

void UINewChatWnd::OnCreate(int, int) {
    auto strip = std::make_unique<UITabControl>();
    strip->Setup({.isFilled = false,
                  .tabHeight = 16,
                  .textPadding = 10,
                  .detached = [this] { DetachTab(true); },
                  .renamed = [this](int index, const std::string& name) { RenameTab(index, name); },
                  .lineColor = kWhite,
                  .currentTextColor = kWhite,
                  .textColor = Rgb(0xc8, 0xc8, 0xc8)});
    m_strip = AddChild(std::move(strip));
    m_strip->Move(3, 0);
    AddHeaderButtons();
    AddInputBar();
    // AddTab makes only the controls and doesn't change tabsOn, so the loop can run over that
    // list.
    for (const auto& [index, tab] : g_session.m_chat.tabsOn) AddTab(tab.name);
}

// Remembers which of the two text boxes the player used last.
void UINewChatWnd::OnProcess() {
    UIWindow* focus = g_windowMgr.Focus().GetHolder();
    if (focus == m_line || focus == m_whisperTarget) m_lastTextBox = focus;
}

void UINewChatWnd::AddHeaderButtons() {
    const struct {
        int id;
        const char* name;
    } kButtons[] = {
        {kIdCloseTab, "wnd_mini"},
        {kIdNewTab, "battle_option"},
        {kIdDetachTab, "stickoff"},
        {kIdTabOptions, "battle_option2"},
    };
    for (std::size_t i = 0; i < std::size(kButtons); ++i) {
        const std::string name = kPictures + kButtons[i].name;
        // The second picture serves both for hovering and for pressing. The index in m_header
        // follows the order of the table above.
        m_header[i] =
            AddBitmapButton(this, kButtons[i].id, 0, 0, name + "_a.bmp", name + "_b.bmp", name + "_b.bmp");
    }
}

void UINewChatWnd::AddInputBar() {
    constexpr TextColor kGround = Rgb(240, 240, 240);
    auto* ground = NewChild<UIResizer>(0, 0, 1, 1);
    ground->SetBitmap(kPictures + "dialog_mid.bmp");
    ground->SetDirection(UIResizer::kLeft);

    m_line = NewChild<UIChatEditCtrl>(0, 0, 460, 16);
    m_line->SetMaxLength(70);
    m_whisperTarget = NewChild<UIWhisperEditCtrl>(0, 0, 90, 16);
    m_whisperTarget->SetMaxLength(kNameBytes);
    // The two fields have different classes, and a braced list in a loop needs a single type,
    // hence the casts.
    for (UIEditCtrl* entry : {static_cast<UIEditCtrl*>(m_line), static_cast<UIEditCtrl*>(m_whisperTarget)})
        entry->SetBackColor(kGround);
    // Gives m_lastTextBox a valid value before either box has had the focus. OnProcess keeps the
    // last value while something else has it.
    m_lastTextBox = m_line;

    const auto add = [&](int id, const char* normal, const char* hover, const char* pressed) {
        return AddBitmapButton(this, id, 0, 0, kPictures + normal, kPictures + hover, kPictures + pressed);
    };
    UIWindow* names = add(kIdWhisperNames, "dialog_btn0.bmp", "dialog_btn1.bmp", "dialog_btn2.bmp");
    UIWindow* grow = add(kIdChatGrow, "sys_base_off.bmp", "sys_base_on.bmp", "sys_base_on.bmp");
    UIWindow* targets = add(kIdChatTargets, "sys_base_off.bmp", "sys_base_on.bmp", "sys_base_on.bmp");
    m_inputBar = {
        {ground, 3, ground->Height()},
        {m_whisperTarget, 6, 20},
        {m_line, 110, 20},
        {names, 97, 21},
        {grow, 586, 17},
        {targets, 572, 17},
    };
    // Must come after m_line is made, because SetTarget colors its text.
    SetTarget(g_session.m_chat.target);
}

// --- Commands and keys

void UINewChatWnd::OnKeyCommand(UIKey key) {
    if (!CanShowChat()) return;
    // The page keys scroll only a history that is shown. The base class gets the key afterwards in
    // any case.
    if (GetCurrentHistory() != nullptr && HasHistory()) ScrollByPageKey(*GetCurrentHistory(), key);
    UIFrameWnd::OnKeyCommand(key);
}

void UINewChatWnd::OnResizerDragged(int direction, int, int height) {
    // The ground of the input bar is a resizer too, but with the direction kLeft, so dragging it
    // doesn't change the height here.
    if (direction == UIResizer::kTop) SetLevelForHeight(height);
}

void UINewChatWnd::OnCommand(const UICommand& command) {
    if (!CanShowChat()) return;
    switch (command.id) {
        case kIdOk: SendLine(); break;
        case kIdTabOptions: NotifyTabOptions(m_currentTab, true, TabOptionsEvent::Toggle); break;
        case kIdCloseTab: CloseTab(); break;
        case kIdChatGrow: CycleHeight(true); break;
        case kIdWhisperNames: OpenNameList(); break;
        case kIdChatTargets: OpenTargetList(); break;
        case kIdReattachTab: ShowHistory(true); break;
        // The button opens the new window without a drag. Pulling a tab off the strip calls
        // DetachTab with true instead.
        case kIdDetachTab: DetachTab(false); break;
        case kIdNewTab: AddNewTab(); break;
        default: break;
    }
}

// --- Lines

void UINewChatWnd::SendLine() {
    // While the input bar is hidden and the option for hiding it is on, nothing is sent.
    if (!g_playersChat.m_isInputShown && g_session.m_options.canHideChatInput) return;
    // The party and guild check is left out when a whisper name is entered, since the line is then
    // meant for that player.
    if (m_whisperTarget->GetTextLength() == 0 && ResetMissingTarget()) return;
    // An empty result means that there is nothing to submit.
    if (const auto command = ProcessTypedLine(*m_line, m_whisperTarget->GetText())) SubmitCommand(*command);
}

// Call this before the typed line is sent. Returns true if the line must not be sent, because it is meant for
// a party or guild that the player has left. The line then stays in the text box, and the player can send it
// to everybody by pressing Enter again.
bool UINewChatWnd::ResetMissingTarget() {
    const std::string line = m_line->GetText();
    const int target = g_session.m_chat.target;
    // Empty lines, slash commands and battle chat are not checked, so they leave the target as it
    // is.
    if (line.empty() || line.starts_with('/') || g_session.m_options.isBattleChat) return false;
    // A leading '%' addresses the party for one line while another target is chosen.
    const bool isMarked = line.starts_with('%') && target != kToParty;
    const bool hasNoParty = (isMarked || target == kToParty) && g_session.m_party.members.IsEmpty();
    if (!hasNoParty && (target != kToGuild || g_guild->guildId != 0)) return false;
    SetTarget(kToAll);
    // Without this, the next Enter would find the '%' and stop the line again. With no party,
    // "%hello" becomes "hello" and the target becomes everybody.
    if (isMarked) m_line->SetText(line.substr(1));
    return true;
}

void UINewChatWnd::TakeFocus() {
    // Keeps the focus away from a text box that the player can't see.
    if (IsShown() && g_playersChat.m_isInputShown) g_windowMgr.Focus().Set(m_line);
}

// Also shows the input bar if the player has hidden it.
void UINewChatWnd::SetTypedLine(const std::string& text) {
    if (!g_playersChat.m_isInputShown) ToggleInput();
    m_line->SetText(text);
    g_windowMgr.Focus().Set(m_line);
}

void UINewChatWnd::ShowHistoryUnlessHidden() {
    // Opens the history at level 1 only if none is shown, so a height that the player has chosen
    // stays.
    if (m_isExpanded && !HasHistory()) SetLevel(1);
}

void UINewChatWnd::AddLine(const std::string& text, TextColor color, ChatLineKind kind, std::string speaker) {
    // "Mia : hello" gives the speaker "Mia". A text that starts with " :" has no name in front, so
    // the speaker passed by the caller is kept.
    if (const std::size_t end = text.find(" :");
        BeginsWithSpeaker(kind) && end != std::string::npos && end > 0)
        speaker = text.substr(0, end);
    const bool hasShortNames = g_serviceType == kEuropeanService || g_serviceType == kVietnameseService;
    // On these two services a line with a longer speaker name is dropped altogether, while the
    // others cut the name to kNameBytes.
    if (hasShortNames && speaker.size() > kNameBytes) return;
    speaker.resize(std::min(speaker.size(), kNameBytes));
    // The player's own lines are stored without a speaker.
    if (speaker == g_session.GetCharName()) speaker.clear();

    const bool isForAll = IsShownInAllTabs(kind, color);
    const auto takes = [&](const ChatTabInfo& tab) {
        // The kind is checked against the size of the tab's filter list before it is used as an
        // index, so an unknown kind is refused unless the line is for all tabs.
        return isForAll || (kind >= 0 && kind < static_cast<int>(tab.shows.size()) && tab.shows[kind]);
    };
    constexpr int kScrollBarRoom = 20;
    // The history boxes share one width, so one split serves them all. A window 400 pixels wide
    // leaves 400 - 8 - 20 = 372 for the text.
    const auto lines = SplitLine(text, m_width - 8 - kScrollBarRoom);
    for (const auto& [index, tab] : g_session.m_chat.tabsOn) {
        // An entry without a box is skipped, because its index would lie behind the end of
        // m_boxes.
        if (index >= GetTabCount() || !takes(tab)) continue;
        // PushLine gets the whole text, and AddLine gets the pieces that were cut to the width.
        m_boxes[index]->PushLine(text, color, speaker);
        for (const std::string& line : lines) m_boxes[index]->AddLine(line, color, speaker);
    }
    for (const auto& [index, tab] : g_session.m_chat.tabsOff) {
        UISubChatHisWnd* floating = takes(tab) ? FindFloatingTab(index) : nullptr;
        // The floating window gets the uncut text, because the pieces were made for the width of
        // this window.
        if (floating != nullptr) floating->AddLine(text, color, speaker);
    }
}

// --- Choosing who receives the lines

constexpr int kListWidth = 112, kTallestList = 80;

void UINewChatWnd::PlaceDropDown(UIWindow* list, int x) const {
    constexpr int kInputBar = 24;
    // Places the list right above the input bar. With m_y = 300, a height of 200 and a list of 80,
    // its top is at 300 + 200 - 24 - 80 + 1 = 397.
    if (list != nullptr) list->Move(m_x + x + 1, m_y + m_height - kInputBar - list->Height() + 1);
}

void UINewChatWnd::AddWhisperTarget(const std::string& name) { m_whisperTarget->AddName(name); }

void UINewChatWnd::SetWhisperTarget(const std::string& name) {
    // The name is added before it is selected, so that it is in the list by then.
    m_whisperTarget->AddName(name);
    m_whisperTarget->SelectName(name);
    TakeFocus();
}

// Passes the listed names on to `OnDropDownChosen`. The row number alone isn't enough: if a whisper arrives
// while the list is open, a new name may be added, and the number then stands for a different name.
void UINewChatWnd::OpenNameList() {
    std::vector<std::string> names = m_whisperTarget->GetNames();
    if (names.empty()) {
        Report(MsgStr(kTextWhisperListEmpty), kRefusalColor);
        return;
    }
    names.emplace_back();  // The empty last row ends whispering.
    std::vector<MenuItem> items;
    // The size is read before the item is added, so each item's number is its row: two names get 0
    // and 1, and the empty row gets 2.
    for (const std::string& name : names) items.push_back({name, static_cast<int>(items.size())});
    PlaceDropDown(ShowDropDown(*this,
                               {.items = std::move(items),
                                .lit = m_whisperTarget->GetNameIndex(),
                                .width = kListWidth,
                                .maxHeight = kTallestList},
                               std::move(names)),
                  0);
}

void UINewChatWnd::OnDropDownChosen(int row, const std::vector<std::string>& names) {
    // For the last row the name is empty, so selecting it clears the whisper target.
    m_whisperTarget->SelectName(names[row]);
    g_windowMgr.Focus().Set(m_line);
}

void UINewChatWnd::OpenTargetList() {
    // The items carry the target constants as their numbers, so .lit can mark the current target
    // directly.
    PlaceDropDown(ShowDropDown(*this, {.items = {{MsgStr(kTextSendToEveryone), kToAll},
                                                 {MsgStr(kTextSendToParty), kToParty},
                                                 {MsgStr(kTextSendToGuild), kToGuild}},
                                       .lit = g_session.m_chat.target,
                                       .width = kListWidth,
                                       .maxHeight = kTallestList}),
                  m_width - 115);
}

void UINewChatWnd::SetTarget(int target) {
    g_session.m_chat.target = target;
    // The color shows who receives the line: black (0, 0, 0) for everybody, purple (128, 0, 128)
    // for the party and teal (0, 128, 128) for the guild.
    m_line->SetTextColor(
        Rgb(target == kToParty ? 128 : 0, target == kToGuild ? 128 : 0, target == kToAll ? 0 : 128));
    Invalidate();
}
