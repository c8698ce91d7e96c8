// The data of an actor, grouped by topic. `CGameActor` inherits all these structs. The comment above a struct
// names the files with the functions for it.
#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "world/actors/actor_records.h"
#include "world/actors/actor_states.h"
#include "world/paths/path_info.h"

enum ModelKind : int { kPlainModel = 0, kHugeModel = 1, kFlagModel = 2 };  // `kFlagModel`: a guild's flag.

// Who and what the actor is: actor_identity.cpp
struct ActorIdentity {
    int m_gid = -1;  // The server's id.
    // The actor's job on foot and without a costume. Mounted and costumed characters have other job numbers,
    // which `GetJob` returns.
    int m_job = 0;
    int m_sex = 0;
    int m_head = 0;  // The hair style. `kPetHead` marks a pet.
    ObjectType m_objectType = kTypeNpc;
    int m_level = 0;
    int m_font = 0;  // The font of the actor's chat balloons.
    // For NPCs without a sprite: the size of a clickable area, or the interval and the height of a repeated
    // effect.
    int m_xSize = 0, m_ySize = 0;
    ModelKind m_modelKind = kPlainModel;  // For actors that are drawn from a 3D model.
    int m_spriteJob = -1;                 // The job whose sprite replaces the actor's own, or -1.
    // The greatest height so far of the sprite of `m_spriteJob`, in world units. The images of an animation
    // differ in height. The mark `kSlotSpriteJob` is shown above the tallest image.
    int m_spriteJobHeight = 0;
    int m_performance = 0;  // The trick (1 to 4) that a pet plays when it next stands, or 0.
    int m_petAccessory = 0;
    std::uint32_t m_idleSince = 0;  // When the actor began to stand idle, in milliseconds, or 0.
};
inline constexpr int kPetHead = 100;

// How the actor walks: actor_walk.cpp
struct ActorWalk {
    Cell m_destCell;  // Where the latest walk ends, or where the server has placed the actor.
    // In milliseconds per cell. But for NPCs with `kEffectSourceJob`, this is the id of the effect that they
    // repeat.
    int m_moveSpeed = 0;
    PathInfo m_path;
    std::uint32_t m_pathStartTime = 0;  // When the walk began, in milliseconds of the server's clock.
    int m_pathIndex = -1;               // The index of the current step of the path, or -1.
    // The distance walked so far, in world units. Selects the frame of the animation.
    float m_walkDistance = 0;
    bool m_keepFacing = false;  // Whether the actor neither turns nor moves its legs while it walks.
    bool m_dashing = false;
    bool m_isLate = false;  // The walk was already over when its packet arrived, so the actor catches up.
    std::uint32_t m_lastProcessTime = 0;
    std::uint32_t m_lastServerTick = 0;
};

// Attacks and hits: actor_combat.cpp, actor_hits.cpp, actor_skills.cpp
struct ActorCombat {
    int m_targetId = 0;                 // The id of the actor that this actor attacks or aims at.
    float m_attackFrame = -1;           // The frame of the animation in which the hit lands, or -1.
    std::vector<HitRecord> m_hitQueue;  // Hits that aren't due yet.
    bool m_dieAfterHits = false;
    GroundPoint m_knockDest;  // Where the last hit has knocked the actor.
    // Whether the actor stands in `kStateStance`, ready to strike back. If it attacks now, this is shown as a
    // counter-attack.
    bool m_stanceStarted = false;
    int m_lastPlayerDamage = 0;       // The latest damage that the player has dealt to the actor.
    std::uint32_t m_lastHitTime = 0;  // In milliseconds. The actor flashes when it is hit.
};

// The actor's condition: actor_status.cpp, actor_status_icons.cpp. For the values see `actor_states.h`.
struct ActorStatus {
    BodyState m_bodyState{};
    // Whether the server has sent the body state since the last map change and the last revival. See
    // `CGameActor::GetCurrentBodyState`.
    bool m_isBodyStateCurrent = false;
    std::uint32_t m_option = 0;
    std::uint32_t m_healthState = 0;
    // Whether the actor has `kRidingStatus`: it rides, and is drawn without equipment.
    bool m_transformed = false;
    // Whether the actor plays dead (`kPlaysDeadStatus`). It can't change its state then.
    bool m_stateLocked = false;
    bool m_auraPending = false;  // The aura must be shown as soon as the actor is visible.
    bool m_auraShown = false;
    // The ticks since the fire or the sparks of `kOptionSight` and `kOptionSight2`, which circle the actor,
    // were last started. They are started again when they have ended.
    int m_effectTimer = 3600;
    std::uint32_t m_freezeEndTime = 0;  // When the frozen animation continues, in milliseconds, or 0.
    std::uint32_t m_fadeEndTime = 0;    // When the actor will have faded out, in milliseconds, or 0.
    // Whether `CGameActor::Petrify` has turned the actor to stone. This is independent of `m_bodyState`,
    // which can also turn it to stone.
    bool m_isPetrified = false;
    bool m_isHeld = false;  // Whether `Petrify` has also frozen the actor's animation.
    // Whether `ApplyActorStatus` has petrified the actor. Only then may `ApplyActorStatus` end the
    // petrification.
    bool m_isPetrifiedByStatusBits = false;
    bool m_tintActive = false;  // Whether an effect has coloured the actor with `m_tint`.
    std::uint32_t m_tint = 0;   // RGB.
};

struct ActorGuild {
    int m_guildId = 0;
    int m_emblemVersion = 0;
    int m_side = 0;  // The team for which the actor fights, or 0.
};

// An order that the player has given to a companion. The companion's AI script reads it.
struct AiCommand {
    int command = 0;
    std::array<int, 5> arguments{};
};
enum AiKind : int { kAiHomunculus = 0, kAiMercenary = 1 };

struct ActorOrders {
    AiCommand m_order;
    // An order that was given with Shift. It waits until the AI script asks for it.
    AiCommand m_nextOrder;
};
