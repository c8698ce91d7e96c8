#include "core/granny_instance.h"

#include <algorithm>
#include <cmath>

namespace {

// Where the keys put a bone at that time: between two keys the way from one to the other, outside them the
// nearest one.
GrannyPlace SampleKeys(const std::vector<GrannyKey>& keys, float time) {
    const auto next = std::ranges::upper_bound(keys, time, {}, [](const GrannyKey& key) { return key.time; });
    if (next == keys.begin()) return next->place;
    const GrannyKey& from = *std::prev(next);
    if (next == keys.end()) return from.place;
    const float share = (time - from.time) / (next->time - from.time);
    GrannyPlace place;
    place.position = from.place.position * (1 - share) + next->place.position * share;
    place.rotation.Slerp(share, from.place.rotation, next->place.rotation);
    return place;
}

Matrix ToMatrix(const GrannyPlace& place) {
    Matrix m;
    m.FromQuaternion(place.rotation);
    m.Translate(place.position);
    return m;
}

// Each bone's way from its own space to the model's.
std::vector<Matrix> BoneMatrices(const GrannySkeleton& skeleton, const GrannyLocalPose& pose) {
    std::vector<Matrix> bones(skeleton.size());
    for (std::size_t i = 0; i < bones.size(); ++i) {
        bones[i] = ToMatrix(pose[i]);
        if (skeleton[i].parent >= 0) bones[i].SetProduct(bones[i], bones[skeleton[i].parent]);
    }
    return bones;
}

}  // namespace

GrannyControl::GrannyControl(std::shared_ptr<const GrannyAnimation> animation, float start, int loopCount)
    : m_animation(std::move(animation)), m_start(start), m_loopCount(loopCount), m_now(start) {}

float GrannyControl::GetDurationLeft() const {
    if (m_loopCount <= 0) return m_animation->duration;
    return m_start + m_animation->duration * static_cast<float>(m_loopCount) - m_now;
}

float GrannyControl::LocalTime() const {
    if (GetDurationLeft() <= 0) return m_animation->duration;
    return std::fmod(std::max(m_now - m_start, 0.0f), m_animation->duration);
}

GrannyControlRef GrannyModelInstance::Play(std::shared_ptr<const GrannyAnimation> animation, float start,
                                           int loopCount) {
    return m_controls.emplace_back(std::make_shared<GrannyControl>(std::move(animation), start, loopCount));
}

void GrannyModelInstance::SetClock(float seconds) {
    for (const GrannyControlRef& control : m_controls) control->m_now = seconds;
}

void GrannyModelInstance::SampleAnimations(GrannyLocalPose& pose) const {
    const GrannySkeleton& skeleton = GetSkeleton();
    pose.resize(skeleton.size());
    std::ranges::transform(skeleton, pose.begin(), &GrannyBone::rest);
    const auto playing = std::find_if(m_controls.rbegin(), m_controls.rend(),
                                      [](const GrannyControlRef& control) { return control->IsActive(); });
    if (playing == m_controls.rend()) return;
    for (const GrannyTrack& track : (*playing)->m_animation->tracks) {
        const auto bone = std::ranges::find(skeleton, track.boneName, &GrannyBone::name);
        if (bone == skeleton.end() || track.keys.empty()) continue;
        pose[bone - skeleton.begin()] = SampleKeys(track.keys, (*playing)->LocalTime());
    }
}

void GrannyModelInstance::FreeCompletedControls() {
    std::erase_if(m_controls, [](const GrannyControlRef& control) {
        return control.use_count() == 1 && (!control->IsActive() || control->GetDurationLeft() <= 0);
    });
}

void BuildGrannyWorldPose(const GrannySkeleton& skeleton, const GrannyLocalPose& local,
                          GrannyWorldPose& world) {
    GrannyLocalPose rest(skeleton.size());
    std::ranges::transform(skeleton, rest.begin(), &GrannyBone::rest);
    const std::vector<Matrix> fromRest = BoneMatrices(skeleton, rest);
    world = BoneMatrices(skeleton, local);
    for (std::size_t i = 0; i < world.size(); ++i) {
        Matrix toBone;
        toBone.SetInverse(fromRest[i]);
        world[i].SetProduct(toBone, world[i]);
    }
}
