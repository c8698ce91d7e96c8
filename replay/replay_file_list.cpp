#include "replay/replay_file_list.h"

#include <algorithm>

#include "core/file.h"
#include "core/text_utils.h"
#include "platform/clock.h"
#include "platform/files.h"
#include "render/format_text.h"
#include "replay/replay_mgr.h"

namespace {

constexpr char kFolder[] = "Replay\\";
constexpr char kExtension[] = ".rrf";

// The numbers that are taken: those of names such as "VexholmeReplay_0001.rrf".
std::string NumberedName(int number) { return FormatText("VexholmeReplay_%04d.rrf", number); }

}  // namespace

CReplayFileList& GetReplayFileList() {
    static CReplayFileList list;
    return list;
}

void CReplayFileList::Scan() {
    m_selected = -1;
    m_names.clear();
    for (const platform::FolderEntry& entry : platform::ListFolder("Replay\\*.rrf")) {
        if (!entry.isFolder && entry.name.ends_with(kExtension)) m_names.push_back(entry.name);
    }
}

bool CReplayFileList::Select(int index) {
    if (index < 0 || m_names.empty()) return false;
    m_selected = std::min(index, static_cast<int>(m_names.size()) - 1);
    return true;
}

bool CReplayFileList::OpenSelected() {
    if (m_selected < 0) return false;
    m_path = kFolder + m_names[static_cast<std::size_t>(m_selected)];
    return OpenFile();
}

bool CReplayFileList::OpenFile() { return GetReplayMgr().OpenFile(m_path); }

void CReplayFileList::SetTypedName(std::string_view name) { m_typedName = FileNameOf(name); }

bool CReplayFileList::NameExists() const {
    return std::ranges::find(m_names, m_typedName + kExtension) != m_names.end();
}

std::string CReplayFileList::MakeRecordPath() const {
    if (m_isNamedByUser) return kFolder + m_typedName + kExtension;
    int number = 1;
    while (platform::FileOrFolderExists(kFolder + NumberedName(number))) ++number;
    return kFolder + NumberedName(number);
}

CReplayFileList::Start CReplayFileList::StartRecording(const ReplayInfo& info) {
    Scan();
    if (m_isNamedByUser && m_refusesTakenNames && NameExists()) return Start::kNameTaken;
    platform::CreateFolder("Replay");
    m_path = MakeRecordPath();
    m_unfinished = FormatText("Replay\\%u%u.unfinished", platform::SecondsSince1970(), timeGetTime());
    return GetReplayMgr().CreateFile(m_unfinished, info) ? Start::kStarted : Start::kFailed;
}

// Another client may have taken the name meanwhile.
bool CReplayFileList::EndRecording() {
    const ReplayMode mode = GetReplayMgr().GetMode();
    if (mode != ReplayMode::kRecording && mode != ReplayMode::kRecordingMove) return false;
    GetReplayMgr().SetMode(ReplayMode::kNormal);
    if (!GetReplayMgr().Close()) {
        platform::RemoveFile(m_unfinished);
        return false;
    }
    if (m_isNamedByUser && !m_refusesTakenNames) platform::RemoveFile(m_path);
    while (!platform::MoveFile(m_unfinished, m_path)) {
        if (!platform::FileOrFolderExists(m_path) || !platform::FileOrFolderExists(m_unfinished))
            return false;
        if (m_isNamedByUser) m_typedName += "_2";
        m_path = MakeRecordPath();
    }
    return true;
}
