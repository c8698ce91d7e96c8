/*
 * Creates short-lived objects, such as marks, effect launchers, corpses and projectiles, and adds
 * them to the current world. Each is passed to AddObject as a unique_ptr, so the world owns it and
 * callers get at most a plain pointer. GetWorld() is used without a check, so a world must exist
 * before these functions are called.
 */
#include "world/objects/spawn.h"

#include "core/lua_state.h"
#include "session/session.h"
#include "world/actors/corpse.h"
#include "world/actors/msg_effect.h"
#include "world/actors/projectiles.h"
#include "world/actors/tables/mark_sprites.h"
#include "world/map/world.h"
#include "world/objects/dummy_effect_launcher.h"

// --- Marks: small sprites over or beside an actor, such as emotions and carts

namespace {

// Takes file names without extensions and adds them here. The mark joins the world first and is
// then set up through the returned pointer, with Start coming after both names are set.
CMsgEffect* MakeMark(const char* spr, const char* act, MarkKind kind, int action, const Vec3& position,
                     int masterId) {
    CMsgEffect* mark = GetWorld()->AddObject(std::make_unique<CMsgEffect>(masterId, kind));
    mark->SetSprName((spr + std::string(".spr")).c_str());
    mark->SetActName((act + std::string(".act")).c_str());
    mark->Start(position, action);
    return mark;
}

}  // namespace

CMsgEffect* CreateSpriteEffect(int sprite, const Vec3& position, int masterId) {
    const bool isKnown = sprite >= 0 && sprite < static_cast<int>(std::size(kMarkSprites));
    // An index outside the table, such as -1, falls back to the row for unknown marks instead of
    // reading past the array.
    const MarkSprite& row = kMarkSprites[isKnown ? sprite : kUnknownMarkSprite];
    // A row without an act name uses its spr name for both files.
    return MakeMark(row.spr, row.act != nullptr ? row.act : row.spr, row.kind, row.action, position,
                    masterId);
}

CMsgEffect* CreateEmotion(const Vec3& position, int emotion, int masterId) {
    int action = 0;
    // Passes one integer and receives one. The action starts at 0, which remains if the call
    // writes nothing, and a result of -1 also becomes 0.
    g_session.m_lua->CallLuaFunc("GetEmotionAction", "d>d", emotion, &action);
    if (action == -1) action = 0;
    return MakeMark("이팩트\\emotion", "이팩트\\emotion", kMarkEmotion, action, position, masterId);
}

CMsgEffect* CreateMessageBalloon(const Vec3& position, std::uint32_t color, int masterId) {
    CMsgEffect* mark = MakeMark("이팩트\\msg", "이팩트\\msg", kMarkMissBalloon, 0, position, masterId);
    mark->m_color = color;
    return mark;
}

// --- Effects, corpses and projectiles

void LaunchDummyEffect(const Vec3& position, IdOf<EffectId> effectId, int life, float facing) {
    auto* launcher = GetWorld()->AddObject(std::make_unique<CDummyEffectLauncher>(position, life));
    // Set before the launch, so the direction is already in place when the effect starts.
    launcher->m_rotation = facing;
    launcher->LaunchEffect(effectId);
}

// A life of 0 selects the default of 300 ticks; other values are taken as they are.
CDummyEffectLauncher::CDummyEffectLauncher(const Vec3& position, int life)
    : m_lifeTicks(life != 0 ? life : 300) {
    m_pos = position;
}

void SpawnCorpse(CRenderObject& dead) { GetWorld()->AddObject(std::make_unique<CCorpse>(dead)); }

void SpawnArrowMissile(const Vec3& from, const Vec3& to, float delay) {
    GetWorld()->AddObject(std::make_unique<CArrowEffect>(from, to, delay));
}

void SpawnArrowEffect(const Vec3& from, int targetId, float delay, int job) {
    // A target id of 0 means that there is no target, so no arrow is created.
    if (targetId != 0) GetWorld()->AddObject(std::make_unique<CArrowEffect>(from, targetId, delay, job));
}

void SpawnMandraAttack(int targetId, float delay, int job) {
    GetWorld()->AddObject(std::make_unique<CMandraAttackEffect>(targetId, delay, job));
}
