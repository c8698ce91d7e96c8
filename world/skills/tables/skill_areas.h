// The sizes of the areas of ground skills.
#pragma once

struct SkillArea {
    int skillId;
    int size;  // The edge length, in cells.
};

// clang-format off
inline constexpr SkillArea kSkillAreas[] = {
    {  11, 3}, {  25, 3}, {  47, 3}, {  69, 3}, {  80, 3}, {  86, 3}, {  88, 3}, { 110, 3},
    { 129, 3}, { 130, 3}, { 137, 3}, { 140, 3}, { 381, 3}, { 483, 3}, {2261, 3},
    {  17, 5}, {  21, 5}, {  70, 5}, {  91, 5}, {  92, 5}, { 484, 5}, {2005, 5}, {2032, 5},
    {2044, 5},
    {  79, 7}, { 478, 7}, {2237, 7}, {2450, 7}, {2452, 7}, {2453, 7}, {2454, 7},
    {  83, 9}, {  89, 9}, {2008, 9}, {2260, 9}, {2446, 9}, {2447, 9},
    {  85, 11}, {2449, 11},
    {2213, 18},
};
// clang-format on
