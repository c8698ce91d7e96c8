/*
 * Copies the state in `g_session` into tagged chunks and back. `WriteSessionChunk` and
 * `ReadSessionChunk` pick the code by chunk number. For the chunks in `kSubjects` one function
 * serves both directions, because the `StateArchive` decides at each field whether to store or
 * overwrite it. Quests and shortcuts have separate functions for writing and reading, since their
 * records have a fixed layout. List elements such as items and members are complete tagged lists
 * inside the payload of one record. Tags belong to the file format: if one changes, existing
 * recordings silently lose that field.
 */
#include "replay/session_state.h"

#include <algorithm>

#include "core/byte_reader.h"
#include "core/byte_writer.h"
#include "replay/state_archive.h"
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

// Width of a stored name in bytes. A longer name is cut to it when it is written.
constexpr std::size_t kCompanionName = 32;

// When reading, a field whose tag is missing in the recording keeps its current value. This holds
// for all fields that go through the archive.
void SerializePlayerStatus(StateArchive& archive) {
    PlayerStatus& status = g_session.m_status;
    archive.Number(1010, g_session.m_accountId);
    archive.Number(1011, g_session.m_charId);
    archive.Number(1014, g_session.m_playerJob);
    archive.Number(1015, status.baseExp);
    archive.Number(1016, status.baseLevel);
    archive.Number(1017, status.statusPoints);
    archive.Number(1018, status.nextBaseExp);
    archive.Number(1019, status.jobLevel);
    archive.Number(1020, status.skillPoints);
    archive.Number(1021, status.guildSkillPoints);
    archive.Number(1022, status.homunSkillPoints);
    // `Numbers` uses one tag for each value, so this array has the tags 1024 to 1029 at its
    // disposal. A seventh value would collide with 1030, and when reading, the last record with a
    // tag replaces the earlier ones.
    archive.Numbers(1024, status.stats.base);
    archive.Numbers(1030, status.stats.raiseCost);
    // The order in which recordings store these values.
    constexpr DerivedStat kDerived[] = {
        DerivedStat::AttackDelay,  DerivedStat::Attack,
        DerivedStat::MagicDefence, DerivedStat::Last,
        DerivedStat::Defence,      DerivedStat::DefenceBonus,
        DerivedStat::AttackBonus,  DerivedStat::MagicAttackBonus,
        DerivedStat::MagicAttack,  DerivedStat::MagicDefenceBonus,
        DerivedStat::Hit,          DerivedStat::Flee,
        DerivedStat::Critical,     DerivedStat::FleeBonus,
    };
    // The 14 values take the tags 1036 to 1049, right up to 1050 below. The position in `kDerived`
    // decides the tag, not the value of the enum: `Hit` is at index 10 and gets 1046. Reordering
    // the array would mix up the values of existing recordings.
    std::uint16_t tag = 1036;
    for (const DerivedStat value : kDerived)
        archive.Number(tag++, status.derived[static_cast<std::size_t>(value)]);
    archive.Number(1050, g_session.m_equipment.ammoIndex);
    archive.Number(1051, g_session.m_zeny);
    archive.Number(1052, status.speed);
    archive.Number(1053, status.manner);
    archive.Number(1054, status.nextJobExp);
    archive.Number(1055, status.jobExp);
    archive.Number(1056, status.status3);
}

void SerializeAppearance(StateArchive& archive) {
    PlayerAppearance& look = g_session.m_appearance;
    ViewedPlayer& viewed = g_session.m_viewedPlayer;
    archive.Number(1060, look.head);
    archive.Number(1061, look.weapon);
    archive.Number(1062, look.shield);
    archive.Number(1063, look.bodyPalette);
    archive.Number(1064, look.headPalette);
    // Only 1065 to 1067 are free here, so there is room for three values. The same goes for 1075
    // to 1077 below.
    archive.Numbers(1065, look.accessories);
    archive.Number(1068, look.bodyState);
    archive.Number(1069, look.healthState);
    archive.Number(1070, g_session.m_playerOption);
    archive.Number(1071, look.robe);
    archive.Number(1072, viewed.job);
    archive.Number(1073, viewed.sex);
    archive.Number(1074, viewed.head);
    archive.Numbers(1075, viewed.accessories);
    archive.Number(1078, viewed.bodyPalette);
    archive.Number(1079, viewed.headPalette);
    archive.Number(1080, viewed.robe);
    archive.FixedText(1081, viewed.name, kNameBytes);
}

