// The requests to the game mode, for example `Ask(kModeWalk, x, y)`. If no mode handles a request that has a
// result, the result is 0 or empty. The next free number is 290. Don't change a number, because recordings
// contain some of them.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "session/chat/chat_arguments.h"
#include "shell/mode_mgr.h"

enum ChatRoomRole : int;
enum ExperienceShare : int;      // session/party/party.h
enum GuildRelation : int;        // session/guild/guild.h
enum MenuCode : int;             // gamemode/input/actor_menu.h
enum class PictureLayout : int;  // gamemode/hud/npc_picture.h

// shell/packet_values.h
enum AuctionReset : int;
enum AuctionSearch : int;
enum HomunculusCommand : int;
enum MailReset : int;
enum MercenaryCommand : int;
enum OwnAuctions : int;
enum PetCommand : int;
enum PlayerAction : int;
enum RestartChoice : int;

struct ChatRoomInfo;
struct GroundSkillRecord;
struct GuildMemberKey;
struct GuildPositionChange;
struct GuildPositionInfo;
struct ItemInfo;
struct RepairEntry;
struct SkillInfo;

// How a broadcast line looks: with the name of the speaker before it, without the name, or in blue.
enum class BroadcastStyle { Named, Plain, Blue };
enum class SkillLines { Screams, Jokes };
inline constexpr int kLongShake = 650, kShortShake = 200;  // Durations of camera shakes, in milliseconds.

// clang-format off
// --- Leaving, the connection, and the game itself

// Shows a message box, and then goes back to the login.
inline constexpr Request<void> kModeConnectionLost{1};
// The file of the current map, such as "meadow.rsw".
inline constexpr Request<std::string> kModeGetWorldFile{9};
// Shows or hides the HP and SP gauges above the player.
inline constexpr Request<void> kModeTogglePlayerGauge{41};
inline constexpr Request<void, int /*number*/, ChatArguments /*the rest of the typed line*/> kModeCommand{42};
inline constexpr Request<void> kModeLeaveGame{88};
inline constexpr Request<void> kModeMusicSwitched{90};  // Applies the option for music after it was changed.
inline constexpr Request<void> kModeBackToLogin{141};
inline constexpr Request<void> kModeRequestPaymentPlan{162};  // Asks how long the account may still play.

// --- Commands for operators
inline constexpr Request<void, int /*account*/> kModeKickPlayer{14};
inline constexpr Request<void> kModeKickAll{15};
// Creates the item or the monster with this name. "LEVEL" and similar words raise the operator's own values.
inline constexpr Request<void, std::string /*name*/> kModeCreateByName{91};
inline constexpr Request<void, std::string /*map*/, int /*x*/, int /*y*/> kModeMoveToMap{92};
// The server never responds to this request.
inline constexpr Request<void, int /*skill*/, std::string /*name*/> kModeRenameSkill{98};
inline constexpr Request<void, bool /*skill points; else status points*/> kModeResetPoints{142};
inline constexpr Request<void, int /*x*/, int /*y*/, bool> kModeChangeCellType{143};
inline constexpr Request<void, int /*option word*/> kModeChangeOption{144};
inline constexpr Request<void, std::string /*account as text*/> kModeRemoveByAccount{156};
inline constexpr Request<void, std::string /*name*/> kModeSummonByName{157};
inline constexpr Request<void, std::string /*account as text*/> kModeRecallByAccount{158};
inline constexpr Request<void, std::string /*name*/> kModeRecallByName{159};
inline constexpr Request<void, std::string /*name in 24 bytes*/> kModeCheckPlayer{178};
// The command "/rc". Only the server knows what it does.
inline constexpr Request<void, std::string /*name in 24 bytes*/> kModeTypedRc{179};

// --- Rankings, and the player's list of monsters to hunt
inline constexpr Request<void> kModeBlacksmithRanking{181};
inline constexpr Request<void> kModeAlchemistRanking{182};
inline constexpr Request<void> kModeTaekwonRanking{184};
inline constexpr Request<void> kModeKillerRanking{188};
inline constexpr Request<void> kModeHuntingList{247};
inline constexpr Request<void> kModeTamerRanking{248};
inline constexpr Request<void> kModeDeathKnightRanking{249};
inline constexpr Request<void> kModeCollectorRanking{252};

