/*
 * Passes chat lines, focus changes and whisper names to the chat window, and finds or creates a
 * whisper window for each partner. Lines that arrive while there is no chat window are queued in
 * `m_waitingLines`, and `ShowWaitingLines` later sends them through `AddLine` again. `FindWindow`
 * also finds nothing while `CanShowChat` forbids the chat, so its callers must allow for null.
 */
#include "windows/chat/players_chat.h"

#include <algorithm>

#include "render/sound_mgr.h"
#include "render/texts/msg_strings.h"
#include "replay/replay_mgr.h"
#include "session/character/player_names.h"
#include "session/chat/chat_state.h"
#include "session/guild/guild.h"
#include "session/options.h"
#include "session/party/party.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "ui/text_split.h"
#include "ui/window_mgr.h"
#include "windows/chat/new_chat_wnd.h"
#include "windows/chat/typed_line.h"
#include "windows/chat/whisper_wnd.h"

PlayersChat g_playersChat;

namespace {

constexpr std::size_t kMaxStrangerWindows = 20;

bool IsPlaceholder(const std::string& text) { return text == "No Msg" || text == "NO MSG"; }

UINewChatWnd* FindWindow() {
    return CanShowChat() ? g_windowMgr.GetWindow<UINewChatWnd>(kNewChatWnd) : nullptr;
}

UIWhisperWnd* FindWhisperWindow(const std::string& partner) {
    const auto talks = g_windowMgr.GetWindows<UIWhisperWnd>();
    const auto talk = std::ranges::find(talks, partner, &UIWhisperWnd::GetPartner);
    return talk == talks.end() ? nullptr : *talk;
}

// Places each further window a bit lower and more to the right, as long as it fits on the screen.
void PlaceWhisperWindow(UIWindow& window, int number) {
    constexpr int kCascade = 17;  // In pixels.
    // A margin of 17 pixels has to stay free at the right and at the bottom. On a screen 1024
    // wide, a window 280 wide fits if x is below 727.
    const auto fits = [&](int x, int y) {
        return x + window.Width() < g_windowMgr.ScreenWidth() - kCascade &&
               y + window.Height() < g_windowMgr.ScreenHeight() - kCascade;
    };
    const int step = kCascade * number;
    const int x = window.X() + step, y = window.Y() + step;
    // `number` counts the whisper windows that were already open. The first window stays where it
    // was created; with three others, the step is 51 pixels. If that position doesn't fit, the
    // step is measured from the corner of the screen, and if this fails too, the window stays.
    if (number > 0 && x > 0 && y > 0 && fits(x, y))
        window.Move(x, y);
    else if (number > 0 && fits(step, step))
        window.Move(step, step);
}

}  // namespace

bool CanShowChat() {
    const CReplayMgr& replay = GetReplayMgr();
    return !replay.IsInPlayback() || (replay.HasOption(kReplayChat) && !replay.IsInInitialState());
}

// --- Lines

void PlayersChat::AddLine(const std::string& text, TextColor color, ChatLineKind kind,
                          const std::string& speaker) {
    constexpr int kMaxLineBytes = 94;
    constexpr std::size_t kMaxWaitingLines = 240;
    if (IsPlaceholder(text) || !CanShowChat()) return;
    if (color == kNoColor) color = kWhite;
    if (UINewChatWnd* window = FindWindow()) return window->AddLine(text, color, kind, speaker);
    // The limit counts pieces, not whole lines. With 239 pieces waiting, a text split into three
    // makes 242, and the two oldest are dropped.
    for (std::string& piece : SplitTextByWidth(text, kMaxLineBytes))
        m_waitingLines.push_back({std::move(piece), color, kind, speaker});
    while (m_waitingLines.size() > kMaxWaitingLines) m_waitingLines.pop_front();
}

void PlayersChat::ShowWaitingLines() {
    // Empties the queue before the loop, because `AddLine` puts a line back into `m_waitingLines`
    // if there is still no window. Otherwise the container would change while it is being
    // iterated.
    for (const Line& line : std::exchange(m_waitingLines, {}))
        AddLine(line.text, line.color, line.kind, line.speaker);
}

void PlayersChat::ShowLines() {
    g_windowMgr.SetWindowShow(kNewChatWnd, true);
    if (UINewChatWnd* window = FindWindow()) window->ShowHistoryUnlessHidden();
}

void PlayersChat::SaveLogs() {
    if (const UINewChatWnd* window = FindWindow()) window->SaveTabLogs();
}

// --- Whispers

void PlayersChat::OpenWhisperWindow(const std::string& partner, const std::string& note) {
    if (FindWhisperWindow(partner) != nullptr) return;
    const int others = static_cast<int>(g_windowMgr.GetWindows<UIWhisperWnd>().size());
    auto* talk = g_windowMgr.MakeAnother<UIWhisperWnd>(kWhisperWnd);
    talk->SetPartner(partner, note);
    PlaceWhisperWindow(*talk, others);
    AddWhisperTarget(partner);
}