// Leaves out the options that players can switch. Otherwise watching a recording would change the player's
// own options.
void SerializeCharacter(StateArchive& archive) {
    SerializePlayerStatus(archive);
    SerializeAppearance(archive);
    // `Byte` stores a single byte, so just the lowest 8 bits of the value survive. `Number` stores
    // four.
    archive.Byte(1082, g_session.m_map.side);
    archive.Byte(1085, g_session.m_playerFont);
    CartState& cart = g_session.m_cart;
    archive.Number(1086, cart.itemCount);
    archive.Number(1087, cart.maxItemCount);
    archive.Number(1088, cart.weight);
    archive.Number(1089, cart.maxWeight);
    archive.Number(1090, g_session.m_ownShop.slots);
    archive.Number(1094, g_session.m_party.expShare);
    archive.Number(1095, g_session.m_party.isPickupFree);
    archive.Number(1096, g_session.m_party.sharesItems);
}

void SerializeStats(StateArchive& archive) {
    PlayerStatus& status = g_session.m_status;
    // Has room for six values, up to tag 2015.
    archive.Numbers(2010, status.stats.bonus);
    archive.Number(2016, status.attackRange);
    archive.Number(2017, status.weight);
    archive.Number(2018, status.maxWeight);
    archive.Number(2029, g_session.m_hp);
    archive.Number(2030, g_session.m_maxHp);
    archive.Number(2031, g_session.m_sp);
    archive.Number(2032, g_session.m_maxSp);
}

// Works on a copy because `Elements` clears and refills a plain list, while a `MemberList` is
// replaced through `Assign`. If the recording lacks the tag, the copy still holds the present
// members, and assigning it changes nothing in the list.
void SerializeMembers(StateArchive& archive, std::uint16_t tag, MemberList& people) {
    std::list<PartyMemberInfo> members(people.begin(), people.end());
    archive.Elements(tag, members);
    // `IsLoaded` is false while writing, so saving a recording never assigns to the session.
    if (archive.IsLoaded()) people.Assign(std::move(members));
}

void SerializeParty(StateArchive& archive) {
    archive.Number(4011, g_session.m_map.showsRank);
    archive.Number(4012, g_session.m_party.isLeader);
    archive.Text(4014, g_session.m_party.name);
    SerializeMembers(archive, 4015, g_session.m_party.members);
    // Friends are stored in the same form as party members.
    SerializeMembers(archive, 4016, g_session.m_friends);
}

// Copies, serializes and assigns in the same way as `SerializeMembers`.
void SerializeItemList(StateArchive& archive, std::uint16_t tag, ItemList& bag) {
    std::list<ItemInfo> items(bag.begin(), bag.end());
    archive.Elements(tag, items);
    if (archive.IsLoaded()) bag.Assign(std::move(items));
}

// The position of an item in the record is its slot. That is why all slots are written, including
// the empty ones, and why the items go into an array instead of a list.
void SerializeEquipment(StateArchive& archive, std::uint16_t tag, EquipmentSet& worn) {
    EquipmentSet::Slots items;
    std::ranges::copy(worn, items.begin());
    archive.Elements(tag, items);
    if (archive.IsLoaded()) worn.Assign(items);
}