// --- Chat
inline constexpr Request<void, std::string /*line*/> kModePublicChat{6};
inline constexpr Request<void, BroadcastStyle, bool /*on this map only*/, std::string /*line*/> kModeBroadcast{7};
inline constexpr Request<void, std::string /*name*/, std::string /*line*/, bool /*is a greeting to all friends*/> kModeWhisper{11};
inline constexpr Request<void, std::string /*line*/> kModePartyChat{66};
inline constexpr Request<void, std::string /*line*/> kModeGuildChat{129};
inline constexpr Request<void, int /*minutes, for the player of the context menu*/> kModeLiftChatBan{151};
inline constexpr Request<void, int /*minutes, for the player of the context menu*/> kModeImposeChatBan{152};
inline constexpr Request<void, SkillLines> kModeSayRandomLine{166};  // Says a random scream or joke.
inline constexpr Request<void, std::string /*line*/> kModeChannelChat{255};

// --- Chat rooms
inline constexpr Request<void, ChatRoomInfo /*settings*/> kModeMakeRoom{43};
inline constexpr Request<void, ChatRoomInfo /*settings*/> kModeChangeRoom{44};
inline constexpr Request<void, int /*chat room*/, std::string /*password*/> kModeEnterRoom{45};
inline constexpr Request<void, std::string /*name*/, ChatRoomRole> kModeSetRoomRole{46};
inline constexpr Request<void, std::string /*name*/> kModeExpelFromRoom{47};
inline constexpr Request<void> kModeLeaveRoom{48};

// --- The player's actions, the cells of the map, and the camera
inline constexpr Request<void, int /*x*/, int /*z*/, bool /*is red*/> kModeShowCursorTarget{4};
inline constexpr Request<void, int /*delay in ticks*/> kModeHideCursorTarget{5};
inline constexpr Request<void, RestartChoice> kModeRestart{25};
inline constexpr Request<void> kModeRevive{251};  // Revives the player at the same position.
inline constexpr Request<void, int /*id of the status value*/, int /*amount*/> kModeRaiseStatus{30};
inline constexpr Request<void, int /*number*/> kModeEmotion{31};
inline constexpr Request<void> kModeCountUsers{32};
inline constexpr Request<void> kModeEmotionEnded{33};
inline constexpr Request<void> kModeStopAttack{73};
inline constexpr Request<void, std::string /*map*/, int /*skill*/> kModeWarpTo{74};
inline constexpr Request<void> kModeMemorizePosition{75};
inline constexpr Request<void, int /*milliseconds*/> kModeShakeCamera{122};
inline constexpr Request<void, float /*shake of the viewed point*/, float /*of the distance*/, float /*of the latitude*/> kModeSetCameraShake{135};
inline constexpr Request<void, int /*item on the ground*/> kModePickUp{136};
inline constexpr Request<void, PlayerAction, int /*target*/> kModeAction{137};
inline constexpr Request<void, int /*x*/, int /*y*/> kModeWalk{138};
inline constexpr Request<void, int /*direction of the body*/, int /*of the head*/> kModeTurn{139};

// --- NPCs and quests
inline constexpr Request<void, int /*npc*/> kModeNextPage{22};
inline constexpr Request<void, int /*choice*/, int /*npc*/> kModeChooseAnswer{23};
inline constexpr Request<void, int /*npc*/> kModeCloseDialogue{89};
inline constexpr Request<void, int /*npc*/, long long /*number*/> kModeEnterNumber{99};
inline constexpr Request<void, std::string /*name of the image*/, PictureLayout> kModeShowIllustration{100};
inline constexpr Request<void, int /*npc or 0*/, std::string /*text*/> kModeEnterText{165};
inline constexpr Request<void, int /*quest*/, bool /*active; else paused*/> kModeSetQuestActive{280};

