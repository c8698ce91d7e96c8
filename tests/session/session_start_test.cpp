/*
 * Checks how a session begins: it stores the client folder, loads Lua files and tables, and clears
 * what the last character left behind. Settings that a player saved are read after the defaults
 * and take precedence, but damaged files are replaced by a backup or by the defaults. Further
 * tests cover the character's name and sex, account rights, and the estimate of the server's
 * clock. Those for the clock move the time themselves, so their results don't depend on the speed
 * of the computer.
 */
#include "core/lua_state.h"
#include "platform/settings.h"
#include "render/distortion.h"
#include "render/texts/msg_strings.h"
#include "session/character/job_names.h"
#include "session/character/player_state.h"
#include "session/chat/chat_commands.h"
#include "session/chat/chat_state.h"
#include "session/companions/companions.h"
#include "session/guild/guild.h"
#include "session/items/cart.h"
#include "session/items/equipment.h"
#include "session/items/storage.h"
#include "session/map/map_state.h"
#include "session/map/memorial_dungeon.h"
#include "session/map/server_clock.h"
#include "session/npc/quests.h"
#include "session/options.h"
#include "session/party/party.h"
#include "session/party/party_booking_info.h"
#include "session/post/auctions.h"
#include "session/post/mail.h"
#include "session/session_config.h"
#include "session/session_tables.h"
#include "session/skills/shortcuts.h"
#include "session/skills/skill_book.h"
#include "session/skills/status_ids.h"
#include "session/trade/exchange.h"
#include "session/trade/shop_search.h"
#include "session/trade/shops.h"
#include "tests/support/session_test.h"
#include "tests/support/test_clock.h"

namespace {

constexpr const char* kInstallKey = "Software\\Kelvane\\VexholmeOnline";

class SessionStart : public SessionTest {
protected:
    // This function pointer is global. A test that sets it must not change the rights in later
    // tests.
    ~SessionStart() override { g_sessionConfig.isAdminAid = nullptr; }
};

}  // namespace

TEST_F(SessionStart, SavesTheClientFolder) {
    const std::string folder = platform::ClientFolder() + "/";
    g_session.Init();
    EXPECT_EQ(platform::UserSettings().GetText(kInstallKey, "VexPath"), folder);
    // The folder has no tables yet, and this is the only error that Init may report for it.
    EXPECT_EQ(TempClientFolder::Errors(), std::vector<std::string>{"Load MapInfoTable Failed!"});
    // The server type selects the name under which the same folder is stored.
    g_serverType = 1;
    g_session.Init();
    EXPECT_EQ(platform::UserSettings().GetText(kInstallKey, "QuorinPath"), folder);
}

// Each of these tables needs an earlier one.
TEST_F(SessionStart, LoadsTablesInTheRightOrder) {
    m_folder.Write(
        "Lua Files\\Common.lua",
        "function ResetTheHotKey() end\n"
        "function SetCmdOnOffList() for word in pairs(Switches) do c_SetCmdOnOffList(word, 1) end end\n"
        "function l_GetOptionValue(key) return OptionInfoList[key] or -1 end\n"
        "function ReqAccName() return '_hat' end\n"
        "function ReqJobName(id) return 'monster' .. id end\n");
    m_folder.Write("Lua Files\\OptionInfo\\OptionInfo.lua", "OptionInfoList = {} Switches = {['/fog'] = 1}");
    // The player's file adds to the tables of the default file, which must therefore be loaded
    // first. It also overwrites two functions from Common.lua, but the names expected below still
    // come from the original functions.
    m_folder.Write("OptionInfo.lua",
                   "Switches[\"/showname\"] = 1\r\nOptionInfoList[\"ChannelCopID\"] = 7\r\n"
                   "function ReqJobName() end ReqAccName = 5");
    m_folder.Write("mapPosTable.txt", "1@\r\n0#town.rsw#1#2#3#4#\r\n");
    // A value from before the start. Start sets the hit points and their maximum to the same
    // number.
    g_session.m_hp = 1;
    g_session.Start();

    EXPECT_EQ(TempClientFolder::Errors(), std::vector<std::string>{});
    EXPECT_EQ(g_session.m_tables.accessoryNames[5], "_hat");
    EXPECT_EQ(GetClassName(1002), "monster1002");
    // The command is found by its text, so the message strings must be loaded before the commands.
    EXPECT_EQ(FindChatCommand(MsgStr(kTextSlashExclamation)), 29);
    EXPECT_EQ(g_session.m_chat.shortcutTexts[0], MsgStr(kTextSlashExclamation));
    // This switch reaches the options through SetCmdOnOffList, which calls c_SetCmdOnOffList for
    // the words in Switches.
    EXPECT_TRUE(g_session.m_options.isFogOn);
    EXPECT_EQ(g_session.m_tables.switchCommands.back().number, 107);
    // Shows that the player's file was loaded before the options were read; otherwise Lua would
    // answer -1.
    EXPECT_EQ(g_session.m_options.channelCopId, 7);
    EXPECT_EQ(g_session.m_tables.mapPosTable.all.size(), 1u);
    // Placeholders, until the server sends the real values.
    EXPECT_TRUE(g_session.m_hp >= 1 && g_session.m_hp <= 1024 && g_session.m_hp == g_session.m_maxHp);
}

