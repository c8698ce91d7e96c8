// A jointed 3D model with the animation that plays on it.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "core/granny_model_res.h"
#include "render/renderer.h"

class CTexture;

// How a model is placed and lit in one frame.
struct GrannyLook {
    Matrix model;          // From the model to the world.
    Vec3 light{0, -1, 0};  // The direction towards the light.
    int shade = 127;       // The grey value (0 to 255) of faces that are turned away from the light.
    int alpha = 255;
    // If `ownMesh` isn't -1, the mesh with this index is drawn with `ownTexture` instead of its usual
    // texture.
    int ownMesh = -1;
    CTexture* ownTexture = nullptr;
};

class GrannyFigure {
public:
    // Draws nothing if the file is missing.
    explicit GrannyFigure(const std::string& file);

    C3dGrannyModelRes* GetModel() const { return m_model; }
    // A `loopCount` of 0 repeats the animation endlessly.
    void Play(int motion, int loopCount, float speed = 1);
    bool HasEnded() const;  // Also true if no animation has begun.
    void Advance();         // Advances the animation to the current time.
    void Render(const Matrix& view, const GrannyLook& look);
    // Sets `point` to the position of a vertex in the world, in the pose that was drawn last. `model` is the
    // matrix from the model to the world. Returns false if there is no such vertex.
    bool FindVertexPosition(int mesh, int vertex, const Matrix& model, Vec3& point) const;

private:
    ResRef<C3dGrannyModelRes> m_model;
    std::unique_ptr<GrannyModelInstance> m_instance;
    GrannyControlRef m_control;
    float m_speed = 1;
    float m_time = 0;  // In seconds.
    std::uint32_t m_lastTime;
};
