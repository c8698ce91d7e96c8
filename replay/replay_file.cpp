// The layout of a replay file:
// - 100 bytes of text, which tell a person who opens the file what it is
// - u32 magic; u16 year, u8 month, day, unused, hour, minute, second
// - 24 index entries of u16 type, u32 size, u32 offset. Entry 1 tells where the packets begin, entry 2 is the
//   header chunk, entry 23 (type 111) ends the index.
// - the chunks and then the packets, in the order in which they were written. All are scrambled.
#include <algorithm>
#include <cstring>

#include "core/byte_reader.h"
#include "core/byte_writer.h"
#include "core/service.h"
#include "core/tagged_record.h"
#include "replay/replay_mgr.h"

namespace {

constexpr char kTextHeader[] = "<< Vexholme Replay File Version 0.05 >>\r\n ※ Do not modify file! ";
constexpr std::size_t kTextSize = 100, kLineEnd = 95;
constexpr std::uint32_t kMagic = 0x56455805;
// The text takes 100 bytes, the magic, date and time take 12, and the 24 index entries take 10
// each: 100 + 12 + 240 = 352.
constexpr std::size_t kDataStart = 352;
constexpr std::uint16_t kIndexEnd = 111;
constexpr int kPackets = 1, kHeader = 2;
constexpr std::uint32_t kMaxRecordingLength =
    0x7fffffff;  // The maximum length of a recording, in milliseconds.

constexpr std::uint16_t kHeaderBegin = 950, kMagicCopy = 960, kCharName = 964, kMapName = 965, kLength = 970,
                        kPacketCount = 971, kOptions = 973;
constexpr std::size_t kCharNameSize = 64, kMapNameSize = 20;

// Ties a tag to the member that it stores. Writing and reading use the same tables, so both follow
// when a row is added.
struct NumberField {
    std::uint16_t tag;
    int ReplayInfo::* field;
};
constexpr NumberField kFirstNumbers[] = {
    {961, &ReplayInfo::serviceType},
    {962, &ReplayInfo::serverType},
    {963, &ReplayInfo::playerSex},
};
constexpr NumberField kLastNumbers[] = {
    {966, &ReplayInfo::mapType},
    {967, &ReplayInfo::x},
    {968, &ReplayInfo::y},
    {969, &ReplayInfo::direction},
};

std::uint32_t PackDate(const platform::LocalTime& time) {
    return static_cast<std::uint32_t>(time.year | time.month << 16 | time.day << 24);
}
// The lowest byte stays 0, because it is the unused byte before the hour. 10:20:30 becomes
// 0x1e140a00. `UnpackTime` has to use the same shifts.
std::uint32_t PackTime(const platform::LocalTime& time) {
    return static_cast<std::uint32_t>(time.hour << 8 | time.minute << 16 | time.second << 24);
}

platform::LocalTime UnpackTime(std::uint32_t date, std::uint32_t time) {
    const auto byte = [](std::uint32_t word, int shift) { return static_cast<int>(word >> shift & 0xff); };
    platform::LocalTime unpacked;
    unpacked.year = static_cast<int>(date & 0xffff);
    unpacked.month = byte(date, 16);
    unpacked.day = byte(date, 24);
    unpacked.hour = byte(time, 8);
    unpacked.minute = byte(time, 16);
    unpacked.second = byte(time, 24);
    return unpacked;
}

void AppendFixedText(std::vector<std::uint8_t>& list, std::uint16_t tag, std::string_view text,
                     std::size_t size) {
    AppendTaggedRecord(list, tag, ByteWriter().FixedText(text, size).GetBytes());
}

void ReadNumber(const TaggedRecord& record, std::span<const NumberField> fields, ReplayInfo& info) {
    const auto field = std::ranges::find(fields, record.tag, &NumberField::tag);
    if (field != fields.end()) record.To(info.*field->field);
}

}  // namespace

CReplayMgr& GetReplayMgr() {
    static CReplayMgr manager;
    return manager;
}

void CReplayMgr::SetRecordOptions(std::span<const std::uint8_t> options) {
    std::copy_n(options.begin(), std::min(options.size(), m_recordOptions.size()), m_recordOptions.begin());
}

