// Reads sprite actions (".act"). Layout of the file (little-endian):
//   "AC", version u16, action count u16, 10 unused bytes
//   for each action: motion count i32, motions
//   from version 0x201: event count i32, event names of 40 bytes each
//   from version 0x202: for each action its delay f32
// A motion:
//   32 unused bytes, clip count i32, clips
//   from version 0x200: event i32
//   from version 0x203: attach point count i32, attach points of 16 bytes each
#include <algorithm>
#include <cmath>
#include <optional>

#include "core/act_res.h"
#include "core/byte_reader.h"
#include "core/error_msg.h"
#include "core/file.h"
#include "core/res_mgr.h"
#include "core/spr_res.h"

namespace {

constexpr std::uint16_t kMagic = 0x4341;
constexpr std::size_t kMinMotionSize = 36;
constexpr std::size_t kAttachPointSize = 16;
constexpr std::size_t kEventNameSize = 40;

std::size_t ClipSize(int version) {
    if (version < 0x200) return 16;
    if (version < 0x204) return 32;
    return version < 0x205 ? 36 : 44;
}

// Converts the scaled position of an image's centre into the unscaled position of its left or top edge.
int CenterToEdge(int center, int size, float scale) {
    const float edge = (static_cast<float>(center) - std::ceil(static_cast<float>(size) / 2) * scale) / scale;
    // With a scale of 0 or close to 0, the result doesn't fit into an `int`. In that case, the function
    // returns `center` unchanged.
    const bool isValid = std::fabs(edge) < 1e9f;
    return isValid ? static_cast<int>(edge) : center;
}

}  // namespace

struct CActRes::File {
    ByteReader in;
    int version;
    std::string sheetName;
    std::optional<ResRef<CSprRes>> sheet{};

    // Returns the sprite sheet with the images of the clips, or null. It is loaded only when a clip needs it,
    // and only once, so that a missing sheet is reported a single time.
    const CSprRes* Sheet() {
        if (!sheet) sheet = GetResMgr()->Acquire<CSprRes>(sheetName.c_str());
        return *sheet;
    }
};

bool CActRes::Load(const char* path) {
    CFile source;
    if (!source.Open(path)) return false;
    ByteReader in(source.Bytes());
    const std::uint16_t magic = in.U16();
    const std::uint16_t version = in.U16();
    if (magic != kMagic) {
        ErrorMsg("Illegal file format");
        ErrorMsg(path);
        return false;
    }
    if (version > 0x205) {
        ErrorMsg("Unsupported Version. Content may be corrupted");
        return false;
    }
    const std::string name = path;
    File file{in, version, name.substr(0, name.rfind('.')) + ".spr"};
    if (ReadActions(file) && ReadEventsAndDelays(file)) return true;
    Reset();
    return false;
}

bool CActRes::ReadActions(File& file) {
    ByteReader& in = file.in;
    const std::uint16_t actionCount = in.U16();
    in.Skip(10);
    if (!in.HasBytesFor(actionCount, 4)) return false;
    SetActionCount(actionCount);
    for (CAction& action : m_actions) {
        const std::int32_t motionCount = in.I32();
        if (motionCount < 0 || !in.HasBytesFor(motionCount, kMinMotionSize)) return false;
        action.motions.resize(motionCount);
        for (CMotion& motion : action.motions) {
            if (!ReadMotion(file, motion)) return false;
        }
    }
    return in.Ok();
}

bool CActRes::ReadMotion(File& file, CMotion& motion) {
    ByteReader& in = file.in;
    in.Skip(32);
    motion.clipCount = in.I32();
    const std::size_t clipSize = ClipSize(file.version);
    if (motion.clipCount < 0 || !in.HasBytesFor(motion.clipCount, clipSize)) return false;
    motion.clips.resize(std::min(motion.clipCount, CMotion::kMaxClips));
    for (CSprClip& clip : motion.clips) ReadClip(file, clip);
    in.Skip((motion.clipCount - motion.clips.size()) * clipSize);

    if (file.version >= 0x200) motion.eventId = in.I32();
    if (file.version == 0x200) motion.eventId = -1;  // This version has no event names yet.
    if (file.version < 0x203) return in.Ok();

    const std::int32_t points = in.I32();
    if (points < 0 || !in.HasBytesFor(points, kAttachPointSize)) return false;
    motion.attachPoints.resize(points);
    for (CAttachPoint& point : motion.attachPoints) {
        in.Skip(4);
        point.x = in.I32();
        point.y = in.I32();
        point.attribute = in.I32();
    }
    return in.Ok();
}

void CActRes::ReadClip(File& file, CSprClip& clip) {
    ByteReader& in = file.in;
    clip.x = in.I32();
    clip.y = in.I32();
    clip.imageIndex = in.I32();
    clip.flags = in.U32();
    if (file.version < 0x200) return;

    clip.red = in.U8();
    clip.green = in.U8();
    clip.blue = in.U8();
    clip.alpha = in.U8();
    clip.scaleX = in.F32();
    clip.scaleY = file.version >= 0x204 ? in.F32() : clip.scaleX;
    clip.angle = in.I32();
    clip.imageKind = SprImageKind{in.I32()};

    int width = 0;
    int height = 0;
    if (file.version >= 0x205) {
        width = in.I32();
        height = in.I32();
    }
    if (clip.imageIndex == -1) return;
    if (file.version < 0x205) {
        const CSprRes* sheet = file.Sheet();
        const SprImage* image = sheet ? sheet->GetImage(clip.imageKind, clip.imageIndex) : nullptr;
        if (image == nullptr) return;
        width = image->DrawnWidth();
        height = image->DrawnHeight();
    }
    clip.x = CenterToEdge(clip.x, width, clip.scaleX);
    clip.y = CenterToEdge(clip.y, height, clip.scaleY);
}

// The events and the delays may each be missing at the end of the file.
bool CActRes::ReadEventsAndDelays(File& file) {
    ByteReader& in = file.in;
    if (file.version >= 0x201 && !in.AtEnd()) {
        const std::int32_t count = in.I32();
        if (count < 0 || !in.HasBytesFor(count, kEventNameSize)) return false;
        m_events.resize(count);
        for (std::string& name : m_events) name = in.FixedText(kEventNameSize);
    }
    if (file.version >= 0x202 && !in.AtEnd()) {
        for (float& delay : m_delays) delay = in.F32();
    }
    return in.Ok();
}
