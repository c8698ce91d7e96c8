// Drawing a character: the layers one over the other, aligned by the points in which they meet.
#include <algorithm>
#include <array>

#include "core/act_res.h"
#include "core/imf_res.h"
#include "core/lua_state.h"
#include "core/palette_res.h"
#include "core/spr_res.h"
#include "render/draw2d.h"
#include "render/korean_service.h"
#include "session/session.h"
#include "world/objects/attach_points.h"
#include "world/objects/layer_passes.h"
#include "world/objects/pc.h"

// One character while it is drawn.
struct PcDrawing {
    BodyPlace place;
    // Used by the layers in turn: quad, clip, palette and flags are set anew for each, while
    // sortKey stays as the first one drawn has set it.
    LayerDrawing layer;
    ScreenRect rect;             // by which it is picked
    int drawn = 0;               // layers so far
    float headX = 0, headY = 0;  // how far the head lies from its own place
    bool isWeaponGlowing = false;
};

namespace {

constexpr int kLayerFlags = kRenderBlended | kRenderWriteDepth;
// Ranges of actions, both ends included. Outside them, IsHeld leaves out the layers from
// kLayerWeapon up.
constexpr int kHoldsFirst = 32, kHoldsLast = 39, kStrikesFirst = 80, kStrikesLast = 95;

bool IsHeadGear(int layer) { return layer >= kLayerAccessory1 && layer <= kLayerAccessory3; }

// From the lowest layer to the highest. Seen from behind, a shield hangs before everything else; whether head
// or body comes first is told for each picture.
std::array<int, kPcLayers> GetLayersFromBelow(const CImfRes* order, int direction, int action, int motion) {
    // Without an order, or when it names no valid layer, the answer is the body. So a character
    // without an order has the body below the head.
    const auto priority = [&](int place) {
        const int layer = order != nullptr ? order->GetLayerByPriority(place, action, motion) : -1;
        return layer >= 0 && layer < kPcLayers ? layer : static_cast<int>(kLayerBody);
    };
    // The direction is the current action less the base action: 3 puts the shield lowest, 6 puts
    // it on top.
    const bool isSeenFromBehind = direction >= 2 && direction <= 5;
    const bool headFirst = priority(1) == kLayerHead;
    // With the head below, the lowest of what it wears lies below the body, too.
    std::array<int, 5> people = headFirst ? std::array<int, 5>{kLayerHead, kLayerAccessory3, kLayerBody,
                                                               kLayerAccessory2, kLayerAccessory1}
                                          : std::array<int, 5>{kLayerBody, kLayerHead, kLayerAccessory3,
                                                               kLayerAccessory2, kLayerAccessory1};
    std::array<int, kPcLayers> layers{};
    auto next = layers.begin();
    if (isSeenFromBehind) *next++ = kLayerShield;
    // In both arrays the head comes before the three accessories. This order has to stay, because
    // RenderOneLayer places the gear by the shift that the head has stored in the drawing.
    next = std::ranges::copy(people, next).out;
    *next++ = kLayerWeapon;
    *next++ = kLayerTrail;
    // The shield fills either the first place or the last. With the five of `people`, the weapon
    // and the trail, each of the eight places is filled once.
    if (!isSeenFromBehind) *next = kLayerShield;
    return layers;
}

}  // namespace

// ---- As far as it is to be seen

void CPc::Render(const Matrix& view) {
    constexpr int kSeesShapes = 184;  // a status of the player's
    const bool isHidden = !m_visible || !m_bodyVisible;
    // Goes past RenderCharacter, so such a shape has no shadow. With kOptionInvisible set, a
    // character stays unseen even for a player with this status.
    if (isHidden && (m_option & kOptionInvisible) == 0 && g_session.HasStatusEffect(kSeesShapes)) {
        // Keeps the alpha and clears the rest: 0x80ffffff becomes 0x80000000. The old color has to
        // be put back after drawing, since m_color outlasts this picture.
        const std::uint32_t color = std::exchange(m_color, m_color & 0xff000000);
        RenderLayers(view);
        m_color = color;
        return;
    }
    RenderCharacter(view);
}

