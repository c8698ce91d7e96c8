// The large picture of the NPC who is talking to the player. Without a frame and title bar, clicks on it
// reach the world. With a frame, the player can move and close it. The game mode opens and places it
// (`NpcPicture`).
#pragma once

#include <string>

#include "ui/frame_window.h"

class UIIllustWnd : public UIFrameWnd {
public:
    bool ShouldDoHitTest() const override { return m_hasTitle || m_hasFrame; }
    void OnDestroy() override;
    void OnDraw() override;
    void OnMouseMove(int x, int y) override;
    void OnCommand(const UICommand& command) override;
    void OnRequest(RequestCall& call) override;

private:
    void Show(const std::string& name, bool hasTitle, bool hasFrame);

    bool m_hasTitle = false, m_hasFrame = false;
    std::string m_path;  // The file name of the picture. Empty if there is none.
};
