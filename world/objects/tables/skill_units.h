// What skill units show. These are the traps and areas that skills leave on the ground. The job of a unit
// tells which kind it is.
#pragma once

#include "session/skills/no_effect.h"

// Describes by job what a skill unit shows, in two tables that complement each other.
// `kSkillUnitEffects` holds what runs while the unit exists, and `kSkillUnitPlacings` holds what
// belongs to single moments, such as its appearance or a trap going off, along with its model and
// whether it can be clicked. A job may be in both tables or in just one: 126 has only an effect,
// 143 only a placing, and 127 has both. Within each table a job occurs once, and the rows are
// sorted by job.
struct SkillUnitEffect {
    enum Kind {
        kKept,      // One effect runs as long as the unit exists.
        kRepeated,  // The effect is launched again and again.
        kArea,      // Like `kRepeated`, but on every cell around the unit.
    };
    int job;
    Kind kind;
    // Several jobs may share an effect, so the number doesn't identify the unit: 141, 195 and 196
    // all show 74.
    int effect;
    // The time between two launches is the length of the effect minus this, so it must be smaller
    // than that length. An effect of 60 ticks with an overlap of 20 would start every 40 ticks. It
    // is 0 in the `kKept` rows, where no next effect follows.
    int overlap;                  // How many ticks before the end of an effect the next one starts.
    // Null means that the launches are silent. A sound that should play just once, when the unit
    // appears, belongs in `SkillUnitPlacing::sound` instead: 127 repeats its effect without a
    // sound and has its sound there.
    const char* sound = nullptr;  // Plays with each launch of a `kRepeated` effect.
};

// Holds what a unit does at single moments. Only the fields up to `model` are given in every row;
// the others have defaults that suit a unit without a late model, a starting effect or a sound.
struct SkillUnitPlacing {
    int job;
    // Doesn't depend on `model`: 141 can be clicked although it has no model, and 210 has a model
    // but can't be clicked.
    bool isPickable;  // The unit can be clicked.
    // The effect when a trap goes off. -1 means `kNoEffect`.
    int spring;
    // Null for units that have no model, such as 190, which shows only effects. Unlike the names
    // in `kMarkSprites`, this one includes the extension.
    const char* model;  // The model of a trap.
    // The model appears only when the trap changes or is discovered.
    bool isLate = false;
    // Is separate from the effect in `kSkillUnitEffects`, which belongs to the whole life of the
    // unit. Jobs 148 and 216 start effect 145 here and have no row in that table.
    int effect = kNoEffect;       // Starts when the unit appears.
    // Is independent of `SkillUnitEffect::sound`, which plays with each launch. A job with a sound
    // in both tables would play both, but no job has that now.
    const char* sound = nullptr;  // Plays when the unit appears.
    // The chance that the sound plays is 1 in `soundOneIn`.
    int soundOneIn = 1;
};

