#include "gamemode/chat/flood_control.h"

#include <algorithm>

#include "core/service.h"
#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "render/texts/word_filter.h"
#include "session/character/job_kind.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

constexpr std::size_t kTrackedLineCount = 11;
constexpr std::size_t kLongLine = 20;

void ReportFlood() {
    constexpr int kAmount = 10;
    if (IsAdminAid(g_session.m_accountId) || g_serverType == kInternationalServer) return;
    PacketWriter(kAskChangeManner).U32(g_session.m_accountId).U8(kHasFloodedChat).U16(kAmount).Send();
}

// Returns whether the lines are equal, apart from one or two characters that are missing or repeated at the
// end.
bool IsSimilarLine(const std::string& said, const std::string& line) {
    const std::size_t size = line.size();
    return said == line || said == line + line.substr(size - 2) || said == line + line.back() ||
           said == line.substr(0, size - 1) || said == line.substr(0, size - 2);
}

// The player has said the same line three times. The third such offence within 90 seconds is reported to the
// server.
void CountOffence(RecentChat& speech, std::uint32_t now) {
    constexpr std::uint32_t kSpan = 90000;
    speech.strikes.push_back(now);
    if (speech.strikes.size() > 3) speech.strikes.pop_front();
    if (speech.strikes.size() < 3 || now - speech.strikes.front() >= kSpan) return;
    ReportFlood();
    speech.strikes.clear();
}

// A super novice calls for help by saying a series of lines in public. Informs the server when the player has
// said them. Only two of the lines are checked.
void ReportChantIfComplete(const RecentChat& speech) {
    const CPlayer& player = *GetWorld()->GetPlayer();
    if (IsSuperNovice(g_session.GetMountedJob()) && player.m_state != kStateDead &&
        speech.publicLines[9].text == GetMsgStringRaw(kTextCallCourage) &&
        speech.publicLines[7].text == GetMsgStringRaw(kTextCallGuardian))
        PacketWriter(kAskChantDone).Send();
}

// Reports the player to the server for eleven lines in ten seconds, or for eleven lines in thirty seconds if
// they are long. Returns true if the eleven lines took less than ten seconds. The newest line then needs no
// further checks.
bool ReportIfTooFast(RecentChat& speech, std::uint32_t now) {
    constexpr std::uint32_t kShort = 10000, kLong = 30000;
    const std::uint32_t span = now - speech.publicLines.front().time;
    if (span == 0 || span >= kLong) return false;
    if (span >= kShort) {
        const bool areLong =
            std::all_of(speech.publicLines.begin(), speech.publicLines.end() - 1,
                        [](const RecentChat::Line& said) { return said.text.size() >= kLongLine; });
        if (!areLong) return false;
        Report("TOO FAST CHATTING!", Rgb(255, 0x96, 0x6e));
    }
    ReportFlood();
    speech.strikes.clear();
    return span < kShort;
}

}  // namespace

bool HasForbiddenWord(const std::string& line) {
    if (!g_wordFilter.HasForbiddenWord(line)) return false;
    Report(MsgStr(kTextForbiddenWordNotSent), kRefusalColor);
    return true;
}

bool RejectIfRepeated(RecentChat& speech, const std::string& line, bool mayRepeat) {
    constexpr int kThird = 2, kLenientService = kEuropeanService;
    speech.repeats = line == speech.lastLine ? speech.repeats + 1 : 0;
    const bool isLenient =
        mayRepeat || g_serverType == kInternationalServer || g_serviceType == kLenientService;
    if (!isLenient && speech.repeats >= kThird) {
        Report(MsgStr(kTextLineRepeated), kRefusalColor);
        return true;
    }
    speech.lastLine = line;
    return false;
}

void TrackPublicLine(RecentChat& speech, const std::string& line) {
    constexpr std::uint32_t kSpan = 30000;
    constexpr std::size_t kTooShort = 6;  // In bytes. Lines up to this size may be repeated.
    const std::uint32_t now = timeGetTime();
    auto& lines = speech.publicLines;
    lines.push_back({line, now});
    if (lines.size() > kTrackedLineCount) lines.pop_front();
    const auto countsAsRepeated = [&](const RecentChat::Line& said) {
        return line.size() > kTooShort && now - said.time < kSpan && now != lines.front().time &&
               IsSimilarLine(said.text, line);
    };
    int alike = 0;
    for (std::size_t i = 0; i < lines.size(); ++i) {
        if (i + 1 == kTrackedLineCount) {
            if (ReportIfTooFast(speech, now)) return;
            ReportChantIfComplete(speech);
        }
        if (countsAsRepeated(lines[i]) && ++alike == 3) return CountOffence(speech, now);
    }
}
