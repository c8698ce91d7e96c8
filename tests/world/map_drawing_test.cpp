// Tests how a map is drawn: ground, water, models, shadows and graffiti.
#include <gtest/gtest.h>

#include "core/res_mgr.h"
#include "render/fonts.h"
#include "render/texture.h"
#include "sample/writers/picture_writer.h"
#include "sample/writers/sprite_writer.h"
#include "session/session.h"
#include "session/session_tables.h"
#include "tests/support/actor_scene.h"
#include "tests/support/offscreen_window.h"
#include "world/map/ground.h"
#include "world/map/light.h"
#include "world/map/world.h"
#include "world/objects/skill.h"
#include "world/view/view.h"
#include "world/weather/weather.h"

namespace {

class MapDrawingTest : public testing::Test {
protected:
    MapDrawingTest() {
        ConnectTextureSource();
        map.world.diffuse = {};
        map.world.ambient = {1, 1, 1};
    }
    ~MapDrawingTest() override {
        world.Clear();
        GetResMgr()->UnloadType("rsm");
        g_texMgr.Clear();
    }

    void Load() {
        map.Write(folder);
        ASSERT_TRUE(world.LoadWorld("small.rsw"));
        world.ClearObjects();  // Removes the player, because the camera would follow them.
    }
    // Makes this the only model, in the centre of black ground.
    RswModel& PutModel(const ModelFile& file) {
        folder.Write("model\\wall.rsm", WriteModel(file));
        folder.Write("texture\\white.bmp", WriteBmp({8, 8, std::vector<std::uint32_t>(64, 0xffffffff)}));
        map.ground.surfaces[0].color = 0xff000000;
        map.world.models.resize(1);
        RswModel& model = map.world.models[0];
        model.modelFile = "wall.rsm";
        model.scale = {1, 1, 1};
        return model;
    }
    // Returns the colour that the camera sees at this position, when it looks from the direction `longitude`.
    std::uint32_t GetColorAt(const Vec3& place, float longitude = 0) {
        CView view(world);
        view.m_targetAt = place;
        view.m_targetLongitude = longitude;
        view.m_targetLatitude = -45;
        view.JumpToTargets();
        return DrawAndGetColor(view);
    }
    // Runs five ticks. Returns a character for each: '#' if the centre of the screen is white, otherwise '.'.
    std::string DrawFrames() {
        CView view(world);
        view.m_targetAt = {0, -9, 0};
        view.JumpToTargets();
        std::string picture;
        for (int i = 0; i < 5; ++i) {
            view.OnProcess();
            picture += DrawAndGetColor(view) == 0xffffff ? '#' : '.';
            DrawAndGetColor(view);  // Without a tick in between, nothing may move.
        }
        return picture;
    }
    std::uint32_t DrawAndGetColor(CView& view) {
        g_3dDevice.Clear(0xff102030);
        view.Render();
        g_renderer->DrawScene();
        g_renderer->ShowFrame(false);
        return screen.Pixel(32, 32);
    }

