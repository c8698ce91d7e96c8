/*
 * Converts an item to and from a list of tagged records, and answers questions that depend on its
 * id or type. The id exists only as the text in `m_itemName`: `SetItemId` writes it, `GetItemId`
 * parses it, and the table lookups go through that. `WriteTagged` puts the fields between a begin
 * and an end record, and `ReadTagged` expects this frame but takes the fields in any order.
 */
#include "session/item_info.h"

#include <algorithm>
#include <utility>

#include "core/tagged_record.h"
#include "core/text_table.h"
#include "session/item_tables.h"

// Replaces everything except the display text, the kind and the expiration time. These three are
// put into `news` first, because the final move overwrites the whole item. `news` is a copy, so
// the caller's item stays intact.
void ItemInfo::UpdateFrom(ItemInfo news) {
    news.m_displayText = std::move(m_displayText);
    news.m_kind = m_kind;
    news.m_expirationTime = m_expirationTime;
    *this = std::move(news);
}

void ItemInfo::SetItemId(int id) { m_itemName = std::to_string(id); }

int ItemInfo::GetItemId() const { return TokenToInt(m_itemName); }

bool ItemInfo::SetDisplayText(const std::string& text) {
    m_displayText = text;
    return !text.empty();
}

// The accepted types have gaps: 6, 7, 10 and 16 to 19 yield false.
bool ItemInfo::IsEquipType() const {
    return m_type == 4 || m_type == 5 || m_type == 8 || m_type == 9 || (m_type >= 11 && m_type <= 15) ||
           m_type == 20;
}

bool ItemInfo::IsPetItemId() const {
    const int id = GetItemId();
    return id >= 9000 && id <= 10999;
}

bool ItemInfo::IsIdIn501To599() const {
    const int id = GetItemId();
    return id > 500 && id < 600;
}

bool ItemInfo::IsIdIn994To997() const {
    const int id = GetItemId();
    return id >= 994 && id <= 997;
}

bool ItemInfo::IsId1000Or994To997() const { return GetItemId() == 1000 || IsIdIn994To997(); }

// The table entry has separate texts for identified and unidentified items, and the flag selects
// between them.
const std::string& ItemInfo::GetResName() const {
    return GetItemTableEntry(GetItemId()).Texts(m_identified).resName;
}

const std::vector<std::string>& ItemInfo::GetDescription() const {
    return GetItemTableEntry(GetItemId()).Texts(m_identified).description;
}

int ItemInfo::GetSlotCount() const { return GetItemTableEntry(GetItemId()).slotCount; }

namespace {

// These numbers are part of the written format. If one changes, lists written before are no longer
// read correctly.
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

// Applies to reading only, and counts bytes: of a text with 300 bytes, the last 41 are dropped.
// `WriteTagged` writes the full text.
constexpr std::size_t kMaxDisplayText = 259;

// An empty payload leaves the flag as it was. Otherwise the first byte decides, and any value but
// 0 means true.
void ReadFlag(const TaggedRecord& record, bool& flag) {
    if (!record.payload.empty()) flag = record.payload[0] != 0;
}

void ReadField(const TaggedRecord& record, ItemInfo& item) {
    switch (record.tag) {
        case kType: record.To(item.m_type); break;
        case kLocation: record.To(item.m_location); break;
        case kIndex: record.To(item.m_itemIndex); break;
        case kWearState: record.To(item.m_wearState); break;
        case kCount: record.To(item.m_count); break;
        case kPrice: record.To(item.m_price); break;
        case kPrice2: record.To(item.m_price2); break;
        case kCards: record.To(item.m_cards); break;
        case kId: {
            int id = 0;
            record.To(id);
            item.SetItemId(id);
            break;
        }
        case kDisplayText: {
            const auto text = record.payload.first(std::min(record.payload.size(), kMaxDisplayText));
            item.m_displayText.assign(text.begin(), text.end());
            break;
        }
        case kIdentified: ReadFlag(record, item.m_identified); break;
        case kDamaged: ReadFlag(record, item.m_damaged); break;
        case kRefineLevel: record.To(item.m_refineLevel); break;
        case kKind: record.To(item.m_kind); break;
        case kExpirationTime: record.To(item.m_expirationTime); break;
        case kExtraWord: record.To(item.m_extraWord); break;
        // Unknown tags are skipped, so a list with additional records can still be read.
        default: break;
    }
}

}  // namespace

// Appends to the list and keeps what is already in it. A new field needs a tag, a line here and a
// case in `ReadField`.
void ItemInfo::WriteTagged(std::vector<std::uint8_t>& list) const {
    AppendTaggedRecord(list, kBegin);
    AppendTaggedValue(list, kType, m_type);
    AppendTaggedValue(list, kLocation, m_location);
    AppendTaggedValue(list, kIndex, m_itemIndex);
    AppendTaggedValue(list, kWearState, m_wearState);
    AppendTaggedValue(list, kCount, m_count);
    AppendTaggedValue(list, kPrice, m_price);
    AppendTaggedValue(list, kPrice2, m_price2);
    AppendTaggedValue(list, kCards, m_cards);
    AppendTaggedValue(list, kId, GetItemId());
    AppendTaggedRecord(list, kDisplayText,
                       {reinterpret_cast<const std::uint8_t*>(m_displayText.data()), m_displayText.size()});
    AppendTaggedValue(list, kIdentified, m_identified);
    AppendTaggedValue(list, kDamaged, m_damaged);
    AppendTaggedValue(list, kRefineLevel, m_refineLevel);
    AppendTaggedValue(list, kKind, m_kind);
    AppendTaggedValue(list, kExpirationTime, m_expirationTime);
    AppendTaggedValue(list, kExtraWord, m_extraWord);
    AppendTaggedRecord(list, kEnd);
}

// Returns how many bytes were read, or -1 if the list doesn't start with a begin record. Fields
// without a record keep their previous values, so start with a fresh item if they should have
// defaults.
int ItemInfo::ReadTagged(const std::vector<std::uint8_t>& list) {
    ByteReader in(list);
    auto record = ReadTaggedRecord(in);
    if (!record || record->tag != kBegin) return -1;
    while ((record = ReadTaggedRecord(in)) && record->tag != kEnd) ReadField(*record, *this);
    // Without an end record the loop stops when no further record can be read, and the whole list
    // counts as read.
    return static_cast<int>(record ? in.Position() : list.size());
}
