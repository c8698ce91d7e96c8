// The search for those who look for a party, and what it has found.
#pragma once

#include <map>
#include <string>

#include "ui/shown.h"
#include "windows/party/booking_form.h"

class UICheckBox;
class UIScrollBar;

class UISeekPartyListWnd : public UIBookingFormWnd {
public:
    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnLBtnDblClk(int x, int y) override;
    void OnWheel(int delta) override;
    void OnCommand(const UICommand& command) override;
    void OnListChoice(const UIWindow* list, int row) override;
    int OnScroll(const UIScroll& scroll) override;
    void OnRequest(RequestCall& call) override;

private:
    static constexpr int kNone = -1;
    struct Search {
        int level, map, job;
        bool operator==(const Search&) const = default;
    };

    void AddButtons();
    void ShowJobCategory(int category);
    void ShowMapsOf(int region);  // by its place in the list
    int GetMap() const;           // as entries name it; 0: any
    int GetJob() const;           // -1: any
    std::optional<Search> ReadSearch() const;
    void Find();
    void FindMore();
    void Send(const Search& search, int after);
    std::string Describe(const Search& search) const;
    bool MatchesFilter(const PartyBookingEntry& entry) const;

    void DrawEntry(const PartyBookingText& entry, bool isMore, bool isSelected, int y);
    int EntryAt(int x, int y) const;  // its id
    int ScrollTo(int firstRow);       // gives what really moved
    void TalkToSelected();

    UIComboBoxDefWnd* m_jobs = nullptr;
    UICheckBox* m_alarm = nullptr;
    UIScrollBar* m_scrollBar = nullptr;
    std::string m_title;
    Search m_last{-5, -5, -5};
    Shown<std::map<int, PartyBookingText>> m_shown;
    int m_firstRow = 0;
    int m_selected = kNone;  // the entry's id: others come and go before it
};