// clang-format off
inline constexpr SkillUnitEffect kSkillUnitEffects[] = {
    {126, SkillUnitEffect::kRepeated, 315, 7},
    {127, SkillUnitEffect::kRepeated, 25,  7},
    {128, SkillUnitEffect::kRepeated, 317, 8},
    {129, SkillUnitEffect::kRepeated, 316, 8},
    {130, SkillUnitEffect::kRepeated, 91,  8},
    {131, SkillUnitEffect::kKept,     319, 0},
    {132, SkillUnitEffect::kKept,     318, 0},
    {135, SkillUnitEffect::kKept,     138, 0},
    {136, SkillUnitEffect::kRepeated, 97,  8},
    {141, SkillUnitEffect::kKept,     74,  0},
    {142, SkillUnitEffect::kRepeated, 95,  20},
    {146, SkillUnitEffect::kKept,     171, 0},
    {154, SkillUnitEffect::kKept,     239, 0},
    {155, SkillUnitEffect::kKept,     240, 0},
    {156, SkillUnitEffect::kKept,     241, 0},
    {157, SkillUnitEffect::kKept,     242, 0},
    {158, SkillUnitEffect::kKept,     278, 0},
    {159, SkillUnitEffect::kKept,     279, 0},
    {160, SkillUnitEffect::kKept,     280, 0},
    {161, SkillUnitEffect::kKept,     281, 0},
    {162, SkillUnitEffect::kKept,     282, 0},
    {163, SkillUnitEffect::kKept,     283, 0},
    {164, SkillUnitEffect::kKept,     284, 0},
    {165, SkillUnitEffect::kKept,     285, 0},
    {166, SkillUnitEffect::kKept,     277, 0},
    {167, SkillUnitEffect::kKept,     286, 0},
    {168, SkillUnitEffect::kKept,     287, 0},
    {169, SkillUnitEffect::kKept,     288, 0},
    {170, SkillUnitEffect::kKept,     289, 0},
    {171, SkillUnitEffect::kKept,     290, 0},
    {172, SkillUnitEffect::kKept,     291, 0},
    {173, SkillUnitEffect::kKept,     292, 0},
    {174, SkillUnitEffect::kKept,     293, 0},
    {175, SkillUnitEffect::kKept,     294, 0},
    {177, SkillUnitEffect::kKept,     302, 0},
    {178, SkillUnitEffect::kRepeated, 341, 8},
    {179, SkillUnitEffect::kKept,     370, 0},
    {180, SkillUnitEffect::kKept,     374, 0},
    {182, SkillUnitEffect::kKept,     405, 0},
    {183, SkillUnitEffect::kKept,     404, 0},
    {184, SkillUnitEffect::kKept,     522, 0},
    {185, SkillUnitEffect::kKept,     517, 0},
    {187, SkillUnitEffect::kKept,     620, 0},
    {188, SkillUnitEffect::kKept,     631, 0},
    {189, SkillUnitEffect::kRepeated, 634, 1},
    {190, SkillUnitEffect::kRepeated, 638, 1},
    {191, SkillUnitEffect::kRepeated, 639, 1},
    {192, SkillUnitEffect::kRepeated, 640, 1},
    {193, SkillUnitEffect::kRepeated, 641, 1},
    {194, SkillUnitEffect::kRepeated, 642, 1},
    {195, SkillUnitEffect::kKept,     74,  0},
    {196, SkillUnitEffect::kKept,     74,  0},
    {197, SkillUnitEffect::kKept,     138, 0},
    {199, SkillUnitEffect::kKept,     674, 0},
    {200, SkillUnitEffect::kKept,     671, 0},
    {201, SkillUnitEffect::kKept,     672, 0},
    {202, SkillUnitEffect::kRepeated, 883, 7},
    {203, SkillUnitEffect::kKept,     142, 0},
    {204, SkillUnitEffect::kKept,     822, 0},
    {205, SkillUnitEffect::kRepeated, 825, 8},
    {206, SkillUnitEffect::kRepeated, 827, 8},
    {207, SkillUnitEffect::kRepeated, 828, 8},
    {208, SkillUnitEffect::kRepeated, 829, 8},
    {218, SkillUnitEffect::kRepeated, 856, 8,  "effect\\REVERBERATION.wav"},
    {219, SkillUnitEffect::kRepeated, 857, 8,  "effect\\rainstorm.wav"},
    {220, SkillUnitEffect::kRepeated, 920, 7},
    {221, SkillUnitEffect::kRepeated, 926, 7},
    {222, SkillUnitEffect::kRepeated, 860, 8,  "effect\\POEMOFNETHERWORLD.wav"},
    {224, SkillUnitEffect::kKept,     171, 0},
    {225, SkillUnitEffect::kKept,     772, 0},
    {226, SkillUnitEffect::kKept,     783, 0},
    {227, SkillUnitEffect::kKept,     784, 0},
    {228, SkillUnitEffect::kRepeated, 929, 1,  "effect\\S워머.wav"},
    {230, SkillUnitEffect::kRepeated, 912, 1},
    {231, SkillUnitEffect::kRepeated, 916, 1,  "effect\\EF_FireWall.wav"},
    {232, SkillUnitEffect::kRepeated, 917, 1,  "effect\\EF_FireWall.wav"},
    {233, SkillUnitEffect::kRepeated, 918, 1,  "effect\\EF_FireWall.wav"},
    {234, SkillUnitEffect::kRepeated, 919, 1,  "effect\\G가시나무덫.wav"},
    {235, SkillUnitEffect::kRepeated, 921, 1,  "effect\\S스펠피스트.wav"},
    {237, SkillUnitEffect::kRepeated, 25,  7},
    {238, SkillUnitEffect::kKept,     939, 0},
    {239, SkillUnitEffect::kRepeated, 465, 1},
    {240, SkillUnitEffect::kRepeated, 916, 1,  "effect\\EF_FireWall.wav"},
    {241, SkillUnitEffect::kRepeated, 916, 1,  "effect\\EF_FireWall.wav"},
    {242, SkillUnitEffect::kRepeated, 916, 1,  "effect\\EF_FireWall.wav"},
    {243, SkillUnitEffect::kRepeated, 916, 1,  "effect\\EF_FireWall.wav"},
    {244, SkillUnitEffect::kRepeated, 916, 1,  "effect\\EF_FireWall.wav"},
    {245, SkillUnitEffect::kArea,     959, 20},
    {246, SkillUnitEffect::kArea,     964, 20},
    {247, SkillUnitEffect::kArea,     975, 20},
};

