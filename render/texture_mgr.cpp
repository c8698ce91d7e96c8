/*
 * Loads image files as textures and keeps them in two maps, one for each setting of the colour
 * key. The maps are locked for searching and changing, but not while a file is loaded, so two
 * threads may load the same image and the first one to enter it wins. A count from `AddRef`
 * protects a texture from `ReleaseTexture` and `Purge`, but not from `Clear`. The class at the end
 * offers the same functions to `core/` through an interface.
 */
#include <algorithm>
#include <bit>
#include <new>
#include <vector>

#include "core/bitmap_res.h"
#include "core/res_mgr.h"
#include "core/texture_source.h"
#include "platform/clock.h"
#include "render/renderer.h"
#include "render/texture.h"

CTexMgr g_texMgr;
int g_textureDetailDivisor = 1;

namespace {

// Images of windows and maps contain text, and images of effects contain signs with thin lines. These would
// be unreadable in a smaller size, so the images keep their size.
int GetDetailDivisor(std::string_view name) {
    const bool isRead = name.starts_with("유저인터페이스\\") || name.starts_with("effect\\");
    return isRead ? 1 : g_textureDetailDivisor;
}

// Rounds up to a power of two before dividing, so that the image fills the same part of the texture at any
// detail. Sides of up to 8 pixels aren't reduced.
int GetTextureSide(int picture, int divisor) {
    constexpr int kSmall = 8;
    // With a divisor of 4, a side of 100 becomes 128 and then 32. A side of 10 becomes 16 and then
    // 8, not 4, and a side of 3 stays at 4.
    const int full = static_cast<int>(std::bit_ceil(static_cast<unsigned>(picture)));
    return std::max(full / divisor, std::min(full, kSmall));
}

std::unique_ptr<CTexture> MakeTexture(const PictureView& picture, int format, bool colorKey, int divisor) {
    auto texture = g_texMgr.CreateTexture(GetTextureSide(picture.width, divisor),
                                          GetTextureSide(picture.height, divisor), format);
    // The texture may be smaller than the picture; `Update` then leaves out pixels.
    if (texture != nullptr) texture->Update(0, 0, picture.width, picture.height, picture.pixels, colorKey);
    return texture;
}

}  // namespace

CTexture* CTexMgr::GetTexture(const char* name, bool colorKey) {
    Textures& textures = m_textures[colorKey];
    {
        const std::lock_guard guard(m_lock);
        if (const auto found = textures.find(name); found != textures.end()) {
            // Done under the lock, so a `Purge` on the main thread sees either the new time or no
            // texture at all.
            found->second->m_lastUse = timeGetTime();
            return found->second.get();
        }
    }
    auto texture = LoadTexture(name, colorKey);
    // Null means that memory ran out. The dummy isn't entered in the map, so the next call tries
    // again.
    if (texture == nullptr) return &g_dummyTexture;
    texture->m_name = name;
    // If another thread has loaded the same image meanwhile, its texture stays in the map.
    const std::lock_guard guard(m_lock);
    // The key is a view of the name inside the texture, so the name must be set before and must
    // not change while the texture is in the map. Moving the pointer doesn't move the texture, so
    // the view stays valid.
    const std::string_view key = texture->m_name;
    // `try_emplace` leaves its argument alone if the key exists. The surplus texture is then freed
    // on return.
    CTexture* cached = textures.try_emplace(key, std::move(texture)).first->second.get();
    cached->m_lastUse = timeGetTime();
    return cached;
}

CTexture* CTexMgr::AcquireTexture(const char* name, bool colorKey) {
    for (;;) {
        CTexture* texture = GetTexture(name, colorKey);
        // Until the name has been found again under this lock, `texture` may point to a deleted
        // object and must not be followed. The count is raised under the same lock, so the texture
        // can't be deleted in between.
        const std::lock_guard guard(m_lock);
        // The dummy isn't in the map, so searching for it would repeat the loop forever.
        if (texture != &g_dummyTexture) {
            const auto found = m_textures[colorKey].find(name);
            // If the main thread has deleted the texture meanwhile, load it again.
            if (found == m_textures[colorKey].end()) continue;
            texture = found->second.get();
        }
        texture->AddRef();
        return texture;
    }
}

std::unique_ptr<CTexture> CTexMgr::LoadTexture(const char* name, bool colorKey) {
    const auto bitmap = GetResMgr()->LoadUncached<CBitmapRes>(name);
    if (bitmap == nullptr) {
        // A pixel of 0 has no alpha, which makes the texture transparent. `GetTexture` caches it
        // like any other, so a missing file isn't looked for at every call.
        const std::uint32_t nothing = 0;
        return CreateTextureFromBits(1, 1, &nothing, CTexture::k1555, colorKey);
    }
    return MakeTexture({bitmap->GetWidth(), bitmap->GetHeight(), bitmap->m_pixels.data()},
                       bitmap->m_hasAlpha ? CTexture::k4444 : CTexture::k1555, colorKey,
                       GetDetailDivisor(name));
}

