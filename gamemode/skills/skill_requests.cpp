#include "gamemode/skills/skill_requests.h"

#include "gamemode/chat/flood_control.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/requests.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "replay/client_event.h"
#include "session/chat/chat_line_kind.h"
#include "session/companions/companions.h"
#include "session/session.h"
#include "session/skills/skill_book.h"
#include "session/skills/skill_ids.h"
#include "session/skills/skill_owner.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

// Looks at the player's own skills first, then at those that items grant, then at those of the guild.
int GetPlayerSkillLevel(int skillId) {
    const SkillBook& book = g_session.m_skillBook;
    if (const SkillInfo* own = book.Find(skillId)) return own->level;
    if (const SkillInfo* granted = book.granted.Find(skillId)) return granted->level;
    return book.guild.LevelOf(skillId);
}

void ReportRefusal(TextId text) { Report(MsgStr(text), kRefusalColor, kSkillFailureLine); }

// --- Skills on an actor

void OpenCatchWindow(int window, int targetId) {
    if (IsMyPet(targetId) || IsMe(targetId)) return;
    // An open window may still show the result of the last try.
    g_windowMgr.CloseWindow(window);
    if (UIWindow* opened = g_windowMgr.MakeWindow(window)) Ask(*opened, kStartSlotMachine, targetId);
}

// Handles items that need a target, which work like skills. Returns false if `id` is a real skill.
bool UseTargetingItem(int id, int targetId, int level) {
    switch (id) {
        case kTargetTaming:
            OpenCatchWindow(kPetTamingDeceiveWnd, targetId);
            // The server sends no packet that opens this window. A replay can open it only if the recording
            // contains the player's request. It is recorded only now, because `OpenCatchWindow` may have
            // recorded that the window of the last try was closed.
            ClientEvent::RecordRequest(kModeSkillOnActor.number, kTargetTaming, targetId, level);
            return true;
        case kTargetCollecting: OpenCatchWindow(kCollectionSystemWnd, targetId); return true;
        case kTargetMarriage: PacketWriter(kAskMarry).U32(targetId).Send(); return true;
        case kTargetAdoption:
            Report("[ " + std::string(MsgStr(kTextAskToAdopt)) + " ]", Rgb(255, 0x96, 0x6e));
            PacketWriter(kAskAdopt).U32(targetId).Send();
            return true;
        default: return false;
    }
}

// Opens the window for choosing a cart. If the player can't change the cart, tells them so and returns false.
bool OpenCartSelection() {
    constexpr int kCost = 40;
    const std::uint32_t option = g_session.m_playerOption;
    const TextId refusal = (option & kOptionMachine) != 0 ? kTextSkillNotWhileRiding
                           : g_session.m_sp < kCost       ? kTextNotEnoughSp
                           : !HasCart(option)             ? kTextSkillNeedsCart
                                                          : kNoText;
    if (refusal != kNoText)
        ReportRefusal(refusal);
    else
        g_windowMgr.MakeWindow(kSelectCartWnd);
    return refusal == kNoText;
}

void UseSkillOnActor(CGameMode&, int skillId, int targetId, int wantedLevel, bool isAlwaysAllowed) {
    if (g_windowMgr.GetWindow(kCollectionSystemWnd) != nullptr) return;
    if (!isAlwaysAllowed && IsSkillForbidden(skillId)) {
        ReportSkillForbidden();
        return;
    }
    if (UseTargetingItem(skillId, targetId, wantedLevel)) return;
    const bool isSitting = GetWorld()->GetPlayer()->m_state == kStateSit;
    if (g_windowMgr.GetWindow(kMerchantItemMyShopWnd) != nullptr ||
        (isSitting && !IsCompanionSkill(skillId)) || g_windowMgr.GetWindow(kChatRoomWnd) != nullptr)
        return;
    if (skillId == kChangeCartSkill && !OpenCartSelection()) return;
    const int level = wantedLevel != 0 ? wantedLevel : GetPlayerSkillLevel(skillId);
    PacketWriter(kAskSkillOnActor).U16(level).U16(skillId).U32(targetId).Send();
}

// --- Skills on a cell

PacketWriter& WriteGroundSkill(PacketWriter& packet, const GroundSkillRecord& skill) {
    const int level = skill.level != 0 ? skill.level : GetPlayerSkillLevel(skill.skillId);
    packet.U16(level).U16(skill.skillId);
    return packet.U16(skill.cell.x).U16(skill.cell.y);
}

void UseSkillOnCell(CGameMode&, const GroundSkillRecord& skill) {
    if (!skill.isAlwaysAllowed && IsSkillForbidden(skill.skillId)) {
        ReportSkillForbidden();
        return;
    }
    PacketWriter packet(kAskSkillOnCell);
    WriteGroundSkill(packet, skill).Send();
}

void UseSkillOnCellWithText(CGameMode&, const GroundSkillRecord& skill, const std::string& typed) {
    const std::string text = TruncateText(AddCharsetCodeIfNeeded(typed), kGraffitiBytes - 1);
    if (HasForbiddenWord(text)) return;
    PacketWriter packet(kAskSkillOnCellWithText);
    WriteGroundSkill(packet, skill).FixedText(text, kGraffitiBytes).Send();
}

// --- Other requests

void ChooseListedSkill(CGameMode&, int skill, int list) {
    PacketWriter(kAskListedSkill).U32(list).U16(skill).Send();
}

// clang-format off
constexpr GameMessage kSkillRequestsMessages[] = {
    On<kModeSkillOnActor, UseSkillOnActor>,
    On<kModeSkillOnCell, UseSkillOnCell>,
    On<kModeSkillOnCellWithText, UseSkillOnCellWithText>,
    On<kModeChooseAutoSpell, SendU32<kAskAutoSpell>>,
    On<kModeChooseListedSkill, ChooseListedSkill>,
};
// clang-format on

}  // namespace

bool IsSkillForbidden(int skillId) {
    const CPlayer* player = GetWorld()->GetPlayer();
    return player->m_transformed && !IsCompanionSkill(skillId);
}

void ReportSkillForbidden() { ReportRefusal(kTextNoSkillsWhileRiding); }

constinit const GameHandlers kSkillRequestsHandlers{{}, kSkillRequestsMessages, {}};
