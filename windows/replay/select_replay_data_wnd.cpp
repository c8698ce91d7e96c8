/*
 * Lists the recordings, shows details of the chosen one and starts it. OnCreate fills the list
 * from the names in the replay file list, and the row number is later passed back to its Select,
 * so both must keep the same order. ShowFileInfo reads the chosen file's details into the labels.
 * Play opens the file and checks its server before it asks the login mode to begin.
 */
#include "windows/replay/select_replay_data_wnd.h"

#include "render/texts/file_names.h"
#include "render/texts/format_text.h"
#include "replay/replay_file_list.h"
#include "replay/replay_mgr.h"
#include "shell/login_messages.h"
#include "shell/mode_mgr.h"
#include "ui/controls/button.h"
#include "ui/controls/static_ctrl.h"
#include "ui/window_mgr.h"
#include "windows/button_sound.h"
#include "windows/login/ask_to_quit.h"

namespace {

constexpr int kIdServerList = 342;

const char* GetServiceName(int serverType) {
    constexpr const char* kNames[] = {"Primary", "Quorin", "Local", "InstantEvent", "PVP", "PK"};
    // A negative type becomes a huge number in this cast, so the single comparison below rejects
    // it as well: both -1 and 6 give "Data Error".
    const auto index = static_cast<std::size_t>(serverType);
    return index < std::size(kNames) ? kNames[index] : "Data Error";
}

std::string GetRecordTimeText(const ReplayInfo& info) {
    const platform::LocalTime& time = info.recordedAt;
    return FormatText("Record Time: %d-%d-%d %d: %02d: %02d", time.year, time.month, time.day, time.hour,
                      time.minute, time.second);
}

std::string GetPlayTimeText(const ReplayInfo& info) {
    // The length is in milliseconds: 3725000 gives "01: 02: 05".
    const std::uint32_t seconds = info.length / 1000;
    return FormatText("Play Time: %02d: %02d: %02d", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

}  // namespace

void UIReplayListBox::OnLBtnDown(int x, int y) {
    // The base class handles the click first, so that GetCurSel below returns the new row.
    UIListBox::OnLBtnDown(x, y);
    Parent()->OnListChoice(this, GetCurSel());
}

void UISelectReplayDataWnd::OnCreate(int width, int height) {
    m_list = NewChild<UIReplayListBox>(6, 127, width - 12, height - 170);
    m_list->SetId(kIdOk);  // So a double click on a recording has the same effect as OK.
    m_list->SetBackColor(Rgb(240, 240, 240));
    AddBitmapButton(this, kIdOk, 189, height - 34, "유저인터페이스\\btn_ok");
    AddBitmapButton(this, kIdExit, 234, height - 34, "유저인터페이스\\login_interface\\btn_exit");
    // These two buttons would lead back to the list of servers, but nothing makes them visible.
    AddBitmapButton(this, kIdCancel, 0, 0, "유저인터페이스\\btn_cancel")->SetShow(false);
    AddBitmapButton(this, kIdServerList, 0, 0, "유저인터페이스\\replay_interface\\btn_selectserver")
        ->SetShow(false);
    m_okId = kIdOk;
    int y = 35;
    // A reference to the pointer, so that the new label is stored in the member. The labels are 15
    // pixels apart, at y = 35, 50 and so on.
    for (UIStaticText*& label : m_labels) {
        label = NewChild<UIStaticText>(12, y, width - 12, 15);
        label->SetTextColor(Rgb(100, 100, 200));
        y += 15;
    }
    // Comes before Scan, so that recovered recordings can appear in the list, too.
    GetReplayFileList().RecoverRecordings();
    GetReplayFileList().Scan();
    for (const std::string& name : GetReplayFileList().GetNames()) m_list->AddItem(FileNameToText(name));
    m_list->SelectNearestRow(0);
    // Needs the labels and the selected row, so it comes last.
    ShowFileInfo();
}

void UISelectReplayDataWnd::OnDraw() {
    DrawBitmap(0, 0, "유저인터페이스\\replay_interface\\win_replaycelect1.bmp");
}

void UISelectReplayDataWnd::ShowFileInfo() {
    // The texts start empty. If no recording can be selected, the labels are cleared instead of
    // keeping the details of an earlier one.
    std::array<std::string, 5> texts;
    const CReplayMgr& replay = GetReplayMgr();
    if (GetReplayFileList().Select(m_list->GetCurSel())) {
        // Reads the details into the replay manager, from which GetInfo returns them below.
        if (GetReplayFileList().ReadSelectedInfo()) {
            const ReplayInfo& info = replay.GetInfo();
            texts = {FormatText("Service Info : %s", GetServiceName(info.serverType)),
                     "Character Name : " + info.charName, "Map Name : " + info.mapName,
                     GetRecordTimeText(info), GetPlayTimeText(info)};
        } else {
            texts[1] = "No Replay File.";
        }
    }
    for (std::size_t i = 0; i < texts.size(); ++i) m_labels[i]->SetText(texts[i]);
}

void UISelectReplayDataWnd::OnKeyCommand(UIKey key) {
    // The base class gets the key first, so the details are read for the row that is selected
    // afterwards.
    UIFrameWnd::OnKeyCommand(key);
    if (key == UIKey::Up || key == UIKey::Down) ShowFileInfo();
}

void UISelectReplayDataWnd::OnCommand(const UICommand& command) {
    switch (command.id) {
        case kIdOk: Play(); break;
        case kIdCancel:
        case kIdServerList:
            g_windowMgr.PostDelete(this);
            Ask(kLoginLeaveReplays);
            break;
        case kIdExit: AskToQuit(this); break;
        default: break;
    }
}

void UISelectReplayDataWnd::Play() {
    // Without a selected recording, OK does nothing.
    if (!GetReplayFileList().Select(m_list->GetCurSel())) return;
    if (!GetReplayFileList().OpenSelected()) {
        g_windowMgr.ErrorMsg("No Replay File.");
        return;
    }
    if (!GetReplayMgr().IsForThisServer()) {
        // The file was already opened for this check, so it has to be closed again before the
        // player chooses another one.
        GetReplayMgr().Close();
        g_windowMgr.ErrorMsg("Server No Matching");
        return;
    }
    PlayButtonSound();
    // The window is given up only now, after all checks. After an error it stays open with its
    // list.
    g_windowMgr.PostDelete(this);
    Ask(kLoginPlayReplay);
}
