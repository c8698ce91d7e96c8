/*
 * Lays out a clip as a header with the number of layers, then each layer's texture names and key
 * frames, each list after its length.
 */
#include "sample/writers/effect_writer.h"

#include "core/byte_writer.h"

std::string WriteEffect(const std::vector<EffectLayer>& layers, int version) {
    StringWriter out;
    out.Skip(4).U32(version).Skip(8).U32(layers.size()).Skip(16);
    for (const EffectLayer& layer : layers) {
        out.U32(layer.textures.size());
        for (const std::string& name : layer.textures) out.FixedText(name, 128);
        out.U32(layer.keys.size()).Records(layer.keys);
    }
    return out.GetBytes();
}
