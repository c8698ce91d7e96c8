#include <pango/pangocairo.h>

#include <cmath>
#include <functional>
#include <unordered_map>
#include <utility>
#include <vector>

#include "platform/canvas.h"
#include "platform/encoding.h"

namespace platform {

namespace {

// Position of the baseline, as a fraction of the line's height. The positions of texts in the game were
// chosen for fonts with this baseline, so all fonts are drawn with it.
constexpr double kBaseLine = 0.81;

// Switches ligatures off, so that the caret fits between any two letters.
constexpr char kFeatures[] = "liga=0, clig=0";

struct Unref {
    void operator()(void* object) const { g_object_unref(object); }
    void operator()(PangoAttrList* attributes) const { pango_attr_list_unref(attributes); }
    void operator()(PangoFontDescription* description) const { pango_font_description_free(description); }
    void operator()(cairo_font_options_t* options) const { cairo_font_options_destroy(options); }
    void operator()(cairo_surface_t* surface) const { cairo_surface_destroy(surface); }
    void operator()(cairo_t* cairo) const { cairo_destroy(cairo); }
};
template <typename T>
using Owned = std::unique_ptr<T, Unref>;

const char* LanguageOf(int codePage) {
    switch (codePage) {
        case 874: return "th";
        case 932: return "ja";
        case 936: return "zh-cn";
        case 949: return "ko";
        case 950: return "zh-tw";
        case 1253: return "el";
        case 1254: return "tr";
        case 1255: return "he";
        case 1256: return "ar";
        case 1258: return "vi";
        default: return "en";
    }
}

// A horizontal line of pixels that are set. Its position is relative to the upper left corner of the text's
// line.
struct Run {
    std::int16_t x, y, length;
};

void AddRuns(const unsigned char* row, int width, Point start, std::vector<Run>& runs) {
    for (int x = 0; x < width; ++x) {
        if (row[x] < 128) continue;
        const int first = x;
        while (x < width && row[x] >= 128) ++x;
        runs.push_back({static_cast<std::int16_t>(start.x + first), static_cast<std::int16_t>(start.y),
                        static_cast<std::int16_t>(x - first)});
    }
}

// A text whose width is known. Its pixels are computed when it is first drawn.
struct ShapedText {
    int width = 0;
    bool hasRuns = false;
    std::vector<Run> runs;
};

struct TextHash {
    using is_transparent = void;
    std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};

// Keeps the texts that were used recently. When the newer half is full, the older one is dropped.
class TextCache {
public:
    ShapedText* Find(std::string_view text) {
        if (const auto found = m_newer.find(text); found != m_newer.end()) return &found->second;
        const auto found = m_older.find(text);
        if (found == m_older.end()) return nullptr;
        return &m_newer.insert(m_older.extract(found)).position->second;
    }
    ShapedText& Add(std::string_view text) {
        if (m_newer.size() >= kHalf) m_older = std::exchange(m_newer, {});
        return m_newer[std::string(text)];
    }

private:
    static constexpr std::size_t kHalf = 1024;
    using Map = std::unordered_map<std::string, ShapedText, TextHash, std::equal_to<>>;
    Map m_newer, m_older;
};

}  // namespace

struct Font::Shaper {
    Style style;
    Owned<PangoContext> context;
    Owned<PangoLayout> layout;
    // The text that the layout holds now. A text is usually drawn right after it was measured, so the layout
    // often holds it already.
    std::string laidOut;
    TextCache cache;

