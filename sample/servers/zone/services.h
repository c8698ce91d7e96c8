// The smith, and the postman with what he brings.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "sample/servers/zone/inventory.h"

struct ZoneActor;
class Zone;

void StartDialogueWithSmith(ZoneActor& player, int npcId);  // smith.cpp
void ChooseSmithAnswer(ZoneActor& player, int npcId, int choice);
void StartDialogueWithPostman(ZoneActor& player, int npcId);  // mail.cpp
void ChoosePostmanAnswer(ZoneActor& player, int npcId, int choice);

struct SampleMail {
    std::string sender, title, text;
    int zeny = 0;
    SampleItem item{};  // a count of 0: there is none
    int id = 0;
    bool isRead = false;
    std::uint32_t time = 0;  // seconds since 1970
};
using Mailbox = std::vector<SampleMail>;  // the newest first
void DeliverMail(Zone& zone, const std::string& receiver, SampleMail mail);

struct Auction {
    int id;
    std::string seller;
    SampleItem item;
    int price, buyNow;
    std::uint32_t end;  // seconds since 1970
    std::string buyer{};
};
void OpenAuctions(ZoneActor& player);    // auctions.cpp
void OpenShopSearch(ZoneActor& player);  // shop_search.cpp
