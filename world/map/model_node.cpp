/*
 * Builds the drawable meshes of a model from its tree of file nodes. The constructor starts a new
 * child part at each node with key frames and merges the other nodes into the current part.
 * UpdateLocalMatrix must then run before ExtendBox, Light or Render, because these read the
 * matrices that it stores. Light bakes positions and colours into the mesh, so a moving part keeps
 * its colours until the next call.
 */
#include "world/map/model_node.h"

#include <algorithm>

#include "core/argb.h"
#include "core/model_res.h"
#include "render/texture.h"
#include "world/map/ground.h"
#include "world/map/map_texture.h"

namespace {

bool HasKeyFrames(const RsmNode& node) {
    // A track with a single key is a constant pose, so it doesn't make the node a moving part.
    return node.posTrack.Keys().size() > 1 || node.rotTrack.Keys().size() > 1;
}

// These two functions return the rotation and the position of a node at a certain time, as a matrix. After
// the last key of the track, the node keeps its last rotation or position.
Matrix GetMatrixAt(const RotKeyTrack& track, int time) {
    Matrix turn;
    turn.FromQuaternion(track.Keys().back().rotation);
    track.GetMatrix(time, turn);
    return turn;
}
Matrix GetMatrixAt(const PosKeyTrack& track, int time) {
    const Vec3& last = track.Keys().back().position;
    Matrix way;
    way.MakeTranslation(last.x, last.y, last.z);
    track.GetMatrix(time, way);
    return way;
}

// Returns the matrix from the node to its parent.
Matrix GetLocalMatrix(const RsmNode& node, int time) {
    Matrix scale, turn, way;
    scale.MakeScale(node.scale.x, node.scale.y, node.scale.z);
    if (node.rotTrack.Keys().empty())
        turn.FromQuaternion(Quaternion::FromAxis(node.rotAxis, node.rotAngle));
    else
        turn = GetMatrixAt(node.rotTrack, time);
    if (node.posTrack.Keys().empty())
        way.MakeTranslation(node.position.x, node.position.y, node.position.z);
    else
        way = GetMatrixAt(node.posTrack, time);
    // The left matrix is applied first: scale, then rotation, then translation. In another order,
    // the scale would also stretch the offset to the parent.
    scale.SetProduct(scale, turn);
    scale.SetProduct(scale, way);
    return scale;
}

Vec3 RotateNormal(const Vec3& normal, const Matrix& matrix) {
    // TransformPoint also adds the translation, so it is subtracted again to leave a direction.
    // The matrix may scale, so the length is set back to 1.
    Vec3 result = TransformPoint(normal, matrix) - Vec3{matrix.tx, matrix.ty, matrix.tz};
    result.Normalize();
    return result;
}

std::uint32_t GetLitColor(const ModelShading& shading, const Vec3& normal, const Vec3& place,
                          bool isColored) {
    constexpr float kFull = 255, kHalf = 128;  // Vertices with a colour of their own are half as bright.
    const Vec3 light = shading.shade == kShadeNone ? Vec3{1, 1, 1} : shading.light.GetLightForNormal(normal);
    const float range = isColored && shading.shade != kShadeNone ? kHalf : kFull;
    const LightColor below = shading.ground != nullptr ? shading.ground->GetLightmapColorAt(place.x, place.z)
                                                       : LightColor{0, 0, 0};
    const auto channel = [range](float share, std::uint8_t ground) {
        // With a share of 0.5 and a range of 255, the light gives 127. Ground light of 60 raises
        // this to 187. Larger sums stop at 255, the most that a channel can hold.
        return std::min(static_cast<int>(share * range) + ground, 255);
    };
    return Argb(255, channel(light.x, below.red), channel(light.y, below.green),
                channel(light.z, below.blue));
}

}  // namespace

C3dNode::C3dNode(const RsmNode& node, const Matrix& place, bool isRoot)
    : m_node(node), m_isStill(isRoot && !HasKeyFrames(node)), m_place(place) {
    GatherStillNodes(node, {});
}