void CPc::RenderCharacter(const Matrix& view) {
    constexpr int kFloats = 4048;
    if (m_visible) {
        const bool lies = m_state == kStateDead || m_state == kStateSit;
        // The dead have no shadow, and of those who sit only job 4048 has one. The shadow depends
        // on m_visible and not on m_bodyVisible.
        if (!lies || (m_state == kStateSit && GetJob() == kFloats)) RenderShadow(view, m_zoom);
    }
    // With nothing to draw, the screen position is still brought up to date. BeginDrawing isn't
    // reached then, so m_drawn isn't set here.
    if (!m_visible || !m_bodyVisible)
        UpdateScreenPos(view);
    else if (IsSpecialIdKorea(static_cast<std::uint32_t>(m_gid)))
        RenderBodyOnly(view);
    else
        RenderLayers(view);
}

// ---- The whole body

void CPc::BeginDrawing(const Matrix& view, PcDrawing& drawing) {
    drawing.place = PlaceBody(view);
    // Works on the scale that PlaceBody has just given, so it can't come earlier. The scale of the
    // job is then multiplied onto the result.
    ApplyShrinkGrow(drawing.place.scale);
    drawing.place.scale *= CSession::GetBodyScale(GetJob());
    // Starts inside out, with left and top at the far edges and right and bottom at 0. As long as
    // no quad extends it, left is greater than right, which EndDrawing takes for no box.
    drawing.rect = {static_cast<float>(g_renderer->GetWidth()), static_cast<float>(g_renderer->GetHeight()),
                    0, 0};
    m_drawn = true;
}

void CPc::EndDrawing(PcDrawing& drawing) {
    // The count alone doesn't prove that there is a box: RenderRobe raises it without drawing, and
    // quads extend the box only while m_collectPickBox is set. Without a box, only the position is
    // stored.
    if (drawing.drawn > 0 && drawing.rect.left <= drawing.rect.right)
        UpdateBoundingBox(drawing.rect, drawing.place);
    else
        SetScreenPos(drawing.place.x, drawing.place.y);
}

void CPc::RenderLayers(const Matrix& view, bool isWeaponGlowing) {
    PcDrawing drawing;
    drawing.isWeaponGlowing = isWeaponGlowing;
    BeginDrawing(view, drawing);
    // The sprite of another job replaces the layers, the robe and the scripted pose. Otherwise the
    // pose has to be updated first, because the robe and the layers read it.
    if (GetSpriteJob() > 0) {
        RenderSpriteJob(drawing);
    } else {
        UpdateScriptedPose();
        // Draws the robe if it belongs behind everything. The pass for a robe in front is made by
        // RenderOneLayer, right after the body.
        RenderRobe(false, drawing);
        const auto layers =
            GetLayersFromBelow(m_layerOrder, m_curAction - m_baseAction, m_curAction, m_curMotion);
        // The lowest layer gets place 7 and the highest place 0.
        for (int i = 0; i < kPcLayers; ++i) RenderOneLayer(layers[i], kPcLayers - 1 - i, drawing);
    }
    EndDrawing(drawing);
}

// Hands are seen to hold something only when they fight, and never in a costume.
bool CPc::IsHeld(int layer) const {
    // True means that the layer is left out, since RenderOneLayer returns on it. Action 35 shows a
    // weapon and action 40 doesn't; a costume hides it in both.
    if (layer < kLayerWeapon) return false;
    const bool isReady = (m_curAction >= kHoldsFirst && m_curAction <= kHoldsLast) ||
                         (m_curAction >= kStrikesFirst && m_curAction <= kStrikesLast);
    return !isReady || m_transformed || (m_option & kOptionCostumes) != 0;
}

