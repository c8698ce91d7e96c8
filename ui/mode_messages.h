// What windows, actors, effects and packet handlers ask of the game mode: `g_modeMgr.SendMsg(number, p1, ...)`.
// Texts are `const char*` and read during the call only, as records are. Those without a result give 0.
#pragma once

// clang-format off
enum GameModeMessage : int {
    // The way out, and the game itself
    kModeConnectionLost       = 1,    // tells it in a box, then kModeBackToLogin
    kModeGetMapName           = 9,    // gives const char*
    kModeKickPlayer           = 14,   // account
    kModeKickAll              = 15,
    kModeTogglePlayerGauge    = 41,   // HP and SP over the player
    kModeCommand              = 42,   // number of the command, three texts (ChatArguments*) or null
    kModeLeaveGame            = 88,
    kModeMusicSwitched        = 90,   // plays or stops as the option has it
    kModeRequestLeave         = 128,
    kModeBackToLogin          = 141,

    // Administrators' and ranking requests
    kModeNothing36            = 36,
    kModeNothing85            = 85,
    kModeSummonPlayer         = 91,   // name
    kModeMoveToMap            = 92,   // map, x, y
    kModeNothing98            = 98,
    kModeEmptyChat            = 116,
    kModeChangeMapType        = 142,  // 1: on
    kModeChangeCellType       = 143,  // x, y, 0 or 1
    kModeChangeOption         = 144,  // option word
    kModeRemoveByAccount      = 156,  // account as text
    kModeSummonByName         = 157,  // name
    kModeRecallByAccount      = 158,  // account as text
    kModeRecallByName         = 159,  // name
    kModeNothing160           = 160,
    kModeNothing161           = 161,
    kModeRequest1c0           = 162,
    kModeNothing167           = 167,
    kModeCheckPlayer          = 178,  // name in 24 bytes
    kModeRequest212           = 179,  // name in 24 bytes
    kModeRequest1f9           = 180,  // account
    kModeBlacksmithRanking    = 181,
    kModeAlchemistRanking     = 182,
    kModeTaekwonRanking       = 184,
    kModeKillerRanking        = 188,
    kModeRequest279           = 247,
    kModeRequestList4050      = 248,
    kModeRequestList4051      = 249,
    kModeRevive               = 251,
    kModeRequestList4052      = 252,
    kModeCollect              = 278,  // target of the collecting machine

    // Chat
    kModePublicChat           = 6,    // the chat-input line, as the other chats
    kModeBroadcast            = 7,    // 0 to 5; odd: on this map only. 0, 1: with the name; 4, 5: blue
    kModeWhisper              = 11,   // name, 1: a greeting to all friends
    kModePartyChat            = 66,
    kModeManner               = 117,  // account, kind, amount
    kModeGuildChat            = 129,
    kModeLiftChatBan          = 151,  // minutes; the player of the menu
    kModeImposeChatBan        = 152,  // minutes; the player of the menu
    kModeSayRandomLine        = 166,  // 0: a scream, 1: a joke
    kModeChannelChat          = 255,

    // Chat rooms
    kModeMakeRoom             = 43,   // settings
    kModeChangeRoom           = 44,   // settings
    kModeEnterRoom            = 45,   // chat room, password or null
    kModeSetRoomRole          = 46,   // name, role
    kModeExpelFromRoom        = 47,   // name
    kModeLeaveRoom            = 48,

    // The player's own acts, the world's cells and the camera
    kModeCursorTarget         = 4,    // two numbers that the ground cursor gets as float, a third
    kModeCursorState          = 5,    // for the ground cursor
    kModeRestart              = 25,   // 0: at the save point, 1: back to the characters
    kModeAttackFollow         = 26,   // 0: forget the target
    kModeRequestStatus        = 29,
    kModeRaiseStatus          = 30,   // id of the status value, amount
    kModeEmotion              = 31,   // number
    kModeCountUsers           = 32,
    kModeEmotionEnded         = 33,
    kModeStopAttack           = 73,
    kModeWarpTo               = 74,   // map, skill
    kModeMemo                 = 75,
    kModeShakeCamera          = 122,  // 0: 650 ms, 1: 200 ms, from 650: milliseconds
    kModeSetCameraShake       = 135,  // three const float*
    kModePickUp               = 136,  // item on the ground
    kModeAction               = 137,  // kind, target
    kModeWalk                 = 138,  // x, y
    kModeTurn                 = 139,  // direction of the body, of the head

