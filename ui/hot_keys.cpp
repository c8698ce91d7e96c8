// What hot keys do. The Lua data files assign keys to numbered functions ("behaviours"). There are three
// pages of them, whose numbers begin at 0, 100 and 200.
#include "session/hot_keys.h"

#include <algorithm>

#include "session/guild/guild.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/chat.h"
#include "ui/keys.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

constexpr int kPages = 3;
// A behaviour's number is its page times this, plus its index on the page: index 10 on page 1 is
// 110, the guild window.
constexpr int kBehaviorsPerPage = 100;
// Behaviours 0 to 35 use a shortcut slot. They are also the only ones that run again while their
// key is held down.
constexpr int kShortcuts = 36;
constexpr int kFirstChatShortcut = 200;
constexpr int kChatShortcuts = 10;

// The meaning of `value` depends on `kind`: a command id for the basic info window, the id of the
// window to toggle, or the number of a messenger tab.
struct Behavior {
    enum Kind { kBasicInfoCommand, kToggle, kMessengerTab };
    int number;
    Kind kind;
    int value;
};
// clang-format off
constexpr Behavior kBehaviors[] = {
    {100, Behavior::kBasicInfoCommand, kIdMinimize},  // Switches between the compact and the expanded panel.
    {101, Behavior::kToggle,           kEquipWnd},
    {102, Behavior::kToggle,           kItemWnd},
    {103, Behavior::kToggle,           kNewSkillListWnd},
    {104, Behavior::kToggle,           kQuestWnd},
    {105, Behavior::kBasicInfoCommand, kIdToggleChatRoom},
    {106, Behavior::kBasicInfoCommand, kIdToggleCart},
    {107, Behavior::kToggle,           kStatusWnd},
    {108, Behavior::kToggle,           kOptionWnd},
    {109, Behavior::kMessengerTab,     0},            // The tab with the friends.
    {111, Behavior::kToggle,           kEmotionListWnd},
    {112, Behavior::kMessengerTab,     1},            // The tab with the party.
    {113, Behavior::kToggle,           kDetailLevelWnd},
    {114, Behavior::kToggle,           kEmotionWnd},
    {115, Behavior::kToggle,           kCommandListWnd},
    {116, Behavior::kBasicInfoCommand, kIdCloseAll},
    {118, Behavior::kToggle,           kPetInfoWnd},
    {120, Behavior::kToggle,           kHomunInfoWnd},
    {121, Behavior::kToggle,           kMerInfoWnd},
    {122, Behavior::kToggle,           kMemorialDunWnd},
    {123, Behavior::kToggle,           kPartySettingWnd},
    {124, Behavior::kToggle,           kFriendOptionWnd},
    {125, Behavior::kToggle,           kVoMapWnd},
    {126, Behavior::kToggle,           kSeekPartyMBWnd},
};
// clang-format on

constexpr int kGuildBehavior = 110;
// This number and the three below need more than a row of `kBehaviors` can express, so
// `RunHotKeyBehavior` handles them in its switch.
constexpr int kBarsBehavior = 117;
constexpr int kChatLevelBehavior = 119;
constexpr int kChatInputBehavior = 131;
constexpr int kButtonBarBehavior = 132;

// A command for the basic info window is dropped if that window doesn't exist. Both messenger tabs
// toggle the same window id and differ only in the tab stored beforehand.
void Run(const Behavior& behavior) {
    switch (behavior.kind) {
        case Behavior::kBasicInfoCommand:
            if (UIWindow* basic = g_windowMgr.GetWindow(kBasicInfoWnd)) basic->OnCommand({behavior.value});
            break;
        case Behavior::kToggle: g_windowMgr.ToggleWindow(behavior.value); break;
        case Behavior::kMessengerTab:
            g_session.m_options.messengerTab = behavior.value;
            g_windowMgr.ToggleWindow(kMessengerLastTab);
            break;
    }
}

}  // namespace

// Returns true if the key is used up. The pages are searched in order and the first binding that
// matches both key and modifiers decides, so a later duplicate is never reached, even if the first
// has no known behaviour.
bool UIKeys::OnHotKey(int key) const {
    if (!g_modeMgr.HasGameMode() || g_windowMgr.IsModalOpen() || g_session.m_lua == nullptr) return false;
    const KeyCombo combo = ReadKeyCombo(key);
    if (combo.kind != KeyCombo::kBindable) return false;
    for (int page = 0; page < kPages; ++page) {
        const int size = CountHotKeys(page);
        for (int position = 0; position < size; ++position) {
            // The position only serves to walk through the page. The binding and the behaviour's
            // number both depend on the index, and a negative index marks a position to skip.
            const int index = GetHotKeyIndex(page, position);
            if (index < 0) continue;
            const HotKeyInfo binding = GetHotKey(page, index);
            if (binding.keyCode != combo.key || binding.modifiers != combo.modifier) continue;
            const int behavior = page * kBehaviorsPerPage + index;
            // A repeated key from 36 upwards counts as handled but runs nothing; otherwise,
            // holding the key for 101 would toggle the equipment window again and again.
            return (m_isRepeated && behavior >= kShortcuts) || RunHotKeyBehavior(behavior);
        }
    }
    return false;
}

// The result tells whether the number is known, not whether anything happened: 110 returns true
// even for a player without a guild.
bool UIKeys::RunHotKeyBehavior(int behavior) {
    if (behavior >= 0 && behavior < kShortcuts) {
        g_windowMgr.Ask(kShortCutWnd, kUseSlot, behavior);
        return true;
    }
    // Numbers 200 to 209 become the chat shortcuts 0 to 9.
    if (behavior >= kFirstChatShortcut && behavior < kFirstChatShortcut + kChatShortcuts) {
        GetChat().SubmitShortcutText(behavior - kFirstChatShortcut);
        return true;
    }
    switch (behavior) {
        case kGuildBehavior:
            if (g_guild->guildId != 0) g_windowMgr.ToggleWindow(kGuildWnd);
            return true;
        case kBarsBehavior: g_windowMgr.Ask(kShortCutWnd, kCycleShortcutBars); return true;
        case kChatLevelBehavior: GetChat().CycleSize(); return true;
        case kChatInputBehavior:
            // If the option is off, the key does nothing but is still used up.
            if (!g_session.m_options.canHideChatInput) return true;
            GetChat().ToggleInput();
            if (UIWindow* chat = g_windowMgr.GetWindow(kNewChatWnd))
                chat->OnKeyCommand(UIKey::Enter);  // Sends the typed line.
            return true;
        case kButtonBarBehavior: g_windowMgr.Ask(kBasicInfoWnd, kToggleButtonBar); return true;
        default: break;
    }
    const auto row = std::ranges::find(kBehaviors, behavior, &Behavior::number);
    // Numbers without a row, such as 50 or 127, end here, and the key counts as not handled.
    if (row == std::end(kBehaviors)) return false;
    Run(*row);
    return true;
}
