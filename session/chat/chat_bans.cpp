#include "session/chat/chat_bans.h"

#include <algorithm>
#include <tuple>

#include "core/byte_reader.h"
#include "core/byte_writer.h"
#include "platform/files.h"
#include "session/higher_layers.h"
#include "session/session.h"

namespace {

// The format of "ProhibitionLog.gd" in the client folder: u32 count, then for each ban:
// - the name of the banned player: u32 length including a final zero byte, then the characters and this byte
// - the name of the player who has given the ban, in the same format
// - five u32: the id of the banned player twice, the minutes, the date and the time (see `PackDate` and
//   `PackTime`)
// Two clients may run at the same time, so each change is applied to the current content of the file.
constexpr const char* kLogFile = "ProhibitionLog.gd";
constexpr std::size_t kNameField = 32;

std::uint32_t PackDate(const platform::LocalTime& time) {
    return static_cast<std::uint32_t>(time.year << 16 | time.month << 8 | time.day);
}
std::uint32_t PackTime(const platform::LocalTime& time) {
    return static_cast<std::uint32_t>(time.hour << 16 | time.minute << 8 | time.second);
}

platform::LocalTime UnpackTime(int date, int time) {
    platform::LocalTime unpacked;
    unpacked.year = date >> 16;
    unpacked.month = date >> 8 & 0xff;
    unpacked.day = date & 0xff;
    unpacked.hour = time >> 16;
    unpacked.minute = time >> 8 & 0xff;
    unpacked.second = time & 0xff;
    return unpacked;
}

bool ReadName(ByteReader& in, std::string& name) {
    const std::uint32_t length = in.U32();
    if (length > kNameField) return false;
    name = in.FixedText(length);
    return in.Ok();
}

bool ReadRecord(ByteReader& in, ChatBanRecord& ban) {
    if (!ReadName(in, ban.targetName) || !ReadName(in, ban.bannedBy)) return false;
    ban.targetId = in.I32();
    ban.targetValue = in.I32();
    ban.minutes = in.U32();
    const int date = in.I32(), time = in.I32();
    ban.givenAt = UnpackTime(date, time);
    return in.Ok();
}

void WriteName(ByteWriter& out, const std::string& name) {
    const std::string kept = name.substr(0, kNameField - 1);
    out.U32(kept.size() + 1).Text(kept);
}

// Stops at the first damaged ban.
std::vector<ChatBanRecord> ReadLog() {
    std::vector<ChatBanRecord> bans;
    const auto bytes = platform::ReadWholeFile(kLogFile);
    if (!bytes) return bans;
    ByteReader in(*bytes);
    const std::uint32_t count = in.U32();
    ChatBanRecord ban;
    while (bans.size() < count && ReadRecord(in, ban)) bans.push_back(ban);
    return bans;
}

void WriteLog(const std::vector<ChatBanRecord>& bans) {
    ByteWriter out;
    out.U32(bans.size());
    for (const ChatBanRecord& ban : bans) {
        WriteName(out, ban.targetName);
        WriteName(out, ban.bannedBy);
        out.U32(ban.targetId).U32(ban.targetValue).U32(ban.minutes);
        out.U32(PackDate(ban.givenAt)).U32(PackTime(ban.givenAt));
    }
    platform::WriteWholeFile(kLogFile, out.GetBytes());
}

}  // namespace

void ChatBans::Load() { m_bans = ReadLog(); }

void ChatBans::Add(int targetId, int minutes) {
    SessionGame& game = GetSessionGame();
    if (!game.IsActorInView(targetId)) return;
    ChatBanRecord& ban = m_bans.emplace_back();
    ban.targetId = targetId;
    ban.targetValue = targetId;
    ban.minutes = static_cast<std::uint32_t>(minutes);
    ban.givenAt = platform::Now();
    ban.targetName = game.GetActorName(targetId);
    ban.bannedBy = g_session.GetCharName();
    auto log = ReadLog();
    log.push_back(ban);
    WriteLog(log);
}

void ChatBans::RemoveLatestBan(int targetId, int minutes) {
    const auto show = [](const char* text) {
        GetSessionWindows().ShowMessageBox(text, SessionWindows::kBoxTitle);
    };
    const auto found = std::find_if(m_bans.rbegin(), m_bans.rend(),
                                    [&](const ChatBanRecord& ban) { return ban.targetId == targetId; });
    if (found == m_bans.rend()) {
        show("채팅 로그 삭제 실패 : 채팅 금지를 준 기록이 없습니다.");
    } else if (found->minutes > static_cast<std::uint32_t>(minutes)) {
        show("채팅 로그 삭제 안함 : 마이너스 된 시간이 기존의 채팅 금지 시간보다 짧습니다.");
    } else {
        auto log = ReadLog();
        const auto key = [](const ChatBanRecord& ban) {
            return std::tuple(ban.targetId, ban.minutes, PackDate(ban.givenAt), PackTime(ban.givenAt));
        };
        const auto logged = std::ranges::find(log, key(*found), key);
        if (logged != log.end()) log.erase(logged);
        WriteLog(log);
        m_bans.erase(std::next(found).base());
        show("채팅 로그 삭제 성공");
    }
}

int ChatBans::CountBansOf(int actorId) const {
    if (!GetSessionGame().IsActorInView(actorId)) return -1;
    return static_cast<int>(std::ranges::count_if(m_bans, [&](const ChatBanRecord& ban) {
        return ban.bannedBy == g_session.GetCharName() && ban.targetValue == actorId;
    }));
}
