/*
 * Collects the vertices, texture coordinates and faces of a model in a `ModelFile`. All shapes end
 * in `AddVertex` and `AddTriangle`, which write to the last node of the file. Round shapes first
 * become rings of points, which `AddSmoothSurface` joins. `SetTexture` applies to the faces that
 * follow in the current node, so it must be called before the first shape and again after
 * `BeginRotatingPart`, which starts a node with no textures.
 */
#include "sample/game/meadow/model_builder.h"

#include <algorithm>
#include <cmath>

namespace meadow {

namespace {

// Returns a point on a circle around the origin with a radius of 1. `share` goes once around the circle from
// 0 to 1, counterclockwise as seen from above.
Vec3 GetUnitCirclePoint(float share) {
    const float angle = 2 * kPi * share;
    return {std::cos(angle), 0, std::sin(angle)};
}

std::vector<Vec3> MakeRing(Vec3 middle, Vec3 radius, int sides) {
    // A tiny radius gives a single point, which `AddSmoothSurface` treats as a closed end. Only
    // `radius.x` is checked.
    if (radius.x < 0.01f) return {middle};
    std::vector<Vec3> ring;
    for (int i = 0; i < sides; ++i) {
        const Vec3 rim = GetUnitCirclePoint(static_cast<float>(i) / static_cast<float>(sides));
        ring.push_back({middle.x + rim.x * radius.x, middle.y, middle.z + rim.z * radius.z});
    }
    return ring;
}

}  // namespace

ModelBuilder::ModelBuilder(const std::string& name) {
    m_file.mainNode = name;
    m_file.nodes.push_back({.name = name, .textures = {}});
}

void ModelBuilder::SetTexture(const std::string& picture, float size) {
    std::vector<std::string>& pictures = m_file.textures;
    const auto found = std::ranges::find(pictures, picture);
    // Computed before `push_back`, which may invalidate `found`. For a new picture, this is the
    // old size of the list and thus its future index.
    const auto texture = static_cast<std::int32_t>(found - pictures.begin());
    if (found == pictures.end()) pictures.push_back(picture);

    // Faces don't refer to the file's list but to the list of their node, which in turn holds
    // indices into the file's list. If a node wears only the file's picture 1, its list is {1} and
    // `m_picture` is 0.
    std::vector<std::int32_t>& worn = m_file.nodes.back().textures;
    const auto place = std::ranges::find(worn, texture);
    m_picture = static_cast<int>(place - worn.begin());
    if (place == worn.end()) worn.push_back(texture);
    m_size = size;
}

int ModelBuilder::AddVertex(Vec3 at) {
    std::vector<Vec3>& vertices = m_file.nodes.back().vertices;
    // The only place where shapes turn from heights that grow upwards to the file's heights, which
    // grow downwards.
    vertices.push_back({at.x, -at.y, at.z});
    return static_cast<int>(vertices.size()) - 1;
}

void ModelBuilder::AddTriangle(const Corner& a, const Corner& b, const Corner& c, bool isTwoSided) {
    ModelNode& node = m_file.nodes.back();
    RsmFace face{.texture = static_cast<std::uint16_t>(m_picture), .twoSided = isTwoSided};
    int i = 0;
    for (const Corner& corner : {a, b, c}) {
        face.vertex[i] = static_cast<std::uint16_t>(corner.vertex);
        // Each corner gets its own texture vertex, even if it shares its position with other
        // faces. The indices have 16 bits, so a node has room for 21845 triangles.
        face.texVertex[i++] = static_cast<std::uint16_t>(node.texVertices.size());
        // Colour 0 means that the corner has no colour of its own, and reflects all light.
        node.texVertices.push_back({.color = 0, .u = corner.u, .v = corner.v});
    }
    node.faces.push_back(face);
}

void ModelBuilder::AddFace(const Corner& a, const Corner& b, const Corner& c, const Corner& d,
                           bool isTwoSided) {
    // If two corners share a vertex, one of the triangles has no area and is left out. This
    // compares indices, not positions, so a closed end must reuse one vertex.
    if (a.vertex != b.vertex) AddTriangle(a, b, c, isTwoSided);
    if (c.vertex != d.vertex) AddTriangle(a, c, d, isTwoSided);
}

void ModelBuilder::AddQuad(Vec3 a, Vec3 b, Vec3 c, Vec3 d, bool isTwoSided) {
    AddFace({AddVertex(a), 0, 1}, {AddVertex(b), 1, 1}, {AddVertex(c), 1, 0}, {AddVertex(d), 0, 0},
            isTwoSided);
}

void ModelBuilder::AddGable(Vec3 a, Vec3 b, Vec3 ridge) {
    AddTriangle({AddVertex(a), 0, 1}, {AddVertex(b), 1, 1}, {AddVertex(ridge), 0.5f, 0}, false);
}

void ModelBuilder::AddPanel(Vec3 a, Vec3 b, Vec3 up) {
    // The limit of 1 stretches the texture over large panels instead of repeating it. With a size
    // of 10, a panel of 4 x 15 shows 0.4 of the texture's width and its full height.
    const float u = std::min(1.0f, (b - a).Length() / m_size), v = std::min(1.0f, up.Length() / m_size);
    AddFace({AddVertex(a), 0, v}, {AddVertex(b), u, v}, {AddVertex(b + up), u, 0}, {AddVertex(a + up), 0, 0});
}

// Adds four walls and a top, but no underside. Each coordinate of `low` must be below that of
// `high`, or faces would look inwards.
void ModelBuilder::AddBox(Vec3 low, Vec3 high) {
    const Vec3 up{0, high.y - low.y, 0};
    const Vec3 southWest = low, southEast{high.x, low.y, low.z};
    const Vec3 northEast{high.x, low.y, high.z}, northWest{low.x, low.y, high.z};
    AddPanel(southWest, southEast, up);
    AddPanel(southEast, northEast, up);
    AddPanel(northEast, northWest, up);
    AddPanel(northWest, southWest, up);
    AddPanel(southWest + up, southEast + up, northWest - southWest);
}

void ModelBuilder::AddSmoothSurface(const std::vector<std::vector<Vec3>>& rings, int sides, int turns,
                                    float top, float bottom) {
    const int panels = sides / turns;  // The number of sides that one copy of the image covers.
    // Needs at least two rings, because one ring would divide by zero.
    const float step = (bottom - top) / static_cast<float>(rings.size() - 1);
    std::vector<int> below, ring;
    for (std::size_t row = 0; row < rings.size(); ++row) {
        ring.clear();
        for (const Vec3& point : rings[row]) ring.push_back(AddVertex(point));
        // Repeats the vertex of a one-point ring for every side, so that `AddFace` leaves a single
        // triangle per side there.
        ring.resize(sides, ring.back());
        const float high = bottom - static_cast<float>(row) * step, low = high + step;
        for (int i = 0; row > 0 && i < sides; ++i) {
            const int next = (i + 1) % sides;
            // The right edge is derived from the left one and not from `next`, so it reaches 1 at
            // the end of an image instead of jumping back to 0. With 5 panels, the last one goes
            // from 0.8 to 1.
            const float left = static_cast<float>((i + m_firstPanel) % panels) / static_cast<float>(panels);
            const float right = left + 1 / static_cast<float>(panels);
            AddFace({below[i], left, low}, {below[next], right, low}, {ring[next], right, high},
                    {ring[i], left, high});
        }
        below = ring;
    }
}

// The rings stay horizontal even if the tube leans. `from` must be the lower end, or the faces
// would look inwards.
void ModelBuilder::AddTube(Vec3 from, Vec3 to, float radiusFrom, float radiusTo, int sides, int turns) {
    AddSmoothSurface(
        {MakeRing(from, {radiusFrom, 0, radiusFrom}, sides), MakeRing(to, {radiusTo, 0, radiusTo}, sides)},
        sides, turns);
}

void ModelBuilder::AddBall(Vec3 middle, Vec3 radius) {
    constexpr int kSides = 10, kRows = 6, kTurns = 2;
    std::vector<std::vector<Vec3>> rings;
    for (int row = 0; row <= kRows; ++row) {
        // Goes from -90 to 90 degrees in steps of 30, so the first and last rings shrink to the
        // poles.
        const float angle = kPi * (static_cast<float>(row) / kRows - 0.5f);
        rings.push_back(
            MakeRing(middle + Vec3{0, std::sin(angle) * radius.y, 0}, radius * std::cos(angle), kSides));
    }
    AddSmoothSurface(rings, kSides, kTurns);
    // With 5 panels per image, five balls in a row begin at 0, 2, 4, 1 and 3 before the pattern
    // repeats. The shift also moves the tubes and leaf skirts that follow.
    m_firstPanel += 2;
}

void ModelBuilder::AddLeafSkirts(Vec3 middle, Vec3 radius) {
    constexpr int kSides = 10, kTurns = 2;
    // The lowest edge of the leaves, the height of a ring, and how far its lower edge spreads outwards. All
    // are relative to the ball's radius.
    constexpr float kLowest = -0.5f, kStorey = 0.5f, kOut = 1.22f;
    for (int i = 0; i < kLeafRows; ++i) {
        const auto row = static_cast<float>(i);
        // The rings begin at -0.5, -0.17, 0.17 and 0.5 and are 0.5 high, so they overlap. The last
        // one ends at exactly 1, where its radius is 0 and it closes. Anything higher would put a
        // negative number under the root.
        const float low = std::lerp(kLowest, 1 - kStorey, row / (kLeafRows - 1));
        const auto ring = [&](float height, float out) {
            return MakeRing(middle + Vec3{0, height * radius.y, 0},
                            radius * (std::sqrt(1 - height * height) * out), kSides);
        };
        AddSmoothSurface({ring(low, kOut), ring(low + kStorey, 1)}, kSides, kTurns, row / kLeafRows,
                         (row + 1) / kLeafRows);
    }
}

void ModelBuilder::AddMound(Vec3 top, float radius) {
    constexpr int kSides = 9, kRings = 3;
    // All corners of the first ring are the same vertex, so the faces around the top become
    // triangles.
    std::vector<Corner> above(kSides, {AddVertex(top), 0.5f, 0.5f});
    for (int ring = 1; ring <= kRings; ++ring) {
        // The cube keeps the top flat and makes the edge steep: a mound of height 2.7 has its
        // rings at 2.6, 1.9 and 0.
        const float out = static_cast<float>(ring) / kRings, down = top.y * out * out * out;
        std::vector<Corner> corners;
        for (int i = 0; i < kSides; ++i) {
            const Vec3 to = GetUnitCirclePoint(static_cast<float>(i) / kSides) * out;
            corners.push_back({AddVertex({top.x + to.x * radius, top.y - down, top.z + to.z * radius}),
                               0.5f + to.x / 2, 0.5f - to.z / 2});
        }
        for (int i = 0; i < kSides; ++i) {
            const int next = (i + 1) % kSides;
            AddFace(corners[i], corners[next], above[next], above[i]);
        }
        above = corners;
    }
}

void ModelBuilder::AddCrossedPictures(float width, float height) {
    constexpr int kCards = 3;
    for (int i = 0; i < kCards; ++i) {
        // Half a circle is enough, because each card reaches to both sides of the middle. The
        // cards stand at 0, 60 and 120 degrees.
        const Vec3 side = GetUnitCirclePoint(static_cast<float>(i) / (2 * kCards)) * (width / 2),
                   up{0, height, 0};
        AddQuad(side * -1, side, side + up, up - side, true);
    }
}

// Shapes can't return to the main node after this call, so its shapes must be added before.
void ModelBuilder::BeginRotatingPart(const std::string& name, Vec3 joint, int ticks) {
    constexpr int kSteps = 4;  // Each step is a quarter turn.
    ModelNode wheel{.name = name, .parent = m_file.mainNode, .textures = {}};
    wheel.position = {joint.x, -joint.y, joint.z};
    for (int i = 0; i <= kSteps; ++i) {
        // A full turn ends in the same orientation as it began, so two keys alone would show no
        // movement. The quarter turns between them fix the direction.
        const Quaternion turn = Quaternion::FromAxis({0, 0, 1}, 2 * kPi * static_cast<float>(i) / kSteps);
        wheel.rotKeys.push_back({ticks * i / kSteps, turn});
    }
    // The length belongs to the whole file, so the last rotating part sets it.
    m_file.animLength = ticks;
    m_file.nodes.push_back(wheel);
}

// The closed ball comes first and fills the crown behind the loose leaves. Afterwards, the builder
// keeps the texture of the loose leaves.
void AddLeaves(ModelBuilder& builder, Vec3 middle, Vec3 radius) {
    builder.SetTexture("meadow\\leaves.jpg");
    builder.AddBall(middle, radius);
    builder.SetTexture("meadow\\leaves.bmp");
    builder.AddLeafSkirts(middle, radius);
}

}  // namespace meadow
