// Tests the files of recordings. Everything must be restored or played at its time, and damaged files must do
// no harm.
#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>

#include "replay/replay_file_list.h"
#include "replay/replay_mgr.h"
#include "replay/session_state.h"
#include "session/character/jobs.h"
#include "session/character/player_state.h"
#include "session/companions/companions.h"
#include "session/items/equipment.h"
#include "session/items/item_list.h"
#include "session/map/memorial_dungeon.h"
#include "session/party/party.h"
#include "session/session.h"
#include "session/skills/shortcuts.h"
#include "session/trade/exchange.h"
#include "shell/connection.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "tests/support/client_folder.h"
#include "tests/support/fresh_session.h"
#include "tests/support/test_clock.h"

namespace {

constexpr platform::LocalTime kMorning{.year = 2026, .month = 5, .day = 7, .hour = 9, .minute = 30};

class Replays : public testing::Test {
protected:
    Replays() { ResetSession(); }
    // The replay manager is one object for all tests, so its mode and file must not carry over.
    // The file is closed here, before the member folder is destroyed.
    ~Replays() override {
        replay.SetMode(ReplayMode::kNormal);
        replay.Close();
    }

    // Prepares a recording with one chunk before its packets. The chunk must be written before
    // MarkPacketStart, and the clock is reset last before the mode changes, so that the first
    // packet gets time 0. A failed ASSERT_TRUE leaves only this helper, not the test that called
    // it.
    void StartRecording() {
        ASSERT_TRUE(replay.CreateFile(
            "a.rrf", {.serverType = 1, .charName = "Mira", .mapName = "meadow", .recordedAt = kMorning}));
        ASSERT_TRUE(replay.WriteChunkBytes(4, {1, 2, 3, 4, 5}));
        replay.MarkPacketStart();
        replay.ResetClock();
        replay.SetMode(ReplayMode::kRecording);
    }
    void Record(PacketWriter& packet) { ASSERT_TRUE(replay.RecordPacket(packet.Get())); }
    // Finishes the recording and opens it again from the start. Closing comes first, because the
    // file is read back from the disk. The clock is reset so that the time of the recording
    // doesn't count as playing time.
    void Play() {
        ASSERT_TRUE(replay.Close());
        ASSERT_TRUE(replay.OpenFile("a.rrf"));
        replay.SetMode(ReplayMode::kPlaying);
        replay.ResetPlayback();
        replay.ResetClock();
        replay.RewindPackets();
    }
    // Returns the ids of all packets that are due.
    std::vector<int> ReadDuePackets() {
        std::vector<int> ids;
        std::array<std::uint8_t, CVexConnection::kMaxPacket> buffer;
        // An empty packet means that nothing more is due now, not that the recording is over. The
        // id is in the first two bytes, low byte first.
        for (auto packet = replay.ReadPacket(buffer); !packet.empty(); packet = replay.ReadPacket(buffer))
            ids.push_back(packet[0] | packet[1] << 8);
        return ids;
    }
    // Stands for one frame of the client. The result is that of UpdateClock, which is false in the
    // frame after a playing recording has reached its end.
    bool AdvanceTime(std::uint32_t milliseconds) {
        clock.now += milliseconds;
        return replay.UpdateClock();
    }

    TempClientFolder folder;
    // The clock doesn't start at 0, so a time that isn't measured from ResetClock would show up as
    // a wrong number.
    TestClock clock{100000};
    CReplayMgr& replay = GetReplayMgr();
};
using Ids = std::vector<int>;

}  // namespace

