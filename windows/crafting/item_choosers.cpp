/*
 * Lists of things to choose from: items for a card, pet eggs, goods to make, and spells. For
 * cards, goods and spells, a request brings the choices, and `OnRequest` keeps the extra data
 * before it calls `SetChoices`. The player's choice is then sent on with `Ask`. Two of the windows
 * also write their state to recordings and restore it from them.
 */
#include "windows/crafting/item_choosers.h"

#include "core/tagged_record.h"
#include "render/texts/msg_strings.h"
#include "session/companions/companions.h"
#include "session/items/item_list.h"
#include "session/session.h"
#include "session/skills/skill_info.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "ui/window_requests.h"
#include "windows/skills/skill_icon.h"

namespace {

constexpr std::uint16_t kCardState = 22350;
// Tags of the records that `GetReplayData` writes. The list begins with `kGoodsState` and ends
// with the tag one higher, 22101.
constexpr std::uint16_t kGoodsState = 22100, kGoodsKind = 22102, kGoods = 22103;
constexpr int kArrows = 2;  // The value of `m_kind` for arrows.

}  // namespace

// --- UIItemCompositionWnd: cards

void UIItemCompositionWnd::OnRequest(RequestCall& call) {
    call.Answer(kOfferCardTargets, [this](int cardIndex, const std::vector<int>& itemIndices) {
        const ItemInfo* const card = g_session.m_inventory.Find(cardIndex);
        // Keeps a copy, which `Choose` later checks against what the player holds. If the card
        // isn't found, an empty item takes its place, and the title then shows no card.
        m_card = card != nullptr ? *card : ItemInfo();
        SetChoices(itemIndices);
    });
}

std::string UIItemCompositionWnd::GetTitle() const {
    const std::string title = MsgStr(kTextCombineItems);
    return m_card.IsEmpty() ? title : title + " (" + m_card.GetItemFullName() + ")";
}

void UIItemCompositionWnd::Choose(int row) {
    const ItemInfo& item = m_items[row];
    // The item or the card may have left the inventory while the list was open. In that case the
    // choice is declined rather than sent with an outdated index.
    if (!IsStillHeld(item) || !IsStillHeld(m_card)) return Decline();
    Ask(kModeInsertCard, item.itemIndex, m_card.itemIndex);
}

// Declining uses the same request as a choice, with -1 for both indices.
void UIItemCompositionWnd::Decline() { Ask(kModeInsertCard, -1, -1); }

std::vector<std::uint8_t> UIItemCompositionWnd::GetReplayData() {
    return BuildState(kCardState, kTellCardTargets);
}

void UIItemCompositionWnd::RestoreReplayData(std::span<const std::uint8_t> state) {
    Restore(state, kCardState);
}

// --- UIPetEggListWnd: eggs of pets

std::string UIPetEggListWnd::GetTitle() const { return MsgStr(kTextPetList); }

// The egg stays in the inventory until the server has let the pet out.
void UIPetEggListWnd::Choose(int row) {
    const ItemInfo& egg = m_items[row];
    // If the egg is gone, nothing is sent, and the session keeps its previous `chosenEgg`.
    if (!IsStillHeld(egg)) return;
    g_session.m_pet.chosenEgg = egg.itemIndex;
    Ask(kModeHatchPet, egg.itemIndex);
}

// --- UIMakingArrowListWnd: arrows and food

void UIMakingArrowListWnd::OnCommand(const UICommand& command) {
    UICommand choice = command;
    // When a recording is played, the base class takes the selected row from `recorded[0]`. In recordings of
    // this window, the row is in `recorded[1]`.
    choice.recorded[0] = command.recorded[1];
    UIItemIdentifyWnd::OnCommand(choice);
}

void UIMakingArrowListWnd::OnRequest(RequestCall& call) {
    call.Answer(kOfferGoods, [this](int kind, const std::vector<int>& itemIds) {
        m_kind = kind;
        SetChoices(itemIds);
    });
}

// The goods don't exist yet, so there is no inventory item to copy. The entry is made from its id
// alone and marked as identified.
void UIMakingArrowListWnd::AddEntry(int itemId) {
    ItemInfo& item = m_items.emplace_back();
    item.SetItemId(itemId);
    item.identified = true;
}

void UIMakingArrowListWnd::AskToMake(int itemId) const {
    // Kind 2 has its own request, which needs only the item. For other kinds, such as 3, the kind
    // is sent along with the item.
    if (m_kind == kArrows)
        Ask(kModeMakeArrow, itemId);
    else
        Ask(kModeCookItem, itemId, m_kind);
}

std::vector<std::uint8_t> UIMakingArrowListWnd::GetReplayData() {
    std::vector<std::uint8_t> list;
    AppendTaggedRecord(list, kGoodsState);
    for (const ItemInfo& item : m_items) AppendTaggedValue(list, kGoods, item.GetItemId());
    AppendTaggedValue(list, kGoodsKind, static_cast<std::uint16_t>(m_kind));
    AppendTaggedRecord(list, kGoodsState + 1);
    return list;
}

void UIMakingArrowListWnd::RestoreReplayData(std::span<const std::uint8_t> state) {
    std::vector<int> itemIds;
    // Records are told apart by their tags, so the kind may come before or after the goods.
    // `SetChoices` runs last, when both are known.
    ReadTaggedList(state, kGoodsState, [&](const TaggedRecord& record) {
        std::uint16_t value = 0;
        record.To(value);
        if (record.tag == kGoods) itemIds.push_back(value);
        if (record.tag == kGoodsKind) m_kind = value;
    });
    SetChoices(itemIds);
}

// --- UISpellListWnd: spells

void UISpellListWnd::OnRequest(RequestCall& call) {
    call.Answer(kOfferSpells, [this](int kind, const std::vector<int>& skills) {
        m_kind = kind;
        SetChoices(skills);
    });
}

std::string UISpellListWnd::GetTitle() const { return MsgStr(kTextSpellList); }

void UISpellListWnd::DrawRow(int row, int y) {
    constexpr int kNameLeft = 40;
    // Builds just enough of a skill, its id and name, to look up the icon.
    SkillInfo skill;
    skill.id = m_skills[row];
    skill.name = GetSkillIdName(skill.id);
    DrawBitmap(8, y, GetSkillIcon(skill));
    // The name ends 20 pixels before the right edge: in a window 200 pixels wide, it has 200 - 40
    // - 20 = 140 pixels.
    DrawStringInWidth(kNameLeft, y + 6, m_width - kNameLeft - 20, GetSkillName(skill.id));
}

void UISpellListWnd::Cast(int skillId) const {
    // Kind 0 is the choice for auto spell, whose request takes no kind. Other kinds are passed on
    // with the skill.
    if (m_kind == 0)
        Ask(kModeChooseAutoSpell, skillId);
    else
        Ask(kModeChooseListedSkill, skillId, m_kind);
}
