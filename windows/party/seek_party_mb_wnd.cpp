/*
 * Collects the level, place and up to six jobs of the player's own advertisement and sends them to
 * the game mode. `Register` checks everything before it sends, and `m_jobs` keeps the jobs until
 * `kBookingPlaced` arrives, which passes them on as the job filter of the running advertisement.
 * The level goes into the session at once, where the title of `UISeekPartyWnd` reads it.
 */
#include "windows/party/seek_party_mb_wnd.h"

#include <algorithm>

#include "render/texts/msg_strings.h"
#include "session/character/level_caps.h"
#include "session/party/party_booking_info.h"
#include "session/session.h"
#include "ui/controls/check_box.h"
#include "ui/controls/combo_box.h"
#include "ui/controls/control_look.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "windows/party/booking_jobs.h"

void UISeekPartyMBWnd::OnCreate(int, int) {
    m_isDraggedByTitleOnly = true;
    AddCloseButton();
    AddMiniButton();
    AddFields({.regionWidth = 100, .mapLeft = 155, .mapWidth = 190});
    m_level->SetHelpText(MsgStr(kTextLevelLabel));
    // Unlike the search, this list has no row for any region, so row 0 is already a real one.
    for (const std::string& region : g_session.m_partyBooking.regions) m_regions->AddItem(region);
    m_regions->SetCurSel(0);
    ShowMapsOfRegion(0);
    for (const BookingCategory& category : kBookingCategories) m_categories->AddItem(MsgStr(category.text));
    m_categories->SetCurSel(0);
    MakeJobCheckBoxes();
    AddOkAndCancel(93);
    // -1 marks an unused place, because 0 would count as a job number.
    m_jobs.fill(-1);
}

// Makes the boxes of all categories at once, over one another, and then shows one category at a
// time. Ticks in hidden categories therefore remain and count. Each column has eight rows: i = 9
// goes to x = 180, y = 99 + 25 * 1 = 124. More than 16 jobs in a category would overlap.
void UISeekPartyMBWnd::MakeJobCheckBoxes() {
    constexpr int kRows = 8, kStep = 25;
    for (int category = 0; category < static_cast<int>(std::size(kBookingCategories)); ++category) {
        const BookingCategory& row = kBookingCategories[category];
        for (int i = 0; i < row.jobs; ++i) {
            const int job = row.firstJob + i;
            auto* box = NewChild<UICheckBox>(i < kRows ? 54 : 180, 99 + kStep * (i % kRows), 120, 12);
            box->SetName(GetBookingJobName(job));
            m_boxes.push_back({category, job, box});
        }
    }
    ShowJobGroup(0);
}

void UISeekPartyMBWnd::ShowJobGroup(int category) {
    for (const JobBox& entry : m_boxes) entry.box->SetShow(entry.category == category);
    Invalidate();
}

void UISeekPartyMBWnd::ShowMapsOfRegion(int region) {
    // Row 0 has key 2, the same key that row 1 has in the search window.
    constexpr int kFirstRegion = 2;
    const auto& maps = g_session.m_partyBooking.maps;
    const auto found = maps.find(region + kFirstRegion);
    ShowMaps(found == maps.end() ? nullptr : &found->second);
}

void UISeekPartyMBWnd::OnDraw() {
    DrawBackground(DrawTitleBar(true, MsgStr(kTextRegisterPartySearch)));
    if (IsMinimized()) return;
    FillBox(50, 95, 260, 198, GetLineColor());
    FillBox(51, 96, 258, 196, Rgb(0xf0, 0xf0, 0xf0));
    DrawButtonBar(2);
}

// --- Registering

bool UISeekPartyMBWnd::ReadChosenJobs() {
    std::array<int, 6> jobs;
    jobs.fill(-1);
    std::size_t count = 0;
    for (const JobBox& entry : m_boxes) {
        if (!entry.box->IsChecked()) continue;
        if (count < jobs.size()) jobs[count] = entry.job;
        // Counts on past six so that the message can give the real number.
        ++count;
    }
    if (count == 0) g_windowMgr.ErrorMsg(MsgStr(kTextChooseJobToOffer));
    if (count > jobs.size()) g_windowMgr.ErrorMsg(FormatMsg(kTextAtMostSixJobs, static_cast<int>(count)));
    if (count == 0 || count > jobs.size()) return false;
    m_jobs = jobs;
    return true;
}

// Registers the player's advertisement, and leaves the form open until the server has agreed. If the player
// already has an advertisement, only withdraws the old one. The player then has to press OK again to register
// the new one.
void UISeekPartyMBWnd::Register() {
    if (!ReadChosenJobs()) return;
    const std::optional<int> level = ReadLevel();
    if (!level) return;
    // A search may use level 0, an advertisement may not.
    if (*level < 1 || *level > kMaxBaseLevel) {
        g_windowMgr.ErrorMsg(MsgStr(kTextLevelRange));
        return;
    }
    // Comes after the checks, so that a form with a wrong entry doesn't withdraw the old
    // advertisement.
    if (g_windowMgr.GetWindow(kSeekPartyWnd) != nullptr) return Ask(kModeWithdrawBooking);
    g_session.m_partyBooking.advertisedLevel = *level;
    // Regions are numbered from 1 here, as in `GetMap` of the search, where 0 means any map.
    const int region = std::max(m_regions->GetCurSel(), 0) + 1, map = std::max(m_maps->GetCurSel(), 0);
    Ask(kModeRegisterBooking, *level, PackBookingPlace({region, map}), m_jobs);
}

void UISeekPartyMBWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdOk) return Register();
    if (command.id != kIdCancel && command.id != kIdClose) return UIBookingFormWnd::OnCommand(command);
    g_windowMgr.DeleteWindow(kJobListWnd);
    g_windowMgr.PostDelete(this);
}

void UISeekPartyMBWnd::OnListChoice(const UIWindow* list, int row) {
    if (list == m_regions) ShowMapsOfRegion(row);
    if (list == m_categories) ShowJobGroup(row);
}

void UISeekPartyMBWnd::OnRequest(RequestCall& call) {
    call.Answer(kBookingPlaced, [this] { SetSeekPartyJobFilter(m_jobs); });
}
