// Actors that are drawn from a jointed 3D model: some monsters, and the flags of guilds.
#pragma once

#include <memory>
#include <string>

#include "world/actors/game_actor.h"
#include "world/actors/granny_figure.h"

class C3dGrannyGameActor : public CGameActor {
public:
    explicit C3dGrannyGameActor(const std::string& modelName);  // A name like "NAME.gr2".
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
    float m_displayRotation = 0;  // In degrees. It turns slowly to the actor's rotation.
    bool m_firstTick = true;

    // Only for the flag of a guild.
    std::unique_ptr<CTexture> m_emblemTexture;
    int m_shownGuild = 0, m_shownVersion = -1;
    std::uint32_t m_lastLook = 0;  // When the emblem's file was last looked for, in milliseconds.
};

// Returns the matrix that puts a jointed 3D model on the ground. The rotation is in degrees.
Matrix MakeGrannyModelMatrix(const std::string& modelName, float rotation, const Vec3& position);
