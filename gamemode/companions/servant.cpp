// The player's third companion, of which the client knows no more than its points.
#include "gamemode/game_mode.h"
#include "gamemode/subjects.h"
#include "session/companions/companions.h"
#include "session/session.h"
#include "world/actors/game_actor.h"

namespace {

ServantInfo& Servant() { return g_session.m_servant; }

void ShowPoints() {
    if (CGameActor* actor = FindActor(Servant().actorId)) actor->Signs().ShowHp();
}

void OnServant(CGameMode&, ByteReader& in) {
    ServantInfo& servant = Servant();
    for (int* value : {&servant.actorId, &servant.hp, &servant.maxHp, &servant.sp, &servant.maxSp})
        *value = in.I32();
    ShowPoints();
}

void OnServantValue(CGameMode&, ByteReader& in) {
    constexpr int kFirst = 5;
    constexpr int ServantInfo::*kValues[] = {&ServantInfo::hp, &ServantInfo::maxHp, &ServantInfo::sp,
                                             &ServantInfo::maxSp};
    const int index = in.U16() - kFirst, value = in.I32();
    if (Servant().actorId == -1) return;
    if (index >= 0 && index < std::ssize(kValues)) Servant().*kValues[index] = value;
    ShowPoints();
}

constexpr GamePacket kServantPackets[] = {
    {kTellServant, OnServant},
    {kTellServantValue, OnServantValue},
};

}  // namespace

constinit const GameSubject kServantSubject{kServantPackets, {}, {}};
