// Commands that only show something to the player: help, the list of emotions, the player's position.
#include <cstdlib>
#include <span>

#include "core/text_utils.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "render/texts/msg_strings.h"
#include "session/chat/chat_commands.h"
#include "session/map/map_tables.h"
#include "ui/chat.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/space/cells.h"

namespace {

// clang-format off
constexpr TextId kHelpTexts[] = {
    kTextHelpHeading, kTextHelpHelp, kTextHelpWho, kTextHelpBgm, kTextHelpEffect, kTextHelpSound,
    kTextHelpVolume, kTextHelpBgmVolume, kTextHelpWhere, kTextHelpSit, kTextHelpStand, kTextHelpChat,
    kTextHelpQ, kTextHelpEx, kTextHelpExName, kTextHelpInName, kTextHelpExAll, kTextHelpInAll, kTextHelpDeal,
    kTextHelpOrganize, kTextHelpLeave, kTextHelpExpel, kTextHelpInvite, kTextHelpGuild, kTextHelpBreakGuild,
    kTextHelpGuildChat, kTextHelpEmblem, kTextHelpMemo, kTextHelpSaveChat, kTextHelpTip, kTextHelpEmotion,
    kTextHelpFog, kTextHelpLoading, kTextHelpSnap, kTextHelpSkillSnap, kTextHelpItemSnap, kTextHelpMiss,
    kTextHelpCamera, kTextHelpMinEffect, kTextHelpHi, kTextHelpPvpInfo, kTextHelpNoTalkMsg2,
    kTextHelpDoriDori, kTextHelpBingBing, kTextHelpAura, kTextHelpSet1, kTextHelpQ3, kTextHelpNoTalkMsg,
    kTextHelpShowName, kTextHelpQuickSpell, kTextHelpMoreEmotions, kTextHelpAutoMsg, kTextHelpNoTrade,
    kTextHelpBlacksmith, kTextHelpAlchemist, kTextHelpTaekwon, kTextHelpPk, kTextHelpHw, kTextHelpHoAi,
    kTextHelpWindow, kTextHelpSkillFail, kTextHelpSet2, kTextHelpNoShift, kTextHelpNoCtrl, kTextHelpQ2,
    kTextHelpLoginOut, kTextHelpShopping, kTextHelpAccept,
};
// ShowEmotionList prints these in the order given, so the heading has to stay first.
constexpr TextId kEmotionTexts[] = {
    kTextHelpEmotionHeading, kTextSlashBigHeart, kTextSlashThanks, kTextSlashEek, kTextSlashSorry,
    kTextSlashSmile, kTextSlashFluster, kTextSlashScratch, kTextSlashBest, kTextSlashLookAround,
    kTextSlashGasp, kTextSlashO, kTextSlashX, kTextSlashSos, kTextSlashGo, kTextSlashCry, kTextSlashGiggle,
    kTextSlashKiss, kTextSlashKisses, kTextSlashHmph, kTextSlashYes, kTextSlashHpTime,
};
// clang-format on

void ReportTexts(TextId text) { Report(MsgStr(text), kPaleCyanColor); }
// The inner call passes a single TextId and so picks the overload above, not this one. An array
// such as `kHelpTexts` converts to the span by itself, without a separate count.
void ReportTexts(std::span<const TextId> texts) {
    for (const TextId text : texts) ReportTexts(text);
}

// Each roll happens only if the one before it failed. The pair comes up in 40% of the calls, the
// tip of sending in 60% * 40% = 24%, and the tip of the menu in 36% * 2/3 = 24%. The remaining 12%
// show no tip.
void ShowRandomTip() {
    // These two tips are shown together, one line each.
    constexpr TextId kPair[] = {kTextTipOfInventory, kTextTipOfSkills};
    if (std::rand() % 10 < 4)
        ReportTexts(kPair);
    else if (std::rand() % 5 < 2)
        ReportTexts(kTextTipOfSending);
    else if (std::rand() % 3 < 2)
        ReportTexts(kTextTipOfMenu);
}

// The random tip stands between the long list and the closing line about keys, so the number of
// lines can differ from call to call.
void ShowHelp(CGameMode&, const GameCommand&, const ChatArguments&) {
    ReportTexts(kHelpTexts);
    ShowRandomTip();
    ReportTexts(kTextHelpWithKeys);
}

void ShowEmotionList(CGameMode&, const GameCommand&, const ChatArguments&) { ReportTexts(kEmotionTexts); }

// Also reached from other handlers: SwitchChatLog executes `kUnknownCommand` for players without
// the right, who then get the same answer as after a typing error.
void ReportUnknownCommand(CGameMode&, const GameCommand&, const ChatArguments&) {
    Report(MsgStr(kTextUnknownCommand), kGoldColor);
}

// Shows the display name, then the file name without its extension in parentheses, then the cell.
void ShowPlayerPosition(CGameMode& mode, const GameCommand&, const ChatArguments&) {
    const std::string& map = mode.GetWorldFile();
    const Vec3& position = GetWorld()->GetPlayer()->m_pos;
    // The ground plane is x and z, so the height in `y` plays no part. The cell's own `y` comes
    // from the world's z.
    const Cell cell = ConvertToCell(position.x, position.z);
    Report(FormatString("%s(%s) : %d, %d", GetMapDisplayName(map).c_str(), WithoutExtension(map).c_str(),
                        cell.x, cell.y));
}

// clang-format off
constexpr GameCommand kInfoCommands[] = {
    {kUnknownCommand, ReportUnknownCommand},
    {kSlashWhere,     ShowPlayerPosition},
    {kSlashHelp,      ShowHelp},
    {kSlashEmotion,   ShowEmotionList},
};
// clang-format on

}  // namespace

// Only the third list is filled, because nothing here reacts to packets or mode messages.
// `constinit` makes the compiler reject the table if it would need code to run at startup.
constinit const GameHandlers kInfoCommandsHandlers{{}, {}, kInfoCommands};
