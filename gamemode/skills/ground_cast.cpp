// Skills that are used on a cell of the map.
#include <algorithm>

#include "core/attr_res.h"
#include "gamemode/game_mode.h"
#include "gamemode/skills/skill_users.h"
#include "gamemode/subjects.h"
#include "session/skills/effect_ids.h"
#include "world/actors/game_actor.h"
#include "world/objects/spawn.h"
#include "world/skills/steps.h"

namespace {

using namespace skillsteps;

// What they show beside what their user does.
struct GroundCastRow {
    int skillId;
    SkillStep steps[5];
};

// clang-format off
constexpr GroundCastRow kGroundCasts[] = {
    { 362, {Sound("effect\\바실리카.wav")}},
    { 369, {Sound("effect\\가스펠.wav")}},
    { 541, {OnCell(622, 200)}},
    {2301, {Sound("effect\\chaospanic.wav")}},
    {2302, {Sound("effect\\maelstrom.wav")}},
    {2303, {Sound("effect\\bloodylust.wav")}},
    {2317, {S(886), OnCell(366, 210), OnCell(366, 210), OnCell(366, 210), Sound("effect\\LG_OVERBRAND.wav")}},
    {2417, {S(863, kToCell), IfStarted(), Shake(), Sound("effect\\invisibility.wav")}},
    {2422, {Sound("effect\\안식의자장가.wav"), S(858, kToCell)}},
    {2446, {Sound("effect\\G가시나무덫.wav"), S(886), OnCell(927, 150)}},
    {2449, {Sound("effect\\S사이킥웨이브.wav"), S(886), OnCell(922, 150)}},
    {2450, {S(886), Sound("effect\\S클라우드킬.wav")}},
    {2483, {Sound("effect\\G가시나무덫.wav"), OnCell(915, 150)}},
    {2518, {S(886), OnCell(886, 300), OnCell(885, 200), OnCell(899, 999), Sound("effect\\SR_RIDEINLIGHTNING.wav")}},
};
// clang-format on

Vec3 MiddleOf(const Cell& cell) {
    const GroundPoint place = ConvertToWorld(cell);
    return {place.x, MapGrid().GetHeight(place.x, place.z), place.z};
}

// Arrows fall on the cells around the aimed one.
void LaunchArrows(const CGameActor& source, const Cell& cell) {
    constexpr float kDelay = 18;
    constexpr Cell kAround[] = {{1, 0}, {1, 1}, {1, -1}, {-1, 0}, {-1, 1}, {-1, -1}, {0, 1}, {0, -1}};
    SpawnArrowMissile(source.m_pos, source.m_pos, kDelay);
    for (const Cell& way : kAround)
        SpawnArrowMissile(source.m_pos, MiddleOf({cell.x + way.x, cell.y + way.y}), kDelay);
}

void LaunchCloud(const Vec3& middle) {
    constexpr float kOffsets[] = {-10, -6, -2, 2, 6, 10};
    constexpr int kLife = 400;
    for (const float z : kOffsets) {
        for (const float x : kOffsets) LaunchDummyEffect(middle + Vec3{x, 0, z}, kSilentBubblesEffect, kLife);
    }
}

void ShowCast(CGameMode& mode, const GroundSkillRecord& skill, CGameActor* source) {
    const SkillScenario who{.source = source, .target = nullptr, .cell = MiddleOf(skill.cell)};
    const auto row = std::ranges::find(kGroundCasts, skill.skillId, &GroundCastRow::skillId);
    if (row != std::end(kGroundCasts)) PlaySkillSteps(who, row->steps);
    if (skill.skillId == 47 && source != nullptr) LaunchArrows(*source, skill.cell);
    if (skill.skillId == 2450) LaunchCloud(who.cell);
}

void OnSkillGround(CGameMode& mode, ByteReader& in) {
    GroundSkillRecord skill;
    skill.skillId = in.U16();
    CGameActor* source = FindActor(in.I32());
    skill.level = in.I16();
    skill.cell.x = in.I16();
    skill.cell.y = in.I16();
    if (source != nullptr) source->ProcessGroundSkill(skill);
    ShowSkillUser(mode, skill.skillId, source, skill.level);
    if (source == nullptr || !IsMonster(source)) ShowCast(mode, skill, source);
}

constexpr GamePacket kGroundCastPackets[] = {{kTellSkillOnCell, OnSkillGround}};

}  // namespace

constinit const GameSubject kGroundCastSubject{kGroundCastPackets, {}, {}};
