/*
 * Describes the windows for questions, party, friends and party search in constant tables and
 * hands these to the window manager. Each row ties an id to the function that makes the window,
 * and to its layout, traits or owner where it has them. The messenger can be reached by two ids:
 * its own, and an alias whose functions work on the same window but choose the saved tab after
 * opening it. RegisterPartyWindows passes on both tables.
 */
#include "windows/party/party_windows.h"

#include "session/options.h"
#include "session/session.h"
#include "ui/window_mgr.h"
#include "windows/party/friend_option_wnd.h"
#include "windows/party/messenger_group_wnd.h"
#include "windows/party/party_booking_help_wnd.h"
#include "windows/party/party_setting_wnd.h"
#include "windows/party/request_wnds.h"
#include "windows/party/seek_party_list_wnd.h"
#include "windows/party/seek_party_mb_wnd.h"
#include "windows/party/seek_party_wnd.h"

namespace {

// clang-format off
constexpr WndInfoRow kQuestionLayout{.name = "REQUESTWNDINFO", .x = Centred(200), .y = Scaled(200), .w = 280, .h = 120,
                                     .sizeRule = WndInfoRow::kExactly};
// The valid sizes equal `kMinWidth` and `kMinHeight` of the messenger, so change them together.
// Below a height of 180, its row count would no longer be right.
constexpr WndInfoRow kMessengerLayout{.name = "MESSENGERGROUPWNDINFO", .x = FromEnd(222), .y = Scaled(120), .w = 212,
                                      .h = 180, .validW = 166, .validH = 180};
// The height of 180 fits a player without a party. UIPartySettingWnd::Arrange sets 245 for a party
// member, to make room for the row about experience.
constexpr WndInfoRow kSettingLayout{.name = "PARTYSETTINGWNDINFO", .x = Centred(200), .y = Scaled(120), .w = 130,
                                    .h = 180};
constexpr WndInfoRow kFriendOptionLayout{.name = "FRIENDOPTIONWNDINFO", .x = Centred(100), .y = Scaled(120), .w = 280,
                                         .h = 94, .sizeRule = WndInfoRow::kExactly};
constexpr WndInfoRow kSeekLayout{.name = "SEEKPARTYWNDINFO", .x = Centred(200), .y = Scaled(200), .w = 152, .h = 199};
constexpr WndInfoRow kRegisterLayout{.name = "SEEKPARTYMBWNDINFO", .x = Centred(200), .y = Scaled(100), .w = 360,
                                     .h = 350};
constexpr WndInfoRow kListLayout{.name = "SEEKPARTYLISTWNDINFO", .x = Centred(45), .y = Scaled(65), .w = 550, .h = 350};
constexpr WndInfoRow kJobsLayout{.name = "JOBLISTWNDINFO", .x = Centred(360), .y = Scaled(200), .w = 152, .h = 199};

// Makes the row for a question. They all share one layout and the layer for questions. Traits
// given by the caller replace the default instead of being added to it, so a row with
// `kIsRecorded` doesn't have `kRecordsButtons`.
template <typename Window>
constexpr UIWindowRow MakeQuestionRow(int id, unsigned traits = kRecordsButtons) {
    return {.id = id, .make = MakeUI<Window>, .layout = &kQuestionLayout, .traits = traits, .layer = UILayer::Questions};
}

constexpr UIWindowRow kPartyWindows[] = {
    MakeQuestionRow<UIJoinPartyAcceptWnd>(kJoinPartyAcceptWnd, kIsRecorded),
    MakeQuestionRow<UIJoinGuildAcceptWnd>(kJoinGuildAcceptWnd, kIsRecorded),
    MakeQuestionRow<UIAllyGuildAcceptWnd>(kAllyGuildAcceptWnd, kIsRecorded),
    MakeQuestionRow<UICoupleAcceptWnd>(kCoupleAcceptWnd, kIsRecorded),
    MakeQuestionRow<UIBabyAcceptWnd>(kBabyAcceptWnd, kIsRecorded),
    MakeQuestionRow<UIBabyAcceptWnd2>(kBabyAcceptWnd2, kIsRecorded),
    MakeQuestionRow<UIJoinFriendAcceptWnd>(kJoinFriendAcceptWnd, kIsRecorded),
    MakeQuestionRow<UIStarPlaceAcceptWnd>(kStarPlaceAcceptWnd, kIsRecorded),
    MakeQuestionRow<UIMixAcceptWnd>(kMixAcceptWnd),
    MakeQuestionRow<UIYourItemWnd>(kYourItemWnd),

    // Party and friends
    {.id = kMessengerGroupWnd, .make = MakeUI<UIMessengerGroupWnd>, .layout = &kMessengerLayout,
     .mayOpen = UIMessengerGroupWnd::MayOpen},
    {.id = kPartySettingWnd, .make = MakeUI<UIPartySettingWnd>, .layout = &kSettingLayout, .owner = kMessengerGroupWnd,
     .arrange = UIPartySettingWnd::Arrange},
    {.id = kFriendOptionWnd, .make = MakeUI<UIFriendOptionWnd>, .layout = &kFriendOptionLayout,
     .owner = kMessengerGroupWnd},

    // Party search
    {.id = kSeekPartyWnd, .make = MakeUI<UISeekPartyWnd>, .layout = &kSeekLayout, .traits = kIgnoresEscape},
    {.id = kSeekPartyMBWnd, .make = MakeUI<UISeekPartyMBWnd>, .layout = &kRegisterLayout},
    {.id = kSeekPartyListWnd, .make = MakeUI<UISeekPartyListWnd>, .layout = &kListLayout},
    {.id = kJobListWnd, .make = MakeUI<UIJobListWnd>, .layout = &kJobsLayout, .owner = kSeekPartyWnd},
    {.id = kPartyBookingHelpWnd, .make = MakeUI<UIPartyBookingHelpWnd>, .width = 320, .height = 199,
     .x = Centred(200), .y = Scaled(200), .owner = kSeekPartyListWnd},
};
// clang-format on

// --- The messenger. It opens with the tab that the player has chosen last.

UIWindow* MakeMessenger() {
    // OnCreate has already chosen the party's tab at this point, so the saved tab must be set
    // afterwards. If no window was made, the null pointer is passed on to the caller.
    auto* const messenger = g_windowMgr.MakeWindow<UIMessengerGroupWnd>(kMessengerGroupWnd);
    if (messenger != nullptr) messenger->ChooseTab(g_session.m_options.messengerTab);
    return messenger;
}
// Looks for the messenger's own id, so the alias also finds a messenger that was opened without
// it.
UIWindow* GetMessenger() { return g_windowMgr.GetWindow(kMessengerGroupWnd); }
bool CloseMessenger() { return g_windowMgr.CloseWindow(kMessengerGroupWnd); }

constexpr UIWindowAlias kAliases[] = {{kMessengerLastTab, MakeMessenger, GetMessenger, CloseMessenger}};

}  // namespace

// Both tables have static storage, so pointers into them, such as those to the layouts, stay valid
// after this function has returned.
void RegisterPartyWindows() {
    g_windowMgr.RegisterWindows(kPartyWindows);
    g_windowMgr.RegisterAliases(kAliases);
}
