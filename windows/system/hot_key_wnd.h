// Lets the player choose the keys for the game's functions. After a click on a row, the next key that is
// pressed is bound to its function. The changes take effect and are saved when the player clicks OK.
#pragma once

#include <array>
#include <map>
#include <vector>

#include "render/texts/text_ids.h"
#include "session/hot_keys.h"
#include "ui/hot_key_editor.h"

class UIBitmapButton;
class UICheckBox;
class UITabControl;
class UITransBalloonText;

class UIHotKeyWnd : public UIHotKeyEditor {
public:
    enum Button { kPreviousPage = 260, kNextPage = 261, kReset = 307 };

    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnProcess() override;
    void OnLBtnDown(int x, int y) override;
    void Move(int x, int y) override;
    void OnHotKeyInput(const KeyCombo& combo) override;
    void OnCommand(const UICommand& command) override;
    void OnTab(int tab) override;

private:
    static constexpr int kTabs = 3;

    // --- Defined in hot_key_wnd.cpp
    // Returns the binding as it was changed in this window, or else the current one.
    HotKeyInfo GetHotKeyEntry(int tab, int index) const;
    void SetHotKeyEntry(int tab, int index, const HotKeyInfo& binding);
    KeyCombo::Kind CheckRestrictedKey(const KeyCombo& combo) const;
    // Returns whether the key may be bound. If another function uses the key, asks the player and removes the
    // old binding.
    bool CheckDuplicate(const KeyCombo& combo);
    void Bind(int key, int modifier);
    void DiscardChanges();
    void ResetToDefaults();
    void Save();
    void SetChatMode(bool isOn);

    // --- Defined in hot_key_wnd_layout.cpp
    int GetSelectedIndex() const;  // Returns -1 if no row is selected.
    int HitTestRow(int x, int y) const;
    int CountPages() const;
    int CountRows() const;  // On the current page.
    void ShowTab(int tab);
    void TurnPage(int by);
    void UpdatePageButtons();
    void ShowHint(TextId text, TextColor color);
    void PlaceHint();
    void DrawRow(int row);
    void DrawFrame(int bottom);
    void DrawPageNumber();

    std::array<std::map<int, HotKeyInfo>, kTabs> m_editedKeys;
    std::vector<int> m_shownKeys;  // The functions in the current tab, as indices for `GetHotKey`.
    int m_tab = 0, m_page = 0;
    int m_selectedRow = -1;
    UIRef<UITransBalloonText> m_balloon;
    UITabControl* m_tabs = nullptr;
    UICheckBox* m_chatModeCheck = nullptr;
    UIBitmapButton *m_prevPageButton = nullptr, *m_nextPageButton = nullptr;
};
