/*
 * Writes the three files of a map as plain sequences of fields, where the version decides which
 * fields exist. Both versions of the ground share their beginning and end, and differ only in the
 * light maps between them. The world file ends with one mixed list of models, sounds and effects,
 * followed by the quad tree.
 */
#include "sample/writers/map_writer.h"

#include "core/byte_writer.h"

namespace {

StringWriter BeginGround(const GroundFile& file, int minor, std::size_t lightmaps) {
    constexpr std::size_t kNameSize = 80;
    StringWriter out;
    out.Bytes("KVGN").U8(1).U8(minor).U32(file.width).U32(file.height).F32(file.zoom);
    out.U32(file.textures.size()).U32(kNameSize);
    for (const std::string& name : file.textures) out.FixedText(name, kNameSize);
    // The count comes from the caller, who must write just as many light maps right after this.
    out.U32(lightmaps).U32(8).U32(8).U32(1);
    return out;
}

std::string EndGround(StringWriter& out, const GroundFile& file) {
    // Only the surfaces get a count. The cubes have none, so there must be width * height of them.
    return out.U32(file.surfaces.size()).Records(file.surfaces).Records(file.cubes).GetBytes();
}

void AddModel(StringWriter& out, const RswModel& model, bool hasName) {
    // Each object starts with the number of its kind, because all kinds share one list: 1 for
    // models, 3 for sounds and 4 for effects.
    out.U32(1);
    if (hasName) out.FixedText(model.name, 40).U32(model.motion).F32(model.animSpeed).U32(model.blockType);
    out.FixedText(model.modelFile, 80).FixedText(model.nodeName, 80);
    out.Add(model.position).Add(model.rotation).Add(model.scale);
}

void AddSound(StringWriter& out, const RswSound& sound, bool hasCycle) {
    out.U32(3).FixedText(sound.name, 80).FixedText(sound.waveFile, 80).Add(sound.position).F32(sound.volume);
    out.U32(sound.width).U32(sound.height).F32(sound.range);
    if (hasCycle) out.F32(sound.cycle);
}

void AddEffect(StringWriter& out, const RswEffect& effect) {
    out.U32(4).FixedText(effect.name, 80).Add(effect.position).U32(effect.type).F32(effect.emitInterval);
    out.Add(effect.param);
}

}  // namespace

std::string WriteAltitude(int width, int height, const std::vector<AttrCell>& cells, int minor) {
    StringWriter out;
    // No count is written, so the number of cells must match width * height.
    return out.Bytes("KVAT").U8(1).U8(minor).U32(width).U32(height).Records(cells).GetBytes();
}

std::string WriteGround(const GroundFile& file) {
    StringWriter out = BeginGround(file, 7, file.lightmaps.size());
    return EndGround(out.Records(file.lightmaps), file);
}

std::string WriteGround(const GroundFile& file, const std::vector<GndLightmapRef>& lightmaps,
                        const std::string& blocks) {
    StringWriter out = BeginGround(file, 8, lightmaps.size());
    // A block of 8 x 8 values with 5 bits each takes 320 bits, or 40 bytes. The length of `blocks`
    // should be a multiple of that, as the division drops a remainder.
    return EndGround(out.Records(lightmaps).U32(blocks.size() / 40).Bytes(blocks), file);
}

std::string WriteWorld(const WorldFile& file) {
    // Tells whether the file's version is at least 1.`minor`. Version 1.5 passes for 5 but not for
    // 6, while 2.0 passes for all, although its own minor number is 0.
    const auto isFrom = [&](int minor) { return file.major > 1 || (file.major == 1 && file.minor >= minor); };
    StringWriter out;
    out.Bytes("KVSW").U8(file.major).U8(file.minor).Skip(40).FixedText(file.groundFile, 40);
    if (isFrom(4)) out.FixedText(file.attrFile, 40);
    out.Skip(40);
    const RswWater& water = file.water;
    if (isFrom(3)) out.F32(water.level);
    if (isFrom(8)) out.U32(water.type).F32(water.waveHeight).F32(water.waveSpeed).F32(water.wavePitch);
    if (isFrom(9)) out.U32(water.animSpeed);
    if (isFrom(5)) out.U32(file.lightLongitude).U32(file.lightLatitude).Add(file.diffuse).Add(file.ambient);
    if (isFrom(7)) out.U32(0);
    if (isFrom(6)) out.Add(file.bounds);

    // One total for the three loops below, which must write exactly this many objects.
    out.U32(file.models.size() + file.sounds.size() + file.effects.size());
    for (const RswModel& model : file.models) AddModel(out, model, isFrom(3));
    for (const RswSound& sound : file.sounds) AddSound(out, sound, file.major >= 2);
    for (const RswEffect& effect : file.effects) AddEffect(out, effect);
    // Without a count: an empty tree adds nothing to the file.
    return out.Records(file.quadTree).GetBytes();
}
