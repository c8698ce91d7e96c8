// A unit of a skill on the ground: an area that keeps its effects running, a trap, a graffiti.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "world/actors/game_actor.h"

class C3dModelObject;
class CTexture;

// The server makes, changes and removes it. It has no sprite: its effects and the model of a trap show it.
class CSkill : public CGameActor {
public:
    explicit CSkill(int id);
    ~CSkill() override;

    void InitFromRecord(const SkillUnitRecord& record);
    void ChangeJob(int job);
    void Reveal();  // a trap that was hidden
    bool IsHidden() const { return !m_bodyVisible && m_trapModel == nullptr; }
    void Say(const std::string& text);

    bool OnProcess() override;
    void ProcessSkillHit(SkillHitRecord hit) override;  // shows the blows on its target
    void Render(const Matrix& view) override;
    void UpdateBoundingBox(const ScreenRect& drawn, const BodyPlace& feet) override;

    int m_skillObjectId = 0;  // the server's number of this very unit
    int m_creatorId = 0;
    int m_effectRadius = 0;  // cells

private:
    void PlayEffects();
    void KeepEffect(int effectId);
    void EndKeptEffect();
    void LaunchAreaEffects(int effectId, int life);

    const char* GetTrapModelName() const;
    void LoadTrapModel(const char* file);
    void RemoveTrapModel();
    void PlayTrapAnimation();

    std::uint32_t m_tickCounter;                  // since the last launch of a repeated effect
    std::unique_ptr<C3dModelObject> m_trapModel;  // in the world's quadtree
    CVexEffect* m_loopEffect = nullptr;           // kept alive, unless it has gone: see `HoldsEffect`
    int m_springEffectId = kNoEffect;             // when it goes off
};

// Whether a unit of that job is struck as an actor is.
bool IsAttackableUnit(int job);

// A text that somebody has written on the ground, in large letters.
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
    float m_angle = 0;  // degrees, as the player stood when it appeared
};
