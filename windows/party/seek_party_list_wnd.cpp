/*
 * Lets the player search for party advertisements and whisper to their authors. `Find` and
 * `FindMore` read the fields and, if the server is needed, ask the game mode through `Send`. The
 * results appear in the session's booking data, where `OnProcess` notices the change and refreshes
 * the table, which gets its contents through `CountEntries`, `GetKey` and `GetCell`. The first row
 * of the region and category lists means no restriction, so filling and reading these lists must
 * use the same offset.
 */
#include "windows/party/seek_party_list_wnd.h"

#include <algorithm>
#include <cstdlib>
#include <iterator>

#include "render/texts/msg_strings.h"
#include "session/character/level_caps.h"
#include "session/session.h"
#include "ui/chat.h"
#include "ui/controls/button.h"
#include "ui/controls/check_box.h"
#include "ui/controls/combo_box.h"
#include "ui/controls/control_look.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/controls/static_ctrl.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "windows/party/booking_jobs.h"

namespace {

enum Id { kIdHelp = 287, kIdFind = 309, kIdRegister = 322, kIdMore = 324, kIdTalk = 325 };
constexpr int kLevelSpan = 15;

enum OfferColumn { kTime, kAuthor, kLevels, kPlace, kJobs };
// The order must match `OfferColumn`, by which `GetCell` picks the text. The last column has no
// heading of its own because the fourth one names both place and jobs.
constexpr UIColumn kOfferColumns[] = {{kTextHour, {33, 69}, {22, 52, 4}},
                                      {kTextName, {106, 110}, {76, 130, 4}},
                                      {kTextLevel, {220, 141}, {215, 61, 4}},
                                      {kTextPlaceAndJobs, {365, 160}, {280, 245, 4}},
                                      {kNoText, {}, {22, 500, 23}}};
constexpr UITableLook kOffers{
    .columns = kOfferColumns, .rowHeight = 40, .rows = 5, .headingTop = 4, .top = 24, .isSelectable = true};

PartyBookingInfo& Booking() { return g_session.m_partyBooking; }

}  // namespace

// --- Controls

void UISeekPartyListWnd::OnCreate(int width, int) {
    m_isDraggedByTitleOnly = true;
    m_title = MsgStr(kTextPartySearch);
    AddCloseButton();
    AddMiniButton();
    AddFields({.regionWidth = 150, .mapLeft = 220, .mapWidth = 200});
    m_jobs = AddComboBox(220, 68, 200);
    m_alarm = NewChild<UICheckBox>(430, 46, 100, 12);
    m_alarm->SetName(MsgStr(kTextAlertMe));
    m_alarm->SetCheckState(Booking().isAlarmOn);
    m_table = NewChild<UITable>(0, 100, width, 226, *this, kOffers);
    m_table->AddScrollBar(532, 24, 200);
    AddButtons();

    // Row 0 stands for any region, so row n is `regions[n - 1]`. `GetMap` and `ShowMapsOfRegion`
    // depend on this.
    m_regions->AddItem(Booking().anyRegion.name);
    for (const std::string& region : Booking().regions) m_regions->AddItem(region);
    m_regions->SetCurSel(0);
    ShowMapsOfRegion(0);
    m_categories->AddItem(MsgStr(kTextAll));
    for (const BookingCategory& category : kBookingCategories) m_categories->AddItem(MsgStr(category.text));
    m_categories->SetCurSel(0);
    ShowJobCategory(0);
}

void UISeekPartyListWnd::AddButtons() {
    const std::string talk = "유저인터페이스\\basic_interface\\direct_chat.bmp";
    AddBitmapButton(this, kIdFind, 480, 20, "유저인터페이스\\btn_find");
    AddBarButton(kIdClose, 45, "btn_ok");
    AddBarButton(kIdHelp, 110, "battle_field\\btn_help");
    AddBitmapButton(this, kIdTalk, 70, m_height - 24, talk, talk, talk);
    NewChild<UIStaticText>(100, m_height - 20, 160, 14)->SetText(MsgStr(kTextOneToOneChatWithSearcher));
    auto* registers = NewChild<UITextButton>(10, m_height - 20, 50, 14);
    registers->SetId(kIdRegister);
    registers->SetTextAndFont(MsgStr(kTextRegister), Rgb(0, 0xb7, 0xef), Rgb(0, 0xb7, 0xef),
                              Rgb(0, 0xb7, 0xef));
    registers->FitToWidth(58);  // The next button begins after this width.
    registers->SetToolTip(MsgStr(kTextRegisterOwnSearch));
    // Makes Enter start a search.
    m_okId = kIdFind;
}

