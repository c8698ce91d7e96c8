/*
 * Builds small jointed models from tables of parts. Build() turns each part into one bone and one
 * box-shaped mesh, both in the order of the table, so an index in the table is also the index of
 * the bone and of the mesh. Motions come from a table of turns, from which MakeTrack() makes the
 * keys of one bone. MakeFigure() joins both: it builds the model, lets one mesh follow two bones
 * and borrows the animation for standing from MakeFigureMotion().
 */
#include "sample/writers/figure_model.h"

#include <array>

namespace {

struct Part {
    const char* bone;
    // An index in the same table, or -1 for the root.
    int parent;
    Vec3 joint;  // In the space of the model.
    // Opposite corners of the box, also in the space of the model and not relative to the joint.
    Vec3 low, high;
};

// clang-format off
constexpr Part kFigure[] = {
    {"hips",      -1, {0,    0,    0}, {-2,    0,   -1.2f}, {2,    5,    1.2f}},
    {"chest",      0, {0,    5,    0}, {-2.5f, 5,   -1.5f}, {2.5f, 10,   1.5f}},
    {"head",       1, {0,    10.5f, 0}, {-1.5f, 10.5f, -1.5f}, {1.5f, 14, 1.5f}},
    {"left arm",   1, {3,    9.5f, 0}, {2.8f,  3,   -0.7f}, {4,    10,   0.7f}},
    {"right arm",  1, {-3,   9.5f, 0}, {-4,    3,   -0.7f}, {-2.8f, 10,  0.7f}},
};
constexpr Part kFlag[] = {
    {"pole",      -1, {},              {-0.3f, -0.3f,  0},  {0.3f, 0.3f,  24}},
    {"cloth",      0, {0.3f, 0, 23},   {0.3f,  -0.05f, 14}, {9.3f, 0.05f, 23}},
};
// clang-format on
enum Axis { kAlongX, kAlongY, kAlongZ };

// Indexed by GrannyMotion, so the order must match that enum.
constexpr float kDurations[kGrannyMotions] = {2, 0.8f, 0.8f, 1.2f, 0.4f};  // In seconds.

// How a bone turns around an axis during a motion. The angles are spread evenly over the motion's duration.
struct Turn {
    GrannyMotion motion;
    const char* bone;
    Vec3 axis;
    // The motion for death ends at -90 degrees, so the figure stays down. The others end at 0,
    // where they began, and can be repeated without a jump.
    std::array<float, 5> degrees;
};
constexpr Vec3 kX{1, 0, 0}, kY{0, 1, 0};
constexpr Turn kTurns[] = {
    {kGrannyStand, "head", kY, {0, 15, 0, -15, 0}},
    {kGrannyMove, "left arm", kX, {0, 40, 0, -40, 0}},
    {kGrannyMove, "right arm", kX, {0, -40, 0, 40, 0}},
    {kGrannyAttack, "right arm", kX, {0, -150, -170, -60, 0}},
    {kGrannyAttack, "chest", kY, {0, -20, -25, 20, 0}},
    {kGrannyDead, "hips", kX, {0, -10, -35, -75, -90}},
    {kGrannyDamage, "chest", kX, {0, -25, -20, -10, 0}},
};

constexpr char kTexture[] = "wood.bmp";

GrannyTexture MakeWoodTexture() {
    GrannyTexture texture{.name = kTexture, .width = 16, .height = 16};
    for (int i = 0; i < 16 * 16; ++i) {
        // Depends only on the column, which gives upright stripes. As 37 is odd, the 16 columns
        // get 16 different values from 0 to 60: column 1 gets 37 % 16 * 4 = 20. The brightest
        // channel is thus 190 and fits in a byte.
        const int grain = i % 16 * 37 % 16 * 4;
        for (const int channel : {130 + grain, 90 + grain, 50 + grain, 255})
            texture.pixels.push_back(static_cast<std::uint8_t>(channel));
    }
    return texture;
}

// Adds one side of the box. Each side shows the whole texture, upright.
void AddSide(GrannyMesh& mesh, const Part& part, Axis upward, int axis, bool isHigh) {
    const float low[] = {part.low.x, part.low.y, part.low.z};
    const float high[] = {part.high.x, part.high.y, part.high.z};
    // The three axes add up to 3, so subtracting two of them gives the third. With y upward, the
    // side facing x has z across and y down. The top and the bottom have no upward direction of
    // their own, so there the next axis is taken as across.
    const int across = axis == upward ? (axis + 1) % 3 : 3 - axis - upward;
    const int down = 3 - axis - across;
    // Taken before the corners are added, because the indices below count from the side's own
    // first vertex. Sides share no vertices, since each needs its own normal.
    const auto first = static_cast<std::uint16_t>(mesh.vertices.size());
    for (int corner = 0; corner < 4; ++corner) {
        const int u = corner % 2, v = corner / 2;
        float at[3], normal[3] = {};
        at[axis] = (isHigh ? high : low)[axis];
        at[across] = (u != 0 ? high : low)[across];
        // Swapped compared with the line above: v grows downward in the texture, so v = 0 belongs
        // to the high end.
        at[down] = (v != 0 ? low : high)[down];
        normal[axis] = isHigh ? 1 : -1;
        mesh.vertices.push_back({{at[0], at[1], at[2]},
                                 {normal[0], normal[1], normal[2]},
                                 static_cast<float>(u),
                                 static_cast<float>(v)});
    }
    // Two triangles that share the diagonal between corners 1 and 2.
    for (const int corner : {0, 1, 2, 2, 1, 3})
        mesh.indices.push_back(static_cast<std::uint16_t>(first + corner));
}

GrannyMesh Box(const Part& part, Axis upward) {
    GrannyMesh mesh{.name = part.bone, .boneNames = {part.bone}, .materials = {kTexture}};
    for (int axis = kAlongX; axis <= kAlongZ; ++axis) {
        for (const bool isHigh : {false, true}) AddSide(mesh, part, upward, axis, isHigh);
    }
    return mesh;
}

template <typename Parts>
GrannyFile Build(const Parts& parts, Axis upward) {
    GrannyFile file;
    file.textures = {MakeWoodTexture()};
    for (const Part& part : parts) {
        // Bones are stored relative to their parent. The head's joint at 10.5 under the chest's at
        // 5 becomes 5.5. The meshes keep the coordinates of the model.
        const Vec3 from = part.parent < 0 ? Vec3() : parts[part.parent].joint;
        file.skeleton.push_back({part.bone, part.parent, {part.joint - from, {}}});
        file.meshes.push_back(Box(part, upward));
    }
    return file;
}

GrannyTrack MakeTrack(const Turn& turn, const GrannySkeleton& skeleton) {
    GrannyTrack track{turn.bone, {}};
    for (const GrannyBone& bone : skeleton) {
        if (bone.name != turn.bone) continue;
        for (std::size_t i = 0; i < turn.degrees.size(); ++i) {
            // Five angles make four equal steps: a motion of 2 seconds has keys at 0, 0.5, 1, 1.5
            // and 2.
            const float time = kDurations[turn.motion] * static_cast<float>(i) / (turn.degrees.size() - 1);
            const float angle = turn.degrees[i] * kPi / 180;
            // A key holds a position too. Repeating the one at rest makes the bone turn around its
            // joint without moving away from it.
            track.keys.push_back({time, {bone.rest.position, Quaternion::FromAxis(turn.axis, angle)}});
        }
    }
    return track;
}

}  // namespace