// The jobs 4046 to 4048 look round in some of their actions.
int CPc::GetHeadTurn() const {
    // One row for every two actions from 88 on; the digit in a name is the picture in which the
    // turn is seen. Action 93 takes row (93 - 88) / 2 = 2, so a woman's picture 4 gives 2.
    constexpr struct {
        int women4, women5, men3, men4;
    } kTurns[] = {{6, 5, 6, 5}, {6, 7, 6, 7}, {2, 1, 2, 1}, {2, 3, 2, 3}};
    constexpr int kKicks = 88, kJumps = 96, kJumpTurns[] = {0, 6, 4, 2};
    const int job = GetJob();
    // -1 stands for no turn. Any other result is an action whose picture 0 replaces the usual one
    // of the head and its gear.
    if (m_curAction < kKicks || job < 4046 || job > 4048) return -1;
    // Has to return before kTurns is read, whose four rows end with action 95. Only picture 1
    // turns here: action 100 has index 2 and gives 4, and from 102 on the index stays at 3 and
    // gives 2.
    if (m_curAction >= kJumps)
        return m_curMotion == 1 ? kJumpTurns[std::min((m_curAction - kJumps) / 2, 3)] : -1;
    const auto& turn = kTurns[(m_curAction - kKicks) / 2];
    if (m_sex == 0) return m_curMotion == 4 ? turn.women4 : m_curMotion == 5 ? turn.women5 : -1;
    return m_curMotion == 3 ? turn.men3 : m_curMotion == 4 ? turn.men4 : -1;
}

const CMotion* CPc::GetLayerMotion(int layer, const CActRes& act) const {
    const int count = act.GetMotionCount(m_curAction);
    // Some sprites have fewer pictures than the current motion needs. RenderOneLayer skips the
    // layer on nullptr.
    if (m_curMotion >= count) return nullptr;
    if (IsHeadGear(layer) && m_layers[kLayerHead].act != nullptr) {
        // Gear with more pictures than the head shows them in turn.
        const int headCount = m_layers[kLayerHead].act->GetMotionCount(m_curAction);
        // With 3 pictures of the head and 12 of the gear the step is 4, so motion 2 shows picture
        // 8. This case comes before the head turn and wins over it.
        if (count > headCount && count % headCount == 0)
            return &act.GetMotion(m_curAction, m_curMotion * (count / headCount));
    }
    if (layer == kLayerHead || IsHeadGear(layer)) {
        if (const int turn = GetHeadTurn(); turn >= 0) return &act.GetMotion(turn, 0);
    }
    return &act.GetMotion(m_curAction, m_curMotion);
}

const std::uint32_t* CPc::GetLayerPalette(int layer, const CSprRes& spr) const {
    // The pointer leads into the palette or the sprite that owns the colors, so it must not be
    // kept longer than they are.
    if (layer == kLayerBody) return GetBodyPalette(spr);
    if (layer == kLayerHead && m_headColors != nullptr) return m_headColors->GetPalette().data();
    return spr.GetPalette().data();
}

// ---- A layer

namespace {

// Where the layer lies against its own place, which the head tells to what it wears.
LayerShift PlaceHead(const CMotion* body, const CMotion& head, PcDrawing& drawing) {
    LayerShift shift;
    // Without a body, or if FindShift finds nothing, headX and headY stay as they were, and the
    // gear follows no shift of the head.
    if (body != nullptr && FindShift(*body, head, shift)) {
        drawing.headX = shift.x;
        drawing.headY = shift.y;
    }
    return shift;
}

}  // namespace

