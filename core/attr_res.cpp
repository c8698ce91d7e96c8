// Layout of a ".gat" file (little-endian): "KVAT", version u8 (1) and u8 (0 to 2), width i32, height i32, the
// cells row by row.
#include "core/attr_res.h"

#include <algorithm>
#include <cmath>

#include "core/byte_reader.h"
#include "core/error_msg.h"
#include "core/file.h"

bool C3dAttr::Load(const char* path) {
    Reset();
    CFile file;
    file.Open(path);
    ByteReader in(file.Bytes());
    if (in.FixedText(4) != "KVAT") {
        ErrorMsg("Block Attr 이 지원되지 않는 옛버젼의 GAT 파일입니다. 새 버젼의 TERRAFORM 에서 교정하세요");
        return false;
    }
    // Versions 1.0 to 1.2 share one layout here, so the minor number is only checked and never
    // changes how the cells are read.
    const std::uint8_t major = in.U8();
    const std::uint8_t minor = in.U8();
    if (major != 1 || minor > 2) {
        ErrorMsg("C3dAttr::Unsupported Version");
        return false;
    }
    const std::int32_t width = in.I32();
    const std::int32_t height = in.I32();
    // Either both sides are 0, which gives an empty grid, or both are positive; a header with 0 x
    // 5 cells is rejected.
    if (width < 0 || height < 0 || (width == 0) != (height == 0)) return false;
    // This must come before `SetSize`, so that a damaged header can't make it allocate a huge
    // grid. The product needs 64 bits: 100000 x 100000 cells would overflow an int.
    if (!in.HasBytesFor(std::uint64_t(width) * height, sizeof(AttrCell))) return false;
    SetSize(width, height);
    // The cells are copied as raw bytes, so `AttrCell` must keep exactly the layout of the file:
    // four floats, then the type.
    if (!in.Copy(m_cells.data(), m_cells.size() * sizeof(AttrCell))) return false;
    FlattenInvalidHeights();
    return true;
}

// Sets impossible heights to 0. In a damaged file, a corner may have any height, even NaN, and an actor on
// such a cell would get an invalid position.
void C3dAttr::FlattenInvalidHeights() {
    constexpr float kHighest = 100000;
    for (AttrCell& cell : m_cells) {
        // The comparison is negated on purpose. Every comparison with NaN is false, so `abs(h) >=
        // kHighest` would let NaN through.
        std::ranges::replace_if(cell.h, [](float h) { return !(std::abs(h) < kHighest); }, 0.0f);
    }
}

void C3dAttr::Reset() {
    m_width = m_height = 0;
    m_cells.clear();
}

// Clearing the old cells first makes all new ones flat with type 0; a bare resize would keep old
// cells, but in the wrong rows. Neither size may be negative.
void C3dAttr::SetSize(int width, int height) {
    Reset();
    m_cells.resize(static_cast<std::size_t>(width) * height);
    m_width = width;
    m_height = height;
}

const AttrCell* C3dAttr::GetCell(int x, int z) const {
    if (x < 0 || x >= m_width || z < 0 || z >= m_height) return nullptr;
    return &m_cells[x + static_cast<std::size_t>(z) * m_width];
}

void C3dAttr::WorldToCell(float x, float z, int& cellX, int& cellZ) const {
    const float zoom = static_cast<float>(m_zoom);
    // Rounds down, not towards zero, so that positions before the grid get negative cells. With
    // width 10 and zoom 5, x = -26 gives -5.2 + 5 = -0.2 and thus cell -1.
    cellX = static_cast<int>(std::floor(x / zoom + static_cast<float>(m_width) * 0.5f));
    cellZ = static_cast<int>(std::floor(z / zoom + static_cast<float>(m_height) * 0.5f));
}

