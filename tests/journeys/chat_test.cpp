// A newcomer talks on the meadow: to all, to his neighbour, with his face, and in a room of his own.
#include "ui/chat.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "gamemode/game_mode.h"
#include "render/texts/msg_strings.h"
#include "session/chat/chat_state.h"
#include "session/session.h"
#include "tests/journeys/player.h"
#include "ui/controls/chat_list_box.h"
#include "ui/window_mgr.h"

namespace {

// Types lines as a player would and, after each, suspends until its effect shows in a window's
// history, in the session or in the game mode. The order counts, because Say names no window: the
// entry has to be open before the first line, and a new window has to be up before the next line
// is meant for it. Reads accepts any part of a line and is false where FindHistory finds nothing,
// so it can be polled early.
bool Reads(int windowId, const std::string& words) {
    const UIChatHisBox* history = FindHistory(windowId);
    return history != nullptr && std::ranges::any_of(history->GetLines(), [&](const auto& line) {
               return line.text.find(words) != std::string::npos;
           });
}
bool ChatReads(const std::string& words) { return Reads(kNewChatWnd, words); }

void Say(Player& player, const std::string& line) {
    player.Type(line);
    player.Key(platform::kKeyEnter);
}

Journey OfTalks(Player& player) {
    co_await LogIn(player, "talker");

    player.Key(platform::kKeyEnter);  // opens the entries
    // The %s has to come back just as typed: what a player says must not be taken for a format
    // string.
    Say(player, "good morning, %s!");
    const std::string name = g_session.GetCharName();
    co_await player.Until([&] { return ChatReads(name + " : good morning, %s!"); });
    Say(player, "/lv");
    co_await player.Until([] { return GetGameMode()->m_acts.lastEmotionTime != 0; });
    Say(player, "/who");
    co_await player.Until([] { return ChatReads(FormatMsg(kTextPlayersOnline, 1)); });

    GetChat().WhisperTo("Hazel");
    Say(player, "where are you?");
    co_await player.Sees(kWhisperWnd);
    co_await player.Until([] { return Reads(kWhisperWnd, "Come along!"); });
    player.Photograph("50-talk");
    Say(player, "/q");
    co_await player.Until([] { return g_windowMgr.GetWindow(kWhisperWnd) == nullptr; });

    Say(player, "/ex Hazel");
    // Shows that the name did get onto the list; otherwise the wait after /in could pass at once.
    co_await player.Until([] { return g_session.m_chat.Ignores("Hazel"); });
    Say(player, "/in Hazel");
    co_await player.Until([] { return !g_session.m_chat.Ignores("Hazel"); });

    Say(player, "/chat");
    co_await player.Sees(kChatRoomMakeWnd);
    Say(player, "Apples for sale");
    co_await player.Sees(kChatRoomWnd);
    Say(player, "two for a coin");
    co_await player.Until([] { return Reads(kChatRoomWnd, "two for a coin"); });
    player.Photograph("51-room");
    player.Click(kChatRoomWnd, kIdClose);
    co_await player.Until([] { return g_windowMgr.GetWindow(kChatRoomWnd) == nullptr; });
    co_await player.IsDone();
}

}  // namespace

TEST(Chat, OnTheMeadow) { Player().Play(OfTalks); }
