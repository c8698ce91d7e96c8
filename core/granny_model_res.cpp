/*
 * Loads a jointed model with its textures, animates it and provides its meshes for drawing. `Load`
 * creates the textures first and then links each mesh to its bones and textures by name. For a
 * character, `PlayAnimation` starts a motion, `SamplePose` calculates the bone matrices, and
 * `GetMeshForRender` returns a rigid mesh with its bone's matrix, or another mesh with vertices
 * that are already moved. The returned pointers lead into data of the model, which later calls
 * overwrite or `Reset` releases.
 */
#include "core/granny_model_res.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <optional>

#include "core/argb.h"
#include "core/error_msg.h"
#include "core/file.h"

namespace {

// A mesh with more triangles than this only causes a message; it is still used.
constexpr int kManyTriangles = 10000;

// Returns the number after the first "_" of a path. It has at most four digits.
std::optional<int> ParseTypeNumber(const std::string& path) {
    const std::size_t at = path.find('_');
    if (at == std::string::npos) return std::nullopt;
    // `atoi` stops at the first character that isn't a digit: "a_12.gr2" gives "12.g" and so 12.
    // Without any digit the number is 0.
    return std::atoi(path.substr(at + 1, 4).c_str());
}

std::vector<std::uint32_t> ToArgb(const GrannyTexture& texture) {
    std::vector<std::uint32_t> pixels(texture.pixels.size() / 4);
    const std::uint8_t* from = texture.pixels.data();
    for (std::uint32_t& pixel : pixels) {
        // Without alpha, the fourth byte is ignored and the pixel is opaque.
        pixel = Argb(texture.hasAlpha ? from[3] : 255, from[0], from[1], from[2]);
        from += 4;
    }
    return pixels;
}

// Returns the matrix of a bone. A bone that the skeleton lacks doesn't move.
const Matrix& BoneMatrix(const GrannyWorldPose& pose, int bone) {
    static const Matrix kAtRest;
    // The cast turns -1 into a huge number, so one comparison catches both a missing bone and an
    // index past the end of the pose.
    return static_cast<std::size_t>(bone) < pose.size() ? pose[bone] : kAtRest;
}

// Moves the vertex with each of its bones and adds up the results by weight. Weights of 204 and 51
// count as 0.8 and 0.2. They must add up to 255, or the vertex is drawn towards or away from the
// model's origin.
GrannyVertex DeformVertex(const GrannyVertex& vertex, const GrannyWeights& weights,
                          const std::vector<int>& bones, const GrannyWorldPose& pose) {
    GrannyVertex result{{}, {}, vertex.u, vertex.v};
    for (std::size_t i = 0; i < weights.bone.size(); ++i) {
        if (weights.weight[i] == 0) continue;
        // A copy, because the translation is cleared below.
        Matrix m = BoneMatrix(pose, bones[weights.bone[i]]);
        const float share = static_cast<float>(weights.weight[i]) / 255;
        Vec3 moved;
        moved.Transform(vertex.position, m);
        result.position += moved * share;
        // A normal is a direction, so only the rotation of the bone may change it.
        m.tx = m.ty = m.tz = 0;
        moved.Transform(vertex.normal, m);
        result.normal += moved * share;
    }
    return result;
}

// Allows less than one pixel beyond either side: for a size of 640, -0.5 and 640.5 are within, -1
// and 641 aren't.
bool IsWithin(float edge, int size) { return edge > -1 && edge < static_cast<float>(size + 1); }

}  // namespace

