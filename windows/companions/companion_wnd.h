// The base of the windows for the player's companions. It has controls for the name, which the player may
// change once, and functions that draw gauges and numbers.
#pragma once

#include <string>

#include "render/texts/text_ids.h"
#include "session/companions/companions.h"
#include "shell/request.h"
#include "ui/frame_window.h"

class UIEditCtrl;

// The texts and the request that are used when the player renames a companion.
struct CompanionNaming {
    TextId tooLong, question;
    Request<void, std::string> request;
};

class UICompanionWnd : public UIFrameWnd {
protected:
    static constexpr int kIdRename = 128;

    void AddNameControls(int y);
    void ShowNameControls(bool mayRename);  // Pass false once the companion has been renamed.
    // Sets the text in the text box for a new name.
    void SetNameText(const std::string& name);
    void DrawName(const std::string& name);  // Draws a name that can't be changed any more.
    void Rename(std::string& name, bool& isRenamed, const CompanionNaming& naming);
    // Asks a question that the player answers with yes or no. Returns false for no, and also if this window
    // was closed meanwhile.
    bool AskToConfirm(TextId question);
    void Close(int skillWindow);  // Also closes the window with the companion's skills.
    void UpdateShownControls(bool hasCompanion);

    // --- For homunculi and mercenaries, whose windows look alike
    void AddGauges(const int& hp, const int& maxHp, const int& sp, const int& maxSp);
    void DrawStats(const CompanionStats& stats, int attackDelay);
    void DrawPoints(int y, int points, int maximum);

private:
    UIEditCtrl* m_nameEdit = nullptr;
    UIWindow* m_renameButton = nullptr;
    std::string m_shownName;
};
