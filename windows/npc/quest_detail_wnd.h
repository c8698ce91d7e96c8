// One quest: what it is about, what is to be hunted for it, and until when.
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
    const QuestTarget* GetTarget() const;  // the chosen one, else the first; null: there is none
    void OpenTargetList();

    UITextViewer* m_descList = nullptr;
    UITextViewer* m_summaryList = nullptr;
    UIStaticText* m_targetLabel = nullptr;
    ChangeDetector<std::uint32_t> m_shown;  // the quests' revision
    int m_questId = 0;
    int m_chosenMonster = 0;  // among the targets
    QuestRecord m_quest;      // as the player's list has it; without targets when he doesn't have it
};

// A button in the corner of the screen after a new quest came. It opens the list of quests.
class UINotifyQuestWnd : public UIFrameWnd {
public:
    static constexpr int kIdQuests = 136;

    void OnCreate(int width, int height) override;
    void OnDraw() override {}
    void OnCommand(const UICommand& command) override;
};
