/*
 * Checks how a typed chat line becomes a command number with arguments, and what parsing changes
 * at once. The fixture loads the message texts and builds the command table before each test.
 * Parsing isn't a pure lookup: some commands are carried out during the call, so the tests also
 * read the session's options, the chat output and the recorded stat requests. The tables depend on
 * the selected service and are built again after it changes.
 */
#include "render/sound_mgr.h"
#include "render/texts/msg_strings.h"
#include "session/character/player_state.h"
#include "session/chat/chat_commands.h"
#include "session/chat/typed_texts.h"
#include "session/options.h"
#include "session/session_tables.h"
#include "tests/support/session_test.h"

namespace {

class ChatParser : public SessionTest {
protected:
    ChatParser() {
        LoadMsgStringTable();
        BuildChatCommandTable();
    }
    // The amount arrives as an std::uint8_t, so a larger typed number must be limited before this
    // point.
    void SetPendingStat(PlayerStat stat, std::uint8_t amount) override { m_stats.emplace_back(stat, amount); }

    std::vector<std::pair<PlayerStat, int>> m_stats;
};

}  // namespace

TEST_F(ChatParser, TurnsLinesIntoCommands) {
    // Number 0 is plain text with the whole line kept, and 3 stands for a line that yields no
    // valid command: empty, unknown or with unfitting arguments. Blanks are treated differently by
    // command: "/b   hi" gives "hi", but "/gc  hi" loses one blank and keeps " hi". "/mm a b"
    // lacks a third value, so both numbers become "0".
    const struct {
        const char* line;
        int number;
        ChatArguments arguments;
    } kCases[] = {
        {"hello", 0, {"hello"}},
        {" /who", 0, {" /who"}},
        {"", 3, {}},
        {"   ", 3, {}},
        {"http://town", 0, {"http://town"}},
        {"// hello", 3, {}},
        {"/xyz", 3, {}},
        {"/WHO", 6, {}},
        {"/help", 14, {}},
        {"/ㅈ", 6, {}},
        {"/wkwmd", 35, {}},
        {"/B hello", 1, {"hello"}},
        {"/b", 1, {}},
        {"/b   hi", 1, {"hi"}},
        {"/지역파란말 hi", 103, {"hi"}},
        {"/gc  hi", 57, {" hi"}},
        {"/gc", 3, {}},
        {"/gc //hi", 57, {"//hi"}},
        {"/b http://town", 1, {"http://town"}},
        {"/차단 Mira B", 18, {"Mira B"}},
        {"/in", 3, {}},
        {"/ex", 15, {}},
        {"/red", 20, {}},
        {"/red a b", 20, {"a b "}},
        {"/deal Mira", 25, {"Mira"}},
        {"/deal Mira B", 3, {}},
        {"/deal \"Mira B\"", 25, {"Mira B"}},
        {"/booking", 199, {}},
        {"/booking now", 3, {}},
        {"/item a b", 48, {"a b"}},
        {"/item a b c", 48, {"a"}},
        {"/mm town01", 49, {"town01", "0", "0"}},
        {"/mm town01 150 180", 49, {"town01", "150", "180"}},
        {"/mm a b", 49, {"a", "0", "0"}},
        {"/cmt 1 2 3", 63, {"1", "2", "3"}},
        {"/cmt 1 2", 3, {}},
        {"/shift a b c d e", 96, {"a", "b", "c"}},
        {"/shift a", 96, {"a"}},
        {"/showname", 107, {}},
        {"/v 50", 12, {"50"}},
        {"/hi", 150, {}},
        {"/hi old friends", 150, {"old friends "}},
    };
    for (const auto& test : kCases) {
        const TypedCommand command = ParseChatCommand(test.line);
        EXPECT_EQ(command.number, test.number) << test.line;
        EXPECT_EQ(command.arguments, test.arguments) << test.line;
    }

    // Without an argument, /v yields the current effect volume as text, here 77.
    g_soundMgr.SetEffectVolume(77);
    EXPECT_EQ(ParseChatCommand("/v").arguments[0], "77");
    g_soundMgr.SetEffectVolume(100);
}

