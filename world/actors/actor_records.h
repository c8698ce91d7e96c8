// The events that packet handlers pass to the objects on the map: an actor has appeared, walks or attacks, an
// item has been dropped, and so on. Each event has a struct. Besides actors and items, there are skill units:
// the traps and areas that skills leave on the ground.
#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "core/vector.h"
#include "session/skills/no_effect.h"
#include "world/actors/actor_states.h"
#include "world/space/cells.h"

inline constexpr int kNoKnockBack = -1;  // Both coordinates have this value if nobody is knocked back.

// The kind of an actor, as newer packets send it.
enum ObjectType : int {
    kTypeUnknown = -1,  // Older packets don't send the kind. It depends on the job then.
    kTypePc = 0,
    kTypeNpc = 4,
    kTypePet = 7,
    kTypeHomunculus = 8,
    kTypeMercenary = 9,
    kTypeCompanion = 10,
};

// The data of an actor that has come into view or has changed. The actor stands, sits, lies dead or walks.
struct ActorRecord {
    enum Pose : int { kStands = 0, kIsDead = 1, kSits = 2 };

    int id = 0;
    ObjectType objectType = kTypeUnknown;
    int job = 0;
    int sex = 0;
    Cell cell{};        // Where the actor stands.
    int direction = 0;  // From 0 to 7, counterclockwise: 0 is north, 2 west, 4 south, 6 east.
    Pose pose = kStands;
    // In milliseconds per cell. But for NPCs with `kEffectSourceJob`, which only repeat an effect, this is
    // the id of the effect.
    int speed = 0;

    // Used only by two kinds of NPCs, which have no sprite.
    // - `kAreaJob`, an area that can be clicked: `xSize` is half the width of the area, `ySize` its height.
    // - `kEffectSourceJob`: `xSize` is the number of seconds between two effects, `ySize` the height at which
    //   the effects start.
    int xSize = 0, ySize = 0;

    // The appearance. The numbers select the files for the character's layers.
    int head = 0;  // The hair style.
    // The items in both hands, packed into one number by `PackHands`. The oldest packets send a weapon class
    // instead, the shield separately, and no robe.
    int weapon = 0;
    int shield = 0;
    bool isShieldApart = false;
    std::array<int, 3> accessories{};  // The lower, upper and middle headgear.
    int headPalette = 0, bodyPalette = 0;
    int headDirection = 0;  // 0 looks ahead, 1 to the right, 2 to the left.
    int robe = 0;

    // The status values, see `actor_states.h`. Older packets send only the lower 16 bits of `option`.
    BodyState bodyState{};
    std::uint32_t healthState = 0;
    std::uint32_t option = 0;
    int performance = 0;  // The trick (1 to 4) that a pet plays when it next stands, or 0.

    int guildId = 0, emblemVersion = 0;
    int honour = 0, virtue = 0;
    int level = 0;
    int font = 0;  // The font of the actor's chat balloons.

    // Only for an actor that walks.
    std::uint32_t startTick = 0;  // When the walk began, in milliseconds of the server's clock.
    SubCell from{};
    Cell to{};
};

// How an actor becomes visible when it arrives.
enum AppearStyle : int {
    kAppearPlain = 0,
    kAppearFadingIn = 1,
    kAppearWithLight = 2,  // With a flash of light, unless the actor is invisible.
};

// A walk that begins.
struct WalkRecord {
    std::uint32_t startTick = 0;  // When the walk began, in milliseconds of the server's clock.
    SubCell from{};
    Cell to{};
};

