// What the smith and the postman offer: work on items, mail, auctions and the search for shops.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "sample/servers/zone/inventory.h"

struct ZoneActor;
class Zone;

void StartDialogueWithSmith(ZoneActor& player, int npcId);  // Defined in smith.cpp.
void ChooseSmithAnswer(ZoneActor& player, int npcId, int choice);
void StartDialogueWithPostman(ZoneActor& player, int npcId);  // Defined in mail.cpp.
void ChoosePostmanAnswer(ZoneActor& player, int npcId, int choice);

struct SampleMail {
    std::string sender, title, text;
    int zeny = 0;
    SampleItem item{};  // The count is 0 if no item is attached.
    int id = 0;
    bool isRead = false;
    std::uint32_t time = 0;  // When the mail was sent, in seconds since 1970.
};
using Mailbox = std::vector<SampleMail>;  // The newest mail is the first.
void DeliverMail(Zone& zone, const std::string& receiver, SampleMail mail);

struct Auction {
    int id;
    std::string seller;
    SampleItem item;
    int price, buyNow;
    std::uint32_t end;  // In seconds since 1970.
    std::string buyer{};
};
void OpenAuctions(ZoneActor& player);    // Defined in auctions.cpp.
void OpenShopSearch(ZoneActor& player);  // Defined in shop_search.cpp.
