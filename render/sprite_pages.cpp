/*
 * Keeps the images of sprites in textures of 256 x 256 pixels, each divided into cells of one
 * size. `Find` searches the pages of the image's bucket and renews the time of the cell it
 * returns. If it returns null, `Add` puts the image into a free or outdated cell, or else into a
 * new page. The textures circulate: `Add` takes them from `m_spares`, and `Remove` puts them back
 * when `Purge` or `Clear` gives up a page.
 */
#include "render/sprite_pages.h"

#include <algorithm>

#include "core/res_mgr.h"
#include "core/service.h"
#include "core/spr_res.h"
#include "platform/clock.h"
#include "render/texture.h"

namespace {

constexpr int kPageSize = 256;
constexpr std::size_t kSpares = 50;
constexpr std::uint32_t kCellAge = kPurgeAge / 4;  // after which another image may take a cell

// A side of 32 fills its cell exactly, while 33 needs the next size. Sides above 256 fall into the
// largest class, too.
int SizeClass(int side) { return side <= 32 ? 0 : side <= 64 ? 1 : side <= 128 ? 2 : 3; }

// An image of 40 x 200 pixels gets 4 * 1 + 3 = 7. `Add` turns this back into cells of 32 << 1 = 64
// by 32 << 3 = 256 pixels.
int BucketOf(const SprImage& image) { return 4 * SizeClass(image.width) + SizeClass(image.height); }

// Where an image ends in its page.
float FarEdge(int start, int size) {
    const float edge = static_cast<float>(start + size) / kPageSize;
    // The edge is already a texture coordinate here, so 0.005 means 1.28 of the 256 pixels.
    return g_serviceType == 10 && size > 64 ? edge - 0.005f : edge;
}

std::unique_ptr<CTexture> MakePageTexture() {
    return std::make_unique<CTexture>(kPageSize, kPageSize, CTexture::k1555);
}

}  // namespace

struct SpritePages::Cell {
    const SprImage* image = nullptr;
    const std::uint32_t* palette = nullptr;
    std::uint32_t lastUse = 0;  // milliseconds
    int x = 0, y = 0;
    TextureRect rect;
};

struct SpritePages::Page {
    std::unique_ptr<CTexture> texture;
    int cellWidth, cellHeight;
    std::vector<Cell> cells;
    // The latest use of any cell, so that `Purge` needn't look at the cells.
    std::uint32_t lastUse = 0;

    Page(std::unique_ptr<CTexture> pageTexture, int width, int height)
        : texture(std::move(pageTexture)), cellWidth(width), cellHeight(height) {
        // A spare texture may still contain the images of its former page.
        texture->ClearSurface(nullptr, 0);
        for (int y = 0; y + height <= kPageSize; y += height) {
            for (int x = 0; x + width <= kPageSize; x += width) {
                Cell& cell = cells.emplace_back();
                cell.x = x;
                cell.y = y;
                // The right and lower edges depend on the image, so `Add` sets them.
                cell.rect.left = static_cast<float>(x) / kPageSize;
                cell.rect.top = static_cast<float>(y) / kPageSize;
            }
        }
    }

    CTexture* Use(Cell& cell, TextureRect& rect) {
        cell.lastUse = lastUse = timeGetTime();
        rect = cell.rect;
        return texture.get();
    }
};

// Creates the textures in advance, so that the first 50 pages can do without new ones.
SpritePages::SpritePages() {
    while (m_spares.size() < kSpares) m_spares.push_back(MakePageTexture());
}

SpritePages::~SpritePages() = default;

CTexture* SpritePages::Find(const SprImage* image, const std::uint32_t* palette, TextureRect& rect) {
    const std::uint32_t now = timeGetTime();
    // The bucket depends only on the image's size, so the other buckets needn't be searched.
    for (const auto& page : m_buckets[BucketOf(*image)]) {
        for (Cell& cell : page->cells) {
            // An outdated cell doesn't end the search, because `Add` may have put the same image
            // into a later cell since.
            if (cell.image != image || cell.palette != palette) continue;
            // The image may have been unloaded since, and another one may have its address.
            if (now - cell.lastUse > kPurgeAge) continue;
            return page->Use(cell, rect);
        }
    }
    return nullptr;
}

CTexture* SpritePages::Add(const SprImage* image, const std::uint32_t* palette, TextureRect& rect) {
    const std::uint32_t now = timeGetTime();
    const int bucket = BucketOf(*image);
    const auto put = [&](Page& page, Cell& cell) {
        cell.image = image;
        cell.palette = palette;
        // The coordinates never leave the cell: of an image 300 pixels wide, min(300, 256) = 256
        // count.
        cell.rect.right = FarEdge(cell.x, std::min<int>(image->width, page.cellWidth));
        cell.rect.bottom = FarEdge(cell.y, std::min<int>(image->height, page.cellHeight));
        page.texture->PutSprImage(cell.x, cell.y, page.cellWidth, page.cellHeight, *image, palette);
        return page.Use(cell, rect);
    };
    for (const auto& page : m_buckets[bucket]) {
        for (Cell& cell : page->cells) {
            // Until another image takes such a cell, `Find` still returns it up to the age of
            // `kPurgeAge`.
            if (cell.image == nullptr || now - cell.lastUse > kCellAge) return put(*page, cell);
        }
    }
    std::unique_ptr<CTexture> texture;
    if (m_spares.empty()) {
        texture = MakePageTexture();
    } else {
        texture = std::move(m_spares.back());
        m_spares.pop_back();
    }
    Page& page = *m_buckets[bucket].emplace_back(
        std::make_unique<Page>(std::move(texture), 32 << bucket / 4, 32 << bucket % 4));
    return put(page, page.cells.front());
}

void SpritePages::Purge() {
    const std::uint32_t now = timeGetTime();
    Remove([now](const Page& page) { return now - page.lastUse > kPurgeAge; });
}

void SpritePages::Clear() {
    Remove([](const Page&) { return true; });
}

template <typename Predicate>
void SpritePages::Remove(Predicate&& isUnwanted) {
    for (auto& pages : m_buckets) {
        std::erase_if(pages, [&](const std::unique_ptr<Page>& page) {
            if (!isUnwanted(*page)) return false;
            // The texture must be moved out before the page is destroyed. If there are already 50
            // spares, it is destroyed with the page.
            if (m_spares.size() < kSpares) m_spares.push_back(std::move(page->texture));
            return true;
        });
    }
}
