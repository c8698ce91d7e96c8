// What the window manager does for the chat: lines on their way to the windows, whispers, floating tabs, and
// lines on their way to the server.
#include <algorithm>

#include "render/msg_strings.h"
#include "render/sound_mgr.h"
#include "replay/replay_mgr.h"
#include "session/guild_info.h"
#include "session/party.h"
#include "session/player_names.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "shell/packet_writer.h"
#include "ui/edit_ctrl.h"
#include "ui/mode_messages.h"
#include "ui/text_split.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kPendingLineBytes = 94;
constexpr std::size_t kMaxPendingLines = 240;
constexpr int kCascade = 17;  // pixels between whisper windows
constexpr std::size_t kMostWindowsOfStrangers = 20;
constexpr std::uint32_t kNoticeColor = 0x00ffff;

bool IsPlaceholder(const std::string& text) { return text == "No Msg" || text == "NO MSG"; }

// A playback shows the chat only where the recording holds it.
bool IsChatPlayed() {
    const CReplayMgr& replay = GetReplayMgr();
    return !replay.IsPlaying() || replay.HasOption(kReplayChat);
}

std::string TextOf(std::intptr_t argument) {
    return argument == 0 ? std::string() : std::string(ArgPtr(argument));
}

}  // namespace

std::intptr_t UIWindowMgr::SendMsg(int type, std::intptr_t a, std::intptr_t b, std::intptr_t c,
                                   std::intptr_t d) {
    switch (type) {
        case kMgrChatLine:
            AddChatLine(TextOf(a), static_cast<std::uint32_t>(b), static_cast<int>(c), TextOf(d));
            break;
        case kMgrNoticeCopy:
            if (UIWindow* chat = GetWindow(kNewChatWnd); chat != nullptr && IsChatPlayed())
                chat->SendMsg(nullptr, kUISecondChatLine, a, b, c, d);
            break;
        case kMgrChatLevel: SendToWindow(kNewChatWnd, kUISetLevel, a); break;
        case kMgrShowChat:
            SetWindowShow(kNewChatWnd, true);
            SendToWindow(kNewChatWnd, kUIShowHistory);
            break;
        case kMgrLoadingPercent: SendToWindow(kLoadingWnd, kUISetPercent, a); break;
        case kMgrRoomLine: SendToWindow(kChatRoomWnd, kUIAddChatLine, a, b); break;
        case kMgrSaveTabLogs: SendToWindow(kNewChatWnd, kUISaveLog); break;
        case kMgrSaveRoomLog: SendToWindow(kChatRoomWnd, kUISaveLog); break;
        case kMgrSaveRoomReport: SendToWindow(kChatRoomWnd, kUISaveReport); break;
        case kMgrWhisperWindow: return OpenWhisperWindow(TextOf(a), ArgPtr(b));
        default: break;
    }
    return 0;
}

void UIWindowMgr::AddChatLine(const std::string& text, std::uint32_t color, int kind,
                              const std::string& name) {
    if (IsPlaceholder(text) || !IsChatPlayed()) return;
    if (color == 0) color = 0xffffff;
    if (UIWindow* chat = GetWindow(kNewChatWnd)) {
        chat->SendMsg(nullptr, kUIAddChatLine, PtrArg(text), color, kind, PtrArg(name));
        return;
    }
    for (std::string& piece : SplitTextByWidth(text, kPendingLineBytes))
        m_pendingLines.push_back({std::move(piece), color, kind, name});
    while (m_pendingLines.size() > kMaxPendingLines) m_pendingLines.pop_front();
}

void UIWindowMgr::ShowPendingLines() {
    const auto lines = std::move(m_pendingLines);
    m_pendingLines.clear();
    for (const PendingLine& line : lines) AddChatLine(line.text, line.color, line.kind, line.name);
}

// --- Whispers

std::intptr_t UIWindowMgr::OpenWhisperWindow(const std::string& name, const char* note) {
    const UIWindowRow* row = FindRow(kWhisperWnd);
    if (row == nullptr || m_whisperWnds.contains(name)) return 0;
    const int opened = static_cast<int>(m_whisperWnds.size());
    UIWindow* window = OpenRow(*row);
    window->SendMsg(nullptr, kUISetPartner, PtrArg(name), PtrArg(note));

    // Further ones stand below and beside the first, as long as they fit.
    const auto fits = [&](int x, int y) {
        return x + window->Width() < m_screenWidth - kCascade &&
               y + window->Height() < m_screenHeight - kCascade;
    };
    const int step = kCascade * opened;
    const int x = window->X() + step, y = window->Y() + step;
    if (opened > 0 && x > 0 && y > 0 && fits(x, y))
        window->Move(x, y);
    else if (opened > 0 && fits(step, step))
        window->Move(step, step);

    m_whisperWnds[name] = window;
    AddWhisperName(name);
    return 1;
}

