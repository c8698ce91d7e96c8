// Binds the keys of the game. A row is chosen by a click; the next key is bound to what it names. What was
// bound counts, and is kept, once the player says OK.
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

    // hot_key_wnd.cpp
    HotKeyInfo GetHotKeyEntry(int tab, int index) const;  // as changed here, else as it stands
    void SetHotKeyEntry(int tab, int index, const HotKeyInfo& binding);
    KeyCombo::Kind CheckRestrictedKey(const KeyCombo& combo) const;
    bool CheckDuplicate(const KeyCombo& combo);  // whether it may be bound: of one in use the player decides
    void Bind(int key, int modifier);
    void DiscardChanges();
    void ResetToDefaults();
    void Save();
    void SetChatMode(bool isOn);

    // hot_key_wnd_look.cpp
    int GetSelectedIndex() const;  // -1: none
    int HitTestRow(int x, int y) const;
    int CountPages() const;
    int CountRows() const;  // on the current page
    void ShowTab(int tab);
    void TurnPage(int by);
    void UpdatePageButtons();
    void ShowHint(TextId text, TextColor color);
    void PlaceHint();
    void DrawRow(int row);
    void DrawFrame(int bottom);
    void DrawPageNumber();

    std::array<std::map<int, HotKeyInfo>, kTabs> m_editedKeys;
    std::vector<int> m_shownKeys;  // the current tab's, by their indices in the data files
    int m_tab = 0, m_page = 0;
    int m_selectedRow = -1;
    UIRef<UITransBalloonText> m_balloon;
    UITabControl* m_tabs = nullptr;
    UICheckBox* m_chatModeCheck = nullptr;
    UIBitmapButton *m_prevPageButton = nullptr, *m_nextPageButton = nullptr;
};
