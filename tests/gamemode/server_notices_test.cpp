// Tests the chat lines that the client writes when it receives certain packets. If the player has hidden the
// chat, some of these packets make it visible again.
#include "gamemode/items/item_notices.h"
#include "render/texts/text_ids.h"
#include "replay/replay_file_list.h"
#include "replay/replay_mgr.h"
#include "session/character/jobs.h"
#include "session/items/item_tables.h"
#include "session/npc/quests.h"
#include "session/party/party.h"
#include "session/session.h"
#include "shell/packet_values.h"
#include "tests/support/game_screen.h"

namespace {

// The fixture stores names under these numbers and the packets refer to them by number, so both
// sides have to use the same constants. The expected lines contain "Hare", "Bea", "Apple" and
// "Pear" only because the lookups succeed.
constexpr int kHare = 1063, kBea = 8, kApple = 512, kPear = 513;

// Fills the session with the names and values from which the client builds its lines, because the
// packets mostly carry only numbers. Packets without a name of their own, such as the party
// leader's, depend on this state.
struct NoticeScreen : GameScreen {
    NoticeScreen() {
        // The packet about quest 5 finds its target here by `kHare`. The packet brings the counts
        // 10 and 3, the record brings the name, and together they give "Hare [3/10]".
        QuestRecord& quest = g_session.m_quests.Edit(5);
        quest.isActive = true;
        quest.targetCount = 1;
        quest.targets[0] = {kHare, 0, "Hare"};
        g_session.m_party.members.AddOrReplace({.accountId = kBea, .name = "Bea"});
        Mode().m_trade.exchangePartnerName = "Cid";
        g_session.SetCharName("Eve");
        GetWorld()->m_isDuel = true;
        // The rank starts outside the top ten, so the packet that reports rank 5 is an entry into
        // it.
        Player().m_rank = 20;
        GetOrAddItemTableEntry(kApple).identified.name = "Apple";
        GetOrAddItemTableEntry(kPear).identified.name = "Pear";
        CaptureChat();
        FakeChat::isShown = false;
    }
};

}  // namespace