// --- Items: dragging, inventory, equipment
inline constexpr Request<void, int /*item*/, int /*count*/> kModeDropItem{16};
inline constexpr Request<void, int /*x on the screen*/, int /*y*/> kModeDragReleased{17};
inline constexpr Request<void> kModeEndDrag{18};
inline constexpr Request<void, int /*item*/, int /*location*/> kModeWearItem{19};
// Wears an item that will then be bound to the character. Call this after the player has agreed.
inline constexpr Request<void, int /*item*/, int /*location*/> kModeBindAndWearItem{281};
// Returns whether the request was sent.
inline constexpr Request<bool, int /*slot; 15: ammunition*/, bool /*is a costume*/> kModeTakeOffItem{20};
inline constexpr Request<void, int /*item*/> kModeUseItem{27};
inline constexpr Request<void, int /*item*/, int /*location*/> kModeWearByShortcut{87};
inline constexpr Request<void, int /*item*/> kModeIdentifyItem{121};
inline constexpr Request<void, int /*card*/> kModeListCardTargets{123};
inline constexpr Request<void, int /*item*/, int /*card; both -1: cancelled*/> kModeInsertCard{124};
// Returns whether the request was sent.
inline constexpr Request<bool, int /*item id; 0: nothing*/, std::array<ItemInfo, 3> /*additional materials*/> kModeMakeItem{130};
inline constexpr Request<void, std::string /*name of the item*/> kModeDragItemIcon{134};
inline constexpr Request<void, int /*item id*/> kModeMakeArrow{153};
inline constexpr Request<void, std::optional<RepairEntry> /*empty: cancelled*/> kModeRepairItem{175};
inline constexpr Request<void, int /*item*/> kModeRefineItem{183};
inline constexpr Request<void, int /*item id*/, int /*kind*/> kModeCookItem{208};
inline constexpr Request<void, int /*slot*/> kModeSaveShortcut{253};
inline constexpr Request<void, bool /*other players may see it*/> kModeShowEquipment{254};

// --- Storage and cart
inline constexpr Request<void, int /*item*/, int /*count*/> kModeInventoryToStorage{55};
inline constexpr Request<void, int /*item*/, int /*count*/> kModeStorageToInventory{56};
inline constexpr Request<void> kModeCloseStorage{57};
inline constexpr Request<void, int /*item*/, int /*count*/> kModeInventoryToCart{76};
inline constexpr Request<void, int /*item*/, int /*count*/> kModeCartToInventory{77};
inline constexpr Request<void, int /*item*/, int /*count*/> kModeStorageToCart{78};
inline constexpr Request<void, int /*item*/, int /*count*/> kModeCartToStorage{79};
inline constexpr Request<void> kModeRemoveCart{80};
// This request and the next one send the same packet as `kModeRemoveCart`.
inline constexpr Request<void> kModeRemoveFalcon{132};
inline constexpr Request<void> kModeRemoveMount{133};
inline constexpr Request<void, int /*number of the cart*/> kModeChangeCart{154};

// --- Shops of NPCs
inline constexpr Request<void> kModeBuyFromNpc{34};  // Buys the items in the purchase list.
inline constexpr Request<void> kModeSellToNpc{35};  // Sells the items in the sell list.
inline constexpr Request<void, int /*npc*/> kModeOpenSelling{37};
inline constexpr Request<void, int /*npc*/> kModeOpenBuying{38};
inline constexpr Request<void> kModeCloseShops{40};
inline constexpr Request<void, int /*points*/> kModeBuyForCash{250};
inline constexpr Request<void, int /*id of the conversion*/> kModeConvertItems{263};
inline constexpr Request<void, int /*id of the conversion*/> kModeCancelConversion{264};

// --- Trades between players, and players' shops
inline constexpr Request<void, int /*account*/> kModeAskExchange{49};
inline constexpr Request<void, bool /*agrees*/> kModeAnswerExchange{50};
// Returns whether the request was sent.
inline constexpr Request<bool, int /*item; 0: zeny*/, long long /*count*/> kModeAddToExchange{51};
inline constexpr Request<void> kModeLockExchange{52};
inline constexpr Request<void> kModeCancelExchange{53};
inline constexpr Request<void> kModeConcludeExchange{54};
inline constexpr Request<void> kModeCloseShop{81};
inline constexpr Request<void, std::string /*title*/, bool /*open the shop; else cancel*/> kModeOpenShop{82};
inline constexpr Request<void, int /*seller*/, int /*shop*/> kModeBuyFromShop{83};
inline constexpr Request<void, int /*seller*/> kModeVisitShop{84};
inline constexpr Request<void> kModeCloseShopWindows{246};
inline constexpr Request<void> kModeCloseBuyingStore{266};
inline constexpr Request<void, std::string /*title*/, bool /*open the shop; else cancel*/, int /*limit in zeny*/> kModeOpenBuyingStore{267};
inline constexpr Request<void, int /*buyer*/> kModeVisitBuyingStore{268};
inline constexpr Request<void, int /*buyer*/, int /*store*/> kModeSellToBuyingStore{269};
inline constexpr Request<void, bool /*buying stores; else vending shops*/, int /*lowest price; 0: any*/, int /*highest price; 0: any*/, std::vector<int> /*items*/, std::vector<int> /*cards*/> kModeSearchShops{282};
inline constexpr Request<void> kModeFindMoreShops{283};
inline constexpr Request<void, std::uint32_t /*owner*/, std::uint32_t /*entry*/, int /*item id*/> kModeLocateShop{284};
inline constexpr Request<void> kModeEndShopSearch{285};

