#include "replay/session_state.h"

#include <algorithm>

#include "core/byte_reader.h"
#include "core/byte_writer.h"
#include "replay/state_list.h"
#include "session/character/player_state.h"
#include "session/companions/companions.h"
#include "session/items/cart.h"
#include "session/items/equipment.h"
#include "session/items/storage.h"
#include "session/map/map_state.h"
#include "session/map/memorial_dungeon.h"
#include "session/npc/quests.h"
#include "session/party/party.h"
#include "session/session.h"
#include "session/skills/shortcuts.h"
#include "session/trade/exchange.h"
#include "session/trade/shops.h"
#include "shell/packet_ids.h"

namespace {

constexpr std::size_t kCompanionName = 32;

void ListSheet(StateList& list) {
    PlayerStatus& status = g_session.m_status;
    list.Number(1010, g_session.m_accountId);
    list.Number(1011, g_session.m_charId);
    list.Number(1014, g_session.m_playerJob);
    list.Number(1015, status.baseExp);
    list.Number(1016, status.baseLevel);
    list.Number(1017, status.statusPoints);
    list.Number(1018, status.nextBaseExp);
    list.Number(1019, status.jobLevel);
    list.Number(1020, status.skillPoints);
    list.Number(1021, status.guildSkillPoints);
    list.Number(1022, status.homunSkillPoints);
    list.Numbers(1024, status.stats.base);
    list.Numbers(1030, status.stats.raiseCost);
    // The order in which recordings store these values.
    constexpr DerivedValue kDerived[] = {
        DerivedValue::AttackDelay,  DerivedValue::Attack,
        DerivedValue::MagicDefence, DerivedValue::Last,
        DerivedValue::Defence,      DerivedValue::DefenceBonus,
        DerivedValue::AttackBonus,  DerivedValue::MagicAttackBonus,
        DerivedValue::MagicAttack,  DerivedValue::MagicDefenceBonus,
        DerivedValue::Hit,          DerivedValue::Flee,
        DerivedValue::Critical,     DerivedValue::FleeBonus,
    };
    std::uint16_t tag = 1036;
    for (const DerivedValue value : kDerived)
        list.Number(tag++, status.derived[static_cast<std::size_t>(value)]);
    list.Number(1050, g_session.m_equipment.ammoIndex);
    list.Number(1051, g_session.m_zeny);
    list.Number(1052, status.speed);
    list.Number(1053, status.manner);
    list.Number(1054, status.nextJobExp);
    list.Number(1055, status.jobExp);
    list.Number(1056, status.status3);
}

void ListLooks(StateList& list) {
    PlayerLook& look = g_session.m_look;
    ViewedPlayer& viewed = g_session.m_viewedPlayer;
    list.Number(1060, look.head);
    list.Number(1061, look.weapon);
    list.Number(1062, look.shield);
    list.Number(1063, look.bodyPalette);
    list.Number(1064, look.headPalette);
    list.Numbers(1065, look.accessories);
    list.Number(1068, look.bodyState);
    list.Number(1069, look.healthState);
    list.Number(1070, g_session.m_playerOption);
    list.Number(1071, look.robe);
    list.Number(1072, viewed.job);
    list.Number(1073, viewed.sex);
    list.Number(1074, viewed.head);
    list.Numbers(1075, viewed.accessories);
    list.Number(1078, viewed.bodyPalette);
    list.Number(1079, viewed.headPalette);
    list.Number(1080, viewed.robe);
    list.FixedText(1081, viewed.name, kNameBytes);
}

// Leaves out the options that players can switch. Otherwise another player's recording would change them.
void ListCharacter(StateList& list) {
    ListSheet(list);
    ListLooks(list);
    list.Byte(1082, g_session.m_map.side);
    list.Byte(1085, g_session.m_playerFont);
    CartState& cart = g_session.m_cart;
    list.Number(1086, cart.itemCount);
    list.Number(1087, cart.maxItemCount);
    list.Number(1088, cart.weight);
    list.Number(1089, cart.maxWeight);
    list.Number(1090, g_session.m_ownShop.slots);
    list.Number(1094, g_session.m_party.expShare);
    list.Number(1095, g_session.m_party.isPickupFree);
    list.Number(1096, g_session.m_party.sharesItems);
}

void ListNumbers(StateList& list) {
    PlayerStatus& status = g_session.m_status;
    list.Numbers(2010, status.stats.bonus);
    list.Number(2016, status.attackRange);
    list.Number(2017, status.weight);
    list.Number(2018, status.maxWeight);
    list.Number(2029, g_session.m_hp);
    list.Number(2030, g_session.m_maxHp);
    list.Number(2031, g_session.m_sp);
    list.Number(2032, g_session.m_maxSp);
}

void ListPeople(StateList& list, std::uint16_t tag, MemberList& people) {
    std::list<PartyMemberInfo> members(people.begin(), people.end());
    list.Elements(tag, members);
    if (list.IsThere()) people.Assign(std::move(members));
}

void ListParty(StateList& list) {
    list.Number(4011, g_session.m_map.showsRank);
    list.Number(4012, g_session.m_party.isLeader);
    list.Text(4014, g_session.m_party.name);
    ListPeople(list, 4015, g_session.m_party.members);
    ListPeople(list, 4016, g_session.m_friends);
}

void ListBag(StateList& list, std::uint16_t tag, ItemBag& bag) {
    std::list<ItemInfo> items(bag.begin(), bag.end());
    list.Elements(tag, items);
    if (list.IsThere()) bag.Assign(std::move(items));
}

void ListWorn(StateList& list, std::uint16_t tag, WearSet& worn) {
    WearSet::Slots items;
    std::ranges::copy(worn, items.begin());
    list.Elements(tag, items);
    if (list.IsThere()) worn.Assign(items);
}

// Stores a record for each slot of the trade, even if the slot is empty.
void ListOffers(StateList& list, std::uint16_t tag, ItemBag& offers) {
    std::array<ItemInfo, ExchangeState::kMostOffers> places;
    std::ranges::copy(offers, places.begin());
    list.Elements(tag, places);
    std::list<ItemInfo> items;
    std::ranges::copy_if(places, std::back_inserter(items), [](const ItemInfo& i) { return i.count != 0; });
    if (list.IsThere()) offers.Assign(std::move(items));
}

void ListItems(StateList& list) {
    std::list<ItemInfo> none;  // Recordings contain this list, but it is always empty.
    NpcShop& npcShop = g_session.m_npcShop;
    VisitedShop& visitedShop = g_session.m_visitedShop;
    OwnShop& ownShop = g_session.m_ownShop;
    ListBag(list, 4510, g_session.m_inventory);
    ListBag(list, 4511, npcShop.offered);
    ListBag(list, 4512, npcShop.bought);
    list.Elements(4513, none);
    ListBag(list, 4514, npcShop.sold);
    ListBag(list, 4515, g_session.m_storage.items);
    ListBag(list, 4516, g_session.m_cart.items);
    ListBag(list, 4517, visitedShop.offered);
    ListBag(list, 4518, ownShop.goods);
    ListBag(list, 4519, ownShop.offered);
    ListBag(list, 4520, visitedShop.picked);
    ListBag(list, 4521, ownShop.setUp);
    ListBag(list, 4522, visitedShop.ordered);
    Equipment& equipment = g_session.m_equipment;
    ListWorn(list, 4601, equipment.worn);
    ListWorn(list, 4602, equipment.viewed);
    ListWorn(list, 4603, equipment.costume);
    ListWorn(list, 4604, equipment.viewedCostume);
    ExchangeState& exchange = g_session.m_exchange;
    ListOffers(list, 4605, exchange.mine);
    ListOffers(list, 4606, exchange.others);
    list.Number(4701, exchange.myZeny);
    list.Number(4702, exchange.othersZeny);
}

void ListOrder(StateList& list, std::uint16_t tag, CompanionOrder& order) {
    for (int* value : {&order.targetId, &order.x, &order.y}) list.Number(tag++, *value);
    for (bool* flag : {&order.hasMove, &order.isConsumed, &order.hasTarget}) list.Number(tag++, *flag);
}

void ListHomunculus(StateList& list) {
    HomunInfo& homun = g_session.m_homun;
    list.Number(5101, homun.actorId);
    list.FixedText(5102, homun.name, kCompanionName);
    list.Numbers(5103, homun.stats);
    list.Number(5110, homun.attackDelay);
    list.Number(5111, homun.isPresent);
    list.Number(5112, homun.level);
    list.Number(5113, homun.hp);
    list.Number(5114, homun.maxHp);
    list.Number(5115, homun.sp);
    list.Number(5116, homun.maxSp);
    list.Number(5117, homun.intimacy);
    list.Number(5118, homun.accessory);
    list.Number(5119, homun.exp);
    list.Number(5120, homun.maxExp);
    list.Number(5121, homun.hunger);
    list.Number(5123, homun.isRenamed);
    ListOrder(list, 5124, homun.order);
    list.Number(5130, homun.job);
    list.Number(5132, homun.command);
    list.Number(5133, homun.warnedHunger);
    list.Number(5134, homun.attackRange);
}

void ListMercenary(StateList& list) {
    MerInfo& mer = g_session.m_mer;
    list.Number(5201, mer.actorId);
    list.FixedText(5202, mer.name, kCompanionName);
    list.Numbers(5203, mer.stats);
    list.Number(5210, mer.attackDelay);
    list.Number(5211, mer.hp);
    list.Number(5212, mer.maxHp);
    list.Number(5213, mer.isPresent);
    list.Number(5214, mer.level);
    list.Number(5215, mer.sp);
    list.Number(5216, mer.maxSp);
    list.Number(5217, mer.faith);
    list.Number(5218, mer.summonCount);
    list.Number(5219, mer.killCount);
    list.Number(5220, mer.attackRange);
    list.Number(5221, mer.endTime);
    ListOrder(list, 5222, mer.order);
    list.Number(5228, mer.job);
}

void ListCompanions(StateList& list) {
    ListHomunculus(list);
    ListMercenary(list);
    PetInfo& pet = g_session.m_pet;
    list.Number(5301, pet.actorId);
    list.Number(5302, pet.isRenamed);
    list.FixedText(5303, pet.name, kCompanionName);
    list.Number(5304, pet.accessory);
    list.Number(5305, pet.job);
    list.Number(5306, pet.level);
    list.Number(5307, pet.hunger);
    list.Number(5308, pet.intimacy);
    list.Number(5309, pet.eggIndex);
    list.Number(5310, pet.lastHunger);
    ServantInfo& servant = g_session.m_servant;
    list.Number(5401, servant.actorId);
    list.Number(5402, servant.hp);
    list.Number(5403, servant.sp);
    list.Number(5404, servant.maxHp);
    list.Number(5405, servant.maxSp);
}

void ListDungeon(StateList& list) {
    MemorialDungeon& dungeon = g_session.m_memorialDungeon;
    list.Number(5510, dungeon.isShown);
    list.Number(5511, dungeon.windowX);
    list.Number(5512, dungeon.windowY);
    list.Number(5513, dungeon.state);
    list.Text(5515, dungeon.name);
    list.Number(5516, dungeon.queueNumber);
    list.Number(5517, dungeon.closesAt);
    list.Number(5518, dungeon.endsAt);
}

struct Subject {
    int chunk;
    std::uint16_t beginTag;
    void (*list)(StateList&);
};
constexpr Subject kSubjects[] = {
    {kCharacterChunk, 1000, ListCharacter},
    {4, 2000, ListNumbers},
    {7, 4000, ListParty},
    {8, 4500, ListItems},
    {9, 5000, ListCompanions},
    {10, 5500, ListDungeon},
};

// ---- Quests and shortcuts: records of a fixed size

constexpr int kQuestChunk = 6, kShortcutChunk = 13;
constexpr std::uint16_t kQuestsBegin = 3500, kQuest = 3510;
constexpr std::size_t kQuestSize = 196, kTargetName = 48;

std::vector<std::uint8_t> WriteQuests() {
    std::vector<std::uint8_t> list;
    AppendTaggedRecord(list, kQuestsBegin);
    for (const QuestRecord& quest : g_session.m_quests) {
        ByteWriter record;
        record.U32(quest.questId).U32(quest.isActive).U32(quest.endTime).U32(quest.targetCount);
        for (const QuestTarget& target : quest.targets) {
            record.U32(target.monsterId).U32(target.count);
            record.FixedText(target.name.substr(0, kTargetName - 1), kTargetName);
        }
        record.Done().resize(kQuestSize);
        AppendTaggedRecord(list, kQuest, record.Done());
    }
    AppendTaggedRecord(list, kQuestsBegin + 1);
    return list;
}

QuestRecord ReadQuest(ByteReader in) {
    QuestRecord quest;
    quest.questId = in.I32();
    quest.isActive = in.I32() == 1;
    quest.endTime = in.U32();
    quest.targetCount = std::clamp<int>(in.I32(), 0, static_cast<int>(quest.targets.size()));
    for (QuestTarget& target : quest.targets) {
        target.monsterId = in.I32();
        target.count = in.I32();
        target.name = in.FixedText(kTargetName);
    }
    return quest;
}

bool ReadQuests(std::span<const std::uint8_t> bytes) {
    std::list<QuestRecord> quests;
    const int end = ReadTaggedList(bytes, kQuestsBegin, [&](const TaggedRecord& record) {
        if (record.tag == kQuest) quests.push_back(ReadQuest(ByteReader(record.payload)));
    });
    if (end >= 0) g_session.m_quests.Assign(std::move(quests));
    return end >= 0;
}

constexpr std::uint16_t kShortcutsBegin = 7000, kBars = 7100, kQuickSlots = 7101;

std::vector<std::uint8_t> WriteShortcuts() {
    ByteWriter bars, quick;
    for (int i = 0; i < Shortcuts::kSlots; ++i) {
        const ShortcutSlot& slot = g_session.m_shortcuts[i];
        (i < Shortcuts::kBarSlots ? bars : quick).U8(slot.kind).U32(slot.id).U16(slot.count);
    }
    std::vector<std::uint8_t> list;
    AppendTaggedRecord(list, kShortcutsBegin);
    AppendTaggedRecord(list, kBars, bars.Done());
    AppendTaggedRecord(list, kQuickSlots, quick.Done());
    AppendTaggedRecord(list, kShortcutsBegin + 1);
    return list;
}

bool ReadShortcuts(std::span<const std::uint8_t> bytes) {
    return ReadTaggedList(bytes, kShortcutsBegin, [](const TaggedRecord& record) {
               if (record.tag != kBars && record.tag != kQuickSlots) return;
               const bool isBars = record.tag == kBars;
               const int end = isBars ? Shortcuts::kBarSlots : Shortcuts::kSlots;
               ByteReader in(record.payload);
               for (int slot = isBars ? 0 : Shortcuts::kBarSlots; slot < end; ++slot)
                   g_session.m_shortcuts.Set(slot, {in.U8(), in.U32(), in.I16()});
           }) >= 0;
}

// Returns the size of the list at the beginning of the bytes, including its begin and end record. Returns -1
// if the bytes begin with anything else.
int SizeOfList(std::span<const std::uint8_t> bytes, std::uint16_t beginTag) {
    return ReadTaggedList(bytes, beginTag, [](const TaggedRecord&) {});
}

constexpr std::uint16_t kItemBegin = 281, kMemberBegin = 251;

void ListMember(StateList& list, PartyMemberInfo& member) {
    bool isThere = true, isOffline = !member.isOnline;
    list.Number(253, isThere);
    list.Number(254, member.accountId);
    list.Number(255, member.charId);
    list.Number(258, member.role);
    list.Number(259, isOffline);
    list.Number(260, member.color);
    list.Text(256, member.name);
    list.Text(257, member.mapName);
    member.isOnline = !isOffline;
}

}  // namespace

