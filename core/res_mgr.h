// Loads resources by file name and keeps them in a cache until a purge.
#pragma once

#include <map>
#include <memory>
#include <mutex>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "core/res.h"

// In milliseconds. A resource that was unused for longer may be purged.
inline constexpr std::uint32_t kPurgeAge = 15000;

// Any thread may get resources, but only the main thread may unload them. While one thread loads a file, the
// others can still get and load resources.
class CResMgr {
public:
    CResMgr() = default;
    ~CResMgr();

    // `prototype` belongs to the caller and must outlive the manager.
    void RegisterType(const char* extension, const char* folder, const CRes* prototype);

    // Returns null if the extension is unknown or the file can't be loaded. A file that can't be loaded is
    // reported only once, because a missing image may be requested in every frame.
    // The result is valid until the next purge, or as long as a `ResRef` holds it.
    CRes* Get(const char* name) { return Acquire(name); }
    template <typename T>
    T* Get(const char* name) {
        return dynamic_cast<T*>(Get(name));
    }
    // Does the same as `Get`, but never reports an error. Use it for files that may be missing.
    CRes* GetIfExists(const char* name) { return Acquire(name, kSilent); }
    template <typename T>
    T* GetIfExists(const char* name) {
        return dynamic_cast<T*>(GetIfExists(name));
    }
    // Use this instead of `Get` on other threads than the main one. There, a purge could delete the resource
    // before the caller holds it.
    template <typename T>
    ResRef<T> Acquire(const char* name) {
        return dynamic_cast<T*>(static_cast<CRes*>(Acquire(name)));
    }
    // Loads a resource that belongs to the caller and isn't cached. Use this for data that you need only
    // once, such as an image from which you create a texture. Errors are reported as by `Get`.
    template <typename T>
    std::unique_ptr<T> LoadUncached(const char* name) {
        std::unique_ptr<CRes> resource = LoadUncached(name);
        if (dynamic_cast<T*>(resource.get()) == nullptr) return nullptr;
        return std::unique_ptr<T>(static_cast<T*>(resource.release()));
    }
    std::unique_ptr<CRes> LoadUncached(const char* name);
    // Returns whether the file exists, or the file that "ResNameTable.txt" names as its replacement.
    bool IsExist(const char* name) const;
    // Returns the resource if it is cached, otherwise null.
    CRes* Find(int typeIndex, std::string_view fullPath) const;
    int GetTypeIndex(std::string_view extension) const;  // Returns -1 if it is unknown.
    static std::string MakeResPath(std::string_view name, std::string_view folder);
    std::string GetAliasName(const std::string& name) const;
    void LoadAliasTable();

    void Unload(CRes* resource);
    // Unloads the resources of a type that aren't held.
    void UnloadType(const char* extension);
    // Loads the cached resources of a type again, after a setting has changed that affects loading. Their
    // addresses stay the same.
    void ReloadType(const char* extension);
    // Unloads resources that aren't held and haven't been used for `kPurgeAge`.
    void PurgeExpired();
    // Unloads all resources that aren't held.
    void PurgeUnused();
    // Unloads large resources that aren't held, the longest unused ones first, until they take at most
    // `limit` bytes.
    void PurgeDownTo(std::size_t limit);
    void Clear();

private:
    enum Errors { kReport, kSilent };
    struct ReleaseResource {
        void operator()(CRes* resource) const { resource->Release(); }
    };
    using Owned = std::unique_ptr<CRes, ReleaseResource>;
    struct Type {
        std::string folder;
        const CRes* prototype;
        std::map<HashedName, Owned> cache;  // By full path.
        // For resources that were found only by the alias of their name. The key is the path made from the
        // name, and the value is the path made from the alias.
        std::map<HashedName, HashedName> aliased;
    };

    ResRef<CRes> Acquire(const char* name, Errors errors = kReport);
    // Returns the paths to try for a name: its own path and that of its alias.
    std::vector<std::string> GetPathsToTry(const Type& type, const std::string& name) const;
    ResRef<CRes> FindCached(const Type& type, std::string_view fullPath) const;
    bool WasReported(const std::string& name) const;
    void ReportLoadError(CRes& failed, const std::string& name);
    // Loads the resource from the first path that works.
    ResRef<CRes> LoadFirstExisting(int typeIndex, const std::string& name);
    ResRef<CRes> Load(int typeIndex, const std::string& path);
    template <typename Predicate>
    void RemoveResourcesIf(Type& type, Predicate&& isUnwanted);

    // These need no lock, because they don't change any more once a second thread loads resources.
    std::map<std::string, int, std::less<>> m_typeIndices;
    std::vector<Type> m_types;
    std::map<std::string, std::string, std::less<>> m_aliases;
    // Protects the caches and `m_reported`. It is never locked while a file is read.
    mutable std::mutex m_lock;
    std::set<std::string> m_reported;  // Names that couldn't be loaded.
};

CResMgr* GetResMgr();
