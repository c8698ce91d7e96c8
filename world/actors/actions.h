// What sprites are drawn doing. Each action is there in eight directions: these are the numbers of the first.
#pragma once

enum PersonAction : int {  // of players' characters and mercenaries
    kPersonStands = 0,
    kPersonWalks = 8,
    kPersonSits = 16,
    kPersonPicksUp = 24,
    kPersonIsReady = 32,  // to fight
    kPersonGestures = 40,
    kPersonIsHit = 48,
    kPersonIsDead = 64,
    kPersonStrikes = 80,
    kPersonStrikesAlternate = 88,
    kPersonCasts = 96,
};

enum MonsterAction : int {  // of pets and homunculi, too
    kMonsterStands = 0,
    kMonsterWalks = 8,
    kMonsterStrikes = 16,
    kMonsterIsHit = 24,
    kMonsterIsDead = 32,
    kMonsterTrick1 = 40,  // of pets; what else those of homunculi mean is theirs
    kMonsterTrick2 = 48,
    kMonsterTrick3 = 56,
    kMonsterTrick4 = 64,
};
