#include "world/actors/granny_actor.h"

#include "core/emblem_res.h"
#include "platform/clock.h"
#include "render/texture.h"
#include "session/guild/emblem_cache.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "world/actors/npc_jobs.h"
#include "world/objects/spawn.h"
#include "world/view/view.h"
#include "world/weather/weather.h"

C3dGrannyGameActor::C3dGrannyGameActor(const std::string& modelName)
    : m_modelName(modelName), m_figure(modelName) {
    SetSprite(nullptr, nullptr);
}

C3dGrannyGameActor::~C3dGrannyGameActor() = default;

void C3dGrannyGameActor::LoadBodyRes(int job, int sex) {
    constexpr int kHugeJobs[] = {1181, 1284};
    constexpr float kHugeRadius = 30;
    SetJob(job);
    m_sex = sex & 1;
    const bool isHuge = job == kHugeJobs[0] || job == kHugeJobs[1];
    m_modelKind = job == kGuildFlagJob ? kFlagModel : isHuge ? kHugeModel : kPlainModel;
    C3dGrannyModelRes* model = m_figure.GetModel();
    if (isHuge && model != nullptr) model->m_radiusA = model->m_radiusB = kHugeRadius;
}

// ---- Animation

void C3dGrannyGameActor::SetAction(int action, MotionType motionType) {
    constexpr struct {
        int action, motion;
    } kMotions[] = {
        {8, kGrannyMove}, {48, kGrannyDamage}, {64, kGrannyDead}, {80, kGrannyAttack}, {88, kGrannyAttack}};
    int motion = kGrannyStand;
    for (const auto& row : kMotions)
        if (row.action == action) motion = row.motion;
    const float factor = std::exchange(m_attackMotionFactor, 1.0f);
    m_figure.Play(motion, motionType == kMotionOnce ? 1 : 0,
                  motion == kGrannyAttack && factor > 0 ? 1 / factor : 1);
    m_baseAction = m_curAction = action;
    m_motionType = motionType;
    m_motionFinished = false;
    m_attackFrame = -1;
    m_keepFacing = false;
    StopSpecialMotion();
}

// The animation of a dead actor counts as finished at once, because the corpse shows the fall.
void C3dGrannyGameActor::ProcessMotion() {
    StopSpecialMotion();  // The model has no animations for special motions, so they end at once.
    m_figure.Advance();
    if (m_motionType == kMotionOnce) m_motionFinished = m_state == kStateDead || m_figure.HasEnded();
}

void C3dGrannyGameActor::LeaveCorpse() { SpawnGrannyCorpse(m_pos, m_displayRotation, m_modelName.c_str()); }

bool C3dGrannyGameActor::OnProcess() {
    FadeToStatusColor();
    ProcessEffectTimers();
    ProcessCombatLog();
    Windows().Process();
    if (!ProcessState()) return false;
    TurnSlowly();
    return true;
}

// Turns by six degrees per tick, in the shorter direction.
void C3dGrannyGameActor::TurnSlowly() {
    constexpr int kStep = 6, kNear = 12;
    const float wanted = WrapAngle(180 - m_rotation);
    if (std::exchange(m_firstTick, false)) m_displayRotation = wanted;
    const int ahead = static_cast<int>(WrapAngle(m_displayRotation - wanted));
    if (ahead > kNear && ahead < 360 - kNear)
        m_displayRotation = WrapAngle(m_displayRotation + static_cast<float>(ahead >= 180 ? kStep : -kStep));
}

// ---- Drawing

Matrix MakeGrannyModelMatrix(const std::string& modelName, float rotation, const Vec3& position) {
    const bool liesOnItsBack = modelName.find("90") != std::string::npos;
    Matrix model;
    model.MakeRotateX(liesOnItsBack ? kPi / 2 : kPi);
    model.RotateY((rotation + 180) * kPi / 180);
    model.Translate(position);
    return model;
}

