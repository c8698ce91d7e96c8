// One unit of a skill on the ground (an area, a trap or a graffiti), not the skill itself.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "world/actors/game_actor.h"

class C3dModelObject;
class CTexture;

// The server creates, changes and removes the unit. It has no sprite. The player sees only its effects and,
// if it is a trap, its model.
class CSkill : public CGameActor {
public:
    explicit CSkill(int id);
    ~CSkill() override;

    void InitFromRecord(const SkillUnitRecord& record);
    void ChangeJob(int job);
    void Reveal();  // Call this when a hidden trap is discovered.
    bool IsHidden() const { return !m_bodyVisible && m_trapModel == nullptr; }
    void Say(const std::string& text);

    bool OnProcess() override;
    void ProcessSkillHit(SkillHitRecord hit) override;  // Shows the hits on the target.
    void Render(const Matrix& view) override;
    void UpdateBoundingBox(const ScreenRect& drawn, const BodyPlace& feet) override;

    int m_skillObjectId = 0;  // The server's id of this unit.
    int m_creatorId = 0;
    int m_effectRadius = 0;  // In cells.

private:
    void PlayEffects();
    void KeepEffectRunning(int effectId);
    void EndKeptEffect();
    void LaunchAreaEffects(int effectId, int life);

    const char* GetTrapModelName() const;
    void LoadTrapModel(const char* file);
    void RemoveTrapModel();
    void PlayTrapAnimation();

    std::uint32_t m_tickCounter;  // The number of ticks since a repeated effect was last launched.
    std::unique_ptr<C3dModelObject> m_trapModel;  // The model is also in the world's quadtree.
    // The effect that runs as long as the unit exists, for units with `SkillUnitEffect::kKept`. It may be
    // deleted already, so check `HoldsEffect` before you use it.
    CVexEffect* m_loopEffect = nullptr;
    int m_springEffectId = kNoEffect;  // Plays when the trap goes off.
};

// Returns whether a unit with this job can be attacked like an actor.
bool IsAttackableUnit(int job);

// A text in large letters that a player has written on the ground.
class CGraffiSkill : public CSkill {
public:
    explicit CGraffiSkill(int id);
    ~CGraffiSkill() override;

    void Write(const std::string& text, const Cell& center);

    bool OnProcess() override { return true; }
    void Render(const Matrix& view) override;
    const std::string& GetText() const { return m_text; }

private:
    void BuildTexture(std::string_view text);

    std::string m_text;
    Cell m_center;
    std::unique_ptr<CTexture> m_canvas;
    float m_angle = 0;  // In degrees: the player's direction when the text appeared.
};
