// Vectors, affine matrices and rotations of the 3D world. Points are row vectors: p' = p * R + t.
#pragma once

#include <cmath>

// Don't make it more exact: stored angles were calculated with this value.
inline constexpr float kPi = 3.141592f;

struct Matrix;

struct Vec3 {
    float x = 0, y = 0, z = 0;

    Vec3& operator+=(const Vec3& v) { return x += v.x, y += v.y, z += v.z, *this; }
    friend Vec3 operator+(const Vec3& a, const Vec3& b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend Vec3 operator-(const Vec3& a, const Vec3& b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend Vec3 operator*(const Vec3& v, float f) { return {v.x * f, v.y * f, v.z * f}; }
    friend bool operator==(const Vec3&, const Vec3&) = default;

    float Dot(const Vec3& v) const { return x * v.x + y * v.y + z * v.z; }
    float Length() const { return std::sqrt(Dot(*this)); }

    void Cross(const Vec3& a, const Vec3& b) {  // this = a x b
        *this = {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
    }
    void Normalize() { *this = *this * (1.0f / Length()); }  // The length must not be 0.
    void Transform(const Vec3& v, const Matrix& m);          // this = v * m
};

struct Quaternion {
    float x = 0, y = 0, z = 0, w = 1;

    // Returns the rotation by an angle (in radians) about an axis of length 1.
    static Quaternion FromAxis(const Vec3& axis, float angle);
    // Interpolates from `q1` (t = 0) to `q2` (t = 1), with `spin` extra half turns.
    void Slerp(float t, const Quaternion& q1, const Quaternion& q2, int spin = 0);
};

// A new matrix is the identity. Model files contain the twelve numbers in this order.
struct Matrix {
    float m00 = 1, m01 = 0, m02 = 0;
    float m10 = 0, m11 = 1, m12 = 0;
    float m20 = 0, m21 = 0, m22 = 1;
    float tx = 0, ty = 0, tz = 0;

    // These functions overwrite the whole matrix. Angles are in radians.
    void MakeTranslation(float x, float y, float z);
    void MakeRotateX(float angle);
    void MakeRotateY(float angle);
    void MakeRotateZ(float angle);
    void MakeScale(float sx, float sy, float sz);
    void FromQuaternion(const Quaternion& q);
    void MakeAxisRotation(const Vec3& axis, float angle);
    void MakeLookAt(const Vec3& eye, const Vec3& at, const Vec3& up);
    // Applies `a` first, then `b`. Either may be this matrix.
    void SetProduct(const Matrix& a, const Matrix& b);
    void SetInverse(const Matrix& m);  // `m` must not be singular.

    // These functions add a transformation, which is applied after those that the matrix already contains.
    void Translate(const Vec3& v);
    void RotateX(float angle);
    void RotateY(float angle);
    void RotateZ(float angle);
    void Scale(float sx, float sy, float sz);

    bool IsIdentity() const;
};
