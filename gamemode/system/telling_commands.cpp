// The commands that only tell the player something: help, the list of emotions, where he is.
#include <cstdlib>
#include <span>

#include "core/service.h"
#include "core/text_utils.h"
#include "gamemode/game_mode.h"
#include "gamemode/subjects.h"
#include "render/texts/msg_strings.h"
#include "session/chat_commands.h"
#include "session/map_tables.h"
#include "ui/chat.h"
#include "world/map/world.h"
#include "world/objects/player.h"
#include "world/space/cells.h"

namespace {

// The bytes are in the order blue, green, red, like the colours in reports.h, so this is a light
// cyan and not yellow.
constexpr std::uint32_t kHelpColor = 0xffff64;

// clang-format off
constexpr int kHelp[] = {
    177, 33, 34, 35, 36, 37, 38, 39, 40, 41, 42, 43, 44, 45, 46, 107, 132, 133, 134, 135, 137, 138, 139, 48,
    108, 140, 141, 142, 154, 155, 156, 157, 158, 173, 211, 275, 313, 321, 349, 736, 852, 907, 727, 728, 710,
    715, 771, 735, 724, 767, 784, 918, 804, 787, 788, 795, 796, 924, 923, 849, 729, 732, 700, 716, 770, 1043,
    1107, 925,
};
// Message numbers for MsgStr, as in kHelp. They are shown in the order written here, not in
// numerical order.
constexpr int kEmotionWords[] = {
    605, 548, 555, 556, 557, 558, 559, 560, 561, 562, 563, 564, 565, 566, 567, 568, 569, 570, 571, 572, 573,
    783,
};
// clang-format on

void Tell(std::span<const int> messages) {
    // Adds one chat line per message. Scrolling to the last lines is left to the caller: TellHelp
    // does it first, TellEmotions does not.
    for (const int message : messages) GetChat().AddLine(MsgStr(message), kHelpColor);
}

// Shows at most one tip. Each draw happens only if the one before failed: about 40% get the pair,
// 60% x 2/5 = 24% the second, 36% x 2/3 = 24% the third, and the remaining 12% no tip.
void TellTip() {
    constexpr int kPair[] = {921, 922}, kSecond[] = {760}, kThird[] = {789};
    if (std::rand() % 10 < 4)
        Tell(kPair);
    else if (std::rand() % 5 < 2)
        Tell(kSecond);
    else if (std::rand() % 3 < 2)
        Tell(kThird);
}

// The tip is drawn anew each time and stands between the fixed help and the closing line.
void TellHelp(CGameMode&, const GameCommand&, const CommandTexts&) {
    constexpr int kLast[] = {1500};
    GetChat().ShowLines();
    Tell(kHelp);
    TellTip();
    Tell(kLast);
}

void TellEmotions(CGameMode&, const GameCommand&, const CommandTexts&) { Tell(kEmotionWords); }

void TellUnknown(CGameMode&, const GameCommand&, const CommandTexts&) {
    GetChat().AddLine(MsgStr(kTextUnknownCommand), kGoldColor);
}

void TellPlace(CGameMode& mode, const GameCommand&, const CommandTexts&) {
    constexpr int kServiceWithOneWindow = 10;
    const std::string& map = mode.GetMapName();
    const Vec3& position = GetWorld()->GetPlayer()->m_pos;
    // The cell comes from x and z, the two ground axes; y is left out.
    const Cell cell = ConvertToCell(position.x, position.z);
    // Gives the display name, then the map's own name without its extension in brackets, then the
    // cell.
    const std::string line = FormatString("%s(%s) : %d, %d", GetMapDisplayName(map).c_str(),
                                          WithoutExtension(map).c_str(), cell.x, cell.y);
    if (g_serviceType == kServiceWithOneWindow)
        Report(line);
    else
        Report(line, kReportColor);
}

// clang-format off
constexpr GameCommand kCommands[] = {
    {kUnknownCommand, TellUnknown},
    {kSlashWhere,     TellPlace},
    {kSlashHelp,      TellHelp},
    {kSlashEmotion,   TellEmotions},
};
// clang-format on

}  // namespace

// Only commands are registered here, since nothing in this table waits for a packet.
constinit const GameSubject kTellingCommandsSubject{{}, {}, kCommands};
