// Draws a character layer by layer: body, head, headgear, weapon, shield and robe.
#include <algorithm>
#include <array>

#include "core/act_res.h"
#include "core/imf_res.h"
#include "core/lua_state.h"
#include "core/palette_res.h"
#include "core/spr_res.h"
#include "render/draw2d.h"
#include "render/texts/korean_service.h"
#include "session/character/job_kind.h"
#include "session/character/job_rules.h"
#include "session/session.h"
#include "session/synced_frames.h"
#include "world/actors/actions.h"
#include "world/actors/attach_points.h"
#include "world/actors/pc.h"
#include "world/objects/layer_passes.h"
#include "world/view/sprite_depth.h"

// What the layers share while one character is drawn.
struct PcDrawing {
    BodyPlace place;
    ScreenRect rect;  // Where the cursor finds the character.
    // The sort key of the first layer. The keys of the other layers are calculated from it.
    float sortKey = 0;
    int drawn = 0;         // The number of layers that were drawn so far.
    LayerShift headShift;  // How far the head is moved. Its headgear moves with it.
    bool isWeaponGlowing = false;
};

// One image of a character.
struct PcClip {
    const CSprClip* clip = nullptr;
    const CSprRes* spr = nullptr;
    const std::uint32_t* palette = nullptr;
    int layer = kLayerBody;  // The image gets the visual effects of this layer.
    int flatIndex = 0, depthIndex = 0;
    LayerShift shift{};
    // How much nearer to the camera than the character's position the image is drawn. This is added to
    // `rhw` (1 / w, where w is the distance from the camera).
    float nearer = 0;
    bool countsForPicking = true;  // False for robes, which don't extend `PcDrawing::rect`.
};

namespace {

constexpr int kFirstReadyAction = kPersonIsReady, kLastReadyAction = 39, kFirstStrikeAction = kPersonStrikes,
              kLastStrikeAction = 95;

bool IsHeadGear(int layer) { return layer >= kLayerAccessory1 && layer <= kLayerAccessory3; }

// Returns the layers in the order in which they are drawn, beginning with the one at the back. The shield
// comes first if the character is seen from behind, and last otherwise. `order` tells for each frame of the
// animation whether the head is drawn before the body.
std::array<int, kPcLayers> GetLayersFromBack(const CImfRes* order, int direction, int action, int motion) {
    const auto priority = [&](int place) {
        const int layer = order != nullptr ? order->GetLayerByPriority(place, action, motion) : -1;
        return layer >= 0 && layer < kPcLayers ? layer : static_cast<int>(kLayerBody);
    };
    const bool isSeenFromBehind = direction >= 2 && direction <= 5;
    const bool headFirst = priority(1) == kLayerHead;
    // If the head is drawn before the body, so is the middle headgear.
    std::array<int, 5> people = headFirst ? std::array<int, 5>{kLayerHead, kLayerAccessory3, kLayerBody,
                                                               kLayerAccessory2, kLayerAccessory1}
                                          : std::array<int, 5>{kLayerBody, kLayerHead, kLayerAccessory3,
                                                               kLayerAccessory2, kLayerAccessory1};
    std::array<int, kPcLayers> layers{};
    auto next = layers.begin();
    if (isSeenFromBehind) *next++ = kLayerShield;
    next = std::ranges::copy(people, next).out;
    *next++ = kLayerWeapon;
    *next++ = kLayerTrail;
    if (!isSeenFromBehind) *next = kLayerShield;
    return layers;
}

}  // namespace

// ---- Silhouette, shadow and layers

void CPc::Render(const Matrix& view) {
    if (IsShownAsSilhouette()) {
        const std::uint32_t color = std::exchange(m_color, m_color & 0xff000000);
        RenderLayers(view);
        m_color = color;
        return;
    }
    RenderCharacter(view);
}

void CPc::RenderCharacter(const Matrix& view) {
    if (m_visible) {
        const bool lies = m_state == kStateDead || m_state == kStateSit;
        if (!lies || (m_state == kStateSit && FloatsInTheAir(GetJob()))) RenderShadow(view, m_zoom);
    }
    if (!m_visible || !m_bodyVisible)
        UpdateScreenPos(view);
    else if (IsSpecialIdKorea(static_cast<std::uint32_t>(m_gid)))
        RenderBodyOnly(view);
    else
        RenderLayers(view);
}

// ---- Drawing all layers

void CPc::BeginDrawing(const Matrix& view, PcDrawing& drawing) {
    drawing.place = ProjectBody(view);
    ApplyShrinkGrow(drawing.place.scale);
    drawing.place.scale *= GetBodyScale(GetJob());
    drawing.rect = {static_cast<float>(g_renderer->GetWidth()), static_cast<float>(g_renderer->GetHeight()),
                    0, 0};
    m_drawn = true;
}

