// Various packets that need only a few lines each: bosses, books, sounds, experience, and the player's
// settings on the server.
#include "core/file.h"
#include "core/service.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/requests.h"
#include "platform/clock.h"
#include "render/sound_mgr.h"
#include "render/texts/language.h"
#include "render/texts/msg_strings.h"
#include "replay/replay_mgr.h"
#include "session/character/player_state.h"
#include "session/chat/chat_line_kind.h"
#include "session/companions/companions.h"
#include "session/guild/guild.h"
#include "session/options.h"
#include "session/session.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "world/actors/game_actor.h"
#include "world/map/world.h"

namespace {

// --- A boss that can be tracked on the minimap

void OnBoss(CGameMode& mode, ByteReader& in) {
    // The state decides both the mark on the minimap and the line in the chat.
    enum { kNone = 0, kMoved = 1, kFound = 2, kDead = 3 };
    const int state = in.U8();
    // Braces fix the order of evaluation, so x is read before y. Parentheses would not guarantee
    // that.
    const Cell cell{in.I32(), in.I32()};
    const int hours = in.U16(), minutes = in.U16();
    in.Skip(4);
    // The name has no length of its own and takes what is left, so it must be read last.
    const std::string name = in.FixedText(in.BytesLeft());
    // The old mark is cleared for every state and set again only for kMoved and kFound, so a dead
    // or absent boss leaves none.
    mode.m_mapSettings.bossCell.reset();
    if (state == kMoved || state == kFound) mode.m_mapSettings.bossCell = cell;
    // While a replay is in its initial state the mark is still updated, but no lines are written.
    if (GetReplayMgr().IsInInitialState()) return;
    if (state == kNone) Report(MsgStr(kTextNoBossHere), kWhite);
    if (state == kFound) Report(FormatMsg(kTextBossIsHere, name), kWhite);
    // Exactly one minute has a text without a time. With 0 hours and 2 minutes the general text is
    // used, with both numbers.
    if (state == kDead && hours == 0 && minutes == 1)
        Report(FormatMsg(kTextBossAppearsSoon, name), kWhite);
    else if (state == kDead)
        Report(FormatMsg(kTextBossAppearsIn, name, hours, minutes), kWhite);
}

// --- Books

void OnBook(CGameMode&, ByteReader& in) {
    // Kept as text because it forms the file name and is also handed to the window.
    const std::string id = std::to_string(in.U32());
    const int page = in.I32();
    // Checked before the window is made, so a missing book gives a message and not an empty
    // window.
    if (!FileExists(GetLocalizedPath("book\\" + id + ".txt").c_str())) {
        Report(CanShowKorean() ? "책이 없습니다" : "There is no such book.", kRefusalColor);
    } else if (UIWindow* book = g_windowMgr.MakeWindow(kBookWnd)) {
        Ask(*book, kOpenBook, id, page);
    }
}

// --- Sounds, at an actor or everywhere

void OnSound(CGameMode& mode, ByteReader& in) {
    enum { kPlayOnce = 0, kRepeat = 1, kStop = 2 };
    // The fields are read in packet order: wave, action, interval, actor. All are read even for
    // actions that do not need them.
    SoundEmitter sound{.wave = in.FixedText(24)};
    const int action = in.U8();
    sound.interval = in.U32();
    sound.actorId = in.I32();
    const CGameActor* actor = GetWorld()->GetGameActorById(sound.actorId);
    // A single sound is placed at its actor if that actor exists. Otherwise, and for the first
    // play of a repeated sound, it is played without a position.
    if (action == kPlayOnce && actor != nullptr)
        PlayWaveAt(sound.wave, actor->m_pos.x, actor->m_pos.z);
    else if (action == kPlayOnce || action == kRepeat)
        PlayWave(sound.wave.c_str());
    // Only the wave name is passed, so the actor in the packet plays no part in choosing what to
    // stop.
    if (action == kStop) mode.m_sounds.RemoveFirst(sound.wave);
    if (action != kRepeat) return;
    // The sound has just been played, so the next time is one interval away: at 10000 ms with an
    // interval of 3000 it is 13000.
    sound.nextTime = timeGetTime() + sound.interval;
    mode.m_sounds.Add(std::move(sound));
}

// --- Experience

void OnExperience(CGameMode&, ByteReader& in) {
    enum { kBase = 1, kJob = 2 };
    const int id = in.I32(), amount = in.I32(), kind = in.U16();
    const bool isFromQuest = in.I16() == 1;
    // Experience of other actors and unknown kinds are dropped without a line.
    if (!IsMe(id) || (kind != kBase && kind != kJob)) return;
    // The line is joined from two messages. The amount keeps its sign, and 0 counts as gained.
    const std::string text = FormatMsg(kind == kBase ? kTextBaseExperience : kTextJobExperience, amount) +
                             MsgStr(amount >= 0 ? kTextExperienceGained : kTextExperienceLost);
    GetChat().AddLine(text, isFromQuest ? Rgb(0xbe, 0x58, 0xbe) : kGoldColor, kExperienceLine);
}

// --- Packets with a single value or setting

void OnAttackRange(CGameMode&, ByteReader& in) { g_session.m_status.attackRange = in.I16(); }
void OnGuildPages(CGameMode&, ByteReader& in) { g_guild.Edit().pageMask = in.I32(); }

// 0 means that invitations are accepted; any other value means refused.
void OnPartyInvitations(CGameMode&, ByteReader& in) {
    GetChat().AddLine(MsgStr(in.U8() == 0 ? kTextPartyInvitationsAccepted : kTextPartyInvitationsRefused),
                      kReportColor);
}

// Shared by the two packets below. It stores the option that the chat command later negates, tells
// the player, and passes the state to the equipment window.
void SetEquipmentVisible(bool isOpen) {
    g_session.m_options.isEquipOpen = isOpen;
    GetChat().AddLine(MsgStr(isOpen ? kTextEquipmentShown : kTextEquipmentHidden), kReportColor);
    g_windowMgr.Ask(kEquipWnd, kEquipmentIsShown, isOpen);
}
void OnEquipmentVisibility(CGameMode&, ByteReader& in) { SetEquipmentVisible(in.U8() != 0); }
void OnEquipmentOption(CGameMode&, ByteReader& in) {
    // This packet has 4 bytes before the value and a 32-bit value, where the other one has a
    // single byte.
    in.Skip(4);
    SetEquipmentVisible(in.I32() != 0);
}

void OnStarPlace(CGameMode&, ByteReader& in) {
    // The byte from the packet is passed on only if the window could be made.
    if (UIWindow* window = g_windowMgr.MakeWindow(kStarPlaceAcceptWnd))
        Ask(*window, kConfirmStarPlace, in.U8());
}
void OnStatusRecord(CGameMode&, ByteReader&) {}  // No window shows this.

// clang-format off
constexpr GamePacket kWorldNoticesPackets[] = {
    {kTellBoss,             OnBoss},
    {kTellBook,             OnBook},
    {kTellSound,            OnSound},
    {kTellExperience,       OnExperience},
    {kTellAttackRange,      OnAttackRange},
    {kTellGuildPages,       OnGuildPages},
    {kTellPartyInvitations, OnPartyInvitations},
    {kTellEquipmentOption,  OnEquipmentOption},
    {kTellEquipmentVisible, OnEquipmentVisibility},
    {kTellStarPlaceWanted,  OnStarPlace},
    {kTellStatusRecord,     OnStatusRecord},
};
// The player's answer goes back as a packet with a single byte.
constexpr GameMessage kWorldNoticesMessages[] = {On<kModeAcceptStarPlace, SendU8<kAskStarPlace>>};
// clang-format on

}  // namespace

// No chat commands here, so the third list is empty.
constinit const GameHandlers kWorldNoticesHandlers{kWorldNoticesPackets, kWorldNoticesMessages, {}};
