// Blows of skills. Who deals them shows them on his target; a few skills add something at the target here.
#include <algorithm>

#include "gamemode/game_mode.h"
#include "gamemode/skills/skill_users.h"
#include "gamemode/subjects.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "world/map/world.h"
#include "world/objects/skill.h"
#include "world/skills/steps.h"

namespace {

using namespace skillsteps;
using enum SkillNeeds;

constexpr int kNothingToShow = -30000;  // as damage: the motion without a number

// ---- What skills add whose packet has room for great numbers

struct DamageRow {
    int skillId;
    SkillNeeds needs;
    SkillStep steps[4];
};

// clang-format off
constexpr DamageRow kDamageRows[] = {
    {2003, Both,   {StateS(kStateAttack), T(183)}},
    {2008, Source, {T(587), Sound("effect\\폭염룡.wav")}},
    {2213, Source, {T(92), StateS(kStateUseSkill)}},
    {2238, Nobody, {Sound("effect\\hunter_shockwavetrap.wav"), T(146)}},
    {2239, Source, {T(585), Sound("effect\\hunter_landmine.wav")}},
    {2253, Source, {T(583), Sound("effect\\폭염룡.wav")}},
    {2254, Source, {T(135), Sound("effect\\ef_frostdiver.wav")}},
    {2259, Both,   {T(583), T(49), Sound("effect\\폭염룡.wav")}},
    {2261, Both,   {T(585), Sound("effect\\폭염룡.wav")}},
    {2304, Both,   {T(183)}},
    {2454, Both,   {S(886), T(886), T(894), T(930)}},
    {2481, Both,   {Sound("effect\\폭염룡.wav"), T(901)}},
};
// clang-format on

void AddToHit(CGameMode& mode, const SkillHitRecord& hit, const SkillScenario& who) {
    constexpr int kWithoutLevel = -1;
    const auto row = std::ranges::find(kDamageRows, hit.skillId, &DamageRow::skillId);
    if (row != std::end(kDamageRows) && who.Has(row->needs)) PlaySkillSteps(who, row->steps);
    if (who.source == nullptr) return;
    if (hit.skillId == 2203 && !who.source->HasEffect(kFreezingEffect)) {
        who.source->LaunchEffect(kFreezingEffect);
        who.source->SetState(kStateUseSkill);
    }
    if (who.target == nullptr) return;
    if (hit.skillId == 141 && hit.level == kWithoutLevel) who.target->LaunchEffect(kVenomSplasherEffect);
    if (hit.skillId == 662 && who.source != who.target) who.target->LaunchEffect(kDevilEffect);
}

// ---- The packets

enum Fields { kPlain, kKnocksBack, kWideDamage };

template <Fields fields>
void TakeSkillDamage(CGameMode& mode, ByteReader& in) {
    constexpr int kHidden = 2242;  // the player doesn't see it done to himself
    SkillHitRecord hit;
    hit.skillId = in.U16();
    const int sourceId = in.I32();
    hit.targetId = in.I32();
    in.Skip(4);  // the server's clock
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
    if (fields == kWideDamage && hit.skillId == kHidden && hit.targetId == g_session.m_accountId) return;
    if (hit.damage == kNothingToShow) hit.damage = kNoNumber;

    CGameActor* source = FindActor(sourceId);
    CGameActor* dealer = source != nullptr ? source : GetWorld()->GetSkillById(sourceId);  // or a trap
    if (dealer != nullptr) dealer->ProcessSkillHit(hit);
    if (fields == kWideDamage)
        AddToHit(mode, hit, {.source = source, .target = FindActor(hit.targetId), .cell = {}});
    ShowSkillUser(mode, hit.skillId, source, hit.level);
}

constexpr GamePacketHandler OnSkillDamage = TakeSkillDamage<kPlain>;
constexpr GamePacketHandler OnSkillDamageEx = TakeSkillDamage<kKnocksBack>;
constexpr GamePacketHandler OnWideSkillDamage = TakeSkillDamage<kWideDamage>;

// clang-format off
constexpr GamePacket kSkillDamagePackets[] = {
    {kTellSkillHitV1,     OnSkillDamage},
    {kTellSkillKnockBack, OnSkillDamageEx},
    {kTellSkillHit,       OnWideSkillDamage},
};
// clang-format on

}  // namespace

constinit const GameSubject kSkillDamageSubject{kSkillDamagePackets, {}, {}};
