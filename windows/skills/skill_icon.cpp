/*
 * Finds a skill's icon by its name, and formats its SP cost as text.
 */
#include "windows/skills/skill_icon.h"

#include "render/texts/format_text.h"
#include "session/items/item_pictures.h"
#include "session/skills/skill_info.h"

CBitmapRes* GetSkillIcon(const SkillInfo& skill) {
    CBitmapRes* const icon = GetUIBitmap(GetItemBmpName(skill.name));
    return icon != nullptr ? icon : GetUIBitmap("유저인터페이스\\item\\am_berserkpitcher.bmp");
}

std::string GetSkillCost(const SkillInfo& skill, int level) {
    // A cost of 0 means that there is none for this level, and `spCost` is shown instead.
    const int cost = IsLevelUseSkill(skill.id) ? GetSpCostAtLevel(skill.id, level) : 0;
    const char* const format = CostsPercentOfSp(skill.id) ? "Sp : %d%%" : "Sp : %d";
    return FormatText(format, cost != 0 ? cost : skill.spCost);
}
