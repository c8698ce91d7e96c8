// Chat lines about items: what other players get, which rented items expire, and the results of refining and
// feeding.
#include "gamemode/items/item_notices.h"

#include "gamemode/companions/pet_reactions.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/items/item_records.h"
#include "gamemode/trade/trade_offer.h"
#include "render/texts/msg_strings.h"
#include "session/chat/chat_line_kind.h"
#include "session/companions/companions.h"
#include "session/items/inventory.h"
#include "session/items/item_list.h"
#include "session/items/item_tables.h"
#include "session/party/party.h"
#include "session/session.h"
#include "ui/chat.h"
#include "world/actors/game_actor.h"

namespace {

constexpr TextColor kTeal = Rgb(0, 0xcd, 0xcd), kPale = Rgb(255, 0xc8, 0xc8),
                    kFeedRed = Rgb(0xf5, 0x1e, 0x1e);

void OnPrize(CGameMode&, ByteReader& in) {
    Report(MsgStr(kTextVictoryReward) + GetItemNameById(in.U16()) + MsgStr(kTextVictoryRewardEnd),
           kCyanColor);
}

// Looks the result up in `kLines` by its number and puts the item's name into the text of that
// row. Code 0 is the success in cyan, and codes 2 and 3 share the pale colour. A new code needs a
// new row at the end.
void OnRefined(CGameMode&, ByteReader& in) {
    struct Line {
        TextId text;
        TextColor color;
    };
    constexpr Line kLines[] = {{kTextRefined, kCyanColor},
                               {kTextNotRefined, kTeal},
                               {kTextCannotBeRefined, kPale},
                               {kTextCannotBeRefinedNow, kPale}};
    const std::uint32_t result = in.U32();
    // Keeps the index inside the table. Codes from 4 on are ignored, and the item id behind them
    // stays unread.
    if (result >= std::size(kLines)) return;
    Report(FormatMsg(kLines[result].text, GetItemNameById(in.U16())), kLines[result].color);
}

// --- Food

void ReportMissingFood(int itemId) {
    const std::string line = FormatMsg(kTextNothingToFeed, GetItemNameById(itemId));
    Report(line, kFeedRed);
}

// The packet holds a success byte and then the id of the food. The wait ends in both cases,
// because a refusal is an answer too.
void OnPetFed(CGameMode& mode, ByteReader& in) {
    mode.m_itemActions.petMeal.End();
    if (in.U8() != 0) return LetPetReact(mode, kPetIsFed);
    ReportMissingFood(in.U16());
}

void OnHomunculusFed(CGameMode& mode, ByteReader& in) {
    constexpr int kHungryEmotion = 4;
    mode.m_itemActions.homunculusMeal.End();
    if (in.U8() != 0) {
        // Only a successful meal sets the command to rest. After a failed one the command stays as
        // it was, and the player reads which food is missing.
        g_session.m_homun.command = HomunInfo::kRest;
        return;
    }
    ReportMissingFood(in.U16());
    if (CGameActor* homunculus = FindActor(g_session.m_homun.actorId))
        homunculus->Marks().ShowEmotion(kHungryEmotion);
}

// --- Items that other players get

void OnMemberGained(CGameMode&, ByteReader& in) {
    // The fields must be read in exactly this order, with the item's condition between its id and
    // its location. The condition is stored in the item before its full name is made.
    const int accountId = in.I32();
    ItemInfo item;
    item.SetItemId(in.U16());
    ReadCondition(in, item);
    item.location = in.U16();
    item.type = in.U8();
    const PartyMemberInfo* member = g_session.m_party.members.Find(accountId);
    // The player's own gains are skipped here. The null check must stay ahead of `member->name`
    // below.
    if (IsMe(accountId) || member == nullptr) return;
    GetChat().AddLine(FormatMsg(kTextMemberObtained, member->name, item.GetItemFullName()), kCyanColor,
                      kPartyItemLine);
}

// Reads the kind, the item, the finder's name and, unless the kind is `kFromNowhere`, a source.
// The line then goes to the chat and to the notice display.
void OnItemFindAnnounced(CGameMode& mode, ByteReader& in) {
    enum { kFromItem = 0, kFromMonster = 1, kFromNowhere = 2 };
    const int kind = in.U8();
    const std::string item = GetItemNameById(in.U16());
    const std::string name = in.FixedText(in.U8());
    std::string source;
    if (kind != kFromNowhere) {
        const std::size_t length = in.U8();
        // An item as the source is sent as an id of two bytes, a monster as a name with `length`
        // characters. Other kinds read no characters, so that nothing is taken for a name.
        source =
            kind == kFromItem ? GetItemNameById(in.U16()) : in.FixedText(kind == kFromMonster ? length : 0);
    }
    // One check covers all reads above, because nothing has been shown or changed until here.
    if (!in.Ok()) return;
    const std::string line = kind == kFromNowhere ? FormatMsg(kTextMemberObtainedItem, name, item)
                                                  : FormatMsg(kTextObtainedFromMonster, name, source, item);
    GetChat().AddLine(line, kGoldColor);
    mode.m_notice.Show(line);
}

// --- Rented items, and items that are bound to their owner

void OnRentalTimeLeft(CGameMode&, ByteReader& in) {
    const std::string name = GetItemTableEntry(in.U16()).identified.name;
    // The division drops the rest: 119 seconds are 1 minute, and 45 seconds are 0 minutes, which
    // selects the text with seconds.
    const int seconds = in.I32(), minutes = seconds / 60;
    Report(minutes != 0 ? FormatMsg(kTextExpiresInMinutes, name, minutes)
                        : FormatMsg(kTextExpiresInSeconds, name, seconds),
           kGoldColor);
    // An extra line for the last full minute, so 90 seconds produce two lines and 30 seconds just
    // one.
    if (minutes == 1) Report(FormatMsg(kTextExpiresSoon, name), kGoldColor);
}

void OnRentalExpired(CGameMode&, ByteReader& in) {
    const int index = in.U16();
    // The offer has to go first: pieces on offer are not part of the inventory's count, and the
    // removal below works on the inventory.
    TakeBackOffer(index);
    RemoveFromInventory(index, 1);
    Report(FormatMsg(kTextExpired, GetItemTableEntry(in.U16()).identified.name), kGoldColor);
}

void OnItemBound(CGameMode&, ByteReader& in) {
    // The name is made from the player's own item, so an index that the inventory doesn't hold
    // gives no line.
    if (const ItemInfo* item = g_session.m_inventory.Find(in.U16()))
        GetChat().AddLine(FormatMsg(kTextItemIsBound, item->GetItemFullName()), Rgb(255, 255, 0x6e));
}

// clang-format off
constexpr GamePacket kItemNoticesPackets[] = {
    {kTellPrize,         OnPrize},
    {kTellWeaponRefined, OnRefined},
    {kTellPetFed,        OnPetFed},
    {kTellHomunculusFed, OnHomunculusFed},
    {kTellMemberGained,  OnMemberGained},
    {kTellRareItemFound, OnItemFindAnnounced},
    {kTellRentalTime,    OnRentalTimeLeft},
    {kTellRentalEnd,     OnRentalExpired},
    {kTellItemBound,     OnItemBound},
};
// clang-format on

}  // namespace

constinit const GameHandlers kItemNoticesHandlers{kItemNoticesPackets, {}, {}};

std::string GetItemNameById(int itemId) {
    ItemInfo item;
    item.SetItemId(itemId);
    // A bare id says nothing about the item's state, so the state is set here. `OnMemberGained`
    // reads it from the packet instead.
    item.identified = true;
    return item.GetItemFullName();
}