bool C3dGrannyModelRes::Load(const char* path) {
    Reset();
    const std::optional<int> type = ParseTypeNumber(path);
    if (!type) return false;
    m_type = *type;
    CFile source;
    if (!source.Open(path)) return false;
    auto file = std::make_shared<GrannyFile>();
    const GrannyReadResult result = ReadGrannyFile(source.Bytes(), *file);
    if (result != GrannyReadResult::kOk) {
        ErrorMsg(result == GrannyReadResult::kOtherFormat
                     ? "Unable to load file .gr2 (C3dGrannyModelRes :: Load)"
                     : "Unable to access file data .gr2");
        return false;
    }
    for (const GrannyTexture& texture : file->textures) AddTexture(texture);
    file->textures = {};  // The textures exist now, so the pixels aren't needed any more.
    // Must be set before the meshes are bound, because `BindMesh` reads the skeleton from it and
    // keeps pointers to the meshes inside.
    m_file = std::move(file);
    for (const GrannyMesh& mesh : m_file->meshes) BindMesh(mesh);
    return true;
}

// The meshes hold plain pointers into the textures and the file, so all of them go together.
// Existing instances still share ownership of the file.
void C3dGrannyModelRes::Reset() {
    m_meshes.clear();
    m_textures.clear();
    m_worldPose.clear();
    m_file.reset();
}

void C3dGrannyModelRes::AddTexture(const GrannyTexture& texture) {
    Texture& added = m_textures.emplace_back();
    added.name = texture.name;
    // The entry stays in the list with its name but without a texture, so meshes that use it get
    // null.
    if (texture.type != 0 || texture.imageCount != 1) {
        ErrorMsg("This sample only works with single-image : ColorMapTextureType textures");
        return;
    }
    const auto pixels = ToArgb(texture);
    added.texture.reset(GetTextureSource().CreateModelTexture({texture.width, texture.height, pixels.data()},
                                                              texture.hasAlpha));
}

void C3dGrannyModelRes::BindMesh(const GrannyMesh& mesh) {
    Mesh& bound = m_meshes.emplace_back();
    bound.mesh = &mesh;
    BindBones(bound, m_file->skeleton);
    for (const std::string& name : mesh.materials) {
        const auto texture = std::ranges::find(m_textures, name, &Texture::name);
        // An unknown name adds null instead of being skipped, because `firstMaterial` is an index
        // into this list.
        bound.materials.push_back(texture != m_textures.end() ? texture->texture.get() : nullptr);
    }
    if (mesh.indices.size() / 3 > kManyTriangles) ErrorMsg("too many vertex granny model!");
}

void C3dGrannyModelRes::BindBones(Mesh& mesh, const GrannySkeleton& skeleton) {
    mesh.bones.clear();
    // Missing bones get an entry as well, because the vertex weights refer to bones by their
    // position in this list.
    for (const std::string& name : mesh.mesh->boneNames) mesh.bones.push_back(FindGrannyBone(skeleton, name));
}

// Afterwards the meshes need poses in the bone order of `other`, so `other` must be loaded.
void C3dGrannyModelRes::RebindSkeleton(const C3dGrannyModelRes& other) {
    for (Mesh& mesh : m_meshes) BindBones(mesh, other.m_file->skeleton);
}

std::unique_ptr<GrannyModelInstance> C3dGrannyModelRes::Instantiate() const {
    return std::make_unique<GrannyModelInstance>(m_file);
}

int C3dGrannyModelRes::GetTriangleCount(int mesh) const {
    return static_cast<int>(m_meshes[mesh].mesh->indices.size() / 3);
}

const GrannyVertex* C3dGrannyModelRes::GetRigidVertices(int mesh) const {
    const GrannyMesh& source = *m_meshes[mesh].mesh;
    return source.IsRigid() ? source.vertices.data() : nullptr;
}

GrannyControlRef C3dGrannyModelRes::PlayAnimation(int motion, GrannyModelInstance& instance,
                                                  GrannyControlRef control, int loopCount) {
    // The control keeps its start time and its place in the instance's list. An active animation
    // that was started later still takes precedence.
    if (control != nullptr) {
        control->SetActive(true);
        return control;
    }
    auto animation = g_grannyAnimStore.GetAnimation(m_type, motion);
    // The animation starts at clock time 0, so the time for `SamplePose` must count from the start
    // of the motion. With one loop of 2 seconds, a first sample at time 5 already shows the last
    // frame.
    return animation != nullptr ? instance.Play(std::move(animation), 0, loopCount) : nullptr;
}

