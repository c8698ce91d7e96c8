/*
 * Turns a file name into a shared resource: the extension selects the type, the type's folder
 * completes the path, and a clone of the type's prototype loads the file if the cache doesn't have
 * it. The path made from the name itself is tried before that of its alias. Since files are read
 * without the lock, two threads may load the same one, and the later copy is dropped on insertion.
 * The purges go through the same caches and give up the manager's share of what they remove.
 */
#include "core/res_mgr.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "core/error_msg.h"
#include "core/file.h"
#include "platform/clock.h"
#include "platform/letter_case.h"

namespace {

// Returns an empty text if the name has no dot.
std::string_view ExtensionOf(std::string_view name) {
    // The last dot counts: "a.b.spr" gives "spr".
    const std::size_t dot = name.rfind('.');
    return dot == std::string_view::npos ? std::string_view() : name.substr(dot + 1);
}

}  // namespace

CResMgr* GetResMgr() {
    static CResMgr manager;
    return &manager;
}

CResMgr::~CResMgr() { Clear(); }

// A type's index is its position in m_types, so types are only appended. The extension must be in
// lower case, because names are lowered before the lookup.
void CResMgr::RegisterType(const char* extension, const char* folder, const CRes* prototype) {
    m_typeIndices[extension] = static_cast<int>(m_types.size());
    m_types.push_back({folder, prototype, {}, {}});
}

int CResMgr::GetTypeIndex(std::string_view extension) const {
    const auto type = m_typeIndices.find(extension);
    return type == m_typeIndices.end() ? -1 : type->second;
}

// A name that already starts with the folder stays as it is: for "sprite\", both "a.spr" and
// "sprite\a.spr" give "sprite\a.spr". An empty folder changes nothing.
std::string CResMgr::MakeResPath(std::string_view name, std::string_view folder) {
    if (name.starts_with(folder)) return std::string(name);
    return std::string(folder).append(name);
}

ResRef<CRes> CResMgr::Acquire(const char* name, Errors errors) {
    if (name == nullptr) return {};
    const std::string lowered = platform::Lowered(name);
    const int typeIndex = GetTypeIndex(ExtensionOf(lowered));
    if (typeIndex < 0) return {};
    if (auto cached = FindCached(m_types[typeIndex], MakeResPath(lowered, m_types[typeIndex].folder)))
        return cached;

    // Lives until the function returns, so it covers the attempts to load as well as the report at
    // the end.
    std::optional<HideErrors> hide;
    if (errors == kSilent || WasReported(lowered)) hide.emplace();
    if (auto loaded = LoadFirstExisting(typeIndex, lowered)) return loaded;
    // The objects that failed to load are gone by now. This clone only serves to call the type's
    // own OnLoadError.
    const std::unique_ptr<CRes> reporter(m_types[typeIndex].prototype->Clone());
    if (reporter != nullptr) ReportLoadError(*reporter, lowered);
    return {};
}

void CResMgr::ReportLoadError(CRes& failed, const std::string& name) {
    // Returns before the name is stored, so a silent miss doesn't keep a later `Get` from
    // reporting the same file.
    if (HideErrors::IsActive()) return;
    failed.OnLoadError(name.c_str());
    const std::lock_guard guard(m_lock);
    m_reported.insert(name);
}

bool CResMgr::WasReported(const std::string& name) const {
    const std::lock_guard guard(m_lock);
    return m_reported.contains(name);
}

// The own path comes first, so a file with the requested name wins over its replacement. Without
// an alias, GetAliasName returns the name itself, and one path is enough.
std::vector<std::string> CResMgr::GetPathsToTry(const Type& type, const std::string& name) const {
    const std::string own = MakeResPath(name, type.folder), alias = GetAliasName(name);
    if (alias == name) return {own};
    return {own, MakeResPath(alias, type.folder)};
}

ResRef<CRes> CResMgr::LoadFirstExisting(int typeIndex, const std::string& name) {
    Type& type = m_types[typeIndex];
    const std::string path = MakeResPath(name, type.folder);
    for (const std::string& place : GetPathsToTry(type, name)) {
        // Acquire has already searched the cache for the own path. The alias's path may be cached
        // because of a request for that name.
        auto loaded = place != path ? FindCached(type, place) : ResRef<CRes>();
        if (loaded == nullptr) loaded = Load(typeIndex, place);
        if (loaded == nullptr) continue;
        if (place != path) {
            const std::lock_guard guard(m_lock);
            // Lets the next FindCached for the own path succeed without trying files. The link
            // stays when the resource is purged; the lookup then fails, and the next load sets it
            // again.
            type.aliased.insert_or_assign(HashedName(path), HashedName(place));
        }
        return loaded;
    }
    return {};
}