GrannyFile MakeFigure() {
    GrannyFile file = Build(kFigure, kAlongY);
    // The belly bends, because its upper corners move with the chest.
    GrannyMesh& belly = file.meshes[0];
    // The weights below refer to this list: 0 is the hips and 1 the chest.
    belly.boneNames = {"hips", "chest"};
    for (const GrannyVertex& vertex : belly.vertices) {
        // The box of the hips reaches from y = 0 to y = 5, so its lower corners stay with the hips
        // and its upper ones follow the chest. The two shares add up to 255.
        const auto share = static_cast<std::uint8_t>(vertex.position.y > 0 ? 255 : 0);
        belly.weights.push_back({{0, 1}, {static_cast<std::uint8_t>(255 - share), share}});
    }
    file.animations = MakeFigureMotion(kGrannyStand).animations;
    return file;
}

GrannyFile MakeFigureMotion(GrannyMotion motion) {
    GrannyFile file;
    file.skeleton = Build(kFigure, kAlongY).skeleton;
    GrannyAnimation& animation = file.animations.emplace_back();
    animation.duration = kDurations[motion];
    for (const Turn& turn : kTurns) {
        // Bones without a turn in this motion get no track.
        if (turn.motion == motion) animation.tracks.push_back(MakeTrack(turn, file.skeleton));
    }
    return file;
}

GrannyFile MakeGuildFlag() { return Build(kFlag, kAlongZ); }
