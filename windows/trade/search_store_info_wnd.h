// Searches the shops of players for an item, and opens those that it finds. Ten to a page; the server holds
// more where it found more.
#pragma once

#include <array>
#include <optional>
#include <string>

#include "render/texts/text_ids.h"
#include "ui/controls/table.h"
#include "ui/frame_window.h"

class UIBitmapButton;
class UIEditCtrl;
class UIRadioBtn;
class UITextButton;
struct SearchStoreItemInfo;

class UISearchStoreInfoWnd : public UIFrameWnd, public UITableSource {
public:
    static void OnClosed();  // tells the server

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

private:
    struct Range {
        int lowest, highest;  // 0: no limit
    };

    void Refresh();
    void OnAnswer(int code);
    void TurnPage(int by);
    void ChooseKind(const UIWindow* radio);
    void Search();
    // The number of a text that says why nothing was sent; 0 when the request is on its way.
    TextId SendSearch();
    std::optional<Range> ReadRange() const;

    // Those on the page
    int CountEntries() const override;
    UICell GetCell(int entry, int column) const override;
    void DrawEntry(UITable& table, int entry, int y) override;
    void OnCellClicked(int entry, int column, UIClick click) override;
    int GetFirst() const;
    static void OpenShop(const SearchStoreItemInfo& found);

    void DrawFrames();
    void DrawFooter();

    std::array<UIRadioBtn*, 2> m_kinds{};
    UIEditCtrl *m_item = nullptr, *m_card = nullptr, *m_lowest = nullptr, *m_highest = nullptr;
    UIBitmapButton* m_find = nullptr;
    UITextButton *m_previous = nullptr, *m_next = nullptr;
    UITable* m_table = nullptr;

    bool m_findsBuyers = false;  // else shops that sell
    int m_page = 1;
    bool m_findsParts = false;  // of names
    bool m_hasName = true;      // something to search for was typed
    std::string m_status;       // in the last line
};
