/*
 * Writes small Granny models and animations to a temporary client folder, plays them and compares
 * the places of single vertices with values worked out by hand. A model is loaded first, then
 * instantiated. PlayAnimation starts a motion on the instance, SamplePose sets the time, and
 * GetMeshForRender then shows the meshes in that pose. Other tests cover the shared animation
 * store, the messages for unusable models and the rectangle that a model takes up on the screen.
 */
#include <gtest/gtest.h>

#include "core/granny_model_res.h"
#include "sample/writers/figure_model.h"
#include "sample/writers/model_writer.h"
#include "tests/support/client_folder.h"

namespace {

using Texts = std::vector<std::string>;

// Makes a trunk with a branch one unit above it, and two meshes. The first is rigid and follows the branch,
// the second follows both bones.
GrannyFile MakePlant() {
    GrannyFile file;
    file.skeleton = {{"trunk", -1, {}}, {"branch", 0, {{0, 1, 0}, {}}}};
    // The vertex is at height 2 and the branch at height 1, so the vertex turns around the branch
    // at a distance of 1.
    GrannyMesh rigid{"trunk", {"branch"}, {}, 0, {{{0, 2, 0}, {0, 1, 0}, 0, 0}}, {}, {0, 0, 0}};
    GrannyMesh soft = rigid;
    soft.boneNames = {"trunk", "branch"};
    // Bone 0 has the weight 153 and bone 1 the weight 102. Their sum is 255, so the shares are 0.6
    // for the trunk and 0.4 for the branch.
    soft.weights = {{{0, 1}, {153, 102}}};
    file.meshes = {rigid, soft};
    return file;
}

// Makes a plant whose branch turns by 180 degrees around the z axis within a second.
GrannyFile MakeSwingingPlant() {
    GrannyFile file = MakePlant();
    const Vec3 z{0, 0, 1};
    // Both keys repeat the branch's offset from the trunk, so it turns in place. After half a
    // second the turn is 90 degrees, which takes the vertex from (0, 2) to (-1, 1).
    const std::vector<GrannyKey> keys = {{0, {{0, 1, 0}, {}}},
                                         {1, {{0, 1, 0}, Quaternion::FromAxis(z, kPi)}}};
    file.animations = {{"swing", 1, {{"branch", keys}}}};
    return file;
}

class GrannyTest : public testing::Test {
protected:
    GrannyTest() {
        // The number at the end of the model's name links it to its animations: plant_2.gr2 plays
        // 2_dead.gr2 from the folder 3dmob_bone.
        folder.Write("model\\3dmob\\plant_2.gr2", WriteGrannyFile(MakePlant()));
        folder.Write("model\\3dmob_bone\\2_dead.gr2", WriteGrannyFile(MakeSwingingPlant()));
    }
    ~GrannyTest() override {
        // The store and the hook are global. Without this, the next test would find the animations
        // and file names of this one.
        g_grannyAnimStore.Clear();
        g_getClassFileName = nullptr;
    }
    // Returns the first vertex of the mesh after its matrix is applied. The result belongs to the
    // pose that was sampled last, so call SamplePose before this.
    Vec3 GetTip(C3dGrannyModelRes& model, int mesh) {
        GrannyMeshView view;
        EXPECT_TRUE(model.GetMeshForRender(mesh, view));
        Vec3 tip;
        tip.Transform(view.vertices[0].position, view.matrix);
        return tip;
    }

