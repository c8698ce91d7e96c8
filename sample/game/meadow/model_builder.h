// Builds the 3D models of a map from simple shapes. Heights grow upwards. The faces of a shape look outwards.
#pragma once

#include <string>
#include <vector>

#include "sample/writers/model_writer.h"

namespace meadow {

class ModelBuilder {
public:
    explicit ModelBuilder(const std::string& name);

    // Sets the texture of the faces that follow. On boxes and panels, the texture covers `size` x `size`
    // world units.
    void SetTexture(const std::string& picture, float size = 10);
    // Takes the corners counterclockwise, as seen by somebody who looks at the face. The first corner is the
    // lower left one of the texture.
    void AddQuad(Vec3 a, Vec3 b, Vec3 c, Vec3 d, bool isTwoSided = false);
    void AddGable(Vec3 a, Vec3 b, Vec3 ridge);
    void AddBox(Vec3 low, Vec3 high);
    // Adds a rectangular face, which may lean. A face that is smaller than the texture shows only a part of
    // the texture.
    void AddPanel(Vec3 a, Vec3 b, Vec3 up);
    // Adds a round tube, which is open at both ends and may lean. The texture goes around it `turns` times,
    // with its upper edge at `to`. `turns` must be a divisor of `sides`.
    void AddTube(Vec3 from, Vec3 to, float radiusFrom, float radiusTo, int sides, int turns = 1);
    void AddBall(Vec3 middle, Vec3 radius);
    // Adds loose leaves around a ball. They hang in several rings, each of which shows a row of the texture.
    // The rings spread outwards, so that a player who looks down never sees them edge-on.
    void AddLeafSkirts(Vec3 middle, Vec3 radius);
    // Adds a round mound from the ground up to `top`. The texture is projected onto the mound from above.
    void AddMound(Vec3 top, float radius);
    // Adds upright images that cross in the middle, so that the object is visible from all sides.
    void AddCrossedPictures(float width, float height);

    // Makes the shapes that follow rotate around an axis that runs from south to north through `joint`.
    // `ticks` is the time of a full turn. A second has 6000 of these ticks.
    void BeginRotatingPart(const std::string& name, Vec3 joint, int ticks);

    const ModelFile& GetResult() const { return m_file; }

private:
    struct Corner {
        int vertex;
        float u, v;  // From 0 to 1, because textures don't repeat.
    };
    int AddVertex(Vec3 at);
    void AddFace(const Corner& a, const Corner& b, const Corner& c, const Corner& d, bool isTwoSided = false);
    void AddTriangle(const Corner& a, const Corner& b, const Corner& c, bool isTwoSided);
    // Adds a smooth surface over rings of points, from the lowest ring to the highest. A ring with only one
    // point closes the surface. The surface shows the rows of the texture from `top` to `bottom`.
    void AddSmoothSurface(const std::vector<std::vector<Vec3>>& rings, int sides, int turns, float top = 0,
                          float bottom = 1);

    ModelFile m_file;
    int m_picture = 0;
    float m_size = 10;
    // Where the next ball begins in the texture. Each ball begins elsewhere, so that not all balls look the
    // same.
    int m_firstPanel = 0;
};

// Adds a crown of leaves with ragged edges. The texture of its loose leaves has `kLeafRows` rows, and no leaf
// lies across two rows.
constexpr int kLeafRows = 4;
void AddLeaves(ModelBuilder& builder, Vec3 middle, Vec3 radius);

}  // namespace meadow
