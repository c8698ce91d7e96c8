// Tests the packets that the requests of windows and commands send.
#include "session/guild/guild.h"
#include "session/party/party.h"
#include "session/skills/shortcuts.h"
#include "shell/packet_values.h"
#include "tests/support/game_screen.h"

// Each row pairs a request with the one packet it must send. The whole output is compared byte by
// byte, so a wrong width, a wrong order of fields or an additional packet fails the row. The
// session and the guild are filled first, because some requests name only a part of what goes out.
TEST(Requests, SendTheExpectedPackets) {
    GameScreen game;
    // The row for kModeSaveShortcut passes only the slot 3; the values 1, 501 and 7 in its packet
    // come from here. In the same way the guild 5 and the character 3 appear in the packet for
    // leaving the guild.
    g_session.m_shortcuts.Set(3, {1, 501, 7});
    g_session.m_charId = 3;
    g_guild.Edit().guildId = 5;
    // This is static because the requests below are plain function pointers, to which a lambda
    // with captures can't convert. The last entry, -1, becomes 0xffff in its field of 16 bits.
    static constexpr std::array kJobs{1, 2, 3, 4, 5, -1};
    const auto jobs = [](PacketWriter packet) {
        for (const int job : kJobs) packet.U16(job);
        return packet;
    };
    // The values are picked to expose mistakes. 70000 doesn't fit into 16 bits and would shrink to
    // 4464 there. Long names are cut to 23 characters in a field of 24 bytes. Constants such as
    // kHostility and kRoomOwner are expected as the plain numbers 1 and 0, so renumbering them
    // fails here.
    const struct {
        void (*ask)();
        PacketWriter packet;
    } kCases[] = {
        {[] { Ask(kModePartyOptions, kExpShared, false, true); },
         PacketWriter(kAskChangePartyOptionsV2).U32(1).U8(0).U8(1)},
        {[] { Ask(kModeShareExperience, kExpShared); }, PacketWriter(kAskChangePartyOptionsV1).U32(1)},
        {[] { Ask(kModeChangePartyLeader, 8); }, PacketWriter(kAskHandOverParty).U32(8)},
        {[] { Ask(kModeRegisterBooking, 30, 0x102, kJobs); },
         jobs(PacketWriter(kAskRegisterBooking).U16(30).U16(0x102))},
        {[] { Ask(kModeChangeBooking, kJobs); }, jobs(PacketWriter(kAskChangeBooking))},
        {[] { Ask(kModeSearchBookings, 30, 0x102, 5, 70000); },
         PacketWriter(kAskSearchBookings).U16(30).U16(0x102).U16(5).U32(70000).U16(10)},
        {[] { Ask(kModeWithdrawBooking); }, PacketWriter(kAskWithdrawBooking)},
        {[] { Ask(kModeRemoveFriend, 8, 9); }, PacketWriter(kAskRemoveFriend).U32(8).U32(9)},
        {[] { Ask(kModeEndRelation, 6, kHostility); }, PacketWriter(kAskEndRelation).U32(6).U32(1)},
        {[] { Ask(kModeLeaveGuild, "No time"); },
         PacketWriter(kAskLeaveGuild).U32(5).U32(GameScreen::kMe).U32(3).FixedText("No time", 40)},
        {[] { Ask(kModeSendGuildNotice, 5, "Tonight", "Meet at the well"); },
         PacketWriter(kAskChangeGuildNotice)
             .U32(5)
             .FixedText("Tonight", 60)
             .FixedText("Meet at the well", 120)},
        {[] { Ask(kModeEnterRoom, 70000, "core"); },
         PacketWriter(kAskEnterRoom).U32(70000).FixedText("core", 8)},
        {[] { Ask(kModeSetRoomRole, "Ann", kRoomOwner); },
         PacketWriter(kAskChangeRoomRole).U32(0).FixedText("Ann", 24)},
        {[] { Ask(kModeExpelFromRoom, "Ann"); }, PacketWriter(kAskExpelFromRoom).FixedText("Ann", 24)},
        {[] { Ask(kModeWarpTo, "meadow.gat", 26); },
         PacketWriter(kAskWarp).U16(26).FixedText("meadow.gat", 16)},
        {[] { Ask(kModeRestart, kRestartAtSavePoint); }, PacketWriter(kAskRestart).U8(0)},
        {[] { Ask(kModeRevive); }, PacketWriter(kAskRevive)},
        {[] { Ask(kModeRequestMails); }, PacketWriter(kAskMails)},
        {[] { Ask(kModeOpenMail, 70000); }, PacketWriter(kAskOpenMail).U32(70000)},
        {[] { Ask(kModeReturnMail, 70000, "A sender with a long name"); },
         PacketWriter(kAskReturnMail).U32(70000).FixedText("A sender with a long na", 24)},
        {[] { Ask(kModeCancelAuction, 70000); }, PacketWriter(kAskCancelAuction).U32(70000)},
        {[] { Ask(kModeNameHomunculus, "A homunculus of many words"); },
         PacketWriter(kAskNameHomunculus).FixedText("A homunculus of many wo", 24)},
        {[] { Ask(kModePetEmotion, 3); }, PacketWriter(kAskPetEmotion).U16(3)},
        {[] { Ask(kModeStorageToInventory, 4, 70000); },
         PacketWriter(kAskStorageToInventory).U16(4).U32(70000)},
        {[] { Ask(kModeStorageToCart, 4, 70000); }, PacketWriter(kAskStorageToCart).U16(4).U32(70000)},
        {[] { Ask(kModeRemoveCart); }, PacketWriter(kAskRemoveCart)},
        {[] { Ask(kModeChangeCart, 3); }, PacketWriter(kAskChangeCart).U16(3)},
        {[] { Ask(kModeListCardTargets, 4); }, PacketWriter(kAskCardTargets).U16(4)},
        {[] { Ask(kModeSaveShortcut, 3); }, PacketWriter(kAskSaveShortcut).U16(3).U8(1).U32(501).U16(7)},
        {[] { Ask(kModeShowEquipment, true); }, PacketWriter(kAskShowEquipment).U32(0).U32(1)},
        {[] { Ask(kModeLocateShop, 8, 9, 501); }, PacketWriter(kAskShopPlace).U32(8).U32(9).U16(501)},
        {[] { Ask(kModeCancelExchange); }, PacketWriter(kAskCancelExchange)},
        {[] { Ask(kModeCloseBuyingStore); }, PacketWriter(kAskCloseBuyingStore)},
    };
    for (int row = 0; const auto& [ask, packet] : kCases) {
        // Throws away what the start of the game or the row before has sent, so that only this
        // request is compared.
        game.TakeAllSentPackets();
        ask();
        // The rows are const, so the expected bytes are made from a copy.
        PacketWriter expected = packet;
        EXPECT_EQ(game.TakeAllSentPackets(), GameScreen::Bytes(expected)) << "row " << row;
        ++row;
    }
}