    // People who talk
    kModeContactNpc           = 10,   // actor, job and kind of contact in one record
    kModeNextPage             = 22,   // npc
    kModeChooseAnswer         = 23,   // choice, npc
    kModeCloseDialogue        = 89,   // npc
    kModeEnterNumber          = 99,   // npc, number
    kModeShowIllustration     = 100,  // name of the picture, position
    kModeEnterText            = 165,  // npc or 0, text

    // Items: the drag, the inventory, what is worn
    kModeDropItem             = 16,   // item, count
    kModeDragReleased         = 17,   // x, y on the screen
    kModeEndDrag              = 18,
    kModeWearItem             = 19,   // item, location
    kModeTakeOffItem          = 20,   // slot (15: ammunition), 1: of the second set; gives 1 when it was asked for
    kModeDropDraggedItem      = 21,   // count
    kModeUseItem              = 27,   // item
    kModeWearByShortcut       = 87,   // item, location
    kModeIdentifyItem         = 121,  // item
    kModeListCardTargets      = 123,  // card
    kModeInsertCard           = 124,  // item, card; both -1: cancelled
    kModeMakeItem             = 130,  // item id, the three added items
    kModeDragPicture          = 134,  // name of the item
    kModeMakeArrow            = 153,  // item id
    kModeRepairItem           = 175,  // entry of the repair list; -1: cancelled
    kModeRefineItem           = 183,  // item
    kModeCookItem             = 208,  // item id, kind
    kModeSaveShortcut         = 253,  // slot
    kModeShowEquipment        = 254,  // 1: others may see it

    // Storage and cart
    kModeInventoryToStorage   = 55,   // item, count; so the next ones
    kModeStorageToInventory   = 56,
    kModeCloseStorage         = 57,
    kModeInventoryToCart      = 76,
    kModeCartToInventory      = 77,
    kModeStorageToCart        = 78,
    kModeCartToStorage        = 79,
    kModeRemoveCart           = 80,
    kModeRemoveFalcon         = 132,  // the three ask for the same
    kModeRemoveMount          = 133,
    kModeChangeCart           = 154,  // number of the cart

    // Shops of the game
    kModeBuyFromNpc           = 34,   // what stands in the purchase list
    kModeSellToNpc            = 35,   // what stands in the sell list
    kModeOpenSelling          = 37,   // npc
    kModeOpenBuying           = 38,   // npc
    kModeCloseShops           = 40,
    kModeBuyForCash           = 250,  // points
    kModeSellForPoints        = 263,  // id of the conversion
    kModeCancelSellForPoints  = 264,  // id of the conversion

    // Exchange, and players' shops
    kModeAskExchange          = 49,   // account
    kModeAnswerExchange       = 50,   // 3: yes, 4: no
    kModeAddToExchange        = 51,   // item (0: zeny), count
    kModeLockExchange         = 52,
    kModeCancelExchange       = 53,
    kModeConcludeExchange     = 54,
    kModeCloseShop            = 81,
    kModeOpenShop             = 82,   // title, 1: open, else give it up
    kModeBuyFromShop          = 83,   // seller, shop
    kModeVisitShop            = 84,   // seller
    kModeCloseShopWindows     = 246,
    kModeCloseBuyingStore     = 266,
    kModeOpenBuyingStore      = 267,  // title, 1: open, else give it up, limit in zeny
    kModeVisitBuyingStore     = 268,  // buyer
    kModeSellToBuyingStore    = 269,  // buyer, store

    // Party
    kModeCreateParty          = 58,   // name
    kModeInviteToParty        = 59,   // name
    kModeAnswerParty          = 60,   // party, 0: no
    kModeLeaveParty           = 61,
    kModeExpelFromParty       = 62,   // name
    kModeMarkPartyMember      = 63,   // account, x, y
    kModeUnmarkPartyMember    = 64,   // account
    kModeUnmarkParty          = 65,
    kModeShareExperience      = 96,   // mode
    kModeSendNewParty         = 169,  // not used, two options
    kModeRequestParty         = 170,
    kModePartyOptions         = 260,  // experience, two options about items
    kModeChangePartyLeader    = 261,  // account
    kModeOpenPartyBooking     = 262,
    kModeOpenPartyList        = 265,