// Stores a record for each slot of the trade, even if the slot is empty.
void SerializeExchangeItems(StateArchive& archive, std::uint16_t tag, ItemList& offers) {
    std::array<ItemInfo, ExchangeState::kMaxOffers> places;
    // `offers` must not have more than `kMaxOffers` items, since the copy doesn't check the end of
    // the array. The places after the last offer keep their default value.
    std::ranges::copy(offers, places.begin());
    archive.Elements(tag, places);
    std::list<ItemInfo> items;
    // Drops the filler places again. With two offers, `kMaxOffers` elements are written, but only
    // the two with a count other than 0 return to the list.
    std::ranges::copy_if(places, std::back_inserter(items), [](const ItemInfo& i) { return i.count != 0; });
    if (archive.IsLoaded()) offers.Assign(std::move(items));
}

void SerializeItems(StateArchive& archive) {
    std::list<ItemInfo> none;  // Recordings contain this list, but it is always empty.
    NpcShop& npcShop = g_session.m_npcShop;
    VisitedShop& visitedShop = g_session.m_visitedShop;
    OwnShop& ownShop = g_session.m_ownShop;
    // The tags from 4510 are lists of varying length. Those from 4601 have a fixed number of
    // places.
    SerializeItemList(archive, 4510, g_session.m_inventory);
    SerializeItemList(archive, 4511, npcShop.offered);
    SerializeItemList(archive, 4512, npcShop.bought);
    archive.Elements(4513, none);
    SerializeItemList(archive, 4514, npcShop.sold);
    SerializeItemList(archive, 4515, g_session.m_storage.items);
    SerializeItemList(archive, 4516, g_session.m_cart.items);
    SerializeItemList(archive, 4517, visitedShop.offered);
    SerializeItemList(archive, 4518, ownShop.goods);
    SerializeItemList(archive, 4519, ownShop.offered);
    SerializeItemList(archive, 4520, visitedShop.picked);
    SerializeItemList(archive, 4521, ownShop.setUp);
    SerializeItemList(archive, 4522, visitedShop.ordered);
    Equipment& equipment = g_session.m_equipment;
    SerializeEquipment(archive, 4601, equipment.worn);
    SerializeEquipment(archive, 4602, equipment.viewed);
    SerializeEquipment(archive, 4603, equipment.costume);
    SerializeEquipment(archive, 4604, equipment.viewedCostume);
    ExchangeState& exchange = g_session.m_exchange;
    SerializeExchangeItems(archive, 4605, exchange.mine);
    SerializeExchangeItems(archive, 4606, exchange.others);
    archive.Number(4701, exchange.myZeny);
    archive.Number(4702, exchange.othersZeny);
}

// Takes six tags in a row, which the caller has to keep free. For the homunculus these are 5124 to
// 5129: target, x, y, then the three flags, so `hasMove` gets 5127. The order of the pointers is
// therefore part of the format.
void SerializeCompanionOrder(StateArchive& archive, std::uint16_t tag, CompanionOrder& order) {
    for (int* value : {&order.targetId, &order.x, &order.y}) archive.Number(tag++, *value);
    for (bool* flag : {&order.hasMove, &order.isConsumed, &order.hasTarget}) archive.Number(tag++, *flag);
}

void SerializeHomunculus(StateArchive& archive) {
    HomunInfo& homun = g_session.m_homun;
    archive.Number(5101, homun.actorId);
    archive.FixedText(5102, homun.name, kCompanionName);
    // Seven tags are free for the stats, 5103 to 5109. The mercenary has the same room from 5203.
    archive.Numbers(5103, homun.stats);
    archive.Number(5110, homun.attackDelay);
    archive.Number(5111, homun.isPresent);
    archive.Number(5112, homun.level);
    archive.Number(5113, homun.hp);
    archive.Number(5114, homun.maxHp);
    archive.Number(5115, homun.sp);
    archive.Number(5116, homun.maxSp);
    archive.Number(5117, homun.intimacy);
    archive.Number(5118, homun.accessory);
    archive.Number(5119, homun.exp);
    archive.Number(5120, homun.maxExp);
    archive.Number(5121, homun.hunger);
    archive.Number(5123, homun.isRenamed);
    SerializeCompanionOrder(archive, 5124, homun.order);
    archive.Number(5130, homun.job);
    archive.Number(5132, homun.command);
    archive.Number(5133, homun.warnedHunger);
    archive.Number(5134, homun.attackRange);
}

