// All that the server tells of the player's mercenary when he is hired or the map changes.
#include "gamemode/game_mode.h"
#include "gamemode/subjects.h"
#include "session/companions.h"
#include "session/session.h"
#include "world/objects/game_actor.h"

namespace {

// Copies the mercenary's numbers from one packet into the session, then refreshes the windows
// about him and his skills. The fields have no tags, so the order of the reads must match the
// packet.
void OnMercenaryInfo(CGameMode&, ByteReader& in) {
    constexpr std::size_t kNameBytes = 24;
    MerInfo& mercenary = g_session.m_mer;
    g_session.m_merSkills.clear();  // they follow
    mercenary.isPresent = 1;
    mercenary.actorId = in.I32();
    // The packet has no job, so it comes from the actor if he exists already. Otherwise the old
    // value stays until `MakeActor` creates him and sets it.
    if (const CGameActor* actor = FindActor(mercenary.actorId)) mercenary.job = actor->GetJob();
    for (int& stat : mercenary.stats) stat = in.I16();
    mercenary.attackDelay = in.I16();
    mercenary.name = in.FixedText(kNameBytes);
    mercenary.level = in.I16();
    for (int* points : {&mercenary.hp, &mercenary.maxHp, &mercenary.sp, &mercenary.maxSp}) *points = in.I32();
    mercenary.endTime = in.I32();
    mercenary.faith = in.I16();
    mercenary.summonCount = in.I32();
    mercenary.killCount = in.I32();
    mercenary.attackRange = in.I16();
    g_session.RefreshMerInfoWindow();
    g_session.RefreshMerSkillWindows();
}

constexpr GamePacket kPackets[] = {{0x29b, 80, OnMercenaryInfo}};

}  // namespace

constinit const GameSubject kMercenaryNumbersSubject{kPackets, {}, {}};
