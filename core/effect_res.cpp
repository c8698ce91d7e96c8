// Layout of a ".str" file (little-endian):
//   4 ignored bytes, version u32 (148), 8 unused bytes, layer count i32, 16 unused bytes
//   for each layer: texture count i32, texture names of 128 bytes each, key count i32, keys
#include "core/effect_res.h"

#include "core/byte_reader.h"
#include "core/error_msg.h"
#include "core/file.h"

namespace {

constexpr std::uint32_t kVersion = 148;
constexpr std::size_t kTextureNameSize = 128;

}  // namespace

bool CEZeffectRes::Load(const char* path) {
    Reset();
    CFile file;
    if (!file.Open(path)) return false;
    ByteReader in(file.Bytes());
    in.Skip(4);
    const std::uint32_t version = in.U32();
    in.Skip(8);
    const std::int32_t layers = in.I32();
    in.Skip(16);
    if (version != kVersion) {
        ErrorMsg("LoadAniClip: Version is incorrect");
        return false;
    }
    // Each layer takes at least 8 bytes, for its two counts. Checking this first avoids allocating
    // layers that the file can't contain.
    if (layers < 0 || layers > kMaxLayers || !in.HasBytesFor(layers, 8)) return false;
    m_layers.resize(layers);
    for (StrLayer& layer : m_layers) {
        if (ReadLayer(in, layer)) continue;
        Reset();
        return false;
    }
    return true;
}

bool CEZeffectRes::ReadLayer(ByteReader& in, StrLayer& layer) {
    const std::int32_t textures = in.I32();
    if (textures > kMaxTextures) return false;
    for (std::int32_t i = 0; i < textures; ++i) layer.textureNames.push_back(in.FixedText(kTextureNameSize));
    // Creates an empty slot for each name, at the same index. GetLayerTexture fills it on first
    // use.
    layer.textures.resize(layer.textureNames.size());

    const std::int32_t keys = in.I32();
    // A layer without keys is valid, as long as the reads before it succeeded.
    return keys > 0 ? in.Records(keys, layer.keys) : in.Ok();
}

// Loads a texture when it is first requested and keeps it in its slot for later calls. `layer`
// isn't checked, so it must be a valid index.
CTexture* CEZeffectRes::GetLayerTexture(int layer, int index) {
    StrLayer& frames = m_layers[layer];
    // The cast turns a negative index into a huge number, so one comparison covers both ends of
    // the range.
    if (static_cast<std::size_t>(index) >= frames.textures.size()) return GetTextureSource().DummyTexture();
    EffectTexture& texture = frames.textures[index];
    if (texture == nullptr) {
        std::string name = "effect\\" + frames.textureNames[index];
        // A name without a dot gets the default extension: "fire" becomes "effect\fire.bmp".
        if (name.find('.') == std::string::npos) name += ".bmp";
        texture.reset(GetTextureSource().Acquire(name.c_str(), true));
    }
    return texture.get();
}
