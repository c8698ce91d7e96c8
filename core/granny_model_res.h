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

// A mesh in its current pose. `matrix` must still be applied to its vertices.
struct GrannyMeshView {
    const GrannyVertex* vertices = nullptr;
    const std::uint16_t* indices = nullptr;
    int triangleCount = 0;
    CTexture* texture = nullptr;  // Null if the mesh has none.
    Matrix matrix;
};

// All characters with the same model share its pose and its buffer of deformed vertices. So sample the pose,
// get the meshes and draw them for one character before the next one.
class C3dGrannyModelRes : public CRes {
public:
    CRes* Clone() const override { return new C3dGrannyModelRes; }
    bool Load(const char* path) override;
    void Reset() override;

    std::unique_ptr<GrannyModelInstance> Instantiate() const;  // The model must be loaded.
    int GetMeshCount() const { return static_cast<int>(m_meshes.size()); }
    int GetTriangleCount(int mesh) const;
    const GrannyVertex* GetRigidVertices(int mesh) const;  // Returns null if the mesh isn't rigid.

    // Starts a motion of `GrannyMotion` and returns the control of its animation, or null if the model has no
    // such animation. A loop count of 0 repeats the animation endlessly. If `control` isn't null, activates
    // the animation of this control again instead, returns `control`, and ignores the other arguments.
    GrannyControlRef PlayAnimation(int motion, GrannyModelInstance& instance, GrannyControlRef control,
                                   int loopCount);
    // Calculates and returns the pose that the instance's animations have at this time (in seconds).
    const GrannyWorldPose* SamplePose(float time, GrannyModelInstance& instance);
    // Stores in `view` how to draw a mesh in this pose. If `pose` is null, uses the pose that was sampled
    // last. Returns false if there is no such mesh.
    bool GetMeshForRender(int mesh, GrannyMeshView& view, const GrannyWorldPose* pose = nullptr);
    // From now on, the meshes of this model follow the skeleton of `other`. Its bones are found by their
    // names.
    void RebindSkeleton(const C3dGrannyModelRes& other);

    // Calculates the rectangle around the model on the screen. Returns whether any edge of it lies on the
    // screen.
    bool GetScreenRect(GrannyScreenRect& rect, const Matrix& view, const Matrix& model, const Vec3& eye,
                       const ScreenProjection& projection) const;

    // The size of the model for `GetScreenRect`: `m_radiusA` is the horizontal radius, `m_radiusB` the
    // vertical one.
    float m_radiusA = 10;
    float m_radiusB = 10;

private:
    struct Texture {
        std::string name;
        OwnedTexture texture;
    };
    struct Mesh {
        const GrannyMesh* mesh;
        std::vector<int> bones;  // The index in the skeleton for each bone of the mesh.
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
    // The number in the file name. It selects the model's animations in `g_grannyAnimStore`.
    int m_type = 0;
};

// Deactivates the control, which ends its animation, and sets the reference to null. Does nothing if the
// reference is null already.
void ReleaseGrannyControl(GrannyControlRef& control);

enum GrannyMotion { kGrannyStand, kGrannyMove, kGrannyAttack, kGrannyDead, kGrannyDamage, kGrannyMotions };

// The animations of all models. Each is loaded from its own file when it is first needed.
class CGrannyAnimStore {
public:
    static constexpr int kTypes = 10;

    // Returns null if there is no such animation. The next call tries to load it again.
    std::shared_ptr<const GrannyAnimation> GetAnimation(int type, int motion);
    bool LoadFile(const char* path, int type, int motion);
    void Clear() { m_animations = {}; }

private:
    std::array<std::array<std::shared_ptr<const GrannyAnimation>, kGrannyMotions>, kTypes> m_animations;
};
extern CGrannyAnimStore g_grannyAnimStore;

// Returns the file name of a monster class. The names are in `session/`, which this layer can't include, so
// the program sets this function when it starts.
extern const char* (*g_getClassFileName)(int classId);
