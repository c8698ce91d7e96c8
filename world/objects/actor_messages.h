// The numbers by which the game mode, packets, effects and the objects of a map talk to each other:
// `CGameObject::SendMsg(sender, number, p1, ...)`. Numbers that an object doesn't know do nothing.
#pragma once

#include "ui/messages.h"  // `PtrArg`, `ArgPtr`

// clang-format off
enum ActorMessage : int {
    // --- Appearing and walking. "Ex" records tell both hands' items and the robe; who isn't a player's
    // character takes them like the others.
    kActorWalk              = 0,    // const WalkRecord*
    kActorUpdateStanding    = 3,    // const ActorRecord*: of one that is there already
    kActorAppearStanding    = 4,    // const ActorRecord*, an `AppearStyle`
    kActorUpdateWalking     = 5,    // const ActorRecord*; its place stays
    kActorAppearWalking     = 6,    // const ActorRecord*
    kActorAppearStandingEx  = 121,  // const ActorRecord*, an `AppearStyle`
    kActorAppearWalkingEx   = 122,  // const ActorRecord*
    kActorUpdateWalkingEx   = 123,  // const ActorRecord*
    kActorUpdateStandingEx  = 124,  // const ActorRecord*
    kActorJumpTo            = 19,   // cell x, y, milliseconds a cell (0: at once), not 0: a slide ends where it is
    kActorPutOn             = 61,   // cell x, y: at once, at the same height
    kActorTurnHead          = 100,  // 0 ahead, 1 right, 2 left; while it stands or sits
    kActorFadeOut           = 99,   // and ends

    // --- What it says, and the signs over it
    kActorSay               = 7,    // text, colour or 0
    kActorShowRoom          = 32,   // const ChatRoomInfo*
    kActorHideRoom          = 33,
    kActorShowShop          = 55,   // title
    kActorHideShop          = 54,
    kActorShowBuyingStore   = 141,  // title
    kActorHideBuyingStore   = 142,
    kActorShowCastBar       = 82,   // milliseconds
    kActorHideCastBar       = 83,
    kActorShowHp            = 34,   // HP, maximum HP
    kActorHideHp            = 35,
    kActorRank              = 114,  // number of ranked players, rank

    // --- Fighting
    kActorAttack            = 11,   // const AttackRecord*
    kActorSkillHit          = 37,   // const SkillHitRecord*
    kActorGroundSkill       = 38,   // const GroundSkillRecord*
    kActorSetTarget         = 81,   // actor that it aims at
    kActorDie               = 12,
    kActorVanish            = 28,   // dies once its last hits have been shown; companions take their windows along
    kActorRevive            = 98,
    // Hits to come, const HitRecord*: the record waits until it is due and arrives under its own message. A
    // running total, where given, is shown beside the single blow.
    kActorQueueHit          = 27,   // record, total or 0
    kActorQueueHit130       = 130,  // record, total or 0: shown by `kActorHitTotal`
    kActorQueueHit133       = 133,  // record, total or 0: shown by `kActorHitTotalOnly`
    // Hits that are due, const HitRecord*
    kActorHit               = 26,
    kActorHitNoFlinch       = 39,
    kActorHitCritical       = 93,
    kActorHitLucky          = 94,   // dodged
    kActorHitSkill          = 96,
    kActorHitSkillMulti     = 97,
    kActorHitCombo          = 111,  // the single blow and the total
    kActorHitTotal          = 129,  // the total, and a mark
    kActorHitTotalOnly      = 132,
    kActorSwing             = 108,  // the attacker's own swing
    kActorShowNumber        = 88,   // value, colour, a `MarkKind`
    kActorMiss              = 89,   // colour: a balloon over who missed

    // --- States
    kActorSetStatusWords    = 43,   // const StatusRecord*
    kActorStatusIcon        = 110,  // status, on, value
    kActorAura              = 125,  // of the highest level
    kActorTint              = 127,  // red, green, blue
    kActorUntint            = 128,
    kActorMount             = 105,  // these three dress a character anew
    kActorDismount          = 106,
    kActorDressAnew         = 136,

