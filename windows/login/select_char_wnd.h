// The character selection, with three characters on each page. The player can enter the game with a
// character, and create, rename and delete characters.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "shell/character_info.h"
#include "ui/change_detector.h"
#include "ui/frame_window.h"
#include "windows/character/character_drawing.h"

enum class SecondPasswordState;  // Defined in `shell/character_list.h`.
class UISlotBitmap;
class UIStaticText;

class UISelectCharWnd : public UIFrameWnd {
public:
    // The commands in addition to `kIdOk` and `kIdCancel`.
    enum Command : int {
        kMake = 147,
        kSlot = 148,  // The player has clicked a slot.
        kDelete = 155,
        kNext = 160,
        kPrevious = 161,
        kCharge = 228,
        kCharge2 = 230,
        kRename = 295,
        kReserveDeletion = 349,
        kCancelDeletion = 350,
        kMakePassword = 358,
        kDeletePassword = 359,
        kUsePassword = 360,
    };

    UISelectCharWnd();

    void AskForNameAgain();  // Call this when the character server has refused the new name.

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnInvalidateAll() override {}
    void OnCommand(const UICommand& command) override;
    void OnKeyCommand(UIKey key) override;

private:
    static constexpr int kSlotsPerPage = 3;

    int GetSelectedSlot() const { return m_page * kSlotsPerPage + m_position; }
    void LoadCurrentSlot();
    void SaveCurrentSlot() const;
    void AddSlotFrames();
    void AddButtons();
    void FillSlots();

    void Step(int direction);  // Selects the next or the previous slot, and turns the page if needed.
    void SelectSlot(const UIWindow* frame);
    void UpdateInfoTexts();
    void ShowSlotButtons();
    void UpdateDeleteButtons();
    void ShowButton(int id);  // Also hides the buttons that have the same position.
    // Hides the button, unless it is the cancel button or one of those that show the remaining premium time
    // (`kCharge` and `kCharge2`).
    void HideButton(int id);
    UIBitmapButton* FindButton(int id) const;
    void PlaceAndShowButton(int id);
    void HideSingleButton(int id);
    bool IsButtonShown(int id) const;

    void EnterGame();
    void MakeCharacter();
    void DeleteCharacter();
    void RenameCharacter(const CHARACTER_INFO* character);  // Does nothing if `character` is null.
    void ShowPremiumTime() const;
    bool WarnIfOverCapacity() const;
    static bool WarnIfBlocked(const CHARACTER_INFO& character);

    struct Deletion {
        // When the character can be deleted, in seconds since 1970. 0 if no deletion is reserved.
        std::int32_t time = 0;
        bool isDue = false;
        bool operator==(const Deletion&) const = default;
    };
    std::array<Deletion, kSlotsPerPage> ListDeletions() const;
    void DrawSlotCounter();
    void DrawPageNumber();
    void DrawSlot(int position);

    int m_slotCount;
    int m_pageCount;
    bool m_isOverCapacity;  // Whether the account has more characters than slots.
    int m_page = 0;
    int m_position = 0;  // The index of the selected slot on the page.
    bool m_isBusy = false;
    std::uint32_t m_startTime;
    std::vector<std::optional<CharSlotDrawInfo>> m_drawings;  // By slot. Empty if the slot has no character.

    ChangeDetector<std::array<Deletion, kSlotsPerPage>> m_shownDeletions;
    // The name of the selected character, and whether it can be changed.
    ChangeDetector<std::string, int> m_shownName;
    ChangeDetector<SecondPasswordState> m_shownPassword;

    std::array<UISlotBitmap*, kSlotsPerPage> m_frames{};
    std::array<UIStaticText*, 12> m_labels{};
    std::vector<UIBitmapButton*> m_buttons;
    UIStaticText* m_passwordCaption = nullptr;
};
