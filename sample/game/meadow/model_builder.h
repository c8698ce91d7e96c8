// Puts a model of the map together from simple bodies. Heights count upward; a body's faces look outward.
#pragma once

#include <string>
#include <vector>

#include "sample/writers/model_writer.h"

namespace meadow {

class ModelBuilder {
public:
    explicit ModelBuilder(const std::string& name);

    // What the following faces show: a picture, and how many units of a box it covers.
    void SetTexture(const std::string& picture, float size = 10);
    // The corners lie counterclockwise for who looks at the face, the first one at the picture's lower left.
    void AddQuad(Vec3 a, Vec3 b, Vec3 c, Vec3 d, bool isTwoSided = false);
    void AddGable(Vec3 a, Vec3 b, Vec3 ridge);
    void AddBox(Vec3 low, Vec3 high);
    // One face of a box, leaning or not: it shows as much of the picture as it covers.
    void AddPanel(Vec3 a, Vec3 b, Vec3 up);
    // Round and open at both ends, upright or not. The picture goes around it `turns` times, a divisor of
    // `sides`, with its top at `to`.
    void AddTube(Vec3 from, Vec3 to, float radiusFrom, float radiusTo, int sides, int turns = 1);
    void AddBall(Vec3 middle, Vec3 radius);
    // A skirt of loose ends, each with a row of the picture, around each storey of a ball: they hang outward,
    // so that who looks down on them never sees them edge on.
    void AddLeafSkirts(Vec3 middle, Vec3 radius);
    // Round, from the ground to its top; the picture lies on it.
    void AddMound(Vec3 top, float radius);
    // Upright pictures that cross in the middle: seen from all sides.
    void AddCrossedPictures(float width, float height);

    // The bodies that follow turn about the axis that runs north through the joint.
    void BeginRotatingPart(const std::string& name, Vec3 joint, int ticks);

    const ModelFile& GetResult() const { return m_file; }

private:
    struct Corner {
        int vertex;
        float u, v;  // 0 to 1: pictures do not repeat
    };
    int AddVertex(Vec3 at);
    void AddFace(const Corner& a, const Corner& b, const Corner& c, const Corner& d, bool isTwoSided = false);
    void AddTriangle(const Corner& a, const Corner& b, const Corner& c, bool isTwoSided);
    // A smooth skin over rings of points, from below to above. A ring of one point closes it. It shows the
    // picture's rows from `top` to `bottom`.
    void AddSkin(const std::vector<std::vector<Vec3>>& rings, int sides, int turns, float top = 0,
                 float bottom = 1);

    ModelFile m_file;
    int m_picture = 0;
    float m_size = 10;
    int m_firstPanel = 0;  // of the picture: each ball turns another side of it to who looks
};

// A crown of leaves with ragged edges. No loose leaf lies across two rows of their picture.
constexpr int kLeafRows = 4;
void AddLeaves(ModelBuilder& builder, Vec3 middle, Vec3 radius);

}  // namespace meadow