std::unique_ptr<CTexture> CTexMgr::CreateTexture(int width, int height, int format) {
    try {
        return std::make_unique<CTexture>(width, height, format);
    } catch (const std::bad_alloc&) {
        return nullptr;
    }
}

std::unique_ptr<CTexture> CTexMgr::CreateTextureFromBits(int width, int height, const std::uint32_t* pixels,
                                                         int format, bool colorKey) {
    // There is no file name here that could exempt the picture, so the detail always applies.
    return MakeTexture({width, height, pixels}, format, colorKey, g_textureDetailDivisor);
}

void CTexMgr::ReleaseTexture(CTexture* texture) {
    // `texture` must still exist, because its count and name are read below. Afterwards the caller
    // must not use it.
    if (texture == nullptr || std::this_thread::get_id() != m_mainThread) return;
    const std::lock_guard guard(m_lock);
    if (texture->m_lockCount != 0) return;
    for (Textures& textures : m_textures) {
        const auto found = textures.find(texture->m_name);
        // The same name can be in both maps, so the pointer decides. A texture that isn't cached
        // is found in neither and stays.
        if (found == textures.end() || found->second.get() != texture) continue;
        textures.erase(found);
        return;
    }
}

void CTexMgr::Purge() {
    const std::lock_guard guard(m_lock);
    const auto isUnwanted = [](const auto& entry) {
        const CTexture& texture = *entry.second;
        // Must be read before the current time, because the loading thread may update it at any moment.
        const std::uint32_t lastUse = texture.m_lastUse;
        // The unsigned difference stays right when the clock wraps around: from 0xfffffff0 to 0x10
        // it is 32. But a last use later than the current time would give a huge age, and the
        // texture would be deleted just after its use.
        return texture.m_lockCount == 0 && timeGetTime() - lastUse > kPurgeAge;
    };
    for (Textures& textures : m_textures) std::erase_if(textures, isUnwanted);
}

void CTexMgr::ReloadAll() {
    // The pointers are used after the lock is released, so this must run on the main thread, the
    // only one that removes textures from the maps.
    std::vector<CTexture*> all;
    {
        const std::lock_guard guard(m_lock);
        for (const Textures& textures : m_textures) {
            for (const auto& [name, texture] : textures) all.push_back(texture.get());
        }
    }
    for (CTexture* texture : all) {
        const auto bitmap = GetResMgr()->LoadUncached<CBitmapRes>(texture->m_name.c_str());
        if (bitmap == nullptr) continue;
        const int width = bitmap->GetWidth(), height = bitmap->GetHeight();
        const int divisor = GetDetailDivisor(texture->m_name);
        // The texture object is kept and only gets a new surface, so pointers to it remain valid.
        // If the file can't be loaded, the old surface stays.
        texture->CreateSurface(GetTextureSide(width, divisor), GetTextureSide(height, divisor),
                               texture->m_format);
        texture->Update(0, 0, width, height, bitmap->m_pixels.data(), texture->m_colorKey);
    }
}

void CTexMgr::Clear() {
    const std::lock_guard guard(m_lock);
    // Deletes held textures, too, so no pointer to a cached texture may be used afterwards.
    for (Textures& textures : m_textures) textures.clear();
}

namespace {

// Textures from `Acquire` belong to the cache and are given back with `Release` or
// `ReleaseAndDelete`. Those from the two `Create` methods belong to the caller, who frees them
// with `Delete`.
class TexturesForResources : public TextureSource {
public:
    CTexture* Acquire(const char* name, bool colorKey) override {
        return g_texMgr.AcquireTexture(name, colorKey);
    }
    void Release(CTexture* texture) override {
        if (texture != nullptr) texture->Release();
    }
    void ReleaseAndDelete(CTexture* texture) override {
        // The count has to drop first, because `ReleaseTexture` keeps a texture that is still
        // held.
        Release(texture);
        g_texMgr.ReleaseTexture(texture);
    }
    CTexture* CreateSpriteTexture(int width, int height, const PictureView& picture) override {
        // The caller sets the size, so the texture detail doesn't apply, unlike for models. The
        // result is null if memory runs out.
        auto texture = g_texMgr.CreateTexture(width, height, CTexture::k4444);
        if (texture != nullptr) texture->Update(0, 0, picture.width, picture.height, picture.pixels);
        return texture.release();
    }
    CTexture* CreateModelTexture(const PictureView& picture, bool hasAlpha) override {
        return g_texMgr
            .CreateTextureFromBits(picture.width, picture.height, picture.pixels,
                                   hasAlpha ? CTexture::k4444 : CTexture::k1555)
            .release();
    }
    void Delete(CTexture* texture) override { delete texture; }
    CTexture* DummyTexture() override { return &g_dummyTexture; }
    void ForgetSprites(const void* from, const void* to) override {
        if (g_renderer != nullptr) g_renderer->ForgetSpriteTextures(from, to);
    }
};

}  // namespace

void ConnectTextureSource() {
    // Never destroyed, because the last resources are freed at the end of the program and still use it.
    static TexturesForResources& source = *new TexturesForResources;
    SetTextureSource(&source);
}
