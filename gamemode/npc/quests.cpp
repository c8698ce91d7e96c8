// The player's quests: the list, the monsters to hunt, and the progress.
#include "session/npc/quests.h"

#include <algorithm>
#include <span>

#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "render/texts/msg_strings.h"
#include "session/chat/chat_line_kind.h"
#include "session/items/item_tables.h"
#include "session/session.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kActive = 1;

QuestLog& GetQuestLog() { return g_session.m_quests; }

void AddQuestLine(const std::string& text) { GetChat().AddLine(text, kGoldColor, kQuestLine); }

// Some regional editions have no titles for quests. Then the id is shown.
std::string GetQuestTitle(int questId) {
    // The first text of the entry is the title. If it is empty, quest 1001 appears as "ID=1001".
    const std::string& title = GetQuestDisplayEntry(questId)[0];
    return title.empty() ? "ID=" + std::to_string(questId) : title;
}

// Reads the time and the monsters to hunt. All packets with quests have these fields in the same order.
void ReadTimeAndTargets(ByteReader& in, QuestRecord& quest) {
    in.Skip(4);  // When the quest began.
    quest.endTime = in.U32();
    // Only the low byte counts, so 0x0102 means 2. The limit keeps the count within the array,
    // because it is used as a bound below and in OnQuestHuntUpdate.
    quest.targetCount = std::min<int>(in.U16() & 0xff, static_cast<int>(quest.targets.size()));
    // Reads all slots and not just the used ones, because the packet always has room for all of
    // them. Otherwise the next quest would be read from the wrong position.
    for (QuestTarget& target : quest.targets) {
        target.monsterId = in.I32();
        target.count = in.I16();
        target.name = in.FixedText(kNameBytes);
    }
    // Clears the slots after the last used one, whatever the packet contained there.
    std::fill(quest.targets.begin() + quest.targetCount, quest.targets.end(), QuestTarget());
}

void OnQuestList(CGameMode&, ByteReader& in) {
    // An id of 4 bytes and a state of 1 byte. A shorter rest at the end is ignored.
    constexpr std::size_t kEntry = 5;
    in.Skip(4);
    // The packet replaces the whole log, so quests that it doesn't contain disappear. Times and
    // monsters are empty until OnQuestMissionList fills them, which only works for quests that are
    // already in the log.
    GetQuestLog().Clear();
    while (in.BytesLeft() >= kEntry) {
        const int questId = in.I32();
        GetQuestLog().Edit(questId).isActive = in.U8() == kActive;
    }
}

void OnQuestMissionList(CGameMode&, ByteReader& in) {
    // The id, the two times and the count take 14 bytes, which leaves 90 for the monsters.
    constexpr std::size_t kEntry = 104;
    in.Skip(4);
    while (in.BytesLeft() >= kEntry) {
        QuestRecord unknown;
        const int questId = in.I32();
        // The fields of an unknown quest are read into a temporary record. This moves on to the
        // next entry without adding the quest to the log.
        ReadTimeAndTargets(in,
                           GetQuestLog().Find(questId) != nullptr ? GetQuestLog().Edit(questId) : unknown);
    }
}

void OnQuestAdded(CGameMode&, ByteReader& in) {
    const int questId = in.I32();
    const bool isActive = in.U8() == kActive;
    if (GetQuestLog().Find(questId) != nullptr) return;  // The server may announce a quest again.
    QuestRecord& quest = GetQuestLog().Edit(questId);
    quest.isActive = isActive;
    ReadTimeAndTargets(in, quest);
    g_windowMgr.MakeWindow(kNotifyQuestWnd);
    AddQuestLine(MsgStr(kTextNewQuest));
}

void OnQuestRemoved(CGameMode&, ByteReader& in) {
    const int questId = in.I32();
    // The title comes from the display table and not from the log, so it is still available after
    // the removal.
    if (GetQuestLog().Remove(questId)) AddQuestLine(FormatMsg(kTextQuestRemoved, GetQuestTitle(questId)));
}

void OnQuestHuntUpdate(CGameMode&, ByteReader& in) {
    constexpr std::size_t kEntry = 12;
    in.Skip(2);
    while (in.BytesLeft() >= kEntry) {
        const int questId = in.I32(), monsterId = in.I32(), required = in.I16(), count = in.I16();
        // All fields of the entry have been read by now, so skipping it doesn't shift the next
        // one.
        if (GetQuestLog().Find(questId) == nullptr) continue;
        QuestRecord& quest = GetQuestLog().Edit(questId);
        // The loop goes on after a match, so each slot with this monster is updated. The packet
        // contains the new total, which replaces the old count instead of being added to it.
        for (QuestTarget& target : std::span(quest.targets).first(quest.targetCount)) {
            if (target.monsterId != monsterId) continue;
            target.count = count;
            AddQuestLine(FormatMsg(kTextQuestProgress, GetQuestTitle(questId), target.name, count, required));
        }
    }
}

void OnQuestActive(CGameMode&, ByteReader& in) {
    const int questId = in.I32();
    if (GetQuestLog().Find(questId) != nullptr) GetQuestLog().Edit(questId).isActive = in.U8() == kActive;
}

void SetQuestActive(CGameMode&, int questId, bool isActive) {
    // This only asks the server. The log stays as it is until OnQuestActive receives the new
    // state.
    PacketWriter(kAskQuestActive).U32(questId).U8(isActive).Send();
}

// clang-format off
constexpr GamePacket kQuestsPackets[] = {
    {kTellQuests,       OnQuestList},
    {kTellQuestHunts,   OnQuestMissionList},
    {kTellQuestAdded,   OnQuestAdded},
    {kTellQuestRemoved, OnQuestRemoved},
    {kTellQuestHunted,  OnQuestHuntUpdate},
    {kTellQuestActive,  OnQuestActive},
};
constexpr GameMessage kQuestsMessages[] = {On<kModeSetQuestActive, SetQuestActive>};
// clang-format on

}  // namespace

constinit const GameHandlers kQuestsHandlers{kQuestsPackets, kQuestsMessages, {}};
