/*
 * Shows what happens when an item has been used: a chat line, effects on the actor and a sound.
 * `PlayItemUseEffect` handles two items by their ids and finds the rest in a table of id ranges,
 * where `FindRow` does a binary search.
 */
#include "gamemode/items/item_use_effects.h"

#include <algorithm>

#include "core/table_checks.h"
#include "gamemode/items/item_use_effect_rows.h"
#include "render/sound_mgr.h"
#include "render/texts/coded_texts.h"
#include "render/texts/msg_strings.h"
#include "session/character/job_kind.h"
#include "session/chat/chat_line_kind.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "ui/chat.h"
#include "world/actors/game_actor.h"

namespace {

constexpr CodedText kNotices[] = {{12208, kTextItem12208Works},
                                  {12312, kTextItem12312Works},
                                  {12563, kTextItem12563Works},
                                  {14532, 14533, kTextItem14532Works}};

constexpr int kDoubleEffectItem = 12218;
constexpr int kExtraEffectItem = 684;

void ShowNotice(int itemId) {
    TextId text = FindTextForCode(kNotices, itemId);
    // Third jobs get a different text for this item, so the result of the lookup is replaced.
    if (text == kTextItem12563Works && IsThirdJob(g_session.m_playerJob))
        text = kTextItem12563WorksForThirdJobs;
    if (text != kNoText) GetChat().AddLine(MsgStr(text), kCyanColor, kStatusLine);
}

// The binary search in `FindRow` relies on this order, so a misplaced row stops the build.
static_assert(IsSortedBy(kItemUseEffects, &ItemUseEffect::last));

// Finds the first range that ends at or after the id, then checks that it has begun. With ranges
// 10 to 12 and 20 to 25, the id 15 reaches the second, but 20 is greater than 15, so the result is
// null.
const ItemUseEffect* FindRow(int itemId) {
    const auto row = std::ranges::lower_bound(kItemUseEffects, itemId, {}, &ItemUseEffect::last);
    return row != std::end(kItemUseEffects) && row->first <= itemId ? &*row : nullptr;
}

}  // namespace

void PlayItemUseEffect(int itemId, int actorId) {
    CGameActor* actor = FindActor(actorId);
    if (actor == nullptr) return;
    if (actor->IsPlayer()) ShowNotice(itemId);
    if (itemId == kDoubleEffectItem) {
        actor->LaunchEffect(kBodyAuraEffect);
        actor->LaunchEffect(kAssumptioEffect);
        return;
    }
    // Unlike the item above, this one goes on to the table and can get a second effect there.
    if (itemId == kExtraEffectItem) actor->LaunchEffect(kHeldRingStackEffect);
    const ItemUseEffect* row = FindRow(itemId);
    if (row == nullptr) return;
    // A row may have only a sound or only an effect, so each is checked separately.
    if (row->wave) PlayWave(row->wave);
    if (row->effect != kNoEffect) actor->RestartEffect(row->effect);
}