bool CReplayMgr::HasOption(int option) const {
    const ReplayOptions& options = IsInPlayback() ? m_fileOptions : m_recordOptions;
    // A negative option becomes a huge index here, so the one comparison below rejects it too.
    const auto index = static_cast<std::size_t>(option);
    return index < options.size() && options[index] != 0;
}

bool CReplayMgr::IsForThisServer() const {
    constexpr int kPlaysAll = 2;
    return g_serverType == kPlaysAll || g_serverType == m_info.serverType;
}

// Call `Close` first, because it writes the header of a running recording from the members that
// are cleared here. The mode, the speed and the clock stay as they are.
void CReplayMgr::ForgetFile() {
    m_fileOptions = AllOptions();
    m_bytes.clear();
    m_bytes.shrink_to_fit();
    m_info = {};
    m_date = m_time = 0;
    m_index = {};
    m_position = 0;
    m_packetIndex = m_mapChangesFrom = m_seekTarget = 0;
    m_pausesThere = m_isLoading = m_isDiskFull = false;
}

// ---- Writing

bool CReplayMgr::CreateFile(std::string_view name, const ReplayInfo& info) {
    Close();
    ForgetFile();
    if (!m_output.Create(name)) return false;
    m_info = info;
    // Scrambling uses these two values, so they must be set before the first chunk and stay the
    // same until the file is closed.
    m_date = PackDate(info.recordedAt);
    m_time = PackTime(info.recordedAt);
    m_info.length = m_info.packetCount = 0;
    m_fileOptions = m_recordOptions;
    m_position = kDataStart;
    // Leaves room for the text and the index, which `WriteHeader` fills in once the positions of
    // the chunks are known.
    return m_output.Seek(kDataStart);
}

// If the disk is full, this truncates the file after the last complete record.
bool CReplayMgr::Append(std::vector<std::uint8_t>& bytes) {
    // After one failed write nothing more is appended, even if a smaller record would still fit.
    // Otherwise a record would be missing in the middle.
    if (m_isDiskFull) return false;
    m_isDiskFull = !m_output.Write(bytes.data(), bytes.size());
    if (m_isDiskFull)
        m_output.Truncate(static_cast<std::int64_t>(m_position));
    else
        m_position += bytes.size();
    return !m_isDiskFull;
}

bool CReplayMgr::WriteChunkBytes(int type, std::vector<std::uint8_t> bytes) {
    if (type <= kPackets || type >= kChunkTypes - 1 || bytes.empty() || !m_output.IsOpen()) return false;
    m_index[type] = {static_cast<std::uint16_t>(type), static_cast<std::uint32_t>(bytes.size()),
                     static_cast<std::uint32_t>(m_position)};
    Scramble(bytes);
    return Append(bytes);
}

// Writes a first version of the header, so that the recording can be read even if the program crashes.
// `Close` writes the final one.
bool CReplayMgr::MarkPacketStart() {
    // This goes through `Append`, so it reserves the space that `WriteHeader` overwrites here and
    // again in `Close`. A failed write shows in `m_isDiskFull`.
    WriteChunkBytes(kHeader, BuildHeaderChunk());
    m_index[kPackets] = {kPackets, 0, static_cast<std::uint32_t>(m_position)};
    return !m_isDiskFull && WriteHeader() && m_output.Seek(static_cast<std::int64_t>(m_position));
}

