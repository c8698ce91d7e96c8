// The details of one quest: its description, which monsters the player has to hunt, and until when.
#pragma once

#include <span>

#include "session/npc/quests.h"
#include "ui/change_detector.h"
#include "ui/frame_window.h"

class UIStaticText;
class UITextViewer;

class UIQuestDetailWnd : public UIFrameWnd {
public:
    void Show(int questId);

    void OnCreate(int width, int height) override;
    void OnProcess() override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;
    void OnDropDownChosen(int monsterId);

private:
    void Refresh();
    std::span<const QuestTarget> GetTargets() const;
    // Returns the monster that the player has selected, or the first one. Null if the quest has none.
    const QuestTarget* GetTarget() const;
    void OpenTargetList();

    UITextViewer* m_descList = nullptr;
    UITextViewer* m_summaryList = nullptr;
    UIStaticText* m_targetLabel = nullptr;
    ChangeDetector<std::uint32_t> m_shown;  // The revision of the player's quests.
    int m_questId = 0;
    int m_chosenMonster = 0;  // The id of the monster that the player has selected in the list, or 0.
    // A copy of the player's quest. It has no targets if the player doesn't have the quest.
    QuestRecord m_quest;
};

// A button in the corner of the screen that appears when the player has got a new quest. It opens the list of
// quests.
class UINotifyQuestWnd : public UIFrameWnd {
public:
    static constexpr int kIdQuests = 136;

    void OnCreate(int width, int height) override;
    void OnDraw() override {}
    void OnCommand(const UICommand& command) override;
};
