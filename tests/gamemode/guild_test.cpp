// Tests the packets about the player's guild, and the requests that the player sends about it.
#include "session/guild/guild.h"

#include <gtest/gtest.h>

#include "core/emblem_res.h"
#include "render/fonts.h"
#include "render/texts/text_ids.h"
#include "sample/writers/picture_writer.h"
#include "session/guild/emblem_cache.h"
#include "session/session.h"
#include "tests/support/game_screen.h"

namespace {

// This screen adds a guild to the game screen. The guild is a global, so it is cleared before and
// after each test and can't leak into the next one. Tests call Join to enter the guild by packets,
// then send further packets or Ask for actions and compare the results.
struct GuildScreen : GameScreen {
    static constexpr int kMyCharacter = 150001, kGuild = 700;

    GuildScreen() {
        CaptureChat();
        // Some packets name a member only by the character's name. The client recognizes the
        // player in them by this name, which is also in the member list.
        g_session.SetCharName("Ann");
        g_session.m_charId = kMyCharacter;
        g_guild = {};
    }
    ~GuildScreen() { g_guild = {}; }

    // Joining replays the server's packets: membership, positions, titles, members. The 1 after
    // the guild id is the emblem version. Without the master flag, the client holds back the
    // requests that SendsOnlyAllowedRequests tries.
    void Join(bool isMaster = true) {
        Receive(PacketWriter(kTellGuildMembership).U32(kGuild).U32(1).U32(0x11).U8(isMaster));
        Guild& guild = g_guild.Edit();
        // No guild record is sent here, so the name is set by hand. The request to break up the
        // guild is only sent if the player enters exactly this name.
        guild.name = "Friends of Apples";
        guild.relationsOpened = guild.positionsOpened = true;
        Receive(PacketWriter(kTellGuildPositions).U32(2).U32(0).U32(0).U32(0));
        Receive(PacketWriter(kTellGuildTitles).U32(0).FixedText("Master", 24).U32(2).FixedText("Friend", 24));
        PacketWriter list(kTellGuildMembers);
        AddMember(list, kMe, kMyCharacter, "Ann", 0);
        AddMember(list, 5, 50, "Hazel", 2);
        AddMember(list, 5, 51, "Hazel's sister", 2);  // A second character of the same account.
        Receive(list);
    }
    // The layout is the same for the full list and for a single newcomer, 104 bytes per member. In
    // the U16 values, 0 is the sex, 7 the job and 20 the level. The U32 value 1 before the
    // position says that the member is online.
    static void AddMember(PacketWriter& packet, int account, int character, const char* name, int position) {
        packet.U32(account).U32(character);
        packet.U16(3).U16(1).U16(0).U16(7).U16(20).U32(100).U32(1).U32(position);
        packet.Skip(50).FixedText(name, 24);
    }
    static std::string Line(const std::string& text) { return text + "\n"; }
    // The index must be below the number of members, since nothing checks it here. Tests therefore
    // assert the size of the list first.
    static const GuildMemberInfo& GetMember(int n) { return *std::next(g_guild->members.begin(), n); }
};

std::string MakeEmblem(int size) {
    return WriteEmblem(
        WriteBmp({size, size, std::vector<std::uint32_t>(static_cast<std::size_t>(size * size))}));
}

}  // namespace