const GrannyWorldPose* C3dGrannyModelRes::SamplePose(float time, GrannyModelInstance& instance) {
    if (m_file == nullptr) return nullptr;
    instance.SetClock(time);
    instance.SampleAnimations(m_localPose);
    instance.BuildWorldPose(m_localPose, m_worldPose);
    // Comes last, so that an animation that has just ended still supplies its last frame to this
    // pose.
    instance.FreeCompletedControls();
    return &m_worldPose;
}

bool C3dGrannyModelRes::GetMeshForRender(int mesh, GrannyMeshView& view, const GrannyWorldPose* pose) {
    if (static_cast<std::size_t>(mesh) >= m_meshes.size()) return false;
    const Mesh& bound = m_meshes[mesh];
    const GrannyMesh& source = *bound.mesh;
    const GrannyWorldPose& bones = pose != nullptr ? *pose : m_worldPose;
    const auto material = static_cast<std::size_t>(source.firstMaterial);
    view = {};
    view.texture = material < bound.materials.size() ? bound.materials[material] : nullptr;
    view.indices = source.indices.data();
    view.triangleCount = GetTriangleCount(mesh);
    if (source.IsRigid()) {
        view.vertices = source.vertices.data();
        // All vertices follow the mesh's first bone, so they can stay as they are in the file and
        // the matrix does the work.
        view.matrix = BoneMatrix(bones, bound.bones[0]);
        return true;
    }
    // Keeps the memory for the next mesh, but overwrites the vertices of the view returned before.
    // `view.matrix` keeps its default, since the bones are already applied.
    m_deformed.clear();
    for (std::size_t i = 0; i < source.vertices.size(); ++i) {
        m_deformed.push_back(DeformVertex(source.vertices[i], source.weights[i], bound.bones, bones));
    }
    view.vertices = m_deformed.data();
    return true;
}

// Seen from above, the rectangle is as high as it is wide. Seen from the side, its height depends on
// `m_radiusB`.
bool C3dGrannyModelRes::GetScreenRect(GrannyScreenRect& rect, const Matrix& view, const Matrix& model,
                                      const Vec3& eye, const ScreenProjection& projection) const {
    Matrix toView;
    toView.SetProduct(model, view);
    const Vec3 center{toView.tx, toView.ty, toView.tz};
    const Vec3 toEye = eye - center;
    const float distance = toEye.Length();
    // 0 from the side, 1 from straight above or below. A distance of 0 counts as 1, which avoids a
    // division by 0.
    const float steepness = distance > 0 ? std::min(std::fabs(toEye.y / distance), 1.0f) : 1.0f;
    // With radii A 10 and B 30, this gives 30 from the side, 20 at a steepness of 0.5 and 10 from
    // above.
    const float radius = m_radiusB - (m_radiusB - m_radiusA) * steepness;
    // Half the side of the square that fits into a circle of this radius: about 7.07 for 10.
    const float halfX = std::sqrt(m_radiusA * m_radiusA * 0.5f);
    const float halfY = std::sqrt(radius * radius * 0.5f);

    // The center must lie in front of the camera: a depth of 0 has no reciprocal, and a negative
    // one would swap opposite edges.
    rect.w = 1 / center.z;
    rect.left = (center.x - halfX) * projection.factorX * rect.w + projection.centerX;
    rect.top = (center.y - halfY) * projection.factorY * rect.w + projection.centerY;
    rect.right = (center.x + halfX) * projection.factorX * rect.w + projection.centerX;
    rect.bottom = (center.y + halfY) * projection.factorY * rect.w + projection.centerY;
    return IsWithin(rect.left, projection.width) || IsWithin(rect.right, projection.width) ||
           IsWithin(rect.top, projection.height) || IsWithin(rect.bottom, projection.height);
}

void ReleaseGrannyControl(GrannyControlRef& control) {
    // The instance's list holds the control too, so dropping the reference alone would let the
    // animation play on, an endless one without end.
    if (control != nullptr) control->SetActive(false);
    control.reset();
}
