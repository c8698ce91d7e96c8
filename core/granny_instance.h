// One character of a jointed model: which animation plays on it, and the pose that follows from it.
#pragma once

#include <memory>
#include <vector>

#include "core/granny_file.h"

// An animation that plays on one instance. Whoever started it holds it to ask how long it still plays.
class GrannyControl {
public:
    GrannyControl(std::shared_ptr<const GrannyAnimation> animation, const GrannySkeleton& skeleton,
                  float start, int loopCount);

    void SetActive(bool active) { m_isActive = active; }
    bool IsActive() const { return m_isActive; }
    // Seconds; 0 or below once it has ended. One that plays for ever has always its whole length left.
    float GetDurationLeft() const;

private:
    friend class GrannyModelInstance;
    float LocalTime() const;

    std::shared_ptr<const GrannyAnimation> m_animation;
    std::vector<int> m_bones;  // which one each track moves; -1: none
    float m_start;
    int m_loopCount;  // 0: for ever
    float m_now;
    bool m_isActive = true;
};
using GrannyControlRef = std::shared_ptr<GrannyControl>;

using GrannyLocalPose = std::vector<GrannyPlace>;  // each bone relative to its parent
using GrannyWorldPose = std::vector<Matrix>;  // what moves a vertex from its place at rest, for each bone

class GrannyModelInstance {
public:
    explicit GrannyModelInstance(std::shared_ptr<const GrannyFile> model);

    GrannyControlRef Play(std::shared_ptr<const GrannyAnimation> animation, float start, int loopCount);
    void SetClock(float seconds);
    // The animation started last among the active ones poses the bones; one that has ended keeps its last
    // frame.
    void SampleAnimations(GrannyLocalPose& pose) const;
    void BuildWorldPose(const GrannyLocalPose& local, GrannyWorldPose& world) const;
    // Forgets what has ended or was switched off, and nobody holds any more.
    void FreeCompletedControls();

private:
    std::shared_ptr<const GrannyFile> m_model;
    GrannyLocalPose m_rest;
    std::vector<Matrix> m_toBones;  // from the model's space to that of each bone at rest
    std::vector<GrannyControlRef> m_controls;
};
