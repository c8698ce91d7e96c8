// Draws items in windows: the icon, and the name, whose parts may have different colours.
#include "core/service.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "session/items/item_info.h"
#include "ui/text_split.h"
#include "ui/window_mgr.h"

namespace {

constexpr TextColor kKnownMakerColor = Rgb(64, 64, 224);
constexpr TextColor kUnknownMakerColor = Rgb(224, 64, 64);
constexpr TextColor kPaleShadow = Rgb(224, 224, 224);
constexpr TextColor kDamagedShadow = Rgb(250, 80, 80);

// This value in place of the first card's id (`ItemInfo::cards`) means that the item was named by its maker.
constexpr int kNamedItem = 254;
constexpr int kArmourType = 4;  // The names of such items can begin with the word "Beloved".

// Returns the colour of the item's name. The green of items that have one card more than card slots is too
// light on a white background, so it is replaced by a darker one.
TextColor GetReadableNameColor(const ItemInfo& item) {
    const TextColor color = item.GetNameColor();
    return color == kOneCardColor ? Rgb(0x66, 0x99, 0) : color;
}

// Returns the byte offset at which to break the text, so that words stay whole. Only the first `end` bytes
// fit on the line. If not even the first word fits, returns 0, and the whole text goes to the next line. But
// if the text is at the beginning of its line (`isFirst`), the word is split.
std::size_t FindLineBreak(std::string_view text, std::size_t end, bool isFirst) {
    const std::size_t blank = text.substr(0, end + 1).rfind(' ');
    if (blank == text.npos) return isFirst ? end : 0;
    return blank + 1;
}

}  // namespace

void UIWindow::DrawItemInfoIcon(int x, int y, const ItemInfo& item, bool asIdentified) {
    DrawItemIcon(x, y, item.itemName, item.identified || asIdentified);
}

UIWindow::ItemNamePart UIWindow::GetMakerPart(const ItemInfo& item) {
    const std::string maker = item.GetMakerNameText();
    if (!maker.empty()) return {maker, kKnownMakerColor};
    g_windowMgr.AddUniqueToList(this);
    return {MsgStr(kTextNameless), kUnknownMakerColor};
}

std::vector<UIWindow::ItemNamePart> UIWindow::SplitItemNameParts(const ItemInfo& item, bool withSlots) {
    if (!item.identified) return {{item.GetUnidentifiedName()}};
    std::vector<ItemNamePart> parts;
    const auto add = [&](std::initializer_list<std::string> texts) {
        for (const std::string& text : texts)
            if (!text.empty()) parts.push_back({text});
    };
    if (item.type == kArmourType && item.cards == std::array{0, 0, 0, 1}) add({item.GetBelovedText()});

    const bool isNamed = item.cards[0] == kNamedItem && item.cards[1] == 0;
    const bool isEquipment = item.IsEquipType();
    if ((isNamed || isEquipment) && item.refineLevel != 0) add({item.GetRefineText()});
    if (isNamed || (isEquipment && !item.HasCardName() && item.IsCraftedOrNamed())) {
        const std::string name = item.GetItemName(), element = item.GetElementText();
        const std::string starCrumbs = isNamed ? std::string() : item.GetStarCrumbText();
        const ItemNamePart maker = GetMakerPart(item);
        if (g_serviceType == kPortugueseService) {
            add({name, element, starCrumbs});
            parts.push_back(maker);
        } else if (g_serviceType == kRussianService) {
            add({starCrumbs, name, element});
            parts.push_back(maker);
        } else {
            add({starCrumbs});
            parts.push_back(maker);
            add({element, name});
        }
        return parts;
    }
    const bool hasCards = isEquipment && item.HasCardName();
    if (hasCards) add({item.GetCardPrefixText()});
    add({item.GetItemName()});
    if (hasCards) add({item.GetCardSuffixText()});
    if (withSlots) add({item.GetSlotCountText()});
    return parts;
}

int UIWindow::DrawItemName(int x, int y, const ItemInfo& item, TextColor color, bool withSlots) {
    const int start = x;
    const TextColor ink = item.damaged || !item.identified ? color : GetReadableNameColor(item);
    const TextColor shadow = item.damaged ? kDamagedShadow : kWhite;
    for (const ItemNamePart& part : SplitItemNameParts(item, withSlots)) {
        const bool isMaker = part.color != kNoColor;
        DrawStringShadow(x, y, part.text, isMaker ? part.color : ink, isMaker ? kPaleShadow : shadow);
        x += GetTextWidth(part.text);
    }
    return x - start;
}

void UIWindow::DrawItemNameInWidth(int x, int y, int width, const ItemInfo& item, bool withSlots) {
    DrawTextPartsInWidth(x, y, width, SplitItemNameParts(item, withSlots), GetReadableNameColor(item));
}

void UIWindow::DrawTextPartsInWidth(int x, int y, int width, const std::vector<ItemNamePart>& parts,
                                    TextColor color) {
    constexpr int kDotsWidth = 15, kLineStep = 12;
    std::string rest;  // The part of the text that isn't drawn yet.
    for (const ItemNamePart& part : parts) rest += part.text;
    const std::string whole = rest;
    const bool isOneLine = GetTextWidth(rest) < width;
    if (!isOneLine) y -= kLineStep / 2;
    const int top = y;
    int drawn = 0, room = width;
    bool isSecondLine = false;
    for (const ItemNamePart& part : parts) {
        for (std::string text = part.text; !text.empty();) {
            std::size_t end = isOneLine ? text.size() : 0;
            int codePage = g_codePage;
            for (std::size_t next = end; next < text.size();) {
                next = FindNextLetter(text, next, codePage);
                if (drawn + GetTextWidth(text.substr(0, next)) > room) break;
                end = next;
            }
            if (end < text.size() && !isSecondLine) end = FindLineBreak(text, end, drawn == 0);
            const std::string fitting = text.substr(0, end);
            DrawStringShadow(x + drawn, y, fitting, part.color != kNoColor ? part.color : color, kPaleShadow);
            drawn += GetTextWidth(fitting);
            const std::string codes = end < text.size() ? GetActiveCodes(fitting) : "";
            text.replace(0, end, codes);
            rest.replace(0, end, codes);
            if (text.empty()) break;
            if (isSecondLine || (drawn == 0 && end == 0)) {  // There is no space for more text.
                DrawStringShadow(x + drawn, y, "...", color, kPaleShadow);
                m_shortenedTexts.push_back({x, top, width, 2 * kLineStep, whole});
                return;
            }
            y += kLineStep + 1;
            drawn = 0;
            isSecondLine = true;
            // Only leave space for the dots if the rest doesn't fit.
            room = GetTextWidth(rest) > width ? width - kDotsWidth : width;
        }
    }
}
