// The player's mail. Its windows and its packet handlers share it.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "session/items/item_info.h"
#include "session/pending_request.h"

struct MailHeaderInfo {
    int mailId = 0;
    std::string title;
    bool isRead = false;
    std::string sender;
    std::uint32_t time = 0;  // In seconds since 1970.

    bool operator==(const MailHeaderInfo&) const = default;
};

struct MailInfo {
    int mailId = 0;
    std::string title;
    std::string sender;
    std::uint32_t zeny = 0;
    ItemInfo item;  // The attached item, with its count.
};

struct MailState {
    // A mail from which the player has requested the attached items.
    struct AttachmentRequest {
        int mailId;
        PendingRequest<Repeat::IsFree> answer{15000};
    };
    // Something that the player has attached to a new mail, while the server hasn't answered yet.
    struct PendingAttachment {
        int itemIndex;  // An inventory index, or `kZenyIndex`.
        int count;
    };

    std::vector<MailHeaderInfo> list;
    MailInfo open;
    PendingRequest<Repeat::CostsPlayer> sending;  // The pending request to send a mail.
    // Both lists are in the order of the requests.
    std::vector<AttachmentRequest> taking;
    std::vector<PendingAttachment> attaching;
    // The zeny in the mail that the player is writing. The player's own zeny doesn't include them any more.
    int enclosedZeny = 0;
};