// Returns false if the line went into no whisper window. The options and the limit matter just for
// opening a window; one that is already open gets the line regardless.
bool PlayersChat::AddToWhisperWindow(const std::string& partner, const std::string& line, bool isOwn) {
    if (partner == g_session.GetCharName()) return false;
    if (FindWhisperWindow(partner) == nullptr) {
        const bool isFriend = g_session.m_friends.Has(partner);
        if (!(isFriend ? g_session.m_options.opensFriendWhispers : g_session.m_options.opensWhispers))
            return false;
        // The limit counts friends' windows too but holds back strangers alone: with 20 windows
        // open, a friend still gets a new one.
        if (!isFriend && g_windowMgr.GetWindows<UIWhisperWnd>().size() >= kMaxStrangerWindows) return false;
        const std::string note = g_guild->HasMember(partner) ? "GuildMember"
                                 : isFriend                  ? MsgStr(kTextFriend)
                                                             : "";
        OpenWhisperWindow(partner, note);
        if (!isOwn) FindWhisperWindow(partner)->SetOpenedByMessage();
        if (g_session.m_options.soundsWhispers) PlayWave("버튼소리.wav");
        // A text ID of 0 means that there is no warning. The warning appears when the window
        // opens, not with each line, and goes to the chat instead of the whisper window.
        if (const TextId warning = GetLookalikeWarning(partner))
            GetChat().AddLine(MsgStr(warning), kGoldColor);
    }
    FindWhisperWindow(partner)->AddLine(line, isOwn);
    return true;
}

void PlayersChat::AddWhisperTarget(const std::string& name) {
    if (UINewChatWnd* window = FindWindow()) window->AddWhisperTarget(name);
}

void PlayersChat::SetWhisperTarget(const std::string& name) {
    // Players can't whisper to themselves.
    if (name == g_session.GetCharName()) return;
    if (UINewChatWnd* window = FindWindow()) window->SetWhisperTarget(name);
}

// --- Text input

void PlayersChat::TakeFocus() {
    if (UINewChatWnd* window = FindWindow()) window->TakeFocus();
}

void PlayersChat::ToggleInput() {
    if (UINewChatWnd* window = FindWindow()) window->ToggleInput();
}

bool PlayersChat::HideFocusedInput() {
    UINewChatWnd* const window = FindWindow();
    return window != nullptr && window->HideFocusedInput();
}

void PlayersChat::SubmitShortcutText(int number) {
    const std::string& text = g_session.m_chat.shortcutTexts[number];
    if (text.empty()) return;
    // A leading slash wins over the chosen target. The guild or party is used just while the
    // player has one; otherwise the text goes to the public chat.
    if (text.starts_with('/'))
        SubmitCommandLine(text);
    else if (g_session.m_chat.target == kToGuild && g_guild->guildId != 0)
        Ask(kModeGuildChat, text);
    else if (g_session.m_chat.target == kToParty && !g_session.m_party.members.IsEmpty())
        Ask(kModePartyChat, text);
    else
        Ask(kModePublicChat, text);
}

// --- The window

void PlayersChat::Open() { g_windowMgr.SetWindowShow(kNewChatWnd, m_place.isShown); }

// Also stores whether the window is visible, so that it is shown or hidden in the same way on the next map.
void PlayersChat::CycleSize() {
    UINewChatWnd* const window = FindWindow();
    if (window == nullptr) return;
    // Repeated calls go through the heights and hide the window when `CycleHeight` arrives at
    // level 0. The next call shows it again without changing the level.
    if (!window->IsShown()) {
        g_windowMgr.SetWindowShow(kNewChatWnd, true);
        window->LayoutInputBar();
    } else if (window->CycleHeight(true) == 0) {
        g_windowMgr.SetWindowShow(kNewChatWnd, false);
    }
    m_place.isShown = window->IsShown();
}

void PlayersChat::ForEachSetting(const std::function<void(const std::string& name, int& value)>& move) {
    // `move` takes an `int&`, which can't bind to a `bool`, so flags go through a temporary. A
    // value other than 0 comes back as true.
    const auto moveFlag = [&](const char* name, bool& flag) {
        int value = flag;
        move(name, value);
        flag = value != 0;
    };
    move("M_CHATWNDX", m_place.x);
    move("M_CHATWNDY", m_place.y);
    move("M_CHATWNDHEIGHT", m_place.height);
    moveFlag("M_CHATWNDSHOW", m_place.isShown);
    move("M_CHATWNDSTATUS", m_place.level);
    moveFlag("ONSTSUBCHAT", m_showsSubChat1);
    moveFlag("ONBTSUBCHAT", m_showsSubChat2);
}
