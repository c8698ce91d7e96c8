/*
 * Keeps keys for position, rotation and scale, and makes a matrix from them for a given time. Keys
 * are appended by `AddKey` or read from a file, and must be in ascending order of time, because
 * the search stops at the first later key. Position and rotation are interpolated between the two
 * keys around the time. A track without keys gives the default matrix.
 */
#include "core/key_tracks.h"

#include "core/byte_reader.h"

namespace {

// The time takes 4 bytes. The other 16 are a position and 4 skipped bytes, or a quaternion.
constexpr std::size_t kFileKeySize = 20;

// Returns the index of the first key after `time`, or 0 if there is none. `share` becomes the position of
// `time` between the previous key (0) and the returned one (1). It is negative if `time` is before the first
// key.
template <typename Key>
std::size_t FindKeyAfter(const std::vector<Key>& keys, std::int32_t time, float& share) {
    // Starts at 1, so that a previous key exists and 0 can mean "none". With keys at 0, 100 and
    // 200, time 150 returns 2 with a share of 0.5, and time 200 returns 0.
    for (std::size_t i = 1; i < keys.size(); ++i) {
        if (keys[i].time <= time) continue;
        // In 64 bits, because the difference of two 32-bit times can overflow.
        const auto before = static_cast<std::int64_t>(keys[i - 1].time);
        const std::int64_t span = keys[i].time - before;
        // The span can be 0 only if the first two keys have the same time and `time` is before it.
        share = span == 0 ? 0.0f : static_cast<float>(time - before) / static_cast<float>(span);
        return i;
    }
    return 0;
}

template <typename Key, typename ReadValue>
bool ReadKeys(ByteReader& in, std::vector<Key>& keys, ReadValue&& readValue) {
    const std::int32_t count = in.I32();
    if (count <= 0) return in.Ok();
    // Checked before memory is reserved, so a wrong count can't request more than the file could
    // fill.
    if (!in.HasBytesFor(count, kFileKeySize)) return false;
    keys.reserve(keys.size() + count);
    for (std::int32_t i = 0; i < count; ++i) {
        Key key;
        key.time = in.I32();
        readValue(key);
        keys.push_back(key);
    }
    return true;
}

}  // namespace

void PosKeyTrack::AddKey(std::int32_t time, float x, float y, float z) {
    m_keys.push_back({time, {x, y, z}});
}

bool PosKeyTrack::Read(ByteReader& in) {
    return ReadKeys(in, m_keys, [&in](PosKey& key) {
        key.position = in.Get<Vec3>();
        in.Skip(4);
    });
}

void PosKeyTrack::GetMatrix(std::int32_t time, Matrix& out) const {
    if (m_keys.empty()) {
        out = {};
        return;
    }
    Vec3 at = m_keys[0].position;
    if (m_keys.size() > 1) {
        float f = 0;
        const std::size_t i = FindKeyAfter(m_keys, time, f);
        if (i == 0) return;
        // Before the first key the motion is extended backwards: with keys at 100 and 200, time 50
        // gives `f` = -0.5 and so 1.5 times the first position minus half the second.
        at = m_keys[i - 1].position * (1 - f) + m_keys[i].position * f;
    }
    out.MakeTranslation(at.x, at.y, at.z);
}

void RotKeyTrack::AddKey(std::int32_t time, float ax, float ay, float az, float angle) {
    // Converted once here, so that `GetMatrix` can interpolate the quaternions directly.
    m_keys.push_back({time, Quaternion::FromAxis({ax, ay, az}, angle)});
}

bool RotKeyTrack::Read(ByteReader& in) {
    return ReadKeys(in, m_keys, [&in](RotKey& key) { key.rotation = in.Get<Quaternion>(); });
}

void RotKeyTrack::GetMatrix(std::int32_t time, Matrix& out) const {
    if (m_keys.empty()) {
        out = {};
        return;
    }
    Quaternion at = m_keys[0].rotation;
    if (m_keys.size() > 1) {
        float f = 0;
        const std::size_t i = FindKeyAfter(m_keys, time, f);
        if (i == 0) return;
        const Quaternion& from = m_keys[i - 1].rotation;
        const Quaternion& to = m_keys[i].rotation;
        if (from.w == 1.0f && to.w == 1.0f) {  // No rotation, whatever the axis.
            out = {};
            return;
        }
        at.Slerp(f, from, to);
    }
    out.FromQuaternion(at);
}

void ScaleKeyTrack::AddKey(std::int32_t time, float sx, float sy, float sz, float ax, float ay, float az,
                           float angle) {
    m_keys.push_back({time, {sx, sy, sz}, Quaternion::FromAxis({ax, ay, az}, angle)});
}

void ScaleKeyTrack::GetMatrix(std::int32_t, Matrix& out) const {
    if (m_keys.empty()) out = {};
    if (m_keys.size() == 1) out.MakeScale(m_keys[0].scale.x, m_keys[0].scale.y, m_keys[0].scale.z);
}
