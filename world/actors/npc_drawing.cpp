// Draws NPCs, monsters and companions.
#include "session/options.h"
#include "session/session.h"
#include "world/actors/npc.h"
#include "world/actors/npc_jobs.h"

void CNpc::Render(const Matrix& view) {
    constexpr float kPortalSize = 50;
    const int job = GetJob();
    if (job == kPortalJob) {
        if (!m_bodyVisible) {
            UpdateScreenPos(view);
            return;
        }
        UpdatePickArea(view, kPortalSize, kPortalSize, kPortalSize);
        // The big shadow marks the place of the portal when effects are switched off.
        if (!g_session.m_options.isEffectOn) RenderShadow(view, m_zoom * 3);
    } else if (job == kAreaJob) {
        // `m_xSize` counts to each side, so the area is twice as wide. It ends at the feet.
        UpdatePickArea(view, static_cast<float>(m_xSize), static_cast<float>(m_ySize), 0);
    } else if (HasNoSprite(job)) {
        UpdateScreenPos(view);
    } else {
        RenderCreature(view);
    }
}

// Draws nothing, but makes an area around the actor's feet clickable. `side`, `up` and `down` are the
// distances from the feet to its edges.
void CNpc::UpdatePickArea(const Matrix& view, float side, float up, float down) {
    const BodyPlace place = ProjectBody(view);
    // The scale turns the sizes into pixels, so the area shrinks with the distance like a sprite.
    const float x = m_screenScale * g_renderer->GetXScale(), y = m_screenScale * g_renderer->GetYScale();
    UpdateBoundingBox({place.x - side * x, place.y - up * y, place.x + side * x, place.y + down * y}, place);
}

void CNpc::RenderCreature(const Matrix& view) {
    const bool isMonster = IsMonsterJob(GetJob());
    if (IsShownAsSilhouette()) {
        // Keeps the alpha but makes the colour black, for this drawing only.
        const std::uint32_t color = std::exchange(m_color, m_color & 0xff000000);
        RenderBody(view, isMonster);
        m_color = color;
        return;
    }
    // An actor that is partly transparent, for example while it fades, has no shadow.
    if (m_visible && m_color >> 24 == 0xff) RenderShadow(view, m_zoom);
    // A hidden actor still needs its current position on the screen.
    if (!m_visible || !m_bodyVisible)
        UpdateScreenPos(view);
    else if (m_mercenary != nullptr)
        RenderMercenary(view);
    else
        RenderBody(view, isMonster);
}
