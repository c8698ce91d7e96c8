// The base of everything that is loaded from a data file and shared: sprites, pictures, maps, models, sounds.
#pragma once

#include <atomic>
#include <cstddef>
#include <cstdint>
#include <utility>

#include "core/hashed_name.h"

// Who keeps one over a purge holds it by a `ResRef`. One that leaves the resource manager's cache while it is
// held lives on until its last holder gives it back.
class CRes {
public:
    CRes() = default;
    virtual ~CRes() = default;
    CRes(const CRes&) = delete;
    CRes& operator=(const CRes&) = delete;

    virtual CRes* Clone() const = 0;          // a new, empty object of the same class
    virtual bool Load(const char* path) = 0;  // path below the data folder; false leaves nothing half-built
    virtual void Reset() {}                   // frees what Load made
    virtual std::size_t Size() const { return 0; }  // in bytes, of those that can be large
    virtual void OnLoadError(const char* name);     // reports a file that could not be loaded

    int AddRef() { return m_owners++; }  // how many hold it now
    int Release();                       // the same, and it counts as used now
    const char* GetName() const { return m_name.Text().c_str(); }

private:
    friend class CResMgr;
    bool IsHeld() const { return m_owners > 1; }

    std::atomic<int> m_owners = 1;             // its holders, and the cache or whoever made it
    std::atomic<std::uint32_t> m_lastUse = 0;  // milliseconds
    int m_typeIndex = -1;
    HashedName m_name;
};

// Holds a resource, or nothing: no purge deletes it meanwhile. A member of this kind needs only the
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
