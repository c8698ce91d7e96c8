// One large texture that the images of sprites are packed into, so that hundreds of them are drawn at once.
#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

class CTexture;
struct SprImage;

struct TextureRect {  // texture coordinates
    float left = 0, top = 0, right = 1, bottom = 1;
};

// Pages are places of 256 x 256 on the texture, each cut into cells of one size. A cell holds one image,
// known by its address and that of its palette, until it was not drawn for a while and another image needs
// the place, or until the sheet or palette is unloaded. An image that is larger than a page gets a texture of
// its own.
class SpritePages {
public:
    SpritePages();
    ~SpritePages();

    CTexture* Find(const SprImage* image, const std::uint32_t* palette, TextureRect& rect);  // null: not here
    CTexture* Add(const SprImage* image, const std::uint32_t* palette, TextureRect& rect);
    void Forget(const void* from, const void* to);  // images and palettes whose memory lay there
    void Purge();                                   // pages of which nothing was drawn for a while
    void Clear();

private:
    struct Place {
        CTexture* sheet;
        int x, y;
    };
    struct Cell;
    struct Page;
    struct Bucket {  // pages with cells of one size
        std::vector<Page> pages;
        std::size_t page = 0, cell = 0;  // where the search for a free cell goes on
    };
    struct Key {
        const SprImage* image;
        const std::uint32_t* palette;
        bool operator==(const Key&) const = default;
    };
    struct HashKey {
        std::size_t operator()(const Key& key) const;
    };

    Cell& TakeCell(int bucket);
    Cell& AddLargePage(const SprImage& image);
    Cell* FindFreeCell(Bucket& bucket, std::uint32_t now);
    void AddPage(int bucket);
    Place TakePlace();
    void Empty(Cell& cell);
    template <typename Predicate>
    void RemovePages(Predicate&& isUnwanted);

    std::vector<std::unique_ptr<CTexture>> m_sheets;  // a second one only when the first is full
    std::vector<Place> m_places;                      // for pages to come
    std::array<Bucket, 17> m_buckets;                 // the last: of large images
    std::unordered_map<Key, Cell*, HashKey> m_cells;  // those that hold an image
};