    // Guild
    kModeSendEmblem           = 102,  // bytes, their number
    kModeSendMemberPositions  = 103,
    kModeSendPositions        = 104,
    kModeRequestGuild         = 105,
    kModeBreakUpGuild         = 106,  // name of the guild
    kModeRequestGuildPage     = 107,  // page
    kModeRequestEmblem        = 108,  // guild
    kModeRequestGuildMember   = 109,  // value
    kModeLeaveGuild           = 110,  // reason
    kModeExpelFromGuild       = 111,  // the member's three ids, reason
    kModeCreateGuild          = 112,  // name
    kModeAnswerGuild          = 114,  // guild, answer
    kModeInviteToGuild        = 115,  // account
    kModeSendGuildNotice      = 118,  // guild, subject, text
    kModeAskAlliance          = 119,  // account
    kModeAnswerAlliance       = 120,  // account, answer
    kModeDeclareHostility     = 125,  // account
    kModeWantEmblem           = 126,  // guild
    kModeEndRelation          = 127,  // guild, relation
    kModeTellMemberOnline     = 140,  // name, 1: came, 0: left
    kModeMarkGuildMember      = 171,  // account, x, y
    kModeUnmarkGuildMember    = 172,  // account
    kModeUnmarkGuild          = 173,

    // Friends, marriage, adoption, and the menu about another player
    kModeMenuChosen           = 24,   // ordinal of the entry
    kModeSetMenuName          = 101,  // name
    kModeAnswerMarriage       = 168,  // not used, answer
    kModeAnswerAdoption       = 174,  // not used, answer
    kModeAnswerFriend         = 176,  // account, character, answer
    kModeRemoveFriend         = 177,  // account, character

    // Skills
    kModeRaiseSkill           = 67,   // skill
    kModeSkillOnActor         = 69,   // skill, target, level (0: the player's), 1: also where acts are restricted
    kModeSkillOnCell          = 70,   // ground-skill record
    kModeEndTargeting         = 71,
    kModeStartTargeting       = 72,   // kind, skill (SkillInfo*) or null, level
    kModeShoutSkill           = 86,   // skill, actor that shouts, actor whose name is said
    kModeRaiseTargetingLevel  = 93,   // by how much
    kModeLowerTargetingLevel  = 94,   // by how much
    kModeGetTargetingKind     = 95,   // 0: none
    kModeGetTargetingLevel    = 97,
    kModeUseSkill             = 113,  // skill (SkillInfo*), level, 1: also where acts are restricted
    kModeSkillOnCellWithText  = 131,  // ground-skill record, text
    kModeChooseAutoSpell      = 164,  // skill; 0: none
    kModeChooseListedSkill    = 257,  // skill (0: none), kind of the list

    // Pet, homunculus, mercenary
    kModeNamePet              = 145,  // name
    kModeHatchPet             = 146,  // item
    kModePetEmotion           = 147,  // value
    kModePetReaction          = 148,  // number; -1: none
    kModeTamePet              = 149,  // target
    kModePetMenu              = 150,  // 0: state, 1: feed, 2: perform, 3: back into the egg, 4: take its things off
    kModeHomunculusMenu       = 185,  // 0: state, 1: feed, 2: delete
    kModeNameHomunculus       = 186,  // name
    kModeMercenaryMenu        = 187,  // 1: state, 2: delete
    kModeHomunculusStandBy    = 190,
    kModeStarPlace            = 191,  // kind of the place, felt for good

    // Mail
    kModeRequestMails         = 192,
    kModeSendMail             = 193,  // receiver, title, body: its length in a byte, text, zero
    kModeResetMailItems       = 194,  // 0: all, 1: item, 2: zeny
    kModeOpenMail             = 195,  // mail
    kModeAttachToMail         = 196,  // item (0: zeny), count
    kModeDeleteMail           = 197,  // mail
    kModeReturnMail           = 198,  // mail, sender
    kModeTakeMailItems        = 199,  // mail

    // Auction
    kModeAuctionKind          = 200,  // kind
    kModeAuctionItem          = 201,  // item, count
    kModeCreateAuction        = 202,  // price now, price to buy at once, hours
    kModeCancelAuction        = 203,  // auction
    kModeBid                  = 204,  // auction, amount
    kModeSearchAuction        = 205,  // kind, price (kind 5) or text (kind 4), page
    kModeListOwnAuctions      = 206,  // kind
    kModeEndAuction           = 207,  // auction

    // Replays
    kModeStartRecording       = 270,
    kModeStopRecording        = 271,
    kModePlayReplay           = 272,
    kModePauseReplay          = 273,
    kModeEndReplay            = 274,  // back to the list of replays
    kModeReplayFaster         = 275,
    kModeReplaySlower         = 276,
    kModeLeaveReplay          = 277,  // back to the choice of a service
};
// clang-format on
