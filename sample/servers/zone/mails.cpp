// Letters, with what is enclosed. Everybody has a box by his name, and the innkeeper has left a letter in
// each. Whom nobody plays answers at once.
#include <algorithm>
#include <utility>

#include "platform/clock.h"
#include "sample/servers/zone/services.h"
#include "sample/servers/zone/zone.h"
#include "sample/things.h"

namespace {

// Lets players exchange letters through boxes that the zone keeps by name. Handlers that act on a
// single letter get it from Find, and those that write keep the item and zeny in the bag's
// enclosed and enclosedZeny until Send puts them into the letter. GiveBack returns what was never
// sent, on request or when the player arrives. Deliver is the way into a box for letters that are
// sent, returned or written as an answer, and relies on BoxOf to create the box if need be.
bool HasEnclosure(const Letter& letter) { return letter.item.count != 0 || letter.zeny != 0; }

std::uint32_t Now() { return static_cast<std::uint32_t>(platform::SecondsSince1970()); }

Mailbox& BoxOf(Zone& zone, const std::string& name) {
    // try_emplace returns the existing box or a new one, and isNew tells which. Only a new box
    // gets the welcome, so taking or deleting that letter is final.
    const auto [box, isNew] = zone.mailboxes.try_emplace(name);
    if (isNew) {
        Letter welcome{.sender = "Innkeeper",
                       .title = "Welcome to the meadow",
                       .text =
                           "There is a bed for you at the inn, and soup.\nTake an apple for the way, and "
                           "what an auction costs.",
                       .zeny = 15000,
                       .item = {.index = 0, .itemId = kApple, .count = 2}};
        welcome.id = zone.NextId();
        welcome.time = Now();
        box->second.push_back(std::move(welcome));
    }
    return box->second;
}

Letter* Find(Zone& zone, Being& player, int id) {
    Mailbox& box = BoxOf(zone, player.name);
    // Only this player's box is searched, so nobody can open or empty a letter of others by its
    // id. The pointer returned is good until the box changes.
    const auto letter = std::ranges::find(box, id, &Letter::id);
    return letter == box.end() ? nullptr : &*letter;
}

void List(Zone& zone, Being& player, ByteReader&) {
    const Mailbox& box = BoxOf(zone, player.name);
    PacketWriter list(kTellMails);
    list.U32(box.size());
    for (const Letter& letter : box) {
        list.U32(letter.id).FixedText(letter.title, kMailTitleBytes).U8(letter.isRead);
        list.FixedText(letter.sender, kNameBytes).U32(letter.time);
    }
    Zone::Tell(player, list);
}

void Open(Zone& zone, Being& player, ByteReader& in) {
    Letter* letter = Find(zone, player, in.I32());
    // An unknown id gets no answer at all, unlike in the handlers below, which report a failure.
    if (letter == nullptr) return;
    letter->isRead = true;
    const BagItem& item = letter->item;
    PacketWriter packet(kTellMail);
    packet.U32(letter->id).FixedText(letter->title, kMailTitleBytes).FixedText(letter->sender, kNameBytes);
    packet.U32(0).U32(letter->zeny).U32(item.count).U16(item.itemId);
    packet.U16(TypeOf(item.itemId));
    DescribeCondition(packet, item);
    // The text goes out behind a byte with its length: "Soup" is sent as 4, the four letters, and
    // a 0 that the length leaves out.
    const std::string text = static_cast<char>(letter->text.size()) + letter->text;
    packet.Bytes({reinterpret_cast<const std::uint8_t*>(text.data()), text.size()}).U8(0);
    Zone::Tell(player, packet);
}

void TakeEnclosed(Zone& zone, Being& player, ByteReader& in) {
    Letter* letter = Find(zone, player, in.I32());
    const bool isThere = letter != nullptr && HasEnclosure(*letter);
    if (isThere) {
        // Item and zeny are exchanged for nothing as they are handed over. Asking twice thus
        // yields them once, and the second answer is kMailItemsNotTaken.
        if (letter->item.count != 0) Give(player, std::exchange(letter->item, {}));
        Pay(player, -std::exchange(letter->zeny, 0));
    }
    Zone::Tell(player, PacketWriter(kTellMailItemsTaken).U8(isThere ? kMailItemsTaken : kMailItemsNotTaken));
}

void Delete(Zone& zone, Being& player, ByteReader& in) {
    const int id = in.I32();
    const Letter* letter = Find(zone, player, id);
    // Refuses while something is enclosed, which would otherwise be lost with the letter.
    const bool isGone = letter != nullptr && !HasEnclosure(*letter);
    if (isGone) std::erase_if(BoxOf(zone, player.name), [id](const Letter& l) { return l.id == id; });
    Zone::Tell(player, PacketWriter(kTellMailDeleted).U32(id).U16(isGone ? kIsDone : kIsNotDone));
}

// ---- Writing

void GiveBack(Being& player, int what) {
    Bag& bag = BagOf(player);
    // The conditions exclude only the part that wasn't asked for: kResetMailItem returns the item,
    // kResetMailZeny the zeny, and any other value both.
    if (what != kResetMailZeny && bag.enclosed.count != 0) Give(player, std::exchange(bag.enclosed, {}));
    if (what != kResetMailItem && bag.enclosedZeny != 0) Pay(player, -std::exchange(bag.enclosedZeny, 0));
}

void Reset(Zone&, Being& player, ByteReader& in) { GiveBack(player, in.U16()); }

void Enclose(Zone&, Being& player, ByteReader& in) {
    // Index and count are read in this order, which is their order in the packet.
    const int index = in.U16(), count = in.I32();
    Bag& bag = BagOf(player);
    bool isDone = false;
    if (index == 0) {
        // With index 0, the count is an amount of zeny. It must be positive, since a negative one
        // would raise the zeny in the bag, and no more than the bag holds: of 1000 zeny, 1000 can
        // be enclosed but not 1001. An amount enclosed earlier has to be given back first.
        isDone = bag.enclosedZeny == 0 && count > 0 && count <= bag.zeny;
        if (isDone) bag.enclosedZeny = count;
        if (isDone) bag.zeny -= count;
    } else if (bag.enclosed.count == 0) {
        // Only tried while nothing is enclosed, so an item already there is never overwritten. If
        // the bag can't spare the items, the count is 0 and the answer is kIsNotDone.
        bag.enclosed = TakeOut(player, index, count);
        isDone = bag.enclosed.count != 0;
    }
    Zone::Tell(player, PacketWriter(kTellMailAttached).U16(index).U8(isDone ? kIsDone : kIsNotDone));
}

const Being* FindPerson(Zone& zone, const std::string& name) {
    for (const Being& being : zone.Beings()) {
        // Skips monsters, which have a kind and share their names with others of it.
        if (being.kind == nullptr && being.name == name) return &being;
    }
    return nullptr;
}

void Send(Zone& zone, Being& player, ByteReader& in) {
    const std::string receiver = in.FixedText(kNameBytes);
    Letter letter{.sender = player.name, .title = in.FixedText(kMailTitleBytes), .text = {}};
    in.Skip(1);  // the text's length
    letter.text = in.FixedText(in.Left());
    const Being* person = FindPerson(zone, receiver);
    // Somebody who is away is known by his box, which Arrive made sure of. The test must not call
    // BoxOf, or each name would become known by asking.
    const bool isKnown = person != nullptr || zone.mailboxes.contains(receiver);
    Zone::Tell(player, PacketWriter(kTellMailSent).U8(isKnown ? kIsDone : kIsNotDone));
    if (!isKnown) return;
    // Reached only for a known receiver. Otherwise the enclosed things stay in the bag, and the
    // player can send them to another name.
    letter.item = std::exchange(BagOf(player).enclosed, {});
    letter.zeny = std::exchange(BagOf(player).enclosedZeny, 0);
    // Reads the letter before it is moved from below. Its text thanks for a gift if an item or
    // zeny is enclosed.
    const Letter answer{.sender = receiver,
                        .title = "Re: " + letter.title,
                        .text = HasEnclosure(letter) ? "For me? How kind of you! Many thanks."
                                                     : "How nice to hear from you!"};
    Deliver(zone, receiver, std::move(letter));
    // Persons without a peer are played by nobody, and their answer goes to the box of the sender.
    // It is delivered directly rather than through Send, so two of them can't answer each other
    // forever.
    if (person != nullptr && person->peer == nullptr) Deliver(zone, player.name, answer);
}

void Return(Zone& zone, Being& player, ByteReader& in) {
    const int id = in.I32();
    const Letter* found = Find(zone, player, id);
    // Letters that carry the player's own name as sender are refused, as they would only come back
    // to the same box.
    const bool isDone = found != nullptr && found->sender != player.name;
    if (isDone) {
        // Copied first, since the next line erases the letter that found points to.
        Letter letter = *found;
        std::erase_if(BoxOf(zone, player.name), [id](const Letter& l) { return l.id == id; });
        Deliver(zone, std::exchange(letter.sender, player.name), letter);
    }
    Zone::Tell(player, PacketWriter(kTellMailReturned).U32(id).U16(isDone ? kIsDone : kIsNotDone));
}

// What he had enclosed when he left is at hand again. From now on he gets letters, also while he is away.
void Arrive(Zone& zone, Being& player) {
    GiveBack(player, kResetMail);
    BoxOf(zone, player.name);
}

constexpr ZonePacket kMailsPackets[] = {
    {kAskMails, List},           {kAskOpenMail, Open},
    {kAskDeleteMail, Delete},    {kAskMailItems, TakeEnclosed},
    {kAskResetMailItems, Reset}, {kAskAttachToMail, Enclose},
    {kAskSendMail, Send},        {kAskReturnMail, Return},
};

}  // namespace

