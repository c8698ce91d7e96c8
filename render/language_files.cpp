/*
 * Turns the name of a picture or data file into the path that is really loaded. `GetUIResPath`
 * tries the selected skin first and leaves the rest to `FindUsualUIResPath`, which asks for the
 * language's folder before the usual ones. Answers stay in `g_uiPaths` until the skin's folder
 * changes or `ForgetUIResPaths` is called, so a file that appears later isn't noticed before then.
 * Forgetting the answers also refills the pixels that a skin may use.
 */
#include <string_view>
#include <unordered_map>

#include "core/bitmap_res.h"
#include "core/file.h"
#include "core/res_mgr.h"
#include "core/service.h"
#include "render/language.h"

namespace {

constexpr std::string_view kUIFolder = "유저인터페이스\\";

SkinFolder g_skinFolder = nullptr;
SkinFault g_skinFault = nullptr;

// The answers of `GetUIResPath`, which windows ask for each picture that they draw.
std::unordered_map<std::string, std::string> g_uiPaths;
std::string g_pathsSkin;

// A skin's pictures can be of any size: once those that it gave are so large together, the usual ones go on.
constexpr std::int64_t kMostSkinPixels = 64 << 20;
std::int64_t g_skinPixelsLeft = 0;

bool TakeSkinPicture(const std::string& path) {
    if (g_skinPixelsLeft < 0) return false;
    const auto* picture = GetResMgr()->GetIfExists<CBitmapRes>(path.c_str());
    if (picture == nullptr) return false;
    // The 64-bit factor stands first so that the product can't overflow an `int`. Sixteen pictures
    // of 2048 x 2048 leave exactly 0 and are still taken. The next one makes the rest negative,
    // and from then on even small pictures are refused.
    g_skinPixelsLeft -= std::int64_t{1} * picture->GetWidth() * picture->GetHeight();
    return g_skinPixelsLeft >= 0;
}

std::string FindUsualUIResPath(const std::string& name) {
    const std::string rest = name.substr(kUIFolder.size());
    if (g_serviceType == 0) return name;
    const std::string localized = g_language ? g_language->GetLocalizedPath(name) : name;
    // `GetLocalizedPath` changes the name only if the localized file exists, so a difference is
    // proof enough.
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

void SetSkinFolder(SkinFolder skinFolder, SkinFault skinFault) {
    g_skinFolder = skinFolder;
    g_skinFault = skinFault;
    ForgetUIResPaths();
}

void ForgetUIResPaths() {
    g_uiPaths.clear();
    g_skinPixelsLeft = kMostSkinPixels;
}

std::string GetUIResPath(const std::string& name) {
    if (!name.starts_with(kUIFolder)) return name;
    std::string skin = g_skinFolder ? g_skinFolder() : std::string();
    if (skin != g_pathsSkin) {  // chosen, or the game began or ended
        g_pathsSkin = std::move(skin);
        ForgetUIResPaths();
    }
    if (const auto known = g_uiPaths.find(name); known != g_uiPaths.end()) return known->second;
    // Nothing is put between the two parts, so the skin's folder must end with a separator.
    const std::string own = g_pathsSkin + name.substr(kUIFolder.size());
    const bool isInSkin = !g_pathsSkin.empty() && GetResMgr()->IsExist(own.c_str());
    const bool isTaken = isInSkin && TakeSkinPicture(own);
    const std::string path = isTaken ? own : FindUsualUIResPath(name);
    g_uiPaths.emplace(name, path);  // first: who is told may ask for the same picture
    // The answer is kept by now, so a refused picture is reported only once until the answers are
    // forgotten.
    if (isInSkin && !isTaken && g_skinFault != nullptr) g_skinFault(own);
    return path;
}