    TempClientFolder folder;
};

// Compares x and y only. The plant turns around the z axis, so its z doesn't change. `place` is
// evaluated once, and the loop makes the macro a single statement.
#define EXPECT_AT(place, ex, ey)     \
    do {                             \
        const Vec3 at = (place);     \
        EXPECT_NEAR(at.x, ex, 1e-4); \
        EXPECT_NEAR(at.y, ey, 1e-4); \
    } while (false)

TEST_F(GrannyTest, MeshesFollowTheAnimation) {
    C3dGrannyModelRes model;
    ASSERT_TRUE(model.Load("model\\3dmob\\plant_2.gr2"));
    const auto instance = model.Instantiate();
    ASSERT_NE(model.SamplePose(0, *instance), nullptr);
    EXPECT_AT(GetTip(model, 0), 0, 2);

    // The last argument is the number of times to play. Zero repeats the animation without an end.
    GrannyControlRef control = model.PlayAnimation(kGrannyDead, *instance, nullptr, 1);
    ASSERT_NE(control, nullptr);
    model.SamplePose(0.5f, *instance);
    EXPECT_FLOAT_EQ(control->GetDurationLeft(), 0.5f);
    EXPECT_AT(GetTip(model, 0), -1, 1);
    // This vertex follows the branch with a weight of two fifths, so it moves only that part of the way.
    EXPECT_AT(GetTip(model, 1), -0.4, 1.6);

    // After its end, an animation keeps its last frame until another one plays.
    model.SamplePose(5, *instance);
    EXPECT_LE(control->GetDurationLeft(), 0);
    // After the half turn the vertex hangs one unit below the branch, at 1 - 1 = 0.
    EXPECT_AT(GetTip(model, 0), 0, 0);
    // The new animation starts at the time sampled last, which is 5. So at 5.5 it is half done,
    // and the vertex is at (-1, 1) again.
    GrannyControlRef endless = model.PlayAnimation(kGrannyDead, *instance, nullptr, 0);
    model.SamplePose(5.5f, *instance);
    EXPECT_AT(GetTip(model, 0), -1, 1);
    EXPECT_GT(endless->GetDurationLeft(), 0);

    ReleaseGrannyControl(endless);
    EXPECT_EQ(endless, nullptr);
    // When an earlier control is passed in, PlayAnimation reuses it and returns the same one.
    EXPECT_EQ(model.PlayAnimation(kGrannyDead, *instance, control, 0), control);
    ReleaseGrannyControl(control);
    // Both controls are released by now, so nothing moves the bones and the vertex is back at its
    // place of rest.
    model.SamplePose(0.5f, *instance);
    EXPECT_AT(GetTip(model, 0), 0, 2);
}

TEST_F(GrannyTest, TheFigureMovesInEveryMotion) {
    folder.Write("model\\3dmob\\figure_9.gr2", WriteGrannyFile(MakeFigure()));
    g_getClassFileName = [](int) { return "figure_9.gr2"; };
    // Indexed by the value of the motion, so the order must match GrannyMotion.
    const char* kMotionNames[] = {"", "move", "attack", "dead", "damage"};
    C3dGrannyModelRes model;
    ASSERT_TRUE(model.Load("model\\3dmob\\figure_9.gr2"));
    for (const GrannyMotion motion : {kGrannyStand, kGrannyMove, kGrannyAttack, kGrannyDead, kGrannyDamage}) {
        SCOPED_TRACE(motion);
        // The file must be there before PlayAnimation asks for the motion.
        folder.Write("model\\3dmob_bone\\9_" + std::string(kMotionNames[motion]) + ".gr2",
                     WriteGrannyFile(MakeFigureMotion(motion)));
        const auto instance = model.Instantiate();
        const auto control = model.PlayAnimation(motion, *instance, nullptr, 1);
        ASSERT_NE(control, nullptr);
        const auto corners = [&](float time) {
            model.SamplePose(time, *instance);
            std::vector<Vec3> tips;
            for (int mesh = 0; mesh < model.GetMeshCount(); ++mesh) tips.push_back(GetTip(model, mesh));
            return tips;
        };
        const auto start = corners(0);
        // The two lists differ as soon as one mesh has moved, so meshes that a motion leaves still
        // don't fail the test.
        EXPECT_NE(corners(control->GetDurationLeft() / 4), start);
    }
    EXPECT_TRUE(TempClientFolder::Errors().empty());
}

TEST_F(GrannyTest, AnimationsHaveSeparateFiles) {
    EXPECT_NE(g_grannyAnimStore.GetAnimation(2, kGrannyDead), nullptr);
    // Only the dead animation of type 2 has a file. Missing files, unknown motions and unknown
    // types all give null, and the check of the errors below shows that none of them is reported.
    EXPECT_EQ(g_grannyAnimStore.GetAnimation(2, kGrannyMove), nullptr);
    EXPECT_EQ(g_grannyAnimStore.GetAnimation(2, 11), nullptr);
    EXPECT_EQ(g_grannyAnimStore.GetAnimation(1234, 0), nullptr);
    EXPECT_EQ(g_grannyAnimStore.GetAnimation(2, kGrannyStand), nullptr);

    g_getClassFileName = [](int classId) { return classId == 1324 ? "stand_2.gr2" : "swing_1.gr2"; };
    folder.Write("model\\3dmob\\stand_2.gr2", WriteGrannyFile(MakeSwingingPlant()));
    folder.Write("model\\3dmob\\swing_1.gr2", WriteGrannyFile(MakeSwingingPlant()));
    // The same request gave null above. That result isn't remembered, so the animation is found
    // once the hook names a file that exists.
    EXPECT_NE(g_grannyAnimStore.GetAnimation(2, kGrannyStand), nullptr);
    // Animations of the guild flag (type 1) are never loaded.
    EXPECT_EQ(g_grannyAnimStore.GetAnimation(1, kGrannyStand), nullptr);
    EXPECT_TRUE(TempClientFolder::Errors().empty());

    GrannyFile twice = MakeSwingingPlant();
    twice.animations.push_back(twice.animations[0]);
    folder.Write("a.gr2", WriteGrannyFile(twice));
    EXPECT_FALSE(g_grannyAnimStore.LoadFile("a.gr2", 5, 0));
    EXPECT_EQ(TempClientFolder::Errors(), Texts{"This sample only supports single-animation files"});
}

TEST_F(GrannyTest, BadModelsAreReported) {
    C3dGrannyModelRes model;
    // Fails without an error message, because the file name has no type number.
    EXPECT_FALSE(model.Load("plant.gr2"));
    // A missing file, a file of another format and one that is cut short all fail to load. The
    // list at the end has two messages for these three, so don't count on one message for each
    // failure.
    EXPECT_FALSE(model.Load("no_2.gr2"));
    folder.Write("other_2.gr2", "another format");
    EXPECT_FALSE(model.Load("other_2.gr2"));
    const std::string bytes = WriteGrannyFile(MakePlant());
    folder.Write("cut_2.gr2", bytes.substr(0, bytes.size() - 20));
    EXPECT_FALSE(model.Load("cut_2.gr2"));

    GrannyFile large = MakePlant();
    // The texture is refused because it has more than one image, and the mesh is too large. Both
    // are reported, but the model still loads, without the texture and with all of its 10001
    // triangles.
    large.textures = {{"two.bmp", 0, 2, false, 1, 1, {1, 2, 3, 4}}};
    large.meshes[0].materials = {"two.bmp"};
    large.meshes[0].indices.resize(3 * 10001);
    folder.Write("large_2.gr2", WriteGrannyFile(large));
    EXPECT_TRUE(model.Load("large_2.gr2"));
    GrannyMeshView view;
    EXPECT_TRUE(model.GetMeshForRender(0, view));
    EXPECT_EQ(view.texture, nullptr);
    EXPECT_EQ(view.triangleCount, 10001);
    EXPECT_FALSE(model.GetMeshForRender(2, view));
    EXPECT_EQ(
        TempClientFolder::Errors(),
        (Texts{"Unable to load file .gr2 (C3dGrannyModelRes :: Load)", "Unable to access file data .gr2",
               "This sample only works with single-image : ColorMapTextureType textures",
               "too many vertex granny model!"}));
}

TEST_F(GrannyTest, TheScreenRectangleIsFlatterFromAbove) {
    C3dGrannyModelRes model;
    model.m_radiusB = 30;
    const ScreenProjection projection{100, 100, 320, 240, 640, 480};
    Matrix view, place;
    place.MakeTranslation(0, 0, 100);
    GrannyScreenRect above, level;
    EXPECT_TRUE(model.GetScreenRect(above, view, place, {0, 50, 100}, projection));
    EXPECT_TRUE(model.GetScreenRect(level, view, place, {0, 0, 0}, projection));
    // The model's place is projected to the centre (320, 240), so the differences are distances
    // from there in pixels. Seen from its own level, the rectangle reaches 21.2 down and 7.1 to
    // the right. From above it reaches only 7.1 down.
    EXPECT_NEAR(above.bottom - 240, std::sqrt(50.0f), 1e-4);
    EXPECT_NEAR(level.bottom - 240, std::sqrt(450.0f), 1e-4);
    EXPECT_NEAR(level.right - 320, std::sqrt(50.0f), 1e-4);
    place.MakeTranslation(2000, 2000, 100);
    EXPECT_FALSE(model.GetScreenRect(level, view, place, {}, projection));
}

}  // namespace
