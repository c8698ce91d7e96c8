/*
 * Loads the animations of the 3D models on demand and keeps them by type and motion.
 * `GetAnimation` returns the stored one or derives a path and lets `LoadFile` fill the slot.
 */
#include <array>

#include "core/error_msg.h"
#include "core/file.h"
#include "core/granny_model_res.h"

CGrannyAnimStore g_grannyAnimStore;
const char* (*g_getClassFileName)(int classId) = nullptr;

namespace {

constexpr int kNeverLoadedType = 1;
// Indexed by type. Types 3 to 6 share one class.
constexpr std::array<int, CGrannyAnimStore::kTypes> kClassIds = {1288, 722,  1324, 1000, 1000,
                                                                 1000, 1000, 1286, 1285, 1287};
// Indexed by motion, so the order must match the motion numbers. Type 7 with motion 2 gives
// "7_attack.gr2".
constexpr std::array<const char*, kGrannyMotions> kMotionNames = {"stand", "move", "attack", "dead",
                                                                  "damage"};

// Returns the path of the file that contains an animation. The animation for standing is in the model's own
// file. Every other animation has a file of its own.
std::string AnimationPath(int type, int motion) {
    if (motion != kGrannyStand) {
        return "model\\3dmob_bone\\" + std::to_string(type) + "_" + kMotionNames[motion] + ".gr2";
    }
    const std::string name = g_getClassFileName != nullptr ? g_getClassFileName(kClassIds[type]) : "";
    // An empty name stays an empty path, which tells `GetAnimation` that there is nothing to load.
    return name.empty() ? name : "model\\3dmob\\" + name;
}

bool IsValidMotion(int type, int motion) {
    return type >= 0 && type < CGrannyAnimStore::kTypes && motion >= 0 && motion < kGrannyMotions;
}

}  // namespace

std::shared_ptr<const GrannyAnimation> CGrannyAnimStore::GetAnimation(int type, int motion) {
    if (!IsValidMotion(type, motion)) return nullptr;
    // A reference to the slot, so that the last line returns what `LoadFile` has just stored
    // there. If loading fails, the slot stays null and the next call tries again.
    auto& animation = m_animations[type][motion];
    if (animation != nullptr || type == kNeverLoadedType) return animation;
    const std::string path = AnimationPath(type, motion);
    if (!path.empty() && FileExists(path.c_str())) LoadFile(path.c_str(), type, motion);
    return animation;
}

bool CGrannyAnimStore::LoadFile(const char* path, int type, int motion) {
    if (!IsValidMotion(type, motion)) return false;
    CFile source;
    if (!source.Open(path)) return false;
    GrannyFile file;
    const GrannyReadResult result = ReadGrannyFile(source.Bytes(), file);
    // Only damaged files are reported. A file of another format fails silently.
    if (result == GrannyReadResult::kDamaged) ErrorMsg("Unable to access file data .gr2");
    if (result != GrannyReadResult::kOk) return false;
    // A file without animations counts as loaded, but leaves the slot as it was.
    if (file.animations.empty()) return true;
    if (file.animations.size() > 1) {
        ErrorMsg("This sample only supports single-animation files");
        return false;
    }
    // Replaces an animation that was loaded before. Callers that still hold the old one keep it
    // alive through their shared pointer.
    m_animations[type][motion] = std::make_shared<GrannyAnimation>(std::move(file.animations[0]));
    return true;
}
