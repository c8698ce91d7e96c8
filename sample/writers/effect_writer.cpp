#include "sample/writers/effect_writer.h"

#include "sample/writers/byte_writer.h"

std::string WriteEffect(const std::vector<EffectLayer>& layers, int version) {
    ByteWriter out;
    out.Zeros(4).I32(version).Zeros(8).I32(layers.size()).Zeros(16);
    for (const EffectLayer& layer : layers) {
        out.I32(layer.textures.size());
        for (const std::string& name : layer.textures) out.Text(name, 128);
        out.I32(layer.keys.size()).Records(layer.keys);
    }
    return out.Done();
}
