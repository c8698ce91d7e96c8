#include "windows/system/hot_key_wnd.h"

#include "core/file_backup.h"
#include "core/lua_state.h"
#include "platform/files.h"
#include "platform/window.h"
#include "render/texts/file_names.h"
#include "render/texts/msg_strings.h"
#include "session/hot_keys.h"
#include "session/options.h"
#include "session/session.h"
#include "ui/chat.h"
#include "ui/window_mgr.h"

namespace {

// This window writes the player's key bindings into this file. The game runs it as a script when it starts.
constexpr char kKeyFile[] = "data\\UserKeys_s.lua";

// The tab and the index of the key that shows the chat's text box. This key must not type anything, and can't
// be combined with Alt, Ctrl or Shift.
constexpr int kChatTab = 1, kChatKey = 31;

// Returns whether the key can show the chat's text box. Keys that type a character or move a cursor can't.
bool IsValidChatKey(int key) {
    using namespace platform;
    return key == kKeyTab || key == kKeyEnter || key == kKeyCapsLock || key == kKeyInsert ||
           (key >= kKeyF1 && key <= kKeyF12);
}

bool GetBinding(const char* function, int tab, int index, HotKeyInfo& binding) {
    return g_session.m_lua->CallLuaFunc(function, "dd>ddss", tab + 1, index, &binding.keyCode,
                                        &binding.modifiers, &binding.command, &binding.description) &&
           !binding.description.empty();
}

void SaveKeyFile() {
    FileBackup old(kKeyFile);
    if (!g_session.m_lua->CallLuaFunc("SaveUserHotKeys", "s", kKeyFile)) return;
    const auto written = platform::ReadWholeFile(kKeyFile);
    // If the file couldn't be written, for example because the disk is full, `old` restores the previous one.
    if (!written || written->empty()) return;
    old.Discard();
    const std::string folder = platform::NameFromUtf8(platform::ClientFolder());
    Report(FormatMsg(kTextKeySettingsSavedIn, FileNameToText(folder), kKeyFile), kGoldColor);
}

}  // namespace

// --- Key bindings

HotKeyInfo UIHotKeyWnd::GetHotKeyEntry(int tab, int index) const {
    const auto& edited = m_editedKeys[tab];
    const auto found = edited.find(index);
    return found != edited.end() ? found->second : GetHotKey(tab, index);
}

void UIHotKeyWnd::SetHotKeyEntry(int tab, int index, const HotKeyInfo& binding) {
    m_editedKeys[tab][index] = binding;
    Invalidate();
}

void UIHotKeyWnd::DiscardChanges() {
    m_selectedRow = -1;
    for (auto& edited : m_editedKeys) edited.clear();
    PlaceHint();
    Invalidate();
}

void UIHotKeyWnd::ResetToDefaults() {
    DiscardChanges();
    for (int tab = 0; tab < kTabs; ++tab) {
        for (int position = 0; position < CountHotKeys(tab); ++position) {
            const int index = GetHotKeyIndex(tab, position);
            HotKeyInfo own, original;
            if (index >= 0 && GetBinding("GetUserHotKeyInfo", tab, index, own) &&
                GetBinding("GetOriginalHotKeyInfo", tab, index, original))
                SetHotKeyEntry(tab, index, original);
        }
    }
}

void UIHotKeyWnd::Save() {
    for (int tab = 0; tab < kTabs; ++tab) {
        for (const auto& [index, binding] : m_editedKeys[tab])
            g_session.m_lua->CallLuaFunc("ChangeUserHotKey", "ddsdd", tab + 1, index, binding.description,
                                         binding.keyCode, binding.modifiers);
    }
    SaveKeyFile();
    g_windowMgr.DeleteWindow(kHotKeyWnd);
}

// --- A key was pressed

