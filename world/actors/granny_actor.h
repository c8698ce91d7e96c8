// Actors that are drawn from a jointed 3D model: some monsters, and the flags of guilds.
#pragma once

#include <memory>
#include <string>

#include "world/actors/game_actor.h"
#include "world/actors/granny_figure.h"

class C3dGrannyGameActor : public CGameActor {
public:
    explicit C3dGrannyGameActor(const std::string& modelName);  // "NAME.gr2"
    ~C3dGrannyGameActor() override;

    bool OnProcess() override;
    void Render(const Matrix& view) override;
    void SetAction(int action, MotionType motionType = kMotionLoop) override;
    void ProcessMotion() override;
    void LoadBodyRes(int job, int sex) override;
    void UpdateWalkFrame() override {}
    int GetAttackFrame() override { return 0; }
    void LeaveCorpse() override;
    bool HasHpBar() const override { return false; }

private:
    void TurnSlowly();
    void SetLighting(GrannyLook& look) const;
    void ShowEmblem(GrannyLook& look);
    void UpdatePickBox(const Matrix& view, const Matrix& model);

    std::string m_modelName;
    GrannyFigure m_figure;
    float m_displayRotation = 0;  // degrees; turns after the actor
    bool m_firstTick = true;

    // Of a guild's flag
    std::unique_ptr<CTexture> m_emblemTexture;
    int m_shownGuild = 0, m_shownVersion = -1;
    std::uint32_t m_lastLook = 0;  // for its file, milliseconds
};

// How such a model stands on the ground.
Matrix MakeGrannyModelMatrix(const std::string& modelName, float rotation, const Vec3& position);
