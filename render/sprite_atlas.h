// An atlas: one large texture into which the images of sprites are packed, so that hundreds of them can be
// drawn in one call.
#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

class CTexture;
struct SprImage;

struct TextureRect {  // In texture coordinates.
    float left = 0, top = 0, right = 1, bottom = 1;
};

// The atlas consists of pages of 256 x 256 pixels, and each page consists of cells of one size. A cell holds
// one image, which is identified by its address and the address of its palette. An image is removed when its
// sprite or palette is unloaded, or when it was not drawn for a while and another image needs the cell. An
// image that is too large for a page gets a texture of its own.
class SpriteAtlas {
public:
    SpriteAtlas();
    ~SpriteAtlas();

    // Returns null if the image must be added.
    CTexture* Find(const SprImage* image, const std::uint32_t* palette, TextureRect& rect);
    CTexture* Add(const SprImage* image, const std::uint32_t* palette, TextureRect& rect);
    // Removes the images and palettes whose memory lies in this range.
    void RemoveImagesInMemoryRange(const void* from, const void* to);
    void Purge();  // Frees the pages of which nothing was drawn for a while.
    void Clear();

private:
    struct Place {
        CTexture* sheet;
        int x, y;
    };
    struct Cell;
    struct Page;
    struct Bucket {  // The pages whose cells have the same size.
        std::vector<Page> pages;
        std::size_t page = 0, cell = 0;  // Where the search for a free cell continues.
    };
    struct Key {
        const SprImage* image;
        const std::uint32_t* palette;
        bool operator==(const Key&) const = default;
    };
    struct HashKey {
        std::size_t operator()(const Key& key) const;
    };

    Cell& AllocateCell(int bucket);
    Cell& AddLargePage(const SprImage& image);
    Cell* FindFreeCell(Bucket& bucket, std::uint32_t now);
    void AddPage(int bucket);
    Place AllocatePage();
    void ClearCell(Cell& cell);
    template <typename Predicate>
    void RemovePages(Predicate&& isUnwanted);

    std::vector<std::unique_ptr<CTexture>> m_sheets;  // There is a second one only if the first is full.
    std::vector<Place> m_places;                      // Free places for further pages.
    std::array<Bucket, 17> m_buckets;                 // The last one is for large images.
    std::unordered_map<Key, Cell*, HashKey> m_cells;  // Only the cells that hold an image.
};
