/*
 * Builds and reads the fields that both booking forms share. AddFields has to run first, because
 * ShowMaps and ReadLevel use the controls it creates without checking for null.
 */
#include "windows/party/booking_form.h"

#include <algorithm>
#include <cstdlib>

#include "render/texts/msg_strings.h"
#include "ui/controls/combo_box.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/controls/static_ctrl.h"
#include "ui/window_mgr.h"

UIComboBoxDefWnd* UIBookingFormWnd::AddComboBox(int x, int y, int width) {
    auto* list = NewChild<UIComboBoxDefWnd>(x, y, width, 18);
    list->SetDropHeight(80);
    list->SetColors(Rgb(100, 100, 100), Rgb(232, 232, 232));
    return list;
}

void UIBookingFormWnd::AddFields(const Columns& columns) {
    struct Label {
        int y;
        const char* text;
    };
    constexpr Label kLabels[] = {{23, "LEVEL"}, {45, "MAP"}, {70, "JOB"}};
    for (const Label& label : kLabels) NewChild<UIStaticText>(10, label.y, 38, 14)->SetText(label.text);
    m_level = NewChild<UIEditCtrl>(50, 20, 40, 16);
    m_level->SetMaxLength(5);
    m_level->EnableAmountMode();
    m_level->SetBackColor(Rgb(232, 232, 232));
    m_level->SetFrameColor(Rgb(100, 100, 100));
    m_regions = AddComboBox(50, 43, columns.regionWidth);
    m_maps = AddComboBox(columns.mapLeft, 43, columns.mapWidth);
    m_categories = AddComboBox(50, 68, 150);
}

void UIBookingFormWnd::ShowMaps(const std::vector<PartyBookingMap>* maps) {
    m_maps->ClearItems();
    // Returns after clearing, so that no maps of the previous region remain.
    if (maps == nullptr) return;
    for (const PartyBookingMap& map : *maps) m_maps->AddItem(map.name, map.color);
    m_maps->SetCurSel(0);
}

std::optional<int> UIBookingFormWnd::ReadLevel() const {
    const std::string text = m_level->GetText();
    // This is also true for an empty text, for which atoi then returns 0. Leading zeros do no
    // harm: "099" gives 99. The limit of 5 characters set in AddFields keeps the number within the
    // range of an int.
    if (std::ranges::all_of(text, [](char c) { return c >= '0' && c <= '9'; }))
        return std::atoi(text.c_str());
    g_windowMgr.ErrorMsg(MsgStr(kTextLevelInNumbers));
    return {};
}
