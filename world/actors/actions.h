// The actions (animations) in the sprite files of characters and monsters. Each action has eight versions,
// one for each direction, with consecutive numbers. The enums hold the first of these numbers.
#pragma once

enum PersonAction : int {  // For players' characters and mercenaries.
    kPersonStands = 0,
    kPersonWalks = 8,
    kPersonSits = 16,
    kPersonPicksUp = 24,
    kPersonIsReady = 32,  // Ready to fight.
    kPersonGestures = 40,
    kPersonIsHit = 48,
    kPersonIsDead = 64,
    kPersonStrikes = 80,
    kPersonStrikesAlternate = 88,
    kPersonCasts = 96,
};

enum MonsterAction : int {  // For monsters, pets and homunculi.
    kMonsterStands = 0,
    kMonsterWalks = 8,
    kMonsterStrikes = 16,
    kMonsterIsHit = 24,
    kMonsterIsDead = 32,
    // Pets play tricks with these actions. Homunculi need some of them for other purposes: `kMonsterTrick1`
    // for using a skill, `kMonsterTrick2` as a second way to attack.
    kMonsterTrick1 = 40,
    kMonsterTrick2 = 48,
    kMonsterTrick3 = 56,
    kMonsterTrick4 = 64,
};
