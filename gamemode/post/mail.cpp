// The player's mail: the list, the mail that is being read, and the attachments of a mail that is being
// written.
#include "session/post/mail.h"

#include <algorithm>

#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/items/item_records.h"
#include "gamemode/requests.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "replay/client_event.h"
#include "session/items/inventory.h"
#include "session/session.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

constexpr TextColor kNewMailColor = Rgb(0xfe, 0xc6, 0x4f);

MailState& GetMailState() { return g_session.m_mail; }

// --- Requests

void SendMail(CGameMode&, const std::string& receiver, const std::string& title, const std::string& body) {
    PacketWriter packet(kAskSendMail);
    packet.FixedText(TruncateText(receiver, kNameBytes - 1), kNameBytes);
    packet.FixedText(TruncateText(AddCharsetCode(title), kMailTitleBytes - 1), kMailTitleBytes);
    packet.Text(body.c_str()).Send();  // Only the text before the first zero is sent.
    GetMailState().enclosedZeny = 0;   // The zeny is sent with the mail.
}

// The response doesn't contain the number of pieces or the amount of zeny, so the request is remembered.
void AttachToMail(CGameMode&, int item, int count) {
    ClientEvent::RecordRequest(kModeAttachToMail.number, item, count);
    GetMailState().attaching.push_back({item, count});
    PacketWriter(kAskAttachToMail).U16(item).U32(count).Send();
}

void ReturnMail(CGameMode&, int mail, const std::string& sender) {
    PacketWriter packet(kAskReturnMail);
    packet.U32(mail);
    packet.FixedText(TruncateText(sender, kNameBytes - 1), kNameBytes).Send();
}

// Does nothing if the attachments of this mail are already requested. A response contains no mail id, so it
// belongs to the oldest request. That is why requests without a response are removed after a timeout.
void TakeMailItems(CGameMode& mode, int mail) {
    auto& taking = GetMailState().taking;
    std::erase_if(taking,
                  [](const MailState::AttachmentRequest& asked) { return asked.answer.HasTimedOut(); });
    if (std::ranges::find(taking, mail, &MailState::AttachmentRequest::mailId) != taking.end()) return;
    ClientEvent::RecordRequest(kModeTakeMailItems.number, mail);
    taking.push_back({mail});
    taking.back().answer.Begin();
    SendU32<kAskMailItems>(mode, mail);
}

// --- The list

// If the window with the list is closed, the list stays empty.
void OnMailList(CGameMode&, ByteReader& in) {
    constexpr std::size_t kRecord = 73;
    std::uint32_t count = in.U32();
    GetMailState().list.clear();
    if (count != 0 && g_windowMgr.GetWindow(kMailListWnd) == nullptr) return;
    for (; count > 0 && in.BytesLeft() >= kRecord; --count) {
        MailHeaderInfo& mail = GetMailState().list.emplace_back();
        mail.mailId = in.I32();
        mail.title = in.FixedText(kMailTitleBytes);
        mail.isRead = in.U8() != 0;
        mail.sender = in.FixedText(kNameBytes);
        mail.time = in.U32();
    }
}

void OnMailWindow(CGameMode&, ByteReader& in) {
    const std::uint32_t action = in.U32();
    if (action == kOpensWindow) {
        Ask(kModeRequestMails);
        g_windowMgr.MakeWindow(kMailListWnd);
    } else if (action == kClosesWindow) {
        g_windowMgr.CloseWindow(kMailListWnd);
    }
}

void OnNewMail(CGameMode&, ByteReader& in) {
    if (in.U32() == 0) return;
    GetChat().AddLine(MsgStr(kTextNewMail), kNewMailColor);
    Ask(kModeRequestMails);
}

// --- The mail that is being read

void OnMailRead(CGameMode&, ByteReader& in) {
    const std::string noTitle(5, ' ');
    MailInfo mail;
    mail.mailId = in.I32();
    mail.title = in.FixedText(kMailTitleBytes);
    if (mail.title.empty()) mail.title = noTitle;
    mail.sender = in.FixedText(kNameBytes);
    in.Skip(4);
    mail.zeny = in.U32();
    mail.item.count = in.I32();
    const int itemId = in.U16();
    mail.item.type = in.U16();
    ReadCondition(in, mail.item);
    // The item isn't in a list and has no index. Its id is used instead, because a record without an index
    // counts as empty.
    mail.item.itemIndex = itemId;
    if (itemId != 0) mail.item.SetItemId(itemId);
    GetMailState().open = mail;

    if (UIWindow* window = g_windowMgr.MakeWindow(kMailViewWnd))
        Ask(*window, kShowMailText, in.FixedText(in.BytesLeft()));
    const auto header = std::ranges::find(GetMailState().list, mail.mailId, &MailHeaderInfo::mailId);
    if (header != GetMailState().list.end()) header->isRead = true;
}

