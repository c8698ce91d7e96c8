// The base class of everything that is loaded from a data file and shared: sprites, images, maps, models,
// sounds.
#pragma once

#include <atomic>
#include <cstddef>
#include <cstdint>
#include <utility>

#include "core/hashed_name.h"

// Keep a resource in a `ResRef` if it has to survive a purge of the cache. A resource that is removed from
// the cache while it is held is deleted when its last holder releases it.
class CRes {
public:
    CRes() = default;
    virtual ~CRes() = default;
    CRes(const CRes&) = delete;
    CRes& operator=(const CRes&) = delete;

    virtual CRes* Clone() const = 0;  // Returns a new, empty object of the same class.
    // `path` is relative to the data folder. If loading fails, the object is left empty.
    virtual bool Load(const char* path) = 0;
    virtual void Reset() {}                         // Frees what `Load` has created.
    virtual std::size_t Size() const { return 0; }  // In bytes; 0 for types that are always small.
    virtual void OnLoadError(const char* name);     // Reports a file that couldn't be loaded.

    int AddRef() { return m_owners++; }  // Returns the new number of holders.
    int Release();  // Returns the new number of holders, and remembers the time of this last use.
    const char* GetName() const { return m_name.Text().c_str(); }

private:
    friend class CResMgr;
    bool IsInUse() const { return m_owners > 1; }

    // The number of holders, plus one for the cache or the code that created the object.
    std::atomic<int> m_owners = 1;
    std::atomic<std::uint32_t> m_lastUse = 0;  // In milliseconds.
    int m_typeIndex = -1;
    HashedName m_name;
};

// Holds a resource, so that no purge deletes it. May be null. A member of this type needs only the
// declaration of `T`:
//     ResRef<CSprRes> m_sheet;
//     m_sheet = GetResMgr()->Get<CSprRes>(name);
template <typename T>
class ResRef {
public:
    ResRef() = default;
    ResRef(T* resource) : m_resource(resource) {
        if (m_resource != nullptr) m_resource->AddRef();
    }
    ResRef(const ResRef& other) : m_resource(other.m_resource) {
        if (m_resource != nullptr) m_resource->AddRef();
    }
    ResRef(ResRef&& other) noexcept : m_resource(std::exchange(other.m_resource, nullptr)) {}
    ResRef& operator=(ResRef other) noexcept {
        std::swap(m_resource, other.m_resource);
        return *this;
    }
    ~ResRef() {
        if (m_resource != nullptr) m_resource->Release();
    }

    operator T*() const { return static_cast<T*>(m_resource); }
    T* operator->() const { return *this; }

private:
    CRes* m_resource = nullptr;
};
