// What packets, actors and effects tell each other about actors.
#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "core/vector.h"
#include "session/skills/no_effect.h"
#include "world/actors/actor_states.h"
#include "world/space/cells.h"

inline constexpr int kNoKnockBack = -1;  // in both coordinates of a cell

// What kind of thing an actor is, as the newest packets tell it.
enum ObjectType : int {
    kTypeUnknown = -1,  // the packet has none: the job tells
    kTypePc = 0,
    kTypeNpc = 4,
    kTypePet = 7,
    kTypeHomunculus = 8,
    kTypeMercenary = 9,
    kTypeCompanion = 10,
};

// An actor that appears or changes, standing or on its way.
struct ActorRecord {
    enum Pose : int { kStands = 0, kIsDead = 1, kSits = 2 };

    int id = 0;
    ObjectType objectType = kTypeUnknown;
    int job = 0;
    int sex = 0;
    Cell cell{};        // where it stands
    int direction = 0;  // 0 to 7, see `Dir8ToAngle`
    Pose pose = kStands;
    int speed = 0;  // milliseconds a cell; NPCs of job 104 keep an effect here

    int xSize = 0, ySize = 0;  // of areas and special NPCs

    // The look. Numbers stand for the files of a character's layers.
    int head = 0;  // style of the hair
    // The items of both hands, see `UnpackHands`. The oldest packets tell a weapon's class, a shield apart,
    // and no robe.
    int weapon = 0;
    int shield = 0;
    bool isShieldApart = false;
    std::array<int, 3> accessories{};  // lower, upper, middle
    int headPalette = 0, bodyPalette = 0;
    int headDirection = 0;  // 0 ahead, 1 right, 2 left
    int robe = 0;

    // The status words, see `actor_states.h`. Of 16 bits in older packets: extended without sign.
    BodyState bodyState{};
    std::uint32_t healthState = 0;
    std::uint32_t option = 0;
    int performance = 0;  // of a pet: the trick, 1 to 4, that it plays when it stands next

    int guildId = 0, emblemVersion = 0;
    int honour = 0, virtue = 0;
    int level = 0;
    int font = 0;  // of its balloons

    // Of one that walks
    std::uint32_t startTick = 0;  // server's clock
    SubCell from{};
    Cell to{};
};

// How one that arrives comes into sight.
enum AppearStyle : int {
    kAppearPlain = 0,
    kAppearFadingIn = 1,
    kAppearWithLight = 2,  // unless it is invisible
};

// A walk that begins.
struct WalkRecord {
    std::uint32_t startTick = 0;  // server's clock
    SubCell from{};
    Cell to{};
};

// How a blow lands, in attacks and hits of skills.
enum HitType : int {
    kHitPlain = 0,
    kHitPickUp = 1,  // this and the next two are no blows
    kHitSitDown = 2,
    kHitStandUp = 3,
    kHitNoFlinch = 4,
    kHitSkill = 5,
    kHitSkillMulti = 6,
    kHitMulti = 8,
    kHitMultiNoFlinch = 9,
    kHitCritical = 10,
    kHitLuckyDodge = 11,
};

// The usual lengths of a blow and of the flinch that follows, in milliseconds. Others are shown slower or
// faster in proportion.
inline constexpr int kUsualAttackMotion = 432, kUsualDamageMotion = 288;

struct AttackRecord {
    int damage = 0;        // of all blows together; below 0: a heal
    int secondDamage = 0;  // of the second hand
    HitType type = kHitPlain;
    int targetId = 0;
    int hits = 1;
    Cell knockBack{kNoKnockBack, kNoKnockBack};
    int attackMotion = kUsualAttackMotion;  // milliseconds
    int damageMotion = kUsualDamageMotion;
    bool isBlue = false;  // the number
};

struct SkillHitRecord {
    int skillId = 0;
    int damage = 0;            // of all blows together
    bool hidesNumber = false;  // only the motions and effects of the blows are shown
    HitType type = kHitSkill;
    int targetId = 0;
    int level = 0;  // -2: shows no effect of its own
    int hits = 1;
    Cell knockBack{kNoKnockBack, kNoKnockBack};
    int attackMotion = kUsualAttackMotion;  // milliseconds
    int damageMotion = kUsualDamageMotion;
};

struct GroundSkillRecord {
    int skillId = 0;
    Cell cell{};
    int level = 0;
    bool isAlwaysAllowed = false;  // of the player's: even in a form that forbids skills
};

// Where a started effect is to go. An actor's id travels beside the position: a float can't hold it.
struct EffectTarget {
    Vec3 position;
    int actorId = 0;  // 0: only the position counts
};

// How a blow is shown by who takes it.
enum class HitLook {
    Plain,
    NoFlinch,
    Critical,
    LuckyDodge,
    Skill,
    SkillMulti,
    Combo,  // the single blow and the total
    Total,  // the total, and a mark
    TotalOnly,
    Swing,  // of the attacker's own
};

// One blow on its way to its target. It waits there until it is due.
struct HitRecord {
    int targetId = 0;
    HitLook look = HitLook::Plain;
    int damage = 0;  // below 0: a heal, unless the number is hidden
    bool hidesNumber = false;
    std::uint32_t due = 0;  // milliseconds
    int attackerId = 0;
    Cell knockBack{kNoKnockBack, kNoKnockBack};
    int firstEffect = kNoEffect;  // these two start on the target
    int secondEffect = kNoEffect;
    bool turnsTarget = false;  // by 90 degrees
    bool hitsItself = false;   // the attacker is the target, which neither flashes nor makes a sound
    int total = 0;             // of all blows so far, for the looks that show it
    float motionFactor = 1;    // of the flinch
    bool isBlue = false;       // the number
    bool isOutdated = false;   // the server has let the target walk or sit down since

    bool KnocksBack() const { return knockBack.x != kNoKnockBack && knockBack.y != kNoKnockBack; }
};

// A skill that is aimed at an actor or a skill unit.
struct AimedSkill {
    int skillId = 0;
    int level = 0;
    bool isAlwaysAllowed = false;
};

// An item that lies on the ground.
struct ItemDropRecord {
    std::string name;  // the item's number as text
    int objectId = 0;
    SubCell spot{};
    bool falls = false;
    int count = 0;
    bool isIdentified = false;
    int extraType = 0;
};

// A skill's unit on a cell.
struct SkillUnitRecord {
    int objectId = 0;
    int ownerId = 0;
    int job = 0;  // what it is: 126 and above
    Cell cell{};
    bool isShown = false;
    int radius = 0;  // cells
};