TEST_F(ChatParser, ExecutesSomeCommands) {
    const auto parse = [](const std::string& line) { return ParseChatCommand(line).number; };
    EXPECT_EQ(parse("/mineffect"), 20);
    EXPECT_TRUE(g_session.m_options.isMinEffect && g_session.m_options.isMinEffectByUser);
    parse(MsgStr(kTextSlashMinEffect));
    EXPECT_FALSE(g_session.m_options.isMinEffect || g_session.m_options.isMinEffectByUser);
    EXPECT_EQ(m_chat,
              (std::vector<std::string>{MsgStr(kTextSimpleEffectsOn), MsgStr(kTextSimpleEffectsOff)}));

    // Digits count up to the first other character, so 5x asks for 5. 1000 is limited to 255;
    // plain narrowing to eight bits would give 232.
    parse("/luk+ 5x");
    parse("/vit+ 1000");
    for (const char* nothing : {"/str+ -1", "/str+ 0", "/str+ x", "/dex+"}) parse(nothing);
    // Comparing the whole list also shows that the four lines above requested nothing.
    EXPECT_EQ(m_stats,
              (std::vector<std::pair<PlayerStat, int>>{{PlayerStat::Luck, 5}, {PlayerStat::Vitality, 255}}));

    // Asking for the option of a command doesn't carry the command out.
    GetCommandOption("/mineffect");
    GetCommandOption("/luk+ 5");
    EXPECT_FALSE(g_session.m_options.isMinEffect);
    EXPECT_EQ(m_stats.size(), 2u);
    EXPECT_EQ(GetCommandOption("/FOG"), &g_session.m_options.isFogOn);
    EXPECT_EQ(GetCommandOption("/who"), nullptr);
    EXPECT_EQ(GetCommandOption(""), nullptr);
}

TEST_F(ChatParser, ServicesDifferInTheirCommands) {
    EXPECT_EQ(FindChatCommand("/noctrl"), 108);
    EXPECT_EQ(g_session.m_tables.altKeyTable[0].label, "Chat");
    EXPECT_EQ(g_session.m_tables.altKeyTexts[16], "Alt + J");
    g_serverType = 3;
    g_serviceType = kPortugueseService;
    BuildChatCommandTable();
    // The rebuilt table no longer has this command, so the lookup gives 3, as for an unknown line.
    EXPECT_EQ(FindChatCommand("/noctrl"), 3);
    EXPECT_EQ(g_session.m_tables.altKeyTable[0].label, "Sala de Chat");
    EXPECT_EQ(g_session.m_tables.helpCmdList.size(), 22u);
}

TEST_F(ChatParser, ParsesAmountsAndChecksTexts) {
    for (const char* thousand : {"1000", "1,000", "1.000", "1 000", "1'000", " 1000 "})
        EXPECT_EQ(ParseAmount(thousand), 1000) << thousand;
    EXPECT_EQ(ParseAmount("10,000,000"), 10000000);
    // Empty text is 0 but malformed text is -1, so a caller can tell them apart.
    EXPECT_EQ(ParseAmount(""), 0);
    // A separator needs a digit before it and exactly three after it, so 1.5 is no fraction but an
    // error.
    for (const char* other : {"12a", "-5", "1.5", "1,00", "1,0000", ",100", "1,,000", "100,"})
        EXPECT_EQ(ParseAmount(other), -1) << other;
    EXPECT_FALSE(IsAsciiText("하"));
    EXPECT_TRUE(HasEdgeBlank("") && HasEdgeBlank("a ") && !HasEdgeBlank("a b"));
    EXPECT_EQ(UnderscoreToBlank("a_하_"), "a 하 ");
}
