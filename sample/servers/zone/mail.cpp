// Mail, with which players can send items and zeny. Everybody has a mailbox, in which a mail from the
// innkeeper is waiting. Players and NPCs controlled by the server answer at once.
#include <algorithm>
#include <utility>

#include "platform/clock.h"
#include "sample/content_ids.h"
#include "sample/servers/zone/services.h"
#include "sample/servers/zone/zone.h"

namespace {

// Keeps a mailbox per name in the zone, and handles the requests to read, write, return and delete
// mail. Attachments travel in steps: AttachToMail moves them from the inventory into mailItem and
// mailZeny, SendMail from there into the mail, and TakeAttachment from the mail to its receiver.
// Sent mails, returned mails and automatic answers all go through DeliverMail, which also notifies
// a receiver who is in the zone. GetMailbox creates a missing box, so the other functions needn't
// check for one.
bool HasAttachment(const SampleMail& mail) { return mail.item.count != 0 || mail.zeny != 0; }

std::uint32_t GetCurrentTime() { return static_cast<std::uint32_t>(platform::SecondsSince1970()); }

Mailbox& GetMailbox(Zone& zone, const std::string& name) {
    // Leaves an existing box alone, so the welcome mail is added only once, by whichever call
    // first asks for the name. If that call comes from DeliverMail, the new mail ends up in front
    // of the welcome.
    const auto [box, isNew] = zone.mailboxes.try_emplace(name);
    if (isNew) {
        SampleMail welcome{.sender = "Innkeeper",
                           .title = "Welcome to the meadow",
                           .text =
                               "There is a bed for you at the inn, and soup.\nTake an apple for the way, and "
                               "what an auction costs.",
                           .zeny = 15000,
                           .item = {.index = 0, .itemId = kApple, .count = 2}};
        welcome.id = zone.MakeId();
        welcome.time = GetCurrentTime();
        box->second.push_back(std::move(welcome));
    }
    return box->second;
}

// Searches only the player's own box, so the id of somebody else's mail gives null. The result
// points into the box: don't use it after mails have been added or erased.
SampleMail* Find(Zone& zone, ZoneActor& player, int id) {
    Mailbox& box = GetMailbox(zone, player.name);
    const auto mail = std::ranges::find(box, id, &SampleMail::id);
    return mail == box.end() ? nullptr : &*mail;
}

void SendMailList(Zone& zone, ZoneActor& player, ByteReader&) {
    const Mailbox& box = GetMailbox(zone, player.name);
    PacketWriter list(kTellMails);
    list.U32(box.size());
    for (const SampleMail& mail : box) {
        list.U32(mail.id).FixedText(mail.title, kMailTitleBytes).U8(mail.isRead);
        list.FixedText(mail.sender, kNameBytes).U32(mail.time);
    }
    Zone::Send(player, list);
}

void Open(Zone& zone, ZoneActor& player, ByteReader& in) {
    SampleMail* mail = Find(zone, player, in.I32());
    if (mail == nullptr) return;
    mail->isRead = true;
    const SampleItem& item = mail->item;
    PacketWriter packet(kTellMail);
    packet.U32(mail->id).FixedText(mail->title, kMailTitleBytes).FixedText(mail->sender, kNameBytes);
    packet.U32(0).U32(mail->zeny).U32(item.count).U16(item.itemId);
    packet.U16(GetItemType(item.itemId));
    WriteItemDetails(packet, item);
    // One byte with the length goes before the text, such as 5 for "Hello". The 0 written at the
    // end isn't counted in it.
    const std::string text = static_cast<char>(mail->text.size()) + mail->text;
    packet.Bytes({reinterpret_cast<const std::uint8_t*>(text.data()), text.size()}).U8(0);
    Zone::Send(player, packet);
}

void TakeAttachment(Zone& zone, ZoneActor& player, ByteReader& in) {
    SampleMail* mail = Find(zone, player, in.I32());
    const bool isThere = mail != nullptr && HasAttachment(*mail);
    if (isThere) {
        // The exchange leaves the mail without an item, and the next line does the same with the
        // zeny. A repeated request therefore finds no attachment and is refused, and the mail can
        // now be deleted.
        if (mail->item.count != 0) GiveItem(player, std::exchange(mail->item, {}));
        // A negative payment gives zeny to the player: the 15000 of the welcome mail become a
        // payment of -15000.
        Pay(player, -std::exchange(mail->zeny, 0));
    }
    Zone::Send(player, PacketWriter(kTellMailItemsTaken).U8(isThere ? kMailItemsTaken : kMailItemsNotTaken));
}

void DeleteMail(Zone& zone, ZoneActor& player, ByteReader& in) {
    const int id = in.I32();
    const SampleMail* mail = Find(zone, player, id);
    // A mail that still holds an item or zeny is kept, so that deleting can't destroy them.
    const bool isGone = mail != nullptr && !HasAttachment(*mail);
    if (isGone)
        std::erase_if(GetMailbox(zone, player.name), [id](const SampleMail& l) { return l.id == id; });
    Zone::Send(player, PacketWriter(kTellMailDeleted).U32(id).U16(isGone ? kIsDone : kIsNotDone));
}

// ---- Writing a mail

void ReturnAttachment(ZoneActor& player, int what) {
    // Each part is skipped only if the request names the other part. Any value besides
    // kResetMailZeny and kResetMailItem, such as kResetMail, returns both. Empty parts are skipped
    // too, so calling this again does no harm.
    SampleItemList& inventory = GetInventory(player);
    if (what != kResetMailZeny && inventory.mailItem.count != 0)
        GiveItem(player, std::exchange(inventory.mailItem, {}));
    if (what != kResetMailItem && inventory.mailZeny != 0) Pay(player, -std::exchange(inventory.mailZeny, 0));
}

void Reset(Zone&, ZoneActor& player, ByteReader& in) { ReturnAttachment(player, in.U16()); }

void AttachToMail(Zone&, ZoneActor& player, ByteReader& in) {
    // The declarators are evaluated from left to right, so the index is read before the count, as
    // the packet has them.
    const int index = in.U16(), count = in.I32();
    SampleItemList& inventory = GetInventory(player);
    bool isDone = false;
    // Index 0 stands for zeny. A player with 1000 zeny can attach 1 to 1000; 0, negative amounts
    // and 1001 are refused, and so is a second amount while one is attached.
    if (index == 0) {
        isDone = inventory.mailZeny == 0 && count > 0 && count <= inventory.zeny;
        if (isDone) inventory.mailZeny = count;
        if (isDone) inventory.zeny -= count;
    } else if (inventory.mailItem.count == 0) {
        // A failed attempt returns a count of 0, which leaves the place free for another try.
        inventory.mailItem = TakeItemSilently(player, index, count);
        isDone = inventory.mailItem.count != 0;
    }
    Zone::Send(player, PacketWriter(kTellMailAttached).U16(index).U8(isDone ? kIsDone : kIsNotDone));
}

const ZoneActor* FindPerson(Zone& zone, const std::string& name) {
    for (const ZoneActor& actor : zone.GetActors()) {
        // Monsters have a kind, so a mail to "Meadow Hare" doesn't find one of them.
        if (actor.kind == nullptr && actor.name == name) return &actor;
    }
    return nullptr;
}

void SendMail(Zone& zone, ZoneActor& player, ByteReader& in) {
    const std::string receiver = in.FixedText(kNameBytes);
    SampleMail mail{.sender = player.name, .title = in.FixedText(kMailTitleBytes), .text = {}};
    in.Skip(1);  // The text's length.
    mail.text = in.FixedText(in.BytesLeft());
    const ZoneActor* person = FindPerson(zone, receiver);
    // Looks the name up without GetMailbox, which would create a box for every mistyped receiver.
    // The box makes a player known who isn't in the zone now.
    const bool isKnown = person != nullptr || zone.mailboxes.contains(receiver);
    Zone::Send(player, PacketWriter(kTellMailSent).U8(isKnown ? kIsDone : kIsNotDone));
    // Returns before the attachment is moved, so after a wrong name it is still at hand for the
    // next try.
    if (!isKnown) return;
    mail.item = std::exchange(GetInventory(player).mailItem, {});
    mail.zeny = std::exchange(GetInventory(player).mailZeny, 0);
    // Has to be built before the mail is moved into DeliverMail, because it reads the title and
    // the attachment. "Apples" is answered with "Re: Apples".
    const SampleMail answer{
        .sender = receiver,
        .title = "Re: " + mail.title,
        .text = HasAttachment(mail) ? "For me? How kind of you! Many thanks." : "How nice to hear from you!"};
    DeliverMail(zone, receiver, std::move(mail));
    // Only somebody who is in the zone without a connected player answers. A receiver known merely
    // by a mailbox has no person here, and stays silent.
    if (person != nullptr && person->peer == nullptr) DeliverMail(zone, player.name, answer);
}

void ReturnMail(Zone& zone, ZoneActor& player, ByteReader& in) {
    const int id = in.I32();
    const SampleMail* found = Find(zone, player, id);
    const bool isDone = found != nullptr && found->sender != player.name;
    if (isDone) {
        // A copy is needed, because erasing the mail from the box ends the life of what found
        // points to.
        SampleMail mail = *found;
        std::erase_if(GetMailbox(zone, player.name), [id](const SampleMail& l) { return l.id == id; });
        DeliverMail(zone, std::exchange(mail.sender, player.name), mail);
    }
    Zone::Send(player, PacketWriter(kTellMailReturned).U32(id).U16(isDone ? kIsDone : kIsNotDone));
}

// Gives back what the player has attached to a mail that was never sent. Also creates the player's mailbox,
// so that mail arrives even while the player is offline.
void OnMapLoaded(Zone& zone, ZoneActor& player) {
    ReturnAttachment(player, kResetMail);
    GetMailbox(zone, player.name);
}

constexpr ZonePacket kPackets[] = {
    {kAskMails, SendMailList},       {kAskOpenMail, Open},         {kAskDeleteMail, DeleteMail},
    {kAskMailItems, TakeAttachment}, {kAskResetMailItems, Reset},  {kAskAttachToMail, AttachToMail},
    {kAskSendMail, SendMail},        {kAskReturnMail, ReturnMail},
};

}  // namespace

