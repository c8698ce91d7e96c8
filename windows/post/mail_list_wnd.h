// The player's mail: the list of received mails, seven per page, and the form for a new one.
#pragma once

#include <string>
#include <vector>

#include "session/post/mail.h"
#include "ui/change_detector.h"
#include "ui/controls/table.h"
#include "ui/frame_window.h"

class UIBitmapButton;
class UIEditCtrl;
class UIEditCtrl3;
class UIStaticText;
class UITextButton;

class UIMailListWnd : public UIFrameWnd, public UITableSource {
public:
    static constexpr int kRows = 7;

    static bool MayOpen();  // Returns false, and tells the player why, while the window of the cart is open.

    void Compose(std::string receiver);
    // Shows only the form. Its cancel button closes the window instead of returning to the list.
    void ComposeWithoutList(std::string receiver);
    void ReturnAttachment(int itemIndex);  // `itemIndex` is `kZenyIndex` for money.

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnRBtnDown(int x, int y) override;
    void OnMouseHover(int x, int y) override;
    void DragAndDrop(int x, int y, const DragRecord& drag) override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

private:
    void UpdateShownControls();
    void TurnPage(int by);
    void ShowList();
    void ResetCompose(bool clearsText);
    void Reply(int mailId);

    // --- The mails on the current page
    int GetFirstIndex() const;
    int CountEntries() const override;
    int GetKey(int entry) const override;
    UICell GetCell(int entry, int column) const override;
    void DrawEntry(UITable& table, int entry, int y) override;
    void OnCellClicked(int mailId, int column, UIClick click) override;

    void Attach();
    bool HasItemAt(int x, int y) const;  // Returns whether the attached item is at this position.
    void EnterZeny();
    void ConfirmZeny();
    void Send();

    UITable* m_table = nullptr;
    UITextButton *m_previous = nullptr, *m_next = nullptr;
    UIEditCtrl *m_receiver = nullptr, *m_title = nullptr, *m_zeny = nullptr;
    UIEditCtrl3* m_text = nullptr;
    UIStaticText* m_shownZeny = nullptr;
    UIBitmapButton *m_enterZeny = nullptr, *m_confirmZeny = nullptr, *m_send = nullptr, *m_cancel = nullptr;

    ChangeDetector<std::vector<MailHeaderInfo>> m_shown;
    bool m_isComposing = false;
    bool m_isComposeOnly = false;
    bool m_isZenyOpen = false;  // Whether the player is typing an amount of money.
    bool m_isSent = false;      // Whether the mail in the form was sent, and the server hasn't answered yet.
    int m_page = 1;
    ItemInfo m_item;  // The attached item. Its index is 0 if there is none.
};
