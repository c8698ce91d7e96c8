/*
 * Implements the transformations for row vectors, where the rows of a matrix are the images of the
 * x, y and z axes and the last row is the translation. The Make functions build a matrix from
 * nothing, while `Translate`, `Scale` and the Rotate functions build one in a temporary and append
 * it through `Multiply` and `SetProduct`. Results are computed completely before they are stored,
 * so an argument may be the object itself.
 */
#include "core/vector.h"

namespace {

Vec3 Unit(Vec3 v) {
    v.Normalize();
    return v;
}

// Appends the matrix that `make` fills in. The order matters: a translation by 1 followed by a
// scale of 2 moves the origin to 2, the reverse order only to 1.
template <typename Maker>
void Multiply(Matrix& m, Maker&& make) {
    Matrix other;
    make(other);
    m.SetProduct(m, other);
}

}  // namespace

void Vec3::Transform(const Vec3& v, const Matrix& m) {
    *this = {v.x * m.m00 + v.y * m.m10 + v.z * m.m20 + m.tx, v.x * m.m01 + v.y * m.m11 + v.z * m.m21 + m.ty,
             v.x * m.m02 + v.y * m.m12 + v.z * m.m22 + m.tz};
}

// The half angle belongs to the quaternion form: half a turn about z gives about (0, 0, 1, 0).
Quaternion Quaternion::FromAxis(const Vec3& axis, float angle) {
    const float s = std::sin(angle * 0.5f);
    return {axis.x * s, axis.y * s, axis.z * s, std::cos(angle * 0.5f)};
}

// Blends two quaternions of length 1 with weights that keep the turning speed even. With `c` = 0,
// t = 0.5 and no spin, both weights are sin(45°) / sin(90°), about 0.707.
void Quaternion::Slerp(float t, const Quaternion& q1, const Quaternion& q2, int spin) {
    float c = q1.x * q2.x + q1.y * q2.y + q1.z * q2.z + q1.w * q2.w;
    const bool flipped = c < 0;
    // A quaternion and its negative are the same rotation. Flipping the sign takes the shorter way
    // between the two; `s2` gets the sign back below.
    if (flipped) c = -c;
    float s1 = 1 - t;
    float s2 = t;
    // For nearly equal rotations sin(angle) is close to 0 and the division would fail, so the
    // linear weights remain and `spin` has no effect.
    if (1 - c >= 0.000001f) {
        const float angle = std::acos(c);
        // An odd `spin` ends at the negative of `q2`, which is still the same rotation.
        const float phi = angle + static_cast<float>(spin) * kPi;
        s1 = std::sin(angle - t * phi) / std::sin(angle);
        s2 = std::sin(t * phi) / std::sin(angle);
    }
    if (flipped) s2 = -s2;
    *this = {q1.x * s1 + q2.x * s2, q1.y * s1 + q2.y * s2, q1.z * s1 + q2.z * s2, q1.w * s1 + q2.w * s2};
}

void Matrix::MakeTranslation(float x, float y, float z) {
    *this = {};
    tx = x, ty = y, tz = z;
}

// A positive angle turns the y axis towards z. `MakeRotateY` turns z towards x, and `MakeRotateZ`
// turns x towards y.
void Matrix::MakeRotateX(float angle) {
    *this = {};
    m11 = m22 = std::cos(angle);
    m12 = std::sin(angle);
    m21 = -m12;
}

void Matrix::MakeRotateY(float angle) {
    *this = {};
    m00 = m22 = std::cos(angle);
    m20 = std::sin(angle);
    m02 = -m20;
}

void Matrix::MakeRotateZ(float angle) {
    *this = {};
    m00 = m11 = std::cos(angle);
    m01 = std::sin(angle);
    m10 = -m01;
}

void Matrix::MakeScale(float sx, float sy, float sz) {
    *this = {};
    m00 = sx, m11 = sy, m22 = sz;
}

// Expects a quaternion of length 1; otherwise the result is no pure rotation. The signs agree with
// the MakeRotate functions: a rotation about z gives m01 = 2 * z * w = sin(angle).
void Matrix::FromQuaternion(const Quaternion& q) {
    // These are doubled components, not squares.
    const float x2 = 2 * q.x, y2 = 2 * q.y, z2 = 2 * q.z;
    *this = {1 - (z2 * q.z + y2 * q.y),
             x2 * q.y + z2 * q.w,
             x2 * q.z - y2 * q.w,
             x2 * q.y - z2 * q.w,
             1 - (z2 * q.z + x2 * q.x),
             y2 * q.z + x2 * q.w,
             x2 * q.z + y2 * q.w,
             y2 * q.z - x2 * q.w,
             1 - (y2 * q.y + x2 * q.x),
             0,
             0,
             0};
}

void Matrix::MakeAxisRotation(const Vec3& axis, float angle) {
    FromQuaternion(Quaternion::FromAxis(axis, angle));
}