// --- Party
inline constexpr Request<void, std::string /*name*/> kModeCreateParty{58};
inline constexpr Request<void, std::string /*name*/> kModeInviteToParty{59};
inline constexpr Request<void, int /*party*/, bool /*joins*/> kModeAnswerParty{60};
inline constexpr Request<void> kModeLeaveParty{61};
inline constexpr Request<void, std::string /*name*/> kModeExpelFromParty{62};
inline constexpr Request<void, int /*account*/, int /*x*/, int /*y*/> kModeMarkPartyMember{63};
inline constexpr Request<void> kModeUnmarkParty{65};
inline constexpr Request<void, ExperienceShare> kModeShareExperience{96};
inline constexpr Request<void, bool /*all members may pick up items*/, bool /*items are shared*/> kModeCreatePartyWithOptions{169};
// The sitting player has quickly shaken their head five times.
inline constexpr Request<void> kModeReportHeadShakes{170};
inline constexpr Request<void, ExperienceShare, bool /*all members may pick up items*/, bool /*items are shared*/> kModePartyOptions{260};
inline constexpr Request<void, int /*account*/> kModeChangePartyLeader{261};
inline constexpr Request<void, int /*level*/, int /*map*/, std::array<int, 6> /*jobs; -1: none*/> kModeRegisterBooking{286};
inline constexpr Request<void, std::array<int, 6> /*jobs*/> kModeChangeBooking{287};
inline constexpr Request<void> kModeWithdrawBooking{288};
inline constexpr Request<void, int /*level; 0: any*/, int /*map; 0: any*/, int /*job; -1: any*/, int /*the last entry received so far*/> kModeSearchBookings{289};

// --- Guild
inline constexpr Request<void, std::vector<std::uint8_t> /*image*/> kModeSendEmblem{102};
inline constexpr Request<void, std::vector<GuildPositionChange>> kModeSendMemberPositions{103};
inline constexpr Request<void, std::vector<GuildPositionInfo>> kModeSendPositions{104};
inline constexpr Request<void> kModeRequestGuild{105};
inline constexpr Request<void, std::string /*name of the guild*/> kModeBreakUpGuild{106};
inline constexpr Request<void, int /*page*/> kModeRequestGuildPage{107};
inline constexpr Request<void, int /*guild*/> kModeRequestEmblem{108};
inline constexpr Request<void, int /*account*/> kModeRequestGuildMember{109};
inline constexpr Request<void, std::string /*reason*/> kModeLeaveGuild{110};
inline constexpr Request<void, GuildMemberKey /*member*/, std::string /*reason*/> kModeExpelFromGuild{111};
inline constexpr Request<void, std::string /*name*/> kModeCreateGuild{112};
inline constexpr Request<void, int /*guild*/, bool /*joins*/> kModeAnswerGuild{114};
inline constexpr Request<void, int /*account*/> kModeInviteToGuild{115};
inline constexpr Request<void, int /*guild*/, std::string /*subject*/, std::string /*text*/> kModeSendGuildNotice{118};
inline constexpr Request<void, int /*account*/> kModeAskAlliance{119};
inline constexpr Request<void, int /*account*/, bool /*agrees*/> kModeAnswerAlliance{120};
inline constexpr Request<void, int /*account*/> kModeDeclareHostility{125};
inline constexpr Request<void, int /*guild*/> kModeQueueEmblemRequest{126};
inline constexpr Request<void, int /*guild*/, GuildRelation> kModeEndRelation{127};
inline constexpr Request<void, std::string /*name*/, bool /*is online*/> kModeReportMemberOnline{140};
inline constexpr Request<void, int /*account*/, int /*x*/, int /*y*/> kModeMarkGuildMember{171};
inline constexpr Request<void, int /*account*/> kModeUnmarkGuildMember{172};
inline constexpr Request<void> kModeUnmarkGuild{173};

// --- Friends, marriage, adoption, and the menu about another player
inline constexpr Request<void, MenuCode, int /*actor*/> kModeMenuChosen{24};
inline constexpr Request<void, int /*who asked*/, bool /*agrees*/> kModeAnswerMarriage{168};
inline constexpr Request<void, int /*account*/> kModeAskAdoption{180};
inline constexpr Request<void, int /*who asked*/, bool /*agrees*/> kModeAnswerAdoption{174};
inline constexpr Request<void, int /*account*/, int /*character*/, bool /*agrees*/> kModeAnswerFriend{176};
inline constexpr Request<void, int /*account*/, int /*character*/> kModeRemoveFriend{177};
inline constexpr Request<void, std::string /*name*/> kModeAddFriend{279};

