// Keeps a backup of a file while the file is written again. Unless `Drop` is called, the destructor restores
// the backup, so that the old file isn't lost if the new one can't be written completely.
// Meanwhile no other client can do the same or read settings.
#pragma once

#include <string>

#include "platform/files.h"

class OldFile {
public:
    explicit OldFile(const std::string& name) : m_name(name) {
        Drop();
        platform::MoveFile(m_name, Aside(m_name));
    }
    ~OldFile() { PutBack(m_name); }
    OldFile(const OldFile&) = delete;
    OldFile& operator=(const OldFile&) = delete;
    void Drop() { platform::RemoveFile(Aside(m_name)); }

    // Restores the backup if there is one. Call this before the file is read, with the folder locked: a
    // client that was killed may have left an incomplete file.
    static void PutBack(const std::string& name) {
        if (!platform::FileOrFolderExists(Aside(name))) return;
        platform::RemoveFile(name);
        platform::MoveFile(Aside(name), name);
    }

private:
    static std::string Aside(const std::string& name) { return name + ".old"; }

    platform::FolderLock m_lock;
    std::string m_name;
};
