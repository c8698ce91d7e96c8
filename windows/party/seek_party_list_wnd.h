// The window in which the player searches for advertisements of players who look for a party.
#pragma once

#include <map>
#include <string>

#include "ui/change_detector.h"
#include "ui/controls/table.h"
#include "windows/party/booking_form.h"

class UICheckBox;

class UISeekPartyListWnd : public UIBookingFormWnd, public UITableSource {
public:
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnWheel(int delta) override { m_table->OnWheel(delta); }
    void OnCommand(const UICommand& command) override;
    void OnListChoice(const UIWindow* list, int row) override;
    void OnRequest(RequestCall& call) override;

private:
    struct Search {
        int level, map, job;
        bool operator==(const Search&) const = default;
    };

    void AddButtons();
    void ShowJobCategory(int category);
    void ShowMapsOfRegion(int region);  // Takes the index in the list of regions.
    // Returns the selected region and map as one number (see `PackBookingPlace`), or 0 for any map.
    int GetMap() const;
    int GetJob() const;  // Returns -1 for any job.
    std::optional<Search> ReadSearch() const;
    void Find();
    void FindMore();
    void Send(const Search& search, int after);
    std::string Describe(const Search& search) const;
    bool MatchesFilter(const PartyBookingEntry& entry) const;

    int CountEntries() const override;
    int GetKey(int entry) const override;
    UICell GetCell(int entry, int column) const override;
    void DrawEntry(UITable& table, int entry, int y) override;
    void OnCellClicked(int bookingId, int column, UIClick click) override;
    void TalkToSelected();

    UIComboBoxDefWnd* m_jobs = nullptr;
    UICheckBox* m_alarm = nullptr;
    UITable* m_table = nullptr;
    std::string m_title;
    Search m_lastSearch{-5, -5, -5};
    ChangeDetector<std::map<int, PartyBookingText>> m_shown;
};
