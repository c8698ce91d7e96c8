/*
 * Manages the files, colour and position that the drawing and motion code of `CRenderObject`
 * relies on. A sprite is a pair of an image file and an action file. It is set explicitly, or
 * replaced by a default NPC sprite when `GetSprRes` or `GetActRes` first needs it. Screen
 * positions are rounded in `SetScreenPos`, which then informs the derived class. Sounds and the
 * fallback of `GetActorPos` are relative to the player.
 */
#include "world/objects/render_object.h"

#include <cmath>

#include "core/act_res.h"
#include "core/error_msg.h"
#include "core/palette_res.h"
#include "core/res_mgr.h"
#include "core/spr_res.h"
#include "platform/clock.h"
#include "render/sound_mgr.h"
#include "session/character/job_names.h"
#include "world/actors/game_actor.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

std::string GetDefaultSprite() {
    constexpr int kJob = 46;
    return "NPC\\" + GetClassName(kJob);
}

}  // namespace

CRenderObject::CRenderObject() : m_motionStartTime(timeGetTime()) {}

// Defined here because the header only declares the resource classes, while their complete types
// are known in this file.
CRenderObject::~CRenderObject() = default;

// --- Files

void CRenderObject::Sprite::Load(const std::string& name) {
    if (isLoaded) return;
    // Set before the files are requested, so that a missing file isn't requested again on each
    // call.
    isLoaded = true;
    spr = GetResMgr()->Get<CSprRes>((name + ".spr").c_str());
    act = GetResMgr()->Get<CActRes>((name + ".act").c_str());
}

void CRenderObject::LoadSprite(const std::string& name) {
    // `Load` does nothing on a sprite that is already loaded, so the old one has to be reset
    // first.
    m_sprite = {};
    m_sprite.Load(name);
}

void CRenderObject::LoadSpriteOrDefault(const std::string& name) {
    SetSprite(GetResMgr()->GetIfExists<CSprRes>((name + ".spr").c_str()),
              GetResMgr()->GetIfExists<CActRes>((name + ".act").c_str()));
    // If either file is missing, both are replaced, because the actions of one sprite don't fit
    // the images of another.
    if (!m_sprite.spr || !m_sprite.act) LoadSprite(GetDefaultSprite());
}

void CRenderObject::CopySprite(CRenderObject& from) {
    // Makes `from` load its default sprite if it has none yet. Otherwise an empty sprite would be
    // copied.
    from.GetSprRes();
    m_sprite = from.m_sprite;
}

void CRenderObject::SetSprite(CSprRes* spr, CActRes* act) {
    m_sprite.isLoaded = true;
    m_sprite.spr = spr;
    m_sprite.act = act;
}

void CRenderObject::SetSprName(const char* name) {
    // This also turns off the default sprite, so the action file has to be set separately by
    // `SetActName`. Unlike in `LoadSprite`, the name includes the extension.
    m_sprite.isLoaded = true;
    m_sprite.spr = GetResMgr()->Get<CSprRes>(name);
}

void CRenderObject::SetActName(const char* name) {
    m_sprite.isLoaded = true;
    m_sprite.act = GetResMgr()->Get<CActRes>(name);
}

void CRenderObject::SetPaletteName(const std::string& name) {
    if (name == m_paletteName) return;
    m_paletteName = name;
    m_paletteRes = name.empty() ? nullptr : GetResMgr()->GetIfExists<CPaletteRes>(name.c_str());
}

CSprRes* CRenderObject::GetSprRes() {
    if (!m_sprite.isLoaded) m_sprite.Load(GetDefaultSprite());
    return m_sprite.spr;
}

CActRes* CRenderObject::GetActRes() {
    if (!m_sprite.isLoaded) GetSprRes();
    return m_sprite.act;
}

const char* CRenderObject::GetActName() {
    const CActRes* act = GetActRes();
    return act != nullptr ? act->GetName() : nullptr;
}

// --- Colour

void CRenderObject::SetColor(int alpha, int red, int green, int blue) {
    // Ordered from the lowest byte of the ARGB value, so that part `i` starts at bit `i * 8`.
    // Passing 128, -1, -1, -1 changes 0xffffffff to 0x80ffffff.
    const int parts[] = {blue, green, red, alpha};
    for (int i = 0; i < 4; ++i) {
        if (parts[i] == -1) continue;
        m_color &= ~(0xffu << i * 8);
        m_color |= static_cast<std::uint32_t>(parts[i] & 0xff) << i * 8;
    }
}

// --- Position

float CRenderObject::GetDistance(float x, float z) const { return std::hypot(x - m_pos.x, z - m_pos.z); }

float CRenderObject::GetDistance3d(const Vec3& point) const { return (point - m_pos).Length(); }

void CRenderObject::SetRotationToward(float x, float z) {
    // At the object's own position there is no direction, so the old rotation stays.
    if (x != m_pos.x || z != m_pos.z) m_rotation = GetAngle(m_pos.x, m_pos.z, x, z);
}

bool CRenderObject::GetActorPos(int actorId, Vec3& position) const {
    if (const CGameActor* actor = FindActor(actorId)) {
        position = actor->m_pos;
        return true;
    }
    const CPlayer* player = FindPlayer();
    // Mirrors the player's position at this object: with the object at 10 and the player at 4, the
    // result is 16. Without a player, it is the object's own position.
    position = player != nullptr ? m_pos * 2 - player->m_pos : m_pos;
    return false;
}

// Rounds a screen coordinate. Without rounding, what hangs above the player's head would tremble while the
// camera turns. Objects beside the camera are projected far outside the screen or to infinity, so such
// coordinates are replaced.
static int RoundToPixel(float coordinate) {
    constexpr float kFar = 30000;
    // Comparisons with NaN are false, so NaN is replaced, too. Coordinates too far to either side
    // all become -30000, which keeps `lround` within the range of an int.
    return coordinate > -kFar && coordinate < kFar ? static_cast<int>(std::lround(coordinate))
                                                   : static_cast<int>(-kFar);
}

void CRenderObject::SetScreenPos(float x, float y) {
    m_screenX = RoundToPixel(x);
    m_screenY = RoundToPixel(y);
    OnScreenPosChanged();
}

void CRenderObject::UpdateScreenPos(const Matrix& view) {
    float x, y, rhw;
    g_renderer->ProjectPoint(GetInterpolatedPos(), view, x, y, rhw);
    SetScreenPos(x, y);
}

void CRenderObject::PlaySoundHere(const char* wave) const {
    const CPlayer* player = FindPlayer();
    if (player == nullptr) return;
    const HideErrors hide;  // A missing sound must not stop the game with an error message.
    // The height difference is passed as 0, so only the distance on the ground counts.
    PlayWave(wave, m_pos.x - player->m_pos.x, 0, m_pos.z - player->m_pos.z);
}
