// The jointed 3D models: the flag of guilds, and a wooden figure that walks, fights and falls. `jobName.lua`
// tells which NPCs and monsters have a 3D model. The number at the end of a model's file name selects its
// motions: `figure_9.gr2` uses `9_move.gr2`, `9_attack.gr2` and so on.
#include "sample/game/game_files.h"
#include "sample/game/parts.h"
#include "sample/writers/figure_model.h"
#include "sample/writers/model_writer.h"

namespace {

struct Motion {
    GrannyMotion motion;
    const char* file;
};
constexpr Motion kFigureMotions[] = {
    {kGrannyMove, "9_move.gr2"},
    {kGrannyAttack, "9_attack.gr2"},
    {kGrannyDead, "9_dead.gr2"},
    {kGrannyDamage, "9_damage.gr2"},
};

}  // namespace

void AddModels(GameFiles& files) {
    files.Add("model\\3dmob\\guildflag90_1.gr2", WriteGrannyFile(MakeGuildFlag()));
    files.Add("model\\3dmob\\figure_9.gr2", WriteGrannyFile(MakeFigure()));
    for (const auto& [motion, file] : kFigureMotions)
        files.Add(std::string("model\\3dmob_bone\\") + file, WriteGrannyFile(MakeFigureMotion(motion)));
}
