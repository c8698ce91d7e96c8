// Packets with actors that come into view: they stand there already, they arrive, or they walk by. Fields
// were added over the years, so each kind has several packets. The table at the end of this file says which
// packet has which fields.
#include <algorithm>

#include "core/wrapping_time.h"
#include "gamemode/actors/lasting_effects.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "replay/replay_mgr.h"
#include "session/character/hands.h"
#include "session/character/job_kind.h"
#include "session/companions/companions.h"
#include "session/companions/pet_tables.h"
#include "session/map/server_clock.h"
#include "session/party/party.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "world/actors/npc.h"
#include "world/actors/npc_jobs.h"
#include "world/actors/pc.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/space/packed_cells.h"

namespace {

enum SpawnKind { kStands, kArrives, kWalks };

enum Fields : unsigned {
    kType = 1u << 0,  // The packet contains the `ObjectType`, such as a character, a monster or an NPC.
    // The shield has its own field. Otherwise the weapon's field holds the items of both hands.
    kShield = 1u << 1,
    kWide = 1u << 2,  // The status flags have 32 bits instead of 16.
    kFont = 1u << 3,  // The packet contains the font of the chat balloons.
    kName = 1u << 4,  // The packet ends with the name.
    kRobe = 1u << 5,  // The packet contains the robe. Only packets with a name do.
    // The oldest packet. It is only for NPCs, and has fewer fields in another order.
    kNpcsOnly = 1u << 6,
    // An NPC can belong to a guild, for example a flag with the guild's emblem. NPCs wear no headgear, so the
    // fields for headgear contain the id of the guild.
    kGuildInHeadgear = 1u << 7,
};
constexpr unsigned kNamed = kType | kWide | kFont | kName;

// Reads the fields at the end of the packet, which depend on its kind.
void ReadPositionAndLevel(ByteReader& in, SpawnKind entry, unsigned fields, ActorRecord& record) {
    if (entry == kWalks) {
        const CellPair walk = UnpackCellPair(in.Bytes(6).first<6>());
        record.from = walk.from;
        record.to = walk.to;
        in.Skip(2);
    } else {
        const CellDir place = UnpackCellDir(in.Bytes(3).first<3>());
        record.cell = {place.x, place.y};
        record.direction = place.dir;
        record.xSize = in.U8();
        record.ySize = in.U8();
        if (entry == kStands && (fields & kNpcsOnly) == 0) record.pose = ActorRecord::Pose{in.U8()};
    }
    record.level = in.I16();
    if ((fields & kFont) != 0) record.font = in.I16();
}

ActorRecord ReadActor(ByteReader& in, SpawnKind entry, unsigned fields) {
    const bool isNpcsOnly = (fields & kNpcsOnly) != 0;
    const auto word = [&in, isWide = (fields & kWide) != 0] { return isWide ? in.U32() : in.U16(); };
    ActorRecord record;
    if ((fields & kType) != 0) record.objectType = ObjectType{in.U8()};
    record.id = in.I32();
    record.speed = in.U16();
    record.bodyState = BodyState{in.I16()};
    record.healthState = in.U16();
    record.option = word();
    if (!isNpcsOnly) record.job = in.I16();
    record.head = in.I16();
    record.isShieldApart = (fields & kShield) != 0;
    record.weapon = record.isShieldApart ? in.I16() : in.I32();
    record.accessories[0] = in.I16();
    if (isNpcsOnly) record.job = in.I16();
    if (entry == kWalks) record.startTick = in.U32();
    if (record.isShieldApart) record.shield = in.I16();
    record.accessories[1] = in.I16();
    record.accessories[2] = in.I16();
    record.headPalette = in.I16();
    record.bodyPalette = in.I16();
    record.headDirection = in.I16();
    if ((fields & kRobe) != 0) record.robe = in.I16();
    if (!isNpcsOnly) {
        record.guildId = in.I32();
        record.emblemVersion = in.I16();
        record.honour = in.I16();
        // A set of flags, which the protocol defines as a signed number. So if the highest bit of a 16-bit
        // value is set, the 16 bits above it are set as well. `ApplyActorStatus` starts the effects of all
        // these flags.
        record.virtue = (fields & kWide) != 0 ? in.I32() : in.I16();
    }
    record.performance = in.U8();
    record.sex = in.U8();
    ReadPositionAndLevel(in, entry, fields, record);
    return record;
}

bool IsCharacter(const ActorRecord& record, SpawnKind entry, unsigned fields) {
    if ((fields & kNpcsOnly) != 0) return false;
    if ((fields & kName) != 0 && entry != kWalks) return record.objectType == kTypePc;
    // Actors with an unknown job count as characters, because new jobs for players may have been added.
    const JobKind kind = GetJobKind(record.job);
    return (kind == JobKind::Person || kind == JobKind::Unknown) && record.objectType != kTypeMercenary;
}

// Finds the guild of an NPC, for example of a flag with the guild's emblem. The fields of the upper and
// middle headgear contain the id of the guild, and the field of the shield contains the version of the
// emblem. If a packet has no field for the shield, the version is in `emblemVersion` or in the left hand.
void DecodeGuildFromHeadgear(ActorRecord& record, unsigned fields) {
    const bool isNamed = (fields & kName) != 0;
    const JobKind kind = GetJobKind(record.job);
    const bool mayHide =
        (fields & kGuildInHeadgear) != 0 && (isNamed || kind == JobKind::Npc || kind == JobKind::Monster);
    const int guildId = record.accessories[1] << 16 | (record.accessories[2] & 0xffff);
    if (record.job != kGuildFlagJob && (!mayHide || guildId == 0)) return;
    record.guildId = guildId;
    if (record.isShieldApart)
        record.emblemVersion = record.shield;
    else if (record.emblemVersion == 0)
        record.emblemVersion = UnpackHands(record.weapon).left;
}

void SetPetAccessory(CGameActor& actor, int accessory) {
    if (!actor.IsPet()) return;
    if (IsMyPet(actor.m_gid)) g_session.m_pet.accessory = accessory;
    actor.m_petAccessory = accessory;
    if (accessory != 0) actor.SetActName(GetPetAccActName(accessory).c_str());
}

AppearStyle GetAppearStyle(const ActorRecord& record, SpawnKind entry, bool isCharacter) {
    if (entry != kArrives) return kAppearPlain;
    if (!isCharacter) return kAppearFadingIn;
    return IsAdminAid(record.id) ? kAppearPlain : kAppearWithLight;
}

CGameActor& MakeActor(const ActorRecord& record, bool isCharacter) {
    CWorld& world = *GetWorld();
    CGameActor* actor =
        isCharacter ? world.AddActor(std::make_unique<CPc>()) : world.AddActor(MakeNpc(record.job));
    // A new actor hasn't had a logic tick yet, so its `m_lastServerTick` is the current server time. This
    // time is estimated and may be earlier than the player's last tick. Then the actor takes the time of that
    // tick.
    const std::uint32_t lastTick = world.GetPlayer()->m_lastServerTick;
    if (IsTimeReached(actor->m_lastServerTick, lastTick)) actor->m_lastServerTick = lastTick;
    if (IsMyHomunculus(record.id)) {
        g_session.m_homun.isPresent = true;
        g_session.m_homun.job = record.job;
    }
    if (IsMyMercenary(record.id)) {
        g_session.m_mer.isPresent = true;
        g_session.m_mer.job = record.job;
    }
    return *actor;
}

void MoveMemberMarks(MapMarks& marks, int accountId, const Cell& cell) {
    for (auto* members : {&marks.party, &marks.guild}) {
        const auto member = members->find(accountId);
        if (member != members->end()) member->second = cell;
    }
}

// The health of a party member may have arrived before the member came into view.
void ShowMemberHealth(CGameActor& actor) {
    const auto health = g_session.m_party.health.find(actor.m_gid);
    if (health != g_session.m_party.health.end())
        actor.Windows().ShowHpBar(health->second.hp, health->second.maxHp);
}

// Creates the actor, or updates it if it exists already. The server sends the same packet in both cases. The
// player's character always exists already.
void SpawnOrUpdateActor(CGameMode& mode, ActorRecord& record, SpawnKind entry, unsigned fields) {
    const bool isWalk = entry == kWalks;
    CGameActor* actor = FindActor(record.id);
    if (actor != nullptr) {
        if (!actor->m_isPc) DecodeGuildFromHeadgear(record, fields);
        if (isWalk) {
            actor->UpdateWalking(record, false);
            MoveMemberMarks(mode.m_marks, record.id, record.to);
        } else {
            actor->UpdateStanding(record);
        }
    } else {
        const bool isCharacter = IsCharacter(record, entry, fields);
        if (!isCharacter) {
            record.sex = 0;
            DecodeGuildFromHeadgear(record, fields);
        }
        actor = &MakeActor(record, isCharacter);
        if (isWalk)
            actor->UpdateWalking(record, true);
        else
            actor->AppearStanding(record, GetAppearStyle(record, entry, isCharacter));
    }
    SetPetAccessory(*actor, record.accessories[0]);
    actor->Windows().ShowEmblem();
    ShowMemberHealth(*actor);
}

// Call this with the time in the packet of an actor that appears walking.
void UpdateServerClock(std::uint32_t startTick) {
    ServerClock& clock = g_session.m_serverClock;
    if (!GetReplayMgr().IsStopped()) return clock.Sync(startTick);
    // This packet restores the state at the beginning of a recording. `Sync` could take its time for that of
    // a late packet. The player's character exists already, and its walk would count as late if it kept the
    // time of its last tick.
    clock.Set(startTick);
    GetWorld()->GetPlayer()->m_lastServerTick = clock.Now();
}

void OnActorSpawn(CGameMode& mode, ByteReader& in, SpawnKind entry, unsigned fields) {
    ActorRecord record = ReadActor(in, entry, fields);
    const std::string name = in.FixedText((fields & kName) != 0 ? std::min(in.BytesLeft(), kNameBytes) : 0);
    if (!name.empty()) mode.m_names.SetPlainName(record.id, name);
    if (entry == kWalks) UpdateServerClock(record.startTick);
    SpawnOrUpdateActor(mode, record, entry, fields);
    if ((fields & kNpcsOnly) == 0) ApplyActorStatus(record.id, record.option, record.level, record.virtue);
}

template <SpawnKind entry, unsigned fields>
void OnActorSpawn(CGameMode& mode, ByteReader& in) {
    OnActorSpawn(mode, in, entry, fields);
}

// clang-format off
constexpr GamePacket kSpawningPackets[] = {
    {kTellStandingV1,  OnActorSpawn<kStands,  kType | kShield | kGuildInHeadgear>},
    {kTellArrivingV1,  OnActorSpawn<kArrives, kShield | kGuildInHeadgear>},
    {kTellWalkingV1,   OnActorSpawn<kWalks,   kShield | kGuildInHeadgear>},
    {kTellArrivingNpc, OnActorSpawn<kArrives, kType | kShield | kGuildInHeadgear | kNpcsOnly>},
    {kTellStandingV2,  OnActorSpawn<kStands,  0>},
    {kTellArrivingV2,  OnActorSpawn<kArrives, 0>},
    {kTellWalkingV2,   OnActorSpawn<kWalks,   0>},
    {kTellStandingV3,  OnActorSpawn<kStands,  kWide>},
    {kTellArrivingV3,  OnActorSpawn<kArrives, kWide>},
    {kTellWalkingV3,   OnActorSpawn<kWalks,   kWide | kType>},
    {kTellWalkingV4,   OnActorSpawn<kWalks,   kWide | kType | kFont>},
    {kTellArrivingV4,  OnActorSpawn<kArrives, kWide | kFont>},
    {kTellStandingV4,  OnActorSpawn<kStands,  kWide | kFont>},
    {kTellWalkingV5,   OnActorSpawn<kWalks,   kNamed>},
    {kTellArrivingV5,  OnActorSpawn<kArrives, kNamed | kGuildInHeadgear>},
    {kTellStandingV5,  OnActorSpawn<kStands,  kNamed | kGuildInHeadgear>},
    {kTellWalkingV6,   OnActorSpawn<kWalks,   kNamed | kRobe>},
    {kTellStandingV6,  OnActorSpawn<kStands,  kNamed | kRobe | kGuildInHeadgear>},
    {kTellArrivingV6,  OnActorSpawn<kArrives, kNamed | kRobe | kGuildInHeadgear>},
};
// clang-format on

}  // namespace

constinit const GameHandlers kSpawningHandlers{kSpawningPackets, {}, {}};
