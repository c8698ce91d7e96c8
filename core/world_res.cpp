// Layout of a ".rsw" file (little-endian). "From 1.4" marks what exists from this version on.
//   "KVSW", version u8 and u8
//   file names of 40 bytes each: one unused, ground file, altitude file (from 1.4), one unused
//   water: level f32 (from 1.3); type i32, height f32, speed f32, pitch f32 (from 1.8);
//       animation speed i32 (from 1.9)
//   light (from 1.5): longitude i32 and latitude i32 in degrees, diffuse 3 f32, ambient 3 f32
//   4 unused bytes (from 1.7), bounds 4 i32 (from 1.6)
//   object count i32, objects, each after its type i32
//   the quadtree (only in 2.1)
#include "core/world_res.h"

#include "core/byte_reader.h"
#include "core/error_msg.h"
#include "core/file.h"

void (*g_onSkyLight)(const Vec3& ambient, const Vec3& diffuse) = nullptr;

namespace {

constexpr std::size_t kFileNameSize = 40;
constexpr std::size_t kNameSize = 80;
constexpr std::size_t kLightSourceSize = 108;
// Each level has four times as many nodes as the one above it. The root and five levels below it
// make 1365 nodes.
constexpr std::size_t kQuadTreeNodes = 1 + 4 + 16 + 64 + 256 + 1024;

enum ObjectKind { kModel = 1, kLightSource = 2, kSound = 3, kEffect = 4 };

// Rotates the vector (0, 1, 0) about the X axis by the latitude and about the Y axis by the
// longitude. At latitude 0, the result is (0, 1, 0) for any longitude, because a turn about the Y
// axis doesn't move this vector.
Vec3 LightDirection(int longitude, int latitude) {
    const auto radians = [](int degrees) { return static_cast<float>(degrees) * kPi / 180; };
    Matrix turn;
    turn.MakeRotateX(radians(latitude));
    turn.RotateY(radians(longitude));
    Vec3 direction;
    direction.Transform({0, 1, 0}, turn);
    return direction;
}

}  // namespace

struct C3dWorldRes::File {
    ByteReader in;
    int major;
    int minor;

    // Takes only the minor number of a 1.x version, since each later major version counts as
    // newer. For 9, version 2.1 passes although its minor number is 1, while 1.8 fails.
    bool IsAtLeast(int minorOfOne) const { return major > 1 || (major == 1 && minor >= minorOfOne); }
};

bool C3dWorldRes::Load(const char* path) {
    // The read methods append to the lists, so without this a second load would add its objects to
    // those of the first.
    Reset();
    CFile source;
    if (!source.Open(path)) return false;
    ByteReader in(source.Bytes());
    if (in.FixedText(4) != "KVSW") {
        ErrorMsg("Invalid Format");
        return false;
    }
    const int major = in.U8();
    const int minor = in.U8();
    // Version 2.1 is the newest one accepted: 2.0 passes, 2.2 and 3.0 don't.
    if (major > 2 || (major == 2 && minor > 1)) {
        ErrorMsg("C3dWorldRes :: Unsupported Version");
        return false;
    }
    // The reader is copied after the mark and the version have been read. From here on, only the
    // copy in `file` moves forward.
    File file{in, major, minor};
    // The three parts have no stored offsets, so they must be read in this order. A failure may
    // come after some objects were added, and the reset then drops them.
    if (!ReadHeader(file) || !ReadObjects(file) || !ReadQuadTree(file)) {
        Reset();
        return false;
    }
    if (g_onSkyLight != nullptr) g_onSkyLight(m_ambient, m_diffuse);
    return true;
}

void C3dWorldRes::Reset() {
    m_models.clear();
    m_sounds.clear();
    m_effects.clear();
    m_quadTree.clear();
}

