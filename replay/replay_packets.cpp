// The packets of a recording follow each other without gaps: u32 number of the frame, u32 milliseconds since
// the beginning of the recording, u16 length, and the scrambled packet.
#include <algorithm>
#include <utility>

#include "core/byte_reader.h"
#include "core/byte_writer.h"
#include "replay/client_event.h"
#include "replay/replay_mgr.h"
#include "shell/connection.h"
#include "shell/packet_lengths.h"

namespace {

// The bytes before the packet: 4 for the frame, 4 for the time and 2 for the length. They stay
// unscrambled, so a reader can step from record to record without restoring any packet.
constexpr std::size_t kHeadSize = 10;
constexpr int kChatPackets[] = {kTellSaid,        kTellOwnLine,     kTellWhisper,
                                kTellSaidInParty, kTellSaidInGuild, kTellSaidWithName};
constexpr std::size_t kLargestFile = 0x7fffffff;

// The low byte comes first, so the bytes 0x34 0x12 give 0x1234. The packet needs at least two
// bytes and must be unscrambled.
int GetPacketId(std::span<const std::uint8_t> packet) { return packet[0] | packet[1] << 8; }

// Client events carry their own size in bytes 4 and 5, low byte first: 0x0c 0x01 means 268 bytes.
// For other packets `ReadPacketSize` gives the size.
bool HasValidSize(std::span<const std::uint8_t> packet) {
    if (GetPacketId(packet) != ClientEvent::kPacketId) return ReadPacketSize(packet) == packet.size();
    constexpr std::size_t kEventHead = 6;
    return packet.size() >= kEventHead &&
           static_cast<std::size_t>(packet[4] | packet[5] << 8) == packet.size();
}

}  // namespace

bool CReplayMgr::ShouldRecord(int packetId) const {
    if (packetId == ClientEvent::kPacketId) return true;
    if (!IsPacketRecorded(packetId)) return false;
    return HasOption(kReplayChat) || std::ranges::find(kChatPackets, packetId) == std::end(kChatPackets);
}

// Returns true only if the record was appended, so `m_packetIndex` counts just the packets that
// are in the file. The length limit is checked before writing, so the last record can still pass
// it.
bool CReplayMgr::RecordPacket(std::span<const std::uint8_t> packet, Stamp stamp) {
    if (packet.size() < 2 || packet.size() > CVexConnection::kMaxPacket || !m_output.IsOpen()) return false;
    if (m_position > kLargestFile || !ShouldRecord(GetPacketId(packet))) return false;
    ByteWriter record;
    if (stamp == kStamped)
        record.U32(m_frame).U32(GetRecordTime());
    else
        record.Skip(8);
    record.U16(packet.size()).Bytes(packet);
    // Works on the copy inside the record, which leaves the caller's packet as it is.
    Scramble(std::span(record.GetBytes()).subspan(kHeadSize));
    if (!Append(record.GetBytes())) return false;
    ++m_packetIndex;
    return true;
}

void CReplayMgr::RewindPackets() {
    constexpr int kPackets = 1;
    m_position = m_index[kPackets].offset;
    m_packetIndex = m_mapChangesFrom = 0;
}

// Returns false at the end of the packets.
bool CReplayMgr::ReadPacketRecord(std::size_t position, PacketRecord& record) const {
    if (position == 0) return false;  // The file has no packets.
    ByteReader in(m_bytes);
    in.Seek(position);
    in.Skip(4);
    record.time = in.U32();
    const std::size_t size = in.U16();
    record.packet = in.Bytes(size);
    record.end = in.Position();
    // The reader is checked only here, after the fields were filled. If this returns false,
    // callers must not use the record.
    return in.Ok() && size >= 2 && size <= CVexConnection::kMaxPacket;
}

bool CReplayMgr::IsSkippedMapChange(int packetId) const {
    const bool isMove = packetId == kTellMapMove || packetId == kTellServerMove ||
                        packetId == kTellZoneEnteredV1 || packetId == kTellZoneEnteredV2;
    return isMove && IsSkippingMapChanges();
}

// Copies the next due packet into `buffer` and restores it there. `m_bytes` has to stay scrambled
// because the same record can be read again. The result is empty if no packet is due.
std::span<const std::uint8_t> CReplayMgr::ReadPacket(std::span<std::uint8_t> buffer) {
    PacketRecord record;
    while (m_mode == ReplayMode::kPlaying && m_packetIndex < m_info.packetCount) {
        const bool isThere = ReadPacketRecord(m_position, record) && record.packet.size() <= buffer.size();
        // The packet isn't due yet. Position and index are unchanged, so the next call finds it
        // again.
        if (isThere && record.time > GetPlayTime()) break;
        std::span<std::uint8_t> packet;
        if (isThere) {
            std::ranges::copy(record.packet, buffer.begin());
            packet = buffer.first(record.packet.size());
            Scramble(packet);
        }
        if (!isThere || !HasValidSize(packet)) {
            // Lowering the count ends this loop in later calls too.
            m_info.packetCount = m_packetIndex;  // The rest of the file can't be trusted.
            break;
        }
        const bool isSkipped = IsSkippedMapChange(GetPacketId(packet));
        m_position = record.end;
        // An unstamped packet has time 0 and keeps the time of the packet before it.
        m_packetTime = std::max(m_packetTime, record.time);
        ++m_packetIndex;
        if (isSkipped) continue;
        m_isInPacket = true;
        return packet;
    }
    const bool isThere = m_mode == ReplayMode::kPlaying && !IsSeeking();
    // The flag is cleared only once the seek has arrived, because `&&` doesn't evaluate the
    // exchange before that.
    if (isThere && std::exchange(m_pausesThere, false)) m_mode = ReplayMode::kStopped;
    return {};
}

// Seeks forward only. It sets the target and looks ahead for map changes, while `ReadPacket` still
// moves through the packets itself.
void CReplayMgr::SeekToTime(std::uint32_t milliseconds) {
    if (milliseconds <= std::max(GetPlayTime(), m_seekTarget)) return;
    std::size_t position = m_position;
    PacketRecord record;
    for (std::uint32_t i = m_packetIndex; i < m_info.packetCount; ++i) {
        if (!ReadPacketRecord(position, record) || record.time >= milliseconds) break;
        // Bytes are scrambled in groups of four, so the id can't be restored alone.
        std::array<std::uint8_t, 4> start{};
        std::copy_n(record.packet.begin(), std::min(record.packet.size(), start.size()), start.begin());
        if (record.packet.size() >= start.size()) Scramble(start);
        const int id = GetPacketId(start);
        // The last map change before the target wins: with changes at packets 40 and 75, the
        // result is 75.
        if (id == kTellMapMove || id == kTellServerMove) m_mapChangesFrom = i;
        position = record.end;
    }
    m_seekTarget = std::min(milliseconds, m_info.length);
    if (!IsStopped()) return;
    m_pausesThere = true;
    m_mode = ReplayMode::kPlaying;
}
