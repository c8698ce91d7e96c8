// What skills show that are cast on a cell.
#pragma once

// clang-format off
struct GroundSkill {
    int skillId;
    int effect;                  // on the cell; 0: none
    const char* wave = nullptr;
    int secondEffect = 0;        // twice, on the cell
    int ownEffect = 0;           // on the user
};

inline constexpr GroundSkill kGroundSkills[] = {
    {  21,  30},
    {  25, 141},
    {  69,  91},
    {  70,  83},
    {  79, 113},
    {  83,  92},
    {  85,  90},
    {  87,  74},
    {  89,  89},
    {  91, 142},
    {  92,  95},
    { 110, 102},
    { 111,  98},
    { 115,  69},
    { 130, 119},
    { 140, 124},
    { 285, 225},
    { 286, 236},
    { 287, 237},
    { 288, 238},
    { 459,  98},
    { 478, 498},
    { 483, 223, "effect\\EF_FireWall.wav"},
    { 484,   0, "effect\\wizard_earthspike.wav"},
    { 491,   0, nullptr, 0, 58},
    { 521,   0, "effect\\그라운드.wav"},
    { 538,   0, "effect\\수둔.wav"},
    { 694,  91},
    {2321, 885, "effect\\LG_RAYOFGENESIS.wav", 377},
};
// clang-format on
