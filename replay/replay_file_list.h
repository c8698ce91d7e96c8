// The replay files in the folder "Replay": which one the player has chosen, and how new files are named.
#pragma once

#include <string>
#include <string_view>
#include <vector>

struct ReplayInfo;

class CReplayFileList {
public:
    void Scan();
    const std::vector<std::string>& GetNames() const { return m_names; }  // File names without the folder.
    // An index past the end selects the last file. Returns false if the index is negative or there are no
    // files.
    bool Select(int index);
    bool OpenSelected();  // Opens the selected file in `GetReplayMgr()`.
    bool ReadSelectedInfo();

    // Sets the path of the recording that `OpenFile` opens. The command line can name one. Otherwise the path
    // is that of the last file that was opened or recorded.
    void SetFile(std::string_view path) { m_path = path; }
    bool OpenFile();

    enum class Start { kStarted, kNameTaken, kFailed };
    // Begins a new file. Its name is the one that the player has typed, or contains the next free number.
    Start StartRecording(const ReplayInfo& info);
    // Returns false if nothing was saved. Otherwise `GetFile` returns the path.
    bool EndRecording();
    const std::string& GetFile() const { return m_path; }
    void DiscardRecording();  // Call this when a recording couldn't start. Deletes its file.
    // Saves the readable part of each recording that a crash has interrupted. The names of the new files
    // contain the next free numbers. Returns their paths.
    std::vector<std::string> RecoverRecordings();

    // Sets the name of the next recording to a text from a text box. Characters that a file name can't
    // contain are replaced.
    void SetTypedName(std::string_view name);
    bool m_isNamedByUser = true;
    bool m_refusesTakenNames = true;

private:
    bool NameExists() const;
    std::string MakeRecordPath() const;

    std::vector<std::string> m_names;
    int m_selected = -1;
    std::string m_typedName;
    std::string m_path;
    std::string m_unfinished;  // The path of the file while the recording runs. At the end it is renamed.
};

CReplayFileList& GetReplayFileList();