// Each call for a recording must give the same size, because `WriteHeader` writes the chunk again
// in place and the packets begin right behind it. That is why the names are stored with fixed
// sizes of 64 and 20 bytes.
std::vector<std::uint8_t> CReplayMgr::BuildHeaderChunk() const {
    std::vector<std::uint8_t> list;
    AppendTaggedRecord(list, kHeaderBegin);
    for (const NumberField& number : kFirstNumbers) AppendTaggedValue(list, number.tag, m_info.*number.field);
    AppendFixedText(list, kCharName, m_info.charName, kCharNameSize);
    AppendFixedText(list, kMapName, m_info.mapName, kMapNameSize);
    for (const NumberField& number : kLastNumbers) AppendTaggedValue(list, number.tag, m_info.*number.field);
    AppendTaggedValue(list, kLength, m_info.length);
    AppendTaggedValue(list, kPacketCount, m_info.packetCount);
    constexpr std::uint16_t kWritePosition = 972;
    AppendTaggedValue(list, kWritePosition, static_cast<std::uint32_t>(m_position));
    AppendTaggedValue(list, kOptions, m_fileOptions);
    AppendTaggedValue(list, kMagicCopy, kMagic);
    AppendTaggedRecord(list, kHeaderBegin + 1);
    return list;
}

bool CReplayMgr::WriteHeader() {
    ByteWriter out;
    out.FixedText(kTextHeader, kLineEnd).FixedText("\r\n", kTextSize - kLineEnd);
    out.U32(kMagic).U32(m_date).U32(m_time);
    // Type 111 is above the range of chunk types, which makes `ReadIndex` stop here. Entries of
    // absent chunks are written as zeros.
    m_index.back() = {kIndexEnd, 0, 0};
    for (const ChunkEntry& entry : m_index) out.U16(entry.type).U32(entry.size).U32(entry.offset);
    const std::vector<std::uint8_t>& start = out.GetBytes();
    std::vector<std::uint8_t> header = BuildHeaderChunk();
    Scramble(header);
    return m_output.Seek(0) && m_output.Write(start.data(), start.size()) &&
           m_output.Seek(m_index[kHeader].offset) && m_output.Write(header.data(), header.size());
}

// Also writes the length of a recording into its header, so no caller has to do that.
bool CReplayMgr::Close() {
    bool isWritten = true;
    if (m_output.IsOpen()) {
        m_info.length = std::min(GetRecordTime(), kMaxRecordingLength);
        m_info.packetCount = m_packetIndex;
        isWritten = WriteHeader();
        // The file is closed first in this expression, so that it is closed even if writing the
        // header has failed.
        isWritten = m_output.Close() && isWritten;
    }
    m_bytes.clear();
    return isWritten;
}

// ---- Reading

bool CReplayMgr::OpenFile(std::string_view name) {
    Close();
    ForgetFile();
    auto bytes = platform::ReadWholeFile(name);
    if (!bytes) return false;
    m_bytes = std::move(*bytes);
    // `ReadIndex` has to come first: it finds the header chunk and sets the date and time with
    // which `ReadChunk` restores it.
    if (ReadIndex(m_bytes, m_bytes.size()) && ReadHeaderChunk(ReadChunk(kHeader))) return true;
    ForgetFile();
    return false;
}

// Reads the first 352 bytes and then the header chunk alone. `m_bytes` stays empty, so `IsOpen`
// returns false and `ReadChunk` returns nothing afterwards. Use `GetInfo` only if this has
// succeeded.
bool CReplayMgr::ReadInfo(std::string_view name) {
    Close();
    ForgetFile();
    platform::InputFile file;
    std::vector<std::uint8_t> bytes(kDataStart);
    const auto read = [&](std::uint32_t offset) {
        return file.Read(offset, bytes.data(), static_cast<std::uint32_t>(bytes.size()));
    };
    if (!file.Open(name) || !read(0) || !ReadIndex(bytes, file.Size())) return false;
    // `read` fills the vector at its current size. `ReadIndex` has checked that the chunk lies
    // within the file, so a wrong entry can't demand more memory than that.
    bytes.resize(m_index[kHeader].size);
    if (!read(m_index[kHeader].offset)) return false;
    Scramble(bytes);
    return ReadHeaderChunk(bytes);
}

