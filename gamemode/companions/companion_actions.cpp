// Carries out the actions that a companion's AI script has chosen, by requests to the server. Actions that
// aren't possible are ignored without a message.
#include <algorithm>
#include <cstdlib>
#include <optional>

#include "gamemode/companions/companion_ai.h"
#include "platform/clock.h"
#include "session/companions/companions.h"
#include "session/session.h"
#include "session/skills/skill_book.h"
#include "session/skills/skill_owner.h"
#include "shell/mode_mgr.h"
#include "shell/packet_writer.h"
#include "ui/mode_messages.h"
#include "world/actors/game_actor.h"
#include "world/paths/walk_targets.h"
#include "world/space/packed_cells.h"

// Returns whether to send an order to the server. The script returns a list of orders. An order isn't sent if
// it equals the one before it, or if 20 orders of its kind were already sent from this list. Each skill is a
// kind of its own. So a companion can still use a skill after too many orders to walk.
bool CMercenaryAI::AcceptIfNew(int order, const Numbers& numbers) {
    constexpr int kMaxOrdersOfAKind = 20;
    const std::pair newOrder(order, numbers);
    if (!m_orders.empty() && m_orders.back() == newOrder) return false;
    if (std::ranges::count(m_orders, order, &std::pair<int, Numbers>::first) == kMaxOrdersOfAKind)
        return false;
    m_orders.push_back(newOrder);
    return true;
}

void CMercenaryAI::MoveToOwner(const Numbers& numbers) {
    const int id = numbers[0];
    if (FindCompanion(id) != nullptr && AcceptIfNew(kAskCompanionReturn, numbers))
        PacketWriter(kAskCompanionReturn).U32(id).Send();
}

void CMercenaryAI::Move(const Numbers& numbers) {
    constexpr int kMaxDistance = 24;
    const int id = numbers[0];
    const Cell newOrder{numbers[1], numbers[2]};
    const CGameActor* companion = FindCompanion(id);
    if (companion == nullptr) return;
    const Cell from = ConvertToCell(companion->m_pos.x, companion->m_pos.z);
    const std::int64_t distance =
        std::abs(std::int64_t{newOrder.x} - from.x) + std::abs(std::int64_t{newOrder.y} - from.y);
    if (distance > kMaxDistance) return;
    const std::optional<Cell> to = IsCellReachable(newOrder) ? newOrder : FindAdjacentCell(newOrder);
    if (to && AcceptIfNew(kAskCompanionWalk, numbers))
        PacketWriter(kAskCompanionWalk).U32(id).Bytes(PackCellDir(to->x, to->y, 0)).Send();
}

void CMercenaryAI::Attack(const Numbers& numbers) {
    const int id = numbers[0], targetId = numbers[1];
    const bool isHomunculus = m_kind == kAiHomunculus;
    const bool isFriend = isHomunculus ? IsMyMercenary(targetId) : IsMyHomunculus(targetId);
    const CGameActor* target = FindActor(targetId);
    if (!IsControlledCompanion(id) || isFriend || FindActor(id) == nullptr || target == nullptr) return;
    if ((target->m_option & kOptionUnseen) != 0) return;
    const int delay = isHomunculus ? g_session.m_homun.attackDelay : g_session.m_mer.attackDelay;
    const std::uint32_t now = timeGetTime();
    if (m_lastAttack != 0 && now - m_lastAttack <= static_cast<std::uint32_t>(std::max(delay, 0))) return;
    if (!AcceptIfNew(kAskCompanionAttack, numbers)) return;
    PacketWriter(kAskCompanionAttack).U32(id).U32(targetId).U8(0).Send();
    m_lastAttack = now;
}

void CMercenaryAI::SkillObject(const Numbers& numbers) {
    const int id = numbers[0], level = numbers[1], skillId = numbers[2], targetId = numbers[3];
    const CGameActor *companion = FindCompanion(id), *target = FindActor(targetId);
    if (companion == nullptr || !IsCompanionSkill(skillId) || g_session.m_skillBook.Find(skillId) == nullptr)
        return;
    if (target != nullptr && (target->m_option & kOptionUnseen) != 0) return;
    if (target != nullptr && CouldUseSkillInSnapshot(id) && AcceptIfNew(skillId, numbers))
        Ask(kModeSkillOnActor, skillId, targetId, level, false);
}

void CMercenaryAI::SkillGround(const Numbers& numbers) {
    const int id = numbers[0], skillId = numbers[2];
    const GroundSkillRecord skill{.skillId = skillId, .cell = {numbers[3], numbers[4]}, .level = numbers[1]};
    const CGameActor* companion = FindCompanion(id);
    if (companion == nullptr || !IsCompanionSkill(skillId)) return;
    if (CouldUseSkillInSnapshot(id) && AcceptIfNew(skillId, numbers)) Ask(kModeSkillOnCell, skill);
}
