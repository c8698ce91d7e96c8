// The jointed 3D models of some monsters and of the guild flag (".gr2"), ready to be animated and drawn.
#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "core/granny_instance.h"
#include "core/res.h"
#include "core/screen_projection.h"
#include "core/texture_source.h"

struct GrannyScreenRect {
    float left = 0, top = 0, right = 0, bottom = 0;
    float w = 0;  // 1 / depth
};

// A mesh as it is drawn now: its vertices, moved by `matrix`.
struct GrannyMeshView {
    const GrannyVertex* vertices = nullptr;
    const std::uint16_t* indices = nullptr;
    int triangleCount = 0;
    CTexture* texture = nullptr;  // null: none
    Matrix matrix;
};

// All characters of a model share its pose and its buffer of deformed vertices: each samples, fetches and
// draws its meshes before the next one does.
class C3dGrannyModelRes : public CRes {
public:
    CRes* Clone() const override { return new C3dGrannyModelRes; }
    bool Load(const char* path) override;
    void Reset() override;

    std::unique_ptr<GrannyModelInstance> Instantiate() const;  // of a loaded model
    int GetMeshCount() const { return static_cast<int>(m_meshes.size()); }
    int GetTriangleCount(int mesh) const;
    const GrannyVertex* GetRigidVertices(int mesh) const;  // null for a mesh that deforms

    // Starts a motion of `GrannyMotion`, or makes a control active again when one is given. Null when the
    // model has no such animation. A loop count of 0 plays for ever.
    GrannyControlRef PlayAnimation(int motion, GrannyModelInstance& instance, GrannyControlRef control,
                                   int loopCount);
    // Poses the bones as the instance's animations tell at that time (seconds).
    const GrannyWorldPose* SamplePose(float time, GrannyModelInstance& instance);
    // Without a pose, the one sampled last. False when there is no such mesh.
    bool GetMeshForRender(int mesh, GrannyMeshView& view, const GrannyWorldPose* pose = nullptr);
    // Draws this model's meshes on the bones of another model, found by their names.
    void RebindSkeleton(const C3dGrannyModelRes& other);

    // The rectangle around the model on the screen; whether any edge of it lies on the screen.
    bool GetScreenRect(GrannyScreenRect& rect, const Matrix& view, const Matrix& model, const Vec3& eye,
                       const ScreenProjection& projection) const;

    // For that rectangle: half sizes across, and upright as seen from the side.
    float m_radiusA = 10;
    float m_radiusB = 10;

private:
    struct Texture {
        std::string name;
        OwnedTexture texture;
    };
    struct Mesh {
        const GrannyMesh* mesh;
        std::vector<int> bones;  // the mesh's bones in the skeleton
        std::vector<CTexture*> materials;
    };
    void AddTexture(const GrannyTexture& texture);
    void BindMesh(const GrannyMesh& mesh);
    static void BindBones(Mesh& mesh, const GrannySkeleton& skeleton);

    std::shared_ptr<const GrannyFile> m_file;
    std::vector<Texture> m_textures;
    std::vector<Mesh> m_meshes;
    GrannyLocalPose m_localPose;
    GrannyWorldPose m_worldPose;
    std::vector<GrannyVertex> m_deformed;
    int m_type = 0;  // the number in its file name: row of the animation store
};

// Ends an animation that `PlayAnimation` started; null is fine.
void ReleaseGrannyControl(GrannyControlRef& control);

enum GrannyMotion { kGrannyStand, kGrannyMove, kGrannyAttack, kGrannyDead, kGrannyDamage, kGrannyMotions };

// The animations of all models, each loaded from a file of its own when it first plays.
class CGrannyAnimStore {
public:
    static constexpr int kTypes = 10;

    // Null when there is none; tries again next time.
    std::shared_ptr<const GrannyAnimation> GetAnimation(int type, int motion);
    bool LoadFile(const char* path, int type, int motion);
    void Clear() { m_animations = {}; }

private:
    std::array<std::array<std::shared_ptr<const GrannyAnimation>, kGrannyMotions>, kTypes> m_animations;
};
extern CGrannyAnimStore g_grannyAnimStore;

// The file name of a monster class, which the session knows.
extern const char* (*g_getClassFileName)(int classId);
