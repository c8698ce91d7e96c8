// The smith, and the postman with what he brings.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "sample/servers/zone/bag.h"

struct Being;
class Zone;

void MeetSmith(Being& player, int npcId);  // workshop.cpp
void AnswerSmith(Being& player, int npcId, int choice);
void MeetPostman(Being& player, int npcId);  // mails.cpp
void AnswerPostman(Being& player, int npcId, int choice);

struct Letter {
    std::string sender, title, text;
    int zeny = 0;
    BagItem item{};  // a count of 0: there is none
    int id = 0;
    bool isRead = false;
    std::uint32_t time = 0;  // seconds since 1970
};
using Mailbox = std::vector<Letter>;  // the newest first
void Deliver(Zone& zone, const std::string& receiver, Letter letter);

struct Auction {
    int id;
    std::string seller;
    BagItem item;
    int price, buyNow;
    std::uint32_t end;  // seconds since 1970
    std::string buyer{};
};
void OpenAuctions(Being& player);    // auctions.cpp
void OpenShopSearch(Being& player);  // shop_search.cpp