void SerializeMercenary(StateArchive& archive) {
    MerInfo& mer = g_session.m_mer;
    archive.Number(5201, mer.actorId);
    archive.FixedText(5202, mer.name, kCompanionName);
    archive.Numbers(5203, mer.stats);
    archive.Number(5210, mer.attackDelay);
    archive.Number(5211, mer.hp);
    archive.Number(5212, mer.maxHp);
    archive.Number(5213, mer.isPresent);
    archive.Number(5214, mer.level);
    archive.Number(5215, mer.sp);
    archive.Number(5216, mer.maxSp);
    archive.Number(5217, mer.faith);
    archive.Number(5218, mer.summonCount);
    archive.Number(5219, mer.killCount);
    archive.Number(5220, mer.attackRange);
    archive.Number(5221, mer.endTime);
    SerializeCompanionOrder(archive, 5222, mer.order);
    archive.Number(5228, mer.job);
}

// Stores the fields of each companion whether it is present or not. For the homunculus and the
// mercenary, `isPresent` is one of these fields.
void SerializeCompanions(StateArchive& archive) {
    SerializeHomunculus(archive);
    SerializeMercenary(archive);
    PetInfo& pet = g_session.m_pet;
    archive.Number(5301, pet.actorId);
    archive.Number(5302, pet.isRenamed);
    archive.FixedText(5303, pet.name, kCompanionName);
    archive.Number(5304, pet.accessory);
    archive.Number(5305, pet.job);
    archive.Number(5306, pet.level);
    archive.Number(5307, pet.hunger);
    archive.Number(5308, pet.intimacy);
    archive.Number(5309, pet.eggIndex);
    archive.Number(5310, pet.lastHunger);
    ServantInfo& servant = g_session.m_servant;
    archive.Number(5401, servant.actorId);
    archive.Number(5402, servant.hp);
    archive.Number(5403, servant.sp);
    archive.Number(5404, servant.maxHp);
    archive.Number(5405, servant.maxSp);
}

void SerializeDungeon(StateArchive& archive) {
    MemorialDungeon& dungeon = g_session.m_memorialDungeon;
    archive.Number(5510, dungeon.isShown);
    archive.Number(5511, dungeon.windowX);
    archive.Number(5512, dungeon.windowY);
    archive.Number(5513, dungeon.state);
    archive.Text(5515, dungeon.name);
    archive.Number(5516, dungeon.queueNumber);
    archive.Number(5517, dungeon.closesAt);
    archive.Number(5518, dungeon.endsAt);
}

// Connects a chunk number with the tag that opens its list and the function for its fields. The
// tag after `beginTag` closes the list, so no field may use it.
struct Subject {
    int chunk;
    std::uint16_t beginTag;
    void (*serialize)(StateArchive&);
};
// Writing and reading both look here, so a new row works in both directions. Chunks 6 and 13 are
// missing because they are handled before the search.
constexpr Subject kSubjects[] = {
    {kCharacterChunk, 1000, SerializeCharacter},
    {4, 2000, SerializeStats},
    {7, 4000, SerializeParty},
    {8, 4500, SerializeItems},
    {9, 5000, SerializeCompanions},
    {10, 5500, SerializeDungeon},
};

// ---- Quests and shortcuts: records of a fixed size

constexpr int kQuestChunk = 6, kShortcutChunk = 13;
constexpr std::uint16_t kQuestsBegin = 3500, kQuest = 3510;
// A quest has 16 bytes of numbers, followed by 4 + 4 + 48 = 56 bytes for each target. Three
// targets would end at byte 184, and the rest up to 196 is filled with zeros.
constexpr std::size_t kQuestSize = 196, kTargetName = 48;

