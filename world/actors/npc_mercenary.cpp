// Draws mercenaries. Like players' characters they consist of layers: a body, a head with headgear, and a
// weapon.
#include <algorithm>
#include <string>

#include "core/spr_res.h"
#include "render/draw2d.h"
#include "session/character/jobs.h"
#include "world/actors/attach_points.h"
#include "world/actors/corpse.h"
#include "world/actors/mercenary_layers.h"
#include "world/actors/npc.h"
#include "world/actors/tables/mercenary_headgear.h"
#include "world/map/world.h"
#include "world/objects/layer_passes.h"

void CNpc::DressMercenary(int job) {
    m_mercenary = std::make_unique<MercenaryLayers>();
    // Gives heads from 1 to 23: a remainder of 0 selects the first, 22 the last.
    const std::string number = std::to_string(job % 23 + 1);
    m_mercenary->head.Load(job < kFirstSpearMercenary ? "인간족\\머리통\\여\\" + number + "_여"
                                                      : "인간족\\머리통\\남\\" + number + "_남");
    // The jobs are ordered by weapon: bows, then spears, then swords. The limits must be tested in
    // this order. Archers have no trail.
    const std::string weapon = job < kFirstSpearMercenary   ? "인간족\\용병\\활용병_활"
                               : job < kFirstSwordMercenary ? "인간족\\용병\\창용병_창"
                                                            : "인간족\\용병\\검용병_검";
    m_mercenary->weapon.Load(weapon);
    if (job >= kFirstSpearMercenary) m_mercenary->trail.Load(weapon + "_검광");
    const auto worn = std::ranges::find(kMercenaryHeadgear, job, &MercenaryHeadgear::job);
    // A job without a row in the table gets no headgear, and a null file leaves its slot empty.
    for (std::size_t i = 0; i < m_mercenary->gear.size() && worn != std::end(kMercenaryHeadgear); ++i) {
        if (const char* file = worn->files[i]) m_mercenary->gear[i].Load("악세사리\\" + std::string(file));
    }
}

namespace {

// Draws the layers of one mercenary, from the lowest to the highest.
class MercenaryDrawing {
public:
    // The place is projected once and shared by all layers, so they can't drift apart. Call `Draw`
    // for each layer, and then `End` once.
    MercenaryDrawing(CRenderObject& object, const Matrix& view)
        : m_object(object), m_place(object.ProjectBody(view)) {}

    // `nearer` is how much nearer to the camera the layer lies, as a difference of 1 / w (w is the distance
    // from the camera).
    void Draw(const CMotion& motion, const CSprRes& spr, const std::uint32_t* palette, LayerShift shift,
              bool hasAura, float nearer = 0) {
        m_layer.palette = palette;
        for (const CSprClip& clip : motion.clips) {
            const SprImage* image = spr.GetImage(clip.imageKind, clip.imageIndex);
            const SpriteLayer layer{.clip = &clip,
                                    .image = image,
                                    .flatIndex = m_drawn,
                                    .depthIndex = m_drawn,
                                    .xOffset = shift.x,
                                    .yOffset = shift.y};
            // Clips that can't be drawn are skipped before the counter moves, so the indices of
            // the drawn ones have no gaps. They continue across calls of `Draw`.
            if (image == nullptr || !m_object.RenderLayer(m_place, layer, m_layer.quad)) continue;
            ++m_drawn;
            MoveNearer(m_layer.quad, nearer);
            CRenderObject::ExtendPickRect(m_rect, m_layer.quad);
            // All layers have the same sort key, so they are drawn in the order of the calls.
            if (m_layer.sortKey == 0) m_layer.sortKey = m_layer.quad.rhwTop;
            // The aura comes before its clip, so the clip covers it.
            if (hasAura && (m_object.m_visualFlags & kVisualAura) != 0) m_object.RenderAura(m_layer);
            // Only opaque clips write depth. A translucent one would otherwise hide what is drawn
            // behind it later.
            const bool isSolid = m_layer.quad.color >> 24 == 0xff;
            CRenderObject::RenderSprClip(m_layer.quad, palette,
                                         kRenderBlended | (isSolid ? kRenderWriteDepth : 0), m_layer.sortKey);
        }
    }

