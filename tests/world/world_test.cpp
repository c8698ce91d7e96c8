/*
 * Checks how the world runs and deletes its objects, and how it loads a map and answers questions
 * about it. The object tests write ticks and deletions to a string, so that one comparison covers
 * their whole order. The loading tests change a small map in memory, write it to a temporary
 * folder and load it from there. Some things happen only in later calls of `Process`, such as the
 * loading of far models, so these tests keep calling it after the load.
 */
#include "world/map/world.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <functional>
#include <limits>

#include "core/attr_res.h"
#include "core/res_mgr.h"
#include "core/wave.h"
#include "platform/clock.h"
#include "platform/sound.h"
#include "render/sound_mgr.h"
#include "sample/writers/sound_writer.h"
#include "session/session.h"
#include "tests/support/small_map.h"
#include "world/actors/player.h"
#include "world/higher_layers.h"
#include "world/map/model_object.h"
#include "world/map/quadtree.h"
#include "world/objects/item.h"

namespace {

// Calls `step` in its tick, and logs its ticks and its end.
struct LoggedObject : CGameObject {
    LoggedObject(std::string& log, char name, std::function<bool()> step)
        : log(log), name(name), step(step) {}
    // Turns the small letter into its capital, for example `b` into `B`.
    ~LoggedObject() override { log += static_cast<char>(name - 'a' + 'A'); }
    bool OnProcess() override {
        log += name;
        // Without a step, the object stays. A step that returns false ends it.
        return step == nullptr || step();
    }
    std::string& log;
    char name;
    std::function<bool()> step;
};

class WorldObjectsTest : public testing::Test {
protected:
    LoggedObject* Add(char name, std::function<bool()> step = {}) {
        return world.AddObject(std::make_unique<LoggedObject>(log, name, step));
    }

    // Must be declared before `world`. Members are destroyed in reverse order, and objects that
    // are deleted with the world still write to the log.
    std::string log;  // A small letter for each tick of an object, and a capital when it is deleted.
    CWorld world;
};

TEST_F(WorldObjectsTest, CanBeAddedAndRemovedDuringATick) {
    LoggedObject *b = nullptr, *d = nullptr;
    // The removal succeeds, so this step returns false and `a` ends as well.
    Add('a', [&] { return !world.RemoveObject(b); });  // Removes `b` before its turn.
    b = Add('b');
    Add('c', [&] {
        // An object that is added during a tick still gets its turn in the same tick.
        Add('e');
        return false;
    });
    d = Add('d', [&] { return world.RemoveObject(d); });  // Removes itself.
    world.Process();
    // `b` never runs, because `a` removes it first. The capitals follow the order of removal: `b`
    // by `a`, then `a`, `c` and `d`.
    EXPECT_EQ(log, "acdeBACD") << "each object runs once, and is deleted only after the tick";
    log.clear();
    world.Process();
    EXPECT_EQ(log, "e");
    EXPECT_FALSE(world.RemoveObject(b));
    world.ClearObjects();
    EXPECT_EQ(log, "eE");
}

// A message box that opens in a tick runs frames itself. Meanwhile, even the object that has opened it may be
// removed.
TEST_F(WorldObjectsTest, CanBeRemovedInANestedTick) {
    int depth = 0;
    LoggedObject* a = Add('a', [&] {
        // Only the first call opens a nested tick, or the calls would never end.
        if (depth++ == 0) {
            world.Process();
            log += '.';
        }
        return false;
    });
    Add('b', [&] {
        world.ClearObjects();
        // `b` asks to stay, but it has already been removed with the others, and this must not
        // bring it back.
        return true;
    });
    world.Process();
    // The nested tick runs `a` again and then `b`. Nothing is deleted before the dot, since the
    // outer step of `a` is still running. Both go after the outer tick.
    EXPECT_EQ(log, "aab.AB");
    EXPECT_FALSE(world.RemoveObject(a));
}

TEST_F(WorldObjectsTest, AreFoundByIdUntilRemoved) {
    EXPECT_EQ(GetWorld(), &world);
    CItem* item = world.AddItem(std::make_unique<CItem>());
    item->m_objectId = 7;
    EXPECT_EQ(world.GetItemById(7), item);
    EXPECT_EQ(world.GetItemById(8), nullptr);
    EXPECT_FALSE(world.RemoveItemById(8));
    // The item has this id, but items and actors are searched separately.
    EXPECT_FALSE(world.RemoveActorById(7));
    EXPECT_TRUE(world.RemoveItemById(7));
    EXPECT_TRUE(world.GetItems().empty());
}

// Writes a small map and a pillar model to a temporary folder. It is also the game that the world
// reports to, which is how the tests see the progress of a load.
class WorldLoadingTest : public testing::Test, WorldGame {
protected:
    WorldLoadingTest() {
        SetWorldGame(this);
        folder.Write("model\\pillar.rsm", WriteModel(MakePillarModel()));
        g_session.m_loadX = g_session.m_loadY = 4;  // The centre of the map.
    }
    ~WorldLoadingTest() override {
        SetWorldGame(nullptr);
        g_session.m_loadX = g_session.m_loadY = -1;
        // The world is emptied before the models are unloaded. Unloading keeps a model of this
        // folder from being reused by a later test.
        world.Clear();
        GetResMgr()->UnloadType("rsm");
    }
    void OnLoadProgress(int percent) override { progress.push_back(percent); }

