// The base of two forms: the one in which the player advertises that they look for a party, and the one in
// which they search for such advertisements. Both have a level, a region with its maps, and jobs.
#pragma once

#include <optional>
#include <vector>

#include "session/party/party_booking_info.h"
#include "ui/frame_window.h"

class UIComboBoxDefWnd;
class UIEditCtrl;

class UIBookingFormWnd : public UIFrameWnd {
protected:
    struct Columns {
        int regionWidth, mapLeft, mapWidth;
    };

    void AddFields(const Columns& columns);  // The drop-down lists are empty at first.
    UIComboBoxDefWnd* AddComboBox(int x, int y, int width);
    // Fills the list of maps and selects the first one. Pass null for an empty list.
    void ShowMaps(const std::vector<PartyBookingMap>* maps);
    // Returns the typed level, or 0 if the text box is empty. If it contains anything but digits, tells the
    // player so and returns nothing.
    std::optional<int> ReadLevel() const;

    UIEditCtrl* m_level = nullptr;
    UIComboBoxDefWnd* m_regions = nullptr;
    UIComboBoxDefWnd* m_maps = nullptr;
    UIComboBoxDefWnd* m_categories = nullptr;  // The categories of jobs.
};
