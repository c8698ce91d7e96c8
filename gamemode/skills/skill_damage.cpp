// Packets with the hits of skills. The attacker shows the skill, and passes the hits on to the target. For a
// few skills, an additional effect is shown at the target.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/skills/skill_users.h"
#include "session/companions/companions.h"
#include "session/skills/skill_ids.h"
#include "world/map/world.h"
#include "world/objects/skill.h"
#include "world/skills/show_skill.h"

namespace {

constexpr int kWithoutNumber = -30000;  // With this damage, only the motion is shown.

enum Fields { kPlain, kKnocksBack, kWideDamage };

template <Fields fields>
void HandleSkillDamage(CGameMode& mode, ByteReader& in) {
    SkillHitRecord hit;
    hit.skillId = in.U16();
    const int sourceId = in.I32();
    hit.targetId = in.I32();
    in.Skip(4);  // The server's clock.
    hit.attackMotion = in.I32();
    hit.damageMotion = in.I32();
    if (fields == kKnocksBack) {
        hit.knockBack.x = in.I16();
        hit.knockBack.y = in.I16();
    }
    hit.damage = fields == kWideDamage ? in.I32() : in.I16();
    hit.level = in.I16();
    hit.hits = in.I16();
    hit.type = static_cast<HitType>(in.U8());
    if (fields == kWideDamage && hit.skillId == kUnseenSkill && IsMe(hit.targetId)) return;
    hit.hidesNumber = hit.damage == kWithoutNumber;

    CGameActor* source = FindActor(sourceId);
    // The damage may also come from a trap.
    CGameActor* dealer = source != nullptr ? source : GetWorld()->GetSkillById(sourceId);
    if (dealer != nullptr) dealer->ProcessSkillHit(hit);
    if (fields == kWideDamage) {
        ShowSkill(SkillMoment::Damage, {.skillId = hit.skillId,
                                        .amount = hit.level,
                                        .source = source,
                                        .target = FindActor(hit.targetId),
                                        .targetId = hit.targetId});
    }
    AnnounceSkillUse(mode, hit.skillId, source, hit.level);
}

constexpr GamePacketHandler OnSkillDamage = HandleSkillDamage<kPlain>;
constexpr GamePacketHandler OnSkillDamageEx = HandleSkillDamage<kKnocksBack>;
constexpr GamePacketHandler OnWideSkillDamage = HandleSkillDamage<kWideDamage>;

// clang-format off
constexpr GamePacket kSkillDamagePackets[] = {
    {kTellSkillHitV1,     OnSkillDamage},
    {kTellSkillKnockBack, OnSkillDamageEx},
    {kTellSkillHitV2,     OnWideSkillDamage},
};
// clang-format on

}  // namespace

constinit const GameHandlers kSkillDamageHandlers{kSkillDamagePackets, {}, {}};