// Walks through the packets until one can't be read, counting them and looking for the latest
// time. If the header still has length 0, packets at 100, 250 and 250 ms before a broken one give
// a count of 3 and a length of 250.
bool CReplayMgr::SaveReadablePart(std::string_view name) {
    RewindPackets();
    for (PacketRecord record; ReadPacketRecord(m_position, record); ++m_packetIndex) {
        m_info.length = std::min(std::max(m_info.length, record.time), kMaxRecordingLength);
        m_position = record.end;
    }
    m_info.packetCount = m_packetIndex;
    // The packets are copied in their scrambled form. They stay readable because `WriteHeader`
    // stores the same date and time again.
    const bool isWritten =
        m_output.Create(name) && m_output.Write(m_bytes.data(), m_position) && WriteHeader();
    // This closes only the output. `CReplayMgr::Close` would replace the length found above by the
    // time on the recording clock.
    return m_output.Close() && isWritten;
}

bool CReplayMgr::ReadIndex(std::span<const std::uint8_t> start, std::size_t fileSize) {
    ByteReader in(start);
    in.Skip(kTextSize);
    if (in.U32() != kMagic) return false;
    m_date = in.U32();
    m_time = in.U32();
    m_info.recordedAt = UnpackTime(m_date, m_time);
    for (int i = 0; i < kChunkTypes; ++i) {
        // The braces guarantee that the three reads happen from left to right. The arguments of a
        // function call have no such order.
        const ChunkEntry entry{in.U16(), in.U32(), in.U32()};
        if (entry.type >= kChunkTypes) break;
        // Subtracting avoids a sum that could overflow. In a file of 1000 bytes, offset 900 with
        // size 200 fails, because 200 > 100. `ReadChunk` relies on this check when it takes its
        // part of `m_bytes`.
        if (entry.offset > fileSize || entry.size > fileSize - entry.offset) return false;
        m_index[entry.type] = entry;
    }
    return in.Ok();
}

// Returns a restored copy. `m_bytes` itself stays scrambled, so a chunk can be read more than
// once.
std::vector<std::uint8_t> CReplayMgr::ReadChunk(int type) const {
    if (type <= kPackets || type >= kChunkTypes) return {};
    const ChunkEntry& entry = m_index[type];
    if (entry.offset == 0 || m_bytes.empty()) return {};
    const auto chunk = std::span(m_bytes).subspan(entry.offset, entry.size);
    std::vector<std::uint8_t> bytes(chunk.begin(), chunk.end());
    Scramble(bytes);
    return bytes;
}

bool CReplayMgr::ReadHeaderChunk(std::span<const std::uint8_t> bytes) {
    // Starts with the right value, so a header without this tag is accepted and only a different
    // value is refused.
    std::uint32_t magic = kMagic;
    const int end = ReadTaggedList(bytes, kHeaderBegin, [&](const TaggedRecord& record) {
        ByteReader in(record.payload);
        switch (record.tag) {
            case kMagicCopy: record.To(magic); break;
            case kCharName: m_info.charName = in.FixedText(std::min(in.BytesLeft(), kCharNameSize)); break;
            case kMapName: m_info.mapName = in.FixedText(std::min(in.BytesLeft(), kMapNameSize)); break;
            case kLength: record.To(m_info.length); break;
            case kPacketCount: record.To(m_info.packetCount); break;
            case kOptions: record.To(m_fileOptions); break;
            default: ReadNumber(record, kFirstNumbers, m_info); ReadNumber(record, kLastNumbers, m_info);
        }
    });
    return end >= 0 && magic == kMagic && m_info.length <= kMaxRecordingLength;
}

// Scrambles bytes, and restores them when called again. If the size is no multiple of four, the last bytes
// stay as they are.
void CReplayMgr::Scramble(std::span<std::uint8_t> bytes) const {
    const std::uint32_t addend = m_date >> 7, factor = m_time >> 3;
    for (std::uint32_t i = 0; i < bytes.size() / 4; ++i) {
        std::uint8_t* const at = bytes.data() + std::size_t{4} * i;
        std::uint32_t word = 0;
        std::memcpy(&word, at, sizeof word);
        // The value depends on the word's place in the span, so a chunk has to be restored from
        // its beginning. With addend 5 and factor 3, the first word is combined with (0 + 1 + 5) *
        // 3 = 18 and the second with 21. Of 10 bytes, the last 2 don't change.
        word ^= (i + 1 + addend) * factor;
        std::memcpy(at, &word, sizeof word);
    }
}