// Row 0 is "All", and row n is `kBookingCategories[n - 1]`. The jobs of a category have
// consecutive numbers, so `GetJob` can get the number back by adding the selected row to
// `firstJob`.
void UISeekPartyListWnd::ShowJobCategory(int category) {
    m_jobs->ClearItems();
    if (category <= 0) {
        m_jobs->AddItem(MsgStr(kTextAll));
    } else {
        const BookingCategory& row = kBookingCategories[category - 1];
        for (int job = row.firstJob; job < row.firstJob + row.jobs; ++job)
            m_jobs->AddItem(GetBookingJobName(job));
    }
    m_jobs->SetCurSel(0);
}

// The keys of `maps` are one higher than the row: row 1, the first real region, has key 2. Row 0
// takes the maps of `anyRegion` and ignores the lookup. A region without an entry passes null to
// `ShowMaps`.
void UISeekPartyListWnd::ShowMapsOfRegion(int region) {
    const auto found = Booking().maps.find(region + 1);
    if (region == 0)
        ShowMaps(&Booking().anyRegion.maps);
    else
        ShowMaps(found == Booking().maps.end() ? nullptr : &found->second);
}

// --- Searching

int UISeekPartyListWnd::GetMap() const {
    const int region = m_regions->GetCurSel();
    return region <= 0 ? 0 : PackBookingPlace({region, std::max(m_maps->GetCurSel(), 0)});
}

int UISeekPartyListWnd::GetJob() const {
    const int category = m_categories->GetCurSel();
    return category <= 0 ? -1 : kBookingCategories[category - 1].firstJob + std::max(m_jobs->GetCurSel(), 0);
}

// Gives nothing if the level can't be used. Only a level above the limit is reported here. Level 0
// passes, and means any level in `Describe` and `MatchesFilter`.
std::optional<UISeekPartyListWnd::Search> UISeekPartyListWnd::ReadSearch() const {
    const std::optional<int> level = ReadLevel();
    if (!level) return {};
    if (*level > kMaxBaseLevel) {
        g_windowMgr.ErrorMsg(MsgStr(kTextLevelRange));
        return {};
    }
    return Search{*level, GetMap(), GetJob()};
}

void UISeekPartyListWnd::Find() {
    const std::optional<Search> search = ReadSearch();
    // Stands before the condition so that a timeout is handled even when the fields have changed.
    // An unchanged search is sent again only if the last one has timed out.
    const bool isAnswered = !Booking().search.EndIfTimedOut();
    if (!search || (*search == m_lastSearch && isAnswered)) return;
    Booking().ClearEntries();
    m_table->Choose(kNone);
    Send(*search, 0);
}

void UISeekPartyListWnd::FindMore() {
    const std::optional<Search> search = ReadSearch();
    if (!search) return;
    if (Booking().isHeld)
        // The row that loads more entries stays until the server has responded.
        return Send(*search, Booking().lastId);
    // Without a hold, nothing is sent. The loading row is removed first and comes back only if
    // `FlushPending` returns true. Its texts are left empty because `DrawEntry` paints a picture
    // there.
    Booking().EraseShown(PartyBookingInfo::kMoreEntries);
    if (Booking().FlushPending()) Booking().shown[PartyBookingInfo::kMoreEntries] = {};
}

// `after` is `lastId` when more entries are loaded, and 0 for a new search. The search is
// remembered so that `Find` can recognise a repetition.
void UISeekPartyListWnd::Send(const Search& search, int after) {
    Ask(kModeSearchBookings, search.level, search.map, search.job, after);
    Booking().search.Begin();
    m_lastSearch = search;
    m_title = Describe(search);
    Booking().SetFilter(search.level, search.map, search.job);
    Invalidate();
}

// Level and job come from `search`, but the names of region and map come from the lists, so this
// must run while the lists still show what was searched for.
std::string UISeekPartyListWnd::Describe(const Search& search) const {
    std::string text = MsgStr(kTextSearchLabel);
    if (search.level > 0) text += " Level: " + std::to_string(search.level);
    if (search.map != 0) {
        text += " Map: " + m_regions->GetItem(m_regions->GetCurSel());
        if (m_maps->GetCurSel() >= 0) text += " " + m_maps->GetItem(m_maps->GetCurSel());
    }
    if (search.job >= 0) text += std::string(" Job: ") + GetBookingJobName(search.job);
    return text;
}

