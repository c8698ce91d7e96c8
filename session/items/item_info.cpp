/*
 * Answers questions about an item from its id and type, fetches its texts from the item tables,
 * and converts it to and from tagged records. The id is stored as text, so the id tests first turn
 * it back into a number. Writing puts one record per stored field between a begin and an end
 * record; reading walks through the records until the end and hands each one to a function that
 * picks the field by its tag.
 */
#include "session/items/item_info.h"

#include <algorithm>
#include <utility>

#include "core/tagged_record.h"
#include "core/text_table.h"
#include "session/items/item_rules.h"
#include "session/items/item_tables.h"

// The parameter is a copy, so the kept fields can be moved into it before it replaces the whole
// item. The pending move isn't kept: the one in the update takes its place.
void ItemInfo::UpdateFrom(ItemInfo update) {
    update.displayText = std::move(displayText);
    update.binding = binding;
    update.expirationTime = expirationTime;
    *this = std::move(update);
}

void ItemInfo::SetItemId(int id) { itemName = std::to_string(id); }

// Parses the text on each call, which is why the range tests below store the result before
// comparing it twice.
int ItemInfo::GetItemId() const { return TokenToInt(itemName); }

bool ItemInfo::SetDisplayText(const std::string& text) {
    displayText = text;
    return !text.empty();
}

bool ItemInfo::IsEquipType() const { return IsEquipItemType(type) || type == kLateEquipmentItem; }

// Much wider than `IsPetEggItem`, which ends at 9099: 9500 passes here but not there.
bool ItemInfo::IsPetItemId() const {
    const int id = GetItemId();
    return id >= 9000 && id <= 10999;
}

bool ItemInfo::IsPotion() const {
    const int id = GetItemId();
    // Both bounds are excluded, so 501 to 599 pass.
    return id > 500 && id < 600;
}

bool ItemInfo::IsSingleMaterial() const {
    const int id = GetItemId();
    return id >= 994 && id <= 997;
}

// The ids 998 and 999 between the two groups don't pass.
bool ItemInfo::IsExtraMaterial() const { return GetItemId() == 1000 || IsSingleMaterial(); }

const std::string& ItemInfo::GetResName() const {
    // The lookup depends on `identified`, so the result can change when the item is identified,
    // though its id stays the same.
    return GetItemTableEntry(GetItemId()).Texts(identified).resName;
}

const std::vector<std::string>& ItemInfo::GetDescription() const {
    return GetItemTableEntry(GetItemId()).Texts(identified).description;
}

int ItemInfo::GetSlotCount() const { return GetItemTableEntry(GetItemId()).slotCount; }

namespace {

// These numbers are stored in recordings. If one changed, existing recordings would lose that
// field or fill another one.
enum ItemTag : std::uint16_t {
    kBegin = 281,
    kEnd = 282,
    kType = 283,
    kLocation = 284,
    kIndex = 285,
    kWearState = 286,
    kCount = 287,
    kPrice = 288,
    kPrice2 = 289,
    kCards = 290,
    kId = 291,
    kDisplayText = 292,
    kIdentified = 293,
    kDamaged = 294,
    kRefineLevel = 295,
    kKind = 296,
    kExpirationTime = 297,
    kExtraWord = 298,
};

// In bytes. It limits only reading: a longer text is written in full, but comes back cut to its
// first 259 bytes.
constexpr std::size_t kMaxDisplayText = 259;

void ReadFlag(const TaggedRecord& record, bool& flag) {
    // An empty payload leaves the flag as it was; otherwise any first byte except 0 sets it.
    if (!record.payload.empty()) flag = record.payload[0] != 0;
}

// Unknown tags are skipped, so a record with an additional field doesn't stop the reading.
void ReadField(const TaggedRecord& record, ItemInfo& item) {
    switch (record.tag) {
        case kType: record.To(item.type); break;
        case kLocation: record.To(item.location); break;
        case kIndex: record.To(item.itemIndex); break;
        case kWearState: record.To(item.wearState); break;
        case kCount: record.To(item.count); break;
        case kPrice: record.To(item.price); break;
        case kPrice2: record.To(item.price2); break;
        case kCards: record.To(item.cards); break;
        // The recording holds the id as a number but the item holds it as text, so it takes a
        // detour through a local variable.
        case kId: {
            int id = 0;
            record.To(id);
            item.SetItemId(id);
            break;
        }
        case kDisplayText: {
            // The payload has no terminator, so its size gives the length. The minimum keeps
            // `first` from reaching beyond a shorter payload.
            const auto text = record.payload.first(std::min(record.payload.size(), kMaxDisplayText));
            item.displayText.assign(text.begin(), text.end());
            break;
        }
        case kIdentified: ReadFlag(record, item.identified); break;
        case kDamaged: ReadFlag(record, item.damaged); break;
        case kRefineLevel: record.To(item.refineLevel); break;
        case kKind: record.To(item.binding); break;
        case kExpirationTime: record.To(item.expirationTime); break;
        case kExtraWord: record.To(item.extraWord); break;
        default: break;
    }
}

}  // namespace

// The reader goes by tags, so the order of the fields is free, but the begin record must be first
// and the end record last. The pending move isn't written.
void ItemInfo::WriteTagged(std::vector<std::uint8_t>& list) const {
    AppendTaggedRecord(list, kBegin);
    AppendTaggedValue(list, kType, type);
    AppendTaggedValue(list, kLocation, location);
    AppendTaggedValue(list, kIndex, itemIndex);
    AppendTaggedValue(list, kWearState, wearState);
    AppendTaggedValue(list, kCount, count);
    AppendTaggedValue(list, kPrice, price);
    AppendTaggedValue(list, kPrice2, price2);
    AppendTaggedValue(list, kCards, cards);
    AppendTaggedValue(list, kId, GetItemId());
    AppendTaggedRecord(list, kDisplayText,
                       {reinterpret_cast<const std::uint8_t*>(displayText.data()), displayText.size()});
    AppendTaggedValue(list, kIdentified, identified);
    AppendTaggedValue(list, kDamaged, damaged);
    AppendTaggedValue(list, kRefineLevel, refineLevel);
    AppendTaggedValue(list, kKind, binding);
    AppendTaggedValue(list, kExpirationTime, expirationTime);
    AppendTaggedValue(list, kExtraWord, extraWord);
    AppendTaggedRecord(list, kEnd);
}

// Fields without a record keep their old values, so pass a fresh item to get only what the list
// contains.
int ItemInfo::ReadTagged(const std::vector<std::uint8_t>& list) {
    ByteReader in(list);
    auto record = ReadTaggedRecord(in);
    // Nothing has been changed yet at this point, so the item is untouched when -1 is returned.
    if (!record || record->tag != kBegin) return -1;
    while ((record = ReadTaggedRecord(in)) && record->tag != kEnd) ReadField(*record, *this);
    // Without an end record the loop stops when no further record can be read. The whole list then
    // counts as used, and the fields read so far remain.
    return static_cast<int>(record ? in.Position() : list.size());
}
