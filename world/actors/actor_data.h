// What an actor keeps, subject by subject. `CGameActor` is made of these parts; the operations on each stand
// in the file of its name.
#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "world/actors/actor_records.h"
#include "world/actors/actor_states.h"
#include "world/paths/path_info.h"

enum ModelKind : int { kPlainModel = 0, kHugeModel = 1, kFlagModel = 2 };  // the last: of a guild

// Who and what it is.
struct ActorIdentity {
    int m_gid = -1;  // the server's id
    int m_job = 0;   // without mounts and costumes: see `CGameActor::GetJob`
    int m_sex = 0;
    int m_head = 0;  // style of the hair; `kPetHead` marks a pet
    ObjectType m_objectType = kTypeNpc;
    int m_level = 0;
    int m_font = 0;                       // of what it says
    int m_xSize = 0, m_ySize = 0;         // of areas and special NPCs
    ModelKind m_modelKind = kPlainModel;  // of those drawn from a 3D model
    int m_spriteJob = -1;                 // whose sprite replaces its own; -1: none
    int m_spriteJobHeight = 0;            // quarter of its tallest picture, in pixels of 480
    int m_performance = 0;                // of a pet: the trick, 1 to 4, that it plays when it stands next
    int m_petAccessory = 0;               // an item
    std::uint32_t m_idleSince = 0;        // milliseconds; 0: it doesn't stand idle
};
inline constexpr int kPetHead = 100;

// actor_walk.cpp: by the server's clock, from cell to cell
struct ActorWalk {
    Cell m_destCell;      // where it stands or walks to
    int m_moveSpeed = 0;  // milliseconds a cell; NPCs of job 104 keep an effect here
    PathInfo m_path;
    std::uint32_t m_pathStartTime = 0;  // server's clock
    int m_pathIndex = -1;               // the segment under way; -1: none
    float m_walkDistance = 0;           // of all walks: drives the steps
    bool m_keepFacing = false;          // neither turns nor moves its legs on its way
    bool m_dashing = false;
    bool m_isLate = false;  // its walk was over before it was told
    std::uint32_t m_lastProcessTime = 0;
    std::uint32_t m_lastServerTick = 0;
};

// actor_combat.cpp, actor_hits.cpp, actor_skills.cpp
struct ActorCombat {
    int m_targetId = 0;                 // whom it attacks or aims at
    float m_attackFrame = -1;           // the motion in which its blow lands
    std::vector<HitRecord> m_hitQueue;  // hits to come
    bool m_dieAfterHits = false;
    GroundPoint m_knockDest;          // where a blow knocks it
    bool m_stanceStarted = false;     // the action of `kStateStance` has begun
    int m_lastPlayerDamage = 0;       // dealt by the player
    std::uint32_t m_lastHitTime = 0;  // milliseconds; its colour flashes from then on
};

// actor_status.cpp, actor_status_icons.cpp: see `actor_states.h`
struct ActorStatus {
    BodyState m_bodyState{};
    std::uint32_t m_option = 0;
    std::uint32_t m_healthState = 0;
    bool m_transformed = false;  // by status 613: no equipment is drawn
    bool m_stateLocked = false;  // by status 29
    bool m_auraPending = false;  // once it can be seen
    bool m_auraShown = false;
    int m_effectTimer = 3600;           // ticks since the sight effects began anew
    std::uint32_t m_freezeEndTime = 0;  // milliseconds; 0: its motion isn't held for a time
    std::uint32_t m_fadeEndTime = 0;    // milliseconds; 0: it doesn't fade out
    bool m_isGrey = false;              // a status shows it as of stone, beside those words
    bool m_isHeld = false;              // and lets it not move
    bool m_isStoneByWord = false;       // by the word of its lasting effects
    bool m_tintActive = false;          // an effect has given it a colour
    std::uint32_t m_tint = 0;           // RGB
};

struct ActorGuild {
    int m_guildId = 0;
    int m_emblemVersion = 0;
    int m_side = 0;  // on which it fights
};

// What the player told a companion, for its script.
struct AiCommand {
    int command = 0;
    std::array<int, 5> arguments{};
};
enum AiKind : int { kAiHomunculus = 0, kAiMercenary = 1 };

struct ActorOrders {
    AiCommand m_order;
    AiCommand m_nextOrder;  // waits until its script asks for it
};
