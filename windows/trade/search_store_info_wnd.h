// Searches for an item in the shops of all players, and opens the shop that the player chooses. Shows ten
// results per page. Further results are requested from the server when the player turns the page.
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
    static void OnClosed();  // Tells the server that the player has finished searching.

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

private:
    struct Range {
        int lowest, highest;  // 0 stands for no limit.
    };

    void Refresh();
    void OnAnswer(int code);
    void TurnPage(int by);
    void ChooseKind(const UIWindow* radio);
    void Search();
    // Returns `kNoText` if the request was sent, or else a text that tells the player why not.
    TextId SendSearch();
    std::optional<Range> ReadRange() const;

    // --- The results on the current page
    int CountEntries() const override;
    UICell GetCell(int entry, int column) const override;
    void DrawEntry(UITable& table, int entry, int y) override;
    void OnCellClicked(int entry, int column, UIClick click) override;
    int GetFirstIndex() const;
    static void OpenShop(const SearchStoreItemInfo& found);

    void DrawFrames();
    void DrawFooter();

    std::array<UIRadioBtn*, 2> m_kinds{};
    UIEditCtrl *m_item = nullptr, *m_card = nullptr, *m_lowest = nullptr, *m_highest = nullptr;
    UIBitmapButton* m_find = nullptr;
    UITextButton *m_previous = nullptr, *m_next = nullptr;
    UITable* m_table = nullptr;

    // If true, searches for buying stores that want the item, not for shops that sell it.
    bool m_findsBuyers = false;
    int m_page = 1;
    bool m_findsParts = false;  // Whether a part of the item's name is enough.
    bool m_hasName = true;      // Whether the player has typed an item's name.
    std::string m_status;       // Shown in the last line.
};
