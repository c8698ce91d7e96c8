// The camera. It follows the player, turns, tilts and zooms smoothly towards its targets, shakes, and draws
// what it sees of the world.
#pragma once

#include <cstdint>

#include "core/ray.h"
#include "core/vector.h"
#include "world/space/cells.h"
#include "world/view/frustum.h"
#include "world/view/interpolated.h"

class CQuadTreeNode;
class CWorld;

// A coloured cell on the ground.
struct CellMarker {
    bool isShown = false;
    Cell cell;
    std::uint32_t color = 0;
};

// How far a shake throws the camera each tick.
struct ShakeAmounts {
    float at = 0;        // the point it looks at
    float distance = 0;  // from there
    float latitude = 0;
};

// From where it looks. Angles in degrees: see `world/space/directions.h`.
struct CameraPose {
    Vec3 at;  // the point it looks at
    float latitude = -45, longitude = 0;
    float distance = 300;
};
CameraPose Lerp(const CameraPose& from, const CameraPose& to, float way);
inline bool IsJump(const CameraPose& from, const CameraPose& to) { return IsJump(from.at, to.at); }

// The game mode makes one for each stay on a map. The newest one is the current one: see `GetView`.
class CView {
public:
    explicit CView(CWorld& world);
    ~CView();
    CView(const CView&) = delete;
    CView& operator=(const CView&) = delete;

    void ResetCamera();
    void OnProcess();  // one logic tick
    void Render();     // queues the world for this frame

    // The camera is where it should be at once: at map entry and after a jump on the same map.
    void JumpToTargets();

    // What the mouse and the map ask for; the camera eases there.
    void AddTargetLongitude(float degrees) { m_targetLongitude += degrees; }
    void AddTargetLatitude(float degrees) { m_targetLatitude += degrees; }
    void AddTargetDistance(float units) { m_targetDistance += units; }

    void StartShake(int milliseconds, const ShakeAmounts& amounts);
    void SetShakeParams(const ShakeAmounts& amounts) { m_shake = amounts; }

    Vec3 GetViewDir() const;  // of length 1
    Ray GetPickingRay(float screenX, float screenY) const;
    // The nearest cell of the map under a point of the screen; false when there is none.
    bool PickGroundCell(float screenX, float screenY, Cell& cell) const;

    // Angles in degrees: see `world/space/directions.h`.
    Vec3 m_at, m_targetAt;  // the point it looks at
    float m_latitude = -45, m_targetLatitude = -45;
    float m_longitude = 0, m_targetLongitude = 0;
    float m_distance = 300, m_targetDistance = 300;

    // As the last picture was seen, so that the mouse finds what it shows
    Vec3 m_eye;
    Matrix m_viewMatrix;     // world to camera
    Matrix m_invViewMatrix;  // its rows are the camera's axes

    CellMarker m_cursorCell;  // the cell under the cursor, while the player wants to see it

private:
    void MoveToTargets();
    void ProcessShake();
    CameraPose GetPose() const { return {m_at, m_latitude, m_longitude, m_distance}; }
    void LookFrom(const CameraPose& place);
    void RenderNode(const CQuadTreeNode& node, InView parent);
    void RenderMarkers();

    CWorld& m_world;
    ViewFrustum m_frustum;
    Interpolated<CameraPose> m_drawnPlace;
    int m_steps = 0;  // since the last frame: models move on by so many

    bool m_isShaking = false;
    std::uint32_t m_shakeStartTime = 0;
    std::uint32_t m_shakeDuration = 0;  // milliseconds
    ShakeAmounts m_shake;
    ShakeAmounts m_shakeSigns{1, 1, 1};  // each throw goes the other way
    bool m_isFrameDrawn = false;         // since the last throw
};

CView* GetView();  // null outside the game

// The direction in which a sprite of that facing is drawn, as the current camera sees it: see `GetSpriteDir`.
int Get8DirRound(float facing, bool nearest);
int GetCameraAngle(float facing);  // the same in whole degrees, 0 to 359