bool UIWindowMgr::OnWhisper(const std::string& name, const std::string& text, int origin) {
    if (name == g_session.GetCharName()) return false;
    const bool isFriend = g_session.m_friends.Has(name);
    if (!m_whisperWnds.contains(name)) {
        if (!(isFriend ? g_session.m_isShowWhisperWnd_Friend : g_session.m_isShowWhisperWnd)) return false;
        if (!isFriend && m_whisperWnds.size() >= kMostWindowsOfStrangers) return false;
        const char* note = g_guildInfo.HasMember(name) ? "GuildMember" : isFriend ? MsgStr(102) : nullptr;
        if (OpenWhisperWindow(name, note) == 0) return false;
        if (g_session.m_isPlayWhisperOpenSound) PlayWave("버튼소리.wav", 0, 0, 0);
        if (const int warning = GetLookalikeWarning(name)) AddChatLine(MsgStr(warning), kNoticeColor);
    }
    m_whisperWnds[name]->SendMsg(nullptr, kUIAddChatLine, PtrArg(text), origin);
    return true;
}

void UIWindowMgr::ShowWhisperWindow(const std::string& name) {
    const auto window = m_whisperWnds.find(name);
    if (window == m_whisperWnds.end()) return;
    window->second->SetShow(true);
    MoveToTop(window->second);
    window->second->SendMsg(nullptr, kUISaveLog);
}

void UIWindowMgr::AddWhisperName(const std::string& name) {
    if (m_whisperEdit != nullptr) m_whisperEdit->AddName(name);
}

void UIWindowMgr::SetWhisperTarget(const std::string& name) {
    UIWindow* chat = GetWindow(kNewChatWnd);
    if (m_whisperEdit == nullptr || chat == nullptr) return;
    m_whisperEdit->AddName(name);
    m_whisperEdit->SelectName(name);
    chat->SendMsg(nullptr, kUITakeFocus);
}

void UIWindowMgr::SendAddFriend(const std::string& name) {
    constexpr std::uint16_t kAddFriend = 0x202;
    constexpr std::size_t kLongestName = 23;
    PacketWriter(kAddFriend).Text(name.substr(0, kLongestName)).Send();
}

// --- Lines that the player typed

const std::string& UIWindowMgr::GetChatInput() const { return g_chatText; }
void UIWindowMgr::SetChatInput(const std::string& text) { g_chatText = text; }

void UIWindowMgr::SendChatCommand(const std::string& line) {
    if (g_session.ReqEmotionByMsgStr(line.c_str())) return;
    ChatArguments arguments;
    int command = 0;
    const int rest = g_session.ParseChatCommand(line.c_str(), command, arguments);
    if (rest != -1) g_chatText = line.substr(static_cast<std::size_t>(rest));
    ::Ask(kModeCommand, command, arguments);
}

void UIWindowMgr::SendChatShortcut(int number) {
    const std::string text = g_session.m_chatShortcutTexts[static_cast<std::size_t>(number)];
    if (text.empty()) return;
    if (text.starts_with('/')) {
        SendChatCommand(text);
        return;
    }
    g_chatText = text;
    if (g_session.m_chatTarget == 2 && g_guildInfo.m_guildId != 0)
        ::Ask(kModeGuildChat);
    else if (g_session.m_chatTarget == 1 && !g_session.m_party.members.IsEmpty())
        ::Ask(kModePartyChat);
    else
        ::Ask(kModePublicChat);
}

// --- Floating chat tabs

UIWindow* UIWindowMgr::MakeSubChatWindow(int index, int x, int y, int width, int height) {
    if (const auto open = m_subChatWnds.find(index); open != m_subChatWnds.end()) {
        open->second->SetShow(true);
        return open->second;
    }
    const UIWindowRow* row = FindRow(kSubChatHisWnd);
    if (row == nullptr) return nullptr;
    UIWindowRect rect{x, y, width, height};
    if (x == -1 && y == -1) rect = {index * 10 + 100, index * 20 + 100, width, height};
    if (rect.width <= 0 || rect.width > m_screenWidth) rect.width = 300;
    if (rect.height <= 0 || rect.height > m_screenHeight) rect.height = 95;
    if (rect.x > m_screenWidth) rect.x = m_screenWidth - rect.width;
    if (rect.y > m_screenHeight) rect.y = 100;
    UIWindow* window = OpenRow(*row, &rect, index);
    m_subChatWnds[index] = window;
    return window;
}

void UIWindowMgr::DeleteSubChatWindow(int index) {
    const auto window = m_subChatWnds.find(index);
    if (window == m_subChatWnds.end()) return;
    UIWindow* closed = window->second;
    m_subChatWnds.erase(window);
    PostDelete(closed);
}