std::vector<std::uint8_t> WriteQuests() {
    std::vector<std::uint8_t> list;
    AppendTaggedRecord(list, kQuestsBegin);
    for (const QuestRecord& quest : g_session.m_quests) {
        ByteWriter record;
        record.U32(quest.questId).U32(quest.isActive).U32(quest.endTime).U32(quest.targetCount);
        // Writes unused targets too, so each target has a fixed place. `targetCount` tells how
        // many are in use.
        for (const QuestTarget& target : quest.targets) {
            record.U32(target.monsterId).U32(target.count);
            // At most 47 bytes of the name are kept, which leaves one of the 48 for a closing
            // zero.
            record.FixedText(target.name.substr(0, kTargetName - 1), kTargetName);
        }
        record.GetBytes().resize(kQuestSize);
        AppendTaggedRecord(list, kQuest, record.GetBytes());
    }
    AppendTaggedRecord(list, kQuestsBegin + 1);
    return list;
}

QuestRecord ReadQuest(ByteReader in) {
    QuestRecord quest;
    quest.questId = in.I32();
    // Only the value 1 means active, other numbers don't.
    quest.isActive = in.I32() == 1;
    quest.endTime = in.U32();
    // The count comes from the file, so it is limited to the size of the array before anything can
    // use it as a bound. A stored 0xffffffff is read as -1 and becomes 0.
    quest.targetCount = std::clamp<int>(in.I32(), 0, static_cast<int>(quest.targets.size()));
    for (QuestTarget& target : quest.targets) {
        target.monsterId = in.I32();
        target.count = in.I32();
        target.name = in.FixedText(kTargetName);
    }
    return quest;
}

// Collects the quests in a list of its own first. If the bytes aren't a quest list, the session
// keeps its quests, while a valid list without quests empties them.
bool ReadQuests(std::span<const std::uint8_t> bytes) {
    std::list<QuestRecord> quests;
    const int end = ReadTaggedList(bytes, kQuestsBegin, [&](const TaggedRecord& record) {
        // Records with other tags are ignored.
        if (record.tag == kQuest) quests.push_back(ReadQuest(ByteReader(record.payload)));
    });
    if (end >= 0) g_session.m_quests.Assign(std::move(quests));
    return end >= 0;
}

constexpr std::uint16_t kShortcutsBegin = 7000, kBars = 7100, kQuickSlots = 7101;

std::vector<std::uint8_t> WriteShortcuts() {
    ByteWriter bars, quick;
    for (int i = 0; i < Shortcuts::kSlots; ++i) {
        // A slot takes 7 bytes: 1 for the kind, 4 for the id and 2 for the count. Its number isn't
        // stored but follows from its position, which is why empty slots are written as well.
        const ShortcutSlot& slot = g_session.m_shortcuts[i];
        (i < Shortcuts::kBarSlots ? bars : quick).U8(slot.kind).U32(slot.id).U16(slot.count);
    }
    std::vector<std::uint8_t> list;
    AppendTaggedRecord(list, kShortcutsBegin);
    AppendTaggedRecord(list, kBars, bars.GetBytes());
    AppendTaggedRecord(list, kQuickSlots, quick.GetBytes());
    AppendTaggedRecord(list, kShortcutsBegin + 1);
    return list;
}

bool ReadShortcuts(std::span<const std::uint8_t> bytes) {
    return ReadTaggedList(bytes, kShortcutsBegin, [](const TaggedRecord& record) {
               if (record.tag != kBars && record.tag != kQuickSlots) return;
               const bool isBars = record.tag == kBars;
               const int end = isBars ? Shortcuts::kBarSlots : Shortcuts::kSlots;
               ByteReader in(record.payload);
               // The quick slots continue the numbering of the bars, so their first entry belongs
               // to slot `kBarSlots`. The braces guarantee evaluation from left to right, so kind,
               // id and count are read in the order in which they were written. Parentheses
               // wouldn't guarantee that.
               for (int slot = isBars ? 0 : Shortcuts::kBarSlots; slot < end; ++slot)
                   g_session.m_shortcuts.Set(slot, {in.U8(), in.U32(), in.I16()});
           }) >= 0;
}

