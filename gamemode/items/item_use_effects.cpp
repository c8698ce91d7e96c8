#include "gamemode/items/item_use_effects.h"

#include <algorithm>

#include "gamemode/items/item_use_effect_rows.h"
#include "render/sound_mgr.h"
#include "render/texts/msg_strings.h"
#include "session/chat_line_kind.h"
#include "session/job_kind.h"
#include "session/session.h"
#include "ui/chat.h"
#include "world/effects/effect_mgr.h"
#include "world/objects/game_actor.h"

namespace {

struct ItemNotice {
    int itemId, message;
};
constexpr ItemNotice kNotices[] = {{12208, 1249}, {12312, 1386}, {12563, 1795}, {14532, 1384}, {14533, 1385}};
constexpr int kMessageOfThirdJobs = 1796;  // for item 12563

// Items with more than one effect.
constexpr int kDoubleEffectItem = 12218;
constexpr int kExtraEffectItem = 684;

void ShowNotice(int itemId) {
    const auto notice = std::ranges::find(kNotices, itemId, &ItemNotice::itemId);
    if (notice == std::end(kNotices)) return;
    const bool isOther = itemId == 12563 && IsThirdJob(g_session.m_playerJob);
    GetChat().AddLine(MsgStr(isOther ? kMessageOfThirdJobs : notice->message), kCyanColor, kStatusLine);
}

const ItemUseEffect* FindRow(int itemId) {
    const auto row = std::ranges::lower_bound(kItemUseEffects, itemId, {}, &ItemUseEffect::last);
    return row != std::end(kItemUseEffects) && row->first <= itemId ? &*row : nullptr;
}

// Some belong to the particle effects, the others to the catalogue. Each begins anew.
void StartEffect(CGameActor& actor, int effectId) {
    actor.ClearEffect(effectId);
    if (g_effectMgr.IsRegistered(effectId)) {
        g_effectMgr.RemoveEffect(actor.m_gid, effectId);
        g_effectMgr.LaunchEffect(actor.m_gid, effectId, {});
    } else {
        actor.LaunchEffect(effectId);
    }
}

}  // namespace

void PlayItemUseEffect(int itemId, int actorId) {
    CGameActor* actor = FindActor(actorId);
    if (actor == nullptr) return;
    if (actor->IsPlayer()) ShowNotice(itemId);
    if (itemId == kDoubleEffectItem) {
        actor->LaunchEffect(375);
        actor->LaunchEffect(440);
        return;
    }
    if (itemId == kExtraEffectItem) actor->LaunchEffect(261);
    const ItemUseEffect* row = FindRow(itemId);
    if (row == nullptr) return;
    if (row->wave) PlayWave(row->wave, 0, 0, 0);
    if (row->effect != 0) StartEffect(*actor, row->effect);
}