TEST(Chat, ShowsTheLineOfEachPacket) {
    constexpr bool kComesBack = true;
    // The meaning of `value` depends on the reason. For 71 it holds an item in the upper 16 bits
    // and a count in the lower ones: `kApple << 16 | 3` is 33554435 and reads as 3 pieces of
    // "Apple". For 72 only the upper half is filled, and for 74 the whole value is the number 4.
    const auto skillFails = [](int reason, std::uint32_t value = 0) {
        return PacketWriter(kTellSkillFailed).U16(19).U32(value).U8(0).U8(reason);
    };
    // Builds one line of the party settings. The packet about party options writes three of them,
    // which its row joins with line breaks.
    const auto sharing = [](TextId topic, TextId value) {
        return std::string(MsgStr(kTextPartySettingsTitle)) + " - " + MsgStr(topic) + " : " + MsgStr(value);
    };
    // The rows run in order and share one game, so a row can depend on what earlier ones left
    // behind. The hunt for quest 5 has to stay above the row that removes this quest. The manner
    // row expects 0x80000000 as the positive number 2147483648, which is why its argument has 64
    // bits.
    const struct {
        PacketWriter packet;
        std::string line;
        // Rows that leave this out expect that the chat stays hidden.
        bool comesBack = false;
    } kCases[] = {
        {PacketWriter(kTellQuestAdded).U32(6).U8(1), MsgStr(kTextNewQuest)},
        {PacketWriter(kTellQuestHunted).U16(1).U32(5).U32(kHare).U16(10).U16(3), "ID=5 : Hare [3/10]"},
        {PacketWriter(kTellQuestRemoved).U32(5), FormatMsg(kTextQuestRemoved, "ID=5")},
        {PacketWriter(kTellExchangeAnswerV2).U8(0), MsgStr(kTextTradeRequestFailed), kComesBack},
        {PacketWriter(kTellExchangeAnswerV2).U8(1), MsgStr(kTextCharacterNotAvailable), kComesBack},
        {PacketWriter(kTellExchangeAnswerV2).U8(2), MsgStr(kTextAnotherRequestUnderWay), kComesBack},
        {PacketWriter(kTellExchangeAnswerV2).U8(4), MsgStr(kTextTradeRefused), kComesBack},
        {PacketWriter(kTellExchangeAnswerV2).U8(5), FormatMsg(kTextCannotTradeNow, "Cid"), kComesBack},
        {PacketWriter(kTellExchangeAdded).U16(4).U8(1), MsgStr(kTextItemNotOffered), kComesBack},
        {PacketWriter(kTellExchangeAdded).U16(4).U8(3), MsgStr(kTextCannotBeTraded), kComesBack},
        {PacketWriter(kTellExchangeAdded).U16(4).U8(4), MsgStr(kTextNoMoreOfThisTraded), kComesBack},
        {PacketWriter(kTellExchangeCancelled), MsgStr(kTextTradeCancelled), kComesBack},
        {PacketWriter(kTellExchangeEnded).U8(0), MsgStr(kTextTradeDone), kComesBack},
        {PacketWriter(kTellExchangeEnded).U8(1), MsgStr(kTextTradeFailed), kComesBack},
        {PacketWriter(kTellCartRefused).U8(0), MsgStr(kTextTooHeavy), kComesBack},
        {PacketWriter(kTellCartRefused).U8(1), MsgStr(kTextNoRoomForItems), kComesBack},
        {PacketWriter(kTellPlayerValue).U16(kValueManner).U32(0x80000000),
         FormatMsg(kTextMannerValue, std::int64_t{1} << 31)},
        {skillFails(0), MsgStr(kTextSkillFailed), kComesBack},
        {skillFails(1), MsgStr(kTextNotEnoughSp), kComesBack},
        {skillFails(10), MsgStr(kTextSkillHasFailed), kComesBack},
        {skillFails(71, kApple << 16 | 3), FormatMsg(kTextSkillNeedsPieces, "Apple", 3), kComesBack},
        {skillFails(72, kPear << 16), FormatMsg(kTextSkillNeedsItem, "Pear"), kComesBack},
        {skillFails(74, 4), FormatMsg(kTextSkillNeedsMore, 4), kComesBack},
        {PacketWriter(kTellItemUsedV2).U16(0).U16(12208).U32(GameScreen::kMe).U16(0).U8(1),
         MsgStr(kTextItem12208Works)},
        {PacketWriter(kTellJobPoints).U32(3).U32(7).U16(kSeolhwa), FormatMsg(kTextTamingPoints, 3, 7)},
        {PacketWriter(kTellPlayTimeLeft).U32(200).U32(90), "개인 정량제 시간이 1분 30초 남았습니다."},
        {PacketWriter(kTellPetFed).U8(0).U16(kApple), FormatMsg(kTextNothingToFeed, "Apple"), kComesBack},
        {PacketWriter(kTellItemGainedV3).U16(2).U16(3).U16(kPear).U8(1).Skip(16),
         FormatMsg(kTextItemObtained, "Pear", 3)},
        {PacketWriter(kTellSaid).U32(kBea).Text("Bea : Hi"), "Bea : Hi"},
        {PacketWriter(kTellPartyOptionsV2).U32(1).U8(0).U8(1),
         sharing(kTextExperience, kTextExpShared) + '\n' + sharing(kTextItemPickup, kTextExpAlone) + '\n' +
             sharing(kTextItemSharing, kTextExpShared),
         kComesBack},
        {PacketWriter(kTellPartyLeader).U32(GameScreen::kMe).U32(kBea), FormatMsg(kTextNewPartyLeader, "Bea"),
         kComesBack},
        {PacketWriter(kTellRank).U32(GameScreen::kMe).U32(5).U32(30),
         FormatMsg(kTextEnteredTopTen, "Eve", 5)},
        {PacketWriter(kTellLeave).U16(1), MsgStr(kTextCannotQuitNow), kComesBack},
        {PacketWriter(kTellStorageFull), MsgStr(kTextStorageFull), kComesBack},
        {PacketWriter(kTellAuctionResult).U8(8), MsgStr(kTextBidWithoutZeny), kComesBack},
        {PacketWriter(kAskEndAuction).U16(1).Skip(2), MsgStr(kTextAuctionNotEnded), kComesBack},
        {PacketWriter(kTellCardInserted).U16(4).U16(5).U8(1), MsgStr(kTextCardNotInserted), kComesBack},
        {PacketWriter(kTellStatus).U16(7).U32(GameScreen::kMe).U8(1), MsgStr(kTextPoisonReactBegins),
         kComesBack},
        {PacketWriter(kTellStatus).U16(7).U32(kBea).U8(0),
         std::string("[Bea] ") + MsgStr(kTextPoisonReactEnds), kComesBack},
    };
    NoticeScreen game;
    for (const auto& [packet, line, comesBack] : kCases) {
        // The previous row may have made the chat visible, which would hide a missing reaction to
        // this packet.
        FakeChat::isShown = false;
        PacketWriter sent = packet;
        game.Receive(sent);
        // The whole text is compared, so a packet that writes an additional line fails as well.
        EXPECT_EQ(game.TakeChatLines(), line + '\n');
        EXPECT_EQ(FakeChat::isShown, comesBack) << line;
    }
}

// If a recording can't be saved, for example because the disk is full, the player has to know.
TEST(Chat, ReportsWhetherARecordingWasSaved) {
    for (const bool isSaved : {true, false}) {
        NoticeScreen game;
        // The test enters no name for the recording, so the option for names given by the user is
        // off.
        GetReplayFileList().m_isNamedByUser = false;
        Ask(kModeStartRecording);
        // The folder disappears while the recording is running, so the start succeeds and only the
        // saving fails.
        if (!isSaved) std::filesystem::remove_all(platform::ClientFolder() + "/Replay");
        // Drops the lines from the start of the recording, so that the check below sees only those
        // from its end.
        game.TakeChatLines();
        Ask(kModeStopRecording);
        EXPECT_EQ(game.TakeChatLines().ends_with(" is Saved.\n"), isSaved);
        // The manager is reached through a global function and isn't part of the screen, so its
        // mode is reset before the next round builds a new game.
        GetReplayMgr().SetMode(ReplayMode::kNormal);
    }
    NoticeScreen game;
    std::filesystem::remove_all(platform::ClientFolder() + "/Replay");
    // A plain file now has the name of the folder, so the folder can't be created and the
    // recording fails at its start, not at its end.
    platform::WriteWholeFile("Replay", "no folder");
    Ask(kModeStartRecording);
    EXPECT_EQ(game.TakeChatLines(), "The recording could not be made.\n");
}
