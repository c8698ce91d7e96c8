// After the first frames, drawing must not allocate memory any more.
#include <gtest/gtest.h>

#include <cstdlib>
#include <new>

#include "render/texture.h"
#include "tests/support/offscreen_window.h"

namespace {

// Both variables exist once per thread, so only allocations on the thread that runs the test are
// counted, and only while it has switched `g_counting` on.
thread_local bool g_counting = false;
thread_local int g_allocations = 0;

// Returns null if there is no memory. The throwing `operator new` turns this into
// `std::bad_alloc`, and the `nothrow` forms pass it on. All forms must get their memory from
// `malloc`, because each `operator delete` ends in `std::free`.
void* Allocate(std::size_t size) {
    if (g_counting) ++g_allocations;
    return std::malloc(size);
}
// If this is inlined, the compiler warns that the functions below don't match.
[[gnu::noinline]] void Free(void* memory) { std::free(memory); }

}  // namespace

// These operators count the allocations of the program. The graphics driver allocates in other ways.
void* operator new(std::size_t size) {
    if (void* memory = Allocate(size)) return memory;
    throw std::bad_alloc();
}
void* operator new[](std::size_t size) { return operator new(size); }
void* operator new(std::size_t size, const std::nothrow_t&) noexcept { return Allocate(size); }
void* operator new[](std::size_t size, const std::nothrow_t&) noexcept { return Allocate(size); }
void operator delete(void* memory) noexcept { Free(memory); }
void operator delete[](void* memory) noexcept { Free(memory); }
void operator delete(void* memory, std::size_t) noexcept { Free(memory); }
void operator delete[](void* memory, std::size_t) noexcept { Free(memory); }

TEST(Allocations, StopAfterTheFirstFrames) {
    OffscreenWindow screen;
    std::unique_ptr<CTexture> textures[7];
    for (auto& texture : textures) texture = g_texMgr.CreateTexture(4, 4, CTexture::k1555);
    // There are 8 lists and 7 textures, and these numbers have no common factor. So each texture
    // meets each list within 56 records.
    constexpr int kLists[] = {0, 0x1, 0x101, 0x3, 0x5, 0x201, 0x203, 0x800};
    for (int frame = 0; frame < 4; ++frame) {
        // The count starts again in each frame, so the check at the end sees only the fourth one.
        // The first three may allocate until the buffers are large enough.
        g_allocations = 0;
        g_counting = true;
        for (int i = 0; i < 5000; ++i) {
            RenderPrim* record = g_renderer->AllocRP();
            record->texture = textures[i % 7].get();
            record->sourceBlend = record->targetBlend = platform::Blend::One;
            for (int corner = 0; corner < 4; ++corner) {
                record->quad[corner].x = static_cast<float>(i % 60 + corner % 2);
                record->quad[corner].y = static_cast<float>(i % 50 + corner / 2);
                // Gives each of the 5000 records another depth from 1/5000 to 1, in a scrambled
                // order: 7919 has no factor in common with 5000. For example, `i` = 1 gives (2919
                // + 1) / 5000 = 0.584.
                record->quad[corner].rhw = static_cast<float>(i * 7919 % 5000 + 1) / 5000;
            }
            g_renderer->AddRP(record, kLists[i % 8]);
        }
        ASSERT_TRUE(g_renderer->DrawScene());
        g_counting = false;
    }
    EXPECT_EQ(g_allocations, 0);
}
