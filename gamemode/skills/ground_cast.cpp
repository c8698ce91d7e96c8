// Skills that are used on a cell of the map.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/skills/skill_users.h"
#include "world/actors/game_actor.h"
#include "world/skills/show_skill.h"

namespace {

// The fields are read in separate statements because their order in the packet matters: the source
// stands between the skill and its level.
void OnSkillGround(CGameMode& mode, ByteReader& in) {
    GroundSkillRecord skill;
    skill.skillId = in.U16();
    CGameActor* source = FindActor(in.I32());
    skill.level = in.I16();
    skill.cell.x = in.I16();
    skill.cell.y = in.I16();
    // An unknown source only skips this step. The announcement and the effect on the cell still
    // run, with a null source.
    if (source != nullptr) source->ProcessGroundSkill(skill);
    AnnounceSkillUse(mode, skill.skillId, source, skill.level);
    ShowSkill(SkillMoment::Ground,
              {.skillId = skill.skillId, .amount = skill.level, .source = source, .cell = skill.cell});
}

constexpr GamePacket kGroundCastPackets[] = {{kTellSkillOnCell, OnSkillGround}};

}  // namespace

constinit const GameHandlers kGroundCastHandlers{kGroundCastPackets, {}, {}};
