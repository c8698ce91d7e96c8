// What the windows of the player's companions share: a name that he may change once, gauges, and places for
// numbers.
#pragma once

#include <string>

#include "render/texts/text_ids.h"
#include "session/companions/companions.h"
#include "shell/request.h"
#include "ui/frame_window.h"

class UIEditCtrl;

// The texts and the request that belong to a change of name.
struct CompanionNaming {
    TextId tooLong, question;
    Request<void, std::string> request;
};

class UICompanionWnd : public UIFrameWnd {
protected:
    static constexpr int kIdRename = 128;

    void AddNameControls(int y);
    void ShowNameControls(bool mayRename);      // no longer once it is named
    void SetNameText(const std::string& name);  // in the field for a new one
    void DrawName(const std::string& name);     // for good
    void Rename(std::string& name, bool& isRenamed, const CompanionNaming& naming);
    bool AskToConfirm(TextId question);  // false also when the window was closed meanwhile
    void Close(int skillWindow);         // with the list of skills
    void ShowControls(bool hasCompanion);

    // For homunculi and mercenaries, which look alike.
    void AddGauges(const int& hp, const int& maxHp, const int& sp, const int& maxSp);
    void DrawStats(const CompanionStats& stats, int attackDelay);
    void DrawPoints(int y, int points, int maximum);

private:
    UIEditCtrl* m_nameEdit = nullptr;
    UIWindow* m_renameButton = nullptr;
    std::string m_shownName;
};
