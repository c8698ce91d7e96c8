// The innkeeper's quest: she asks players to hunt the hares that eat the herbs in her garden.
#include "sample/content_ids.h"
#include "sample/servers/zone/character_sheet.h"
#include "sample/servers/zone/innkeeper.h"
#include "sample/servers/zone/inventory.h"
#include "sample/servers/zone/zone.h"

namespace {

constexpr int kQuest = 7001, kHaresWanted = 2, kReward = 150;  // `kReward` is in zeny.
constexpr std::size_t kTargetBytes = 30;

// Writes the start time and the end time, which are 0 because the quest has no time limit. Then writes the
// one kind of monster to hunt. The packet has room for two more kinds.
PacketWriter& WriteMission(PacketWriter& packet, const HareHunt& hunt) {
    packet.U32(0).U32(0).U16(1);
    packet.U32(kHare).U16(hunt.hunted).FixedText("Meadow Hare", kNameBytes);
    return packet.Skip(2 * kTargetBytes);
}

void SetQuestActive(Zone&, ZoneActor& player, ByteReader& in) {
    const int quest = in.I32();
    if (quest == kQuest && GetSheet(player).hunt.isOn)
        Zone::Send(player, PacketWriter(kTellQuestActive).U32(kQuest).U8(in.U8()));
}

void OnMapLoaded(Zone&, ZoneActor& player) {
    const HareHunt& hunt = GetSheet(player).hunt;
    PacketWriter list(kTellQuests), missions(kTellQuestHunts);
    list.U32(hunt.isOn);
    missions.U32(hunt.isOn);
    if (hunt.isOn) {
        list.U32(kQuest).U8(1);
        WriteMission(missions.U32(kQuest), hunt);
    }
    Zone::Send(player, list);
    Zone::Send(player, missions);
}

constexpr ZonePacket kPackets[] = {{kAskQuestActive, SetQuestActive}};

}  // namespace

void TalkAboutHunt(ZoneActor& player, int npcId) {
    HareHunt& hunt = GetSheet(player).hunt;
    if (!hunt.isOn) {
        hunt = {.isOn = true};
        SendDialogueLine(player, npcId,
                         "There is! Hares eat the herbs in my garden. Hunt two of them for me, will you?");
        PacketWriter quest(kTellQuestAdded);
        Zone::Send(player, WriteMission(quest.U32(kQuest).U8(1), hunt));
    } else if (hunt.hunted < kHaresWanted) {
        SendDialogueLine(player, npcId,
                         "The thyme is still being eaten. They live to the south, on the meadow.");
    } else {
        hunt = {};
        SendDialogueLine(player, npcId,
                         "My garden thanks you, and so do I. Take this, and a book for the evenings.");
        Zone::Send(player, PacketWriter(kTellQuestRemoved).U32(kQuest));
        Pay(player, -kReward);
        GiveItem(player, kBook, 1);
    }
    SendCloseButton(player, npcId);
}

void CountHuntedMonster(ZoneActor& player, int job) {
    HareHunt& hunt = GetSheet(player).hunt;
    if (!hunt.isOn || job != kHare || hunt.hunted == kHaresWanted) return;
    ++hunt.hunted;
    PacketWriter update(kTellQuestHunted);
    update.U16(1).U32(kQuest).U32(kHare).U16(kHaresWanted).U16(hunt.hunted);
    Zone::Send(player, update);
}

constinit const ZoneHandlers kZoneQuestHandlers{.packets = kPackets, .onMapLoaded = OnMapLoaded};