TEST(Guild, StoresItsMembers) {
    GuildScreen game;
    // A member with a new rank may see other pages of the guild window. So the client requests the page mask
    // again, and keeps the old one until the response.
    for (const bool isMaster : {false, true}) {
        g_guild.Edit().pageMask = 0;
        game.Join(isMaster);
        EXPECT_NE(game.TakeSentPacket(kAskGuild), "");
        EXPECT_EQ(g_guild->pageMask, 0);
    }
    // The client requests the guild's record and its members by itself, because the chat shows when members
    // come and go.
    for (const int page : {0, 1})
        EXPECT_EQ(game.TakeSentPacket(kAskGuildPage), game.Bytes(PacketWriter(kAskGuildPage).U32(page)));
    // Join has run twice by now, and there are still three members, so a new list replaces the old
    // one.
    ASSERT_EQ(g_guild->members.size(), 3u);
    EXPECT_EQ(g_guild->onlineCount, 3);
    EXPECT_EQ(std::tuple(game.GetMember(1).job, game.GetMember(1).sex, game.GetMember(1).level),
              std::tuple(7, 0, 20));
    EXPECT_EQ(g_guild->GetPositionTitle(game.GetMember(1).positionId), "Friend");
    EXPECT_EQ(g_guild->positions.front().title, "Friend") << "the titles may arrive after the positions";
    EXPECT_TRUE(IsPlayersGuild(GuildScreen::kGuild));

    // The second character of an account goes offline. The chat shows this as soon as the server has sent the
    // character's name.
    Ask(kModeMarkGuildMember, 5, 12, 13);
    // Both the account and the character are needed here, because two members share account 5.
    // Only character 51 goes offline, and the online count falls from 3 to 2. The mark on the map
    // belongs to the account and disappears.
    game.Receive(PacketWriter(kTellGuildMemberOnlineV1).U32(5).U32(51).U32(0));
    EXPECT_EQ(std::pair(game.GetMember(1).isOnline, game.GetMember(2).isOnline), std::pair(true, false));
    EXPECT_EQ(g_guild->onlineCount, 2);
    EXPECT_TRUE(game.Mode().m_marks.guild.empty());
    EXPECT_EQ(game.TakeChatLines(), "");
    game.Receive(PacketWriter(kTellCharacterName).U32(51).FixedText("Hazel's sister", 24));
    EXPECT_EQ(game.TakeChatLines(), game.Line(FormatMsg(kTextGuildMemberWent, "Hazel's sister")));

    // The newcomer is online, so the counts rise to 4 members and 3 online. The name and the later
    // reason contain percent signs, which must pass through the chat formatting as plain text.
    PacketWriter newcomer(kTellGuildMemberJoined);
    game.AddMember(newcomer, 6, 60, "Tomo %s", 2);
    game.Receive(newcomer);
    EXPECT_EQ(std::pair(g_guild->memberCount, g_guild->onlineCount), std::pair(4, 3));
    Ask(kModeMarkGuildMember, 6, 12, 13);
    game.Receive(PacketWriter(kTellGuildMemberMap).U32(0).U32(6).FixedText("small.gat", 16));
    EXPECT_EQ(game.Mode().m_marks.guild.size(), 1u) << "members on the same map keep their mark";
    // This packet has no ids, only the name, from which the client must find the member, remove
    // the mark of account 6 and record the expulsion.
    game.Receive(
        PacketWriter(kTellGuildMemberExpelledV2).FixedText("Tomo %s", 24).FixedText("ate all %n apples", 40));
    EXPECT_TRUE(game.Mode().m_marks.guild.empty());
    EXPECT_EQ(g_guild->members.size(), 3u);
    EXPECT_EQ(g_guild->expulsions.back().reason, "ate all %n apples");

    Ask(kModeMarkGuildMember, 5, 12, 13);
    game.Receive(PacketWriter(kTellGuildMemberLeft).FixedText("Hazel's sister", 24).FixedText("bye", 40));
    EXPECT_EQ(g_guild->members.size(), 2u);
    EXPECT_EQ(game.Mode().m_marks.guild.size(), 1u)
        << "Hazel's mark stays, because only another character of the account has left";
}

TEST(Guild, RequestsMembersEvenIfTheRecordCameFirst) {
    GuildScreen game;
    // The guild's record arrives before the membership here. The client must not conclude from a
    // known guild id that it has the members too.
    game.Receive(PacketWriter(kTellGuildV2).U32(GuildScreen::kGuild).Skip(108));
    game.Join();
    for (const int page : {0, 1})
        EXPECT_EQ(game.TakeSentPacket(kAskGuildPage), game.Bytes(PacketWriter(kAskGuildPage).U32(page)));
}