void CPc::RenderOneLayer(int index, int place, PcDrawing& drawing) {
    const PcLayer* sprite = &m_layers[index];
    if (!sprite->IsThere() || IsHeld(index)) return;
    if (index == kLayerHead && (m_option & kOptionOrcHead) != 0) {
        // Loaded when it is first needed and then kept. If loading fails, no head is drawn, and
        // the next drawing tries again.
        if (!m_orcHead.IsThere()) m_orcHead.Load("이팩트\\orcface");
        sprite = &m_orcHead;
        if (!sprite->IsThere()) return;
    }
    const CMotion* motion = GetLayerMotion(index, *sprite->act);
    if (motion == nullptr) return;
    // One clip is drawn per layer: the head's is number 1, that of the others number 0.
    // RenderSpriteJob, in contrast, draws all clips of its motion.
    const int clipIndex = index == kLayerHead ? 1 : 0;
    const CSprClip* clip = &motion->GetClip(clipIndex);
    LayerShift offset;
    const CActRes* bodyAct = m_layers[kLayerBody].act;
    const CActRes* headAct = m_layers[kLayerHead].act;
    if (index == kLayerBody && m_transformed)
        offset = {static_cast<float>(m_scriptedPose.body.x), static_cast<float>(m_scriptedPose.body.y)};
    if (index == kLayerHead) {
        offset = PlaceHead(bodyAct != nullptr ? &bodyAct->GetMotion(m_curAction, m_curMotion) : nullptr,
                           *motion, drawing);
        // The head also takes the body's scripted shift, so that it stays on the neck: 2 from the
        // points, 3 from the body and -1 from the head make 4. headX and headY are stored again,
        // or the gear would stay behind.
        if (m_transformed) {
            const auto& script = m_scriptedPose;
            offset.x += static_cast<float>(script.body.x + script.head.x);
            offset.y += static_cast<float>(script.body.y + script.head.y);
            drawing.headX = offset.x;
            drawing.headY = offset.y;
        }
    }
    if (IsHeadGear(index)) {
        int frame = m_curMotion;
        const CMotion* synced = CSession::GetSyncedActFrame(headAct, sprite->act, m_curAction, m_curMotion,
                                                            m_motionStartTime, frame);
        // Only the clip is exchanged for the synced frame. The shift below is still measured with
        // the motion from GetLayerMotion.
        if (synced != nullptr && frame != m_curMotion) clip = &synced->GetClip(clipIndex);
        if (headAct != nullptr) {
            const int turn = GetHeadTurn();
            // Measured against the picture that the head really shows, including a turn. Then the
            // head's own shift is added: -1 against the head and 4 for the head put the gear at 3.
            FindShift(turn >= 0 ? headAct->GetMotion(turn, 0) : headAct->GetMotion(m_curAction, m_curMotion),
                      *motion, offset);
        }
        offset.x += drawing.headX;
        offset.y += drawing.headY;
    }
    // Comes after headX and headY are stored, so a spin of the head isn't handed on to the gear;
    // every layer asks with its own index.
    GetSpinOffset(index, offset.x, offset.y);

    const SprImage* image = sprite->spr->GetImage(clip->imageKind, clip->imageIndex);
    LayerDrawing& layer = drawing.layer;
    if (image == nullptr || !RenderLayer(drawing.place,
                                         {.clip = clip,
                                          .image = image,
                                          .flatIndex = place,
                                          .depthIndex = drawing.drawn,
                                          .xOffset = offset.x,
                                          .yOffset = offset.y},
                                         layer.quad))
        return;
    // Counted only once the quad exists, so that a layer without an image takes no depth index
    // from those after it.
    ++drawing.drawn;
    // Has to stand between RenderLayer, which fills the quad, and the sort key, which is read from
    // the shifted rhwTop.
    ApplyLayerDepth(index, layer.quad);
    if (m_collectPickBox && index <= kLayerHead) ExtendPickRect(drawing.rect, layer.quad);
    layer.clip = clip;
    layer.palette = GetLayerPalette(index, *sprite->spr);
    layer.flags = kLayerFlags;
    if (layer.sortKey == 0) layer.sortKey = layer.quad.rhwTop;  // one for all: they keep their order
    RenderLayerClip(layer, index, drawing.place);
    // Set after RenderLayerClip, so the glow applies to the calls below. The next layer starts
    // with kLayerFlags again.
    if (index == kLayerWeapon && drawing.isWeaponGlowing) layer.flags = kAdditive;
    RenderSprClip(layer.quad, layer.palette, layer.flags, layer.sortKey);
    RenderFlashPasses(layer);
    // Drawn before the layers above the body, so that these still cover the robe. If the body
    // returned early, this pass is left out, too.
    if (index == kLayerBody) RenderRobe(true, drawing);
}

