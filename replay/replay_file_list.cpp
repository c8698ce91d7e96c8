/*
 * Lists the replay files in the folder and gives a recording its final name only when it is
 * complete. `StartRecording` chooses the final path but has the file written under a temporary
 * name. `EndRecording` closes and renames that file, while `DiscardRecording` deletes it.
 * `RecoverRecordings` turns temporary files that were left behind into normal recordings. The
 * contents go through `GetReplayMgr()`, which closes its current file before it opens another.
 */
#include "replay/replay_file_list.h"

#include <algorithm>

#include "platform/clock.h"
#include "platform/files.h"
#include "render/texts/file_names.h"
#include "render/texts/format_text.h"
#include "replay/replay_mgr.h"

namespace {

constexpr char kFolder[] = "Replay\\";
constexpr char kExtension[] = ".rrf";

// Gaps are filled: if 0001 and 0003 exist, this returns 0002. The name isn't reserved, so another
// client can take it before it is used.
std::string FindUnusedPath() {
    const auto path = [](int number) { return FormatText("Replay\\VexholmeReplay_%04d.rrf", number); };
    int number = 1;
    while (platform::FileOrFolderExists(path(number))) ++number;
    return path(number);
}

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
    m_path = kFolder + m_names[m_selected];
    return OpenFile();
}

bool CReplayFileList::ReadSelectedInfo() {
    return m_selected >= 0 && GetReplayMgr().ReadInfo(kFolder + m_names[m_selected]);
}

bool CReplayFileList::OpenFile() { return GetReplayMgr().OpenFile(m_path); }

void CReplayFileList::SetTypedName(std::string_view name) { m_typedName = ToFileName(name); }

// Looks at the list and not at the disk, so `StartRecording` calls `Scan` first.
bool CReplayFileList::NameExists() const {
    return std::ranges::find(m_names, m_typedName + kExtension) != m_names.end();
}

std::string CReplayFileList::MakeRecordPath() const {
    return m_isNamedByUser ? kFolder + m_typedName + kExtension : FindUnusedPath();
}

CReplayFileList::Start CReplayFileList::StartRecording(const ReplayInfo& info) {
    Scan();
    if (m_isNamedByUser && m_refusesTakenNames && NameExists()) return Start::kNameTaken;
    platform::CreateFolder("Replay");
    m_path = MakeRecordPath();
    m_unfinished = FormatText("Replay\\%u%u.unfinished", platform::SecondsSince1970(), timeGetTime());
    return GetReplayMgr().CreateFile(m_unfinished, info) ? Start::kStarted : Start::kFailed;
}

// If another client has created a file of this name meanwhile, the recording gets a different name.
bool CReplayFileList::EndRecording() {
    const ReplayMode mode = GetReplayMgr().GetMode();
    if (mode != ReplayMode::kRecording && mode != ReplayMode::kRecordingMapChange) return false;
    GetReplayMgr().SetMode(ReplayMode::kNormal);
    if (!GetReplayMgr().Close()) {
        platform::RemoveFile(m_unfinished);
        return false;
    }
    // The old file is deleted only now, when the new one is closed and has its header. A recording
    // that fails before this point leaves it alone.
    if (m_isNamedByUser && !m_refusesTakenNames) platform::RemoveFile(m_path);
    while (!platform::MoveFile(m_unfinished, m_path)) {
        // Another name helps only if the target is taken and the temporary file is still there. A
        // typed name "war" then becomes "war_2", and after another collision "war_2_2".
        if (!platform::FileOrFolderExists(m_path) || !platform::FileOrFolderExists(m_unfinished))
            return false;
        if (m_isNamedByUser) m_typedName += "_2";
        m_path = MakeRecordPath();
    }
    return true;
}

void CReplayFileList::DiscardRecording() {
    // The file is closed first, because Windows normally refuses to delete an open file.
    GetReplayMgr().Close();
    platform::RemoveFile(m_unfinished);
}

// Don't call this while something is recorded or played, because `OpenFile` closes the manager's
// current file.
std::vector<std::string> CReplayFileList::RecoverRecordings() {
    std::vector<std::string> saved;
    for (const platform::FolderEntry& entry : platform::ListFolder("Replay\\*.unfinished*")) {
        const std::string name = kFolder + entry.name;
        if (entry.isFolder || !platform::IsAbandonedTemporaryFile(name)) continue;
        const std::string path = FindUnusedPath();
        const bool isReadable = GetReplayMgr().OpenFile(name);
        const bool isSaved = isReadable && GetReplayMgr().SaveReadablePart(path);
        if (isSaved) saved.push_back(path);
        // If saving has failed, the disk is probably full. The file is kept, and the next call tries again.
        if (isSaved || !isReadable) platform::RemoveFile(name);
    }
    return saved;
}
