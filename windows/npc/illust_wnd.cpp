#include "windows/npc/illust_wnd.h"

#include "core/bitmap_res.h"
#include "core/res_mgr.h"
#include "render/language.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"

namespace {

// Servers name the pictures: only those in the folders for them.
bool IsInFolder(const std::string& name) {
    return !name.empty() && name.find("..") == name.npos && name.find(':') == name.npos;
}

std::string FindPicture(const std::string& name) {
    if (!IsInFolder(name)) return {};
    for (const char* folder : {"Illust\\", "cardbmp\\"}) {
        std::string path = std::string("유저인터페이스\\") + folder + name;
        if (GetResMgr()->IsExist(GetUIResPath(path).c_str()) && GetUIBitmap(path) != nullptr) return path;
    }
    return {};
}

}  // namespace

void UIIllustWnd::SetForm(int form) {
    constexpr int kPlain = -1, kTitled = -2;
    if (form == kPlain) {
        m_hasTitle = m_hasFrame = false;
        ClearChildren();
    } else if (form == kTitled) {
        m_hasTitle = true;
    } else {
        AddCloseButton();
        m_hasFrame = true;
    }
    Invalidate();
}

void UIIllustWnd::Show(const std::string& name) {
    m_path = FindPicture(name);
    if (const CBitmapRes* picture = m_path.empty() ? nullptr : GetUIBitmap(m_path))
        Resize(picture->GetWidth(), picture->GetHeight() + (m_hasTitle ? kTitleHeight : 0));
    Invalidate();
}

std::intptr_t UIIllustWnd::SendMsg(UIWindow* sender, int message, std::intptr_t a, std::intptr_t b,
                                   std::intptr_t c, std::intptr_t d) {
    constexpr int kNowhere = -1;
    switch (message) {
        case kUISetData: SetForm(static_cast<int>(a)); return 0;
        case kUISetPicture: Show(ArgPtr(a)); return 0;
        case kUICommand:
            if (a == kIdClose) Ask(kModeShowIllustration, "", kNowhere);
            return 0;
        default:
            return m_hasFrame ? UIFrameWnd::SendMsg(sender, message, a, b, c, d)
                              : UIWindow::SendMsg(sender, message, a, b, c, d);
    }
}

void UIIllustWnd::OnMouseMove(int x, int y) {
    if (m_hasFrame) UIFrameWnd::OnMouseMove(x, y);
}

void UIIllustWnd::OnDraw() {
    ClearAll(kTransparentFill);
    const int top = m_hasTitle ? DrawTitleBar(false, {}) : 0;
    if (!m_path.empty()) DrawBitmap(0, top, m_path);
}

// Such pictures are large, and seldom seen twice.
void UIIllustWnd::OnDestroy() {
    if (!m_path.empty()) GetResMgr()->Unload(GetUIBitmap(m_path));
}
