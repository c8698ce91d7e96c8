// Tests the packets about the player's skills, the mercenary and the shortcuts.
#include "session/character/jobs.h"
#include "session/character/player_state.h"
#include "session/companions/companions.h"
#include "session/skills/shortcuts.h"
#include "session/skills/skill_book.h"
#include "tests/support/game_screen.h"

namespace {

// Returns the ids and levels of the skills, as "12:3 15:1 ".
std::string DescribeLevels(const SkillList& skills) {
    // Each skill ends with a space, the last one too, so expected texts need it. An empty list
    // gives an empty text.
    std::string text;
    for (const SkillInfo& skill : skills)
        text += std::to_string(skill.id) + ":" + std::to_string(skill.level) + " ";
    return text;
}

// Appends one entry in the layout that the packets with whole skills share. It returns the same
// packet, so calls can be chained or passed on to `Receive`.
PacketWriter& AddSkill(PacketWriter& list, int id, int level, SkillType type = kSkillAtActor) {
    return list.U16(id).U32(type).U16(level).U16(5).U16(9).Skip(24).U8(1);
}
// Unlike the entries above, this packet has no type, only the id, the level and some further
// values.
void ReceiveSkillLevel(GameScreen& game, PacketId packetId, int id, int level) {
    PacketWriter packet(packetId);
    game.Receive(packet.U16(id).U16(level).U16(7).U16(9).U8(0));
}

}  // namespace

TEST(SkillLists, ContainOnlySkillsOfTheirOwner) {
    GameScreen game;
    PacketWriter player(kTellSkills), guild(kTellGuildSkills), homunculus(kTellHomunculusSkills);
    // The ids lie on both sides of the limits: 0, 3026 and the guild's 10003 are dropped, while
    // 3025 and 8001 are kept.
    for (const int id : {0, 12, 3025, 3026, 8001, 10003}) AddSkill(player, id, 1);
    game.Receive(player);
    EXPECT_EQ(DescribeLevels(g_session.m_skillBook.player), "12:1 3025:1 8001:1 ");
    // The guild's skill points come once, before the first entry.
    guild.U16(4);
    // The guild's skills are 10000 to 10015, and the neighbours on both sides are dropped.
    for (const int id : {9999, 10000, 10015, 10016}) AddSkill(guild, id, 2);
    game.Receive(guild);
    EXPECT_EQ(DescribeLevels(g_session.m_skillBook.guild), "10000:2 10015:2 ");
    EXPECT_EQ(g_session.m_status.guildSkillPoints, 4);
    game.Receive(AddSkill(homunculus, 8001, 3));
    EXPECT_EQ(DescribeLevels(g_session.m_skillBook.homunculus), "8001:3 ");
    // `Skip(0)` adds nothing, so the packet has no entries. The list is replaced and not merged,
    // which leaves it empty.
    game.Receive(PacketWriter(kTellSkills).Skip(0));
    EXPECT_EQ(DescribeLevels(g_session.m_skillBook.player), "");
}

TEST(SkillLists, PacketsAddAndRaiseSingleSkills) {
    GameScreen game;
    PacketWriter list(kTellSkills), changed(kTellSkillChange);
    game.Receive(AddSkill(list, 12, 1));
    // Skill 12 is known, so its level is raised. Skill 15 in the next packet isn't, so it is
    // added.
    ReceiveSkillLevel(game, kTellSkillLevel, 12, 2);
    ReceiveSkillLevel(game, kTellSkillLevel, 15, 1);
    ReceiveSkillLevel(game, kTellSkillLevel, 10003, 1);
    ReceiveSkillLevel(game, kTellMercenarySkillLevel, 8201, 4);
    EXPECT_EQ(DescribeLevels(g_session.m_skillBook.player), "12:2 15:1 ");
    EXPECT_EQ(DescribeLevels(g_session.m_skillBook.guild), "10003:1 ")
        << "the skill's id decides that it belongs to the guild, not the packet";
    EXPECT_EQ(DescribeLevels(g_session.m_skillBook.mercenary), "8201:4 ");
    EXPECT_EQ(g_session.m_skillBook.player.Find(12)->type, kSkillAtActor)
        << "the type stays, because these packets don't contain it";
    // This packet does contain a type, and the new one replaces the type from the list.
    game.Receive(changed.U16(12).U32(kSkillAtSelf).U16(3).U16(5).U16(9).U8(0));
    EXPECT_EQ(g_session.m_skillBook.player.Find(12)->type, kSkillAtSelf);

    // The request goes to the server with the id alone, without the wanted level.
    Ask(kModeRaiseSkill, 12);
    EXPECT_EQ(game.TakeSentPacket(kAskRaiseSkill), GameScreen::Bytes(PacketWriter(kAskRaiseSkill).U16(12)));
}

TEST(SkillLists, GrantedSkillStartsTargeting) {
    GameScreen game;
    PacketWriter granted(kTellItemSkill);
    // The entry has the default type `kSkillAtActor`, so the player has to choose a target. The
    // skill goes into a list of its own and doesn't count as learned.
    game.Receive(AddSkill(granted, 15, 5));
    EXPECT_EQ(DescribeLevels(g_session.m_skillBook.granted), "15:5 ");
    EXPECT_EQ(DescribeLevels(g_session.m_skillBook.player), "");
    EXPECT_EQ(game.Mode().m_targetMode.skillId, 15);
}

TEST(SkillLists, OldShortcutPacketKeepsTheOtherSlots) {
    GameScreen game;
    // Slot 30 is filled beforehand to show that the packet, which contains a single slot, doesn't
    // clear the others.
    g_session.m_shortcuts.Set(30, {1, 15, 2});
    PacketWriter bars(kTellShortcutsV1);
    bars.U8(1).U32(12).U16(3);
    game.Receive(bars);
    EXPECT_EQ(g_session.m_shortcuts[0], (ShortcutSlot{1, 12, 3}));
    EXPECT_EQ(g_session.m_shortcuts[30], (ShortcutSlot{1, 15, 2}));
}

TEST(SkillLists, MercenaryPacketFillsAllValues) {
    GameScreen game;
    constexpr int kId = 77, kJob = kFirstArcherMercenary;
    // The packet doesn't contain a job, so the client takes it from the actor with the same id.
    // The actor has to exist before the packet arrives.
    game.AddActor(kId, kJob, {12, 10});
    PacketWriter packet(kTellMercenary);
    packet.U32(kId);
    // Consecutive numbers reveal a mix-up of fields. The first seven are the stats, in the order
    // of the packet.
    for (int value = 1; value <= 8; ++value) packet.U16(value);
    packet.FixedText("Sorrel", 24)
        .U16(20)
        .U32(90)
        .U32(100)
        .U32(30)
        .U32(40)
        .U32(1000)
        .U16(5)
        .U32(6)
        .U32(7)
        .U16(2);
    game.Receive(packet);
    const MerInfo& mercenary = g_session.m_mer;
    EXPECT_EQ(mercenary.name, "Sorrel");
    EXPECT_EQ(mercenary.job, kJob);
    EXPECT_EQ(mercenary.stats, (CompanionStats{1, 2, 3, 4, 5, 6, 7}));
    EXPECT_EQ((std::array{mercenary.hp, mercenary.maxHp, mercenary.sp, mercenary.maxSp}),
              (std::array{90, 100, 30, 40}));
    // The range is the last field of the packet, so this also shows that the fields before it have
    // been read with the right sizes.
    EXPECT_EQ(mercenary.attackRange, 2);
}
