// A jointed 3D model with the animation that plays on it.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "core/granny_model_res.h"
#include "render/renderer.h"

class CTexture;

// How a model is lit and placed for one frame.
struct GrannyLook {
    Matrix model;          // to the world
    Vec3 light{0, -1, 0};  // towards the light
    int shade = 127;       // grey of what is turned away from it; 0 to 255
    int alpha = 255;
    // Replaces the texture of one mesh.
    int ownMesh = -1;
    CTexture* ownTexture = nullptr;
};

class GrannyFigure {
public:
    // A missing file draws nothing.
    explicit GrannyFigure(const std::string& file);

    C3dGrannyModelRes* GetModel() const { return m_model; }
    void Play(int motion, int loopCount, float speed = 1);  // 0 loops: for ever
    bool HasEnded() const;                                  // what played so many times, or never began
    void Advance();                                         // to now
    void Render(const Matrix& view, const GrannyLook& look);
    // A vertex as it was drawn last; false when there is none.
    bool FindVertexPosition(int mesh, int vertex, const Matrix& model, Vec3& point) const;

private:
    ResRef<C3dGrannyModelRes> m_model;
    std::unique_ptr<GrannyModelInstance> m_instance;
    GrannyControlRef m_control;
    float m_speed = 1;
    float m_time = 0;  // seconds
    std::uint32_t m_lastTime;
};