// The values go by position, so a row that needs a late field must also fill in those before it.
// Row 189 writes false and -1 only to reach its sound, which then plays for 1 in 8 units on
// average; what it shows is effect 634 from `kSkillUnitEffects`. Don't leave out `spring` in a new
// row: it has no default of its own and would become 0, not -1.
inline constexpr SkillUnitPlacing kSkillUnitPlacings[] = {
    {127, false, -1,  nullptr,                      false, -1, "effect\\EF_FireWall.wav"},
    {138, true,  -1,  nullptr},
    {141, true,  -1,  nullptr},
    {143, true,  106, "외부소품\\트랩03_3.rsm"},
    {144, true,  -1,  "외부소품\\트랩02.rsm"},
    {145, true,  -1,  "외부소품\\트랩01.rsm"},
    {147, true,  -1,  "외부소품\\트랩03.rsm"},
    {148, true,  -1,  "외부소품\\트랩03_6.rsm",     false, 145},
    {149, true,  139, "외부소품\\트랩03_4.rsm"},
    {150, true,  99,  "외부소품\\트랩03_5.rsm"},
    {151, true,  108, "외부소품\\트랩03_2.rsm"},
    {152, true,  107, "외부소품\\트랩04.rsm"},
    {153, true,  -1,  "외부소품\\트랩05.rsm"},
    {189, false, -1,  nullptr,                      false, -1, "effect\\화염진.wav", 8},
    {190, false, 107, nullptr},
    {191, false, 99,  nullptr},
    {192, false, 139, nullptr},
    {193, false, 108, nullptr},
    {194, false, 99,  nullptr},
    {203, false, -1,  "외부소품\\트랩01.rsm",       true},
    {210, false, 139, "event\\3차트랩_변화01.rsm"},
    {211, false, 139, "event\\3차트랩_변수01.rsm"},
    {212, false, 139, "event\\3차트랩_변지01.rsm"},
    {213, false, 139, "event\\3차트랩_변풍01.rsm"},
    {214, false, 107, "event\\3차트랩_화01.rsm"},
    {215, false, 108, "event\\3차트랩_수01.rsm"},
    {216, false, 107, "event\\3차트랩_풍01.rsm",    false, 145},
    {217, false, 107, "event\\3차트랩_지01.rsm"},
    {218, true,  464, "외부소품\\트랩03_3.rsm",     true},
    {222, true,  464, "외부소품\\트랩03_3.rsm",     true},
    {228, false, 106, nullptr},
    {229, true,  -1,  "event\\3차트랩_가시01.rsm"},
    {230, true,  106, "외부소품\\트랩03_3.rsm",     true},
    {231, true,  106, nullptr},
    {232, true,  106, nullptr},
    {233, true,  106, nullptr},
    {237, false, -1,  nullptr,                      false, -1, "effect\\EF_FireWall.wav"},
    {240, true,  106, nullptr},
};
// clang-format on