TEST_F(Replays, PlayEachPacketAtItsTime) {
    StartRecording();
    Record(PacketWriter(kTellServerTime).U32(1));
    AdvanceTime(1000);
    Record(PacketWriter(kTellActorName).U32(7).FixedText("Ann", 24));
    // The recording goes on for a second after its last packet, so its length of 2000 differs from
    // the time of that packet.
    AdvanceTime(1000);
    Play();
    EXPECT_EQ(replay.GetInfo().charName + "@" + replay.GetInfo().mapName, "Mira@meadow");
    EXPECT_EQ(replay.GetInfo().length, 2000u);
    const platform::LocalTime& time = replay.GetInfo().recordedAt;
    EXPECT_EQ(std::tie(time.year, time.month, time.day, time.hour, time.minute),
              std::tuple(2026, 5, 7, 9, 30));
    EXPECT_EQ(replay.ReadChunk(4), (std::vector<std::uint8_t>{1, 2, 3, 4, 5}));
    // A chunk that the file doesn't have gives an empty result.
    EXPECT_TRUE(replay.ReadChunk(5).empty());
    EXPECT_EQ(ReadDuePackets(), Ids{kTellServerTime});
    AdvanceTime(60000);  // The computer was asleep.
    // The long step before this counts for nothing. The play time is now 999, one millisecond
    // before the second packet.
    AdvanceTime(999);
    EXPECT_EQ(ReadDuePackets(), Ids{});
    // Time that passes while the playback is stopped isn't made up for later, so the packet still
    // isn't due.
    replay.SetMode(ReplayMode::kStopped);
    AdvanceTime(60000);
    replay.SetMode(ReplayMode::kPlaying);
    EXPECT_EQ(ReadDuePackets(), Ids{});
    replay.SlowDown();
    replay.SlowDown();
    // The recording plays at a quarter of its speed, so each step of 1 ms is a quarter of a millisecond in
    // the recording. Four of them must add up to a whole one.
    for (int i = 0; i < 4; ++i) AdvanceTime(1);
    EXPECT_EQ(ReadDuePackets(), Ids{kTellActorName});
    // The recording reaches its end in one frame, and `AdvanceTime` reports this in the next.
    EXPECT_TRUE(AdvanceTime(5000));
    EXPECT_EQ(replay.GetPlayTime(), 2000u);
    EXPECT_FALSE(AdvanceTime(1));
    // The end is reported only once. After it the playback is stopped, and further frames return
    // true again.
    EXPECT_TRUE(replay.IsStopped() && AdvanceTime(1));
    // The manager outlives this test and the fixture doesn't reset the speed, so it is done here.
    replay.ResetSpeed();
}

TEST_F(Replays, MapChangesPlayAtNormalSpeed) {
    StartRecording();
    AdvanceTime(60000);
    Play();
    replay.SpeedUp();
    // Plays a map change that takes six seconds to load. The frame in the map change mode comes
    // before the long step, so the step after it covers the loading time.
    const auto load = [this] {
        replay.SetMode(ReplayMode::kPlayingMapChange);
        AdvanceTime(0);
        replay.SetMode(ReplayMode::kPlaying);
        AdvanceTime(6000);
    };
    load();
    // At double speed the loading time would count as 12000. It counts once, while the 100 ms
    // after it count as 200.
    EXPECT_EQ(replay.GetPlayTime(), 6000u);
    AdvanceTime(100);
    EXPECT_EQ(replay.GetPlayTime(), 6200u);
    // The jump is still under way in the next frame, so its 100 ms count only once, from 6200 to
    // 6300.
    replay.SeekToTime(30000);
    AdvanceTime(100);
    EXPECT_EQ(replay.GetPlayTime(), 6300u) << "a jump runs at normal speed";
    // A map change at the end of the recording, for example because the recorder's game has crashed there.
    while (replay.GetPlayTime() < replay.GetInfo().length) AdvanceTime(5000);
    replay.SetMode(ReplayMode::kPlayingMapChange);
    EXPECT_TRUE(AdvanceTime(0));
    EXPECT_FALSE(replay.IsStopped()) << "otherwise the recording would begin again on the new map";
    replay.ResetSpeed();
}