TEST_F(SessionStart, RestoresHalfWrittenSettings) {
    m_folder.Write("Lua Files\\Common.lua", "function ResetTheHotKey() end");
    m_folder.Write("Lua Files\\OptionInfo\\OptionInfo.lua", "Volume = 0");
    // Saving was interrupted either before the first byte or in the middle of a line. The first
    // case is valid Lua without any values, so a check for syntax errors alone wouldn't notice it.
    for (const char* begun : {"", "Volume ="}) {
        // Written again for each case, because loading removes it.
        m_folder.Write("OptionInfo.lua.old", "Volume = 7");
        m_folder.Write("OptionInfo.lua", begun);
        g_session.LoadLuaDataFiles();
        // The value 0 would mean that neither saved file was used, only the default.
        EXPECT_EQ(g_session.m_lua->GetGlobalNumber("Volume"), 7) << begun;
        EXPECT_FALSE(FileExists("OptionInfo.lua.old"))
            << "the old file is removed, so that it can't replace later ones";
    }
}

TEST_F(SessionStart, PrefersThePlayersOwnChatTabs) {
    m_folder.Write("Lua Files\\Common.lua", "function ResetTheHotKey() end");
    m_folder.Write("Lua Files\\ChatWndInfo\\ChatWndInfo.lua", "ChatSubWnd_1 = {Name = 'usual', Count = 1}");
    // This script turns the table into tabs, so it has to run after the default file and after the
    // player's own one. Whichever defined ChatSubWnd_1 last decides the name.
    m_folder.Write(
        "Lua Files\\ChatWndInfo\\ChatWndInfo_F.lua",
        "for i = 1, ChatSubWnd_1.Count do SetSubChatWndList('On', ChatSubWnd_1.Name, 0, 0, 9, 9) end "
        "SetSubChatWndOption('On', 0, 3, 1) CanDragWnd = 1");
    const auto load = [] {
        g_session.LoadLuaDataFiles();
        // The question mark stands for a wrong number of tabs. It would appear if a second load
        // added its tabs to those of the first.
        return g_session.m_chat.tabsOn.size() == 1 ? g_session.m_chat.tabsOn[0].name : "?";
    };
    EXPECT_EQ(load(), "usual");
    // Lua counts the options of a tab from one, so option 3 is index 2. The tab itself is counted
    // from zero.
    EXPECT_TRUE(g_session.m_chat.tabsOn[0].shows[2]);
    EXPECT_TRUE(g_session.m_chat.canMoveTabs);

    m_folder.Write("ChatWndInfo_U.lua", "ChatSubWnd_1 = {Name = 'own', Count = 1}");
    EXPECT_EQ(load(), "own");
    // Every saved file defines this table. A file without it counts as damaged.
    m_folder.Write("ChatWndInfo_U.lua", "");
    EXPECT_EQ(load(), "usual");

    // Players give the files with their chat and key settings to other players. These files are scripts, and
    // must not be able to change other files.
    m_folder.Write("ChatWndInfo_U.lua", "ChatSubWnd_1 = {Name = 'own', Count = 1} io.open('data/x', 'w')");
    m_folder.Write("UserKeys_s.lua", "io.open('data/x', 'w')");
    // The player's script defines its table before it fails, but nothing of a failed file may be
    // used.
    EXPECT_EQ(load(), "usual");
    EXPECT_FALSE(FileExists("x"));

    // A shared file can contain any values. Of the 12 tabs only 10 are created, and the name is
    // cut to 24 characters.
    m_folder.Write("ChatWndInfo_U.lua", "ChatSubWnd_1 = {Name = ('x'):rep(500000), Count = 12}");
    g_session.LoadLuaDataFiles();
    EXPECT_EQ(g_session.m_chat.tabsOn.size() + g_session.m_chat.tabsOff.size(), 10u);
    EXPECT_EQ(g_session.m_chat.tabsOn[0].name, std::string(24, 'x'));
}

