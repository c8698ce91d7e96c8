// A new player chats on the meadow: with everybody, with one neighbour, with emotions, and in a chat room.
#include "ui/chat.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "gamemode/game_mode.h"
#include "render/texts/msg_strings.h"
#include "session/chat/chat_state.h"
#include "session/session.h"
#include "tests/end_to_end/player.h"
#include "ui/controls/chat_list_box.h"
#include "ui/window_mgr.h"

namespace {

// Returns false while the window has no chat history, so a script can wait for a line before its
// window is open. The words must be within a single line, because a text that was wrapped is
// stored as several lines.
bool IsLineInWindow(int windowId, const std::string& words) {
    const UIChatHisBox* history = FindChatHistory(windowId);
    return history != nullptr && std::ranges::any_of(history->GetLines(), [&](const auto& line) {
               return line.text.find(words) != std::string::npos;
           });
}
bool IsLineInChat(const std::string& words) { return IsLineInWindow(kNewChatWnd, words); }

// Doesn't wait for any result. The caller has to wait for the effect of a line before it relies on
// it.
void Say(Player& player, const std::string& line) {
    player.Type(line);
    player.PressKey(platform::kKeyEnter);
}

PlayTask UseChat(Player& player) {
    co_await LogIn(player, "talker");

    player.PressKey(platform::kKeyEnter);  // Shows the input line.
    // The %s must appear unchanged in the chat, which shows that the text of a player isn't used
    // as a format.
    Say(player, "good morning, %s!");
    const std::string name = g_session.GetCharName();
    co_await player.WaitUntil([&] { return IsLineInChat(name + " : good morning, %s!"); });
    Say(player, "/lv");
    co_await player.WaitUntil([] { return GetGameMode()->m_actions.lastEmotionTime != 0; });
    Say(player, "/who");
    co_await player.WaitUntil([] { return IsLineInChat(FormatMsg(kTextPlayersOnline, 1)); });

    // With a whisper target, a line without a command goes to that character, and the whisper
    // window opens for the conversation.
    GetChat().SetWhisperTarget("Hazel");
    Say(player, "where are you?");
    co_await player.WaitForWindow(kWhisperWnd);
    co_await player.WaitUntil([] { return IsLineInWindow(kWhisperWnd, "Come along!"); });
    player.TakeScreenshot("50-talk");
    Say(player, "/q");
    co_await player.WaitUntil([] { return g_windowMgr.GetWindow(kWhisperWnd) == nullptr; });

    Say(player, "/ex Hazel");
    // This wait must come before /in. Otherwise the next condition would already be true before
    // either command had worked.
    co_await player.WaitUntil([] { return g_session.m_chat.Ignores("Hazel"); });
    Say(player, "/in Hazel");
    co_await player.WaitUntil([] { return !g_session.m_chat.Ignores("Hazel"); });

    Say(player, "/chat");
    co_await player.WaitForWindow(kChatRoomMakeWnd);
    // This line is typed into the window that creates the room, so it becomes the title. The next
    // one is said in the room itself.
    Say(player, "Apples for sale");
    co_await player.WaitForWindow(kChatRoomWnd);
    Say(player, "two for a coin");
    co_await player.WaitUntil([] { return IsLineInWindow(kChatRoomWnd, "two for a coin"); });
    player.TakeScreenshot("51-room");
    player.Click(kChatRoomWnd, kIdClose);
    co_await player.WaitUntil([] { return g_windowMgr.GetWindow(kChatRoomWnd) == nullptr; });
    co_await player.WaitForActions();
}

}  // namespace

// UseChat keeps a reference to this temporary player, which exists until Play() has returned.
TEST(Chat, SendsLinesWhispersAndOpensARoom) { Player().Play(UseChat); }