ResRef<CRes> CResMgr::Load(int typeIndex, const std::string& path) {
    // A longer name would be truncated in the cache, and might be confused with another.
    if (path.size() > HashedName::kMaxLength) return {};
    std::unique_ptr<CRes> resource(m_types[typeIndex].prototype->Clone());
    if (resource == nullptr || !resource->Load(path.c_str())) return {};
    resource->m_name.Set(path);
    resource->m_typeIndex = typeIndex;
    resource->m_lastUse = timeGetTime();
    // From here on, the object's initial share belongs to the `Owned`, which calls Release instead
    // of deleting directly. Holders can thus outlive the cache entry.
    Owned loaded(resource.release());
    // Another thread may have loaded the same file meanwhile. The first one in the cache is kept.
    const std::lock_guard guard(m_lock);
    // If the path is already cached, try_emplace doesn't move from `loaded`. It is declared before
    // the guard, so the surplus copy is released after the lock.
    const auto place = m_types[typeIndex].cache.try_emplace(loaded->m_name, std::move(loaded)).first;
    return place->second.get();
}

// Neither searches the cache nor adds to it. The result has no m_typeIndex and no m_name, so it
// must not be treated like a cached resource.
std::unique_ptr<CRes> CResMgr::LoadUncached(const char* name) {
    const std::string lowered = platform::Lowered(name);
    const int typeIndex = GetTypeIndex(ExtensionOf(lowered));
    if (typeIndex < 0) return nullptr;
    const Type& type = m_types[typeIndex];
    std::unique_ptr<CRes> resource(type.prototype->Clone());
    std::optional<HideErrors> hide;
    if (WasReported(lowered)) hide.emplace();
    // One object serves for both attempts, which relies on a failed Load leaving it empty.
    for (const std::string& place : GetPathsToTry(type, lowered)) {
        if (resource->Load(place.c_str())) return resource;
    }
    ReportLoadError(*resource, lowered);
    return nullptr;
}

ResRef<CRes> CResMgr::FindCached(const Type& type, std::string_view fullPath) const {
    const HashedName name(fullPath);
    const std::lock_guard guard(m_lock);
    auto cached = type.cache.find(name);
    if (cached == type.cache.end()) {
        const auto alias = type.aliased.find(name);
        if (alias != type.aliased.end()) cached = type.cache.find(alias->second);
    }
    if (cached == type.cache.end()) return {};
    // Each successful lookup counts as a use and postpones the purge, even one by IsExist.
    cached->second->m_lastUse = timeGetTime();
    // The ResRef is made before the guard is destroyed, so the resource has its holder before a
    // purge can take the lock.
    return cached->second.get();
}

// The temporary ResRef is released on return. The plain pointer doesn't hold the resource, so it
// is valid only until a purge removes it.
CRes* CResMgr::Find(int typeIndex, std::string_view fullPath) const {
    if (typeIndex < 0 || typeIndex >= static_cast<int>(m_types.size())) return nullptr;
    return FindCached(m_types[typeIndex], fullPath);
}

bool CResMgr::IsExist(const char* name) const {
    const std::string lowered = platform::Lowered(name);
    const int typeIndex = GetTypeIndex(ExtensionOf(lowered));
    if (typeIndex < 0) return false;
    const Type& type = m_types[typeIndex];
    if (FindCached(type, MakeResPath(lowered, type.folder)) != nullptr) return true;
    const auto places = GetPathsToTry(type, lowered);
    return std::ranges::any_of(places, [](const std::string& place) { return FileExists(place.c_str()); });
}

std::string CResMgr::GetAliasName(const std::string& name) const {
    auto alias = m_aliases.find(name);
    if (alias != m_aliases.end()) return alias->second;
    // A server can create several instances of a map. The name of an instance has three additional
    // characters: "0021@cave.rsw" belongs to "1@cave.rsw".
    const std::size_t at = name.rfind('@');
    // With fewer than four characters before the "@", there is nothing to strip, and `at - 4`
    // would wrap around.
    if (at == std::string::npos || at < 4) return name;
    alias = m_aliases.find(std::string(name).erase(at - 4, 3));
    // Returns the full name, not the shortened one, if neither has an alias.
    return alias == m_aliases.end() ? name : alias->second;
}