// Builds a view matrix that moves `eye` to the origin and the direction to `at` onto positive z.
// From (0, 0, -5) towards the origin with y up, the axes stay as they are and tz becomes 5. `eye`
// and `at` must differ, and `up` must not be parallel to the view, or a vector of length 0 is
// normalized.
void Matrix::MakeLookAt(const Vec3& eye, const Vec3& at, const Vec3& up) {
    const Vec3 z = Unit(at - eye);
    Vec3 x, y;
    x.Cross(up, z);
    x.Normalize();
    y.Cross(z, x);
    y.Normalize();
    *this = {x.x, y.x, z.x, x.y, y.y, z.y, x.z, y.z, z.z, -x.Dot(eye), -y.Dot(eye), -z.Dot(eye)};
}

void Matrix::SetProduct(const Matrix& a, const Matrix& b) {
    const auto row = [&b](float x, float y, float z) {
        return Vec3{x * b.m00 + y * b.m10 + z * b.m20, x * b.m01 + y * b.m11 + z * b.m21,
                    x * b.m02 + y * b.m12 + z * b.m22};
    };
    const Vec3 r0 = row(a.m00, a.m01, a.m02);
    const Vec3 r1 = row(a.m10, a.m11, a.m12);
    const Vec3 r2 = row(a.m20, a.m21, a.m22);
    // The translation of `a` is a point, so it is turned by `b` and then moved by it; the other
    // rows are directions and are only turned.
    const Vec3 t = row(a.tx, a.ty, a.tz) + Vec3{b.tx, b.ty, b.tz};
    *this = {r0.x, r0.y, r0.z, r1.x, r1.y, r1.z, r2.x, r2.y, r2.z, t.x, t.y, t.z};
}

// Divides the cofactors by the determinant. For a scale of 2 with tx = 6, the determinant is 8,
// m00 becomes 4 / 8 = 0.5 and tx becomes -3, so the point 1, which `m` maps to 8, returns to 1.
void Matrix::SetInverse(const Matrix& m) {
    const float determinant = m.m00 * (m.m11 * m.m22 - m.m21 * m.m12) -
                              m.m01 * (m.m10 * m.m22 - m.m12 * m.m20) +
                              m.m02 * (m.m10 * m.m21 - m.m11 * m.m20);
    const float k = 1.0f / determinant;
    Matrix r;
    r.m00 = (m.m11 * m.m22 - m.m12 * m.m21) * k;
    r.m01 = (m.m02 * m.m21 - m.m01 * m.m22) * k;
    r.m02 = (m.m01 * m.m12 - m.m02 * m.m11) * k;
    r.m10 = (m.m12 * m.m20 - m.m10 * m.m22) * k;
    r.m11 = (m.m00 * m.m22 - m.m02 * m.m20) * k;
    r.m12 = (m.m02 * m.m10 - m.m00 * m.m12) * k;
    r.m20 = (m.m10 * m.m21 - m.m11 * m.m20) * k;
    r.m21 = (m.m01 * m.m20 - m.m00 * m.m21) * k;
    r.m22 = (m.m00 * m.m11 - m.m01 * m.m10) * k;
    // Needs the finished 3x3 part of `r`, because the old translation is undone after the inverse
    // rotation and scale.
    r.tx = -(m.tx * r.m00 + m.ty * r.m10 + m.tz * r.m20);
    r.ty = -(m.tx * r.m01 + m.ty * r.m11 + m.tz * r.m21);
    r.tz = -(m.tx * r.m02 + m.ty * r.m12 + m.tz * r.m22);
    *this = r;
}

void Matrix::Translate(const Vec3& v) {
    Multiply(*this, [&](Matrix& m) { m.MakeTranslation(v.x, v.y, v.z); });
}
void Matrix::RotateX(float angle) {
    Multiply(*this, [=](Matrix& m) { m.MakeRotateX(angle); });
}
void Matrix::RotateY(float angle) {
    Multiply(*this, [=](Matrix& m) { m.MakeRotateY(angle); });
}
void Matrix::RotateZ(float angle) {
    Multiply(*this, [=](Matrix& m) { m.MakeRotateZ(angle); });
}
void Matrix::Scale(float sx, float sy, float sz) {
    Multiply(*this, [=](Matrix& m) { m.MakeScale(sx, sy, sz); });
}

bool Matrix::IsIdentity() const {
    const Matrix one;
    // The tolerance absorbs rounding errors, such as those left by a rotation and its reverse. A
    // NaN fails the comparison, so such a matrix is not the identity.
    const auto near = [](float a, float b) { return std::fabs(a - b) <= 0.00001f; };
    return near(m00, one.m00) && near(m01, one.m01) && near(m02, one.m02) && near(m10, one.m10) &&
           near(m11, one.m11) && near(m12, one.m12) && near(m20, one.m20) && near(m21, one.m21) &&
           near(m22, one.m22) && near(tx, one.tx) && near(ty, one.ty) && near(tz, one.tz);
}
