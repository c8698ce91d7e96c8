/*
 * Finds or makes room for a sprite's image in a shared texture, and returns that texture with the
 * image's coordinates. `Find` looks in `m_cells`. If it returns null, `Add` takes a free or
 * outdated cell from the bucket for the image's size, cuts up a new page if there is none, and
 * writes the pixels. `m_cells` points into the pages, so an entry must be removed before its cell
 * gets another key or is destroyed. Pages that are given up return their places to `m_places`,
 * while the sheets are kept.
 */
#include "render/sprite_atlas.h"

#include <algorithm>

#include "core/res_mgr.h"
#include "core/service.h"
#include "core/spr_res.h"
#include "platform/clock.h"
#include "render/texture.h"

namespace {

constexpr int kSheetSize = 4096;  // In pixels, or less if the device doesn't allow this size.
constexpr int kPageSize = 256;
// In milliseconds. If an image was not drawn for this time, another one may take its cell.
constexpr std::uint32_t kCellAge = kPurgeAge / 4;

// Returns which of the four cell sizes fits an image with this width or height: 32, 64, 128 or 256 pixels. At
// least one pixel of a cell stays free, because an enlarged sprite shows a bit of the pixel next to its last
// one.
int GetSizeClass(int side) { return side < 32 ? 0 : side < 64 ? 1 : side < 128 ? 2 : 3; }

// Buckets 0 to 15 are the combinations of four widths and four heights, and this one follows them.
constexpr int kLargeBucket = 16;

// An image of 100 x 20 pixels gets 4 * 2 + 0 = 8. `AddPage` calculates the cell size back from
// this number, so both must be changed together.
int GetBucket(const SprImage& image) {
    // A side of 255 pixels still leaves one free in a page, but a side of 256 doesn't.
    if (image.width >= kPageSize || image.height >= kPageSize) return kLargeBucket;
    return 4 * GetSizeClass(image.width) + GetSizeClass(image.height);
}

// Returns the texture coordinate of an image's right or lower edge. In the European regional edition, large
// images are drawn without their last pixel.
float GetFarEdge(int start, int size, int sheetSize) {
    // This is 1.28 pixels. It is subtracted before the division, so it doesn't depend on the
    // sheet's size.
    const float trimmed = g_serviceType == kEuropeanService && size > 64 ? 0.005f * kPageSize : 0;
    return (static_cast<float>(start + size) - trimmed) / static_cast<float>(sheetSize);
}

}  // namespace

struct SpriteAtlas::Cell {
    Place place;
    int width, height;
    Key key{};  // The image is null while the cell is free.
    std::uint32_t lastUse = 0;
    TextureRect rect{};

    // `Find` and `Add` both end here, so each successful request protects the cell from being
    // reused or purged for a while.
    CTexture* GetTextureAndMarkUsed(TextureRect& out) {
        lastUse = timeGetTime();
        out = rect;
        return place.sheet;
    }
};

struct SpriteAtlas::Page {
    Place place;
    std::vector<Cell> cells;
    std::unique_ptr<CTexture> ownSheet{};  // Only for an image that is too large for a page.
};

std::size_t SpriteAtlas::HashKey::operator()(const Key& key) const {
    // The lowest bits are dropped because alignment makes them alike in many addresses.
    const auto image = reinterpret_cast<std::uintptr_t>(key.image);
    const auto palette = reinterpret_cast<std::uintptr_t>(key.palette);
    return (image >> 4) * 31 + (palette >> 4);
}

// The constructor and destructor are defined here because they need the complete type `Page`.
SpriteAtlas::SpriteAtlas() = default;
SpriteAtlas::~SpriteAtlas() = default;

CTexture* SpriteAtlas::Find(const SprImage* image, const std::uint32_t* palette, TextureRect& rect) {
    const auto found = m_cells.find({image, palette});
    return found != m_cells.end() ? found->second->GetTextureAndMarkUsed(rect) : nullptr;
}

// Call this only after `Find` has returned null. It doesn't check for an existing entry, so a
// second cell for the same key would replace the first one in `m_cells`.
CTexture* SpriteAtlas::Add(const SprImage* image, const std::uint32_t* palette, TextureRect& rect) {
    const int bucket = GetBucket(*image);
    Cell& cell = bucket == kLargeBucket ? AddLargePage(*image) : AllocateCell(bucket);
    // An outdated cell is still listed under its former image. If that entry stayed, `Find` would
    // return the new picture for the old image.
    ClearCell(cell);
    cell.key = {image, palette};
    m_cells[cell.key] = &cell;
    const auto& [sheet, x, y] = cell.place;
    cell.rect = {static_cast<float>(x) / static_cast<float>(sheet->GetWidth()),
                 static_cast<float>(y) / static_cast<float>(sheet->GetHeight()),
                 GetFarEdge(x, image->width, sheet->GetWidth()),
                 GetFarEdge(y, image->height, sheet->GetHeight())};
    sheet->PutSprImage(x, y, cell.width, cell.height, *image, palette);
    return cell.GetTextureAndMarkUsed(rect);
}

SpriteAtlas::Cell& SpriteAtlas::AllocateCell(int number) {
    Bucket& bucket = m_buckets[number];
    const std::uint32_t now = timeGetTime();
    if (Cell* cell = FindFreeCell(bucket, now)) return *cell;
    AddPage(number);
    // `AddPage` has set the search to the first cell of the new page, so this search succeeds at
    // once.
    return *FindFreeCell(bucket, now);
}

