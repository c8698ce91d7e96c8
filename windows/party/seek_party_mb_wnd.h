// The form in which the player advertises that they look for a party: the level, the map, and the wanted
// jobs. The running advertisement is `UISeekPartyWnd`, the search `UISeekPartyListWnd`.
#pragma once

#include <array>

#include "windows/party/booking_form.h"

class UICheckBox;

class UISeekPartyMBWnd : public UIBookingFormWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnListChoice(const UIWindow* list, int row) override;
    void OnRequest(RequestCall& call) override;

private:
    struct JobBox {
        int category, job;
        UICheckBox* box;
    };
    void MakeJobCheckBoxes();
    void ShowJobGroup(int category);
    void ShowMapsOfRegion(int region);  // Takes the index in the list of regions.
    // Returns false and tells the player so if no job or more than six are chosen.
    bool ReadChosenJobs();
    void Register();

    std::vector<JobBox> m_boxes;
    // The jobs that were sent last. Unused entries are -1.
    std::array<int, 6> m_jobs{};
};
