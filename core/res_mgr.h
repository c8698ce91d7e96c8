// Loads resources by file name, once, and keeps them until a purge.
#pragma once

#include <map>
#include <memory>
#include <mutex>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "core/res.h"

inline constexpr std::uint32_t kPurgeAge = 15000;  // milliseconds

// Any thread may ask; only the main one unloads. Nobody who asks for what is cached waits for a load: each
// thread loads by itself.
class CResMgr {
public:
    CResMgr() = default;
    ~CResMgr();

    // The prototype stays with its caller and outlives the manager's use of it.
    void RegisterType(const char* extension, const char* folder, const CRes* prototype);

    // Null when the name has no known extension (silently) or can't be loaded. That is reported once for each
    // name: a missing picture is asked for in every frame.
    // Valid until the next purge, or as long as a `ResRef` holds it.
    CRes* Get(const char* name) { return Hold(name); }
    template <typename T>
    T* Get(const char* name) {
        return dynamic_cast<T*>(Get(name));
    }
    // The same for a file that may be missing: it is never reported.
    CRes* GetIfExists(const char* name) { return Hold(name, kSilent); }
    template <typename T>
    T* GetIfExists(const char* name) {
        return dynamic_cast<T*>(GetIfExists(name));
    }
    // `Get` for other threads than the main one, whose purges could come before they hold what they got.
    template <typename T>
    ResRef<T> Hold(const char* name) {
        return dynamic_cast<T*>(static_cast<CRes*>(Hold(name)));
    }
    // One that belongs to the caller and is not cached: for what is turned into something else at once.
    // Reports as `Get` does.
    template <typename T>
    std::unique_ptr<T> LoadOwn(const char* name) {
        std::unique_ptr<CRes> resource = LoadOwn(name);
        if (dynamic_cast<T*>(resource.get()) == nullptr) return nullptr;
        return std::unique_ptr<T>(static_cast<T*>(resource.release()));
    }
    std::unique_ptr<CRes> LoadOwn(const char* name);
    bool IsExist(const char* name) const;                        // itself or its alias
    CRes* Find(int typeIndex, std::string_view fullPath) const;  // what is cached
    int GetTypeIndex(std::string_view extension) const;          // -1 for an unknown one
    static std::string MakeResPath(std::string_view name, std::string_view folder);
    std::string GetAliasName(const std::string& name) const;
    void LoadAliasTable();

    void Unload(CRes* resource);
    void UnloadType(const char* extension);  // what nobody holds
    void ReloadType(const char* extension);  // in place, after a setting changed that files are loaded by
    void PurgeExpired();                     // what nobody holds or used lately
    void PurgeUnused();                      // what nobody holds
    void PurgeLarge(std::size_t limit);      // while all take more bytes: the longest unused ones
    void Clear();

private:
    enum Errors { kReport, kSilent };
    struct GiveUp {
        void operator()(CRes* resource) const { resource->Release(); }
    };
    using Owned = std::unique_ptr<CRes, GiveUp>;
    struct Type {
        std::string folder;
        const CRes* prototype;
        std::map<HashedName, Owned> cache;         // by full path
        std::map<HashedName, HashedName> aliased;  // full paths that were loaded under another one
    };

    ResRef<CRes> Hold(const char* name, Errors errors = kReport);
    // The paths to try for a name: its own, and that of its alias.
    std::vector<std::string> GetPlaces(const Type& type, const std::string& name) const;
    ResRef<CRes> FindCached(const Type& type, std::string_view fullPath) const;
    bool WasReported(const std::string& name) const;
    void Report(CRes& failed, const std::string& name);
    ResRef<CRes> LoadFirst(int typeIndex, const std::string& name);  // from the first place that works
    ResRef<CRes> Load(int typeIndex, const std::string& path);
    template <typename Predicate>
    void RemoveFrom(Type& type, Predicate&& isUnwanted);

    // Types and aliases are known before a second thread asks.
    std::map<std::string, int, std::less<>> m_typeIndices;
    std::vector<Type> m_types;
    std::map<std::string, std::string, std::less<>> m_aliases;
    mutable std::mutex m_lock;         // of the caches and reports only: never held while a file is read
    std::set<std::string> m_reported;  // names that could not be loaded
};

CResMgr* GetResMgr();
