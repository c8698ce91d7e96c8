// The emotions of pets, and the names under which the table of pet talk lists the pets.
#pragma once

// The rows of `kPetTalkNames` aren't strictly sorted by `job` (1631 stands before 1586), so a
// lookup has to go through them one by one; a binary search could miss a pet.
struct PetTalkName {
    int job;
    // Several pets can share a name, as 1519 and 1631 share "CHUNG_E", so a name doesn't lead back
    // to a single pet. Upper and lower case are mixed on purpose of the data: keep each name
    // exactly as it is.
    const char* element;
};

// clang-format off

// Indexed by the grade of hunger, the grade of intimacy, and the `PetEvent`. -1 means that the pet shows no
// emotion. 0 is an emotion like any other.
inline constexpr int kPetEmotions[5][5][7] = {
    {{32, 32, 29, 29,  6, 23,  0}, {32, 32, 29, 29,  6,  6,  4}, {20, 32, -1, 32,  4, 20,  9}, {33, -1, -1,  9, 20,  9,  5}, {18, -1, -1, 20, 33,  2,  5}},
    {{20, 32, 29, 29, 32, 32,  0}, {20, 32, -1, 32, 29, 32, 32}, {33, -1, -1,  9, 20,  9,  5}, {18, -1, -1, 20, 33,  2,  5}, {15, -1, -1, 19,  3,  2, 21}},
    {{32, 32, -1, 32, 29,  4,  0}, {20, -1, -1,  9,  9,  9, 20}, {33, -1, -1, 20, 33,  2,  5}, {18, -1, -1, 19, 18,  2, 21}, {15, 21, -1, 23, 14, 33, 21}},
    {{32, -1, -1,  9,  9,  9,  0}, {32, -1, -1, 20, 20, 20,  9}, {20, -1, -1, 19, 21,  2,  5}, {33, 21, 19, 23,  3, 33, 21}, {18, 21, 26, 28, 30, 22, 18}},
    {{23, -1, -1, 20, 20, 20,  0}, {32, -1, -1, 19, 20,  0,  0}, {32, 21, 19, 23, 18, 33, 21}, {20, 21, 26, 28,  3, 18, 18}, {20, 21, 26, 28, 30, 18, 30}},
};

// All other pets have the name "poring".
inline constexpr PetTalkName kPetTalkNames[] = {
    {1011, "chonchon"},
    {1014, "spore"},
    {1019, "pecopeco"},
    {1023, "ork_warrior"},
    {1026, "pet_1026"},
    {1029, "isis"},
    {1031, "poporing"},
    {1035, "hunter_fly"},
    {1040, "GOLEM"},
    {1042, "steel_chonchon"},
    {1049, "picky"},
    {1052, "rocker"},
    {1056, "smokie"},
    {1057, "yoyo"},
    {1063, "lunatic"},
    {1077, "poison_spore"},
    {1101, "baphomet_j"},
    {1107, "desert_wolf_babe"},
    {1109, "deviruchi"},
    {1110, "dokebi"},
    {1113, "drops"},
    {1122, "goblin_1"},
    {1123, "goblin_2"},
    {1125, "goblin_4"},
    {1143, "MARIONETTE"},
    {1148, "MEDUSA"},
    {1155, "petit"},
    {1167, "savage_babe"},
    {1170, "sohee"},
    {1179, "WHISPER"},
    {1188, "bon_gun"},
    {1200, "zherlthsh"},
    {1208, "wander_man"},
    {1245, "gobline_xmas"},
    {1275, "alice"},
    {1299, "GOBLIN_LEADER"},
    {1370, "SUCCUBUS"},
    {1374, "INCUBUS"},
    {1379, "NIGHTMARE_TERROR"},
    {1382, "diabolic"},
    {1385, "deleter_"},
    {1401, "SHINOBI"},
    {1404, "MIYABI_NINGYO"},
    {1416, "WICKED_NYMPH"},
    {1495, "STONE_SHOOTER"},
    {1504, "DULLAHAN"},
    {1505, "LOLI_RURI"},
    {1513, "CIVIL_SERVANT"},
    {1519, "CHUNG_E"},
    {1631, "CHUNG_E"},
    {1586, "LEAF_CAT"},
    {1630, "BACSOJIN_"},
    {1815, "event_ricecake"},
    {1837, "IMP"},
    {1879, "ECLIPSE_P"},
    {1963, "P_CHUNG_E"},
    {2200, "J_TAINI"},
    {2210, "XMAS_LUNATIC"},
};

// Runs from the hungriest grade to the fullest. There are five words, as many as `kPetEmotions`
// has grades of hunger in its first index.
inline constexpr const char* kPetHungerWords[] = {"hungry", "bit_hungry", "noting", "full", "so_full"};
// Has eleven words, but `kPetEmotions` has only seven columns for events. The positions 7 to 10,
// "perfor_1" to "connect", lie beyond them and must not be used as an index there.
inline constexpr const char* kPetEventWords[] = {
    "feeding", "hunting", "danger", "dead", "stand", "perfor_s", "levelup", "perfor_1", "perfor_2", "perfor_3", "connect",
};
// Has an order of its own: "dead" is at position 6 here, but at 3 in `kPetEventWords`. An index
// into one of the two arrays is therefore wrong for the other.
inline constexpr const char* kMonsterEventWords[] = {
    "attack", "castskill", "useskill", "skillattacked", "hp50", "hp25", "dead",
};

// clang-format on
