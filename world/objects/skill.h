// A unit of a skill on the ground: an area that keeps its effects running, a trap, a graffiti.
#pragma once

#include "world/objects/game_actor.h"

class CSkill : public CGameActor {
public:
    explicit CSkill(int id);
    ~CSkill() override;

    bool OnProcess() override;
    void SendMsg(CGameObject* sender, int message, std::intptr_t p1 = 0, std::intptr_t p2 = 0,
                 std::intptr_t p3 = 0, std::intptr_t p4 = 0) override;  // `kSkillPlace` and its neighbours
    void Render(const Matrix& view) override;
    void UpdateBoundingBox(const ScreenRect& drawn, const BodyPlace& feet) override;

    int m_skillObjectId = 0;  // the server's number of this very unit
    int m_creatorId = 0;
};