    OffscreenWindow screen;
    TempClientFolder folder;
    SmallMap map;
    CWorld world;
};

constexpr std::uint32_t kNothing = 0x102030;

TEST_F(MapDrawingTest, GroundWithItsLight) {
    CGndRes::Lightmap glow{};
    for (int i = 0; i < 64; ++i) glow[i] = 127;
    for (int i = 64; i < 256; i += 3) glow[i] = 64;
    map.ground.lightmaps = {glow};
    map.ground.surfaces[0].color = 0xff00ff00;
    map.ground.surfaces[0].lightmap = 9;  // There is no lightmap with this index.
    map.ground.surfaces.push_back(map.ground.surfaces[0]);
    map.ground.surfaces[1].lightmap = 0;
    map.Cube(2, 1).top = 1;   // The square of ground to the southeast of the centre.
    map.Cube(1, 0).top = -1;  // A hole.
    Load();
    for (const float longitude : {0.0f, 90.0f, 200.0f}) {
        SCOPED_TRACE(longitude);
        EXPECT_EQ(GetColorAt({-5, 0, -5}, longitude), 0x00ff00);
        EXPECT_TRUE(AreColorsSimilar(GetColorAt({5, 0, -5}, longitude), 0x407f00));
        EXPECT_EQ(GetColorAt({-5, 0, -15}, longitude), kNothing);
    }
    g_lightmapOption = false;
    EXPECT_EQ(GetColorAt({5, 0, -5}), 0x00ff00);
    g_lightmapOption = true;
}

TEST_F(MapDrawingTest, LandIsBrighterWhileLightMapsAreOff) {
    map.world.ambient = {0.4f, 0.4f, 0.4f};
    map.ground.surfaces[0].color = 0xffffffff;
    Load();
    const auto look = [this](bool isOn) {
        g_lightmapOption = isOn;
        g_weather.Process();
        return GetColorAt({-5, 0, -5}) & 0xff;
    };
    const std::uint32_t usual = look(true);
    EXPECT_GT(look(false), usual + 30);
    EXPECT_EQ(look(true), usual);
}

TEST_F(MapDrawingTest, WaterCoversLowerGround) {
    map.world.water = {.level = 2, .type = 0, .waveHeight = 0};
    map.ground.surfaces[0].color = 0xff000000;
    map.Cube(1, 1) = {{4, 4, 4, 4}, 0, -1, -1};
    Picture blue{8, 8, std::vector<std::uint32_t>(64, 0xff0000ff)};
    folder.Write("texture\\워터\\water000.jpg", WriteJpg(blue));
    Load();
    EXPECT_EQ(GetColorAt({5, 0, 5}), 0);
    EXPECT_TRUE(AreColorsSimilar(GetColorAt({-5, 2, -5}), 0x000090, 4));
    EXPECT_EQ(GetColorAt({-5, 2, -5}, 180), GetColorAt({-5, 2, -5}));
}

TEST_F(MapDrawingTest, ActorShadowsAndGraffiti) {
    folder.Write("sprite\\shadow.spr",
                 WriteSpriteSheet({.images = {{64, 64, std::vector<std::uint8_t>(4096, 1)}}}));
    folder.Write(
        "sprite\\shadow.act",
        WriteActions({.actions = {{{.clips = {{.width = 64, .height = 64, .color = 0x80ffffff}}}}}}));
    folder.Write("texture\\effect\\alpabet.bmp",
                 WriteBmp({256, 256, std::vector<std::uint32_t>(256 * 256, 0xffff0000)}));
    Load();
    TestActor* figure = world.AddActor(std::make_unique<TestActor>(7, 1002));
    figure->PlaceOn({4, 4});
    const Vec3 beside = figure->m_pos - Vec3{8, 0, 0};
    EXPECT_EQ(GetColorAt(figure->m_pos), 0x7f7f7f);
    EXPECT_EQ(GetColorAt(beside), 0xffffff);

    auto* letters = world.AddSkill(std::make_unique<CGraffiSkill>(8));
    letters->Write(std::string(144, 'A'), {4, 4});
    EXPECT_EQ(GetColorAt(beside), 0xff0000);

    // A word must not be split between two lines. `colorAt` counts letters to the right of the centre, and
    // lines below it.
    const auto colorAt = [&](float letter, float line) {
        return GetColorAt(figure->m_pos + Vec3{-letter * 7.5f, 0, line * 8.4f});
    };
    letters->Write("Hello World", {4, 4});
    EXPECT_EQ(colorAt(-1.5f, 0), 0xff0000);
    EXPECT_EQ(colorAt(2.5f, 0), 0xffffff);
    EXPECT_EQ(colorAt(-1.5f, 1), 0xff0000);
    letters->Write("Letter Letter Letter Letter Letter Letter Letter", {4, 4});
    EXPECT_EQ(colorAt(-1.5f, -2), 0xff0000) << "a longer text begins in a higher row";
    g_useCharsetCode = true;
    letters->Write("|00Hello World", {4, 4});
    g_useCharsetCode = false;
    EXPECT_EQ(colorAt(2.5f, 0), 0xffffff) << "the character set code isn't drawn";
}

// The ground is so deep below the water that the camera doesn't see it. The water must be drawn nevertheless.
TEST_F(MapDrawingTest, DeepWater) {
    map.world.water = {.level = 0, .waveHeight = 0};
    map.ground.cubes.assign(16, {{200, 200, 200, 200}, 0, -1, -1});
    map.cells.assign(64, {{200, 200, 200, 200}, 0});
    Load();
    EXPECT_NE(GetColorAt({0, 0, 0}), kNothing);
}

TEST_F(MapDrawingTest, GroundAndWaterWithoutTextures) {
    map.world.water = {.level = 2, .type = 3, .waveHeight = 0};
    map.ground.surfaces[0].texture = 0;
    map.ground.surfaces[0].color = 0xff204060;
    map.Cube(1, 1) = {{4, 4, 4, 4}, 0, -1, -1};
    folder.Write("texture\\damaged.bmp", "no picture");
    for (const char* picture : {"gone.bmp", "damaged.bmp"}) {
        SCOPED_TRACE(picture);
        map.ground.textures = {picture};
        Load();
        EXPECT_TRUE(AreColorsSimilar(GetColorAt({5, 0, 5}), 0x204060));
        EXPECT_TRUE(
            AreColorsSimilar(GetColorAt({-5, 2, -5}), 0x9eacba, 4));  // White water with an opacity of 9/16.
        world.Clear();
    }
}

// Makes a white wall of 18 x 18 units.
ModelNode MakeWall(bool isTwoSided = false) {
    ModelNode node{.name = "wall"};
    node.vertices = {{-9, 0, 0}, {9, 0, 0}, {9, -18, 0}, {-9, -18, 0}};
    node.texVertices = {{0, 0.5f, 0.5f}};
    node.faces = {{.vertex = {0, 1, 2}, .twoSided = isTwoSided},
                  {.vertex = {0, 2, 3}, .twoSided = isTwoSided}};
    return node;
}

TEST_F(MapDrawingTest, OneSidedAndTwoSidedWalls) {
    for (const bool isTwoSided : {false, true}) {
        for (const float width : {1.0f, -1.0f}) {  // A mirrored model must look the same.
            SCOPED_TRACE(testing::Message() << isTwoSided << " " << width);
            PutModel({.textures = {"white.bmp"}, .mainNode = "wall", .nodes = {MakeWall(isTwoSided)}})
                .scale.x = width;
            Load();
            EXPECT_EQ(GetColorAt({0, -9, 0}, 0), 0xffffff);
            EXPECT_EQ(GetColorAt({0, -9, 0}, 180), isTwoSided ? 0xffffff : 0);
            world.Clear();
            GetResMgr()->UnloadType("rsm");
        }
    }
}

TEST_F(MapDrawingTest, ModelsOfSomeMapsIgnoreLightmaps) {
    map.world.ambient = {0.2f, 0.2f, 0.2f};
    CGndRes::Lightmap glow{};
    for (int i = 64; i < 256; i += 3) glow[i] = 64;
    map.ground.lightmaps = {glow};
    map.ground.surfaces[0].lightmap = 0;
    for (const bool isLit : {true, false}) {
        g_session.m_tables.mapLightTable = {{"small.rsw", isLit}};
        PutModel({.textures = {"white.bmp"}, .mainNode = "wall", .nodes = {MakeWall()}});
        Load();
        EXPECT_TRUE(AreColorsSimilar(GetColorAt({0, -9, 0}), isLit ? 0xb33333 : 0x333333)) << isLit;
        world.Clear();
        GetResMgr()->UnloadType("rsm");
    }
    g_session.m_tables.mapLightTable.clear();
}

TEST_F(MapDrawingTest, ModelsAreBrighterWhileLightMapsAreOff) {
    map.world.ambient = {0.4f, 0.4f, 0.4f};
    PutModel({.textures = {"white.bmp"}, .mainNode = "wall", .nodes = {MakeWall()}});
    g_lightmapOption = false;
    Load();
    const auto look = [this](bool isOn) {
        g_lightmapOption = isOn;
        return GetColorAt({0, -9, 0}) & 0xff;
    };
    // The player switches light maps on before the model is seen for the first time.
    const std::uint32_t usual = look(true);
    EXPECT_GT(look(false), usual + 30);
    EXPECT_EQ(look(true), usual);
    // The player switches light maps off while blinded.
    g_playerBlind = true;
    look(true);
    g_playerBlind = false;
    EXPECT_GT(look(false), usual + 30);
    g_lightmapOption = true;
}

ModelFile MakeSlidingWall() {
    ModelNode wall = MakeWall();
    wall.parent = "frame";
    wall.posKeys = {{0, {}}, {100, {40, 0, 0}}};
    return {.textures = {"white.bmp"},
            .mainNode = "frame",
            .nodes = {{.name = "frame"}, wall},
            .animLength = 100};
}

// In the first four ticks, the wall has moved aside by 0, 12, 24 and 36 units. In the fifth, it is still at
// 36, or at 8 if its animation repeats. It covers the centre of the screen until it has moved by 9 units.
TEST_F(MapDrawingTest, MovingModels) {
    const struct {
        ModelMotion motion;
        const char* seen;
    } kCases[] = {{kModelStill, "#####"}, {kModelMovesOnce, "#...."}, {kModelRepeats, "#...#"}};
    for (const auto& [motion, seen] : kCases) {
        RswModel& model = PutModel(MakeSlidingWall());
        model.motion = motion;
        model.animSpeed = 0.9f;
        Load();
        EXPECT_EQ(DrawFrames(), seen) << motion;
        world.Clear();
        GetResMgr()->UnloadType("rsm");
    }
}

TEST_F(MapDrawingTest, TrapsMoveWhenTriggered) {
    constexpr int kTrap = 144, kSprung = 140;
    PutModel(MakeSlidingWall());
    map.world.models.clear();
    folder.Write("model\\외부소품\\트랩02.rsm", WriteModel(MakeSlidingWall()));
    Load();
    CSkill* trap = world.AddSkill(std::make_unique<CSkill>(5));
    trap->InitFromRecord({.objectId = 5, .job = kTrap, .cell = {4, 4}, .isShown = true});
    EXPECT_EQ(DrawFrames(), "#####");
    trap->ChangeJob(kSprung);
    EXPECT_EQ(DrawFrames(), "#....");
    world.RemoveObject(trap);
    EXPECT_EQ(DrawFrames(), ".....");
}

}  // namespace