    void End() {
        // Without a drawn clip `m_rect` still has its start values, which aren't a real area, so
        // only the position is updated.
        if (m_drawn > 0)
            m_object.UpdateBoundingBox(m_rect, m_place);
        else
            m_object.SetScreenPos(m_place.x, m_place.y);
        m_object.m_drawn = true;
    }

private:
    CRenderObject& m_object;
    BodyPlace m_place;
    LayerDrawing m_layer;
    // Starts inside out, so that the first clip replaces all edges.
    ScreenRect m_rect{1e6f, 1e6f, 0, 0};
    int m_drawn = 0;
};

// Draws living mercenaries and corpses alike. The order is body, head, weapon, trail, headgear.
// The head is placed on the body and the headgear on the head, so each needs the motion of the
// layer before it.
void RenderLayeredBody(CRenderObject& object, const MercenaryLayers& layers, const Matrix& view) {
    constexpr int kWalk = 8;
    constexpr float kGearNearer = 0.0001f, kNextNearer = 0.00004f;  // Differences of 1 / w.
    MercenaryDrawing drawing(object, view);
    const CActRes* bodyAct = object.GetActRes();
    const CSprRes* bodySpr = object.GetSprRes();
    // While the mercenary stands, only the weapon is animated.
    const int bodyMotion = object.m_curAction < kWalk ? 0 : object.m_curMotion;

    const CMotion* body = bodyAct != nullptr ? &bodyAct->GetMotion(object.m_curAction, bodyMotion) : nullptr;
    if (body != nullptr && bodySpr != nullptr)
        drawing.Draw(*body, *bodySpr, object.GetBodyPalette(*bodySpr), {}, true);

    LayerShift headShift;
    const CMotion* head =
        layers.head.IsLoaded() ? &layers.head.act->GetMotion(object.m_curAction, bodyMotion) : nullptr;
    if (head != nullptr) {
        if (body != nullptr) FindAttachShift(*body, *head, headShift);
        drawing.Draw(*head, *layers.head.spr, layers.head.spr->GetPalette().data(), headShift, true);
    }
    // Weapon and trail use the running frame, even while the body stands on frame 0. They need no
    // shift.
    for (const PcLayer* held : {&layers.weapon, &layers.trail}) {
        if (held->IsLoaded())
            drawing.Draw(held->act->GetMotion(object.m_curAction, object.m_curMotion), *held->spr,
                         held->spr->GetPalette().data(), {}, false);
    }
    LayerShift gearShift;
    float nearer = kGearNearer;
    for (const PcLayer& gear : layers.gear) {
        if (gear.IsLoaded()) {
            const CMotion& motion = gear.act->GetMotion(object.m_curAction, bodyMotion);
            if (head != nullptr) FindAttachShift(*head, motion, gearShift);
            // The two shifts add up: a head at (2, -30) and headgear at (1, -5) from it give (3,
            // -35).
            drawing.Draw(motion, *gear.spr, gear.spr->GetPalette().data(),
                         {headShift.x + gearShift.x, headShift.y + gearShift.y}, false, nearer);
        }
        // Also counts empty slots, so each slot keeps its own depth: 0.0001, 0.00014, 0.00018 and
        // 0.00022.
        nearer += kNextNearer;
    }
    drawing.End();
}

// The corpse of a mercenary. Unlike other corpses, it has a head and other layers.
class MercenaryCorpse : public CCorpse {
public:
    // Takes over the layers, so they live as long as the corpse and no longer depend on the actor.
    MercenaryCorpse(CRenderObject& dead, std::unique_ptr<MercenaryLayers> layers)
        : CCorpse(dead), m_layers(std::move(layers)) {}
    void Render(const Matrix& view) override { RenderLayeredBody(*this, *m_layers, view); }

private:
    std::unique_ptr<MercenaryLayers> m_layers;
};

}  // namespace

// Needs the layers. `RenderCreature` comes here only if they exist.
void CNpc::RenderMercenary(const Matrix& view) { RenderLayeredBody(*this, *m_mercenary, view); }

void CNpc::LeaveCorpse() {
    // The layers move to the corpse and `m_mercenary` becomes null, so from then on
    // `RenderCreature` treats this actor as one without layers.
    if (m_mercenary == nullptr)
        CGameActor::LeaveCorpse();
    else
        GetWorld()->AddObject(std::make_unique<MercenaryCorpse>(*this, std::move(m_mercenary)));
}
