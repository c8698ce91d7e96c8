/*
 * Feeds small model files and scripts to their loaders and checks what comes out: node trees,
 * meshes, animation keys, frames and actions. The input is built in memory, either as a ModelFile
 * that a writer turns into bytes or byte by byte in AnimatedModel, and goes through a temporary
 * folder. Some bad content is repaired while loading, such as faces and parent links, and other
 * content makes Load return false. The test of the normals needs no file and works on a mesh
 * directly.
 */
#include <gtest/gtest.h>

#include "core/anim_model_res.h"
#include "core/byte_writer.h"
#include "core/granny_model_res.h"
#include "core/model_res.h"
#include "core/rma_res.h"
#include "sample/writers/model_writer.h"
#include "tests/support/client_folder.h"

namespace {

using Texts = std::vector<std::string>;

class ModelTest : public testing::Test {
protected:
    TempClientFolder folder;
};

ModelNode MakeSquare(const std::string& name, const std::string& parent = {}) {
    ModelNode node{.name = name, .parent = parent};
    // Two triangles share the edge between vertices 1 and 2. Index 3 is the last valid one, which
    // a test below relies on.
    node.vertices = {{0, 0, 0}, {1, 0, 0}, {0, 0, 1}, {1, 0, 1}};
    node.texVertices = {{0x11223344, 0, 0}, {0x11223344, 1, 1}};
    node.faces = {{{0, 1, 2}, {0, 1, 0}}, {{2, 1, 3}, {0, 1, 0}}};
    return node;
}

TEST_F(ModelTest, NodesMeshesAndKeys) {
    ModelNode wing = MakeSquare("wing", "body");
    // The offset is applied to the vertices while loading, so vertex 1 at x = 1 is expected at x =
    // 11.
    wing.offset.MakeTranslation(10, 0, 0);
    wing.textures = {1, 0, 1};
    wing.faces.assign(4, wing.faces[0]);
    // The node has three textures, so the texture numbers of its faces wrap around: 5 becomes 2, and 3
    // becomes 0.
    for (const int i : {0, 1, 2, 3}) wing.faces[i].texture = std::array{5, 0, 1, 3}[i];
    wing.rotKeys = {{0, {0, 0, 0, 1}}, {10, {1, 0, 0, 0}}};
    wing.posKeys = {{5, {1, 2, 3}}};
    for (const int minor : {1, 2, 3, 4, 5}) {
        SCOPED_TRACE(minor);
        // The child comes before its parent in the file, so parents can't be looked up until all
        // nodes have been read.
        ModelFile file{{"a.bmp", "b.bmp"}, "wing", {wing, MakeSquare("body")}};
        file.boxes = {{{1, 2, 3}, {}, {}, 0}, {{1, 2, 3}, {}, {}, 1}};
        file.alpha = 99;
        file.minor = minor;
        folder.Write("a.rsm", WriteModel(file));
        C3dModelRes model;
        ASSERT_TRUE(model.Load("a.rsm"));
        const RsmNode& node = *model.GetNodes()[0];
        EXPECT_EQ(node.parent, model.FindNode("body"));
        EXPECT_EQ(node.parent->children, (std::vector<RsmNode*>{model.GetNodes()[0].get()}));
        // Fields that an older version lacks get defaults: an alpha of 255 before version 4, and
        // white texture vertices in version 1.
        EXPECT_EQ(node.alpha, minor >= 4 ? 99 : 255);
        EXPECT_EQ(node.textures.size(), 3u);
        EXPECT_EQ(node.mesh.vertices[1], (Vec3{11, 0, 0}));
        EXPECT_EQ(node.mesh.texVertices[1].color, minor == 1 ? 0xffffffff : 0x11223344);
        EXPECT_EQ(node.mesh.texVertices[1].v, 1);
        // The faces are sorted by texture. In file order the numbers are 2, 0, 1, 0 after the
        // wrapping, and sorted they are 0, 0, 1, 2, so the last face has texture 2.
        EXPECT_EQ(node.mesh.faces[1].texture, 0);
        EXPECT_EQ(node.mesh.faces[3].texture, 2);
        EXPECT_EQ(node.rotTrack.Keys().size(), 2u);
        ASSERT_EQ(node.posTrack.Keys().size(), 1u);
        EXPECT_EQ(node.posTrack.Keys()[0].position.z, 3);
        ASSERT_EQ(model.m_boxes.size(), minor >= 2 ? 2u : 0u);
        if (minor >= 2) {
            // From version 3 on, a box whose last field is 0 grows by 3 in x and z but not in y,
            // so {1, 2, 3} becomes {4, 2, 6}. The second box has a 1 there and keeps its size.
            EXPECT_EQ(model.m_boxes[0].size, (minor == 2 ? Vec3{1, 2, 3} : Vec3{4, 2, 6}));
            EXPECT_EQ(model.m_boxes[1].size, (Vec3{1, 2, 3}));
        }
    }
}

TEST_F(ModelTest, NormalsAreSmoothWithinAGroup) {
    // Two walls meet at a right angle, in the edge between the vertices 0 and 1.
    C3dMesh mesh;
    // A face normal is the cross product of the edges from the first corner to the third and to
    // the second. For the first face this is (1, 0, 0) x (0, 1, 0) = (0, 0, 1), so swapping two
    // corners would turn it round.
    mesh.vertices = {{0, 0, 0}, {0, 1, 0}, {1, 0, 0}, {0, 0, 1}};
    mesh.faces = {{{0, 1, 2}, {}}, {{1, 0, 3}, {}}};
    ComputeSmoothNormals(mesh);
    EXPECT_EQ(mesh.faceNormals[0], (Vec3{0, 0, 1}));
    EXPECT_EQ(mesh.faceNormals[1], (Vec3{1, 0, 0}));
    const float half = std::sqrt(0.5f);
    // Vertex normals are stored per face and corner. Vertex 0 is in both faces, so its normal is
    // the sum (1, 0, 1) scaled to length 1. Vertex 2 is in one face and keeps the normal of that
    // face.
    EXPECT_NEAR(mesh.vertexNormals[0][0].x, half, 1e-6);
    EXPECT_EQ(mesh.vertexNormals[0][0], mesh.vertexNormals[1][1]);
    EXPECT_EQ(mesh.vertexNormals[0][2], mesh.faceNormals[0]);

    // The faces no longer have a smoothing group in common, so the shared edge becomes sharp and
    // each corner gets the normal of its own face.
    mesh.faces[1].smoothGroup = 31;
    ComputeSmoothNormals(mesh);
    EXPECT_EQ(mesh.vertexNormals[0][0], mesh.faceNormals[0]);
    EXPECT_EQ(mesh.vertexNormals[1][1], mesh.faceNormals[1]);
}

TEST_F(ModelTest, InvalidTreesAndFacesAreRepaired) {
    std::vector<ModelNode> nodes = {MakeSquare("a", "b"), MakeSquare("b", "c"), MakeSquare("c", "a"),
                                    MakeSquare("self", "self"), MakeSquare("lost", "nobody")};
    // Without textures, there is no valid number that a face could wrap around to, so this node is
    // expected to lose all its faces.
    nodes[1].textures.clear();
    // The square has vertices 0 to 3, so this index is one past the end. One of the two faces must
    // be gone after loading.
    nodes[0].faces[0].vertex[2] = 4;
    nodes[0].faces[1].smoothGroup = 32;
    // Makes a chain in which n0 is below n1, and so on up to n999, whose parent doesn't exist.
    // Left as it is, it would be 1000 levels deep.
    for (int i = 0; i < 1000; ++i) {
        const auto name = [](int number) { return std::string("n").append(std::to_string(number)); };
        nodes.push_back({.name = name(i), .parent = name(i + 1)});
    }
    folder.Write("a.rsm", WriteModel({{"a.bmp"}, "a", nodes}));
    C3dModelRes model;
    ASSERT_TRUE(model.Load("a.rsm"));
    EXPECT_EQ(model.GetNodes()[0]->mesh.faces.size(), 1u);
    EXPECT_TRUE(model.GetNodes()[1]->mesh.faces.empty());
    // In the file, each of these nodes has another one as its parent, in a cycle. The first node becomes the
    // root, and all others are below it.
    EXPECT_EQ(model.FindNode("a")->parent, nullptr);
    // Just one link of the cycle is cut: b is still below c, and c is below a.
    EXPECT_EQ(model.FindNode("b")->parent->parent, model.FindNode("a"));
    EXPECT_EQ(model.FindNode("self")->parent, nullptr);
    EXPECT_EQ(model.FindNode("lost")->parent, nullptr);
    for (const auto& node : model.GetNodes()) {
        int depth = 0;
        // The limit also ends the loop if a cycle were left in the tree, so the test would fail
        // instead of hanging.
        for (const RsmNode* up = node.get(); up != nullptr && depth < 300; up = up->parent) ++depth;
        EXPECT_LT(depth, 300) << node->name;
    }
}

TEST_F(ModelTest, RefusedModels) {
    C3dModelRes model;
    folder.Write("a.rsm", WriteModel({.minor = 6}));
    EXPECT_FALSE(model.Load("a.rsm"));
    folder.Write("a.rsm", "no model");
    EXPECT_FALSE(model.Load("a.rsm"));
    // Refers to a texture that the model doesn't have.
    folder.Write("a.rsm", WriteModel({{}, "a", {MakeSquare("a")}}));
    EXPECT_FALSE(model.Load("a.rsm"));
    // A model that fails halfway must not keep the nodes it has already read. This failure adds no
    // message to the two below.
    EXPECT_TRUE(model.GetNodes().empty());
    EXPECT_EQ(TempClientFolder::Errors(), (Texts{"지원되지 않는 버젼입니다. 내용물이 깨져있을 수 있습니다",
                                                 "잘못된 포맷의 모델파일임."}));
}

// Writes a model with one node: a triangle that has three frames.
std::string AnimatedModel(int minor, bool sharesTexVertices, int marker = 0x12345678) {
    StringWriter out;
    // The header grows with the version: 16 more bytes from version 2 on, and another 4 in version
    // 3.
    out.Bytes("any!").U8(1).U8(minor).Skip(minor >= 2 ? 16 : 0).Skip(minor == 3 ? 4 : 0);
    out.U32(1).U32(3).Skip(20).U32(1).FixedText("a.bmp", 40).FixedText("main", 40).U32(1);
    // The marker stands before the node, and the same number must follow its last face. A
    // different value makes the loader report corrupt data.
    out.U32(marker).FixedText("main", 40).Skip(40).U32(1).U32(0).U32(3);
    // All vertices of a frame have the frame's number as x, so a mix-up of frames can be seen.
    for (int frame = 0; frame < 3; ++frame) out.Records(std::vector<Vec3>(3, {float(frame), 0, 0}));
    // The flag tells whether one set of texture vertices serves all frames or each frame has its
    // own. In the first case, the later frames are expected to have none.
    out.U32(1).U32(sharesTexVertices).Records(std::vector<TexVertex>(sharesTexVertices ? 1 : 3));
    return out.U32(1).Add(RsmFace{{0, 1, 2}, {}}).U32(0x12345678).GetBytes();
}

TEST_F(ModelTest, VertexAnimatedModels) {
    for (const int minor : {1, 2, 3}) {
        for (const bool shares : {false, true}) {
            folder.Write("a.rsx", AnimatedModel(minor, shares));
            C3dAnimModelRes model;
            ASSERT_TRUE(model.Load("a.rsx"));
            EXPECT_EQ(model.m_shade, kShadeFlat);
            const RsxNode& node = *model.m_nodes[0];
            ASSERT_EQ(node.frames.size(), 3u);
            EXPECT_EQ(node.frames[2].vertices[2].x, 2);
            EXPECT_EQ(node.frames[2].texVertices.size(), shares ? 0u : 1u);
            EXPECT_EQ(node.faces.size(), 1u);
        }
    }
    folder.Write("a.rsx", AnimatedModel(1, false, 5));
    EXPECT_FALSE(C3dAnimModelRes().Load("a.rsx"));
    EXPECT_EQ(TempClientFolder::Errors(), Texts{"data corrupt"});
}

TEST_F(ModelTest, Scripts) {
    folder.Write("a.rma",
                 "// a comment\r\n\r\n"
                 "#action 1 5 6 7 10 11\r\n"
                 "#rsxname \"a b.rsx\"\r\n"
                 "#action 3 1 2 3\r\n"
                 "#action 1 8 9 10\r\n"
                 "#action 999999999 1 2 3\r\n"
                 "#interiorzoom 1.5\r\n#interiorframes 4 5\r\n#Action 1");
    CRmaRes script;
    ASSERT_TRUE(script.Load("a.rma"));
    // The highest valid action is 3, so there are four places, and the unused ones keep -1. Action
    // 999999999 must not make the list grow.
    ASSERT_EQ(script.m_actions.size(), 4u);
    EXPECT_EQ(script.m_actions[0].first, -1);
    // The end is stored as one more than the number in the script, 7 + 1 = 8. The first line for
    // an action wins: the later one would give 11 and no extra numbers.
    EXPECT_EQ(script.m_actions[1].third, 8);
    EXPECT_EQ(script.m_actions[1].extra, (std::vector<int>{10, 11}));
    EXPECT_EQ(script.m_actions[3].model, 0);
    EXPECT_EQ(script.m_rsxNames, Texts{"a b.rsx"});
    EXPECT_EQ(script.m_interiorZoom, 1.5f);
    EXPECT_EQ(script.m_interiorFrames[1], 5);
    // Faulty lines are reported, but the rest of the script is still used and Load succeeds. Even
    // a missing script counts as loaded.
    EXPECT_EQ(TempClientFolder::Errors(), (Texts{"중복되는 액션이 있음", "Syntax Error in Rma"}));
    EXPECT_TRUE(CRmaRes().Load("no.rma"));
}

}  // namespace