// Returns the size of the list at the beginning of the bytes, including its begin and end record. Returns -1
// if the bytes begin with anything else.
int GetListSize(std::span<const std::uint8_t> bytes, std::uint16_t beginTag) {
    // The records themselves don't matter here, only the returned size.
    return ReadTaggedList(bytes, beginTag, [](const TaggedRecord&) {});
}

// The first tags of a nested list. Nested tags can't clash with those of the chunk, because they
// are inside a payload. 252 closes a member, so its fields start at 253.
constexpr std::uint16_t kItemBegin = 281, kMemberBegin = 251;

// The recording stores the opposite of `isOnline`, so the flag is inverted before and after. When
// writing, this gives back the same value. `isThere` is written as 1, and what is read for it is
// dropped.
void SerializeMember(StateArchive& archive, PartyMemberInfo& member) {
    bool isThere = true, isOffline = !member.isOnline;
    archive.Number(253, isThere);
    archive.Number(254, member.accountId);
    archive.Number(255, member.charId);
    archive.Number(258, member.role);
    archive.Number(259, isOffline);
    archive.Number(260, member.color);
    // The texts come after the numbers although their tags are lower. Reading doesn't depend on
    // this, as it finds fields by tag.
    archive.Text(256, member.name);
    archive.Text(257, member.mapName);
    member.isOnline = !isOffline;
}

}  // namespace

void WriteElement(std::vector<std::uint8_t>& bytes, const ItemInfo& item) { item.WriteTagged(bytes); }

// `bytes` can contain further items behind this one, so the size is determined first and the item
// gets only its own part. The caller uses the returned size to step to the next item: with items
// of 100 and 120 bytes, the second call begins at byte 100.
int ReadElement(std::span<const std::uint8_t> bytes, ItemInfo& item) {
    const int size = GetListSize(bytes, kItemBegin);
    if (size > 0) item.ReadTagged({bytes.begin(), bytes.begin() + size});
    return size;
}

void WriteElement(std::vector<std::uint8_t>& bytes, const PartyMemberInfo& member) {
    // `SerializeMember` needs a changeable object because it also reads, so a const member has to
    // be copied.
    PartyMemberInfo copy = member;
    StateArchive archive(kMemberBegin);
    SerializeMember(archive, copy);
    const auto record = archive.Finish();
    bytes.insert(bytes.end(), record.begin(), record.end());
}

int ReadElement(std::span<const std::uint8_t> bytes, PartyMemberInfo& member) {
    const int size = GetListSize(bytes, kMemberBegin);
    // Must come before `first(size)`, where -1 would turn into a huge unsigned length.
    if (size <= 0) return size;
    StateArchive archive(kMemberBegin, bytes.first(size));
    SerializeMember(archive, member);
    return size;
}

// Returns an empty vector for an unknown chunk. A known chunk has at least its begin and end
// record, even if there is nothing in between.
std::vector<std::uint8_t> WriteSessionChunk(int chunk) {
    if (chunk == kQuestChunk) return WriteQuests();
    if (chunk == kShortcutChunk) return WriteShortcuts();
    const auto* subject = std::ranges::find(kSubjects, chunk, &Subject::chunk);
    if (subject == std::end(kSubjects)) return {};
    StateArchive archive(subject->beginTag);
    subject->serialize(archive);
    return archive.Finish();
}

bool ReadSessionChunk(int chunk, std::span<const std::uint8_t> bytes) {
    if (chunk == kQuestChunk) return ReadQuests(bytes);
    if (chunk == kShortcutChunk) return ReadShortcuts(bytes);
    const auto* subject = std::ranges::find(kSubjects, chunk, &Subject::chunk);
    if (subject == std::end(kSubjects)) return false;
    // The constructor takes in all records before `serialize` asks for the first one, so their
    // order in the chunk doesn't matter.
    StateArchive archive(subject->beginTag, bytes);
    subject->serialize(archive);
    return archive.IsLoaded();
}
