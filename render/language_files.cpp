#include <string_view>
#include <unordered_map>

#include "core/file.h"
#include "core/res_mgr.h"
#include "core/service.h"
#include "render/language.h"

namespace {

constexpr std::string_view kUIFolder = "유저인터페이스\\";

SkinFolder g_skinFolder = nullptr;

// The answers of `GetUIResPath`, which windows ask for each picture that they draw.
std::unordered_map<std::string, std::string> g_uiPaths;
std::string g_pathsSkin;

std::string FindUIResPath(const std::string& name, const std::string& skin) {
    const std::string rest = name.substr(kUIFolder.size());
    if (!skin.empty() && GetResMgr()->IsExist((skin + rest).c_str())) return skin + rest;
    if (g_serviceType == 0) return name;
    const std::string localized = g_language ? g_language->GetLocalizedPath(name) : name;
    if (localized != name || GetResMgr()->IsExist(name.c_str())) return localized;
    const std::string plain = "UI\\" + rest;
    return GetResMgr()->IsExist(plain.c_str()) ? plain : name;
}

bool IsTable(const std::string& name) {
    return name.find(".txt") != name.npos || name.find(".xml") != name.npos;
}

}  // namespace

std::string CLanguage::GetLocalizedPath(const std::string& name) const {
    if (g_serviceType == 0 || g_serviceType == 2) return name;
    const std::string localized = m_languageFolder + name;
    const bool exists =
        IsTable(name) ? FileExists(localized.c_str()) : GetResMgr()->IsExist(localized.c_str());
    return exists ? localized : name;
}

void SetSkinFolder(SkinFolder skinFolder) {
    g_skinFolder = skinFolder;
    ForgetUIResPaths();
}

void ForgetUIResPaths() { g_uiPaths.clear(); }

std::string GetUIResPath(const std::string& name) {
    if (!name.starts_with(kUIFolder)) return name;
    std::string skin = g_skinFolder ? g_skinFolder() : std::string();
    if (skin != g_pathsSkin) {  // chosen, or the game began or ended
        g_pathsSkin = std::move(skin);
        ForgetUIResPaths();
    }
    const auto [path, isNew] = g_uiPaths.try_emplace(name);
    if (isNew) path->second = FindUIResPath(name, g_pathsSkin);
    return path->second;
}
