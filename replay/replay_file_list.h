// The replay files in the folder "Replay": which of them the player chose, and how new ones are named.
#pragma once

#include <string>
#include <string_view>
#include <vector>

struct ReplayInfo;

class CReplayFileList {
public:
    void Scan();
    const std::vector<std::string>& GetNames() const { return m_names; }  // without folder
    bool Select(int index);  // false for none; past the end: the last one
    bool OpenSelected();     // in `GetReplayMgr()`
    bool ReadSelectedInfo();

    // The file to play, or to play again: the one that was chosen last, or that the command line names.
    void SetFile(std::string_view path) { m_path = path; }
    bool OpenFile();

    enum class Start { kStarted, kNameTaken, kFailed };
    // Of the player's name, if he names his files, else of the next free number.
    Start StartRecording(const ReplayInfo& info);
    // False when nothing was saved. Else `GetFile` is where.
    bool EndRecording();
    const std::string& GetFile() const { return m_path; }
    void GiveUpRecording();  // it couldn't begin
    // What can be read of recordings that a crash has ended, as files of the next free numbers: their paths.
    std::vector<std::string> SaveAbandoned();

    void SetTypedName(std::string_view name);  // in the service's code page
    bool m_isNamedByUser = true;
    bool m_refusesTakenNames = true;

private:
    bool NameExists() const;
    std::string MakeRecordPath() const;

    std::vector<std::string> m_names;
    int m_selected = -1;
    std::string m_typedName;
    std::string m_path;
    std::string m_unfinished;  // the recording until it has its name
};

CReplayFileList& GetReplayFileList();