void DeliverMail(Zone& zone, const std::string& receiver, SampleMail mail) {
    // A returned mail also gets a new id and time and counts as unread, so to its receiver it is a
    // new mail.
    mail.id = zone.MakeId();
    mail.time = GetCurrentTime();
    mail.isRead = false;
    Mailbox& box = GetMailbox(zone, receiver);
    // Inserting at the front makes SendMailList show the newest mail first. From here on the
    // stored mail has to be read, since the parameter has been moved from.
    const SampleMail& added = *box.insert(box.begin(), std::move(mail));
    const ZoneActor* person = FindPerson(zone, receiver);
    if (person == nullptr) return;
    PacketWriter update(kTellNewMail);
    update.U32(added.id).FixedText(added.title, kMailTitleBytes).FixedText(added.sender, kNameBytes);
    Zone::Send(*person, update);
}

void StartDialogueWithPostman(ZoneActor& player, int npcId) {
    SendAnswerMenu(player, npcId, "Is there mail for me?:What is up for auction?:Who sells what?:Good-bye");
}

void ChoosePostmanAnswer(ZoneActor& player, int npcId, int choice) {
    // Numbered like the answers in StartDialogueWithPostman, from 1. "Good-bye" is 4 and only gets
    // the close button.
    enum { kMail = 1, kAuctions, kShops };
    SendCloseButton(player, npcId);
    if (choice == kMail) Zone::Send(player, PacketWriter(kTellMailWindow).U32(kOpensWindow));
    if (choice == kAuctions) OpenAuctions(player);
    if (choice == kShops) OpenShopSearch(player);
}

constinit const ZoneHandlers kZoneMailHandlers{.packets = kPackets, .onMapLoaded = OnMapLoaded};
