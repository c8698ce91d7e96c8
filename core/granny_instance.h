// A single character that is drawn with a jointed model: the animation that plays on it, and the resulting
// pose.
#pragma once

#include <memory>
#include <vector>

#include "core/granny_file.h"

// An animation that plays on one instance. The code that started it may keep it to check how long it will
// still play.
class GrannyControl {
public:
    GrannyControl(std::shared_ptr<const GrannyAnimation> animation, const GrannySkeleton& skeleton,
                  float start, int loopCount);

    void SetActive(bool active) { m_isActive = active; }
    bool IsActive() const { return m_isActive; }
    // In seconds; 0 or less once the animation has ended. An endless animation always returns its whole
    // length.
    float GetDurationLeft() const;

private:
    friend class GrannyModelInstance;
    float LocalTime() const;

    std::shared_ptr<const GrannyAnimation> m_animation;
    std::vector<int> m_bones;  // The bone that each track moves; -1 if the skeleton lacks it.
    float m_start;
    int m_loopCount;  // 0: endless.
    float m_now;
    bool m_isActive = true;
};
using GrannyControlRef = std::shared_ptr<GrannyControl>;

// The position and rotation of each bone, relative to its parent.
using GrannyLocalPose = std::vector<GrannyTransform>;
// For each bone the matrix that moves a vertex from its position at rest to its position in this pose.
using GrannyWorldPose = std::vector<Matrix>;

class GrannyModelInstance {
public:
    explicit GrannyModelInstance(std::shared_ptr<const GrannyFile> model);

    GrannyControlRef Play(std::shared_ptr<const GrannyAnimation> animation, float start, int loopCount);
    void SetClock(float seconds);
    // Sets `pose` to that of the active animation, or to the pose at rest if there is none. If several
    // animations are active, the one that was started last counts. An animation that has ended keeps its last
    // frame.
    void SampleAnimations(GrannyLocalPose& pose) const;
    void BuildWorldPose(const GrannyLocalPose& local, GrannyWorldPose& world) const;
    // Deletes the animations that have ended or were deactivated, unless other code still holds them.
    void FreeCompletedControls();

private:
    std::shared_ptr<const GrannyFile> m_model;
    GrannyLocalPose m_rest;
    // For each bone the matrix from the model's space to that of the bone at rest.
    std::vector<Matrix> m_toBones;
    std::vector<GrannyControlRef> m_controls;
};
