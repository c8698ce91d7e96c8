// Records what is on the map when a recording begins. It is written as the packets that would create it, so
// the playback passes them to their usual handlers.
#include <algorithm>

#include "core/tagged_record.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/player_state.h"
#include "gamemode/replay/replay.h"
#include "session/character/hands.h"
#include "session/character/player_state.h"
#include "session/higher_layers.h"
#include "session/map/server_clock.h"
#include "session/session.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "world/actors/pc.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/objects/item.h"
#include "world/objects/skill.h"
#include "world/space/directions.h"
#include "world/space/packed_cells.h"

namespace {

using Bytes = std::vector<std::uint8_t>;

enum Tag : std::uint16_t {
    kRoomTitle = 201,
    kShopTitle = 202,
    kCastBar = 203,
    kBuyingStoreTitle = 204,
    kSkillUnit = 205,
    kGraffiti = 206,
    kGroundItem = 207,
    kWalkingActor = 208,
    kStandingActor = 210,
    kWeaponClass = 211,
    kAreaUnit = 212,
    kTimedStatus = 19011,
    kPlayerIsHeld = 14011,
};

struct RecordedPacket {
    std::uint16_t tag;
    PacketId packetId;
};
constexpr RecordedPacket kActorPackets[] = {
    {kWalkingActor, kTellWalkingV6},   {kStandingActor, kTellStandingV6},
    {kWeaponClass, kTellAppearanceV1}, {kRoomTitle, kTellRoomTitle},
    {kShopTitle, kTellShopTitle},      {kBuyingStoreTitle, kTellBuyingStoreTitle}};
constexpr RecordedPacket kItemPackets[] = {{kGroundItem, kTellItemLies}};
constexpr RecordedPacket kUnitPackets[] = {
    {kSkillUnit, kTellSkillUnitV1}, {kGraffiti, kTellSkillUnitV2}, {kAreaUnit, kTellSkillUnitV3}};

void Append(Bytes& list, Tag tag, PacketWriter& packet) { AppendTaggedRecord(list, tag, packet.Get()); }

// --- Actors

// As in the server's packets, actors that aren't players have the id of their guild in the fields of their
// headgear.
ActorRecord GetAppearance(const CGameActor& actor) {
    ActorRecord look;
    look.guildId = actor.GetGuildId();
    look.emblemVersion = actor.GetEmblemVersion();
    if (const auto* pc = dynamic_cast<const CPc*>(&actor)) {
        look.head = pc->m_headNum;
        look.weapon = pc->m_weapon;
        if (pc->m_shield != 0) look.weapon = PackHands({pc->m_weapon, pc->m_shield});
        look.accessories = {pc->m_accessory1, pc->m_accessory2, pc->m_accessory3};
        look.headPalette = pc->m_headPalette;
        look.bodyPalette = pc->m_useOwnPalette;
        look.headDirection = pc->m_headDir;
        look.robe = std::max(pc->m_robe, 0);
        look.honour = pc->m_honor;
        look.virtue = pc->m_virtue;
    } else {
        look.head = actor.m_head;
        look.accessories = {actor.m_petAccessory, look.guildId >> 16, look.guildId & 0xffff};
    }
    return look;
}

int GetPose(const CGameActor& actor) {
    if (actor.m_state == kStateDead) return ActorRecord::kIsDead;
    return actor.m_state == kStateSit ? ActorRecord::kSits : ActorRecord::kStands;
}

void AppendActor(CGameMode& mode, Bytes& list, const CGameActor& actor) {
    const bool isWalking = actor.m_state == kStateWalk;
    const ActorRecord look = GetAppearance(actor);
    PacketWriter packet(isWalking ? kTellWalkingV6 : kTellStandingV6);
    packet.U8(actor.m_objectType).U32(actor.m_gid).U16(actor.m_moveSpeed);
    packet.U16(actor.m_bodyState).U16(actor.m_healthState).U32(actor.m_option).U16(actor.m_job);
    packet.U16(look.head).U32(look.weapon).U16(look.accessories[0]);
    if (isWalking) packet.U32(g_session.m_serverClock.Now());
    packet.U16(look.accessories[1]).U16(look.accessories[2]);
    packet.U16(look.headPalette).U16(look.bodyPalette).U16(look.headDirection);
    packet.U16(look.robe).U32(look.guildId).U16(look.emblemVersion);
    packet.U16(look.honour).U32(look.virtue).U8(actor.m_performance);
    packet.U8(actor.m_sex);
    if (isWalking) {
        packet.Bytes(PackCellPair(ConvertToCellSub(actor.m_pos.x, actor.m_pos.z), actor.m_destCell)).U16(0);
    } else {
        const Cell cell = ConvertToCell(actor.m_pos.x, actor.m_pos.z);
        packet.Bytes(PackCellDir(cell.x, cell.y, AngleToDir8(actor.m_rotation)));
        packet.U8(actor.m_xSize).U8(actor.m_ySize).U8(GetPose(actor));
    }
    packet.U16(actor.m_level).U16(actor.m_font).Text(mode.m_names.GetActorName(actor.m_gid));
    Append(list, isWalking ? kWalkingActor : kStandingActor, packet);
}

// Writes the class of the actor's weapon if the client doesn't know the item itself. `AppendActor` can only
// write items, so this uses the older packet, which can contain a class.
void AppendWeaponClass(Bytes& list, const CGameActor& actor) {
    const int weapon = actor.GetWeaponId();
    if (weapon == kBareHands || !IsWeaponClass(weapon)) return;
    Append(list, kWeaponClass,
           PacketWriter(kTellAppearanceV1).U32(actor.m_gid).U8(kAppearanceWeapon).U8(weapon));
}

void AppendRoomAndShopTitles(Bytes& list, const CGameActor& actor) {
    constexpr std::size_t kTitleSize = 80;
    const ActorWindows& actorWindows = actor.Windows();
    if (actorWindows.IsRoomTitleShown()) {
        const ChatRoomInfo& room = actorWindows.GetRoom();
        PacketWriter title(kTellRoomTitle);
        title.U32(actor.m_gid).U32(room.roomId).U16(room.memberLimit);
        Append(list, kRoomTitle, title.U16(room.memberCount).U8(room.type).Text(room.title));
    }
    const auto append = [&](ShopKind kind, Tag tag, PacketId packetId) {
        if (actorWindows.IsShopTitleShown(kind))
            Append(list, tag,
                   PacketWriter(packetId)
                       .U32(actor.m_gid)
                       .FixedText(actorWindows.GetShopTitle(kind), kTitleSize));
    };
    append(ShopKind::Vending, kShopTitle, kTellShopTitle);
    append(ShopKind::BuyingStore, kBuyingStoreTitle, kTellBuyingStoreTitle);
}

// The packet for a cast bar contains no actor id. So the playback shows the bar at the actor that was written
// before it.
void AppendCastBar(Bytes& list, const CGameActor& actor) {
    // The packet contains the casting time in seconds, the game stores it in milliseconds.
    constexpr int kUnit = 1000;
    if (!actor.Windows().IsCastBarShown()) return;
    Append(list, kCastBar,
           PacketWriter(kTellPlayerCastBar).U32(0).U32(actor.Windows().GetCastTime() / kUnit));
}

void WriteActorState(CGameMode& mode, Bytes& list) {
    const auto append = [&](const CGameActor& actor) {
        AppendActor(mode, list, actor);
        AppendWeaponClass(list, actor);
        AppendRoomAndShopTitles(list, actor);
        AppendCastBar(list, actor);
    };
    append(*GetWorld()->GetPlayer());
    for (const CGameActor* actor : GetWorld()->GetActors()) {
        // Leave out actors that are already disappearing, because no packet in the recording would remove
        // them.
        const bool isGoing = actor->m_fadeEndTime != 0 || actor->m_dieAfterHits;
        if (!isGoing) append(*actor);
    }
}

// --- Items and skill units on the ground

// Reads the number of pieces at the end of an item's label, such as "Apple 15 ea".
int GetCountFromLabel(const std::string& label) {
    constexpr std::size_t kUnit = 3;
    const std::size_t end = label.size() < kUnit ? 0 : label.size() - kUnit;
    const std::size_t blank = label.rfind(' ', end == 0 ? 0 : end - 1);
    int count = 0;
    for (std::size_t i = blank == std::string::npos ? end : blank + 1; i < end; ++i) {
        if (label[i] < '0' || label[i] > '9' || count > 9999) return 1;
        count = count * 10 + label[i] - '0';
    }
    return std::max(count, 1);
}

void WriteGroundItems(CGameMode&, Bytes& list) {
    for (const CItem* item : GetWorld()->GetItems()) {
        const SubCell spot = ConvertToCellSub(item->m_pos.x, item->m_pos.z);
        PacketWriter packet(kTellItemLies);
        packet.U32(item->m_objectId).U16(item->m_itemId).U8(item->m_isIdentified);
        packet.U16(spot.x).U16(spot.y).U16(GetCountFromLabel(item->m_name));
        Append(list, kGroundItem, packet.U8(spot.subX).U8(spot.subY));
    }
}

void AppendGraffiti(Bytes& list, const CGraffiSkill& graffiti) {
    const Cell cell = ConvertToCell(graffiti.m_pos.x, graffiti.m_pos.z);
    PacketWriter packet(kTellSkillUnitV2);
    packet.U32(graffiti.m_skillObjectId).U32(graffiti.m_creatorId);
    packet.U16(cell.x).U16(cell.y).U8(kGraffitiUnit).U8(1);
    Append(list, kGraffiti, packet.U8(1).FixedText(graffiti.GetText(), kGraffitiBytes));
}

void WriteSkillUnits(CGameMode&, Bytes& list) {
    for (const CSkill* unit : GetWorld()->GetSkills()) {
        if (const auto* graffiti = dynamic_cast<const CGraffiSkill*>(unit)) {
            AppendGraffiti(list, *graffiti);
            continue;
        }
        const Cell cell = ConvertToCell(unit->m_pos.x, unit->m_pos.z);
        const bool isPlain = unit->m_effectRadius == 0 && !unit->IsHidden();
        PacketWriter packet(isPlain ? kTellSkillUnitV1 : kTellSkillUnitV3);
        packet.U32(unit->m_skillObjectId).U32(unit->m_creatorId);
        packet.U16(cell.x).U16(cell.y).U8(unit->m_job);
        if (!isPlain) packet.U8(unit->m_effectRadius);
        Append(list, isPlain ? kSkillUnit : kAreaUnit, packet.U8(!unit->IsHidden()));
    }
}

// --- The player's statuses, with their remaining time

void WriteTimedList(CGameMode&, Bytes& list) {
    const std::uint32_t now = GetSessionGame().GetGameTime();
    for (const TimedStatus& status : g_session.m_statusEffects) {
        const std::uint32_t time = status.HasEnd() ? status.endTime - now : status.endTime;
        const auto id = static_cast<std::uint32_t>(status.statusId);
        AppendTaggedValue(list, kTimedStatus, std::array{id, time, static_cast<std::uint32_t>(status.value)});
    }
}

void ReadTimedList(CGameMode&, const TaggedRecord& record) {
    if (record.tag != kTimedStatus) return;
    ByteReader in(record.payload);
    TimedStatus status{in.I32(), in.U32(), in.I32()};
    if (status.HasEnd()) status.endTime += GetSessionGame().GetGameTime();
    g_session.m_statusEffects.push_back(status);
}

// Writes whether a window keeps the player from acting, because the format of recordings has a field for
// this. The playback ignores it: the restored windows block the player by themselves.
void WriteModeFlags(CGameMode& mode, Bytes& list) {
    AppendTaggedValue(list, kPlayerIsHeld, std::int32_t{!CanActInWorld(mode)});
}

// Accepts only the packets that a recording may contain. `DispatchPacket` checks their length.
template <const auto& packets>
void ReadPackets(CGameMode& mode, const TaggedRecord& record) {
    const auto* row = std::ranges::find(packets, record.tag, &RecordedPacket::tag);
    if (row == std::end(packets) || ByteReader(record.payload).U16() != row->packetId) return;
    DispatchPacket(mode, record.payload);
}

void ReadActorState(CGameMode& mode, const TaggedRecord& record) {
    static int actorBefore = 0;
    ByteReader in(record.payload);
    if (record.tag == kCastBar) {
        in.Skip(6);
        const int milliseconds = static_cast<int>(in.U32() * 1000);
        if (CGameActor* actor = FindActor(actorBefore)) actor->Windows().ShowCastBar(milliseconds);
        return;
    }
    in.Skip(5);  // The id and length of the packet, and the type of the actor.
    if (record.tag == kWalkingActor || record.tag == kStandingActor) actorBefore = in.I32();
    ReadPackets<kActorPackets>(mode, record);
}

struct Chunk {
    int number;
    std::uint16_t beginTag;
    void (*write)(CGameMode&, Bytes& list);  // Null if the chunk is empty.
    void (*read)(CGameMode&, const TaggedRecord& record);
};
constexpr Chunk kChunks[] = {
    {21, 13000, nullptr, nullptr},
    {17, 19000, WriteTimedList, ReadTimedList},
    {14, 10000, WriteActorState, ReadActorState},
    {15, 15000, WriteGroundItems, ReadPackets<kItemPackets>},
    {16, 17000, WriteSkillUnits, ReadPackets<kUnitPackets>},
    {22, 14000, WriteModeFlags, nullptr},
};

}  // namespace

std::vector<std::uint8_t> WriteWorldChunk(CGameMode& mode, int chunk) {
    const auto* row = std::ranges::find(kChunks, chunk, &Chunk::number);
    if (row == std::end(kChunks)) return {};
    Bytes list;
    AppendTaggedRecord(list, row->beginTag);
    if (row->write != nullptr) row->write(mode, list);
    AppendTaggedRecord(list, static_cast<std::uint16_t>(row->beginTag + 1));
    return list;
}

void ReadWorldChunk(CGameMode& mode, int chunk, std::span<const std::uint8_t> bytes) {
    const auto* row = std::ranges::find(kChunks, chunk, &Chunk::number);
    if (row == std::end(kChunks) || row->read == nullptr) return;
    if (row->read == ReadTimedList) g_session.m_statusEffects.clear();
    constexpr int kMaxRecords = 10000;  // More than a map can show.
    int count = 0;
    ReadTaggedList(bytes, row->beginTag, [&](const TaggedRecord& record) {
        if (count++ < kMaxRecords) row->read(mode, record);
    });
}
