// Shared textures that many small sprite images are packed into, so that hundreds of them draw from a few.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

class CTexture;
struct SprImage;

struct TextureRect {  // texture coordinates
    float left = 0, top = 0, right = 1, bottom = 1;
};

// Each page is cut into cells of one size. A cell holds one image, known by its address and that of its
// palette, until it was not drawn for a while and another image needs the place.
class SpritePages {
public:
    SpritePages();
    ~SpritePages();

    CTexture* Find(const SprImage* image, const std::uint32_t* palette, TextureRect& rect);  // null: not here
    CTexture* Add(const SprImage* image, const std::uint32_t* palette, TextureRect& rect);
    void Purge();  // pages of which nothing was drawn for a while
    void Clear();

private:
    struct Cell;
    struct Page;
    template <typename Predicate>
    void Remove(Predicate&& isUnwanted);

    std::array<std::vector<std::unique_ptr<Page>>, 16> m_buckets;  // by the size of their cells
    std::vector<std::unique_ptr<CTexture>> m_spares;               // textures for pages to come
};
