// The chat bans that the player gave, in memory and in a file.
//
// "ProhibitionLog.gd", in the client folder: u32 count, then for each ban the length of the banned name with
// its zero and the name, the same for the name of who gave it, and five u32: target, its second id, minutes,
// date, time. Two clients may run at once, so each change is made to the file as it stands.
#include <algorithm>
#include <tuple>

#include "core/byte_reader.h"
#include "platform/clock.h"
#include "platform/files.h"
#include "session/chat_ban_record.h"
#include "session/neighbours.h"
#include "session/session.h"

namespace {

constexpr const char* kLogFile = "ProhibitionLog.gd";
constexpr const char* kBoxTitle = "메시지";
// Includes the closing zero, so a stored name has at most 31 bytes.
constexpr std::size_t kNameField = 32;

bool ReadName(ByteReader& in, std::string& name) {
    const std::uint32_t length = in.U32();
    // The length comes from the file. A greater one than AppendName ever writes means damage, and
    // reading stops there.
    if (length > kNameField) return false;
    name = in.FixedText(length);
    return in.Ok();
}

bool ReadRecord(ByteReader& in, ChatBanRecord& ban) {
    if (!ReadName(in, ban.m_targetName) || !ReadName(in, ban.m_ownName)) return false;
    ban.m_targetId = in.I32();
    ban.m_targetValue = in.I32();
    ban.m_minutes = in.U32();
    ban.m_date = in.I32();
    ban.m_time = in.I32();
    return in.Ok();
}

void Append(std::string& out, std::uint32_t value) {
    // Writes the lowest byte first: 258 becomes the bytes 2, 1, 0, 0.
    for (int shift = 0; shift < 32; shift += 8) out += static_cast<char>(value >> shift);
}

void AppendName(std::string& out, const std::string& name) {
    // Cuts the name so that ReadName accepts it again. A name of 40 bytes keeps 31, and the length
    // written is 32 with the zero. A greater length would make ReadLog drop this ban and all later
    // ones.
    const std::string kept = name.substr(0, kNameField - 1);
    Append(out, static_cast<std::uint32_t>(kept.size() + 1));
    out.append(kept.c_str(), kept.size() + 1);
}

// What is damaged is left out, with all that follows.
std::vector<ChatBanRecord> ReadLog() {
    std::vector<ChatBanRecord> bans;
    const auto bytes = platform::ReadWholeFile(kLogFile);
    // A missing or unreadable file counts as an empty log.
    if (!bytes) return bans;
    ByteReader in(*bytes);
    const std::uint32_t count = in.U32();
    // Reused for each record. ReadRecord sets all fields when it succeeds, and a record that was
    // read only in part isn't added.
    ChatBanRecord ban;
    while (bans.size() < count && ReadRecord(in, ban)) bans.push_back(ban);
    return bans;
}

void WriteLog(const std::vector<ChatBanRecord>& bans) {
    std::string out;
    Append(out, static_cast<std::uint32_t>(bans.size()));
    for (const ChatBanRecord& ban : bans) {
        AppendName(out, ban.m_targetName);
        AppendName(out, ban.m_ownName);
        // The order must match that in ReadRecord, because the file has no field names.
        for (const int value :
             {ban.m_targetId, ban.m_targetValue, static_cast<int>(ban.m_minutes), ban.m_date, ban.m_time}) {
            Append(out, static_cast<std::uint32_t>(value));
        }
    }
    platform::WriteWholeFile(kLogFile, out);
}

}  // namespace

void CSession::LoadChatBanLog() { m_chatBans = ReadLog(); }

void CSession::AddChatBan(int targetId, int minutes) {
    SessionGame& game = GetSessionGame();
    if (!game.FindActor(targetId)) return;
    const platform::LocalTime now = platform::Now();
    // The reference stays valid until m_chatBans grows or shrinks. Below, only the separate list
    // from the file changes.
    ChatBanRecord& ban = m_chatBans.emplace_back();
    ban.m_targetId = targetId;
    ban.m_targetValue = targetId;
    ban.m_minutes = static_cast<std::uint32_t>(minutes);
    ban.m_date = now.year << 16 | now.month << 8 | now.day;
    // Each part has its own bits, as minutes and seconds stay below 256: 13:05:09 gives 851968 +
    // 1280 + 9 = 853257.
    ban.m_time = now.hour << 16 | now.minute << 8 | now.second;
    ban.m_targetName = game.GetActorName(targetId);
    ban.m_ownName = GetCharName();
    // Reads the file anew instead of writing m_chatBans, which may lack bans that another client
    // has added since LoadChatBanLog.
    auto log = ReadLog();
    log.push_back(ban);
    WriteLog(log);
}

void CSession::RemoveChatBan(int targetId, int minutes) {
    const auto show = [](const char* text) { GetSessionWindows().ShowBox(text, kBoxTitle); };
    // Searches from the end, so the latest ban of this target is found.
    const auto found = std::find_if(m_chatBans.rbegin(), m_chatBans.rend(),
                                    [&](const ChatBanRecord& ban) { return ban.m_targetId == targetId; });
    if (found == m_chatBans.rend()) {
        show("채팅 로그 삭제 실패 : 채팅 금지를 준 기록이 없습니다.");
    } else if (found->m_minutes > static_cast<std::uint32_t>(minutes)) {
        show("채팅 로그 삭제 안함 : 마이너스 된 시간이 기존의 채팅 금지 시간보다 짧습니다.");
    } else {
        auto log = ReadLog();
        // The position in memory says nothing about the position in the file, so the entry is
        // found by target, length and time. If it is no longer there, the ban is still removed
        // from memory.
        const auto logged = std::ranges::find_if(log, [&](const ChatBanRecord& ban) {
            return std::tie(ban.m_targetId, ban.m_minutes, ban.m_date, ban.m_time) ==
                   std::tie(found->m_targetId, found->m_minutes, found->m_date, found->m_time);
        });
        if (logged != log.end()) log.erase(logged);
        WriteLog(log);
        // The base of a reverse iterator is one element further on, so next is needed to get the
        // ban itself. This must come after the search in the log, which still reads `found`.
        m_chatBans.erase(std::next(found).base());
        show("채팅 로그 삭제 성공");
    }
}

int CSession::CountChatBansByName(std::string_view name) const {
    // The log can hold bans given by other characters, so only those under the current character's
    // name count.
    return static_cast<int>(std::ranges::count_if(m_chatBans, [&](const ChatBanRecord& ban) {
        return ban.m_ownName == GetCharName() && ban.m_targetName == name;
    }));
}

int CSession::CountChatBansOfActor(int actorId) const {
    // -1 tells an actor that the game doesn't know from one without bans, which gives 0.
    if (!GetSessionGame().FindActor(actorId)) return -1;
    return static_cast<int>(std::ranges::count_if(m_chatBans, [&](const ChatBanRecord& ban) {
        return ban.m_ownName == GetCharName() && ban.m_targetValue == actorId;
    }));
}
