#include "render/msg_strings.h"
#include "render/sound_mgr.h"
#include "session/player_state.h"
#include "session/session_tables.h"
#include "tests/support/session_test.h"

namespace {

class ChatParser : public SessionTest {
protected:
    ChatParser() {
        LoadMsgStringTable();
        g_session.BuildChatCommandTable();
    }
    void SetPendingStat(PlayerStat stat, std::uint8_t amount) override { m_stats.emplace_back(stat, amount); }

    std::vector<std::pair<PlayerStat, int>> m_stats;
};

}  // namespace

TEST_F(ChatParser, TurnsLinesIntoCommands) {
    const struct {
        const char* line;
        int kind, textStart;
        ChatArguments arguments;
    } kCases[] = {
        {"hello", 0, 0, {}},
        {" /who", 0, 0, {}},
        {"", 3, -1, {}},
        {"   ", 3, -1, {}},
        {"http://town", 0, 0, {}},
        {"// hello", 3, -1, {}},
        {"/xyz", 3, -1, {}},
        {"/WHO", 6, -1, {}},
        {"/help", 14, -1, {}},
        {"/ㅈ", 6, -1, {}},
        {"/wkwmd", 35, -1, {}},
        {"/B hello", 1, 3, {}},
        {"/b", 1, 2, {}},
        {"/b   hi", 1, 5, {}},
        {"/지역파란말 hi", 103, 12, {}},
        {"/gc  hi", 57, -1, {" hi"}},
        {"/gc", 3, -1, {}},
        {"/gc //hi", 57, -1, {"//hi"}},
        {"/b http://town", 1, 3, {}},
        {"/차단 Mira B", 18, -1, {"Mira B"}},
        {"/in", 3, -1, {}},
        {"/ex", 15, -1, {}},
        {"/red", 20, -1, {}},
        {"/red a b", 20, -1, {"a b "}},
        {"/deal Mira", 25, -1, {"Mira"}},
        {"/deal Mira B", 3, -1, {}},
        {"/deal \"Mira B\"", 25, -1, {"Mira B"}},
        {"/booking", 199, -1, {}},
        {"/booking now", 3, -1, {}},
        {"/item a b", 48, -1, {"a b"}},
        {"/item a b c", 48, -1, {"a"}},
        {"/mm town01", 49, -1, {"town01", "0", "0"}},
        {"/mm town01 150 180", 49, -1, {"town01", "150", "180"}},
        {"/mm a b", 49, -1, {"a", "0", "0"}},
        {"/cmt 1 2 3", 63, -1, {"1", "2", "3"}},
        {"/cmt 1 2", 3, -1, {}},
        {"/shift a b c d e", 96, -1, {"a", "b", "c"}},
        {"/shift a", 96, -1, {"a"}},
        {"/showname", 107, 0, {}},
        {"/v 50", 12, -1, {"50"}},
        {"/hi", 150, -1, {}},
        {"/hi old friends", 150, -1, {"old"}},
    };
    for (const auto& test : kCases) {
        int kind = -1;
        ChatArguments arguments;
        EXPECT_EQ(g_session.ParseChatCommand(test.line, kind, arguments), test.textStart) << test.line;
        EXPECT_EQ(kind, test.kind) << test.line;
        EXPECT_EQ(arguments, test.arguments) << test.line;
    }
    EXPECT_EQ(g_chatText, "old friends ");

    int kind = -1;
    ChatArguments arguments;
    EXPECT_EQ(g_session.ParseChatCommand(nullptr, kind, arguments), -1);
    EXPECT_EQ(kind, 3);
    g_soundMgr.SetEffectVolume(77);
    g_session.ParseChatCommand("/v", kind, arguments);
    EXPECT_EQ(arguments[0], "77");
    g_soundMgr.SetEffectVolume(100);
}

TEST_F(ChatParser, CarriesSomeCommandsOut) {
    int kind = -1;
    ChatArguments arguments;
    const auto parse = [&](const std::string& line) {
        return g_session.ParseChatCommand(line.c_str(), kind, arguments);
    };
    EXPECT_EQ(parse("/mineffect"), 0);
    EXPECT_EQ(kind, 20);
    EXPECT_TRUE(g_session.m_isMinEffect && g_session.m_isMinEffectByUser);
    parse(MsgStr(698));
    EXPECT_FALSE(g_session.m_isMinEffect || g_session.m_isMinEffectByUser);
    EXPECT_EQ(m_chat, (std::vector<std::string>{MsgStr(687), MsgStr(688)}));

    parse("/luk+ 5x");
    parse("/vit+ 1000");
    for (const char* nothing : {"/str+ -1", "/str+ 0", "/str+ x", "/dex+"}) parse(nothing);
    EXPECT_EQ(m_stats,
              (std::vector<std::pair<PlayerStat, int>>{{PlayerStat::Luck, 5}, {PlayerStat::Vitality, 255}}));

    // Asking for the option of a command doesn't carry the command out.
    g_session.GetCommandOption("/mineffect");
    g_session.GetCommandOption("/luk+ 5");
    EXPECT_FALSE(g_session.m_isMinEffect);
    EXPECT_EQ(m_stats.size(), 2u);
    EXPECT_EQ(g_session.GetCommandOption("/FOG"), &g_session.m_fogOn);
    EXPECT_EQ(g_session.GetCommandOption("/who"), nullptr);
    EXPECT_EQ(g_session.GetCommandOption(""), nullptr);
}

TEST_F(ChatParser, ServicesDifferInTheirCommands) {
    EXPECT_EQ(g_session.FindChatCommand("/noctrl"), 108);
    EXPECT_EQ(g_session.m_tables.m_altKeyTable[0].label, "Chat");
    EXPECT_EQ(g_session.m_tables.m_altKeyTexts[16], "Alt + J");
    g_serverType = 3;
    g_serviceType = 12;
    g_session.BuildChatCommandTable();
    EXPECT_EQ(g_session.FindChatCommand("/noctrl"), 3);
    EXPECT_EQ(g_session.m_tables.m_altKeyTable[0].label, "Sala de Chat");
    EXPECT_EQ(g_session.m_tables.m_helpCmdList.size(), 22u);
}

TEST_F(ChatParser, TypedTexts) {
    std::string price = "1,000";
    EXPECT_TRUE(CSession::IsDigitsAndBlanks(price));
    EXPECT_EQ(price, "1000 ");
    price = "12a";
    EXPECT_FALSE(CSession::IsDigitsAndBlanks(price));
    EXPECT_FALSE(CSession::IsAsciiText("하"));
    EXPECT_TRUE(CSession::HasEdgeBlank("") && CSession::HasEdgeBlank("a ") && !CSession::HasEdgeBlank("a b"));
    EXPECT_EQ(CSession::UnderscoreToBlank("a_하_"), "a 하 ");
}