SpriteAtlas::Cell& SpriteAtlas::AddLargePage(const SprImage& image) {
    // The additional column and row are the free pixel that smaller images have in their cells,
    // too.
    const int width = image.width + 1, height = image.height + 1;
    auto sheet = std::make_unique<CTexture>(width, height, CTexture::k1555);
    const Place place{sheet.get(), 0, 0};
    Page& page = m_buckets[kLargeBucket].pages.emplace_back(Page{place, {}, std::move(sheet)});
    return page.cells.emplace_back(Cell{place, width, height});
}

// Continues where the last search ended, and checks every cell at most once.
SpriteAtlas::Cell* SpriteAtlas::FindFreeCell(Bucket& bucket, std::uint32_t now) {
    // The additional round returns to the page where the search began, for the cells before the
    // starting point.
    for (std::size_t i = 0; i <= bucket.pages.size(); ++i) {
        // `RemovePages` doesn't adjust the search position, so this page may no longer exist.
        if (bucket.page >= bucket.pages.size()) bucket.page = bucket.cell = 0;
        if (bucket.pages.empty()) return nullptr;
        std::vector<Cell>& cells = bucket.pages[bucket.page].cells;
        while (bucket.cell < cells.size()) {
            Cell& cell = cells[bucket.cell++];
            // The unsigned subtraction gives the right age even if the clock has wrapped around to
            // 0 in between.
            if (cell.key.image == nullptr || now - cell.lastUse > kCellAge) return &cell;
        }
        ++bucket.page;
        bucket.cell = 0;
    }
    return nullptr;
}

void SpriteAtlas::AddPage(int number) {
    Bucket& bucket = m_buckets[number];
    Page page{AllocatePage(), {}};
    // Bucket 8 gets a width of 32 << 2 = 128 and a height of 32 << 0 = 32, which makes 2 * 8 = 16
    // cells.
    const int width = 32 << number / 4, height = 32 << number % 4;
    for (int y = 0; y < kPageSize; y += height) {
        for (int x = 0; x < kPageSize; x += width)
            page.cells.push_back({{page.place.sheet, page.place.x + x, page.place.y + y}, width, height});
    }
    const platform::Rect area = {page.place.x, page.place.y, page.place.x + kPageSize,
                                 page.place.y + kPageSize};
    // The place may have belonged to another page whose pixels are still there.
    page.place.sheet->ClearSurface(&area, 0);
    bucket.page = bucket.pages.size();
    bucket.cell = 0;
    // Moving a page leaves its cells at their addresses, on which the pointers in `m_cells` rely.
    bucket.pages.push_back(std::move(page));
}

SpriteAtlas::Place SpriteAtlas::AllocatePage() {
    if (m_places.empty()) {
        CTexture* sheet =
            m_sheets.emplace_back(std::make_unique<CTexture>(kSheetSize, kSheetSize, CTexture::k1555)).get();
        sheet->GetSurface()->ForgetChanges();
        // Runs backwards because places are taken from the end of the list, so the top left one is
        // used first. A sheet of 4096 x 4096 pixels has 16 * 16 = 256 places.
        for (int y = sheet->GetHeight() - kPageSize; y >= 0; y -= kPageSize) {
            for (int x = sheet->GetWidth() - kPageSize; x >= 0; x -= kPageSize)
                m_places.push_back({sheet, x, y});
        }
    }
    const Place place = m_places.back();
    m_places.pop_back();
    return place;
}

void SpriteAtlas::ClearCell(Cell& cell) {
    if (cell.key.image != nullptr) m_cells.erase(cell.key);
    cell.key = {};
}

// Another image may later be loaded at the same address, and `Find` would then return the old
// picture. The range includes `from`, but not `to`.
void SpriteAtlas::RemoveImagesInMemoryRange(const void* from, const void* to) {
    const auto lies = [from, to](const void* address) {
        // `std::less` has a defined order even for pointers into unrelated blocks of memory,
        // unlike the plain operator.
        return !std::less<>()(address, from) && std::less<>()(address, to);
    };
    for (auto entry = m_cells.begin(); entry != m_cells.end();) {
        const bool isGone = lies(entry->first.image) || lies(entry->first.palette);
        // `ClearCell` can't be used here, because it would erase the entry from which the loop
        // goes on.
        if (isGone) entry->second->key = {};
        entry = isGone ? m_cells.erase(entry) : std::next(entry);
    }
}

void SpriteAtlas::Purge() {
    const std::uint32_t now = timeGetTime();
    RemovePages([now](const Page& page) {
        // A single cell that was used recently keeps its whole page.
        return std::ranges::all_of(page.cells, [now](const Cell& cell) {
            return cell.key.image == nullptr || now - cell.lastUse > kPurgeAge;
        });
    });
}

void SpriteAtlas::Clear() {
    RemovePages([](const Page&) { return true; });
}

template <typename Predicate>
void SpriteAtlas::RemovePages(Predicate&& isUnwanted) {
    for (Bucket& bucket : m_buckets) {
        std::erase_if(bucket.pages, [&](Page& page) {
            if (!isUnwanted(page)) return false;
            // The entries in `m_cells` must go before the cells they point to.
            for (Cell& cell : page.cells) ClearCell(cell);
            // The texture of a large image is destroyed with its page, so its place can't be used
            // again.
            if (page.ownSheet == nullptr) m_places.push_back(page.place);
            return true;
        });
    }
}
