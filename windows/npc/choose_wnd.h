// Lists from which the player chooses an entry: an answer to an NPC, or the destination of a warp.
#pragma once

#include <span>
#include <string>
#include <vector>

#include "ui/frame_window.h"

class UIListBox;

class UIChoiceWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override { DrawSysBox(); }
    void OnCommand(const UICommand& command) override;

protected:
    void AddRow(const std::string& text);

    UIListBox* m_list = nullptr;

private:
    virtual void AddEntry(const std::string& text) = 0;
    virtual void Choose(int row) = 0;  // `row` is -1 if no row is selected.
    virtual void Cancel() = 0;
};

class UIChooseWnd : public UIChoiceWnd {
public:
    void OnRequest(RequestCall& call) override;
    std::vector<std::uint8_t> GetReplayData() override;
    void RestoreReplayData(std::span<const std::uint8_t> state) override;

private:
    void AddEntry(const std::string& text) override;
    void Choose(int row) override;
    void Cancel() override;

    // Despite its name, this is the index of the latest entry, or -1 if there is none yet.
    int m_nextIndex = -1;
    std::vector<int> m_entryIndex;  // The index of the entry in each row. Some entries aren't shown.
    int m_npcId = 0;
};

class UIChooseWarpWnd : public UIChoiceWnd {
public:
    void OnCreate(int width, int height) override;
    void OnRequest(RequestCall& call) override;
    std::vector<std::uint8_t> GetReplayData() override;
    void RestoreReplayData(std::span<const std::uint8_t> state) override;

private:
    void AddEntry(const std::string& text) override;
    void Choose(int row) override;
    void Cancel() override;
    void Answer(const std::string& destination);

    int m_warpCode = 0;  // The id of the skill that warps the player.
    std::vector<std::string> m_destinations;
};