void UIHotKeyWnd::OnHotKeyInput(const KeyCombo& combo) {
    ShowHint(kTextPressShortcutKey, kWhite);
    if (GetSelectedIndex() < 0) {
        if (combo.kind == KeyCombo::kEscape) OnCommand({kIdClose});
        return;
    }
    switch (CheckRestrictedKey(combo)) {
        case KeyCombo::kEscape: Bind(0, 0); break;
        case KeyCombo::kModifierAlone: ShowHint(kTextKeyNotAlone, kGoldColor); break;
        case KeyCombo::kNotBindable: ShowHint(kTextKeyCannotBeUsed, kGoldColor); break;
        case KeyCombo::kBindable:
            if (CheckDuplicate(combo)) Bind(combo.key, combo.modifier);
            break;
        default: break;
    }
}

KeyCombo::Kind UIHotKeyWnd::CheckRestrictedKey(const KeyCombo& combo) const {
    using namespace platform;
    const auto [kind, key, modifier] = combo;
    // Enter can't be bound to other functions, not even with a modifier, because it is used for the chat and
    // for answers.
    if (m_tab != kChatTab || GetSelectedIndex() != kChatKey)
        return key == kKeyEnter ? KeyCombo::kNotBindable : kind;
    for (const int held : {kKeyAlt, kKeyControl, kKeyShift}) {
        if (key == held || modifier == held) return KeyCombo::kNotBindable;
    }
    if (key == kKeySpace || key == kKeyNumLock)
        return modifier != 0 ? KeyCombo::kBindable : KeyCombo::kModifierAlone;
    if (kind == KeyCombo::kBindable && modifier == 0 && !IsValidChatKey(key)) return KeyCombo::kNotBindable;
    return kind;
}

bool UIHotKeyWnd::CheckDuplicate(const KeyCombo& combo) {
    for (int tab = 0; tab < kTabs; ++tab) {
        for (int position = 0; position < CountHotKeys(tab); ++position) {
            const int index = GetHotKeyIndex(tab, position);
            if (index < 0) continue;
            HotKeyInfo binding = GetHotKeyEntry(tab, index);
            if (binding.keyCode != combo.key || binding.modifiers != combo.modifier) continue;
            // The player has pressed the key that the selected function already has.
            if (tab == m_tab && index == GetSelectedIndex()) return false;
            // The game goes on while the question is open, and may close this window.
            const UIRef<UIHotKeyWnd> self(this);
            const bool isTaken =
                g_windowMgr.ErrorMsg(FormatMsg(kTextAskReplaceKey, binding.description), kBoxYesNo) == kIdYes;
            if (self == nullptr || !isTaken) return false;
            binding.keyCode = binding.modifiers = 0;
            binding.command.clear();
            SetHotKeyEntry(tab, index, binding);
            return true;
        }
    }
    return true;
}

void UIHotKeyWnd::Bind(int key, int modifier) {
    const int index = GetSelectedIndex();
    HotKeyInfo binding = GetHotKeyEntry(m_tab, index);
    binding.keyCode = key;
    binding.modifiers = modifier;
    if (key == 0)
        binding.command.clear();
    else
        g_session.m_lua->CallLuaFunc("GetKeyDes", "dd>s", key, modifier, &binding.command);
    SetHotKeyEntry(m_tab, index, binding);
}

// --- Controls

void UIHotKeyWnd::SetChatMode(bool isOn) {
    g_session.m_options.canHideChatInput = isOn;
    if (!isOn)
        GetChat().ToggleInput();
    else if (UIWindow* const chat = g_windowMgr.GetWindow(kNewChatWnd))
        chat->Invalidate();
}

void UIHotKeyWnd::OnTab(int tab) {
    if (tab != m_tab) ShowTab(tab);
}

void UIHotKeyWnd::OnCommand(const UICommand& command) {
    switch (command.id) {
        case kIdOk: Save(); break;
        case kIdCancel: DiscardChanges(); break;
        case kReset: ResetToDefaults(); break;
        case kPreviousPage: TurnPage(-1); break;
        case kNextPage: TurnPage(1); break;
        case kIdCheckBox: SetChatMode(command.value != 0); break;
        default: UIFrameWnd::OnCommand(command);
    }
}
