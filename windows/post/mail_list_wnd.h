// The player's mailbox: the list of what he got, seven to a page, and the form in which he writes.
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

    static bool MayOpen();  // not beside the cart: the player is told

    void Compose(std::string receiver);
    void ComposeOnly(std::string receiver);  // a single letter: there is no list to go back to
    void ReturnAttachment(int itemIndex);    // or `kZenyIndex`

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
    void ShowControls();
    void TurnPage(int by);
    void ShowList();
    void ResetCompose(bool isFull);
    void Reply(int mailId);

    // Those on the page
    int GetFirst() const;
    int CountEntries() const override;
    int GetKey(int entry) const override;
    UICell GetCell(int entry, int column) const override;
    void DrawEntry(UITable& table, int entry, int y) override;
    void OnCellClicked(int mailId, int column, UIClick click) override;

    void Attach();
    bool HasItemAt(int x, int y) const;  // the attached one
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
    bool m_isZenyOpen = false;  // its amount is being typed
    bool m_isSent = false;      // the letter in the form, not yet answered
    int m_page = 1;
    ItemInfo m_item;  // attached; without an index: none
};