void C3dNode::GatherStillNodes(const RsmNode& node, const Matrix& toPart) {
    m_still.push_back({&node, toPart});
    for (const RsmNode* child : node.children) {
        if (HasKeyFrames(*child)) {
            // `toPart` leads from the child's parent node to this part, so it becomes the place of
            // the new part. The child's own matrix changes with time and is left to
            // UpdateLocalMatrix.
            m_children.push_back(std::make_unique<C3dNode>(*child, toPart, false));
            continue;
        }
        // This node has at most one key per track, so its pose at time 0 holds for good.
        Matrix matrix = GetLocalMatrix(*child, 0);
        matrix.SetProduct(matrix, toPart);
        GatherStillNodes(*child, matrix);
    }
}

bool C3dNode::IsAnimated() const { return HasKeyFrames(m_node) || !m_children.empty(); }

void C3dNode::UpdateLocalMatrix(int time) {
    m_localMatrix.SetProduct(GetLocalMatrix(m_node, time), m_place);
    for (const auto& child : m_children) child->UpdateLocalMatrix(time);
}

void C3dNode::ExtendBox(AxisBox& box, const Matrix& parent) const {
    Matrix matrix;
    matrix.SetProduct(m_localMatrix, parent);
    for (const StillNode& still : m_still) {
        Matrix toModel;
        toModel.SetProduct(still.toPart, matrix);
        for (const Vec3& vertex : still.node->mesh.vertices) box.Include(TransformPoint(vertex, toModel));
    }
    for (const auto& child : m_children) child->ExtendBox(box, matrix);
}

void C3dNode::Light(const ModelShading& shading, const Matrix& parent) {
    Matrix toWorld;
    toWorld.SetProduct(m_localMatrix, parent);
    m_mesh = {};
    for (const StillNode& still : m_still) AddFaces(still, shading, toWorld);
    for (const auto& child : m_children) child->Light(shading, toWorld);
}

void C3dNode::AddFaces(const StillNode& still, const ModelShading& shading, const Matrix& partToWorld) {
    const C3dMesh& mesh = still.node->mesh;
    Matrix toWorld;
    toWorld.SetProduct(still.toPart, partToWorld);
    for (std::size_t i = 0; i < mesh.faces.size(); ++i) {
        const RsmFace& face = mesh.faces[i];
        CTexture* texture = still.node->textures[face.texture].get();
        MeshVertex corners[3];
        for (int k = 0; k < 3; ++k) {
            const Vec3& vertex = mesh.vertices[face.vertex[k]];
            const TexVertex& texel = mesh.texVertices[face.texVertex[k]];
            const Vec3& normal = shading.shade == kShadeFlat ? mesh.faceNormals[i] : mesh.vertexNormals[i][k];
            const Vec3 place = TransformPoint(vertex, toWorld);
            // The light needs the world position in any case, but a moving part stores positions
            // relative to itself, so that Render can move it without a new mesh.
            corners[k].position = m_isStill ? place : TransformPoint(vertex, still.toPart);
            corners[k].color = GetLitColor(shading, RotateNormal(normal, toWorld), place, texel.color != 0);
            corners[k].u = texel.u;
            corners[k].v = texel.v;
            ScaleToFilledPart(texture, corners[k].u, corners[k].v);
        }
        // A mirroring matrix reverses the winding of a triangle. Swapping two corners restores it,
        // so that the front stays the front.
        if (shading.isMirrored) std::swap(corners[1], corners[2]);
        m_mesh.AddTriangle(texture, corners[0], corners[1], corners[2]);
        if (face.twoSided != 0) m_mesh.AddTriangle(texture, corners[0], corners[2], corners[1]);
    }
}

void C3dNode::Render(const Matrix& parent, const Matrix& view, const Vec3& tint) const {
    Matrix toWorld, toCamera;
    toWorld.SetProduct(m_localMatrix, parent);
    toCamera.SetProduct(toWorld, view);
    // A still mesh is already in world coordinates, so `toCamera` would apply `toWorld` twice. The
    // children still need `toWorld`, because their vertices are relative to their own part.
    m_mesh.Render(m_isStill ? view : toCamera, tint);
    for (const auto& child : m_children) child->Render(toWorld, view, tint);
}