TEST_F(Replays, SeekSkipsEarlierMapChanges) {
    StartRecording();
    const auto move = [this](const char* map) {
        Record(PacketWriter(kTellMapMove).FixedText(map, 16).U16(1).U16(1));
    };
    move("first.gat");
    // The seek below skips the map change before this packet. This packet is longer than the skipped one, and
    // must be read completely.
    Record(PacketWriter(kTellActorName).U32(7).FixedText("Ann", 24));
    // Has the time 0, like the two packets before it. The first of those three is skipped by the
    // seek, and the other two must still be played.
    Record(PacketWriter(kTellLongPlayerValue).U16(kValueZeny).U32(500));
    AdvanceTime(1000);
    move("second.gat");
    AdvanceTime(1000);
    move("third.gat");
    AdvanceTime(1000);
    Play();
    replay.SetMode(ReplayMode::kStopped);
    // The change to first.gat is skipped, since second.gat follows it before the target. The
    // changes at 1000 and at 2000 are both still played.
    replay.SeekToTime(2000);  // Packets at exactly this time aren't skipped.
    replay.SeekToTime(10);    // Seeking never goes back.
    // These packets are delivered although the playback is stopped, because a seek is running.
    EXPECT_EQ(ReadDuePackets(), (Ids{kTellActorName, kTellLongPlayerValue}));
    EXPECT_TRUE(replay.IsSeeking());
    AdvanceTime(2000);
    EXPECT_EQ(ReadDuePackets(), (Ids{kTellMapMove, kTellMapMove}));
    EXPECT_FALSE(replay.IsSeeking());
    EXPECT_TRUE(replay.IsStopped()) << "the playback stands again after the jump";
}

TEST_F(Replays, DamagedFilesAreRefusedOrEndEarly) {
    StartRecording();
    Record(PacketWriter(kTellServerTime).U32(1));
    Record(PacketWriter(kTellActorName).U32(7).FixedText("Ann", 24));
    ASSERT_TRUE(replay.Close());
    const auto whole = platform::ReadWholeFile("a.rrf").value();
    // Cuts the file at every seventh byte, starting with an empty file. ReadInfo and OpenFile must
    // agree on whether the rest can be used.
    for (std::size_t size = 0; size < whole.size(); size += 7) {
        platform::WriteWholeFile("b.rrf", std::span(whole).first(size));
        const bool tellsOfItself = replay.ReadInfo("b.rrf");
        EXPECT_EQ(replay.OpenFile("b.rrf"), tellsOfItself) << size;
        if (!tellsOfItself) continue;
        replay.SetMode(ReplayMode::kPlaying);
        replay.RewindPackets();
        // At least the last byte is missing in each of these files, so the second packet is never
        // complete and must not be returned.
        EXPECT_LT(ReadDuePackets().size(), 2u) << size;
    }
    // If the length of a packet doesn't fit its id, the stream ends there.
    auto bytes = whole;
    bytes[bytes.size() - 30] = 28;  // The length of the last packet.
    platform::WriteWholeFile("b.rrf", bytes);
    ASSERT_TRUE(replay.OpenFile("b.rrf"));
    replay.RewindPackets();
    EXPECT_EQ(ReadDuePackets(), Ids{kTellServerTime});
}

// When the disk is full, the rest of the recording is lost, but everything before that can be played.
TEST_F(Replays, RecordingStopsAtAWholePacketWhenTheDiskIsFull) {
    StartRecording();
    Record(PacketWriter(kTellServerTime).U32(1));
    struct rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    // By default, writing beyond the limit ends the process with this signal. When it is ignored,
    // the write just fails, as it does on a full disk.
    const auto signalBefore = std::signal(SIGXFSZ, SIG_IGN);
    // Only the soft limit is lowered. The hard limit stays as it was, so the old value can be set
    // again at the end.
    const struct rlimit full{4096, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    // Starts at 1 for the packet recorded above.
    std::size_t count = 1;
    while (replay.RecordPacket(PacketWriter(kTellActorName).U32(7).FixedText("Ann", 24).Get())) ++count;
    // This packet is shorter and might still fit, but it would leave a gap in the stream.
    EXPECT_FALSE(replay.RecordPacket(PacketWriter(kTellServerTime).U32(1).Get()))
        << "after a packet that couldn't be written, no other is written";
    EXPECT_TRUE(replay.IsDiskFull());
    // The limit still holds while the file is closed, so closing must succeed without more space.
    Play();
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, signalBefore);
    // Shows that the limit was reached only after many packets, not at the first one.
    EXPECT_GT(count, 20u);
    // The clock hasn't moved, so all packets have the time 0 and are due at once.
    EXPECT_EQ(ReadDuePackets().size(), count);
}

