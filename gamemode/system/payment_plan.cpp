// How long the account may still play and by which plan, and the current rates for experience, drops and
// penalties.
#include <array>

#include "core/service.h"
#include "core/text_utils.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/requests.h"
#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "session/session.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"

namespace {

// Shared by the notice about play time and the chat lines about rates.
constexpr TextColor kNoticeColor = Rgb(255, 0xb0, 0x62);

// A plan can be limited by a date, by an amount of play time, or by both. The functions below tell
// the cases apart by IsRunning and `left > 0`.
struct PaymentPlan {
    int code;
    std::int64_t end;  // In seconds since 1970.
    int left;          // In seconds.
    // Compares with the clock of this computer at each call. In the very second of `end`, the plan
    // no longer runs.
    bool IsRunning() const { return platform::SecondsSince1970() < end; }
};

// Players of the Korean and the Indonesian edition read these texts. Only the Korean edition can show the
// Korean ones.
const char* ChooseLanguage(const char* korean, const char* english) {
    return CanShowKorean() ? korean : english;
}

// Splits the seconds into hours, minutes and seconds: 3725 gives 1, 2 and 5. Hours aren't reduced
// to days, so they can exceed 24.
std::string GetTimeLeft(const PaymentPlan& plan) {
    return FormatString(ChooseLanguage("남은시간 : %d 시간 %d 분 %d 초", "time left: %d h %d min %d s"),
                        plan.left / 3600, plan.left % 3600 / 60, plan.left % 60);
}

// The day is that of the local time zone.
std::string GetEndDay(const PaymentPlan& plan) {
    const platform::LocalTime end = platform::ToLocalTime(plan.end);
    return FormatString(ChooseLanguage("종료일시 : %04d/%02d/%02d ", "ends %04d/%02d/%02d"), end.year,
                        end.month, end.day);
}

// Each bit of `plan.code` stands for a part of the plan.
std::string DescribePackages(const PaymentPlan& plan) {
    const struct {
        int flag;
        const char* text;
    } kPlaces[] = {{0x20, ChooseLanguage("(PC방-실버) ", "(net cafe, silver) ")},
                   {0x40, ChooseLanguage("(PC방-골드) ", "(net cafe, gold) ")},
                   {0x80, ChooseLanguage("(PC방-스페셜) ", "(net cafe, special) ")}},
      kExtras[] = {{2, " + Exp UP"}, {4, " + Item UP"}, {8, " + Death Down"}};
    // `kPremium` decides whether there is anything to say beyond the place. `kAdvanced` replaces
    // the list of extras.
    constexpr int kPremium = 1, kAdvanced = 0x10;
    std::string text;
    // These names come first and don't depend on the premium bit. If several bits are set, the
    // names follow each other.
    for (const auto& [flag, name] : kPlaces) {
        if ((plan.code & flag) != 0) text += name;
    }
    // Without a place the text is still empty here, and OnPlan then shows nothing.
    if ((plan.code & kPremium) == 0) return text;
    text += ChooseLanguage("프리미엄 정액 요금제", "Premium flat rate");
    // Returns before the extras, the end and the time left, so none of these appear with the
    // advanced package.
    if ((plan.code & kAdvanced) != 0) return text + " + Advanced Package";
    for (const auto& [flag, name] : kExtras) {
        if ((plan.code & flag) != 0) text += name;
    }
    // With an end in the future, the parentheses hold the day and, if there is some, the time
    // left. Otherwise they hold only the time left, or are omitted.
    if (plan.IsRunning())
        return text + " (" + GetEndDay(plan) + (plan.left > 0 ? ", " + GetTimeLeft(plan) : "") + ")";
    return plan.left > 0 ? text + " (" + GetTimeLeft(plan) + ")" : text;
}

// Both limits mean a mixed rate, only an end a flat rate, only time left an hourly one, and
// neither free play. The mixed case has to be checked first, because the flat one tests the end
// alone.
std::string DescribePersonalPlan(const PaymentPlan& plan) {
    if (plan.IsRunning() && plan.left > 0)
        return ChooseLanguage("귀하는 혼합요금제 사용자 입니다.", "You play at a mixed rate.") +
               (" (" + GetEndDay(plan)) + ", " + GetTimeLeft(plan) + ")";
    if (plan.IsRunning()) {
        const platform::LocalTime end = platform::ToLocalTime(plan.end);
        return FormatString(
            ChooseLanguage("귀하는 정액요금제 사용자 입니다. (종료일시 : %04d 년 %02d 월 %02d 일 %02d 시 "
                           "%02d 분 %02d 초)",
                           "You play at a flat rate. (ends %04d/%02d/%02d %02d:%02d:%02d)"),
            end.year, end.month, end.day, end.hour, end.minute, end.second);
    }
    if (plan.left <= 0) return ChooseLanguage("귀하는 무료요금제 사용자 입니다.", "You play for free.");
    // The inner parentheses matter: two plain C strings can't be added, so " (" must first be
    // joined with a std::string.
    return ChooseLanguage("귀하는 정량요금제 사용자 입니다.", "You pay by the hour.") +
           (" (" + GetTimeLeft(plan)) + ")";
}

// Chooses the wording by the plan's code. A code that matches nothing gives the text that the
// request failed, so the result is empty only for some packages.
std::string Describe(const PaymentPlan& plan) {
    enum { kPersonal = 100, kNetCafe = 1000, kTrial = 10000, kPackages = 0x8000 };
    // Compares everything above the low byte, whose bits are the parts of the package. 0x8023
    // passes and means silver, premium and the experience extra.
    if ((plan.code & ~0xff) == kPackages) return DescribePackages(plan);
    switch (plan.code) {
        case kPersonal: return DescribePersonalPlan(plan);
        case kNetCafe:
            return ChooseLanguage("PC방의 요금제 정보는 요청할 수 없습니다.",
                                  "The plan of a net cafe can't be asked for.");
        case kTrial:
            return ChooseLanguage("귀하는 쿼린 2시간 무료요금제 사용자 입니다.",
                                  "You play on the free trial of two hours.");
        default: return ChooseLanguage("과금정보 요청에 실패 했습니다.", "The plan couldn't be asked for.");
    }
}

// The Chinese edition only shows the remaining days, or the remaining hours, minutes and seconds.
std::string DescribeInNumbers(const PaymentPlan& plan) {
    constexpr int kDay = 86400;
    // Here `end` is divided as a length of time, not turned into a date. A day that has begun
    // counts in full: 90000 seconds give 1 + 1 = 2 days.
    if (plan.code == 1) return FormatMsg(kTextPaidDaysLeft, static_cast<int>(plan.end / kDay + 1));
    if (plan.code == 2)
        return FormatMsg(kTextPlayTimeLeft, plan.left / 3600, plan.left % 3600 / 60, plan.left % 60);
    // Other codes give an empty text, which OnPlan doesn't report.
    return {};
}

// Only these services show the plan. For others, OnPlan still reads the packet and drops the text.
bool IsPlanShown() {
    return g_serviceType == kKoreanService || g_serviceType == kChineseService ||
           g_serviceType == kIndonesianService;
}

// The fields must be read in this order. `end` arrives with 32 bits and is widened.
void OnPlan(CGameMode&, ByteReader& in) {
    PaymentPlan plan{};
    plan.code = in.I32();
    plan.end = in.I32();
    plan.left = in.I32();
    const std::string text = g_serviceType == kChineseService ? DescribeInNumbers(plan) : Describe(plan);
    if (IsPlanShown() && !text.empty()) Report(text, kWhite);
}

// Each of the two services has its own wording, and with another one the text stays empty and no
// line is added.
void OnPlayTimeLeft(CGameMode&, ByteReader& in) {
    const int kind = in.I32(), seconds = in.I32();
    std::string text;
    // Only whole minutes are told, so 119 seconds count as 1.
    if (g_serviceType == kIndonesianService)
        text = FormatString("Sisa waktu voucher kamu adalah %d menit.", seconds / 60);
    if (g_serviceType == kKoreanService) {
        const char* plan = kind == 100   ? "개인 정액제"
                           : kind == 200 ? "개인 정량제"
                           : kind == 300 ? "PC방 정량제"
                                         : nullptr;
        // An unknown kind has no name, and the line is left out rather than shown without one.
        if (plan != nullptr)
            text = FormatString("%s 시간이 %d분 %d초 남았습니다.", plan, seconds / 60, seconds % 60);
    }
    if (!text.empty()) GetChat().AddLine(text, kWhite);
}

// The first number can be a marker instead of an amount: for the Vietnamese service, -50 and -100
// select another text.
void OnPlayTime(CGameMode& mode, ByteReader& in) {
    constexpr int kDaysLeft = -50, kTimeLeft = -100;
    const int first = in.I32(), second = in.I32(), third = in.I32();
    TextId id = kTextAccountBonus;
    if (g_serviceType == kVietnameseService && first == kDaysLeft) id = kTextPaidDaysLeft;
    // The Portuguese service gets this text whatever the first number is; the marker is only
    // tested for the Vietnamese one.
    if ((g_serviceType == kVietnameseService && first == kTimeLeft) || g_serviceType == kPortugueseService)
        id = kTextPlayTimeLeft;
    const std::string text = FormatMsg(id, first, second, third);
    if (text.empty()) return;
    mode.m_notice.Show(text, kNoticeColor);
    // The notice is shown for each service, the additional chat line only for the Korean one.
    if (g_serviceType == kKoreanService) GetChat().AddLine(text, kNoticeColor);
}

// --- Rates, in percent

struct Rates {
    int experience = 0, penalty = 0, drop = 0;
};
Rates ReadRates(ByteReader& in) {
    // The packet has the penalty before the drops, while the lines for the player show it last.
    // Named variables, initialized in turn, fix the order of the reads.
    const int experience = in.I16(), penalty = in.I16(), drop = in.I16();
    return {experience, penalty, drop};
}

void OnRates(CGameMode& mode, ByteReader& in) {
    // One byte for the source and three rates of two bytes each: 1 + 3 * 2 = 7.
    constexpr std::size_t kRecordSize = 7;
    const Rates total = ReadRates(in);
    // The totals alone aren't shown. At least one complete record must follow them.
    if (in.BytesLeft() < kRecordSize) return;
    // A source that the packet doesn't mention keeps its zeros and is still printed.
    std::array<Rates, 4> sources{};  // The third element contains the rates of the server.
    // Stops at an incomplete record, so the reads below stay within the packet.
    while (in.BytesLeft() >= kRecordSize) {
        const std::size_t source = in.U8();
        const Rates rates = ReadRates(in);
        // Records of unknown sources are read, to get past them, but not kept. If a source occurs
        // twice, the later record counts.
        if (source < sources.size()) sources[source] = rates;
    }
    // Pointers to members let a single loop build the three lines, each from the same rate of the
    // total and of the four sources.
    constexpr struct {
        TextId text;
        int Rates::* rate;
    } kLines[] = {{kTextRateOfExperience, &Rates::experience},
                  {kTextRateOfDrops, &Rates::drop},
                  {kTextRateOfPenalty, &Rates::penalty}};
    std::vector<std::string> lines;
    for (const auto& [text, rate] : kLines) {
        // The arguments are in the order that the text expects, not in that of the array: the
        // sources 0, 3, 1, then the server's name and its source 2.
        lines.push_back(MsgStr(text) + FormatMsg(kTextRateSources, total.*rate, sources[0].*rate,
                                                 sources[3].*rate, sources[1].*rate, g_session.m_serverName,
                                                 sources[2].*rate));
    }
    mode.m_notice.Show(lines, kGoldColor);
    // A line of 40 equals signs frames the rates in the chat. The notice gets the lines without
    // it.
    const std::string rule(40, '=');
    GetChat().AddLine(rule, kNoticeColor);
    for (const std::string& line : lines) GetChat().AddLine(line, kNoticeColor);
    GetChat().AddLine(rule, kNoticeColor);
}

// clang-format off
constexpr GamePacket kPaymentPlanPackets[] = {
    {kTellPlan,         OnPlan},
    {kTellPlayTimeLeft, OnPlayTimeLeft},
    {kTellPlayTime,     OnPlayTime},
    {kTellRates,        OnRates},
};
// The request has no fields, so a general function sends it.
constexpr GameMessage kPaymentPlanMessages[] = {On<kModeRequestPaymentPlan, SendEmptyPacket<kAskPlan>>};
// clang-format on

}  // namespace

// The last list is empty, because no chat command belongs to this subject.
constinit const GameHandlers kPaymentPlanHandlers{kPaymentPlanPackets, kPaymentPlanMessages, {}};
