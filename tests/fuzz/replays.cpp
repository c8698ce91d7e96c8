// Plays damaged recordings to their end, with all windows. `replays_fuzz 60` does this for 60 seconds.
#include <algorithm>
#include <map>
#include <memory>
#include <random>

#include "core/tagged_record.h"
#include "gamemode/handler_tables.h"
#include "gamemode/replay/replay.h"
#include "replay/client_event.h"
#include "replay/replay_file_list.h"
#include "replay/replay_mgr.h"
#include "replay/session_state.h"
#include "shell/connection.h"
#include "shell/packet_lengths.h"
#include "tests/fuzz/fuzzer.h"
#include "tests/support/game_screen.h"
#include "tests/support/random_packet.h"
#include "ui/drag_record.h"
#include "ui/recorded_windows.h"
#include "ui/window_types.h"
#include "windows/all_windows.h"

namespace {

std::unique_ptr<GameScreen> g_game;

// Each look at the game's clock moves it on, so a playback doesn't depend on the speed of the machine.
std::uint32_t g_time = 1000;
std::uint32_t GetRunningTime() { return g_time += 4; }

void OpenMap() {
    g_game.reset();
    g_game = std::make_unique<GameScreen>();
    RegisterAllWindows();
    platform::SetClockForTests(GetRunningTime);
}

void PlayRecording(const std::string& path) {
    constexpr int kFrames = 4;
    CReplayMgr& replay = GetReplayMgr();
    if (replay.OpenFile("data\\" + path)) {
        GetConnection()->SetBlocked(true);
        replay.SetMode(ReplayMode::kStopped);
        g_modeMgr.Leave();
        ReadSessionChunk(kCharacterChunk, replay.ReadChunk(kCharacterChunk));
        g_modeMgr.Enter(CModeMgr::kGame, "small.rsw");
        replay.SetMode(ReplayMode::kPlaying);
        replay.SeekToTime(replay.GetInfo().length);
        for (int i = 0; i < kFrames && g_game->Mode().IsLooping(); ++i) g_game->RunFrame();
        if (!g_game->Mode().IsLooping()) OpenMap();
        g_windowMgr.RemoveAllWindows();
        replay.SetMode(ReplayMode::kNormal);
    }
}

using Bytes = std::vector<std::uint8_t>;

// Returns a recording that begins with this state. Its date and time are 0, because such a recording isn't
// scrambled. So the fuzzer can set a single field to a dangerous value.
std::string WriteRecording(const std::map<int, Bytes>& chunks, const std::function<void()>& recordPackets) {
    CReplayMgr& replay = GetReplayMgr();
    replay.CreateFile("seed.rrf", {.charName = "Mira", .mapName = "small"});
    for (const auto& [chunk, bytes] : chunks) replay.WriteChunkBytes(chunk, bytes);
    replay.MarkPacketStart();
    replay.ResetClock();
    replay.SetMode(ReplayMode::kRecording);
    recordPackets();
    replay.SetMode(ReplayMode::kNormal);
    replay.Close();
    const auto bytes = platform::ReadWholeFile("seed.rrf").value();
    return {bytes.begin(), bytes.end()};
}

std::map<int, Bytes> WriteState() {
    std::map<int, Bytes> chunks{{kCharacterChunk, WriteSessionChunk(kCharacterChunk)},
                                {kWindowsChunk, GetReplayWindowChunks()}};
    for (const int chunk : kSessionChunks) chunks[chunk] = WriteSessionChunk(chunk);
    for (const int chunk : kWorldChunks) chunks[chunk] = WriteWorldChunk(g_game->Mode(), chunk);
    return chunks;
}

// Returns a recording in which the player meets another player and sees an item.
std::string MakeShortRecording() {
    GameScreen& game = *g_game;
    game.Receive(PacketWriter(kTellArrivingV6).U8(0).U32(8).Skip(55).Text("Ann"));
    game.Receive(PacketWriter(kTellItemLies).U32(9).U16(540).U8(1).U16(9).U16(9).U16(1).Skip(2));
    for (const int id : {kSayDialogWnd, kItemStoreWnd, kExchangeWnd, kChatRoomWnd})
        g_windowMgr.MakeWindow(id);
    return WriteRecording(WriteState(), [&game] {
        game.Receive(PacketWriter(kTellDialogueLine).U32(7).Text("Welcome"));
        g_windowMgr.GetWindow(kSayDialogWnd)->SaveButtonEventToReplay(kIdOk);
        game.Receive(PacketWriter(kTellActorName).U32(8).FixedText("Ann", 24));
    });
}

// Damages values in a list of tagged records, and in the lists that these contain. All sizes stay right.
Bytes DamageRecords(std::span<const std::uint8_t> list, std::mt19937& random) {
    ByteReader in(list);
    Bytes damaged;
    // No record has the tag 0, so a row of zeros is no list.
    for (auto record = ReadTaggedRecord(in); record && record->tag != 0; record = ReadTaggedRecord(in))
        AppendTaggedRecord(damaged, record->tag, DamageRecords(record->payload, random));
    if (damaged.size() == list.size()) return damaged;
    damaged.assign(list.begin(), list.end());
    if (random() % 8 == 0) DamageValues(damaged, random);
    return damaged;
}

// Makes recordings with all recorded windows, a press of each button in these, and each kind of packet for
// three actors. All sizes are right, so the recordings are played to their end.
class FullRecordings {
public:
    FullRecordings() {
        for (const int id : {0, 7}) g_game->AddActor(id, 1002, {12, 10});
        for (const int id : g_windowMgr.WindowIds()) {
            if ((g_windowMgr.FindRow(id)->traits & kIsRecorded) == 0) continue;
            if (const UIWindow* window = g_windowMgr.MakeWindow(id)) AddButtons(id, *window);
        }
        m_state = WriteState();
    }

