#include "windows/npc/illust_wnd.h"

#include "core/bitmap_res.h"
#include "core/res_mgr.h"
#include "gamemode/hud/npc_picture.h"
#include "render/texts/language.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "ui/window_requests.h"

namespace {

// Returns whether the picture's name can't lead out of the folders in which `FindPicture` searches. The name
// comes from the server and is untrusted.
bool IsSafeFileName(const std::string& name) {
    return !name.empty() && name.find("..") == name.npos && name.find(':') == name.npos;
}

std::string FindPicture(const std::string& name) {
    if (!IsSafeFileName(name)) return {};
    for (const char* folder : {"Illust\\", "cardbmp\\"}) {
        std::string path = std::string("유저인터페이스\\") + folder + name;
        if (GetResMgr()->IsExist(GetUIResPath(path).c_str()) && GetUIBitmap(path) != nullptr) return path;
    }
    return {};
}

}  // namespace

void UIIllustWnd::OnRequest(RequestCall& call) { call.Answer(kShowIllustration, this, &UIIllustWnd::Show); }

void UIIllustWnd::Show(const std::string& name, bool hasTitle, bool hasFrame) {
    m_hasTitle = hasTitle;
    m_hasFrame = hasFrame;
    ClearChildren();
    m_path = FindPicture(name);
    if (const CBitmapRes* picture = m_path.empty() ? nullptr : GetUIBitmap(m_path))
        Resize(picture->GetWidth(), picture->GetHeight() + (m_hasTitle ? kTitleHeight : 0));
    if (hasFrame) AddCloseButton();
    Invalidate();
}

void UIIllustWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdClose) Ask(kModeShowIllustration, "", PictureLayout::None);
}

void UIIllustWnd::OnMouseMove(int x, int y) {
    if (m_hasFrame) UIFrameWnd::OnMouseMove(x, y);
}

void UIIllustWnd::OnDraw() {
    ClearAll(kTransparentFill);
    const int top = m_hasTitle ? DrawTitleBar(false, {}) : 0;
    if (!m_path.empty()) DrawBitmap(0, top, m_path);
}

// Pictures of NPCs are large and rarely shown twice, so this frees their memory.
void UIIllustWnd::OnDestroy() {
    if (!m_path.empty()) GetResMgr()->Unload(GetUIBitmap(m_path));
}