void CPc::EndDrawing(PcDrawing& drawing) {
    if (drawing.drawn > 0 && drawing.rect.left <= drawing.rect.right)
        UpdateBoundingBox(drawing.rect, drawing.place);
    else
        SetScreenPos(drawing.place.x, drawing.place.y);
}

void CPc::RenderLayers(const Matrix& view, bool isWeaponGlowing) {
    PcDrawing drawing;
    drawing.isWeaponGlowing = isWeaponGlowing;
    BeginDrawing(view, drawing);
    if (GetSpriteJob() > 0) {
        RenderSpriteJob(drawing);
    } else {
        UpdateScriptedPose();
        RenderRobe(false, drawing);
        const auto layers =
            GetLayersFromBack(m_layerOrder, m_curAction - m_baseAction, m_curAction, m_curMotion);
        for (int i = 0; i < kPcLayers; ++i) RenderOneLayer(layers[i], kPcLayers - 1 - i, drawing);
    }
    EndDrawing(drawing);
}

// Weapons and shields are only drawn while the character fights, and never while it rides or wears a costume.
bool CPc::IsHiddenWeaponLayer(int layer) const {
    if (layer < kLayerWeapon) return false;
    const bool isReady = (m_curAction >= kFirstReadyAction && m_curAction <= kLastReadyAction) ||
                         (m_curAction >= kFirstStrikeAction && m_curAction <= kLastStrikeAction);
    return !isReady || m_transformed || (m_option & kOptionCostumes) != 0;
}

// Returns the action from which the head is drawn, or -1 for the current one. Characters that fight by kicks
// turn their heads during some kicks and jumps.
int CPc::GetTurnedHeadAction() const {
    constexpr struct {
        int women4, women5, men3, men4;
    } kTurns[] = {{6, 5, 6, 5}, {6, 7, 6, 7}, {2, 1, 2, 1}, {2, 3, 2, 3}};
    constexpr int kKicks = kPersonStrikesAlternate, kJumps = kPersonCasts, kJumpTurns[] = {0, 6, 4, 2};
    const int job = GetJob();
    if (m_curAction < kKicks || !FightsByKicks(job)) return -1;
    if (m_curAction >= kJumps)
        return m_curMotion == 1 ? kJumpTurns[std::min((m_curAction - kJumps) / 2, 3)] : -1;
    const auto& turn = kTurns[(m_curAction - kKicks) / 2];
    if (m_sex == 0) return m_curMotion == 4 ? turn.women4 : m_curMotion == 5 ? turn.women5 : -1;
    return m_curMotion == 3 ? turn.men3 : m_curMotion == 4 ? turn.men4 : -1;
}

const CMotion* CPc::GetLayerMotion(int layer, const CActRes& act) const {
    const int count = act.GetMotionCount(m_curAction);
    if (m_curMotion >= count) return nullptr;
    if (IsHeadGear(layer) && m_layers[kLayerHead].act != nullptr) {
        // Headgear may have several frames for each frame of the head. The first of them is drawn.
        const int headCount = m_layers[kLayerHead].act->GetMotionCount(m_curAction);
        if (count > headCount && count % headCount == 0)
            return &act.GetMotion(m_curAction, m_curMotion * (count / headCount));
    }
    if (layer == kLayerHead || IsHeadGear(layer)) {
        if (const int turn = GetTurnedHeadAction(); turn >= 0) return &act.GetMotion(turn, 0);
    }
    return &act.GetMotion(m_curAction, m_curMotion);
}

const std::uint32_t* CPc::GetLayerPalette(int layer, const CSprRes& spr) const {
    if (layer == kLayerBody) return GetBodyPalette(spr);
    const bool isOwnHead = layer == kLayerHead && (m_option & kOptionOrcHead) == 0;
    return (isOwnHead && m_headColors != nullptr ? m_headColors->GetPalette() : spr.GetPalette()).data();
}

// Returns the value of `PcClip::nearer` for the images of a layer. This doesn't include the small step
// (`g_layerDepthStep`) by which each layer lies nearer than the one drawn before it.
float CPc::GetLayerDepth(int layer) const {
    if (m_transformed && layer != kLayerWeapon && !IsHeadGear(layer)) {
        const auto& depth = layer == kLayerHead ? m_scriptedPose.headDepth : m_scriptedPose.bodyDepth;
        if (depth) return -*depth;
    }
    switch (layer) {
        case kLayerHead: return 0.000025f;
        case kLayerAccessory1: return 0.000027f;
        case kLayerAccessory2: return 0.00004f;
        case kLayerAccessory3: return 0.00003f;
        case kLayerWeapon: return 0.00006f;
        default: return 0;
    }
}

// ---- Single layers