    // --- Marks that hang on it: on, off
    kActorCartOn            = 51,
    kActorCartOff           = 52,
    kActorFalconOn          = 101,
    kActorFalconOff         = 102,
    kActorRiderOn           = 137,
    kActorRiderOff          = 138,
    kActorMark2On           = 56,
    kActorMark2Off          = 57,
    kActorFreezeOn          = 58,
    kActorFreezeOff         = 59,
    kActorFreezeOff107      = 107,
    kActorCurseOn           = 67,
    kActorCurseOff          = 68,
    kActorSleepOn           = 69,
    kActorSleepOff          = 70,
    kActorStunOn            = 71,
    kActorStunOff           = 72,
    kActorSilenceOn         = 73,
    kActorSilenceOff        = 74,
    kActorMark8On           = 75,
    kActorMark8Off          = 76,
    kActorMark9On           = 78,
    kActorMark9Off          = 79,
    kActorCompanionTargetOn = 134,
    kActorCompanionTargetOff = 135,
    kActorEmotion           = 21,   // number
    kActorHideEmotion       = 118,  // the lasting one, 34
    // Marks that end by themselves
    kActorBreakIce          = 62,
    kActorSmoke             = 63,
    kActorCriticalMark      = 92,
    kActorLuckyMark         = 95,
    kActorTotalMark         = 131,

    // --- Effects on it
    kActorEffectEnded       = 23,   // sender: the effect
    kActorCastEffectOff     = 84,
    kActorCastEffectOn      = 85,   // effect, ticks
    kActorTargetEffectOn    = 86,   // effect, ticks
    kActorTargetEffectOff   = 87,
    kActorStopEffect        = 109,  // effect: the oldest of them
    kActorAskEffect         = 120,  // int* with an effect: becomes -1 when it runs
    kActorAimEffects        = 143,  // effect, value
    kActorEffect7           = 20,
    kActorEffect68          = 36,
    kActorEffect336         = 126,
    kActorEffect790On       = 139,
    kActorEffect790Off      = 140,

    // --- Between an object and what is attached to it
    kActorAttachedEnded     = 48,   // sender: what was attached
    kActorMasterGone        = 49,
    kActorAttach            = 50,   // sender: the master
    kActorDetach            = 53,   // the mark ends

    // --- To the player's own character
    kPlayerStop             = 8,
    kPlayerLocalWalk        = 9,    // cell x, y
    kPlayerAttack           = 10,   // actor; 0: keeps attacking, 1: while the button is held
    kPlayerEndAction        = 13,
    kPlayerEndAttacks       = 15,
    kPlayerTurnTo           = 16,   // cell x, y
    kPlayerWalkTo           = 17,   // cell x, y
    kPlayerPickUp           = 18,   // item on the ground
    kPlayerAttackOnce       = 29,   // skill unit, its kind
    kPlayerStandUp          = 30,
    kPlayerSitDown          = 31,
    kPlayerKeepAttacking    = 40,   // skill unit, its kind
    kPlayerSkillOnActor     = 41,   // actor, skill
    kPlayerCast             = 42,
    kPlayerChase            = 60,   // actor
    kPlayerSkillOnCell      = 65,   // skill, cell x, y
    kPlayerCastOnCell       = 66,
    kPlayerSkillLevel       = 90,   // level, 1: even in a form that forbids skills
    kPlayerRequestWalk      = 91,   // cell x, y
    kPlayerSkillOnUnit      = 103,  // skill unit, const SkillAim*

    // --- To other objects
    kItemPlace              = 4,    // const ItemDropRecord*
    kSkillPlace             = 45,   // const SkillUnitRecord*
    kSkillChangeJob         = 47,   // job
    kSkillShow              = 119,  // a trap that was hidden
    kGraffitiId             = 22,   // id
    kGraffitiText           = 117,  // text, cell x, y
    kMarkStart              = 14,   // const Vec3* position, const SpriteNames* or null, action
    kMarkKind               = 22,   // master's id, kind
    kMarkMoveTo             = 29,   // const Vec3*
    kMarkStartDigit         = 64,   // const Vec3* position, digit, x offset
    kMarkAnimate            = 77,   // from the balloons that wait; players' characters ignore it
    kPointerShow            = 1,    // const float[2] x and z, not 0: red
    kPointerHide            = 2,    // ticks; 0: at once
    kCopyTint               = 0,    // red, green, blue
    kCopyFade               = 1,    // alpha, step
    kCopyValue              = 2,
    kCopyFreeze             = 3,
};
// clang-format on

// The second argument of an appearing actor.
enum AppearStyle : int {
    kAppearPlain = 0,
    kAppearFadingIn = 1,
    kAppearWithLight = 2,  // unless it is invisible
};
