// The shortcut bars, which the server saves, the removal of skills, and the lists of skills that the server
// sends so that the player chooses one of them.
#include <utility>
#include <vector>

#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "session/session.h"
#include "session/skills/shortcuts.h"
#include "session/skills/skill_book.h"
#include "shell/packet_writer.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

constexpr std::size_t kEntryBytes = 7;

// The newer packet contains all slots: first those of the four shortcut bars, then the two quick slots, which
// have a small window of their own. The older packet contains 27 slots, and the others stay unchanged.
void OnShortcuts(CGameMode&, ByteReader& in) {
    for (int slot = 0; slot < Shortcuts::kSlots && in.HasBytesFor(1, kEntryBytes); ++slot)
        g_session.m_shortcuts.Set(slot, {in.U8(), in.U32(), in.I16()});
}

void SaveShortcut(CGameMode&, int place) {
    if (place < 0 || place >= Shortcuts::kSlots) return;
    const ShortcutSlot& slot = g_session.m_shortcuts[place];
    PacketWriter(kAskSaveShortcut).U16(place).U8(slot.kind).U32(slot.id).U16(slot.count).Send();
}

void OnSkillRemoved(CGameMode&, ByteReader& in) { g_session.m_skillBook.RemovePlayerSkill(in.U16()); }

void OfferSpells(int kind, std::vector<int> skills) {
    if (skills.empty()) return;
    g_windowMgr.CloseWindow(kSpellListWnd);
    if (UIWindow* list = g_windowMgr.MakeWindow(kSpellListWnd))
        Ask(*list, kOfferSpells, kind, std::move(skills));
}

void OnAutoSpells(CGameMode&, ByteReader& in) {
    constexpr int kToCastByItself = 0;
    std::vector<int> skills;
    while (!in.AtEnd()) {
        if (const int skill = in.I32(); skill != 0) skills.push_back(skill);
    }
    OfferSpells(kToCastByItself, std::move(skills));
}

void OnListedSkills(CGameMode&, ByteReader& in) {
    const int kind = in.I32();
    std::vector<int> skills;
    while (in.BytesLeft() >= 2) skills.push_back(in.U16());
    OfferSpells(kind, std::move(skills));
}

// clang-format off
constexpr GamePacket kShortcutsAndSpellsPackets[] = {
    {kTellShortcutsV1,  OnShortcuts},
    {kTellShortcutsV2,  OnShortcuts},
    {kTellSkillRemoved, OnSkillRemoved},
    {kTellAutoSpells,   OnAutoSpells},
    {kTellListedSkills, OnListedSkills},
};
// clang-format on
constexpr GameMessage kShortcutsAndSpellsMessages[] = {On<kModeSaveShortcut, SaveShortcut>};

}  // namespace

constinit const GameHandlers kShortcutsAndSpellsHandlers{
    kShortcutsAndSpellsPackets, kShortcutsAndSpellsMessages, {}};