bool C3dWorldRes::ReadHeader(File& file) {
    ByteReader& in = file.in;
    in.Skip(kFileNameSize);
    m_groundFile = in.FixedText(kFileNameSize);
    m_attrFile = file.IsAtLeast(4) ? in.FixedText(kFileNameSize) : std::string();
    in.Skip(kFileNameSize);

    // Restores the defaults first, so that values which the file is too old to contain don't stay
    // from an earlier load. A 1.5 file sets only the level and keeps a wave height of 1.
    m_water = {};
    if (file.IsAtLeast(3)) m_water.level = in.F32();
    if (file.IsAtLeast(8)) {
        m_water.type = in.I32();
        m_water.waveHeight = in.F32();
        m_water.waveSpeed = in.F32();
        m_water.wavePitch = in.F32();
    }
    if (file.IsAtLeast(9)) m_water.animSpeed = in.I32();

    // Files before 1.5 contain no light, so their light direction is calculated from these angles.
    int longitude = 45;
    int latitude = 45;
    if (file.IsAtLeast(5)) {
        longitude = in.I32();
        latitude = in.I32();
        m_diffuse = in.Get<Vec3>();
        m_ambient = in.Get<Vec3>();
    }
    m_lightDir = LightDirection(longitude, latitude);
    // The unused bytes come before the bounds, although they were added one version later. In a
    // 1.6 file, the bounds follow the light directly.
    if (file.IsAtLeast(7)) in.Skip(4);
    if (file.IsAtLeast(6)) m_bounds = in.Get<std::array<std::int32_t, 4>>();
    return in.Ok();
}

bool C3dWorldRes::ReadObjects(File& file) {
    ByteReader& in = file.in;
    const std::int32_t count = in.I32();
    // Each object takes at least the 4 bytes of its type. A count of 1000 with fewer than 4000
    // bytes left is therefore rejected before the loop starts.
    if (count < 0 || !in.HasBytesFor(count, 4)) return false;
    for (std::int32_t i = 0; i < count && in.Ok(); ++i) {
        switch (in.I32()) {
            case kModel: m_models.push_back(ReadModel(file)); break;
            // Light sources aren't kept, but their bytes must be passed over, or the next type
            // would be read from the middle of this object.
            case kLightSource: in.Skip(kLightSourceSize); break;
            case kSound: m_sounds.push_back(ReadSound(file)); break;
            case kEffect: m_effects.push_back(ReadEffect(in)); break;
            default: break;  // An object of an unknown type has no data.
        }
    }
    return in.Ok();
}

RswModel C3dWorldRes::ReadModel(File& file) {
    ByteReader& in = file.in;
    RswModel model;
    if (file.IsAtLeast(3)) {
        model.name = in.FixedText(40);
        // The number isn't checked, so `motion` can hold a value other than the three named ones.
        model.motion = ModelMotion{in.I32()};
        model.animSpeed = in.F32();
        model.blockType = in.I32();
    }
    // The condition is negated so that it also catches NaN, for which every comparison is false.
    // Speeds of 0, -2 and 150 become 1 too, while 100 is kept.
    if (!(model.animSpeed > 0 && model.animSpeed <= 100)) model.animSpeed = 1;
    model.modelFile = in.FixedText(kNameSize);
    model.nodeName = in.FixedText(kNameSize);
    model.position = in.Get<Vec3>();
    model.rotation = in.Get<Vec3>();
    model.scale = in.Get<Vec3>();
    return model;
}

RswSound C3dWorldRes::ReadSound(File& file) {
    ByteReader& in = file.in;
    RswSound sound;
    sound.name = in.FixedText(kNameSize);
    sound.waveFile = in.FixedText(kNameSize);
    sound.position = in.Get<Vec3>();
    sound.volume = in.F32();
    sound.width = in.I32();
    sound.height = in.I32();
    sound.range = in.F32();
    // Sounds of older files keep the default of 4 seconds.
    if (file.major >= 2) sound.cycle = in.F32();
    return sound;
}

RswEffect C3dWorldRes::ReadEffect(ByteReader& in) {
    RswEffect effect;
    effect.name = in.FixedText(kNameSize);
    effect.position = in.Get<Vec3>();
    effect.type = in.I32();
    effect.emitInterval = in.F32();
    effect.param = in.Get<std::array<float, 4>>();
    return effect;
}

bool C3dWorldRes::ReadQuadTree(File& file) {
    ByteReader& in = file.in;
    // A tree that isn't there is no error. Even a 2.1 file may end after its objects, and the list
    // then stays empty.
    if (file.major != 2 || file.minor != 1 || in.AtEnd()) return true;
    return in.Records(kQuadTreeNodes, m_quadTree);
}