    std::string Make(std::mt19937& random) const {
        std::map<int, Bytes> chunks;
        for (const auto& [chunk, bytes] : m_state) chunks[chunk] = DamageRecords(bytes, random);
        std::vector<std::pair<int, int>> packets;  // The ids of the packet and of the actor.
        for (const int id : GamePacketIds()) {
            for (const int actor : {GameScreen::kMe, 7, 0}) packets.emplace_back(id, actor);
        }
        std::ranges::shuffle(packets, random);
        return WriteRecording(chunks, [&] {
            for (std::size_t i = 0; i < packets.size(); ++i) {
                RecordPacket(packets[i].first, packets[i].second, random);
                RecordActions(m_buttons[i % m_buttons.size()], random);
            }
        });
    }

private:
    struct Button {
        int window, id;
    };

    void AddButtons(int windowId, const UIWindow& parent) {
        for (const auto& child : parent.Children()) {
            m_buttons.push_back({windowId, child->Id()});
            AddButtons(windowId, *child);
        }
    }

    static void RecordPacket(int id, int actor, std::mt19937& random) {
        // There is no map change, because the playback skips most of what happens before the last one.
        // `RecordActions` adds the client events.
        constexpr int kLeftOut[] = {kTellMapMove, kTellServerMove, kTellZoneEnteredV1, kTellZoneEnteredV2,
                                    ClientEvent::kPacketId};
        constexpr int kMaxExtraSize = 200;  // In bytes.
        if (!IsPacketRecorded(id) || std::ranges::find(kLeftOut, id) != std::end(kLeftOut)) return;
        const PacketLength& row = *FindPacketLength(id);
        const std::size_t size = row.length + (row.isVariable ? random() % kMaxExtraSize : 0);
        Bytes packet = MakeRandomPacket(id, size, actor, random);
        if (random() % 4 == 0) DamageValues(std::span(packet).subspan(row.isVariable ? 4 : 2), random);
        GetReplayMgr().RecordPacket(packet);
    }

    // Records the press of a button, and now and then an offer in a trade and a drop.
    static void RecordActions(const Button& button, std::mt19937& random) {
        const auto value = [&random] {
            return static_cast<int>(random() % 4 == 0 ? MakeDangerousNumber(random) : random() % 20);
        };
        ClientEvent press(ClientEvent::kButton);
        press.U32(button.window).U32(button.id).U32(value()).U32(value()).U32(value()).Record();
        if (random() % 4 != 0) return;
        ClientEvent(ClientEvent::kOffer).U32(MakeDangerousNumber(random)).Record();
        DragRecord drag;
        drag.source = DragSource{value()};
        drag.slot = value();
        drag.isEntry = random() % 2 == 0;
        drag.item.index = value();
        drag.item.count = value();
        const int windows[] = {button.window, kItemWnd, kShortCutWnd, -1};
        ClientEvent drop(ClientEvent::kDrop);
        drop.U32(windows[random() % std::size(windows)]).U32(value()).U32(value());
        drop.Bytes(PackDragRecord(drag)).Record();
    }

    std::map<int, Bytes> m_state;
    std::vector<Button> m_buttons;
};

std::vector<Format> Formats(TempClientFolder&) {
    OpenMap();
    const std::string recording = MakeShortRecording();
    return {{"rrf", {recording}, PlayRecording, [full = FullRecordings()](std::mt19937& random) {
                 return full.Make(random);
             }}};
}

}  // namespace

int main(int argc, char** argv) {
    const int result = Fuzz(Formats, argc, argv);
    g_game.reset();
    return result;
}