// The file lists names and their aliases in turn, each followed by "#". Text at the end of a line without "#"
// is ignored.
void CResMgr::LoadAliasTable() {
    m_aliases.clear();
    CFile file;
    if (!file.Open("ResNameTable.txt")) return;
    std::string field;
    std::string name;
    for (const std::uint8_t byte : file.Bytes()) {
        // Drops the unfinished field but keeps `name`, so a name and its alias may stand on
        // separate lines: "a#", then "b#", makes "b" the alias of "a".
        if (byte == '\r' || byte == '\n') {
            field.clear();
        } else if (byte != '#') {
            field += static_cast<char>(byte);
        } else if (name.empty()) {
            name = std::exchange(field, {});
        } else {
            // If a name is listed twice, emplace keeps its first alias.
            m_aliases.emplace(std::exchange(name, {}), std::exchange(field, {}));
        }
    }
}

// Both the predicate and the Reset of a deleted resource run under the lock, which isn't
// recursive. Neither may call a method of the manager that locks.
template <typename Predicate>
void CResMgr::RemoveResourcesIf(Type& type, Predicate&& isUnwanted) {
    const std::lock_guard guard(m_lock);
    std::erase_if(type.cache, [&](const auto& entry) { return isUnwanted(*entry.second); });
}

// Compares addresses only, so null or a resource that isn't cached matches nothing. Unlike the
// purges, this also removes a resource that is held.
void CResMgr::Unload(CRes* resource) {
    for (Type& type : m_types) {
        RemoveResourcesIf(type, [resource](const CRes& cached) { return &cached == resource; });
    }
}

void CResMgr::UnloadType(const char* extension) {
    const int typeIndex = GetTypeIndex(extension);
    if (typeIndex < 0) return;
    RemoveResourcesIf(m_types[typeIndex], [](const CRes& cached) { return !cached.IsInUse(); });
}

void CResMgr::ReloadType(const char* extension) {
    const int typeIndex = GetTypeIndex(extension);
    if (typeIndex < 0) return;
    // These references keep the resources alive while the files are read without the lock.
    std::vector<ResRef<CRes>> all;
    {
        const std::lock_guard guard(m_lock);
        for (const auto& [name, resource] : m_types[typeIndex].cache) all.emplace_back(resource.get());
    }
    // The name is the full path from which the resource was loaded, so no alias has to be resolved
    // again.
    for (const ResRef<CRes>& resource : all) resource->Load(resource->GetName());
}

void CResMgr::PurgeExpired() {
    const std::uint32_t now = timeGetTime();
    for (Type& type : m_types) {
        RemoveResourcesIf(type, [now](const CRes& cached) {
            // The unsigned difference stays right when the clock wraps around: from 0xfffffff0 to
            // 0x10, it is 32 ms.
            return !cached.IsInUse() && now - cached.m_lastUse > kPurgeAge;
        });
    }
}

void CResMgr::PurgeUnused() {
    for (Type& type : m_types) {
        RemoveResourcesIf(type, [](const CRes& cached) { return !cached.IsInUse(); });
    }
}

// Resources that are held are neither unloaded nor counted. Otherwise they could use up the limit, and
// nothing else would stay in the cache.
void CResMgr::PurgeDownTo(std::size_t limit) {
    // Resources used more recently count towards the total but aren't unloaded, so the total may
    // stay above the limit.
    constexpr std::uint32_t kInUse = 1000;  // In milliseconds since the last use.
    const std::uint32_t now = timeGetTime();
    std::size_t total = 0;
    std::vector<CRes*> unused;
    // Held to the end, so the pointers in `unused` stay valid. That is why entries are erased
    // directly below: RemoveResourcesIf would lock again.
    const std::lock_guard guard(m_lock);
    for (const Type& type : m_types) {
        for (const auto& [name, resource] : type.cache) {
            if (resource->Size() == 0 || resource->IsInUse()) continue;
            total += resource->Size();
            if (now - resource->m_lastUse > kInUse) unused.push_back(resource.get());
        }
    }
    if (total <= limit) return;
    // Sorts by age instead of by m_lastUse, which would give a wrong order after the clock wraps
    // around.
    std::ranges::sort(unused, std::ranges::greater(), [now](const CRes* r) { return now - r->m_lastUse; });
    for (CRes* resource : unused) {
        // With a limit of 100 and unused sizes of 60, 50 and 40, oldest first, removing the 60
        // leaves 90, and the rest stays.
        if (total <= limit) return;
        total -= resource->Size();
        // Erase by a copy of the name, because the original is deleted with the resource.
        m_types[resource->m_typeIndex].cache.erase(HashedName(resource->m_name));
    }
}

// Removes held resources from the cache too. Types and aliases stay registered, but reported names
// are forgotten, so a file that is still missing is reported again.
void CResMgr::Clear() {
    for (Type& type : m_types) {
        RemoveResourcesIf(type, [](const CRes&) { return true; });
    }
    const std::lock_guard guard(m_lock);
    m_reported.clear();
}
