// The key frames that move, turn and scale a node of a model over time.
#pragma once

#include <cstdint>
#include <vector>

#include "core/vector.h"

class ByteReader;

struct PosKey {
    std::int32_t time = 0;
    Vec3 position;
};

struct RotKey {
    std::int32_t time = 0;
    Quaternion rotation;
};

struct ScaleKey {
    std::int32_t time = 0;
    Vec3 scale;
    Quaternion axis;
};

// `GetMatrix` writes the transform that the node has at a time. Before you call it, set `out` to the
// identity: a track with several keys leaves `out` unchanged if the last key isn't later than this time.

class PosKeyTrack {
public:
    void AddKey(std::int32_t time, float x, float y, float z);
    bool Read(ByteReader& in);  // Returns false if the file ends inside the track.
    void GetMatrix(std::int32_t time, Matrix& out) const;
    const std::vector<PosKey>& Keys() const { return m_keys; }

private:
    std::vector<PosKey> m_keys;
};

class RotKeyTrack {
public:
    // The axis has length 1, the angle is in radians.
    void AddKey(std::int32_t time, float ax, float ay, float az, float angle);
    bool Read(ByteReader& in);
    void GetMatrix(std::int32_t time, Matrix& out) const;
    const std::vector<RotKey>& Keys() const { return m_keys; }

private:
    std::vector<RotKey> m_keys;
};

// Scaling can't be animated: if there are several keys, `GetMatrix` leaves `out` unchanged.
class ScaleKeyTrack {
public:
    void AddKey(std::int32_t time, float sx, float sy, float sz, float ax, float ay, float az, float angle);
    void GetMatrix(std::int32_t time, Matrix& out) const;

private:
    std::vector<ScaleKey> m_keys;
};
