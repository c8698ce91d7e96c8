// Players in several countries chat in their own language. A text must stay the same when it is sent,
// wrapped, saved and loaded.
#include <gtest/gtest.h>

#include "platform/files.h"
#include "render/fonts.h"
#include "render/texts/text_encoding.h"
#include "session/chat/chat_state.h"
#include "session/session.h"
#include "tests/end_to_end/player.h"
#include "ui/controls/chat_list_box.h"
#include "ui/text_split.h"
#include "ui/window_ids.h"

namespace {

struct ChatLanguage {
    const char* name;
    int service;
    // The code of the character set that begins the text. Only regional editions with several character sets
    // need one.
    const char* code;
    std::string sentence, title;
};
const ChatLanguage kChatLanguages[] = {
    {"Korean", 0, "", "안녕하세요, 저는 홍길동입니다. 오늘은 날씨가 참 좋네요!", "홍길동의 가게"},
    // The Thai text means "Good day, my name is Somchai. The weather is fine today."
    {"Thai", 5, "",
     "\xca\xc7\xd1\xca\xb4\xd5\xa4\xc3\xd1\xba \xbc\xc1\xaa\xd7\xe8\xcd\xca\xc1\xaa\xd2\xc2 "
     "\xc7\xd1\xb9\xb9\xd5\xe9\xcd\xd2\xa1\xd2\xc8\xb4\xd5\xc1\xd2\xa1",
     "\xca\xc1\xaa\xd2\xc2"},
    {"Several", 10, "|81", "안녕하세요, 저는 홍길동입니다. 오늘은 날씨가 참 좋네요!", "홍길동의 가게"},
    // The Russian text means "Good evening, everybody! Who comes along to the castle today?"
    {"Cyrillic", 10, "|cc",
     "\xc4\xee\xe1\xf0\xfb\xe9 \xe2\xe5\xf7\xe5\xf0! \xca\xf2\xee "
     "\xe8\xe4\xb8\xf2 \xf1\xe5\xe3\xee\xe4\xed\xff \xe2 \xe7\xe0\xec\xee\xea?",
     "\xc4\xf3\xe1\xfb"},
};

// Joins the lines of a wrapped text, and removes the character set codes that begin each line.
std::string JoinLines(std::string text) {
    std::erase_if(text, [](char c) { return c == '\r' || c == '\n'; });
    for (std::size_t at = 0; g_useCharsetCode && (at = text.find('|', at)) != text.npos;)
        text.erase(at, kCharsetCodeLength);
    return text;
}

PlayTask ChatIn(Player& player, const ChatLanguage& language) {
    co_await LogIn(player, "speaker");
    player.PressKey(platform::kKeyEnter);  // Shows the input line.
    player.Type(language.code + language.sentence);
    player.PressKey(platform::kKeyEnter);
    const auto isHeard = [&] {
        std::string said;
        if (const UIChatHisBox* const history = FindChatHistory(kNewChatWnd)) {
            for (const auto& line : history->GetLines()) said += line.text;
        }
        return JoinLines(said).find(language.sentence) != std::string::npos;
    };
    co_await player.WaitUntil(isHeard);
    player.TakeScreenshot("80-tongue");
    co_await player.WaitForActions();

    UIChatHisBox* const history = FindChatHistory(kNewChatWnd);
    const std::size_t lines = history->GetLines().size();
    history->ResizeAndRewrap(150, history->Height());
    EXPECT_GT(history->GetLines().size(), lines);
    EXPECT_TRUE(isHeard()) << "the text is complete after it was wrapped again";
    EXPECT_TRUE(history->SaveToFile("said.txt"));
    const auto saved = platform::ReadWholeFile("said.txt").value();
    EXPECT_NE(
        JoinLines({saved.begin(), saved.end()}).find(DecodeCharsetCodes(language.code + language.sentence)),
        std::string::npos)
        << "the saved text can be read in a text editor";
    history->ClearItems();

    player.Type("/chat");
    player.PressKey(platform::kKeyEnter);
    co_await player.WaitForWindow(kChatRoomMakeWnd);
    player.Type(language.code + language.title);
    player.PressKey(platform::kKeyEnter);
    co_await player.WaitForWindow(kChatRoomWnd);
    EXPECT_EQ(JoinLines(g_session.m_chat.room.info.title), language.title);
    player.TakeScreenshot("81-room");
    co_await player.WaitForActions();
}

class ChatLanguages : public testing::TestWithParam<ChatLanguage> {};

}  // namespace

TEST_P(ChatLanguages, AreSentAndShownCompletely) {
    Player player;
    player.service = GetParam().service;
    static const ChatLanguage* s_tongue = nullptr;
    s_tongue = &GetParam();
    player.Play([](Player& speaker) { return ChatIn(speaker, *s_tongue); });
}
INSTANTIATE_TEST_SUITE_P(Services, ChatLanguages, testing::ValuesIn(kChatLanguages),
                         [](const auto& info) { return std::string(info.param.name); });