TEST_F(Replays, AreRecoveredAfterACrash) {
    CReplayFileList& list = GetReplayFileList();
    list.m_isNamedByUser = false;
    // Follows the same order as StartRecording of the fixture, but lets the list choose the file
    // name.
    const auto record = [&] {
        list.StartRecording({.charName = "Mira", .mapName = "meadow", .recordedAt = kMorning});
        replay.MarkPacketStart();
        replay.ResetClock();
        replay.SetMode(ReplayMode::kRecording);
        Record(PacketWriter(kTellServerTime).U32(1));
        AdvanceTime(3000);
        Record(PacketWriter(kTellActorName).U32(7).FixedText("Ann", 24));
    };
    const auto crash = [&] {
        record();
        // Ends the process without destructors or any closing of files, so the recording stays
        // unfinished on the disk.
        std::_Exit(1);
    };
    // The crash happens in a child process. This process has no recording open, but finds the file
    // that the child left behind.
    EXPECT_EXIT(crash(), testing::ExitedWithCode(1), "");
    // Looks like an unfinished recording but holds none. It must be deleted rather than recovered,
    // which is why the folder has a single file afterwards.
    platform::WriteWholeFile("Replay\\1.unfinished.1-1.tmp", "nothing of use");
    const std::vector<std::string> saved{"Replay\\VexholmeReplay_0001.rrf"};
    EXPECT_EQ(list.RecoverRecordings(), saved);
    EXPECT_EQ(platform::ListFolder("Replay\\*").size(), 1u);
    record();
    EXPECT_TRUE(list.RecoverRecordings().empty()) << "a recording that is still running isn't recovered";
    EXPECT_TRUE(list.EndRecording());
    ASSERT_TRUE(replay.OpenFile(saved[0]));
    EXPECT_EQ(replay.GetInfo().charName, "Mira");
    EXPECT_EQ(replay.GetInfo().length, 3000u);
    // Both packets and the length of 3000 ms are there, although the child never ended its
    // recording.
    EXPECT_EQ(replay.GetInfo().packetCount, 2u);
}

TEST_F(Replays, FileNamesAreUnique) {
    CReplayFileList& list = GetReplayFileList();
    // Returns early if no recording was started, so that the mode changes only when there is a
    // file to write.
    const auto record = [&] {
        const auto start = list.StartRecording({});
        if (start != CReplayFileList::Start::kStarted) return start;
        replay.MarkPacketStart();
        replay.SetMode(ReplayMode::kRecording);
        return start;
    };
    list.m_isNamedByUser = false;
    ASSERT_EQ(record(), CReplayFileList::Start::kStarted);
    // Another client has created the file first.
    platform::WriteWholeFile("Replay\\VexholmeReplay_0001.rrf", "theirs");
    ASSERT_TRUE(list.EndRecording());
    EXPECT_EQ(list.GetFile(), "Replay\\VexholmeReplay_0002.rrf");
    // The recording has already ended, so a second call has nothing to save and reports this.
    EXPECT_FALSE(list.EndRecording());

    list.m_isNamedByUser = true;
    // Both kinds of slashes become underscores. The name can't lead out of the folder of
    // recordings this way.
    list.SetTypedName("..\\a/b");
    ASSERT_EQ(record(), CReplayFileList::Start::kStarted);
    ASSERT_TRUE(list.EndRecording());
    EXPECT_EQ(list.GetFile(), "Replay\\.._a_b.rrf");
    EXPECT_EQ(record(), CReplayFileList::Start::kNameTaken);
    list.Scan();
    // The three files are the one written as "theirs", the second numbered one and the one with
    // the typed name.
    EXPECT_EQ(list.GetNames().size(), 3u);
    // An index beyond the end is accepted and still leads to a recording that can be opened, while
    // a negative one is refused.
    EXPECT_TRUE(list.Select(50) && list.OpenSelected());
    EXPECT_FALSE(list.Select(-1));
}

