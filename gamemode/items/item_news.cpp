// Chat lines about items: what others got, what runs out, what came of refining and feeding.
#include "gamemode/items/item_news.h"

#include "gamemode/companions/pet_words.h"
#include "gamemode/game_mode.h"
#include "gamemode/items/item_records.h"
#include "gamemode/subjects.h"
#include "gamemode/trade/trade_offer.h"
#include "render/texts/msg_strings.h"
#include "session/chat/chat_line_kind.h"
#include "session/companions/companions.h"
#include "session/items/inventory.h"
#include "session/items/item_bag.h"
#include "session/items/item_tables.h"
#include "session/party/party.h"
#include "session/session.h"
#include "ui/chat.h"
#include "world/actors/game_actor.h"

namespace {

constexpr TextColor kTeal = Rgb(0, 0xcd, 0xcd), kPale = Rgb(255, 0xc8, 0xc8),
                    kFeedRed = Rgb(0xf5, 0x1e, 0x1e);

void OnPrize(CGameMode&, ByteReader& in) {
    // The sentence is stored as two texts, so that the item's name can stand between them.
    Report(MsgStr(kTextVictoryReward) + NameItem(in.U16()) + MsgStr(kTextVictoryRewardEnd), kCyanColor);
}

// The result code is the index of a row in `kLines`, so the rows must stay in the order of the
// codes. Code 1, for example, gives `kTextNotRefined` in teal.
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
    // The code is unsigned, so one upper bound is enough: a -1 in the packet becomes 4294967295
    // and is dropped like 4.
    if (result >= std::size(kLines)) return;
    Report(FormatMsg(kLines[result].text, NameItem(in.U16())), kLines[result].color);
}

// ---- Food

void TellNoFood(int itemId) {
    const std::string line = FormatMsg(kTextNothingToFeed, NameItem(itemId));
    Report(line, kFeedRed);
}

// Ends the wait before looking at the result, so that a refused meal ends it too. The id of the
// food is read only if the result is 0.
void OnPetFed(CGameMode& mode, ByteReader& in) {
    mode.m_itemActs.petMeal.End();
    if (in.U8() != 0) return LetPetReact(mode, kPetIsFed);
    TellNoFood(in.U16());
}

void OnHomunculusFed(CGameMode& mode, ByteReader& in) {
    constexpr int kHungryEmotion = 4;
    mode.m_itemActs.homunculusMeal.End();
    if (in.U8() != 0) {
        g_session.m_homun.command = HomunInfo::kRest;
        return;
    }
    TellNoFood(in.U16());
    // The homunculus may have no actor at the moment. Then just the emotion is left out, as the
    // chat line is already written.
    if (CGameActor* homunculus = FindActor(g_session.m_homun.actorId))
        homunculus->Marks().ShowEmotion(kHungryEmotion);
}

// ---- What others got

void OnMemberGained(CGameMode&, ByteReader& in) {
    const int accountId = in.I32();
    ItemInfo item;
    item.SetItemId(in.U16());
    ReadCondition(in, item);
    item.location = in.U16();
    item.type = in.U8();
    // The name comes from the party list, so there is no line for an account that isn't in it.
    const PartyMemberInfo* member = g_session.m_party.members.Find(accountId);
    if (IsMe(accountId) || member == nullptr) return;
    GetChat().AddLine(FormatMsg(kTextMemberObtained, member->name, item.GetItemFullName()), kCyanColor,
                      kPartyItemLine);
}

void OnAnnounced(CGameMode& mode, ByteReader& in) {
    enum { kFromItem = 0, kFromMonster = 1, kFromNowhere = 2 };
    const int kind = in.U8();
    const std::string item = NameItem(in.U16());
    const std::string name = in.FixedText(in.U8());
    std::string source;
    if (kind != kFromNowhere) {
        // The length byte comes before both kinds of source. For an item it is read only to reach
        // the id behind it. An unknown kind takes a text of length 0.
        const std::size_t length = in.U8();
        source = kind == kFromItem ? NameItem(in.U16()) : in.FixedText(kind == kFromMonster ? length : 0);
    }
    // Checked after the last read, so a packet that ends too early shows nothing instead of half a
    // line.
    if (!in.Ok()) return;
    const std::string line = kind == kFromNowhere ? FormatMsg(kTextMemberObtainedItem, name, item)
                                                  : FormatMsg(kTextObtainedFromMonster, name, source, item);
    GetChat().AddLine(line, kGoldColor);
    mode.m_notice.Show(line);
}

// ---- Rented items, and those that bind themselves to their owner

void OnTimeLeft(CGameMode&, ByteReader& in) {
    const std::string name = GetItemTableEntry(in.U16()).identified.name;
    // Minutes are rounded down: 150 seconds are reported as 2 minutes, but 59 give 0 and are
    // reported as seconds.
    const int seconds = in.I32(), minutes = seconds / 60;
    Report(minutes != 0 ? FormatMsg(kTextExpiresInMinutes, name, minutes)
                        : FormatMsg(kTextExpiresInSeconds, name, seconds),
           kGoldColor);
    // This holds from 60 to 119 seconds, and the warning then follows the line with the minutes.
    if (minutes == 1) Report(FormatMsg(kTextExpiresSoon, name), kGoldColor);
}

void OnExpired(CGameMode&, ByteReader& in) {
    const int index = in.U16();
    // Inventory counts leave out the pieces on offer in a trade, so the offer is taken back before
    // the piece is removed.
    TakeBackOffer(index);
    TakeFromInventory(index, 1);
    Report(FormatMsg(kTextExpired, GetItemTableEntry(in.U16()).identified.name), kGoldColor);
}

void OnBound(CGameMode&, ByteReader& in) {
    if (const ItemInfo* item = g_session.m_inventory.Find(in.U16()))
        GetChat().AddLine(FormatMsg(kTextItemIsBound, item->GetItemFullName()), Rgb(255, 255, 0x6e));
}

// clang-format off
constexpr GamePacket kItemNewsPackets[] = {
    {kTellPrize,         OnPrize},
    {kTellWeaponRefined, OnRefined},
    {kTellPetFed,        OnPetFed},
    {kTellHomunculusFed, OnHomunculusFed},
    {kTellMemberGained,  OnMemberGained},
    {kTellFind,          OnAnnounced},
    {kTellRentalTime,    OnTimeLeft},
    {kTellRentalEnd,     OnExpired},
    {kTellItemBound,     OnBound},
};
// clang-format on

}  // namespace

constinit const GameSubject kItemNewsSubject{kItemNewsPackets, {}, {}};

// Only the id is known here, so the item is marked as identified by hand, and has no cards or
// refinement from the server.
std::string NameItem(int itemId) {
    ItemInfo item;
    item.SetItemId(itemId);
    item.identified = true;
    return item.GetItemFullName();
}