// If the session kept the values of the last character, the player's next character could be mounted or
// muted, or own a pet.
TEST_F(SessionStart, ResetsTheDataOfTheLastCharacter) {
    CSession& s = g_session;
    // The first reset gives the values to compare with, since not every number has to start at 0.
    s.ResetForLogin();
    // One number from each part that is reset separately.
    int* const numbers[] = {
        &s.m_status.manner,
        &s.m_appearance.weapon,
        &s.m_appearance.spriteJob,
        &s.m_pet.job,
        &s.m_homun.job,
        &s.m_mer.job,
        &s.m_servant.hp,
        &s.m_equipment.ammoIndex,
        &s.m_storage.maxItemCount,
        &s.m_cart.weight,
        &s.m_exchange.myZeny,
        &s.m_visitedShop.zenyLimit,
        &s.m_ownShop.slots,
        &s.m_storeSearch.ownerKey,
        &s.m_auction.pages,
        &s.m_mail.open.mailId,
        &s.m_map.side,
        &s.m_memorialDungeon.queueNumber,
        &s.m_partyBooking.lastId,
    };
    bool* const flags[] = {&s.m_options.isEquipOpen, &s.m_options.isBattleChat, &s.m_chat.autoReply,
                           &s.m_party.isLeader, &s.m_map.countdown.isOn};
    // Copied before the changes below, because the pointers lead to the live values.
    const std::vector<int> fresh = [&] {
        std::vector<int> values;
        for (const int* number : numbers) values.push_back(*number);
        return values;
    }();
    // Adding one makes a number differ from its fresh value, whatever that is.
    for (int* number : numbers) ++*number;
    for (bool* flag : flags) *flag = true;
    s.m_playerOption = 32;
    s.m_playerFont = 3;
    s.m_npcShop.bought.Add({});
    ItemInfo mask;
    // A worn costume is stored apart from the numbers above, so the test looks for this item again
    // after the reset.
    mask.itemIndex = 6;
    mask.wearState = kUpperCostumeLocation;
    s.m_equipment.costume.Wear(mask);
    s.m_statusEffects.push_back({.statusId = kRageStatus});
    s.m_skillBook.delays[SkillBook::kAllSkills] = 1;
    s.m_shortcuts.Set(0, {1, 5, 1});
    s.m_quests.Edit(1);
    s.m_friends.AddOrReplace({.name = "Ann"});
    s.m_chat.whispers.Add({});
    s.m_mail.sending.Begin();
    // The guild and the screen distortion are globals outside the session, but they belong to the
    // last character too.
    g_guild.Edit().guildId = 5;
    g_screenDistortion.Start(ScreenDistortion::kTear, 9);

    s.ResetForLogin();
    for (std::size_t i = 0; i < fresh.size(); ++i) EXPECT_EQ(*numbers[i], fresh[i]) << "number " << i;
    for (std::size_t i = 0; i < std::size(flags); ++i) EXPECT_FALSE(*flags[i]) << "flag " << i;
    EXPECT_EQ(s.m_playerOption, 0u);
    EXPECT_EQ(s.m_playerFont, 0);
    EXPECT_TRUE(s.m_npcShop.bought.IsEmpty() && s.m_friends.IsEmpty() && s.m_quests.Count() == 0);
    EXPECT_FALSE(s.m_equipment.costume.Contains(6));
    EXPECT_FALSE(s.IsChatBanned());
    EXPECT_TRUE(s.m_skillBook.delays.empty());
    EXPECT_EQ(s.m_shortcuts[0], ShortcutSlot{});
    EXPECT_FALSE(s.m_chat.whispers.TakeFirst());
    EXPECT_FALSE(s.m_mail.sending.IsWaiting());
    EXPECT_EQ(g_guild->guildId, 0);
    EXPECT_FALSE(g_screenDistortion.IsActive());
    // This flag works the other way round: the reset sets it.
    EXPECT_TRUE(s.m_map.isFirstAfterLogin);
}

TEST_F(SessionStart, StoresNameAndSexOfTheCharacter) {
    // The length 21 includes the null character and the text after it. Without it, the string
    // would end after "Mira".
    const std::string name("Mira\0and what follows", 21);
    g_session.SetCharName(name);
    // GetCharName returns a pointer, so the length is needed to see the part behind the null
    // character.
    EXPECT_EQ(std::string(g_session.GetCharName(), name.size()), name);
    g_session.SetCharName(std::string(70, 'x'));
    // Longer names are cut to 64 characters. This comparison stops at a null character, so one
    // must follow them.
    EXPECT_EQ(g_session.GetCharName(), std::string(64, 'x'));

    g_session.SetPlayerSex(3);
    // Overwrites the public copy only. GetPlayerSex still knows the stored value, where 3 has
    // become 1, and writes it back to m_sex.
    g_session.m_sex = 0;
    EXPECT_EQ(g_session.GetPlayerSex(), 1);
    EXPECT_EQ(g_session.m_sex, 1);
}