bool CPc::DrawClip(const PcClip& clip, PcDrawing& drawing) {
    const SprImage* image = clip.spr->GetImage(clip.clip->imageKind, clip.clip->imageIndex);
    LayerDrawing layer;
    if (image == nullptr || !RenderLayer(drawing.place,
                                         {.clip = clip.clip,
                                          .image = image,
                                          .flatIndex = clip.flatIndex,
                                          .depthIndex = clip.depthIndex,
                                          .xOffset = clip.shift.x,
                                          .yOffset = clip.shift.y},
                                         layer.quad))
        return false;
    MoveNearer(layer.quad, clip.nearer);
    if (m_collectPickBox && clip.countsForPicking && clip.layer <= kLayerHead)
        ExtendPickRect(drawing.rect, layer.quad);
    // The layers of a solid character are sorted from the farthest to the nearest. Otherwise the translucent
    // edges of a near layer would hide the layers behind it.
    //
    // The layers of a translucent character are drawn in the order of the calls. So the upper headgear is
    // drawn before the lower headgear and hides it. Otherwise the lower headgear would shine through.
    const bool isSolid = layer.quad.color >> 24 == 0xff;
    const float nearer = isSolid ? clip.nearer + static_cast<float>(clip.depthIndex) * g_layerDepthStep : 0;
    if (drawing.sortKey == 0) drawing.sortKey = layer.quad.rhwTop - nearer;
    layer.clip = clip.clip;
    layer.palette = clip.palette;
    layer.flags = kRenderBlended | kRenderWriteDepth;
    layer.sortKey = drawing.sortKey + nearer;
    RenderLayerClip(layer, clip.layer, drawing.place);
    if (clip.layer == kLayerWeapon && drawing.isWeaponGlowing) layer.flags = kAdditive;
    RenderSprClip(layer.quad, layer.palette, layer.flags, layer.sortKey);
    RenderFlashPasses(layer);
    return true;
}

void CPc::RenderOneLayer(int index, int place, PcDrawing& drawing) {
    const PcLayer& sprite = GetLayerToDraw(index);
    if (!sprite.IsLoaded() || IsHiddenWeaponLayer(index)) return;
    const CMotion* motion = GetLayerMotion(index, *sprite.act);
    if (motion == nullptr) return;
    PcClip clip;
    clip.clip = &motion->GetClip(index == kLayerHead ? 1 : 0);
    if (index == kLayerBody && m_transformed) clip.shift = m_scriptedPose.body;
    if (index == kLayerHead) clip.shift = drawing.headShift = GetHeadShift(*motion);
    if (IsHeadGear(index)) clip.shift = GetHeadGearShift(*sprite.act, *motion, drawing.headShift, clip.clip);
    clip.spr = sprite.spr;
    clip.palette = GetLayerPalette(index, *sprite.spr);
    clip.layer = index;
    clip.flatIndex = place;
    clip.depthIndex = drawing.drawn;
    clip.nearer = GetLayerDepth(index);
    if (!DrawClip(clip, drawing)) return;
    ++drawing.drawn;
    if (index == kLayerBody) RenderRobe(true, drawing);
}

const PcLayer& CPc::GetLayerToDraw(int index) {
    if (index != kLayerHead || (m_option & kOptionOrcHead) == 0) return m_layers[index];
    if (!m_orcHead) m_orcHead.emplace().Load("이팩트\\orcface");
    return *m_orcHead;
}

// Returns by how much the head must be moved to sit on the neck.
LayerShift CPc::GetHeadShift(const CMotion& head) const {
    LayerShift shift;
    if (const CActRes* body = m_layers[kLayerBody].act)
        FindAttachShift(body->GetMotion(m_curAction, m_curMotion), head, shift);
    if (!m_transformed) return shift;
    return {shift.x + m_scriptedPose.body.x + m_scriptedPose.head.x,
            shift.y + m_scriptedPose.body.y + m_scriptedPose.head.y};
}

// Returns by how much the headgear must be moved to sit on the head. Animated headgear goes on moving while
// the head stands still, so the two can show different frames. Then this function sets `clip` to the image
// that the caller has to draw for the headgear.
LayerShift CPc::GetHeadGearShift(const CActRes& act, const CMotion& motion, const LayerShift& headShift,
                                 const CSprClip*& clip) const {
    LayerShift shift;
    if (const CActRes* head = m_layers[kLayerHead].act) {
        int frame = m_curMotion;
        const CMotion* synced =
            GetSyncedActFrame(head, &act, m_curAction, m_curMotion, m_motionStartTime, frame);
        if (synced != nullptr && frame != m_curMotion) clip = &synced->GetClip(0);
        const int turn = GetTurnedHeadAction();
        FindAttachShift(turn >= 0 ? head->GetMotion(turn, 0) : head->GetMotion(m_curAction, m_curMotion),
                        motion, shift);
    }
    return {shift.x + headShift.x, shift.y + headShift.y};
}

