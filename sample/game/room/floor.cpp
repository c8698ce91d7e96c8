// The floor of the room, with the light of the window and the hearth, and with the cells on which players can
// walk.
#include <algorithm>
#include <cmath>
#include <vector>

#include "sample/game/game_files.h"
#include "sample/game/room/plan.h"
#include "sample/game/shading.h"
#include "sample/writers/map_writer.h"

namespace room {

namespace {

enum Texture : std::int16_t { kFloor, kRug, kDark };  // `kDark` fills the area around the room.

bool IsInside(Vec2 place) { return std::fabs(place.x) < kHalfWidth && std::fabs(place.y) < kHalfDepth; }

// Returns the distance to the edge of the prop, which is negative inside.
float DistanceTo(const Prop& prop, Vec2 place) {
    return Box(prop.at.x - prop.width / 2, prop.at.y - prop.depth / 2, prop.width, prop.depth)
        .distance(place);
}

struct Light {
    float brightness;  // Multiplied with the colour of the floor.
    Vec3 glow;         // Added to the colour.
};

Light LightAt(Vec2 place) {
    float shade = 0.30f * SmoothStep(14, 0, kHalfDepth - std::fabs(place.y)) +
                  0.25f * SmoothStep(14, 0, kHalfWidth - std::fabs(place.x));
    for (const Prop& prop : GetProps()) {
        if (prop.width != 0) shade = std::max(shade, 0.5f * SmoothStep(4, -2, DistanceTo(prop, place)));
    }
    const float fire = SmoothStep(42, 0, std::hypot(place.x - kHearth.x, place.y - kHearth.y));
    const float window =
        SmoothStep(2, -2, Box(-18, -12, 14, 22).distance({place.x - place.y * 0.3f, place.y}));
    return {0.92f - shade,
            Vec3{0.28f, 0.12f, 0.02f} * fire + Vec3{0.17f, 0.15f, 0.10f} * (window * (1 - shade))};
}

CGndRes::Lightmap LightmapOf(Vec2 corner) {
    // Each cube (a square of the ground) has a light map. The points at its edges lie in the neighbouring
    // cubes, so that the light changes smoothly from cube to cube.
    constexpr int kPoints = 8, kOwnPoints = kPoints - 2;
    CGndRes::Lightmap map{};
    for (int i = 0; i < kPoints * kPoints; ++i) {
        const auto along = [](int point) {
            return (static_cast<float>(point) - 0.5f) * kCubeSize / kOwnPoints;
        };
        const Light light = LightAt({corner.x + along(i % kPoints), corner.y + along(i / kPoints)});
        const auto byte = [](float share) {
            return static_cast<std::uint8_t>(std::clamp(share, 0.0f, 1.0f) * 255);
        };
        map[i] = byte(light.brightness);
        std::uint8_t* color = &map[kPoints * kPoints + 3 * i];
        color[0] = byte(light.glow.x);
        color[1] = byte(light.glow.y);
        color[2] = byte(light.glow.z);
    }
    return map;
}

// The part of a texture that a cube (a square of the ground) shows. `from` is the texture coordinate of the
// cube's south-western corner.
struct TexturePart {
    Texture texture;
    Vec2 from, size;  // As shares of the texture's size. The first row of the texture is the northern one.
};

TexturePart GetTexturePart(int column, int row, Vec2 corner) {
    constexpr Vec2 kRugFrom{-10, -20}, kRugTo{20, 0};
    if (!IsInside({corner.x + kCubeSize / 2, corner.y + kCubeSize / 2})) return {kDark, {0, 1}, {1, 1}};
    if (corner.x >= kRugFrom.x && corner.x < kRugTo.x && corner.y >= kRugFrom.y && corner.y < kRugTo.y) {
        const Vec2 rug{kRugTo.x - kRugFrom.x, kRugTo.y - kRugFrom.y};
        return {kRug,
                {(corner.x - kRugFrom.x) / rug.x, 1 - (corner.y - kRugFrom.y) / rug.y},
                {kCubeSize / rug.x, kCubeSize / rug.y}};
    }
    constexpr int kTiles = 2;  // The texture of the floor covers 2 x 2 cubes.
    constexpr float kTile = 1.0f / kTiles;
    return {kFloor,
            {static_cast<float>(column % kTiles) * kTile, 1 - static_cast<float>(row % kTiles) * kTile},
            {kTile, kTile}};
}

GroundFile MakeGround() {
    GroundFile file{.width = kColumns, .height = kRows, .zoom = kCubeSize};
    file.textures = {"room\\floor.jpg", "room\\rug.jpg", "room\\dark.jpg"};
    for (int row = 0; row < kRows; ++row) {
        for (int column = 0; column < kColumns; ++column) {
            const Vec2 corner{(static_cast<float>(column) - kColumns / 2.0f) * kCubeSize,
                              (static_cast<float>(row) - kRows / 2.0f) * kCubeSize};
            const auto [texture, from, size] = GetTexturePart(column, row, corner);
            const auto number = static_cast<std::int32_t>(file.surfaces.size());
            file.surfaces.push_back({{from.x, from.x + size.x, from.x, from.x + size.x},
                                     {from.y, from.y, from.y - size.y, from.y - size.y},
                                     texture,
                                     static_cast<std::uint16_t>(number),
                                     0xffffffff});
            file.lightmaps.push_back(texture == kDark ? CGndRes::Lightmap{} : LightmapOf(corner));
            file.cubes.push_back({{}, number, -1, -1});
        }
    }
    return file;
}

}  // namespace

std::vector<AttrCell> MakeCells() {
    constexpr float kCell = kCubeSize / 2, kRoom = 0.5f;
    std::vector<AttrCell> cells;
    for (int y = 0; y < 2 * kRows; ++y) {
        for (int x = 0; x < 2 * kColumns; ++x) {
            const Vec2 middle{(static_cast<float>(x - kColumns) + 0.5f) * kCell,
                              (static_cast<float>(y - kRows) + 0.5f) * kCell};
            const bool isTaken = std::ranges::any_of(GetProps(), [middle](const Prop& prop) {
                return prop.width != 0 && DistanceTo(prop, middle) < kRoom;
            });
            cells.push_back({{}, !IsInside(middle) || isTaken});
        }
    }
    return cells;
}

void AddFloor(GameFiles& files) {
    files.Add("room.gnd", WriteGround(MakeGround()));
    files.Add("room.gat", WriteAltitude(2 * kColumns, 2 * kRows, MakeCells()));
}

}  // namespace room