bool UISeekPartyListWnd::MatchesFilter(const PartyBookingEntry& entry) const {
    // Uses the fields as they are now, not the last search. `atoi` gives 0 for an empty field,
    // which accepts any level without an error message.
    const int level = std::atoi(m_level->GetText().c_str()), map = GetMap(), job = GetJob();
    // With level 50, entries from 50 to 65 pass.
    if (level > 0 && (entry.level < level || entry.level > level + kLevelSpan)) return false;
    if (map != 0 && entry.map != map) return false;
    return job < 0 || std::ranges::find(entry.jobs, job) != entry.jobs.end();
}

// --- Results

void UISeekPartyListWnd::OnProcess() {
    if (m_shown.UpdateIfChanged(Booking().shown)) m_table->Refresh();
}

int UISeekPartyListWnd::CountEntries() const { return static_cast<int>(Booking().shown.size()); }
// Turns a position into the entry's key by walking the map, so `entry` must be less than
// `CountEntries()`. The table's selection is such a key.
int UISeekPartyListWnd::GetKey(int entry) const { return std::next(Booking().shown.begin(), entry)->first; }

UICell UISeekPartyListWnd::GetCell(int entry, int column) const {
    const PartyBookingText& offer = std::next(Booking().shown.begin(), entry)->second;
    switch (column) {
        case kTime: return offer.time;
        case kAuthor: return offer.charName;
        case kLevels: return offer.levels;
        case kPlace: return offer.place;
        default: return offer.jobs;
    }
}

void UISeekPartyListWnd::DrawEntry(UITable& table, int entry, int y) {
    table.FillBox(20, y, 510, 40, Rgb(0xce, 0xce, 0xce));
    const bool isMore = GetKey(entry) == PartyBookingInfo::kMoreEntries;
    // The grey box is one pixel larger on each side and remains as a border. The loading row is
    // never highlighted.
    table.FillBox(21, y + 1, 508, 38, table.IsChosen(entry) && !isMore ? Rgb(0x73, 0x9c, 0xef) : kWhite);
    if (isMore) table.DrawBitmap(22, y + 2, "유저인터페이스\\basic_interface\\more_info.bmp");
}

void UISeekPartyListWnd::OnDraw() {
    DrawBackground(DrawTitleBar(true, m_title));
    if (!IsMinimized()) DrawButtonBar(2);
}

// Opens a whisper window for the player who has written the selected entry. If the selected row is the one
// that loads more entries, loads them instead.
void UISeekPartyListWnd::TalkToSelected() {
    auto& shown = Booking().shown;
    const auto entry = shown.find(m_table->GetChosen());
    if (entry == shown.end()) return;
    if (entry->first == PartyBookingInfo::kMoreEntries) {
        m_table->Choose(kNone);
        FindMore();
    } else if (const std::string author = entry->second.author; author != g_session.GetCharName()) {
        GetChat().OpenWhisperWindow(author);
    }
}

// --- Commands and the mouse

void UISeekPartyListWnd::OnCellClicked(int, int, UIClick click) {
    // Relies on the table having already chosen the clicked row, since `TalkToSelected` reads the
    // selection and not the arguments.
    if (click == UIClick::Double) TalkToSelected();
}

void UISeekPartyListWnd::OnCommand(const UICommand& command) {
    switch (command.id) {
        case kIdHelp: g_windowMgr.MakeWindow(kPartyBookingHelpWnd); break;
        case kIdFind: Find(); break;
        case kIdMore: FindMore(); break;
        case kIdTalk: TalkToSelected(); break;
        // Kept in the session, so that `OnCreate` can restore it when the window is opened again.
        case kIdCheckBox: Booking().isAlarmOn = m_alarm->IsChecked(); break;
        case kIdRegister: g_windowMgr.ToggleWindow(kSeekPartyMBWnd); break;
        default: UIBookingFormWnd::OnCommand(command); break;
    }
}

void UISeekPartyListWnd::OnListChoice(const UIWindow* list, int row) {
    if (list == m_regions) ShowMapsOfRegion(row);
    if (list == m_categories) ShowJobCategory(row);
}

void UISeekPartyListWnd::OnRequest(RequestCall& call) {
    // Hands out the filter itself, so that the asker can test entries against the current fields.
    call.Answer(kAcceptsBooking, this, &UISeekPartyListWnd::MatchesFilter);
}