TEST_F(SessionStart, FollowsTheServersClock) {
    const TestClock clock(10000);
    ServerClock server;
    server.Set(4000);
    // The clock runs 72 behind the value it was given, which is why the checks below add or
    // subtract 72.
    EXPECT_EQ(server.Now(), 4000u - 72);

    // If the server's clock is ahead, the client follows it at once.
    server.Sync(4100);
    EXPECT_EQ(server.Now(), 4100u - 72);
    // If it is behind, the client only follows when this happens several times.
    const auto late = [&server](int times) {
        // A sample counts as late if it is 145 behind. The limit is twice 72, so 144 is still
        // accepted.
        for (int i = 0; i < times; ++i) server.Sync(4100 - 145);
        return server.Now() + 72;
    };
    EXPECT_EQ(late(3), 4100u);
    // A sample within the limit starts the count of late ones again, so the three that follow
    // still have no effect.
    server.Sync(4100 - 144);
    EXPECT_EQ(late(3), 4100u);
    // The fourth late sample in a row moves the clock back by 144, to 3956, and not to the
    // sample's own 3955.
    EXPECT_EQ(late(1), 4100u - 144);

    // The server's clock may wrap around before the client's copy of it, or after.
    server.Set(-10u);
    // From ten before the wrap to five after it, the clock advances by 15. A plain comparison of
    // the numbers would see a huge step back.
    server.Sync(5);
    EXPECT_EQ(server.Now() + 72, 5u);
    // These samples are only 15 behind, so even nine of them in a row don't count as late.
    for (int i = 0; i < 9; ++i) server.Sync(-10u);
    EXPECT_EQ(server.Now() + 72, 5u);

    for (const std::uint32_t sample : {900u, 10u, 20u, 60u}) server.AddResponseTime(sample);
    // This is the mean of 10, 20 and 60. The first sample, 900, must not count, or it would
    // distort the result.
    EXPECT_EQ(server.GetMeanResponseTime(), 30u);
}

TEST_F(SessionStart, AccountRightsComeFromTheSettings) {
    platform::UserSettings().SetText(g_sessionConfig.registryKey + "\\AccountRights", "2000001", "1 2");
    // Names a second account that has rights without any entry in the settings.
    g_sessionConfig.isAdminAid = [](std::uint32_t id) { return id == 2000002; };
    g_session.m_accountId = 2000001;
    EXPECT_TRUE(g_session.HasAccountRight(2));
    EXPECT_FALSE(g_session.HasAccountRight(5) || g_session.HasAccountRight(7));
    g_serviceType = kEnglishService;
    // The English service ignores rights from the settings, although the entry is still there.
    EXPECT_FALSE(g_session.HasAccountRight(2));
    g_session.m_accountId = 2000002;
    EXPECT_TRUE(g_session.HasAccountRight(7));
    // An account named by isAdminAid gets only some rights: 7, but not 1.
    EXPECT_FALSE(g_session.HasAccountRight(1));
}

// `ServerClock` records which requests the server has answered, so that a caller can tell a lost response
// from a late one.
TEST_F(SessionStart, KnowsWhichRequestsWereAnswered) {
    const TestClock clock(10000);
    ServerClock server;
    const auto askAfter = [&server](std::uint32_t seconds) {
        TestClock::now += seconds * 1000;
        server.OnRequestSent();
        // One millisecond before the request was sent, so that the request itself counts as sent
        // since then.
        return timeGetTime() - 1;
    };
    const auto answer = [&server] {
        TestClock::now += 50;
        server.OnResponse();
    };
    askAfter(0);  // This request is never answered.
    // The clock starts at 10000, so this request is sent at 22000 and the response arrives at
    // 22050.
    const std::uint32_t second = askAfter(12);
    answer();
    EXPECT_FALSE(server.HasAnsweredSince(second)) << "this may have been the response to the first request";
    const std::uint32_t third = askAfter(12);
    EXPECT_FALSE(server.HasAnsweredSince(second)) << "the second request was never answered";
    answer();
    EXPECT_TRUE(server.HasAnsweredSince(third));

    // On a slow connection, responses arrive after the next requests were sent.
    askAfter(12);
    const std::uint32_t fifth = askAfter(5);
    // Three requests are sent here, at 46100, 51100 and 56150, but only two responses arrive, at
    // 51150 and 56200. They are credited to the oldest requests first, so the fourth and the fifth
    // count as answered, and the sixth is still open.
    answer();
    const std::uint32_t sixth = askAfter(5);
    answer();
    EXPECT_TRUE(server.HasAnsweredSince(fifth));
    EXPECT_FALSE(server.HasAnsweredSince(sixth));
}