TEST(Guild, IsClearedWhenThePlayerLeaves) {
    // The three ways out are leaving, the end of the guild, and expulsion. In the first and the
    // last, the name "Ann" tells the client that the player is meant and not another member.
    const auto ends = std::to_array<std::function<void(GuildScreen&)>>({
        [](GuildScreen& game) {
            game.Receive(PacketWriter(kTellGuildMemberLeft).FixedText("Ann", 24).FixedText("bye", 40));
        },
        [](GuildScreen& game) { game.Receive(PacketWriter(kTellGuildBrokenUp).U32(0)); },
        [](GuildScreen& game) {
            game.Receive(PacketWriter(kTellGuildMemberExpelledV2).FixedText("Ann", 24).FixedText("", 40));
        },
    });
    for (const auto& end : ends) {
        // Every way out needs a fresh screen and a new Join, because the previous one has emptied
        // the guild.
        GuildScreen game;
        game.Join();
        Ask(kModeMarkGuildMember, 5, 12, 13);
        end(game);
        EXPECT_EQ(g_guild->guildId, 0);
        EXPECT_TRUE(g_guild->members.empty());
        EXPECT_TRUE(g_guild->expulsions.empty());
        // The player's actor holds its own copy of the guild id and emblem version, so clearing
        // g_guild alone wouldn't be enough.
        EXPECT_EQ(game.Player().GetGuildId(), 0);
        EXPECT_EQ(game.Player().GetEmblemVersion(), 0);
        EXPECT_TRUE(game.Mode().m_marks.guild.empty());
        EXPECT_NE(game.TakeChatLines(), "");
    }
}

TEST(Guild, RejectsInvalidEmblems) {
    GuildScreen game;
    game.Join();
    // The result tells whether a picture can be loaded for this guild and version, so it covers
    // the whole way from the packet through the stored file to the cache.
    const auto receive = [&](int guild, std::uint32_t version, const std::string& emblem) {
        PacketWriter packet(kTellEmblem);
        packet.U32(guild).U32(version);
        game.Receive(packet.Bytes({reinterpret_cast<const std::uint8_t*>(emblem.data()), emblem.size()}));
        return GetEmblemPicture(GetEmblemFileName(guild, static_cast<int>(version)).c_str()) != nullptr;
    };
    // A picture of 64 by 64 pixels and data that isn't a picture are both refused. The guild then
    // keeps version 1 from Join, so a refused emblem never becomes the current one.
    EXPECT_FALSE(receive(GuildScreen::kGuild, 2, MakeEmblem(64)));
    EXPECT_FALSE(receive(GuildScreen::kGuild, 2, "no picture"));
    EXPECT_EQ(g_guild->emblemId, 1);
    EXPECT_TRUE(receive(GuildScreen::kGuild, 3, MakeEmblem(24)));
    EXPECT_EQ(game.Player().GetEmblemVersion(), 3);
    EXPECT_EQ(g_guild->emblemId, 3);

    // The emblem of another guild is requested when one of its members appears.
    CGameActor* other = game.AddActor(7, 1, {12, 10});
    // Any earlier emblem request is taken away first, so that the one checked below comes from the
    // new actor's guild.
    game.TakeSentPacket(kAskEmblem);
    game.Receive(PacketWriter(kTellGuildSign).U32(7).U32(900).U16(4));
    // Requests wait in a queue and are sent at intervals, so the test lets a little more than five
    // seconds pass.
    game.AdvanceTime(5100);
    EXPECT_EQ(game.TakeSentPacket(kAskEmblem), game.Bytes(PacketWriter(kAskEmblem).U32(900)));
    EXPECT_TRUE(game.Mode().m_emblemRequests.empty());
    EXPECT_TRUE(receive(900, 4, MakeEmblem(24)));
    game.Receive(PacketWriter(kTellGuildSign).U32(7).U32(0).U16(0));
    EXPECT_EQ(other->GetGuildId(), 0);

    // If the server doesn't send an emblem, the client still requests the others.
    for (const int guild : {800, 900, 800}) {
        for (const int seen : {800, 900}) Ask(kModeQueueEmblemRequest, seen);
        game.AdvanceTime(5100);
        EXPECT_EQ(game.TakeSentPacket(kAskEmblem), game.Bytes(PacketWriter(kAskEmblem).U32(guild)));
    }
}

