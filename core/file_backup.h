// Keeps a backup of a file while the file is written again. Unless `Discard` is called, the destructor
// restores the backup, so that the old file isn't lost if the new one can't be written completely. The client
// folder is locked meanwhile, so that no other client reads or writes such a file at the same time.
#pragma once

#include <string>

#include "platform/files.h"

class FileBackup {
public:
    explicit FileBackup(const std::string& name) : m_name(name) {
        Discard();
        platform::MoveFile(m_name, GetBackupName(m_name));
    }
    ~FileBackup() { Restore(m_name); }
    FileBackup(const FileBackup&) = delete;
    FileBackup& operator=(const FileBackup&) = delete;
    void Discard() { platform::RemoveFile(GetBackupName(m_name)); }

    // Restores the backup if there is one. Call this before the file is read, with the folder locked: a
    // client that was killed may have left an incomplete file.
    static void Restore(const std::string& name) {
        if (!platform::FileOrFolderExists(GetBackupName(name))) return;
        platform::RemoveFile(name);
        platform::MoveFile(GetBackupName(name), name);
    }

private:
    static std::string GetBackupName(const std::string& name) { return name + ".old"; }

    platform::FolderLock m_lock;
    std::string m_name;
};
