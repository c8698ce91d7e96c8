// The player's mercenary: the packet with all its data, which comes when it is hired or the map changes, the
// packet that changes one of its values, and the player's requests.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/requests.h"
#include "session/companions/companions.h"
#include "session/session.h"
#include "session/skills/skill_book.h"
#include "ui/mode_messages.h"
#include "world/actors/game_actor.h"

namespace {

void OnMercenaryInfo(CGameMode&, ByteReader& in) {
    MerInfo& mercenary = g_session.m_mer;
    g_session.m_skillBook.mercenary.Clear();  // The server sends the skills next.
    mercenary.isPresent = true;
    mercenary.actorId = in.I32();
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
}

// A value of the mercenary for which there is a short packet with only this value. `type` is its number in
// the packet. Packets about the player's character use the same numbers.
struct MercenaryValue {
    int type;
    int MerInfo::* value;
};
constexpr MercenaryValue kMercenaryValues[] = {
    {5, &MerInfo::hp},    {6, &MerInfo::maxHp},        {7, &MerInfo::sp},
    {8, &MerInfo::maxSp}, {53, &MerInfo::attackDelay},
};
// The types of the attack and hit values, and their indexes in `stats`.
constexpr std::pair<int, std::size_t> kStats[] = {{41, 0}, {49, 2}};

void OnMercenaryValue(CGameMode&, ByteReader& in) {
    MerInfo& mercenary = g_session.m_mer;
    const int type = in.U16(), value = in.I32();
    if (!mercenary.isPresent) return;
    for (const MercenaryValue& number : kMercenaryValues)
        if (number.type == type) mercenary.*number.value = value;
    for (const auto& [number, stat] : kStats)
        if (number == type) mercenary.stats[stat] = value;
}

constexpr GamePacket kMercenaryPackets[] = {
    {kTellMercenary, OnMercenaryInfo},
    {kTellMercenaryValue, OnMercenaryValue},
};
constexpr GameMessage kMercenaryMessages[] = {On<kModeMercenaryMenu, SendU8<kAskMercenaryMenu>>};

}  // namespace

constinit const GameHandlers kMercenaryHandlers{kMercenaryPackets, kMercenaryMessages, {}};
