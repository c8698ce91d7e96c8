// The messages for skills that the server has refused.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/items/item_notices.h"
#include "render/texts/coded_texts.h"
#include "render/texts/msg_strings.h"
#include "session/chat/chat_line_kind.h"
#include "session/options.h"
#include "session/session.h"
#include "session/skills/skill_ids.h"
#include "session/skills/skill_info.h"
#include "shell/packet_values.h"
#include "ui/chat.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

// `value` contains one number or two, depending on the reason.
struct Refusal {
    int skillId = 0;
    // Its meaning depends on `reason`: a refused action, a skill, an amount, or an item in the
    // high half with a number in the low half.
    std::uint32_t value = 0;
    int reason = 0;
    // For example, 0x02bc0005 has the low word 5 and the high word 700.
    int GetLowWord() const { return static_cast<int>(value & 0xffff); }
    // The shift is unsigned, so the result is from 0 to 65535 and never negative.
    int GetHighWord() const { return static_cast<int>(value >> 16); }
};

void ReportSkillFailure(const std::string& text) { Report(text, kRefusalColor, kSkillFailureLine); }
// Skips kNoText, so callers can pass on the result of a table lookup without a check of their own.
void ReportSkillFailure(TextId text) {
    if (text != kNoText) ReportSkillFailure(MsgStr(text));
}

// clang-format off
constexpr CodedText kReasonTexts[] = {
    {kSkillNeedsSp, kTextNotEnoughSp},
    {2, kTextSkillRefusal2}, {3, kTextSkillRefusal3}, {5, kTextSkillRefusal5},
    {6, kTextSkillRefusal6}, {7, 8, kTextSkillRefusal7}, {9, kTextSkillRefusal9},
    {11, 16, kTextSkillRefusal11}, {17, 23, kTextSkillRefusal17}, {24, kTextSkillRefusal24},
    {25, kTextSkillRefusal25}, {26, 27, kTextSkillRefusal26}, {28, kTextSkillRefusal28},
    {29, kTextSkillRefusal29}, {30, kTextSkillRefusal30}, {31, 33, kTextSkillRefusal31},
    {34, kTextSkillRefusal34}, {35, kTextSkillRefusal35}, {36, kTextSkillRefusal36}, {37, kTextSkillRefusal37},
    {40, kTextSkillRefusal40}, {43, kTextSkillRefusal43}, {50, kTextSkillNotWhileRiding},
    {51, 54, kTextSkillRefusal51}, {57, kTextSkillRefusal57}, {60, kTextSkillRefusal60},
    {79, kTextSkillRefusal79}, {80, 82, kTextSkillRefusal80}, {83, kTextNoShopNorRoomHere},
};
// Beginners can't do many things until their basic skill has a higher level. `Refusal::value` says which of
// these things was refused.
constexpr CodedText kBasicSkillTexts[] = {
    {0, 6, kTextBasicSkillTooLow0}, {7, kTextBasicSkillTooLow7}, {8, kTextBasicSkillTooLow8},
};
// Searched by skill id, unlike kReasonTexts, which is searched by reason.
constexpr CodedText kSkillTexts[] = {{27, kTextSkillLevelTooLow}, {50, kTextSkill50Failed}, {52, kTextSkill52Failed}};
// Searched by `Refusal::value` when the reason is 78. The codes 13 and 14 share a text.
constexpr CodedText kSpellbookTexts[] = {
    {4, kTextSpellbookRefusal4}, {11, kTextSpellbookRefusal11}, {13, kTextSpellbookRefusal13},
    {14, kTextSpellbookRefusal13},
};
// clang-format on