void CPc::ApplyLayerDepth(int layer, SpriteQuad& quad) const {
    constexpr float kNearer[kPcLayers] = {0,        0.000025f, 0.000027f, 0.00004f,
                                          0.00003f, 0.00006f,  0,         0};  // 1 / w
    // A depth from the scripts replaces the fixed one and isn't added to it. Its sign is turned,
    // so a positive value moves the layer away from the camera. An empty one falls through to the
    // table.
    if (m_transformed && layer != kLayerWeapon && !IsHeadGear(layer)) {
        const auto& depth = layer == kLayerHead ? m_scriptedPose.headDepth : m_scriptedPose.bodyDepth;
        if (depth) {
            MoveNearer(quad, -*depth);
            return;
        }
    }
    MoveNearer(quad, kNearer[layer]);
}

// ---- Scripts

void CPc::UpdateScriptedPose() {
    ScriptedPose& pose = m_scriptedPose;
    const bool hasRobe = m_robeLayer.IsThere();
    // The robe and a costume are the only readers of the pose, so without both no script is asked.
    if (!hasRobe && !m_transformed) return;
    const ScriptedPose::Picture picture{m_curAction, m_curMotion, m_robe, m_transformed};
    // The scripts are asked once for each picture, not at every drawing. Whatever else their
    // answers should depend on has to become part of `Picture`.
    if (pose.picture == picture) return;
    // Cleared as a whole, so that no answer for the previous picture survives when a script gives
    // none for this one.
    pose = {};
    pose.picture = picture;
    CLuaState& lua = *g_session.m_lua;
    if (hasRobe)
        lua.CallLuaFunc("DrawOnTop", "ddddd>b", m_robe, m_sex, m_job, m_curAction, m_curMotion,
                        &pose.isRobeOnTop);
    if (!m_transformed) return;
    lua.CallLuaFunc("GetBodySprEditInfo", "ddd>dd", m_job, m_curAction, m_curMotion, &pose.body.x,
                    &pose.body.y);
    if (m_sex == 0)
        lua.CallLuaFunc("GetHeadSprEditInfo", "ddd>dd", m_job, m_curAction, m_curMotion, &pose.head.x,
                        &pose.head.y);
    const auto askDepth = [&](const char* function, std::optional<float>& depth) {
        double value = 0;
        // Stored only if the call succeeds, which keeps a missing answer apart from a depth of 0.
        if (lua.CallLuaFunc(function, "ddd>l", m_job, m_curAction, m_curMotion, &value))
            depth = static_cast<float>(value);
    };
    askDepth("GetBodyOow", pose.bodyDepth);
    askDepth("GetHeadOow", pose.headDepth);
}

// ---- The robe

