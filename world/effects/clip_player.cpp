#include "world/effects/clip_player.h"

#include <algorithm>
#include <cmath>

#include "core/argb.h"
#include "core/res_mgr.h"
#include "render/frame_timer.h"
#include "render/renderer.h"
#include "render/texture.h"

void ClipPlayer::Load(const char* name) {
    m_file = GetResMgr()->Get<CEZeffectRes>(name);
    m_layers.assign(m_file ? m_file->GetLayerCount() : 0, {});
    Restart();
}

void ClipPlayer::Restart() {
    m_layersDone = 0;
    for (LayerState& layer : m_layers) layer.key = 0;
    m_layersToFinish = static_cast<int>(m_layers.size());
    if (m_file && !m_layers.empty() && m_file->GetLayer(0).keys.empty()) --m_layersToFinish;
}

// --- Logic ticks

bool ClipPlayer::Step(int frame) {
    if (HasEnded()) {  // The last image of the clip stays visible.
        for (LayerState& layer : m_layers) layer.step = nullptr;
        return false;
    }
    for (int i = 0; i < static_cast<int>(m_layers.size()); ++i) m_layers[i].isDrawn = StepLayer(i, frame);
    return true;
}

namespace {

// Returns the image that a layer shows in the next tick, if it shows the image `now` in this tick. Both are
// indexes with a fraction, because an image can stay for several ticks. `key` is a delta key (see
// `StrKeyFrame::type`), and its `textureMode` tells how the index changes. `count` is the number of images,
// and `elapsed` the number of ticks since the key began.
float GetNextImage(float now, const StrValues& key, int count, int elapsed) {
    const auto n = static_cast<float>(count);
    switch (key.textureMode) {
        case 1: return now + key.textureFrame;
        case 2: return std::min(now + key.textureStep, n - 1);
        case 3: return std::fmod(now + key.textureStep, n);
        case 4: {
            const float image = std::fmod(now - key.textureStep, n);
            return image < 0 ? image + n : image;
        }
        case 5: {  // Back and forth.
            const int last = count - 1;
            if (last < 1) return 0;
            const int way = std::abs(static_cast<int>(now + key.textureStep * static_cast<float>(elapsed)));
            return static_cast<float>(way / last % 2 != 0 ? last - way % last : way % last);
        }
        default: return now;
    }
}

// Adds `ticks` times the changes of a delta key to all values except `textureFrame`, which `GetNextImage`
// calculates.
void AddKeyDelta(StrValues& values, const StrValues& key, float ticks) {
    const auto add = [&](auto... members) { ((values.*members += key.*members * ticks), ...); };
    add(&StrValues::x, &StrValues::y, &StrValues::u, &StrValues::v, &StrValues::uExtent, &StrValues::vExtent,
        &StrValues::angle, &StrValues::red, &StrValues::green, &StrValues::blue, &StrValues::alpha);
    for (int i = 0; i < 4; ++i) {
        values.cornerX[i] += key.cornerX[i] * ticks;
        values.cornerY[i] += key.cornerY[i] * ticks;
    }
}

}  // namespace

// Returns whether the layer is visible in this tick.
bool ClipPlayer::StepLayer(int index, int frame) {
    const StrLayer& layer = m_file->GetLayer(index);
    const int count = static_cast<int>(layer.keys.size());
    LayerState& state = m_layers[index];
    int key = state.key;
    if (count == 0 || key == -1) return false;
    const int elapsed = frame - layer.keys[key].frame;
    if (elapsed < 0) return false;
    if (elapsed > 0 && key + 1 < count && layer.keys[key + 1].frame == frame) {
        ++key;
        state.key = key < count - 1 ? key : -1;
        if (state.key == -1) ++m_layersDone;
    }
    const StrKeyFrame& current = layer.keys[key];
    state.step = current.type != 0 ? &current.values : nullptr;
    if (current.type != 0) {
        const int imageCount = static_cast<int>(layer.textureNames.size());
        float& image = state.values.textureFrame;
        AddKeyDelta(state.values, current.values, 1);
        if (imageCount > 0) image = GetNextImage(image, current.values, imageCount, elapsed);
        return true;
    }
    state.values = current.values;
    // A second key can begin in the same tick: a delta key, which changes the values that this key has set.
    // It is applied from the next tick on.
    if (state.key != -1 && key + 1 < count && layer.keys[key + 1].frame == current.frame) ++state.key;
    return true;
}

// --- Frames

void ClipPlayer::Render(const Vec3& place, float screenX, float screenY, const Matrix& view) const {
    float x, y, rhw;
    g_renderer->ProjectPoint(place, view, x, y, rhw);
    for (int i = 1; i < static_cast<int>(m_layers.size()); ++i)  // The first layer is never drawn.
        if (m_layers[i].isDrawn) RenderLayer(i, screenX, screenY, rhw);
}

void ClipPlayer::RenderLayer(int layer, float screenX, float screenY, float rhw) const {
    constexpr float kDepth = 3.1021199e-05f;
    const float scale = g_renderer->ScaleToScreen(rhw);
    // Interpolates between the last two ticks. The texture coordinates stay as they are, because they may
    // jump from one image of a sheet to the next.
    const StrValues& now = m_layers[layer].values;
    const StrValues* step = m_layers[layer].step;
    StrValues values = now;
    if (step != nullptr) AddKeyDelta(values, *step, -GetFrameTiming().behind);
    CTexture* texture = m_file->GetLayerTexture(layer, std::max(static_cast<int>(values.textureFrame), 0));
    if (texture == nullptr) return;
    const FilledPart filled = texture->GetFilledPart();
    const float angle = values.angle * (2 * kPi / 1024);
    const float sine = std::sin(angle), cosine = std::cos(angle);
    const auto part = [](float value) { return static_cast<int>(value) & 0xff; };

    RenderPrim* record = g_renderer->AllocRP();
    constexpr int kCorners[] = {0, 1, 3, 2};  // The order of the corners in a triangle strip.
    for (int i = 0; i < 4; ++i) {
        const int corner = kCorners[i];
        const float cornerX = values.cornerX[corner], cornerY = values.cornerY[corner];
        TLVertex& vertex = record->quad[i];
        vertex.x = (values.x - 320 + cornerX * cosine - cornerY * sine) * scale + screenX;
        vertex.y = (values.y - 240 + cornerX * sine + cornerY * cosine) * scale + screenY;
        vertex.z = kDepth;
        vertex.rhw = rhw;
        vertex.diffuse = Argb(part(values.alpha), part(values.red), part(values.green), part(values.blue));
        vertex.specular = 0xffffffff;
        vertex.u = (now.u + (corner == 1 || corner == 2 ? now.uExtent : 0)) * filled.u;
        vertex.v = (now.v + (corner >= 2 ? now.vExtent : 0)) * filled.v;
    }
    record->texture = texture;
    record->sourceBlend = static_cast<platform::Blend>(values.sourceBlend);
    record->targetBlend = static_cast<platform::Blend>(values.destBlend);
    record->blendMode = values.thirdBlend;
    g_renderer->AddRP(record, kRenderBlended | kRenderOwnBlend);
}
