#include <algorithm>
#include <iterator>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "core/bitmap_res.h"
#include "core/file.h"
#include "core/res_mgr.h"
#include "core/service.h"
#include "platform/clock.h"
#include "platform/locale.h"
#include "render/texts/language.h"

namespace {

constexpr std::string_view kUIFolder = "유저인터페이스\\";

std::string g_languageFolder;  // Ends with "\". Empty until the language is chosen.

SkinFolderCallback g_skinFolder = nullptr;
SkinErrorCallback g_skinFault = nullptr;

// The results of `GetUIResPath`. Windows call it for each image that they draw.
std::unordered_map<std::string, std::string> g_uiPaths;
std::string g_cachedSkinFolder;

// Limits how many pixels all images of a skin may have together. When the limit is reached, the default
// images are used for the rest. Each image counts as a square, so one of 100x20 pixels counts as 100x100. The
// reason is that a control may combine the width of one image with the height of another.
constexpr std::int64_t kMaxSkinPixels = 64 << 20;
constexpr std::int64_t kMaxSkinImageSide = 4096;
std::int64_t g_skinPixelsLeft = 0;
// Kept loaded, because reading a large image again takes longer than a frame.
std::vector<ResRef<CBitmapRes>> g_skinPictures;

// Reading an image that can't be used may also take long. When such images have taken this much time together
// (in microseconds), no further images of the skin are tried.
constexpr std::int64_t kMaxWastedTime = 1000000;
std::int64_t g_wastedTime = 0;

bool AcceptSkinImage(const std::string& path) {
    if (g_skinPixelsLeft < 0 || g_wastedTime > kMaxWastedTime) return false;
    const std::int64_t begin = platform::Microseconds();
    auto* const picture = GetResMgr()->GetIfExists<CBitmapRes>(path.c_str());
    const std::int64_t side = picture == nullptr ? 0 : std::max(picture->GetWidth(), picture->GetHeight());
    const bool isUsable = picture != nullptr && side <= kMaxSkinImageSide;
    if (isUsable) g_skinPixelsLeft -= side * side;
    if (!isUsable) g_wastedTime += platform::Microseconds() - begin;
    if (!isUsable || g_skinPixelsLeft < 0) return false;
    g_skinPictures.emplace_back(picture);
    return true;
}

std::string FindDefaultUIResPath(const std::string& name) {
    const std::string rest = name.substr(kUIFolder.size());
    if (g_serviceType == kKoreanService) return name;
    const std::string localized = GetLocalizedPath(name);
    if (localized != name || GetResMgr()->IsExist(name.c_str())) return localized;
    const std::string plain = "UI\\" + rest;
    return GetResMgr()->IsExist(plain.c_str()) ? plain : name;
}

std::string GetPlayerLanguageFolder() {
    struct Row {
        std::string_view language;
        const char* folder;
    };
    static constexpr Row kFolders[] = {
        {"de", "german"}, {"it", "italian"}, {"pt", "portuguese"}, {"tr", "turkish"}};
    const std::string locale = platform::UserLocale();
    const auto* const row =
        std::ranges::find(kFolders, std::string_view(locale).substr(0, locale.find('_')), &Row::language);
    return row == std::end(kFolders) ? "english" : row->folder;
}

bool IsTableFile(const std::string& name) {
    return name.find(".txt") != name.npos || name.find(".xml") != name.npos;
}

}  // namespace

void SetLanguageFolder(const std::string& folder) {
    g_languageFolder = folder.empty() ? GetPlayerLanguageFolder() : folder;
    if (g_languageFolder.back() != '\\') g_languageFolder += '\\';
    ClearUIResPathCache();
}

std::string GetLocalizedPath(const std::string& name) {
    if (g_serviceType == kKoreanService || g_serviceType == kJapaneseService) return name;
    const std::string localized = g_languageFolder + name;
    const bool exists =
        IsTableFile(name) ? FileExists(localized.c_str()) : GetResMgr()->IsExist(localized.c_str());
    return exists ? localized : name;
}

void SetSkinCallbacks(SkinFolderCallback skinFolder, SkinErrorCallback skinFault) {
    g_skinFolder = skinFolder;
    g_skinFault = skinFault;
    ClearUIResPathCache();
}

void ClearUIResPathCache() {
    g_uiPaths.clear();
    g_skinPictures.clear();
    g_skinPixelsLeft = kMaxSkinPixels;
    g_wastedTime = 0;
}

std::string GetUIResPath(const std::string& name) {
    if (!name.starts_with(kUIFolder)) return name;
    std::string skin = g_skinFolder ? g_skinFolder() : std::string();
    if (skin != g_cachedSkinFolder) {  // The player has chosen another skin, or the game has begun or ended.
        g_cachedSkinFolder = std::move(skin);
        ClearUIResPathCache();
    }
    if (const auto known = g_uiPaths.find(name); known != g_uiPaths.end()) return known->second;
    const std::string own = g_cachedSkinFolder + name.substr(kUIFolder.size());
    const bool isInSkin = !g_cachedSkinFolder.empty() && GetResMgr()->IsExist(own.c_str());
    const bool isTaken = isInSkin && AcceptSkinImage(own);
    const std::string path = isTaken ? own : FindDefaultUIResPath(name);
    g_uiPaths.emplace(name, path);  // Stored before the call below, which may need the same image.
    if (isInSkin && !isTaken && g_skinFault != nullptr) g_skinFault(own);
    return path;
}