void ReportCommonFailure(CGameMode& mode, const Refusal& refusal) {
    constexpr int kEmotions = 1;
    if (refusal.skillId == kBasicSkill) {
        // If the refused action was an emotion, it is also ended here, not just reported.
        if (refusal.value == kEmotions) mode.m_actions.emotion.End();
        ReportSkillFailure(FindTextForCode(kBasicSkillTexts, static_cast<int>(refusal.value)));
        return;
    }
    // A skill with a text of its own is reported even if the player has switched off messages
    // about failures. The general text appears only with the option on.
    const TextId text = FindTextForCode(kSkillTexts, refusal.skillId);
    if (text != kNoText || g_session.m_options.tellsSkillFailures)
        ReportSkillFailure(text != kNoText ? text : kTextSkillFailed);
}

void ReportSphereFailure(const Refusal& refusal) {
    // For the skills in this range, the player's spheres are lowered whether or not the option
    // allows a message.
    if (refusal.skillId >= kFirstSphereSkill && refusal.skillId <= kLastSphereSkill)
        GetWorld()->GetPlayer()->RaiseSpheres(false);
    if (g_session.m_options.tellsSkillFailures) ReportSkillFailure(kTextSkillHasFailed);
}

void ReportReason(CGameMode& mode, const Refusal& refusal) {
    const int value = static_cast<int>(refusal.value);
    switch (refusal.reason) {
        case kSkillFails: ReportCommonFailure(mode, refusal); break;
        case kSkillNotYet:
            // This message is optional, while the reasons from 71 on are reported regardless of
            // the option.
            if (g_session.m_options.tellsSkillFailures)
                ReportSkillFailure(FormatMsg(kTextSkillNotYet, GetSkillName(refusal.skillId)));
            break;
        case 10: ReportSphereFailure(refusal); break;
        case 71:
            // With the value 0x02bc0005, the text names item 700 and the number 5.
            ReportSkillFailure(FormatMsg(kTextSkillNeedsPieces, GetItemNameById(refusal.GetHighWord()),
                                         refusal.GetLowWord()));
            break;
        case 72:
            ReportSkillFailure(FormatMsg(kTextSkillNeedsItem, GetItemNameById(refusal.GetHighWord())));
            break;
        case 73:
            // The value is a skill id, and 0 means that no particular skill is named. The explicit
            // std::string gives both branches the same type.
            ReportSkillFailure(value == 0 ? std::string(MsgStr(kTextSkillNeedsAnotherSkill))
                                          : FormatMsg(kTextSkillNeedsSkill, GetSkillName(value)));
            break;
        case 74:
            // Here the value is an amount that goes into the text, and 0 selects a text without a
            // number.
            ReportSkillFailure(value == 0 ? std::string(MsgStr(kTextSkillNeedsSomething))
                                          : FormatMsg(kTextSkillNeedsMore, value));
            break;
        case 78: ReportSkillFailure(FindTextForCode(kSpellbookTexts, value)); break;
        // All remaining reasons need only a fixed text. A new reason that requires no value can be
        // added as a row in kReasonTexts.
        default: ReportSkillFailure(FindTextForCode(kReasonTexts, refusal.reason)); break;
    }
}

void OnSkillFailed(CGameMode& mode, ByteReader& in) {
    CPlayer& player = *GetWorld()->GetPlayer();
    // Ends a freeze such as the one that AnimateCaster sets for some skills, unless the player is
    // immobilized for another reason. This and the return of the materials happen even if the
    // packet then says that the skill has worked.
    player.m_motionFrozen = player.IsImmobilized();
    ReturnUsedMaterials(mode);
    Refusal refusal;
    refusal.skillId = in.U16();
    refusal.value = in.U32();
    const bool hasWorked = in.U8() != 0;
    // Must be read after the flag above, which stands before it in the packet.
    refusal.reason = in.U8();
    if (!hasWorked) ReportReason(mode, refusal);
}

constexpr GamePacket kSkillFailuresPackets[] = {{kTellSkillFailed, OnSkillFailed}};

}  // namespace

constinit const GameHandlers kSkillFailuresHandlers{kSkillFailuresPackets, {}, {}};
