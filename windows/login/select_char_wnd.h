// The characters of the account, three to a page. Here the player enters the game with one, makes, renames
// and deletes them.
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

enum class SecondPasswordState;  // shell/character_list.h
class UISlotBitmap;
class UIStaticText;

class UISelectCharWnd : public UIFrameWnd {
public:
    // Its commands beside `kIdOk` and `kIdCancel`.
    enum Command : int {
        kMake = 147,
        kSlot = 148,  // a character was clicked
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

    void AskForNameAgain();  // the character server refused the new one

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnInvalidateAll() override {}
    void OnCommand(const UICommand& command) override;
    void OnKeyCommand(UIKey key) override;

private:
    static constexpr int kOnPage = 3;

    int GetSelectedSlot() const { return m_page * kOnPage + m_position; }
    void LoadCurrentSlot();
    void SaveCurrentSlot() const;
    void AddSlotFrames();
    void AddButtons();
    void FillSlots();

    void Step(int direction);
    void SelectSlot(const UIWindow* frame);
    void UpdateInfoTexts();
    void ShowSlotButtons();
    void UpdateDeleteButtons();
    void ShowButton(int id);
    void HideButton(int id);
    UIBitmapButton* FindButton(int id) const;
    void PlaceAndShowButton(int id);
    void HideSingleButton(int id);
    bool IsButtonShown(int id) const;

    void EnterGame();
    void MakeCharacter();
    void DeleteCharacter();
    void RenameCharacter(const CHARACTER_INFO* character);  // null: nobody
    void ShowPremiumTime() const;
    bool WarnIfOverCapacity() const;
    static bool WarnIfBlocked(const CHARACTER_INFO& character);

    struct Deletion {
        std::int32_t time = 0;  // 0: the character stays
        bool isDue = false;
        bool operator==(const Deletion&) const = default;
    };
    std::array<Deletion, kOnPage> ListDeletions() const;
    void DrawSlotCounter();
    void DrawPageNumber();
    void DrawSlot(int position);

    int m_slotCount;
    int m_pageCount;
    bool m_isOverCapacity;  // the account holds more characters than it has slots
    int m_page = 0;
    int m_position = 0;  // on the page
    bool m_isBusy = false;
    std::uint32_t m_startTime;
    std::vector<std::optional<CharSlotDrawInfo>> m_drawings;  // by slot; none: no character

    ChangeDetector<std::array<Deletion, kOnPage>> m_shownDeletions;
    ChangeDetector<std::string, int> m_shownName;  // of the selected character, and whether it may change
    ChangeDetector<SecondPasswordState> m_shownPassword;

    std::array<UISlotBitmap*, kOnPage> m_frames{};
    std::array<UIStaticText*, 12> m_labels{};
    std::vector<UIBitmapButton*> m_buttons;
    UIStaticText* m_passwordCaption = nullptr;
};
