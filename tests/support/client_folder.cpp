/*
 * Gives a test its own client folder and resets the global state around it: archives, loaded
 * resources, settings and the error box. Files go to the data folder or into an archive, and error
 * messages are collected in one list for the whole process, which the next folder clears.
 */
#include "tests/support/client_folder.h"

#include <stdexcept>

#include "core/error_msg.h"
#include "core/res_mgr.h"
#include "platform/settings.h"

namespace {

void WriteOrThrow(const std::string& name, const auto& bytes) {
    // A failed write throws, so the test stops here instead of failing later on a missing file.
    if (!platform::WriteWholeFile(name, bytes))
        throw std::runtime_error("Can't write " + name + " in " + platform::ClientFolder() +
                                 ". Is the disk full?");
}

}  // namespace

TempClientFolder::TempClientFolder() {
    Errors().clear();
    SetErrorBox([](const std::string& text) {
        Errors().push_back(text);
        return 1;
    });
    g_fileMgr.RemoveAllPaks();
    GetResMgr()->Clear();
    platform::UserSettings().RemoveKey("Software");  // Removes all settings.
}

TempClientFolder::~TempClientFolder() {
    // The archives are dropped while their files still exist, since m_folder is destroyed after
    // this body.
    g_fileMgr.RemoveAllPaks();
    SetErrorBox(nullptr);
}

void TempClientFolder::Write(const std::string& name, std::string_view bytes) {
    WriteOrThrow("data\\" + name, bytes);
}

bool TempClientFolder::AddPak(const char* name, const CPakWriter& archive, std::uint32_t version) {
    WriteOrThrow(name, archive.Build(version));
    return g_fileMgr.AddPak(name);
}

std::vector<std::string>& TempClientFolder::Errors() {
    static std::vector<std::string> errors;
    return errors;
}
