// Why the server refused a skill.
#include "gamemode/game_mode.h"
#include "gamemode/items/item_news.h"
#include "gamemode/subjects.h"
#include "render/texts/msg_strings.h"
#include "session/chat_line_kind.h"
#include "session/options.h"
#include "session/session.h"
#include "session/skill_info.h"
#include "ui/chat.h"
#include "world/map/world.h"
#include "world/objects/player.h"

namespace {

// The four bytes before the reason: a number, or two.
struct Refusal {
    int skillId = 0;
    std::uint32_t value = 0;
    int reason = 0;
    int Lower() const { return static_cast<int>(value & 0xffff); }
    int Upper() const { return static_cast<int>(value >> 16); }
};

void Tell(const std::string& text) { GetChat().AddLine(text, kRefusalColor, kSkillFailureLine); }
void Tell(int message) {
    if (message != 0) Tell(MsgStr(message));
}

enum Message {
    kFailed = 285,
    kNotYet = 1460,
    kNeedsPieces = 1536,
    kNeedsItem = 1538,
    kNeedsSkill = 1559,
    kNeedsAnotherSkill = 1560,
    kNeedsMore = 1561,
    kNeedsSomething = 1562,
};

struct Text {
    int reason;
    int message;
};

// clang-format off
constexpr Text kReasons[] = {
    {1, 202},   {2, 203},   {3, 808},   {5, 233},   {6, 239},   {7, 246},   {8, 247},   {9, 580},   {11, 1396},
    {12, 1397}, {13, 1398}, {14, 1399}, {15, 1400}, {16, 1401}, {17, 1411}, {18, 1412}, {19, 1413}, {20, 1414},
    {21, 1415}, {22, 1416}, {23, 1417}, {24, 1425}, {25, 1864}, {26, 1427}, {27, 1428}, {28, 1929}, {29, 1932},
    {30, 1937}, {31, 1433}, {32, 1434}, {33, 1435}, {34, 1948}, {35, 1952}, {36, 1951}, {37, 1439}, {40, 1450},
    {43, 1453}, {50, 1462}, {51, 1474}, {52, 1475}, {53, 1476}, {54, 1477}, {57, 1519}, {60, 1522}, {79, 1748},
    {80, 1823}, {81, 1824}, {82, 1825}, {83, 1954},
};
// Of the first skill, which is many things that a beginner can't do yet
constexpr Text kBasics[] = {
    {0, 159}, {1, 160}, {2, 161}, {3, 162}, {4, 163}, {5, 164}, {6, 165}, {7, 383}, {8, 1304},
};
constexpr Text kSkills[] = {{27, 214}, {50, 205}, {52, 207}};
constexpr Text kSpellbooks[] = {{11, 1691}, {13, 1692}, {14, 1692}, {4, 1863}};
// clang-format on

int Find(std::span<const Text> texts, int reason) {
    const auto text = std::ranges::find(texts, reason, &Text::reason);
    return text == texts.end() ? 0 : text->message;
}

void TellUsual(CGameMode& mode, const Refusal& refusal) {
    constexpr int kBasicSkill = 1, kEmotions = 1, kAnySkill = 204;
    GetChat().ShowLines();
    if (refusal.skillId == kBasicSkill) {
        if (refusal.value == kEmotions) mode.m_acts.emotion.End();
        Tell(Find(kBasics, static_cast<int>(refusal.value)));
        return;
    }
    const int message = Find(kSkills, refusal.skillId);
    if (message != 0 || g_session.m_options.tellsSkillFailures) Tell(message != 0 ? message : kAnySkill);
}

void TellElements(const Refusal& refusal) {
    constexpr int kElements[] = {735, 736, 737, 738};
    if (refusal.skillId >= 2217 && refusal.skillId <= 2221) {
        for (const int effect : kElements) GetWorld()->GetPlayer()->AimEffects(effect, 0);
    }
    if (g_session.m_options.tellsSkillFailures) Tell(kFailed);
}

void TellReason(CGameMode& mode, const Refusal& refusal) {
    const int value = static_cast<int>(refusal.value);
    switch (refusal.reason) {
        case 0: TellUsual(mode, refusal); break;
        case 4:
            if (g_session.m_options.tellsSkillFailures)
                Tell(FormatMsg(kNotYet, GetSkillName(refusal.skillId)));
            break;
        case 10: TellElements(refusal); break;
        case 71: Tell(FormatMsg(kNeedsPieces, NameItem(refusal.Upper()), refusal.Lower())); break;
        case 72: Tell(FormatMsg(kNeedsItem, NameItem(refusal.Upper()))); break;
        case 73:
            Tell(value == 0 ? std::string(MsgStr(kNeedsAnotherSkill))
                            : FormatMsg(kNeedsSkill, GetSkillName(value)));
            break;
        case 74:
            Tell(value == 0 ? std::string(MsgStr(kNeedsSomething)) : FormatMsg(kNeedsMore, value));
            break;
        case 78: Tell(Find(kSpellbooks, value)); break;
        default: Tell(Find(kReasons, refusal.reason)); break;
    }
}

void OnSkillFailed(CGameMode& mode, ByteReader& in) {
    GetWorld()->GetPlayer()->m_motionFrozen = false;
    TakeBackPieces(mode);
    Refusal refusal;
    refusal.skillId = in.U16();
    refusal.value = in.U32();
    const bool hasWorked = in.U8() != 0;
    refusal.reason = in.U8();
    if (!hasWorked) TellReason(mode, refusal);
}

constexpr GamePacket kPackets[] = {{kTellSkillFailed, 10, OnSkillFailed}};

}  // namespace

constinit const GameSubject kSkillFailuresSubject{kPackets, {}, {}};
