// Loads damaged maps and draws them from all sides. `maps_fuzz 60` does this for 60 seconds.
#include "core/res_mgr.h"
#include "core/resource_types.h"
#include "session/session.h"
#include "tests/fuzz/fuzzer.h"
#include "tests/support/offscreen_window.h"
#include "tests/support/small_map.h"
#include "world/map/world.h"
#include "world/view/view.h"

namespace {

// Turns the view by 90 degrees in each of the four ticks, so the map is drawn once from every
// side. If the map can't be loaded, only the clearing at the end is done.
void LoadAndDrawMap() {
    constexpr int kTicks = 4;
    CWorld world;
    if (world.LoadWorld("a_0.rsw")) {
        CView view(world);
        for (int i = 0; i < kTicks; ++i) {
            world.Process();
            view.OnProcess();
            view.Render();
            g_renderer->DrawScene();
            view.AddTargetLongitude(90);
            Cell cell;
            if (view.PickGroundCell(32, 32, cell)) world.TestPoint(view.m_at);
            world.GetHeightWithModels({3, 0, 3});
        }
    }
    world.Clear();
    // Every run uses the same file names. Without this, the next run could get a resource from the
    // cache instead of the newly damaged file.
    GetResMgr()->Clear();
}

// Builds one small intact map from four files that refer to each other. Each format damages one of
// them while the other three stay intact.
std::vector<Format> Formats(TempClientFolder& folder) {
    RegisterResourceTypes();
    g_session.m_loadX = g_session.m_loadY = 4;
    SmallMap map;
    map.world.groundFile = "a_0.gnd";
    map.world.attrFile = "a_0.gat";
    map.world.models.resize(1);
    map.world.models[0].modelFile = "a.rsm";
    map.world.models[0].scale = {1, 1, 1};
    map.world.models[0].motion = kModelRepeats;
    map.ground.lightmaps.resize(2);
    map.ground.textures = {"a.bmp"};
    map.Cube(1, 1).height[0] = 9;  // This corner is under water.
    map.Cube(2, 1).front = 0;
    // The pillar gets a texture, a face and rotation keys, so that these parts of the model file
    // have content to damage.
    ModelFile model = MakePillarModel();
    model.nodes[0].textures = {0};
    model.nodes[0].texVertices.resize(1);
    model.nodes[0].faces = {{{0, 1, 2}, {}}};
    model.nodes[0].rotKeys.resize(2);
    model.textures = {"a.bmp"};

    std::vector<Format> formats;
    const auto add = [&](const std::string& extension, const std::string& place, const std::string& bytes) {
        folder.Write(place, bytes);
        // The folder is captured by reference, so it must outlive the formats. The place and the
        // bytes are copied.
        formats.push_back(
            {extension, {bytes}, [&folder, place, bytes](const std::string& path) {
                 CFile file;
                 // The fuzzer has already written the damaged file as "a_0.<extension>". Only the
                 // model has another place, so its damaged bytes are copied there.
                 if (path != place && file.Open(path.c_str()))
                     folder.Write(place, {reinterpret_cast<const char*>(file.Bytes().data()), file.Size()});
                 LoadAndDrawMap();
                 // Puts the intact file back, or the other formats would be tested with a damaged
                 // one beside theirs.
                 folder.Write(place, bytes);
             }});
    };
    add("rsw", "a_0.rsw", WriteWorld(map.world));
    add("gnd", "a_0.gnd", WriteGround(map.ground));
    add("gat", "a_0.gat", WriteAltitude(8, 8, map.cells));
    add("rsm", "model\\a.rsm", WriteModel(model));
    return formats;
}

}  // namespace

int main(int argc, char** argv) {
    // The window must exist during the whole run, because every loaded map is drawn.
    const OffscreenWindow screen;
    return Fuzz(Formats, argc, argv);
}
