// The base of everything that is loaded from a data file and shared: sprites, pictures, maps, models, sounds.
#pragma once

#include <cstdint>

#include "core/hashed_name.h"

// Owned by the resource manager's cache. Users that keep one over a purge hold a reference.
class CRes {
public:
    CRes() = default;
    virtual ~CRes() = default;
    CRes(const CRes&) = delete;
    CRes& operator=(const CRes&) = delete;

    virtual CRes* Clone() const = 0;          // a new, empty object of the same class
    virtual bool Load(const char* path) = 0;  // path below the data folder; false leaves nothing half-built
    virtual void Reset() {}                   // frees what Load made
    virtual void OnLoadError(const char* name);  // reports a file that could not be loaded

    int AddRef() { return ++m_refCount; }
    int Release();
    const char* GetName() const { return m_name.Text().c_str(); }

private:
    friend class CResMgr;
    int m_refCount = 0;
    std::uint32_t m_lastUse = 0;  // milliseconds
    int m_typeIndex = -1;
    HashedName m_name;
};
