// The player's servant, a companion beside the pet, the homunculus and the mercenary. The client only knows
// its HP and SP.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "session/companions/companions.h"
#include "session/session.h"
#include "world/actors/game_actor.h"

namespace {

// Keeps the servant's record in the session up to date from two packets. One replaces the actor id
// and all values, the other changes a single value, and both then show the HP bar of the servant's
// actor if it can be found.
ServantInfo& GetServant() { return g_session.m_servant; }

void ShowServantHp() {
    if (CGameActor* actor = FindActor(GetServant().actorId)) actor->Windows().ShowHpBar();
}

void OnServant(CGameMode&, ByteReader& in) {
    ServantInfo& servant = GetServant();
    for (int* value : {&servant.actorId, &servant.hp, &servant.maxHp, &servant.sp, &servant.maxSp})
        *value = in.I32();
    ShowServantHp();
}

void OnServantValue(CGameMode&, ByteReader& in) {
    constexpr int kFirst = 5;
    constexpr int ServantInfo::* kValues[] = {&ServantInfo::hp, &ServantInfo::maxHp, &ServantInfo::sp,
                                              &ServantInfo::maxSp};
    // Codes 5 to 8 become the indexes 0 to 3, so code 7 sets `sp`. Lower codes turn negative and
    // are ignored, as are higher ones.
    const int index = in.U16() - kFirst, value = in.I32();
    if (GetServant().actorId == -1) return;
    if (index >= 0 && index < std::ssize(kValues)) GetServant().*kValues[index] = value;
    ShowServantHp();
}

constexpr GamePacket kServantPackets[] = {
    {kTellServant, OnServant},
    {kTellServantValue, OnServantValue},
};

}  // namespace

constinit const GameHandlers kServantHandlers{kServantPackets, {}, {}};
