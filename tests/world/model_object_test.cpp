#include "world/map/model_object.h"

#include <gtest/gtest.h>

#include "core/res_mgr.h"
#include "core/resource_types.h"
#include "tests/support/small_map.h"

namespace {

class ModelObjectTest : public testing::Test {
protected:
    ModelObjectTest() { RegisterResourceTypes(); }
    ~ModelObjectTest() override { GetResMgr()->UnloadType("rsm"); }

    std::unique_ptr<C3dModelObject> Make(const RswModel& placement) {
        return C3dModelObject::Create(placement, {}, nullptr);
    }

    TempClientFolder folder;
    RswModel placement{.name = {},
                       .modelFile = "pillar.rsm",
                       .nodeName = {},
                       .position = {100, 50, 0},
                       .rotation = {},
                       .scale = {1, 1, 1}};
};

TEST_F(ModelObjectTest, HasTheRightBounds) {
    ModelFile pillar = MakePillarModel();
    pillar.nodes[0].position = {3, 20, 0};
    folder.Write("model\\pillar.rsm", WriteModel(pillar));
    placement.rotation = {0, 90, 0};
    placement.scale = {2, 2, 4};
    const auto model = Make(placement);
    ASSERT_NE(model, nullptr);
    const AxisBox& box = model->GetBox();
    EXPECT_NEAR(box.min.x, 80, 0.01f);  // The model is turned by 90 degrees, so this is its depth.
    EXPECT_NEAR(box.max.x, 120, 0.01f);
    EXPECT_NEAR(box.min.y, 10, 0.01f);
    EXPECT_NEAR(box.max.y, 50, 0.01f);
    EXPECT_NEAR(box.max.z, 10, 0.01f);
    EXPECT_NEAR(model->GetOrientedBox().halfExtent[2], 20, 0.01f);

    placement.modelFile = "no.rsm";
    EXPECT_EQ(Make(placement), nullptr);
    folder.Write("model\\empty.rsm", WriteModel({}));
    placement.modelFile = "empty.rsm";
    EXPECT_EQ(Make(placement), nullptr);
}

TEST_F(ModelObjectTest, NodesStayAtTheEndOfTheirTracks) {
    ModelFile pillar = MakePillarModel();
    ModelNode arm = pillar.nodes[0];
    arm.name = "arm";
    arm.parent = "pillar";
    arm.posKeys = {{-20, {}}, {-10, {30, 0, 0}}};
    pillar.nodes.push_back(arm);
    folder.Write("model\\pillar.rsm", WriteModel(pillar));
    const AxisBox box = Make(placement)->GetBox();
    EXPECT_NEAR(box.max.x - box.min.x, 40, 0.01f);
}

TEST_F(ModelObjectTest, VolumesPushPointsOut) {
    for (const float width : {1.0f, -1.0f}) {  // A mirrored model must take up the same space.
        SCOPED_TRACE(width);
        ModelFile pillar = MakePillarModel();
        folder.Write("model\\pillar.rsm", WriteModel(pillar));
        placement.scale = {width, 1, 1};
        const auto model = Make(placement);
        ASSERT_NE(model->GetVolumes(), nullptr);
        const ModelVolumes& volumes = *model->GetVolumes();
        EXPECT_TRUE(volumes.IsInside({104, 40, 4}));
        EXPECT_FALSE(volumes.IsInside({106, 40, 4}));

        Vec3 point{103, 40, -2};
        volumes.PushOut(point);  // The top of this box can be stood on, so the point is moved up.
        EXPECT_NEAR(point.y, 29.5f, 0.01f);
        EXPECT_EQ(point.x, 103);
        EXPECT_NEAR(volumes.GetHeight({103, 30.5f, -2}, 50), 30, 0.01f);
        EXPECT_EQ(volumes.GetHeight({103, 32, -2}, 50), 50);  // The step is too high.
        EXPECT_EQ(volumes.GetHeight({107, 30, -2}, 50), 50);

        pillar.boxes[0].flag = 0;
        folder.Write("model\\wall.rsm", WriteModel(pillar));
        RswModel wallPlace = placement;
        wallPlace.modelFile = "wall.rsm";
        const auto wall = Make(wallPlace);
        point = {97, 40, 1};
        wall->GetVolumes()->PushOut(point);
        // The box reaches 5 units to the side. A box whose `flag` is 0 also gets a margin of 3 units when the
        // model is loaded. The point is moved 0.5 units further than that.
        EXPECT_NEAR(point.x, 100 - 8 - 0.5f, 0.01f);
        EXPECT_NEAR(point.y, 40, 0.01f);
    }
    placement.blockType = 1;
    EXPECT_EQ(Make(placement)->GetVolumes(), nullptr);
}

}  // namespace
