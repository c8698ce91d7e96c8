#include "sample/writers/map_writer.h"

#include "sample/writers/byte_writer.h"

namespace {

ByteWriter BeginGround(const GroundFile& file, int minor, std::size_t lightmaps) {
    constexpr std::size_t kNameSize = 80;
    ByteWriter out;
    out.Bytes("KVGN").U8(1).U8(minor).I32(file.width).I32(file.height).F32(file.zoom);
    out.I32(file.textures.size()).I32(kNameSize);
    for (const std::string& name : file.textures) out.Text(name, kNameSize);
    out.I32(lightmaps).I32(8).I32(8).I32(1);
    return out;
}

std::string EndGround(ByteWriter& out, const GroundFile& file) {
    return out.I32(file.surfaces.size()).Records(file.surfaces).Records(file.cubes).Done();
}

void AddModel(ByteWriter& out, const RswModel& model, bool hasName) {
    out.I32(1);
    if (hasName) out.Text(model.name, 40).I32(model.motion).F32(model.animSpeed).I32(model.blockType);
    out.Text(model.modelFile, 80).Text(model.nodeName, 80);
    out.Add(model.position).Add(model.rotation).Add(model.scale);
}

void AddSound(ByteWriter& out, const RswSound& sound, bool hasCycle) {
    out.I32(3).Text(sound.name, 80).Text(sound.waveFile, 80).Add(sound.position).F32(sound.volume);
    out.I32(sound.width).I32(sound.height).F32(sound.range);
    if (hasCycle) out.F32(sound.cycle);
}

void AddEffect(ByteWriter& out, const RswEffect& effect) {
    out.I32(4).Text(effect.name, 80).Add(effect.position).I32(effect.type).F32(effect.emitSpeed);
    out.Add(effect.param);
}

}  // namespace

std::string WriteAltitude(int width, int height, const std::vector<AttrCell>& cells, int minor) {
    ByteWriter out;
    return out.Bytes("KVAT").U8(1).U8(minor).I32(width).I32(height).Records(cells).Done();
}

std::string WriteGround(const GroundFile& file) {
    ByteWriter out = BeginGround(file, 7, file.lightmaps.size());
    return EndGround(out.Records(file.lightmaps), file);
}

std::string WriteGround(const GroundFile& file, const std::vector<GndLightmapRef>& lightmaps,
                        const std::string& blocks) {
    ByteWriter out = BeginGround(file, 8, lightmaps.size());
    return EndGround(out.Records(lightmaps).I32(blocks.size() / 40).Bytes(blocks), file);
}

std::string WriteWorld(const WorldFile& file) {
    const auto isFrom = [&](int minor) { return file.major > 1 || (file.major == 1 && file.minor >= minor); };
    ByteWriter out;
    out.Bytes("KVSW").U8(file.major).U8(file.minor).Zeros(40).Text(file.groundFile, 40);
    if (isFrom(4)) out.Text(file.attrFile, 40);
    out.Zeros(40);
    const RswWater& water = file.water;
    if (isFrom(3)) out.F32(water.level);
    if (isFrom(8)) out.I32(water.type).F32(water.waveHeight).F32(water.waveSpeed).F32(water.wavePitch);
    if (isFrom(9)) out.I32(water.animSpeed);
    if (isFrom(5)) out.I32(file.lightLongitude).I32(file.lightLatitude).Add(file.diffuse).Add(file.ambient);
    if (isFrom(7)) out.I32(0);
    if (isFrom(6)) out.Add(file.bounds);

    out.I32(file.models.size() + file.sounds.size() + file.effects.size());
    for (const RswModel& model : file.models) AddModel(out, model, isFrom(3));
    for (const RswSound& sound : file.sounds) AddSound(out, sound, file.major >= 2);
    for (const RswEffect& effect : file.effects) AddEffect(out, effect);
    return out.Records(file.quadTree).Done();
}
