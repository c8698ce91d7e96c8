// The player's letters, as their windows and packets share them.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "session/awaited.h"
#include "session/items/item_info.h"

struct MailHeaderInfo {
    int mailId = 0;
    std::string title;
    bool isRead = false;
    std::string sender;
    std::uint32_t time = 0;  // seconds since 1970

    bool operator==(const MailHeaderInfo&) const = default;
};

struct MailInfo {
    int mailId = 0;
    std::string title;
    std::string sender;
    std::uint32_t zeny = 0;
    ItemInfo item;  // attached, with its count
};

struct MailState {
    // A mail whose attachments were asked for
    struct Taking {
        int mailId;
        Awaited<Repeat::IsFree> answer{15000};
    };
    // On its way into the letter, until the server has answered.
    struct Attachment {
        int itemIndex;  // or `kZenyIndex`
        int count;
    };

    std::vector<MailHeaderInfo> list;
    MailInfo open;
    Awaited<Repeat::Costs> sending;  // a letter
    // Both in the order of the requests
    std::vector<Taking> taking;
    std::vector<Attachment> attaching;
    int enclosedZeny = 0;  // that the server has taken, until it tells how many he has
};
