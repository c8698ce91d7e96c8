// The work that the innkeeper has: hares are in her herb garden.
#include "sample/servers/zone/bag.h"
#include "sample/servers/zone/innkeeper.h"
#include "sample/servers/zone/sheet.h"
#include "sample/servers/zone/zone.h"
#include "sample/things.h"

namespace {

constexpr int kQuest = 7001, kWanted = 2, kReward = 150;  // zeny
constexpr std::size_t kObjective = 30;

// Times and the one thing to hunt; room for two more.
PacketWriter& DescribeMission(PacketWriter& packet, const HareHunt& hunt) {
    packet.U32(0).U32(0).U16(1);
    packet.U32(kHare).U16(hunt.hunted).FixedText("Meadow Hare", kNameBytes);
    return packet.Skip(2 * kObjective);
}

void SetActive(Zone&, Being& player, ByteReader& in) {
    const int quest = in.I32();
    if (quest == kQuest && SheetOf(player).hunt.isOn)
        Zone::Tell(player, PacketWriter(kTellQuestActive).U32(kQuest).U8(in.U8()));
}

void Arrive(Zone&, Being& player) {
    const HareHunt& hunt = SheetOf(player).hunt;
    PacketWriter list(kTellQuests), missions(kTellQuestHunts);
    list.U32(hunt.isOn);
    missions.U32(hunt.isOn);
    if (hunt.isOn) {
        list.U32(kQuest).U8(1);
        DescribeMission(missions.U32(kQuest), hunt);
    }
    Zone::Tell(player, list);
    Zone::Tell(player, missions);
}

constexpr ZonePacket kErrandsPackets[] = {{kAskQuestActive, SetActive}};

}  // namespace

void AskForHunt(Being& player, int npcId) {
    HareHunt& hunt = SheetOf(player).hunt;
    if (!hunt.isOn) {
        hunt = {.isOn = true};
        Say(player, npcId, "There is! Hares eat the herbs in my garden. Hunt two of them for me, will you?");
        PacketWriter quest(kTellQuestAdded);
        Zone::Tell(player, DescribeMission(quest.U32(kQuest).U8(1), hunt));
    } else if (hunt.hunted < kWanted) {
        Say(player, npcId, "The thyme is still being eaten. They live to the south, on the meadow.");
    } else {
        hunt = {};
        Say(player, npcId, "My garden thanks you, and so do I. Take this, and a book for the evenings.");
        Zone::Tell(player, PacketWriter(kTellQuestRemoved).U32(kQuest));
        Pay(player, -kReward);
        Give(player, kBook, 1);
    }
    EndTalk(player, npcId);
}

void CountHunted(Being& player, int job) {
    HareHunt& hunt = SheetOf(player).hunt;
    if (!hunt.isOn || job != kHare || hunt.hunted == kWanted) return;
    ++hunt.hunted;
    PacketWriter news(kTellQuestHunted);
    news.U16(1).U32(kQuest).U32(kHare).U16(kWanted).U16(hunt.hunted);
    Zone::Tell(player, news);
}

constinit const ZoneSubject kErrandsSubject{.packets = kErrandsPackets, .arrive = Arrive};
