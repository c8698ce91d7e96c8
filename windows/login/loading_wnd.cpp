#include "windows/login/loading_wnd.h"

#include <cstdlib>
#include <string>
#include <vector>

#include "session/options.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "ui/controls/bar_graph.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

constexpr char kUsualPicture[] = "유저인터페이스\\loading00.jpg";

// Returns the next loading picture with each call, and `kUsualPicture` after the last one. If the player has
// chosen random pictures in the options, returns a random one instead.
std::string ChoosePicture() {
    static std::size_t next = 0;
    const std::vector<std::string> pictures = ListLoadingPictures();
    if (g_session.m_options.isLoadingRandom) {
        if (pictures.empty()) return kUsualPicture;
        return pictures[std::rand() % pictures.size()];
    }
    if (next < pictures.size()) return pictures[next++];
    next = 0;
    return kUsualPicture;
}

}  // namespace

void UILoadingWnd::OnCreate(int width, int height) {
    m_bar = NewChild<UIBarGraph2>(0, 0, width, height);
    m_bar->SetColor(GetColorChip(22, 2));
    g_windowMgr.SetWallPaper(GetUIBitmap(ChoosePicture()));
}

void UILoadingWnd::OnRequest(RequestCall& call) {
    call.Answer(kShowProgress, [this](int percent) { m_bar->SetValue(static_cast<float>(percent)); });
}
