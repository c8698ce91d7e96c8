// The large picture of who talks to the player: bare, so that clicks reach the world, or in a frame that can
// be moved and closed. The mode opens, fills and places it (`NpcPicture`).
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
    std::string m_path;  // of the picture; empty: none
};