void C3dGrannyGameActor::Render(const Matrix& view) {
    constexpr float kShift = -2;
    constexpr int kBurningJob = 1181, kFireMesh = 28, kFireVertex = 64;
    if (!m_visible) return UpdateScreenPos(view);
    m_figure.Advance();
    const Vec3 shift = m_modelKind == kFlagModel ? Vec3{} : Vec3{kShift, 0, kShift};
    const Vec3 place = GetInterpolatedPos();
    GrannyLook look;
    look.model = MakeGrannyModelMatrix(m_modelName, m_displayRotation, place + shift);
    look.alpha = static_cast<int>(m_color >> 24);
    SetLighting(look);
    if (m_modelKind == kFlagModel) ShowEmblem(look);
    if (m_bodyVisible) m_figure.Render(view, look);
    Vec3 fire;
    if (GetJob() == kBurningJob && !HasEffect(kSmokePuffEffect) &&
        m_figure.FindVertexPosition(kFireMesh, kFireVertex, look.model, fire))
        LaunchEffect(kSmokePuffEffect, fire - place);
    UpdatePickBox(view, look.model);
}

void C3dGrannyGameActor::SetLighting(GrannyLook& look) const {
    constexpr int kFlagShade = 155;
    const CView* camera = GetView();
    if (m_modelKind != kFlagModel || camera == nullptr) {
        look.light = CWeather::GetLightDir();
        return;
    }
    // The light comes from the camera, so that flags are readable from all sides.
    look.light = camera->m_eye - camera->m_at;
    look.shade = kFlagShade;
}

// Puts the guild's emblem on the cloth of the flag, as soon as the server has sent it.
void C3dGrannyGameActor::ShowEmblem(GrannyLook& look) {
    constexpr int kCloth = 1;
    // How long to wait before looking for the emblem's file again, in milliseconds.
    constexpr std::uint32_t kLookInterval = 1000;
    const std::uint32_t now = timeGetTime();
    if (std::exchange(m_shownGuild, m_guildId) != m_guildId) {
        m_emblemTexture.reset();
        m_shownVersion = -1;
        m_lastLook = 0;
    }
    if (m_shownVersion != m_emblemVersion && (m_lastLook == 0 || now - m_lastLook >= kLookInterval)) {
        m_lastLook = now;
        const std::string file = GetEmblemFileName(m_guildId, m_emblemVersion);
        if (CBitmapRes* picture = GetEmblemPicture(file.c_str())) {
            // `CreateTexture` keeps the size of the emblem, even if the player has chosen a low texture
            // detail. Emblems are small anyway.
            const int width = picture->GetWidth(), height = picture->GetHeight();
            m_emblemTexture = g_texMgr.CreateTexture(width, height, CTexture::k1555);
            if (m_emblemTexture != nullptr)
                m_emblemTexture->Update(0, 0, width, height, picture->m_pixels.data());
            m_shownVersion = m_emblemVersion;
        }
    }
    if (m_emblemTexture == nullptr) return;  // The cloth stays plain until the emblem has arrived.
    look.ownMesh = kCloth;
    look.ownTexture = m_emblemTexture.get();
}

void C3dGrannyGameActor::UpdatePickBox(const Matrix& view, const Matrix& model) {
    // The height of the body's centre above the feet, as a factor of the model's radius.
    constexpr float kHalf = 0.7f;
    const BodyPlace place = ProjectBody(view);
    const CView* camera = GetView();
    const C3dGrannyModelRes* shape = m_figure.GetModel();
    GrannyScreenRect rect;
    // The rectangle surrounds the centre of the body, not the feet.
    Matrix middle = model;
    if (shape != nullptr) middle.Translate({0, -kHalf * shape->m_radiusB, 0});
    if (shape != nullptr && camera != nullptr && place.viewPos.z > 0 &&
        shape->GetScreenRect(rect, view, middle, camera->m_eye, g_renderer->GetProjection()))
        UpdateBoundingBox({rect.left, rect.top, rect.right, rect.bottom}, place);
    else
        SetScreenPos(place.x, place.y);
}