    explicit Shaper(const Style& wanted);
    ShapedText& Shape(std::string_view text);
    void Rasterize(std::string_view text, ShapedText& shaped);
    void SetText(std::string_view text);
    std::string Utf8Of(std::string_view text) const;
};

Font::Shaper::Shaper(const Style& wanted) : style(wanted) {
    context.reset(pango_font_map_create_context(pango_cairo_font_map_get_default()));
    pango_context_set_language(context.get(), pango_language_from_string(LanguageOf(style.codePage)));
    const Owned<cairo_font_options_t> options(cairo_font_options_create());
    cairo_font_options_set_antialias(options.get(), CAIRO_ANTIALIAS_NONE);
    cairo_font_options_set_hint_style(options.get(), CAIRO_HINT_STYLE_FULL);
    cairo_font_options_set_hint_metrics(options.get(), CAIRO_HINT_METRICS_ON);
    pango_cairo_context_set_font_options(context.get(), options.get());

    const Owned<PangoFontDescription> description(pango_font_description_new());
    pango_font_description_set_family(description.get(), style.faces.c_str());
    pango_font_description_set_absolute_size(description.get(), style.size * PANGO_SCALE);
    pango_font_description_set_weight(description.get(),
                                      style.bold ? PANGO_WEIGHT_BOLD : PANGO_WEIGHT_NORMAL);
    // Words stay in the order of the text, also if the first one is Arabic or Hebrew.
    pango_context_set_base_dir(context.get(), PANGO_DIRECTION_LTR);
    layout.reset(pango_layout_new(context.get()));
    pango_layout_set_auto_dir(layout.get(), FALSE);
    pango_layout_set_font_description(layout.get(), description.get());
    pango_layout_set_single_paragraph_mode(layout.get(), true);
    const Owned<PangoAttrList> attributes(pango_attr_list_new());
    pango_attr_list_insert(attributes.get(), pango_attr_font_features_new(kFeatures));
    pango_layout_set_attributes(layout.get(), attributes.get());
}

// Removes control characters, because they must not take up space in the line.
std::string Font::Shaper::Utf8Of(std::string_view text) const {
    std::string utf8 = ToUtf8(text, style.codePage);
    std::erase_if(utf8, [](char c) { return static_cast<unsigned char>(c) < ' '; });
    return utf8;
}

void Font::Shaper::SetText(std::string_view text) {
    if (laidOut == text) return;
    laidOut = text;
    const std::string utf8 = Utf8Of(text);
    pango_layout_set_text(layout.get(), utf8.data(), static_cast<int>(utf8.size()));
}

ShapedText& Font::Shaper::Shape(std::string_view text) {
    if (ShapedText* known = cache.Find(text)) return *known;
    SetText(text);
    int width = 0;
    pango_layout_get_pixel_size(layout.get(), &width, nullptr);
    ShapedText& shaped = cache.Add(text);
    shaped.width = width;
    return shaped;
}

void Font::Shaper::Rasterize(std::string_view text, ShapedText& shaped) {
    shaped.hasRuns = true;
    SetText(text);
    PangoLayoutLine* line = pango_layout_get_line_readonly(layout.get(), 0);
    PangoRectangle ink;  // Relative to the start of the base line.
    pango_layout_line_get_pixel_extents(line, &ink, nullptr);
    if (ink.width <= 0 || ink.height <= 0) return;

    const Owned<cairo_surface_t> surface(cairo_image_surface_create(CAIRO_FORMAT_A8, ink.width, ink.height));
    const Owned<cairo_t> cairo(cairo_create(surface.get()));
    cairo_set_antialias(cairo.get(), CAIRO_ANTIALIAS_NONE);
    cairo_move_to(cairo.get(), -ink.x, -ink.y);
    pango_cairo_show_layout_line(cairo.get(), line);
    cairo_surface_flush(surface.get());
    const unsigned char* pixels = cairo_image_surface_get_data(surface.get());
    const int pitch = cairo_image_surface_get_stride(surface.get());
    if (pixels == nullptr) return;

    const int baseLine = static_cast<int>(std::lround(style.height * kBaseLine));
    for (int y = 0; y < ink.height; ++y)
        AddRuns(pixels + static_cast<std::ptrdiff_t>(y) * pitch, ink.width, {ink.x, baseLine + ink.y + y},
                shaped.runs);
}

Font::Font(const Style& style) : m_shaper(std::make_unique<Shaper>(style)) {}
Font::~Font() = default;

bool IsFaceInstalled(const std::string& utf8Face) {
    return pango_font_map_get_family(pango_cairo_font_map_get_default(), utf8Face.c_str()) != nullptr;
}

Size Font::Measure(std::string_view text) {
    return {text.empty() ? 0 : m_shaper->Shape(text).width, m_shaper->style.height};
}

std::vector<Font::Letter> Font::GetLetterPositions(std::string_view text) {
    const int codePage = m_shaper->style.codePage;
    m_shaper->SetText(text);
    PangoLayoutLine* const line = pango_layout_get_line_readonly(m_shaper->layout.get(), 0);
    const auto edge = [&](int index, bool isEnd) {
        int x = 0;
        pango_layout_line_index_to_x(line, index, isEnd, &x);
        return PANGO_PIXELS(x);
    };
    std::vector<Letter> letters;
    int index = 0;  // Offset of the letter's first byte in the layout's text.
    for (std::size_t at = 0, next; at < text.size(); at = next) {
        next = at + (IsLeadByte(static_cast<unsigned char>(text[at]), codePage) ? 2 : 1);
        while (next < text.size() && IsCombiningMark(static_cast<unsigned char>(text[next]), codePage))
            ++next;
        letters.push_back({static_cast<int>(at), edge(index, false), edge(index, true)});
        index += static_cast<int>(m_shaper->Utf8Of(text.substr(at, next - at)).size());
    }
    return letters;
}

void Canvas::DrawText(Font& font, int x, int y, std::string_view text, std::uint32_t argb) const {
    if (text.empty() || m_pixels == nullptr) return;
    ShapedText& shaped = font.m_shaper->Shape(text);
    if (!shaped.hasRuns) font.m_shaper->Rasterize(text, shaped);
    for (const Run& run : shaped.runs) FillRow(x + run.x, y + run.y, run.length, argb);
}

}  // namespace platform