    void AddModel(const Vec3& position, const char* file = "pillar.rsm") {
        RswModel& model = map.world.models.emplace_back();
        model.modelFile = file;
        model.position = position;
        model.scale = {1, 1, 1};
    }
    // Writes the map anew, so changes to `map` count if they are made before this call.
    bool Load() {
        map.Write(folder);
        return world.LoadWorld("small.rsw");
    }

    TempClientFolder folder;
    SmallMap map;
    std::vector<int> progress;
    CWorld world;
};

TEST_F(WorldLoadingTest, NearModelsAreLoadedAtOnceAndFarOnesLater) {
    AddModel({12, 0, 12});
    AddModel({0, 0, 0}, "no.rsm");  // Is left out without an error message.
    // Along the ground it is as far from the middle of the map as the first model, so its height
    // makes the difference.
    AddModel({-12, -250, -12});  // High above the map. It is loaded later, and the camera may still see it.
    ASSERT_TRUE(Load());
    EXPECT_EQ(progress, (std::vector{33, 66, 100}));
    const auto modelsAt = [&](float x, float z) {
        return world.GetQuadTree()->FindLeaf(x, z).GetModels().size();
    };
    EXPECT_EQ(modelsAt(12, 12), 1u);
    EXPECT_EQ(modelsAt(0, 0), 0u);
    // Waits for at least a second before it gives up, because the far model may take any number of
    // ticks.
    for (int i = 0; i < 1000 && modelsAt(-12, -12) == 0; ++i) {
        platform::SleepMilliseconds(1);
        world.Process();
    }
    EXPECT_EQ(modelsAt(-12, -12), 1u);
    // The box of the leaf must grow with the model. The pillar is 20 high and stands at -250, so
    // its top is at -270.
    EXPECT_LE(world.GetQuadTree()->FindLeaf(-12, -12).GetBox().min.y, -270);
    EXPECT_TRUE(TempClientFolder::Errors().empty());
}

TEST_F(WorldLoadingTest, TestPointFindsGroundAndModels) {
    AddModel({12, 0, 12});
    // The map is 8 cells of 5 units wide and starts at -20, so the points at -12 below are in this
    // cell.
    map.Cell(1, 1).type = 5;
    ASSERT_TRUE(Load());
    // The ground is at 0 and the pillar reaches up to -20. So -1 is free and 1 is in the ground,
    // while -10 is inside the pillar and -21 just above it.
    const struct {
        Vec3 point;
        int place;
    } kCases[] = {
        {{-12, -5, -12}, 7},  // The result for a cell of type 5, at any height.
        {{0, -1, 0}, kPointFree},    {{0, 1, 0}, kPointInGround}, {{12, -10, 12}, kPointInModel},
        {{12, -21, 12}, kPointFree},
    };
    for (const auto& [point, place] : kCases) EXPECT_EQ(world.TestPoint(point), place);
    // This test looks at the height alone and ignores the type of the cell.
    EXPECT_EQ(world.TestPointGround({-12, -5, -12}), kPointFree);
    EXPECT_NEAR(world.GetHeightWithModels({12, -20, 12}), -20, 0.01f);
    EXPECT_EQ(world.GetHeightWithModels({2, -20, 2}), 0);
    Vec3 point{12, -10, 12};
    world.PushOutOfModels(point);
    // The point ends up half a unit above the top of the pillar.
    EXPECT_NEAR(point.y, -20.5f, 0.01f);
}

// A map may have a sound without an area and smoke without pauses. A damaged map file may also contain values
// that aren't numbers. None of these may cause an error.
TEST_F(WorldLoadingTest, DamagedSoundsAndEffectsDoNoHarm) {
    constexpr float kNoNumber = std::numeric_limits<float>::quiet_NaN();
    map.world.sounds = {
        {.name = "birds", .waveFile = "birds.wav", .position = {5, 0, 5}, .volume = 1, .range = 50},
        {.name = "", .waveFile = "", .position = {}, .range = kNoNumber, .cycle = kNoNumber}};
    map.world.effects = {{.name = "smoke", .position = {}, .type = 44},
                         {.name = "", .position = {}, .type = -1, .emitInterval = kNoNumber}};
    g_soundMode = kSound2D;
    ASSERT_TRUE(Load());
    g_soundMode = kSoundOff;
    ASSERT_NE(world.GetPlayer(), nullptr);
    // A few ticks, so that the sounds and effects also run with their odd values.
    for (int i = 0; i < 5; ++i) world.Process();
    EXPECT_TRUE(TempClientFolder::Errors().empty());
}

// A sound can be heard everywhere in its area. If it has no pauses, other sounds must still be able to play.
TEST_F(WorldLoadingTest, SoundIsHeardInItsWholeArea) {
    platform::SetSoundCapture(true);
    g_soundMode = kSound2D;
    ASSERT_TRUE(g_soundMgr.Init({}));
    // Five seconds of one loud value, so any captured part of it has a clear peak.
    folder.Write("wav\\stream.wav", WriteWave(std::vector<std::int16_t>(22050 * 5, 20000), 22050));
    map.world.sounds = {{.name = "",
                         .waveFile = "stream.wav",
                         .position = {},
                         .volume = 1,
                         .width = 400,
                         .height = 400,
                         .range = 10,
                         .cycle = 0}};
    ASSERT_TRUE(Load());
    // A sound without pauses could start again in each of these ticks and take up every channel.
    // The call of `Play` below shows that one is still free.
    for (int i = 0; i < 30; ++i) {
        platform::SleepMilliseconds(2);
        world.Process();
    }
    EXPECT_GT(std::ranges::max(platform::CaptureSound(1000)), 10000);
    EXPECT_TRUE(g_soundMgr.Play(*GetResMgr()->Get<CWave>("stream.wav"), {}));
    world.Clear();
    g_soundMgr.Shutdown();
    g_soundMode = kSoundOff;
    platform::SetSoundCapture(false);
}

TEST_F(WorldLoadingTest, UnloadableMapIsReportedOnce) {
    const auto expectFailure = [&](const char* what) {
        // Drops the messages of the case before, so that exactly one is expected each time.
        TempClientFolder::Errors().clear();
        EXPECT_FALSE(world.LoadWorld("small.rsw")) << what;
        ASSERT_EQ(TempClientFolder::Errors().size(), 1u) << what;
        EXPECT_TRUE(TempClientFolder::Errors()[0].starts_with("small.rsw")) << what;
        EXPECT_EQ(world.GetGround(), nullptr) << what;
        // The world must still be able to run after a failed load.
        world.Process();
    };
    expectFailure("a missing file");
    map.Write(folder);
    folder.Write("small.rsw", "KVSW\x09\x09");
    expectFailure("an unknown version");
    for (const char* part : {"small.gat", "small.gnd"}) {
        // Repairs the files first, so that only one of the two is damaged at a time.
        map.Write(folder);
        folder.Write(part, "cut");
        expectFailure(part);
    }
    map.ground.zoom = 0;
    map.Write(folder);
    expectFailure("ground cells without a size");
    map.world.attrFile.clear();
    map.Write(folder);
    expectFailure("a map without the name of its altitude file");
}

}  // namespace
