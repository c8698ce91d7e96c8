#include "gamemode/system/reports.h"

#include "ui/window_mgr.h"

void Report(const std::string& text, std::uint32_t color, int kind) {
    g_windowMgr.SendMsg(kMgrShowChat);
    g_windowMgr.AddChatLine(text, color, kind);
}

void ReportInBothWindows(const std::string& text, std::uint32_t color) {
    Report(text, color);
    g_windowMgr.SendMsg(kMgrNoticeCopy, PtrArg(text), color);
}