void CPc::RenderRobe(bool isInFront, PcDrawing& drawing) {
    constexpr int kDead = 64, kAfterDead = 72, kRaisedFirst = 58, kRaisedLast = 61;
    constexpr float kStep = 0.0000065f;  // 1 / w
    constexpr float kSteep = -40;
    // Actions 64 to 71 show no robe. This return comes before the count, so the robe takes no
    // depth index there.
    if (!m_robeLayer.IsThere() || (m_curAction >= kDead && m_curAction < kAfterDead)) return;
    const int depthIndex = drawing.drawn++;  // both times, so that the other layers keep their places
    // Of the two passes, the one that matches the script's answer draws the robe.
    if (m_scriptedPose.isRobeOnTop != isInFront) return;
    const CView* view = GetView();
    const bool liesBack = !isInFront && (view == nullptr || view->m_latitude >= kSteep);
    const bool isRaised = m_curAction >= kRaisedFirst && m_curAction <= kRaisedLast;
    // A copy, so that the robe's palette and clips don't get into the drawing of the layers. Only
    // the sort key is written back, to be shared with them.
    LayerDrawing layer = drawing.layer;
    layer.palette = m_robeLayer.spr->GetPalette().data();
    for (const CSprClip& clip : m_robeLayer.act->GetMotion(m_curAction, m_curMotion).clips) {
        const SprImage* image = m_robeLayer.spr->GetImage(clip.imageKind, clip.imageIndex);
        if (image == nullptr ||
            !RenderLayer(drawing.place, {.clip = &clip, .image = image, .depthIndex = depthIndex},
                         layer.quad))
            continue;
        // A raised robe moves nearer by 0.0000065 and one that lies back moves away by as much; if
        // both hold, they cancel out and the depth stays.
        MoveNearer(layer.quad, (isRaised ? kStep : 0) - (liesBack ? kStep : 0));
        layer.clip = &clip;
        layer.flags = kLayerFlags;
        if (layer.sortKey == 0) layer.sortKey = drawing.layer.sortKey = layer.quad.rhwTop;
        RenderLayerClip(layer, kLayerBody, drawing.place);
        RenderSprClip(layer.quad, layer.palette, layer.flags, layer.sortKey);
        RenderFlashPasses(layer);
    }
}

// ---- Others than eight layers

// All clips of the body's sprite: that of another job, or the one sprite of special accounts.
void CPc::RenderSpriteJob(PcDrawing& drawing) {
    const PcLayer& sprite = m_layers[kLayerBody];
    if (!sprite.IsThere()) return;
    const bool isOtherJob = GetSpriteJob() > 0;
    const int count = sprite.act->GetMotionCount(m_curAction);
    // Holds the last picture of the action: with 5 pictures, number 4. This changes m_curMotion
    // itself, not just the picture drawn here.
    if (isOtherJob && (m_state == kStateDead || m_stateLocked)) m_curMotion = count - 1;
    if (m_curMotion >= count) return;
    LayerDrawing& layer = drawing.layer;
    layer.palette = isOtherJob ? sprite.spr->GetPalette().data() : GetBodyPalette(*sprite.spr);
    for (const CSprClip& clip : sprite.act->GetMotion(m_curAction, m_curMotion).clips) {
        const SprImage* image = sprite.spr->GetImage(clip.imageKind, clip.imageIndex);
        if (image == nullptr || !RenderLayer(drawing.place, {.clip = &clip, .image = image}, layer.quad))
            continue;
        ++drawing.drawn;
        // A quarter of the clip's height on the screen: 120 pixels give 30.
        if (isOtherJob) KeepSpriteJobHeight(static_cast<int>((layer.quad.bottom - layer.quad.top) / 4));
        if (m_collectPickBox) ExtendPickRect(drawing.rect, layer.quad);
        layer.clip = &clip;
        layer.flags = kLayerFlags;
        if (layer.sortKey == 0) layer.sortKey = layer.quad.rhwTop;
        // The extra passes are for another job's sprite; the sprite of a special account is drawn
        // plainly, with the body's palette.
        if (isOtherJob) RenderLayerClip(layer, kLayerBody, drawing.place);
        RenderSprClip(layer.quad, layer.palette, layer.flags, layer.sortKey);
        if (isOtherJob) RenderFlashPasses(layer);
    }
}

void CPc::RenderBodyOnly(const Matrix& view) {
    PcDrawing drawing;
    BeginDrawing(view, drawing);
    // Needs the same frame of BeginDrawing and EndDrawing as RenderLayers, since they set the
    // place and the pick box, but asks no scripts and draws no robe.
    RenderSpriteJob(drawing);
    EndDrawing(drawing);
}