// --- Skills
inline constexpr Request<void, int /*skill*/> kModeRaiseSkill{67};
inline constexpr Request<void, int /*skill*/, int /*target*/, int /*level; 0: the player's*/, bool /*also allowed where actions are restricted*/> kModeSkillOnActor{69};
inline constexpr Request<void, GroundSkillRecord /*ground-skill record*/> kModeSkillOnCell{70};
inline constexpr Request<void> kModeEndTargeting{71};
inline constexpr Request<void, int /*number of levels*/> kModeRaiseTargetingLevel{93};
inline constexpr Request<void, int /*number of levels*/> kModeLowerTargetingLevel{94};
inline constexpr Request<void, SkillInfo, int /*level*/, bool /*also allowed where actions are restricted*/> kModeUseSkill{113};
inline constexpr Request<void, GroundSkillRecord /*ground-skill record*/, std::string /*text*/> kModeSkillOnCellWithText{131};
inline constexpr Request<void, int /*skill; 0: none*/> kModeChooseAutoSpell{164};
inline constexpr Request<void, int /*skill (0: none)*/, int /*kind of the list*/> kModeChooseListedSkill{257};

// --- Pet, homunculus, mercenary
inline constexpr Request<void, std::string /*name*/> kModeNamePet{145};
inline constexpr Request<void, int /*item*/> kModeHatchPet{146};
inline constexpr Request<void, int /*value*/> kModePetEmotion{147};
inline constexpr Request<void, int /*number; -1: none*/> kModePetReaction{148};
inline constexpr Request<void, int /*target*/> kModeTamePet{149};
inline constexpr Request<void, int /*target of the collecting machine*/> kModeCollect{278};
inline constexpr Request<void, PetCommand> kModePetMenu{150};
inline constexpr Request<void, HomunculusCommand> kModeHomunculusMenu{185};
inline constexpr Request<void, std::string /*name*/> kModeNameHomunculus{186};
inline constexpr Request<void, MercenaryCommand> kModeMercenaryMenu{187};
inline constexpr Request<void> kModeHomunculusStandBy{190};
inline constexpr Request<void, int /*kind of place or target in the question of the server; the choice is permanent*/> kModeAcceptStarPlace{191};

// --- Mail
inline constexpr Request<void> kModeRequestMails{192};
inline constexpr Request<void, std::string /*receiver*/, std::string /*title*/, std::string /*text, after its length in one byte*/> kModeSendMail{193};
inline constexpr Request<void, MailReset> kModeResetMailItems{194};
inline constexpr Request<void, int /*mail*/> kModeOpenMail{195};
inline constexpr Request<void, int /*item (0: zeny)*/, int /*count*/> kModeAttachToMail{196};
inline constexpr Request<void, int /*mail*/> kModeDeleteMail{197};
inline constexpr Request<void, int /*mail*/, std::string /*sender*/> kModeReturnMail{198};
inline constexpr Request<void, int /*mail*/> kModeTakeMailItems{199};

// --- Auction
inline constexpr Request<void, AuctionReset> kModeResetAuction{200};
inline constexpr Request<void, int /*item*/, int /*count*/> kModeSetAuctionItem{201};
inline constexpr Request<void, int /*first price*/, int /*price to buy at once*/, int /*hours*/> kModeCreateAuction{202};
inline constexpr Request<void, int /*auction*/> kModeCancelAuction{203};
inline constexpr Request<void, int /*auction*/, int /*amount*/> kModeBid{204};
inline constexpr Request<void, AuctionSearch, int /*number*/, std::string /*name*/, int /*page*/> kModeSearchAuction{205};
inline constexpr Request<void, OwnAuctions> kModeListOwnAuctions{206};
inline constexpr Request<void, int /*auction*/> kModeEndAuction{207};

// --- Replays
inline constexpr Request<void> kModeStartRecording{270};
inline constexpr Request<void> kModeStopRecording{271};
inline constexpr Request<void> kModePlayReplay{272};
inline constexpr Request<void> kModePauseReplay{273};
inline constexpr Request<void> kModeRewindReplay{274};  // Goes back to the beginning of the recording.
inline constexpr Request<void> kModeReplayFaster{275};
inline constexpr Request<void> kModeReplaySlower{276};
inline constexpr Request<void> kModeLeaveReplay{277};  // Goes back to the list of recordings.
// clang-format on
