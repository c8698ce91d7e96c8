/*
 * Checks that chat bans outlast a restart of the client, and that its log copes with other clients
 * and with damage. The tests change the bans through g_session.m_chatBans and then call Reload,
 * which replaces the bans in memory with those from the file. Two further tests use the same
 * fixture for the shortcut texts and the emotion words of the chat.
 */
#include "session/chat/chat_bans.h"

#include "platform/settings.h"
#include "render/texts/msg_strings.h"
#include "session/chat/chat_commands.h"
#include "session/chat/chat_state.h"
#include "session/session_config.h"
#include "tests/support/session_test.h"

namespace {

constexpr const char* kLog = "ProhibitionLog.gd";

class ChatBanLog : public SessionTest {
protected:
    ChatBanLog() {
        m_names[150001] = "Loud";
        g_session.SetCharName("Mira");
    }
    // Returns the bans that the next start of the client loads.
    static std::vector<ChatBanRecord> Reload() {
        // The bans in memory are dropped first, so the result shows only what the file holds. The
        // loaded bans stay in g_session for the calls that follow.
        g_session.m_chatBans = {};
        g_session.m_chatBans.Load();
        return g_session.m_chatBans.All();
    }
};

}  // namespace

TEST_F(ChatBanLog, BansAreLoadedAtTheNextStart) {
    EXPECT_TRUE(Reload().empty());
    g_session.m_chatBans.Add(150001, 60);
    g_session.m_chatBans.Add(150002, 60);  // This player isn't in view, so the name is unknown.
    g_session.m_chatBans.Add(150001, 30);
    EXPECT_EQ(g_session.m_chatBans.CountBansOf(150001), 2);
    EXPECT_EQ(g_session.m_chatBans.CountBansOf(150002), -1);

    // Of the three bans, the one without a known name isn't kept. The others stay in the order in
    // which they were given.
    const auto bans = Reload();
    ASSERT_EQ(bans.size(), 2u);
    EXPECT_EQ(bans[1].targetId, 150001);
    EXPECT_EQ(bans[1].targetValue, 150001);
    EXPECT_EQ(bans[1].minutes, 30u);
    EXPECT_EQ(bans[1].targetName, "Loud");
    EXPECT_EQ(bans[1].bannedBy, "Mira");
    EXPECT_GE(bans[1].givenAt.year, 2024);

    g_session.SetCharName("Tomo");
    // Only bans by the current character count. The result is 0 and not -1, because the target's
    // name is known.
    EXPECT_EQ(g_session.m_chatBans.CountBansOf(150001), 0);
}

TEST_F(ChatBanLog, RemovesTheLatestBan) {
    g_session.m_chatBans.Add(150001, 60);
    g_session.m_chatBans.Add(150001, 30);
    // 20 minutes are less than the 30 of the latest ban, so it stays. The next call takes back all
    // 30 and removes it.
    g_session.m_chatBans.RemoveLatestBan(150001, 20);
    EXPECT_EQ(Reload().size(), 2u);
    g_session.m_chatBans.RemoveLatestBan(150001, 30);
    ASSERT_EQ(Reload().size(), 1u);
    EXPECT_EQ(g_session.m_chatBans.All()[0].minutes, 60u);
    g_session.m_chatBans.RemoveLatestBan(150003, 90);
    EXPECT_EQ(m_boxes, (std::vector<std::string>{
                           "채팅 로그 삭제 안함 : 마이너스 된 시간이 기존의 채팅 금지 시간보다 짧습니다.",
                           "채팅 로그 삭제 성공", "채팅 로그 삭제 실패 : 채팅 금지를 준 기록이 없습니다."}));
}

TEST_F(ChatBanLog, KeepsBansOfOtherClients) {
    g_session.m_chatBans.Add(150001, 60);
    // The emptied object plays a second client that writes to the same log without having loaded
    // it.
    const auto ofThisClient = std::exchange(g_session.m_chatBans, {});
    g_session.m_chatBans.Add(150001, 30);
    g_session.m_chatBans = ofThisClient;
    g_session.m_chatBans.Add(150001, 10);
    EXPECT_EQ(Reload().size(), 3u);
    g_session.m_chatBans = ofThisClient;
    // This client knows only its ban of 60 minutes, so that one must go, while the 30 and 10 in
    // the file stay.
    g_session.m_chatBans.RemoveLatestBan(150001, 60);
    ASSERT_EQ(Reload().size(), 2u);
    EXPECT_EQ(g_session.m_chatBans.All()[0].minutes, 30u);
}

TEST_F(ChatBanLog, DamagedLogIsReadUpToTheDamage) {
    g_session.m_chatBans.Add(150001, 60);
    g_session.m_chatBans.Add(150001, 30);
    const auto whole = *platform::ReadWholeFile(kLog);
    for (std::size_t size = 0; size < whole.size(); ++size) {
        platform::WriteWholeFile(kLog, std::span(whole).first(size));
        // After 4 bytes come two records of equal size, as their names are the same. The first can
        // be read once it's complete, and the second never is, because the loop ends before the
        // full size.
        EXPECT_EQ(Reload().size(), size < 4 + (whole.size() - 4) / 2 ? 0u : 1u) << size;
    }
    auto damaged = whole;
    damaged[4] = 33;  // The length of the first name is now greater than the maximum.
    platform::WriteWholeFile(kLog, damaged);
    EXPECT_TRUE(Reload().empty());
}

TEST_F(ChatBanLog, OwnShortcutTextsReplaceTheDefaults) {
    LoadMsgStringTable();
    const std::string key = g_sessionConfig.registryKey + "\\ShortCutList";
    platform::Settings& settings = platform::UserSettings();
    settings.SetText(key, "2", "/하트");
    // Old versions saved this text as the default of this shortcut. The new default replaces it.
    settings.SetText(key, "3", "/하트");
    settings.SetText(key, "4", "");
    settings.SetText(key, "9", std::string(80, 'x'));
    LoadChatShortcuts();
    const auto& texts = g_session.m_chat.shortcutTexts;
    EXPECT_EQ(texts[2], "/하트");
    EXPECT_EQ(texts[3], MsgStr(kTextSlashHeart));
    EXPECT_EQ(texts[4], MsgStr(kTextSlashSweat));
    EXPECT_EQ(texts[9], std::string(50, 'x'));
    // The settings outlast the test, so the key is removed. A failed EXPECT doesn't end the test,
    // so this line is still reached.
    settings.RemoveKey(key);
}

TEST_F(ChatBanLog, EmotionWordsComeFromTheDataFiles) {
    // The script knows only the lower-case word, so "/HEART for you" must be reduced to "/heart"
    // before the call.
    RunLua("function ReqEmotionByMsgStr(word) return word == '/heart' and 3 or -1 end");
    EXPECT_TRUE(RequestEmotionByWord("/HEART for you"));
    EXPECT_FALSE(RequestEmotionByWord("/who"));
    EXPECT_FALSE(RequestEmotionByWord("  "));
    EXPECT_FALSE(RequestEmotionByWord(nullptr));
}
