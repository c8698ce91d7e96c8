// The player advertises that he looks for a party: at which level, where, and with whom.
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
    void ShowMapsOfRegion(int region);  // by its place in the list
    bool ReadChosenJobs();              // false, and told in a box: none, or too many
    void Register();

    std::vector<JobBox> m_boxes;
    std::array<int, 6> m_jobs{};  // of the last advertisement; -1: none
};
