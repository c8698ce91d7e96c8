/*
 * Turns a model, a function that builds a `Doll` from joints, into a sprite with all actions of a
 * person in eight directions. `MakeFigureSprite` walks through `kActions`. For each frame,
 * `FigurePainter` looks up the number of the pose, gets its joints from `PoseFigure`, and renders
 * the model's doll or reuses an earlier image. Each layer is a sprite of its own. The layers fit
 * together because they share the same table, poses and neck positions.
 */
#include "sample/game/figure.h"

#include <algorithm>
#include <cmath>
#include <initializer_list>
#include <map>

#include "sample/game/game_files.h"

namespace {

struct ActionRow {
    Action action;
    std::initializer_list<int> poses;  // One for each frame.
    float delay;                       // The time between two frames, in units of 24 milliseconds.
};
// The actions, in the order in which sprite files store them. The three frames of people who stand or sit are
// no animation. They show the head looking ahead, to the right and to the left. Attacks hit in the seventh
// frame.
constexpr ActionRow kActions[] = {
    {Action::Stand, {0, 0, 0}, 4},
    {Action::Walk, {0, 1, 2, 3, 4, 5, 6, 7}, 3},
    {Action::Sit, {0, 0, 0}, 4},
    {Action::PickUp, {0, 1, 0}, 4},
    {Action::Ready, {0, 0, 1, 1}, 6},
    {Action::Ready, {0, 0, 1, 1, 0, 0}, 6},
    {Action::Flinch, {0, 1, 0}, 4},
    {Action::Flinch, {0, 1, 0}, 4},
    {Action::Lie, {0, 1, 1}, 6},
    {Action::Lie, {1, 1, 1}, 6},
    {Action::Strike, {0, 1, 1, 1, 1, 2, 3, 3, 3}, 3},
    {Action::Thrust, {0, 0, 0, 0, 0, 1, 1, 1, 0}, 3},
    {Action::Cast, {0, 1, 1, 1, 1, 1}, 4},
};
// Must equal the number of poses in the row for `Action::Walk`, since `PoseWalking` divides a full
// cycle by it.
constexpr int kWalkFrames = 8;
// Steps of 45 degrees, one for each frame of a standing or sitting figure. The last is 7 instead
// of -1, which is the same turn but keeps the sum positive for the `%` in `MakeMotion`.
constexpr int kHeadTurns[] = {0, 1, kDirections - 1};

// The height of the foot joints above the ground. `PoseUpright` puts the lower foot at this
// height.
constexpr float kAnkle = 3;

// Returns the end of a limb that begins at `from`. `forward` and `aside` are angles in radians. If both are
// 0, the limb hangs down.
Vec3 GetLimbEnd(Vec3 from, float length, float forward, float aside = 0) {
    return from + Vec3{length * std::sin(aside), -length * std::cos(forward) * std::cos(aside),
                       length * std::sin(forward)};
}

Joints MakeUprightJoints() {
    Joints joints;
    joints.hips = {0, 20, 0};
    joints.chest = {0, 34, 0};
    joints.neck = {0, 43, 0};
    return joints;
}

// Shifts all positions. `blade` is left out because it is a direction, which a shift doesn't
// change.
void Move(Joints& joints, Vec3 by) {
    for (Vec3* joint : {&joints.neck, &joints.chest, &joints.hips}) *joint += by;
    for (auto* pair :
         {&joints.shoulders, &joints.elbows, &joints.hands, &joints.thighs, &joints.knees, &joints.feet})
        for (Vec3& joint : *pair) joint += by;
}

// Returns an upright pose. `legs` and `arms` tell how far each leg and each arm is raised forward, and
// `bends` how far each knee bends the lower leg back. All angles are in radians.
Joints PoseUpright(std::array<float, 2> legs, std::array<float, 2> bends, std::array<float, 2> arms) {
    Joints joints = MakeUprightJoints();
    for (std::size_t i = 0; i < 2; ++i) {
        // Index 0 is the right side of the figure, because the x axis points to its left hand.
        // This holds for all pairs of joints.
        const float side = i == 0 ? -1 : 1;
        joints.shoulders[i] = joints.chest + Vec3{side * 8, 5, 0};
        joints.elbows[i] = GetLimbEnd(joints.shoulders[i], 8, arms[i], side * 0.42f);
        joints.hands[i] = GetLimbEnd(joints.elbows[i], 8, arms[i] + 0.35f, side * 0.12f);
        joints.thighs[i] = joints.hips + Vec3{side * 4, -1, 0};
        joints.knees[i] = GetLimbEnd(joints.thighs[i], 8, legs[i]);
        joints.feet[i] = GetLimbEnd(joints.knees[i], 8, legs[i] - bends[i]);
    }
    // Bent or spread legs reach less far down. Moving the whole figure puts the lower foot back on
    // the ground. With straight legs, the foot is at 20 - 1 - 8 - 8 = 3 already, so nothing moves.
    Move(joints, {0, kAnkle - std::min(joints.feet[0].y, joints.feet[1].y), 0});
    return joints;
}

// Bends the figure at the hips. A positive angle (in radians) bends it forward.
Joints Lean(Joints joints, float angle) {
    // Turns only the upper body around the hips, so the feet stay on the ground. At 0.5, the
    // chest, 14 above the hips, ends up 12.3 above and 6.7 in front of them.
    const float sine = std::sin(angle), cosine = std::cos(angle);
    const auto turn = [&](Vec3& point) {
        const Vec3 way = point - joints.hips;
        point = joints.hips + Vec3{way.x, way.y * cosine - way.z * sine, way.z * cosine + way.y * sine};
    };
    for (Vec3* joint : {&joints.neck, &joints.chest}) turn(*joint);
    for (auto* pair : {&joints.shoulders, &joints.elbows, &joints.hands})
        for (Vec3& joint : *pair) turn(joint);
    return joints;
}

Joints PoseWalking(int frame) {
    const float phase = 2 * kPi * static_cast<float>(frame) / kWalkFrames;
    // `lift` is the cosine, so a knee bends most while its leg swings forward through the middle.
    // In frame 0, the first knee has 1.0 and the other 0.1. In frame 2, the first leg is fully
    // forward and both knees have 0.1.
    const float swing = 0.62f * std::sin(phase), lift = std::cos(phase);
    return PoseUpright({swing, -swing},
                       {0.9f * std::max(lift, 0.0f) + 0.1f, 0.9f * std::max(-lift, 0.0f) + 0.1f},
                       {-swing * 0.9f, swing * 0.9f});
}

// A pose that is described by a few angles, in radians. At `wrist` 0, the blade points down; larger angles
// raise it forward.
struct Pose {
    Action action;
    int number;
    std::array<float, 2> legs, bends, arms;
    float lean, wrist;
    float swing = 0;
};
// clang-format off
constexpr Pose kPoses[] = {
    {Action::PickUp, 0, {0.7f, -0.1f}, {1.0f, 0.7f}, {0.7f, 0.3f},  0.5f,  2.2f},
    {Action::PickUp, 1, {1.0f, 0.2f},  {1.7f, 1.5f}, {0.5f, 0.2f},  0.9f,  2.2f},
    {Action::Ready,  0, {0.3f, -0.3f}, {0.3f, 0.2f}, {0.9f, 0.9f},  0.05f, 2.3f},
    {Action::Ready,  1, {0.4f, -0.3f}, {0.6f, 0.4f}, {0.8f, 0.8f},  0.1f,  2.3f},
    {Action::Flinch, 0, {0.4f, -0.2f}, {0.2f, 0.3f}, {0.8f, 0.9f}, -0.25f, 2.6f},
    {Action::Flinch, 1, {0.5f, -0.3f}, {0.2f, 0.5f}, {1.2f, 1.3f}, -0.45f, 2.8f},
    {Action::Lie,    0, {0.5f, -0.3f}, {0.2f, 0.9f}, {1.4f, 1.5f}, -0.60f, 2.8f},
    {Action::Lie,    1, {0.0f, 0.3f},  {0.0f, 0.5f}, {0.1f, -0.1f}, 0.0f,  1.5f},
    {Action::Strike, 0, {0.3f, -0.3f}, {0.2f, 0.2f}, {1.7f, 0.6f}, -0.05f, 3.2f},
    {Action::Strike, 1, {0.1f, -0.4f}, {0.1f, 0.3f}, {2.7f, 0.7f}, -0.15f, 4.3f},
    {Action::Strike, 2, {0.5f, -0.5f}, {0.5f, 0.2f}, {1.9f, 0.1f},  0.15f, 2.4f, 1.7f},
    {Action::Strike, 3, {0.8f, -0.6f}, {0.8f, 0.2f}, {0.8f, -0.5f}, 0.35f, 1.2f, 1.1f},
    {Action::Thrust, 0, {0.2f, -0.4f}, {0.3f, 0.4f}, {-0.5f, 0.9f}, 0.0f,  1.6f},
    {Action::Thrust, 1, {0.9f, -0.6f}, {0.8f, 0.1f}, {1.4f, -0.6f}, 0.3f,  1.6f},
    {Action::Cast,   0, {0.1f, -0.1f}, {0.1f, 0.1f}, {1.2f, 1.2f},  0.0f,  2.6f},
    {Action::Cast,   1, {0.1f, -0.1f}, {0.1f, 0.1f}, {2.2f, 2.2f}, -0.1f,  3.0f},
};
// clang-format on

Joints PoseSitting() {
    Joints joints = PoseUpright({0, 0}, {0, 0}, {0.5f, 0.5f});
    // Lowers the hips to 6. This must come before the loop, which sets knees, feet and hands to
    // fixed positions that would otherwise be shifted too.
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

// Walking and sitting are computed, and the rest comes from `kPoses`. A combination that isn't in
// the table, such as `Action::Stand`, gives the plain upright pose.
Joints PoseFigure(Action action, int number) {
    if (action == Action::Walk) return PoseWalking(number);
    if (action == Action::Sit) return PoseSitting();
    for (const Pose& pose : kPoses) {
        if (pose.action != action || pose.number != number) continue;
        Joints joints = Lean(PoseUpright(pose.legs, pose.bends, pose.arms), pose.lean);
        // Set after `Lean`, so `wrist` is measured from the vertical and not from the leaning
        // body.
        joints.blade = {-0.2f, -std::cos(pose.wrist), std::sin(pose.wrist)};
        joints.swing = pose.swing;
        return joints;
    }
    return PoseUpright({0, 0}, {0, 0}, {0, 0});
}

namespace {

bool IsFightAction(Action action) {
    return action == Action::Ready || action == Action::Strike || action == Action::Thrust;
}

// Pose 0 of `Action::Lie` is still falling backward on its feet. Only pose 1 is laid on its back.
bool IsLying(Action action, int pose) { return action == Action::Lie && pose == 1; }

// Draws each pose only once, even if several frames show it.
class FigurePainter {
public:
    FigurePainter(Layer layer, FigureSprite& sprite, const std::function<Doll(const Joints&)>& model)
        : m_layer(layer), m_sprite(sprite), m_model(model) {}

    ActionMotion MakeMotion(const ActionRow& row, int frame, int direction) {
        const int pose = row.poses.begin()[frame];
        const bool lies = IsLying(row.action, pose);
        const bool isOfHead = m_layer == Layer::Head || m_layer == Layer::Headgear;
        ActionMotion motion;
        // The head's sprite has an empty clip before the real one, so its picture is always the
        // second clip.
        if (m_layer == Layer::Head) motion.clips.emplace_back().image = -1;
        Vec3 neck = PoseFigure(row.action, pose).neck;
        if (isOfHead) {
            const bool looksRound = row.action == Action::Stand || row.action == Action::Sit;
            const int turned = (direction + (looksRound ? kHeadTurns[frame] : 0)) % kDirections;
            // Heads are modelled on the standing pose only, so their attach point has to be the
            // neck of that pose. The body reports the neck of its current pose.
            neck = PoseFigure(Action::Stand, 0).neck;
            motion.clips.push_back(GetImage(lies ? Action::Lie : Action::Stand, lies ? 1 : 0, turned));
        } else if (m_layer == Layer::Body || IsFightAction(row.action)) {
            motion.clips.push_back(GetImage(row.action, pose, direction));
        }
        // `GetImage` lays the doll down in this case, so the neck has to be moved in the same way
        // to stay on it.
        if (lies) neck = Doll::LieDown(neck);
        motion.attachPoints.push_back(Doll::Project(neck, static_cast<float>(direction)));
        return motion;
    }

private:
    const ActionClip& GetImage(Action action, int pose, int direction) {
        // Rows that share an action, such as the two for `Action::Ready`, find their images here.
        // Empty results are kept as well, so the model isn't called again for them.
        const auto [place, isNew] = m_images.try_emplace({static_cast<int>(action), pose, direction});
        ActionClip& clip = place->second;
        if (!isNew) return clip;
        const bool isOfHead = m_layer == Layer::Head || m_layer == Layer::Headgear;
        Doll doll = m_model(isOfHead ? PoseFigure(Action::Stand, 0) : PoseFigure(action, pose));
        if (doll.IsEmpty()) {
            clip.image = -1;
            return clip;
        }
        if (IsLying(action, pose)) doll.LieDown();
        Doll::View view = doll.Render(static_cast<float>(direction));
        clip.x = view.x;
        clip.y = view.y;
        clip.width = view.image.width;
        clip.height = view.image.height;
        if (m_layer == Layer::Trail) clip.color = 0x90ffffff;
        // The index must be taken before `push_back`, and the width and height above before the
        // image is moved away.
        clip.image = static_cast<int>(m_sprite.sheet.images.size());
        m_sprite.sheet.images.push_back(std::move(view.image));
        return clip;
    }

    Layer m_layer;
    FigureSprite& m_sprite;
    const std::function<Doll(const Joints&)>& m_model;
    std::map<std::array<int, 3>, ActionClip> m_images;  // By action, pose and direction.
};

}  // namespace

FigureSprite MakeFigureSprite(Layer layer, const Colors& colors,
                              const std::function<Doll(const Joints&)>& model) {
    FigureSprite sprite;
    sprite.sheet.colors = colors;
    FigurePainter painter(layer, sprite, model);
    // The number of an action is its row times 8 plus the direction: walking in direction 2 is 1 *
    // 8 + 2 = 10. Every action gets exactly one delay.
    for (const ActionRow& row : kActions) {
        for (int direction = 0; direction < kDirections; ++direction) {
            auto& motions = sprite.actions.actions.emplace_back();
            for (int frame = 0; frame < static_cast<int>(row.poses.size()); ++frame)
                motions.push_back(painter.MakeMotion(row, frame, direction));
            sprite.actions.delays.push_back(row.delay);
        }
    }
    return sprite;
}

std::string MakeLayerOrder() {
    std::vector<std::vector<std::vector<LayerFrame>>> layers;
    // The layer with the higher priority is drawn first, so the body (1) lies below the head (0).
    for (const int priority : {1, 0}) {
        auto& actions = layers.emplace_back();
        // Repeats each row for all directions, so that actions and frames have the same numbers as
        // in `MakeFigureSprite`.
        for (const ActionRow& row : kActions)
            actions.insert(actions.end(), kDirections, std::vector(row.poses.size(), LayerFrame{priority}));
    }
    return WriteLayerOrder(layers);
}

// The clips in the ".act" file refer to images by their index in the ".spr" file, so the two
// always have to be written together.
void FigureSprite::AddTo(GameFiles& files, const std::string& name) const {
    files.Add("sprite\\" + name + ".spr", WriteSpriteSheet(sheet));
    files.Add("sprite\\" + name + ".act", WriteActions(actions));
}
