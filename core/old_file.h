// Takes a file out of the way of the data files, which write over it before anybody knows whether all of it
// can be written, and puts it back unless it is dropped.
// Meanwhile no other client does so, nor reads settings.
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

    // Before the file is read, with the folder locked: a client that was killed may have left half of it.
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