void Deliver(Zone& zone, const std::string& receiver, Letter letter) {
    letter.id = zone.NextId();
    letter.time = Now();
    letter.isRead = false;
    Mailbox& box = BoxOf(zone, receiver);
    // New letters go to the front, which is the order that List sends. The reference is to the
    // letter in the box, because the parameter is empty-handed after the move.
    const Letter& added = *box.insert(box.begin(), std::move(letter));
    const Being* person = FindPerson(zone, receiver);
    // For a receiver who isn't in the zone the letter simply waits in the box.
    if (person == nullptr) return;
    PacketWriter news(kTellNewMail);
    news.U32(added.id).FixedText(added.title, kMailTitleBytes).FixedText(added.sender, kNameBytes);
    Zone::Tell(*person, news);
}

void MeetPostman(Being& player, int npcId) {
    OfferAnswers(player, npcId, "Is there mail for me?:What is up for auction?:Who sells what?:Good-bye");
}

void AnswerPostman(Being& player, int npcId, int choice) {
    // Counts from 1 in the order of the answers that MeetPostman offers. The fourth only ends the
    // talk.
    enum { kMail = 1, kAuctions, kShops };
    EndTalk(player, npcId);
    if (choice == kMail) Zone::Tell(player, PacketWriter(kTellMailWindow).U32(kOpensWindow));
    if (choice == kAuctions) OpenAuctions(player);
    if (choice == kShops) OpenShopSearch(player);
}

constinit const ZoneSubject kMailsSubject{.packets = kMailsPackets, .arrive = Arrive};
