#include "sample/game/figure.h"

#include <cmath>
#include <map>

#include "sample/game/game_files.h"

namespace {

constexpr int kDirections = 8;

struct ActionRow {
    Action action;
    int frames;
    float delay;  // ticks of 24 ms between frames
};
// In the order of the files. The frames of people who stand or sit are the ways that the head turns: ahead,
// right, left.
constexpr ActionRow kActions[] = {{Action::Stand, 3, 4}, {Action::Walk, 8, 3}, {Action::Sit, 3, 4}};
constexpr int kHeadTurns[] = {0, 1, kDirections - 1};

constexpr float kAnkle = 3;

// From a point, so far at an angle (0 down, then forward) and a little to the side.
Vec3 Reach(Vec3 from, float length, float forward, float aside = 0) {
    return from + Vec3{length * std::sin(aside), -length * std::cos(forward) * std::cos(aside),
                       length * std::sin(forward)};
}

Joints Upright() {
    Joints joints;
    joints.hips = {0, 20, 0};
    joints.chest = {0, 34, 0};
    joints.neck = {0, 43, 0};
    return joints;
}

void Move(Joints& joints, Vec3 by) {
    for (Vec3* joint : {&joints.neck, &joints.chest, &joints.hips}) *joint += by;
    for (auto* pair :
         {&joints.shoulders, &joints.elbows, &joints.hands, &joints.thighs, &joints.knees, &joints.feet})
        for (Vec3& joint : *pair) joint += by;
}

// `legs`: how far forward each leg is; `bends`: how far its lower part hangs back.
Joints PoseUpright(std::array<float, 2> legs, std::array<float, 2> bends, std::array<float, 2> arms) {
    Joints joints = Upright();
    for (std::size_t i = 0; i < 2; ++i) {
        const float side = i == 0 ? -1 : 1;
        joints.shoulders[i] = joints.chest + Vec3{side * 8, 5, 0};
        joints.elbows[i] = Reach(joints.shoulders[i], 8, arms[i], side * 0.42f);
        joints.hands[i] = Reach(joints.elbows[i], 8, arms[i] + 0.35f, side * 0.12f);
        joints.thighs[i] = joints.hips + Vec3{side * 4, -1, 0};
        joints.knees[i] = Reach(joints.thighs[i], 8, legs[i]);
        joints.feet[i] = Reach(joints.knees[i], 8, legs[i] - bends[i]);
    }
    Move(joints, {0, kAnkle - std::min(joints.feet[0].y, joints.feet[1].y), 0});
    return joints;
}

Joints PoseWalking(int frame, int frames) {
    const float phase = 2 * kPi * static_cast<float>(frame) / static_cast<float>(frames);
    const float swing = 0.62f * std::sin(phase), lift = std::cos(phase);
    return PoseUpright({swing, -swing},
                       {0.9f * std::max(lift, 0.0f) + 0.1f, 0.9f * std::max(-lift, 0.0f) + 0.1f},
                       {-swing * 0.9f, swing * 0.9f});
}

Joints PoseSitting() {
    Joints joints = PoseUpright({0, 0}, {0, 0}, {0.5f, 0.5f});
    Move(joints, {0, 6 - joints.hips.y, -4});
    for (std::size_t i = 0; i < 2; ++i) {
        const float side = i == 0 ? -1 : 1;
        joints.knees[i] = {side * 6, 8, 6};
        joints.feet[i] = {side * 5, kAnkle, 13};
        joints.hands[i] = {side * 7, 11, 6};
        joints.elbows[i] = (joints.shoulders[i] + joints.hands[i]) * 0.5f + Vec3{side * 2, 0, -2};
    }
    return joints;
}

}  // namespace

Joints PoseFigure(Action action, int frame) {
    switch (action) {
        case Action::Walk: return PoseWalking(frame, kActions[1].frames);
        case Action::Sit: return PoseSitting();
        default: return PoseUpright({0, 0}, {0, 0}, {0, 0});
    }
}

FigureSprite MakeFigureSprite(Layer layer, const Colors& colors,
                              const std::function<Doll(const Joints&)>& model) {
    FigureSprite sprite;
    sprite.sheet.colors = colors;
    const bool isOfHead = layer != Layer::Body;
    std::map<std::array<int, 3>, ActionClip> images;  // by action, frame and direction
    const auto imageOf = [&](Action action, int frame, int direction) {
        const auto [place, isNew] = images.try_emplace({static_cast<int>(action), frame, direction});
        ActionClip& clip = place->second;
        if (!isNew) return clip;
        Doll::View view = model(PoseFigure(action, frame)).Render(static_cast<float>(direction));
        clip.x = view.x;
        clip.y = view.y;
        clip.width = view.image.width;
        clip.height = view.image.height;
        clip.image = static_cast<int>(sprite.sheet.images.size());
        sprite.sheet.images.push_back(std::move(view.image));
        return clip;
    };
    for (const ActionRow& row : kActions) {
        const bool isMoving = row.action == Action::Walk;
        for (int direction = 0; direction < kDirections; ++direction) {
            std::vector<ActionMotion> motions;
            for (int frame = 0; frame < row.frames; ++frame) {
                const int turn = isOfHead && !isMoving ? kHeadTurns[frame] : 0;
                ActionMotion& motion = motions.emplace_back();
                if (layer == Layer::Head) motion.clips.emplace_back().image = -1;
                const Joints joints = isOfHead ? PoseFigure(Action::Stand, 0) : PoseFigure(row.action, frame);
                motion.clips.push_back(isOfHead ? imageOf(Action::Stand, 0, (direction + turn) % kDirections)
                                                : imageOf(row.action, isMoving ? frame : 0, direction));
                motion.attachPoints.push_back(Doll::Project(joints.neck, static_cast<float>(direction)));
            }
            sprite.actions.actions.push_back(std::move(motions));
            sprite.actions.delays.push_back(row.delay);
        }
    }
    return sprite;
}

std::string MakeLayerOrder() {
    std::vector<std::vector<std::vector<LayerFrame>>> layers;
    for (const int priority : {0, 1}) {
        auto& actions = layers.emplace_back();
        for (const ActionRow& row : kActions)
            actions.insert(actions.end(), kDirections,
                           std::vector(static_cast<std::size_t>(row.frames), LayerFrame{priority}));
    }
    return WriteLayerOrder(layers);
}

void FigureSprite::AddTo(GameFiles& files, const std::string& name) const {
    files.Add("sprite\\" + name + ".spr", WriteSpriteSheet(sheet));
    files.Add("sprite\\" + name + ".act", WriteActions(actions));
}
