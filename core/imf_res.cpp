// Layout of a ".imf" file (little-endian):
//   version f32 (1.01 or higher), 4 unused bytes, index of the last layer i32
//   for each layer: action count i32; for each action: frame count i32, frames
//   A frame: priority i32, x i32, y i32
#include "core/imf_res.h"

#include <algorithm>

#include "core/byte_reader.h"
#include "core/file.h"

bool CImfRes::Load(const char* path) {
    Reset();
    CFile file;
    if (!file.Open(path)) return false;
    ByteReader in(file.Bytes());
    if (!(in.F32() >= 1.01f)) return false;
    in.Skip(4);
    const std::int64_t layers = std::int64_t{in.I32()} + 1;
    if (layers < 0 || layers > kMaxLayers || !in.HasBytesFor(layers, 4)) return false;
    m_layers.resize(layers);
    for (Layer& layer : m_layers) {
        if (ReadLayer(in, layer)) continue;
        Reset();
        return false;
    }
    return true;
}

bool CImfRes::ReadLayer(ByteReader& in, Layer& layer) {
    const std::int32_t actions = in.I32();
    if (actions < 0 || !in.HasBytesFor(actions, 4)) return false;
    layer.resize(actions);
    return std::ranges::all_of(layer, [&in](Action& action) { return in.Records(in.I32(), action); });
}

const CImfRes::Frame* CImfRes::FindFrame(int layer, int action, int frame) const {
    if (static_cast<std::size_t>(layer) >= m_layers.size()) return nullptr;
    const Layer& actions = m_layers[layer];
    if (static_cast<std::size_t>(action) >= actions.size()) return nullptr;
    const Action& frames = actions[action];
    return static_cast<std::size_t>(frame) < frames.size() ? &frames[frame] : nullptr;
}

int CImfRes::GetLayerByPriority(int priority, int action, int frame) const {
    // `priority` is a position in the drawing order. There are as many positions as layers, and both are
    // counted from 0. So if no layer has the number `priority`, there is no such position either.
    if (FindFrame(priority, action, frame) == nullptr) return -1;
    for (int layer = 0; layer < static_cast<int>(m_layers.size()); ++layer) {
        const Frame* found = FindFrame(layer, action, frame);
        if (found != nullptr && found->priority == priority) return layer;
    }
    return -1;
}

int CImfRes::GetPriority(int layer, int action, int frame) const {
    const Frame* found = FindFrame(layer, action, frame);
    return found != nullptr ? found->priority : 0;
}

platform::Point CImfRes::GetClipOffset(int layer, int action, int frame) const {
    const Frame* found = FindFrame(layer, action, frame);
    return found != nullptr ? found->offset : platform::Point{};
}