// Finds the cell at a position in the world. A position that lies less than one cell before the first column
// or row still counts as that column or row.
C3dAttr::CellPosition C3dAttr::FindCellPosition(float x, float z) const {
    const float zoom = static_cast<float>(m_zoom);
    const float gridX = x + static_cast<float>(m_width) * zoom * 0.5f;
    const float gridZ = z + static_cast<float>(m_height) * zoom * 0.5f;
    const float column = gridX / zoom;
    const float row = gridZ / zoom;
    // Tested on the floats, because casting NaN or a huge value to int is undefined. The limit is
    // -1 because the casts below cut towards zero: column -0.2 becomes 0.
    const bool isInside =
        column > -1 && column < static_cast<float>(m_width) && row > -1 && row < static_cast<float>(m_height);
    if (!isInside) return {nullptr, 0, 0};
    const int cellX = static_cast<int>(column);
    const int cellZ = static_cast<int>(row);
    // Just before the first column or row the offset is negative: with width 10 and zoom 5, x =
    // -26 gives cell 0 and offset -1. `GetHeight` then extends the slope of the cell outwards.
    return {GetCell(cellX, cellZ), gridX - zoom * static_cast<float>(cellX),
            gridZ - zoom * static_cast<float>(cellZ)};
}

// Interpolates along z on the low x and high x edges, then along x between the two results. With
// corners 0, 0, 0, 10, the middle of the cell has left 0, right 5 and height 2.5.
float C3dAttr::GetHeight(float x, float z) const {
    const CellPosition place = FindCellPosition(x, z);
    if (place.cell == nullptr) return 0;
    const float* h = place.cell->h;
    const float zoom = static_cast<float>(m_zoom);
    const float left = h[0] + (h[2] - h[0]) * place.z / zoom;
    const float right = h[1] + (h[3] - h[1]) * place.z / zoom;
    return left + (right - left) * place.x / zoom;
}

int C3dAttr::GetCellType(float x, float z) const {
    if (const AttrCell* cell = FindCellPosition(x, z).cell) return cell->type;
    // The clamp keeps huge coordinates within the range of int, where the cast is defined.
    for (const float coordinate : {x, z}) ErrorNumber(static_cast<int>(std::clamp(coordinate, -1e9f, 1e9f)));
    return 1;
}

void C3dAttr::GetHeightRange(const CellRect& rect, float& min, float& max) const {
    min = kNoHit;
    max = -kNoHit;
    // Clipping the rectangle to the grid guarantees that `GetCell` returns no null here. If
    // nothing overlaps, the loops don't run and the reversed start values remain.
    for (int z = std::max(rect.z0, 0); z <= std::min(rect.z1, m_height - 1); ++z) {
        for (int x = std::max(rect.x0, 0); x <= std::min(rect.x1, m_width - 1); ++x) {
            const auto [lowest, highest] = std::ranges::minmax(GetCell(x, z)->h);
            min = std::min(min, lowest);
            max = std::max(max, highest);
        }
    }
}

float C3dAttr::IntersectCell(const Ray& ray, int x, int z) const {
    const AttrCell* cell = GetCell(x, z);
    if (cell == nullptr) return 0;
    // Turns a column or row number into the world coordinate of its low edge. With 10 columns and
    // zoom 5, column 0 starts at -25, and 10 gives the far edge, 25.
    const auto low = [this](int at, int size) {
        return (static_cast<float>(at) - static_cast<float>(size) * 0.5f) * static_cast<float>(m_zoom);
    };
    const float x0 = low(x, m_width), x1 = low(x + 1, m_width);
    const float z0 = low(z, m_height), z1 = low(z + 1, m_height);
    const Vec3 p00{x0, cell->h[0], z0}, p10{x1, cell->h[1], z0};
    const Vec3 p01{x0, cell->h[2], z1}, p11{x1, cell->h[3], z1};

    float nearest = kNoHit;
    // The cell is split along the diagonal from p10 to p01. On uneven cells these two flat
    // triangles differ from the curved surface of `GetHeight`: with corners 0, 0, 0, 10 the middle
    // lies at 0 here, not 2.5.
    if (const auto hit = IntersectRayTriangle(ray, p00, p10, p01)) nearest = std::min(nearest, hit->distance);
    if (const auto hit = IntersectRayTriangle(ray, p10, p11, p01)) nearest = std::min(nearest, hit->distance);
    return nearest;
}