// The kind of an attack or of a skill's hit, as the server sends it.
enum HitType : int {
    kHitPlain = 0,
    // Picking up, sitting down and standing up aren't attacks, but arrive in the same packets.
    kHitPickUp = 1,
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

// The server sends how long the animation of an attack lasts, and how long the target flinches. These are the
// usual times, in milliseconds. For a shorter time, the animation plays faster. For a longer time, only
// attacks with a bow play slower. A longer flinch plays at the usual speed, and its last image is held.
inline constexpr int kUsualAttackMotion = 432, kUsualDamageMotion = 288;

struct AttackRecord {
    int damage = 0;        // The damage of all hits together. A value below 0 heals.
    int secondDamage = 0;  // The damage of the weapon in the second hand.
    HitType type = kHitPlain;
    int targetId = 0;
    int hits = 1;
    Cell knockBack{kNoKnockBack, kNoKnockBack};
    int attackMotion = kUsualAttackMotion;  // In milliseconds.
    int damageMotion = kUsualDamageMotion;
    bool isBlue = false;  // Whether the damage number is blue.
};

struct SkillHitRecord {
    int skillId = 0;
    int damage = 0;            // The damage of all hits together.
    bool hidesNumber = false;  // Shows only the animations and effects, no damage number.
    HitType type = kHitSkill;
    int targetId = 0;
    int level = 0;  // -2 hides the skill's effect on its user.
    int hits = 1;
    Cell knockBack{kNoKnockBack, kNoKnockBack};
    int attackMotion = kUsualAttackMotion;  // In milliseconds.
    int damageMotion = kUsualDamageMotion;
};

struct GroundSkillRecord {
    int skillId = 0;
    Cell cell{};
    int level = 0;
    // Whether the player may use the skill even while riding.
    bool isAlwaysAllowed = false;
};

// The position at which an effect is aimed. If `actorId` is set, the effect may also follow this actor.
struct EffectTarget {
    Vec3 position;
    int actorId = 0;  // 0 if only the position counts.
};

// How the target shows a hit.
enum class HitLook {
    Plain,
    NoFlinch,
    Critical,
    LuckyDodge,
    Skill,
    SkillMulti,
    Combo,      // Shows the damage of the single hit, and the total.
    Total,      // Shows the total, with a label.
    TotalOnly,  // Shows the total, without a label.
    Swing,      // Isn't a hit: the attacker swings the weapon again.
};

// One hit on its way to the target. The target queues it until it is due.
struct HitRecord {
    int targetId = 0;
    HitLook look = HitLook::Plain;
    // A value below 0 heals. If `hidesNumber` is set, the hit never heals, and the value isn't shown.
    int damage = 0;
    bool hidesNumber = false;
    std::uint32_t due = 0;  // When the hit lands, in milliseconds.
    int attackerId = 0;
    Cell knockBack{kNoKnockBack, kNoKnockBack};
    int firstEffect = kNoEffect;  // This and the next effect start on the target.
    int secondEffect = kNoEffect;
    bool turnsTarget = false;  // Whether the hit turns the target by 90 degrees.
    // Whether the attacker is the target. It neither flashes nor makes a sound then.
    bool hitsItself = false;
    int total = 0;           // The damage of all hits so far, if `look` shows a total.
    float motionFactor = 1;  // The length of the flinch, as a factor of the usual one.
    bool isBlue = false;     // Whether the damage number is blue.
    // The target has started to walk or sat down since the attack, so it won't flinch.
    bool isOutdated = false;

    bool KnocksBack() const { return knockBack.x != kNoKnockBack && knockBack.y != kNoKnockBack; }
};

// The skill that the player has aimed at an actor, a cell or a skill unit.
struct AimedSkill {
    int skillId = 0;
    int level = 0;
    bool isAlwaysAllowed = false;
};

// An item that lies on the ground.
struct ItemDropRecord {
    std::string name;  // The id of the item, as text.
    int objectId = 0;
    SubCell spot{};
    bool falls = false;
    int count = 0;
    bool isIdentified = false;
    int extraType = 0;
};

// A skill unit, which is a trap or an area that a skill has left on the ground.
struct SkillUnitRecord {
    int objectId = 0;
    int ownerId = 0;
    int job = 0;  // The kind of unit. See `world/objects/tables/skill_units.h`.
    Cell cell{};
    bool isShown = false;
    int radius = 0;  // In cells.
};
