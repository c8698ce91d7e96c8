// Packets with attacks. The attacker shows the attack, and passes the hits on to the target.
#include <cstdlib>

#include "gamemode/companions/pet_reactions.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "session/companions/monster_tables.h"
#include "world/actors/game_actor.h"
#include "world/map/world.h"

namespace {

constexpr int kNoAttack = -30000;         // A packet with this damage isn't shown.
constexpr int kDefaultMotionTime = 1440;  // In milliseconds. Used if the packet has no duration.

void SayAttackLine(CGameActor& monster) {
    constexpr int kAttackEvent = 0, kNoSkill = 0;
    SayLine(monster, GetMonsterTalk(monster.GetJob(), kAttackEvent, kNoSkill, monster.m_gid));
}

// A monster that attacks a new target may say a line. When the player attacks a new target, the player's pet
// may react.
void ReactToNewTarget(CGameMode& mode, CGameActor& attacker, const AttackRecord& attack) {
    constexpr int kPetPercent = 25;
    const bool isAttack = attack.type < kHitPickUp || attack.type > kHitStandUp;
    if (!isAttack || attacker.m_state != kStateStand || attacker.m_targetId == attack.targetId) return;
    if (!attacker.IsPlayer())
        SayAttackLine(attacker);
    else if (std::rand() % 100 < kPetPercent)
        LetPetReact(mode, kPetSeesAttack);
}

void ShowAttack(CGameMode& mode, int attackerId, AttackRecord attack) {
    if (attack.damage == kNoAttack) return;
    if (attack.attackMotion == 0) attack.attackMotion = kDefaultMotionTime;
    if (attack.damageMotion == 0 && attack.type != kHitPlain && attack.type != kHitNoFlinch)
        attack.damageMotion = kDefaultMotionTime;
    CGameActor* attacker = FindActor(attackerId);
    if (attacker == nullptr) return;
    ReactToNewTarget(mode, *attacker, attack);
    attacker->ProcessAttack(attack);
}

enum DamageFields : unsigned { kWideDamage = 1, kHasBlue = 2 };

template <unsigned fields>
void OnAttack(CGameMode& mode, ByteReader& in) {
    const auto damage = [&in] { return (fields & kWideDamage) != 0 ? in.I32() : in.I16(); };
    const int attackerId = in.I32();
    AttackRecord attack;
    attack.targetId = in.I32();
    in.Skip(4);  // The server's clock.
    attack.attackMotion = in.I32();
    attack.damageMotion = in.I32();
    attack.damage = damage();
    if ((fields & kHasBlue) != 0) attack.isBlue = in.U8() != 0;
    attack.hits = in.I16();
    attack.type = static_cast<HitType>(in.U8());
    attack.secondDamage = damage();
    ShowAttack(mode, attackerId, attack);
}

void OnKnockBack(CGameMode&, ByteReader& in) {
    CGameActor* attacker = FindActor(in.I32());
    AttackRecord attack;
    attack.targetId = in.I32();
    in.Skip(4);  // The server's clock.
    attack.knockBack.x = in.I16();
    attack.knockBack.y = in.I16();
    attack.damage = in.I16();
    attack.hits = in.I16();
    attack.type = static_cast<HitType>(in.U8());
    if (attacker != nullptr && attack.damage != kNoAttack) attacker->ProcessAttack(attack);
}

// clang-format off
constexpr GamePacket kAttacksPackets[] = {
    {kTellActV1,     OnAttack<0>},
    {kTellKnockBack, OnKnockBack},
    {kTellActV2,     OnAttack<kWideDamage>},
    {kTellActV3,     OnAttack<kWideDamage | kHasBlue>},
};
// clang-format on

}  // namespace

constinit const GameHandlers kAttacksHandlers{kAttacksPackets, {}, {}};
