// The display names of items: refine level, cards, slots, and the words for crafted and named items.
#include <algorithm>

#include "core/service.h"
#include "render/texts/msg_strings.h"
#include "session/higher_layers.h"
#include "session/items/item_info.h"
#include "session/items/item_tables.h"

namespace {

// Returns the word for 2, 3 or 4 cards of the same kind ("double", "triple" or "quadruple").
std::string_view GetRepeatWord(std::ptrdiff_t count) {
    // The three words have consecutive text ids, so a count of 3 reads kTextDouble + 1. Other
    // counts give an empty view, which the callers take as a sign to add no word.
    return count >= 2 && count <= 4 ? MsgStr(kTextDouble + static_cast<int>(count - 2)) : std::string_view();
}

// `text` selects the prefix or the suffix that cards add to an item's name. Calls `word` once for each kind
// of card that has such a text, with this text and the number of cards of this kind.
template <typename Word>
void ForEachCardText(std::array<int, 4> cards, std::string CardTableEntry::* text, Word word) {
    for (auto card = cards.begin(); card != cards.end(); ++card) {
        if (*card == 0) continue;
        const std::string& cardText = GetCardTableEntry(*card).*text;
        if (cardText.empty()) continue;
        // `cards` is a copy, so it can be used up while counting. With {4001, 4002, 4001, 0},
        // `word` gets 4001's text with 2, then 4002's text with 1.
        word(cardText, std::count(card, cards.end(), *card));
        // Blanks out the later cards of this kind, so that the check for 0 skips them and no text
        // appears twice.
        std::replace(card + 1, cards.end(), *card, 0);
    }
}

}  // namespace

std::string ItemInfo::GetRefineText() const { return "+" + std::to_string(refineLevel) + " "; }

std::string ItemInfo::GetBelovedText() const { return MsgStr(kTextBeloved); }

std::string ItemInfo::GetStarCrumbText() const {
    // Crafted items pack two values into cards[1]: the star crumb value in the second byte and the
    // element in the lowest. 0x0A03 gives 10 here, so "very strong", and GetElementText reads 3
    // from it, which is fire.
    switch (cards[1] >> 8 & 0xff) {
        case 5: return MsgStr(kTextStrong);
        case 10: return MsgStr(kTextVeryStrong);
        case 15: return MsgStr(kTextVeryVeryStrong);
        default: return {};
    }
}

std::string ItemInfo::GetElementText() const {
    constexpr TextId kElementWords[] = {kTextMadeBy, kTextMadeOfIceBy, kTextMadeOfEarthBy, kTextMadeOfFireBy,
                                        kTextMadeOfWindBy};
    const int element = cards[1] & 0xff;
    return element < 5 ? MsgStr(kElementWords[element]) : std::string();
}

std::string ItemInfo::GetMakerNameText() const {
    // The maker's id is split into two halves of 16 bits: 0x86A0 in cards[2] and 1 in cards[3]
    // make 0x186A0, or 100000. Without the mask, a negative cards[2] would overwrite the upper
    // half.
    return GetSessionGame().GetNameOrRequest(cards[3] << 16 | (cards[2] & 0xffff));
}

std::string ItemInfo::GetCardPrefixText() const {
    std::string text;
    ForEachCardText(cards, &CardTableEntry::prefix, [&text](const std::string& prefix, auto count) {
        // Each part ends with a blank because the item's name follows directly. Suffixes work the
        // other way round: they begin with a blank, and the repeat word comes last.
        if (const auto repeat = GetRepeatWord(count); !repeat.empty()) text.append(repeat) += ' ';
        text.append(prefix) += ' ';
    });
    return text;
}

std::string ItemInfo::GetCardSuffixText() const {
    std::string text;
    ForEachCardText(cards, &CardTableEntry::suffix, [&text](const std::string& suffix, auto count) {
        text.append(" ").append(suffix);
        if (const auto repeat = GetRepeatWord(count); !repeat.empty()) text.append(" ").append(repeat);
    });
    return text;
}

std::string ItemInfo::GetItemName() const {
    const std::string& name = GetItemTableEntry(GetItemId()).identified.name;
    return name.empty() ? " " : name;
}

std::string ItemInfo::GetUnidentifiedName() const { return GetItemTableEntry(GetItemId()).unidentified.name; }

std::string ItemInfo::GetSlotCountText() const {
    const int count = GetSlotCount();
    return count == 0 ? std::string() : " [" + std::to_string(count) + "]";
}

bool ItemInfo::HasCardName() const {
    // For these items the later fields can hold other data, such as a maker's id, which might
    // happen to equal a card's id. So only the first field is tested.
    if (IsPetItemId() || !IsEquipType() || IsCraftedOrNamed()) return IsCardItem(cards[0]);
    return std::ranges::any_of(cards, IsCardItem);
}

std::string ItemInfo::GetItemFullName() const {
    if (!identified) return GetUnidentifiedName();
    // This exact pattern is a mark, not a set of cards. It is tested first, so such an item shows
    // neither refine level nor slots.
    if (cards == std::array{0, 0, 0, 1}) return GetBelovedText() + GetItemName();

    const std::string refine = refineLevel == 0 ? std::string() : GetRefineText();
    // Stands before the check for equipment, so it also covers items that can't be worn. As
    // cards[1] is 0, GetElementText yields the plain "made by" text.
    if (cards[0] == 254 && cards[1] == 0) {
        if (g_serviceType == kPortugueseService || g_serviceType == kRussianService)
            return refine + GetItemName() + GetElementText() + GetMakerNameText();
        return refine + GetMakerNameText() + GetElementText() + GetItemName();
    }
    if (!IsEquipType()) return GetItemName();
    // A card name takes precedence over crafting: the star crumbs, the element and the maker are
    // then left out.
    if (HasCardName())
        return refine + GetCardPrefixText() + GetItemName() + GetCardSuffixText() + GetSlotCountText();
    if (!IsCraftedOrNamed()) return refine + GetItemName() + GetSlotCountText();

    if (g_serviceType == kPortugueseService)
        return refine + GetItemName() + GetElementText() + GetStarCrumbText() + GetMakerNameText();
    if (g_serviceType == kRussianService)
        return refine + GetStarCrumbText() + GetItemName() + GetElementText() + GetMakerNameText();
    return refine + GetStarCrumbText() + GetMakerNameText() + GetElementText() + GetItemName();
}

TextColor ItemInfo::GetNameColor() const {
    constexpr TextColor kColors[] = {kNoColor, kOneCardColor, Rgb(0, 0xbf, 255), Rgb(255, 0xa5, 0),
                                     Rgb(0x94, 0, 0xd3)};
    if (!HasCardName()) return kNoColor;
    int extraCards = 0;
    // Counts cards in positions beyond the item's own slots. With 2 slots and cards in positions
    // 1, 2 and 3, positions 2 and 3 count, which gives kColors[2]. There are four positions, so
    // the index stays within the five colours.
    for (int slot = std::max(GetSlotCount(), 0); slot < 4; ++slot)
        if (IsCardItem(cards[slot])) ++extraCards;
    return kColors[extraCards];
}
