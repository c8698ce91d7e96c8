/*
 * Keeps two balloons on the screen while the target mode is on, and draws the level of the skill
 * next to the cursor. `UpdateTargetingTexts` creates the balloons, changes the skill's text when
 * another skill is chosen and deletes both when the mode ends. `DrawTargetLevel` is independent of
 * them: it draws straight to the screen and keeps nothing between frames.
 */
#include "gamemode/hud/targeting_texts.h"

#include "core/act_res.h"
#include "core/res_mgr.h"
#include "core/spr_res.h"
#include "gamemode/game_mode.h"
#include "gamemode/hud/hud.h"
#include "render/draw2d.h"
#include "render/texts/msg_strings.h"
#include "session/skills/skill_info.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kTextWidth = 35;                 // In bytes.
constexpr int kSkillTop = 46, kHintTop = 400;  // For a screen that is 480 pixels high.
constexpr TextColor kTextColor = Rgb(0x32, 255, 0x32);

std::string GetTargetingText(int skillId) {
    // Both ends belong to the range, which is checked before any name is looked up.
    constexpr int kFirstUnnamed = 291, kLastUnnamed = 303;
    if (skillId >= kFirstUnnamed && skillId <= kLastUnnamed) return "????";
    switch (skillId) {
        case kTargetTaming:
        case kTargetCollecting: return "Capture Monster";
        case kTargetMarriage: return "Please Marry Me";
        case kTargetAdoption: return "Be my Baby";
        default: return GetSkillName(skillId);
    }
}

// Creates the balloon on first use and stores it in `slot`; later calls change the same one. The
// position comes last, because centring needs the width with the new text. A `top` of 46 becomes
// 92 on a screen 960 high.
void ShowText(UIRef<UITransBalloonText>& slot, const std::string& text, int top) {
    if (!slot) {
        auto balloon = std::make_unique<UITransBalloonText>();
        balloon->Create(8, 8);
        slot = g_windowMgr.AddWindow(std::move(balloon));
    }
    slot->SetText(text, kTextWidth);
    slot->SetTextColor(kTextColor);
    slot->SetBackColor(kBlack);
    slot->Move((g_windowMgr.ScreenWidth() - slot->Width()) / 2, g_windowMgr.ScreenHeight() * top / 480);
}

}  // namespace

void UpdateTargetingTexts(CGameMode& mode) {
    TargetingTexts& texts = mode.m_targetingTexts;
    if (!mode.m_targetMode.IsOn()) {
        g_windowMgr.PostDelete(texts.skill);
        g_windowMgr.PostDelete(texts.hint);
        // This also sets `shownSkill` back to -1.
        texts = {};
        return;
    }
    const int skillId = mode.m_targetMode.skillId;
    if (!texts.skill || texts.shownSkill != skillId)
        ShowText(texts.skill, GetTargetingText(skillId), kSkillTop);
    texts.shownSkill = skillId;
    // The hint does not depend on the skill, so it is written once.
    if (!texts.hint) ShowText(texts.hint, MsgStr(kTextAskTarget), kHintTop);
}

void DrawTargetLevel(CGameMode& mode) {
    constexpr int kDigitWidth = 16, kLeft = 24, kMostDigits = 9999;
    constexpr std::uint32_t kTint = 0xfaffffff;
    if (!mode.m_targetMode.IsOn() || mode.m_targetMode.level == 0) return;
    const auto* act = GetResMgr()->Get<CActRes>("이팩트\\숫자.act");
    const auto* spr = GetResMgr()->Get<CSprRes>("이팩트\\숫자.spr");
    // The limits keep the text to four digits without a minus sign, so that `digit - '0'` is
    // always from 0 to 9. Level 10 is drawn as 1 and, 16 pixels further right, 0.
    const std::string digits = std::to_string(std::clamp(mode.m_targetMode.level, 0, kMostDigits));
    int x = g_mouse.X() + mode.m_cursorCenterX + kLeft;
    const int y = g_mouse.Y() + mode.m_cursorCenterY;
    for (const char digit : digits) {
        DrawActFrame(static_cast<float>(x), static_cast<float>(y), act, spr, 0, digit - '0', 2, 0, kTint);
        x += kDigitWidth;
    }
}
