// Loads resources by file name, once, and keeps them until a purge.
#pragma once

#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

#include "core/res.h"

inline constexpr std::uint32_t kPurgeAge = 15000;  // milliseconds

class CResMgr {
public:
    CResMgr() = default;
    ~CResMgr();

    // The prototype stays with its caller and outlives the manager's use of it.
    void RegisterType(const char* extension, const char* folder, const CRes* prototype);

    // Null when the name has no known extension (silently) or can't be loaded (after `CRes::OnLoadError`).
    // Adds no reference.
    CRes* Get(const char* name);
    template <typename T>
    T* Get(const char* name) {
        return dynamic_cast<T*>(Get(name));
    }
    // One that belongs to the caller and is not cached: for what is turned into something else at once. Waits
    // for no load on another thread.
    template <typename T>
    std::unique_ptr<T> LoadOwn(const char* name) {
        std::unique_ptr<CRes> resource = LoadOwn(name);
        if (dynamic_cast<T*>(resource.get()) == nullptr) return nullptr;
        return std::unique_ptr<T>(static_cast<T*>(resource.release()));
    }
    std::unique_ptr<CRes> LoadOwn(const char* name);
    bool IsExist(const char* name);
    CRes* Find(int typeIndex, std::string_view fullPath);  // what is cached
    int GetTypeIndex(std::string_view extension) const;    // -1 for an unknown one
    static std::string MakeResPath(std::string_view name, std::string_view folder);
    std::string GetAliasName(const std::string& name) const;
    void LoadAliasTable();

    void Unload(CRes* resource);
    void UnloadType(const char* extension);  // what nobody holds
    void PurgeExpired();                     // what nobody holds or used lately
    void PurgeUnused();                      // what nobody holds
    void Clear();

private:
    struct Type {
        std::string folder;
        const CRes* prototype;
        std::map<HashedName, std::unique_ptr<CRes>> cache;  // by full path
        std::map<HashedName, HashedName> aliased;           // full paths that were loaded under another one
    };
    // The paths to try for a name: its own, and that of its alias.
    std::vector<std::string> GetPlaces(const Type& type, const std::string& name) const;
    CRes* LoadOrAlias(int typeIndex, const std::string& name, const std::string& path);
    CRes* Load(int typeIndex, const std::string& path);
    template <typename Predicate>
    static void RemoveFrom(Type& type, Predicate&& isUnwanted);

    std::map<std::string, int, std::less<>> m_typeIndices;
    std::vector<Type> m_types;
    std::map<std::string, std::string, std::less<>> m_aliases;
    // Held for the whole of `Get`. Loading a resource may ask for another one, so its holder may enter again.
    std::recursive_mutex m_lock;
};

CResMgr* GetResMgr();
