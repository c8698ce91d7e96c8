/*
 * Plays keyframe animations on one instance of a jointed model and turns them into one matrix per
 * bone. `Play` adds a control to a list, `SetClock` gives the listed controls the current time,
 * and `SampleAnimations` reads the bones' local transforms at that time. `BuildWorldPose` then
 * chains these from parent to child and combines them with the inverted rest pose. Set the clock
 * before sampling, because a control keeps the time it was last given.
 */
#include "core/granny_instance.h"

#include <algorithm>
#include <cmath>

namespace {

// Returns the position and rotation of a bone at a time, interpolated between the two nearest keys. Before
// the first key and after the last one, the bone keeps the values of that key.
GrannyTransform SampleKeys(const std::vector<GrannyKey>& keys, float time) {
    // The keys must be sorted by time and not empty. `next` is strictly later than `time`, so the
    // division below can't be by 0. With keys at 0, 1 and 3, time 2 lies between 1 and 3 and gives
    // a share of 0.5.
    const auto next = std::ranges::upper_bound(keys, time, {}, [](const GrannyKey& key) { return key.time; });
    if (next == keys.begin()) return next->transform;
    const GrannyKey& from = *std::prev(next);
    if (next == keys.end()) return from.transform;
    const float share = (time - from.time) / (next->time - from.time);
    GrannyTransform transform;
    transform.position = from.transform.position * (1 - share) + next->transform.position * share;
    transform.rotation.Slerp(share, from.transform.rotation, next->transform.rotation);
    return transform;
}

Matrix ToMatrix(const GrannyTransform& transform) {
    Matrix m;
    m.FromQuaternion(transform.rotation);
    m.Translate(transform.position);
    return m;
}

// Returns for each bone the matrix from the bone's space to that of the model.
std::vector<Matrix> BoneMatrices(const GrannySkeleton& skeleton, const GrannyLocalPose& pose) {
    std::vector<Matrix> bones(skeleton.size());
    for (std::size_t i = 0; i < bones.size(); ++i) {
        bones[i] = ToMatrix(pose[i]);
        // The parent's matrix must be complete already, so a parent has to come before its
        // children in the skeleton. A negative parent marks a root.
        if (skeleton[i].parent >= 0) bones[i].SetProduct(bones[i], bones[skeleton[i].parent]);
    }
    return bones;
}

}  // namespace

GrannyControl::GrannyControl(std::shared_ptr<const GrannyAnimation> animation, const GrannySkeleton& skeleton,
                             float start, int loopCount)
    : m_animation(std::move(animation)), m_start(start), m_loopCount(loopCount), m_now(start) {
    // A track without a bone gets an entry too, so that `m_bones` and `tracks` share their
    // indices.
    for (const GrannyTrack& track : m_animation->tracks)
        m_bones.push_back(FindGrannyBone(skeleton, track.boneName));
}

float GrannyControl::GetDurationLeft() const {
    if (m_loopCount <= 0) return m_animation->duration;
    // With start 0, a duration of 2 and 3 loops, 1 second is left at time 5.
    return m_start + m_animation->duration * static_cast<float>(m_loopCount) - m_now;
}

float GrannyControl::LocalTime() const {
    // At the exact end `fmod` would return 0 and show the first frame again.
    if (GetDurationLeft() <= 0) return m_animation->duration;
    return std::fmod(std::max(m_now - m_start, 0.0f), m_animation->duration);
}

GrannyModelInstance::GrannyModelInstance(std::shared_ptr<const GrannyFile> model)
    : m_model(std::move(model)), m_rest(m_model->skeleton.size()) {
    std::ranges::transform(m_model->skeleton, m_rest.begin(), &GrannyBone::rest);
    m_toBones = BoneMatrices(m_model->skeleton, m_rest);
    for (Matrix& matrix : m_toBones) matrix.SetInverse(matrix);
}

GrannyControlRef GrannyModelInstance::Play(std::shared_ptr<const GrannyAnimation> animation, float start,
                                           int loopCount) {
    return m_controls.emplace_back(
        std::make_shared<GrannyControl>(std::move(animation), m_model->skeleton, start, loopCount));
}

void GrannyModelInstance::SetClock(float seconds) {
    for (const GrannyControlRef& control : m_controls) control->m_now = seconds;
}

void GrannyModelInstance::SampleAnimations(GrannyLocalPose& pose) const {
    // Bones without a track or without keys stay at rest.
    pose = m_rest;
    const auto playing = std::find_if(m_controls.rbegin(), m_controls.rend(),
                                      [](const GrannyControlRef& control) { return control->IsActive(); });
    if (playing == m_controls.rend()) return;
    const GrannyControl& control = **playing;
    const float time = control.LocalTime();
    for (std::size_t i = 0; i < control.m_bones.size(); ++i) {
        const std::vector<GrannyKey>& keys = control.m_animation->tracks[i].keys;
        if (control.m_bones[i] >= 0 && !keys.empty()) pose[control.m_bones[i]] = SampleKeys(keys, time);
    }
}

void GrannyModelInstance::FreeCompletedControls() {
    std::erase_if(m_controls, [](const GrannyControlRef& control) {
        // A count of 1 means that only this list still holds the control.
        return control.use_count() == 1 && (!control->IsActive() || control->GetDurationLeft() <= 0);
    });
}

void GrannyModelInstance::BuildWorldPose(const GrannyLocalPose& local, GrannyWorldPose& world) const {
    world = BoneMatrices(m_model->skeleton, local);
    // First into the space of the resting bone, then out with the posed bone. In the rest pose
    // both cancel out.
    for (std::size_t i = 0; i < world.size(); ++i) world[i].SetProduct(m_toBones[i], world[i]);
}