void WriteElement(std::vector<std::uint8_t>& bytes, const ItemInfo& item) { item.WriteTagged(bytes); }

int ReadElement(std::span<const std::uint8_t> bytes, ItemInfo& item) {
    const int size = SizeOfList(bytes, kItemBegin);
    if (size > 0) item.ReadTagged({bytes.begin(), bytes.begin() + size});
    return size;
}

void WriteElement(std::vector<std::uint8_t>& bytes, const PartyMemberInfo& member) {
    PartyMemberInfo copy = member;
    StateList list(kMemberBegin);
    ListMember(list, copy);
    const auto record = list.Finish();
    bytes.insert(bytes.end(), record.begin(), record.end());
}

int ReadElement(std::span<const std::uint8_t> bytes, PartyMemberInfo& member) {
    const int size = SizeOfList(bytes, kMemberBegin);
    if (size <= 0) return size;
    StateList list(kMemberBegin, bytes.first(size));
    ListMember(list, member);
    return size;
}

std::vector<std::uint8_t> WriteSessionChunk(int chunk) {
    if (chunk == kQuestChunk) return WriteQuests();
    if (chunk == kShortcutChunk) return WriteShortcuts();
    const auto* subject = std::ranges::find(kSubjects, chunk, &Subject::chunk);
    if (subject == std::end(kSubjects)) return {};
    StateList list(subject->beginTag);
    subject->list(list);
    return list.Finish();
}

bool ReadSessionChunk(int chunk, std::span<const std::uint8_t> bytes) {
    if (chunk == kQuestChunk) return ReadQuests(bytes);
    if (chunk == kShortcutChunk) return ReadShortcuts(bytes);
    const auto* subject = std::ranges::find(kSubjects, chunk, &Subject::chunk);
    if (subject == std::end(kSubjects)) return false;
    StateList list(subject->beginTag, bytes);
    subject->list(list);
    return list.IsThere();
}