// ---- Lua scripts

void CPc::UpdateScriptedPose() {
    ScriptedPose& pose = m_scriptedPose;
    const bool hasRobe = m_robeLayer.IsLoaded();
    if (!hasRobe && !m_transformed) return;
    const ScriptedPose::Picture picture{m_job, m_curAction, m_curMotion, m_robe, m_transformed};
    if (pose.picture == picture) return;
    pose = {};
    pose.picture = picture;
    CLuaState& lua = *g_session.m_lua;
    if (hasRobe)
        lua.CallLuaFunc("DrawOnTop", "ddddd>b", m_robe, m_sex, m_job, m_curAction, m_curMotion,
                        &pose.isRobeOnTop);
    if (!m_transformed) return;
    const auto askShift = [&](const char* function, LayerShift& shift) {
        int x = 0, y = 0;
        lua.CallLuaFunc(function, "ddd>dd", m_job, m_curAction, m_curMotion, &x, &y);
        shift = {static_cast<float>(x), static_cast<float>(y)};
    };
    askShift("GetBodySprEditInfo", pose.body);
    if (m_sex == 0) askShift("GetHeadSprEditInfo", pose.head);
    const auto askDepth = [&](const char* function, std::optional<float>& depth) {
        double value = 0;
        if (lua.CallLuaFunc(function, "ddd>l", m_job, m_curAction, m_curMotion, &value))
            depth = static_cast<float>(value);
    };
    askDepth("GetBodyOow", pose.bodyDepth);
    askDepth("GetHeadOow", pose.headDepth);
}

// ---- The robe

void CPc::RenderRobe(bool isInFront, PcDrawing& drawing) {
    constexpr int kAfterDead = 72, kRaisedFirst = 58, kRaisedLast = 61;
    // How much a robe is moved towards the camera or away from it. See `PcClip::nearer`.
    constexpr float kStep = 0.0000065f;
    constexpr float kSteep = -40;
    if (!m_robeLayer.IsLoaded() || (m_curAction >= kPersonIsDead && m_curAction < kAfterDead)) return;
    // This function is called twice: before the body is drawn, for a robe behind it, and afterwards, for a
    // robe in front of it. Only one of the calls draws the robe, but both take a depth index. So the depth of
    // the other layers doesn't depend on where the robe is.
    const int depthIndex = drawing.drawn++;
    if (m_scriptedPose.isRobeOnTop != isInFront) return;
    const CView* view = GetView();
    const bool liesBack = !isInFront && (view == nullptr || view->m_latitude >= kSteep);
    const bool isRaised = m_curAction >= kRaisedFirst && m_curAction <= kRaisedLast;
    PcClip drawn{.spr = m_robeLayer.spr, .palette = m_robeLayer.spr->GetPalette().data()};
    drawn.depthIndex = depthIndex;
    drawn.countsForPicking = false;
    drawn.nearer = (isRaised ? kStep : 0) - (liesBack ? kStep : 0);
    for (const CSprClip& clip : m_robeLayer.act->GetMotion(m_curAction, m_curMotion).clips) {
        drawn.clip = &clip;
        DrawClip(drawn, drawing);
    }
}

// ---- Characters with a single sprite

// Draws a character that has only one sprite instead of layers, because it is drawn as another job or belongs
// to an operator (`IsSpecialIdKorea`).
void CPc::RenderSpriteJob(PcDrawing& drawing) {
    const PcLayer& sprite = m_layers[kLayerBody];
    if (!sprite.IsLoaded()) return;
    const bool isOtherJob = GetSpriteJob() > 0;
    if (isOtherJob && (m_state == kStateDead || m_stateLocked))
        m_curMotion = sprite.act->GetMotionCount(m_curAction) - 1;
    PcClip drawn{.spr = sprite.spr};
    drawn.palette = isOtherJob ? sprite.spr->GetPalette().data() : GetBodyPalette(*sprite.spr);
    for (const CSprClip& clip : GetMotionToDraw(*sprite.act).clips) {
        drawn.clip = &clip;
        if (DrawClip(drawn, drawing)) ++drawing.drawn;
    }
    if (!isOtherJob || !m_collectPickBox || drawing.drawn == 0) return;
    const float height = (drawing.rect.bottom - drawing.rect.top) / (m_screenScale * g_renderer->GetYScale());
    KeepSpriteJobHeight(static_cast<int>(height / 4));
}

void CPc::RenderBodyOnly(const Matrix& view) {
    PcDrawing drawing;
    BeginDrawing(view, drawing);
    RenderSpriteJob(drawing);
    EndDrawing(drawing);
}