TEST(Guild, SendsOnlyAllowedRequests) {
    GuildScreen game;
    Ask(kModeCreateGuild, "Friends of Apples");
    EXPECT_EQ(
        game.TakeSentPacket(kAskFoundGuild),
        game.Bytes(
            PacketWriter(kAskFoundGuild).U32(GuildScreen::kMyCharacter).FixedText("Friends of Apples", 24)));
    // The switch is global, so it is turned on for this one name only and turned off before the
    // next.
    g_useCharsetCode = true;
    Ask(kModeCreateGuild, "|cc\xc4\xf3\xe1\xfb");
    g_useCharsetCode = false;
    Ask(kModeCreateGuild, "　Apples");
    // This name has 24 characters, one more than fits in the 24-byte field with its terminating
    // zero. It is refused with a message, not cut.
    Ask(kModeCreateGuild, "a name of twenty-four by");
    EXPECT_EQ(game.TakeSentPacket(kAskFoundGuild), "");
    EXPECT_EQ(game.screen.GetMessageBoxTexts(),
              (std::vector<std::string>{std::string("|81") + MsgStr(kTextNameCannotBeUsed),
                                        MsgStr(kTextNameTooLong)}));

    const GuildMemberKey hazel{GuildScreen::kGuild, 5, 50};
    // The same three requests run first for an ordinary member and then for the master, so the
    // rank alone decides whether they are sent.
    const auto askAll = [&] {
        Ask(kModeSendMemberPositions, {{5, 50, 1}});
        Ask(kModeSendEmblem, std::vector<std::uint8_t>(2044, 1));
        Ask(kModeBreakUpGuild, "Friends of Apples");
    };
    game.Join(false);
    askAll();
    for (const int id : {kAskChangeMemberPositions, kAskChangeEmblem, kAskBreakUpGuild})
        EXPECT_EQ(game.TakeSentPacket(id), "") << id;
    game.Join();
    askAll();
    for (const int id : {kAskChangeMemberPositions, kAskChangeEmblem, kAskBreakUpGuild})
        EXPECT_NE(game.TakeSentPacket(id), "") << id;

    // An emblem of 2044 bytes was sent above, so 2045 bytes are just over the limit. Empty data
    // and a guild name that doesn't match are refused even for the master.
    Ask(kModeSendEmblem, std::vector<std::uint8_t>(2045, 1));
    Ask(kModeSendEmblem, {});
    Ask(kModeBreakUpGuild, "Friends");
    for (const int id : {kAskChangeEmblem, kAskBreakUpGuild}) EXPECT_EQ(game.TakeSentPacket(id), "") << id;

    // One position takes 40 bytes, four numbers of 4 bytes and a title of 24, so 52 positions
    // would need 2080 bytes.
    Ask(kModeSendPositions, std::vector<GuildPositionInfo>(52));
    EXPECT_EQ(game.TakeSentPacket(kAskChangeGuildPositions), "") << "too many positions for one packet";
    // The packet has its own field order: the position id 2, the right to expel as 0x10, the
    // ranking 3, and the tax 5. The title is cut to 23 characters.
    Ask(kModeSendPositions, {{.ranking = 3,
                              .positionId = 2,
                              .title = "A title of thirty characters..",
                              .mayExpel = true,
                              .expTax = 5}});
    EXPECT_EQ(game.TakeSentPacket(kAskChangeGuildPositions),
              game.Bytes(PacketWriter(kAskChangeGuildPositions)
                             .U32(2)
                             .U32(0x10)
                             .U32(3)
                             .U32(5)
                             .FixedText("A title of thirty chara", 24)));

    // The reason has a field of 40 bytes, so 39 of the 60 characters are sent. The key supplies
    // guild, account and character, which tells Hazel apart from the other character of her
    // account.
    Ask(kModeExpelFromGuild, hazel, std::string(60, 'x'));
    EXPECT_EQ(game.TakeSentPacket(kAskExpelFromGuild), game.Bytes(PacketWriter(kAskExpelFromGuild)
                                                                      .U32(GuildScreen::kGuild)
                                                                      .U32(5)
                                                                      .U32(50)
                                                                      .FixedText(std::string(39, 'x'), 40)));
}
