// How the hits of skills look on their targets.
#pragma once

#include <algorithm>

struct SkillValue {
    int skillId;
    int value;
};
// Returns `missing` for a skill that isn't in the table.
constexpr int FindSkillValue(const auto& table, int skillId, int missing = 0) {
    const auto row = std::ranges::find(table, skillId, &SkillValue::skillId);
    return row != std::end(table) ? row->value : missing;
}

struct HitEffect {
    int first, last;           // The ids of the first and the last skill.
    int effect;                // -1 means `kNoEffect`.
    bool turnsTarget = false;  // Turns the target by 90 degrees.
};

// clang-format off

// For hits of type `kHitSkill`, most skills show only the damage and the flinch. For the skills in this list,
// the attacker also takes its pose, and the effects of the skill are shown.
inline constexpr int kSpecialHitSkills[] = {11, 47, 273, 413, 2258, 2284, 2328, 2329, 2332, 2337, 2476};

// Over a monster, hits of these skills show only the total damage so far, not the damage of the single hit.
inline constexpr int kSkillsWithTotal[] = {413, 415, 417, 419, 421, 2332, 2336, 2342};

// The total damage is shown over the target even if these skills hit only once.
inline constexpr int kComboSkills[] = {273, 371, 2218, 2219, 2220, 2221, 2328, 2329, 2330};

// How many milliseconds later than usual the hits of these skills land.
inline constexpr SkillValue kSkillHitDelays[] = {
    {77, 500}, {415, 300}, {417, 300}, {2219, 500}, {2220, 1000}, {2221, 1500},
};

// Effects that start on the target when a hit lands. Most of them show the element of the skill.
inline constexpr SkillValue kFirstHitEffects[] = {
    {7, 49}, {14, 51}, {15, 51}, {17, 49}, {19, 49}, {20, 52}, {54, 152}, {90, 147}, {91, 147}, {190, 180}, {467, 549},
    {468, 549},
};

// Effects that start on the target when a skill unit on the ground hits it.
inline constexpr SkillValue kUnitHitEffects[] = {
    {18, 49}, {79, 152}, {85, 52}, {89, 51}, {428, 583}, {429, 583}, {430, 583},
};

// Effects that start on the target together with those of `kFirstHitEffects`. Players' skills that aren't in
// this table have `kHitRingEffect`.
inline constexpr HitEffect kSecondHitEffects[] = {
    {   1,    6,   1},
    {   7,    7,  17},
    {   8,   11,   1},
    {  12,   12,  -1},
    {  13,   13,   1},
    {  14,   14,  -1},
    {  15,   15,  28},
    {  16,   16,  23},
    {  17,   17,   1},
    {  18,   21,  -1},
    {  22,   41,   1},
    {  42,   42,  10},
    {  43,   53,   1},
    {  54,   54, 140},
    {  55,   55,  -1},
    {  56,   56,  81},
    {  57,   57,  -1},
    {  58,   58,  81},
    {  59,   59,   3},
    {  60,   60,  -1},
    {  61,   61,  -1},
    {  62,   62,  73},
    {  63,   65,  -1},
    {  66,   66,  84},
    {  67,   67,  88},
    {  68,   68, 152},
    {  69,   69,  -1},
    {  70,   70,  -1},
    {  72,   72,  -1},
    {  73,   73,  -1},
    {  74,   74,  76},
    {  75,   75,  75},
    {  76,   76,  87},
    {  77,   77, 152},
    {  78,   78,  85},
    {  79,   79, 152},
    {  80,   80,  49},
    {  81,   81,  49},
    {  83,   83,  49},
    {  84,   84,  94},
    {  85,   85,  52},
    {  88,   88,  28},
    {  89,   89,  51},
    {  90,   92, 147},
    {  93,   93,  60},
    {  94,  114,  -1},
    { 115,  115,  73},
    { 116,  128,  -1},
    { 129,  129, 115},
    { 130,  134,  -1},
    { 135,  135,   1},
    { 136,  136,  -1, true},
    { 137,  137, 132},
    { 138,  138,  -1},
    { 139,  139,  -1},
    { 140,  140, 124},
    { 141,  141,  -1},
    { 143,  143,  -1},
    { 153,  153, 170},
    { 156,  156, 152},
    { 158,  158,  -1},
    { 159,  159, 181},
    { 160,  169,  -1},
    { 171,  171, 186},
    { 172,  172, 191},
    { 173,  175,  -1},
    { 176,  176, 125},
    { 177,  177,  -1},
    { 178,  178, 193},
    { 179,  179, 194},
    { 180,  180, 195},
    { 181,  181, 196},
    { 182,  182, 197},
    { 183,  183,  -1},
    { 184,  184,  51},
    { 185,  185, 147},
    { 186,  186,  49},
    { 187,  187,  52},
    { 188,  188, 192},
    { 189,  189, 152},
    { 190,  190, 184},
    { 191,  191, 198},
    { 192,  192, 182},
    { 199,  199, 216},
    { 200,  200, 217},
    { 202,  202, 212},
    { 267,  267,   1},
    { 272,  272,  -1, true},
    { 273,  273,   1},
    { 341,  341, 452},
    { 347,  347,  -1},
    { 371,  371,   1},
    { 372,  372,   1},
    { 381,  381, 115},
    { 382,  382,   1},
    { 394,  394,   1},
    { 397,  397,  81},
    { 400,  400,  -1},
    { 485,  485,  -1},
    { 499,  499,   1},
    { 534,  534,  49},
    { 537,  537,  51},
    { 654,  654,  49},
    { 662,  662,  -1},
    { 663,  663,  -1},
    { 688,  688,  -1},
    { 689,  689,   1},
    { 690,  690,   1},
    { 692,  695,  -1},
    { 698,  698,  -1},
    {1001, 1001,   1},
    {1009, 1009,   1},
    {1016, 1016,   2},
    {2005, 2005,  -1, true},
    {2022, 2022,  -1, true},
    {2031, 2031,   1},
    {2033, 2033,   1},
    {2038, 2038, 152},
    {2203, 2203,  51},
    {2204, 2204,  51},
    {2210, 2210, 216},
    {2237, 2237,  -1},
    {2246, 2246,  -1},
    {2270, 2270,  -1},
    {2304, 2304, 183},
    {2309, 2309,  -1},
    {2327, 2327,  -1},
    {2329, 2329,   1},
    {2447, 2447,  51},
    {2448, 2448,   1},
    {2449, 2449, 182},
    {2518, 2518,   1},
};
// clang-format on
