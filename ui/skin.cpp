/*
 * Keeps the list of skins and the selected one, and tells where the images of the interface come
 * from. The selection is an index into the list, with -1 for the built-in skin, while the options
 * store the name. `GetSkinFolder` unpacks a selected archive if necessary before it returns a
 * path, so images are looked up only after that.
 */
#include "ui/skin.h"

#include <algorithm>
#include <utility>

#include "core/res_mgr.h"
#include "core/zip.h"
#include "platform/files.h"
#include "platform/letter_case.h"
#include "render/texts/file_names.h"
#include "render/texts/language.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/chat.h"
#include "ui/window_mgr.h"

CSkinMgr g_skinMgr;

namespace {

constexpr const char* kBasicSkin = "<Basic Skin>";
constexpr const char* kExtractFolder = "_tmpskin_";

bool IsArchive(const std::string& name) { return platform::Lowered(name).ends_with(".zip"); }

}  // namespace

void CSkinMgr::Scan() {
    m_skins.clear();
    for (const platform::FolderEntry& entry : platform::ListFolder("skin\\*.*")) {
        if (entry.isFolder || IsArchive(entry.name)) m_skins.push_back(entry.name);
    }
    const auto chosen = std::ranges::find(m_skins, g_session.m_options.skinName);
    // Searches by name, because the index of a skin changes when others are added or removed. A
    // skin that is gone gives -1, as does "<Basic Skin>".
    m_current = chosen == m_skins.end() ? -1 : static_cast<int>(chosen - m_skins.begin());
}

std::string CSkinMgr::GetCurSkinName() const { return m_current < 0 ? kBasicSkin : m_skins[m_current]; }

void CSkinMgr::SetSkin(int index) {
    if (index < 0 || index >= static_cast<int>(m_skins.size())) index = -1;
    if (index == m_current) return;
    m_current = index;
    m_isFaultReported = false;
    g_session.m_options.skinName = GetCurSkinName();
    // The new skin is already set here, so images that are loaded again get its paths. Cached
    // paths and loaded images would otherwise still show the old skin.
    ClearUIResPathCache();
    for (const char* type : {"bmp", "tga", "jpg"}) GetResMgr()->UnloadType(type);
    g_windowMgr.InvalidateAllWindows();
}

void CSkinMgr::ReportFault(const std::string& file, const std::string& fault) {
    if (std::exchange(m_isFaultReported, true)) return;
    Report("The skin's file " + FileNameToText(file) + " isn't used: " + fault + ".", kRefusalColor);
}

std::string CSkinMgr::GetCurSkinPath() const {
    if (m_current < 0) return "유저인터페이스\\";
    // File names of images are relative to "data\texture\", but the skins are in a folder beside "data".
    const std::string& name = m_skins[m_current];
    // A folder "Blue" gives "..\..\skin\Blue\", and any archive gives "..\..\_tmpskin_\".
    return "..\\..\\" + (IsArchive(name) ? std::string(kExtractFolder) : "skin\\" + name) + "\\";
}

bool CSkinMgr::ExtractSkinArchive() {
    if (m_current < 0 || !IsArchive(m_skins[m_current])) return true;
    if (m_extracted == m_skins[m_current]) return m_isExtracted;
    // Set before unpacking, so that a broken archive isn't tried again at each call. Archives
    // share one folder, so only the last one is remembered, and going back to an earlier one
    // unpacks it again.
    m_extracted = m_skins[m_current];
    const std::string archive = "skin\\" + m_extracted, fault = UnpackZip(archive, kExtractFolder);
    m_isExtracted = fault.empty();
    if (!m_isExtracted) ReportFault(archive, fault);
    return m_isExtracted;
}

std::string GetSkinFolder() {
    const bool isUsed =
        g_skinMgr.GetCurSkin() >= 0 && g_modeMgr.HasGameMode() && g_skinMgr.ExtractSkinArchive();
    // The conditions are checked in order, so nothing is unpacked before there is a game mode.
    return isUsed ? g_skinMgr.GetCurSkinPath() : std::string();
}

void ReportBrokenSkinImage(const std::string& picture) {
    // Removes the leading "..\..\", so that the player reads a path like "skin\Blue\a.bmp".
    g_skinMgr.ReportFault(picture.substr(picture.find_first_not_of("./\\")), "it is damaged or too large");
}
