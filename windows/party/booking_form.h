// What the player tells of a party that he looks for or searches: a level, a region with its maps, and jobs.
// The base of both forms.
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

    void AddFields(const Columns& columns);  // empty lists
    UIComboBoxDefWnd* AddComboBox(int x, int y, int width);
    void ShowMaps(const std::vector<PartyBookingMap>* maps);  // null: none; the first is chosen
    // Nothing, and told in a box, when there are other characters than digits. 0: there are none.
    std::optional<int> ReadLevel() const;

    UIEditCtrl* m_level = nullptr;
    UIComboBoxDefWnd* m_regions = nullptr;
    UIComboBoxDefWnd* m_maps = nullptr;
    UIComboBoxDefWnd* m_categories = nullptr;  // of jobs
};
