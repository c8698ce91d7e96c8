/*
 * Looks up a skill's picture and words its SP cost, each with a fallback.
 */
#include "windows/character/skill_icon.h"

#include "render/format_text.h"
#include "session/item_pictures.h"
#include "session/session.h"

CBitmapRes* GetSkillIcon(const SkillInfo& skill) {
    CBitmapRes* const icon = GetUIBitmap(GetItemBmpName(skill.m_name));
    return icon != nullptr ? icon : GetUIBitmap("유저인터페이스\\item\\am_berserkpitcher.bmp");
}

std::string GetSkillCost(const SkillInfo& skill, int level) {
    const int cost = IsLevelUseSkill(skill.m_skillId) ? skill.GetLevelUseSpAmount(level) : 0;
    // Two skills take a share of what there is.
    const char* const format = CSession::IsSkill2039Or2464(skill.m_skillId) ? "Sp : %d%%" : "Sp : %d";
    // A cost of 0, whether looked up or because the skill has no cost for each level, is replaced
    // by `m_spCost`.
    return FormatText(format, cost != 0 ? cost : skill.m_spCost);
}