// Everything that a character has must be restored, and only once.
TEST_F(Replays, SessionIsRestored) {
    g_session.m_zeny = 1234;
    g_session.m_playerJob = kKnight;
    g_session.m_party.name = "Hares";
    g_session.m_party.members.Assign({{.accountId = 5, .name = "Ann", .mapName = "meadow"}});
    g_session.m_shortcuts.Set(37, {1, 28, 3});
    ItemInfo apple;
    apple.itemIndex = 3;
    apple.count = 12;
    apple.SetItemId(512);
    g_session.m_inventory.Assign({apple, apple});
    g_session.m_exchange.mine.Assign({apple});
    // Returns pointers, so the same list serves to fill the numbers and to check them later.
    const auto numbers = [] {  // One number from each of these parts of the session.
        return std::array{&g_session.m_appearance.head, &g_session.m_hp,
                          &g_session.m_homun.level,     &g_session.m_homun.order.x,
                          &g_session.m_mer.level,       &g_session.m_pet.level,
                          &g_session.m_servant.hp,      &g_session.m_memorialDungeon.queueNumber};
    };
    // Each place gets another number from 1 to 8, so two fields that are mixed up would be
    // noticed.
    for (int number = 1; int* const place : numbers()) *place = number++;
    // The apple is in the third place, behind two empty items. These must be kept, or it would
    // move to another place.
    g_session.m_equipment.worn.Assign({ItemInfo(), ItemInfo(), apple});
    std::vector<int> chunks(std::begin(kSessionChunks), std::end(kSessionChunks));
    chunks.push_back(kCharacterChunk);
    std::vector<std::vector<std::uint8_t>> states;
    for (const int chunk : chunks) states.push_back(WriteSessionChunk(chunk));
    ResetSession();
    // Reading everything twice shows that lists are replaced and not appended to. Otherwise the
    // inventory would have four items instead of two.
    for (int time = 0; time < 2; ++time) {
        for (std::size_t i = 0; i < chunks.size(); ++i) EXPECT_TRUE(ReadSessionChunk(chunks[i], states[i]));
    }
    EXPECT_EQ(g_session.m_zeny, 1234);
    EXPECT_EQ(g_session.m_playerJob, kKnight);
    EXPECT_EQ(g_session.m_party.name, "Hares");
    ASSERT_EQ(g_session.m_party.members.Count(), 1);
    EXPECT_EQ(g_session.m_party.members.begin()->mapName, "meadow");
    EXPECT_EQ(g_session.m_shortcuts[37], (ShortcutSlot{1, 28, 3}));
    ASSERT_EQ(g_session.m_inventory.Count(), 2);
    EXPECT_EQ(g_session.m_inventory.At(1)->itemName, "512");
    EXPECT_EQ(g_session.m_equipment.worn.At(2).count, 12);
    EXPECT_EQ(g_session.m_exchange.mine.CountOf(3), 12);
    for (int number = 1; const int* const place : numbers()) EXPECT_EQ(*place, number++);
    // Writing the restored session must give the same bytes again. This also covers the saved
    // fields that aren't compared above.
    for (std::size_t i = 0; i < chunks.size(); ++i) EXPECT_EQ(WriteSessionChunk(chunks[i]), states[i]);
    // A number that isn't a chunk of the session must be refused.
    EXPECT_FALSE(ReadSessionChunk(4, states[0]));
}