// Closes the mail, unless the player has opened another one meanwhile.
void CloseMail(int mailId) {
    if (GetMailState().open.mailId == mailId) g_windowMgr.CloseWindow(kMailViewWnd);
}

void OnMailDeleteResult(CGameMode&, ByteReader& in) {
    const int mailId = in.I32();
    if (in.U16() != kIsDone) return Report(MsgStr(kTextMailNotDeleted), kRefusalColor);
    GetChat().AddLine(MsgStr(kTextMailDeleted), kWhite);
    CloseMail(mailId);
    const auto mail = std::ranges::find(GetMailState().list, mailId, &MailHeaderInfo::mailId);
    if (mail != GetMailState().list.end()) GetMailState().list.erase(mail);
}

void OnMailReturned(CGameMode&, ByteReader& in) {
    const int mailId = in.I32();
    if (in.I16() != kIsDone) return Report(MsgStr(kTextMailNotReturned), kRefusalColor);
    GetChat().AddLine(MsgStr(kTextMailReturned), kWhite);
    CloseMail(mailId);
    Ask(kModeRequestMails);
}

// If the inventory has no room for the items, they stay in the mail, and the mail can't be deleted.
void OnMailItemsTaken(CGameMode&, ByteReader& in) {
    const int result = in.U8();
    auto& taking = GetMailState().taking;
    const int mailId = taking.empty() ? 0 : taking.front().mailId;
    if (!taking.empty()) taking.erase(taking.begin());
    if (result == kMailItemsNotTaken) Report(MsgStr(kTextAttachmentNotReceived), kRefusalColor);
    if (result == kNoRoomForMailItems) Report(MsgStr(kTextNoRoomForAttachment), kRefusalColor);
    if (result != kMailItemsTaken) return;
    GetChat().AddLine(MsgStr(kTextAttachmentReceived), kWhite);
    if (GetMailState().open.mailId != mailId) return;
    GetMailState().open.item = {};
    GetMailState().open.zeny = 0;
}

// --- The mail that is being written

void OnMailSent(CGameMode&, ByteReader& in) {
    const int result = in.U8();
    GetMailState().sending.End();
    if (result == kIsDone) {
        GetMailState().enclosedZeny = 0;
        GetChat().AddLine(MsgStr(kTextMailSent), kWhite);
        g_windowMgr.CloseWindow(kMailViewWnd);
    } else if (result == kIsNotDone) {
        Report(MsgStr(kTextMailHasNoRecipient), kRefusalColor);
    }
    g_windowMgr.Ask(kMailListWnd, kMailSendResult, result == kIsDone);
}

void OnItemAttached(CGameMode&, ByteReader& in) {
    const int index = in.U16(), result = in.U8();
    auto& attaching = GetMailState().attaching;
    const auto request = std::ranges::find(attaching, index, &MailState::PendingAttachment::itemIndex);
    const int count = request == attaching.end() ? 0 : request->count;
    if (request != attaching.end()) attaching.erase(request);
    if (result == kIsDone && index != kZenyIndex) {
        if (count > 0) RemoveFromInventory(index, count);
    } else if (result == kIsDone) {
        g_session.m_zeny = std::max(0, g_session.m_zeny - count);
        GetMailState().enclosedZeny = count;
    } else {
        Report(MsgStr(kTextCannotBeMailed), kRefusalColor);
        // Removes the refused item or zeny from the form, unless the player has entered another amount of
        // zeny meanwhile.
        const auto later = std::ranges::find(attaching, kZenyIndex, &MailState::PendingAttachment::itemIndex);
        if (index != kZenyIndex || later == attaching.end())
            g_windowMgr.Ask(kMailListWnd, kGiveItemBack, index);
    }
}

// clang-format off
constexpr GamePacket kMailPackets[] = {
    {kTellMails,          OnMailList},
    {kTellMail,           OnMailRead},
    {kTellMailItemsTaken, OnMailItemsTaken},
    {kTellMailSent,       OnMailSent},
    {kTellNewMail,        OnNewMail},
    {kTellMailAttached,   OnItemAttached},
    {kTellMailDeleted,    OnMailDeleteResult},
    {kTellMailWindow,     OnMailWindow},
    {kTellMailReturned,   OnMailReturned},
};
constexpr GameMessage kMailMessages[] = {
    On<kModeRequestMails, SendEmptyPacket<kAskMails>>,
    On<kModeSendMail, SendMail>,
    On<kModeResetMailItems, SendU16<kAskResetMailItems>>,
    On<kModeOpenMail, SendU32<kAskOpenMail>>,
    On<kModeAttachToMail, AttachToMail>,
    On<kModeDeleteMail, SendU32<kAskDeleteMail>>,
    On<kModeReturnMail, ReturnMail>,
    On<kModeTakeMailItems, TakeMailItems>,
};
// clang-format on

}  // namespace

constinit const GameHandlers kMailHandlers{kMailPackets, kMailMessages, {}};
