// Takes a file out of the way of the data files, which write over it before anybody knows whether all of it
// can be written, and puts it back unless it is dropped.
#pragma once

#include <string>

#include "platform/files.h"

class OldFile {
public:
    explicit OldFile(const std::string& name) : m_name(name), m_aside(name + ".old") {
        Drop();
        platform::MoveFile(m_name, m_aside);
    }
    ~OldFile() {
        if (!platform::FileOrFolderExists(m_aside)) return;
        platform::RemoveFile(m_name);
        platform::MoveFile(m_aside, m_name);
    }
    OldFile(const OldFile&) = delete;
    OldFile& operator=(const OldFile&) = delete;
    void Drop() { platform::RemoveFile(m_aside); }

private:
    std::string m_name, m_aside;
};
