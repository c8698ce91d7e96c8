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

// How much each movement of a shake changes these values of the camera.
struct ShakeAmounts {
    float at = 0;        // The point at which the camera looks.
    float distance = 0;  // The distance from this point.
    float latitude = 0;
};

// The position and direction of the camera. Angles are in degrees, see `world/space/directions.h`.
struct CameraPose {
    Vec3 at;  // The point at which the camera looks.
    float latitude = -45, longitude = 0;
    float distance = 300;
};
CameraPose Lerp(const CameraPose& from, const CameraPose& to, float way);
inline bool IsJump(const CameraPose& from, const CameraPose& to) { return IsJump(from.at, to.at); }

// The game mode creates a view for each map. `GetView` returns the newest one.
class CView {
public:
    explicit CView(CWorld& world);
    ~CView();
    CView(const CView&) = delete;
    CView& operator=(const CView&) = delete;

    void ResetCamera();
    void OnProcess();  // Call this once per tick.
    void Render();     // Queues the world for the current frame.

    // Moves the camera to its targets at once. Call this at map entry, and after a jump on the same map.
    void JumpToTargets();

    // These change where the camera has to go. It moves there smoothly.
    void AddTargetLongitude(float degrees) { m_targetLongitude += degrees; }
    void AddTargetLatitude(float degrees) { m_targetLatitude += degrees; }
    void AddTargetDistance(float units) { m_targetDistance += units; }

    void StartShake(int milliseconds, const ShakeAmounts& amounts);
    void SetShakeParams(const ShakeAmounts& amounts) { m_shake = amounts; }

    Vec3 GetViewDir() const;  // The result has the length 1.
    Ray GetPickingRay(float screenX, float screenY) const;
    // Gets the nearest cell of the map under a point of the screen. Returns false if there is none.
    bool PickGroundCell(float screenX, float screenY, Cell& cell) const;

    Vec3 m_at, m_targetAt;  // The point at which the camera looks.
    // The latitude and the longitude are in degrees, see `world/space/directions.h`.
    float m_latitude = -45, m_targetLatitude = -45;
    float m_longitude = 0, m_targetLongitude = 0;
    float m_distance = 300, m_targetDistance = 300;

    // The position and the matrices of the camera in the last frame. Clicks are evaluated with these, because
    // the player clicks what that frame shows.
    Vec3 m_eye;
    Matrix m_viewMatrix;     // From the world to the camera.
    Matrix m_invViewMatrix;  // The rows are the axes of the camera.

    // Marks the cell under the cursor.
    CellMarker m_cursorCell;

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
    // The number of ticks since the last frame. The animations of models advance by it.
    int m_steps = 0;

    bool m_isShaking = false;
    std::uint32_t m_shakeStartTime = 0;
    std::uint32_t m_shakeDuration = 0;  // In milliseconds.
    ShakeAmounts m_shake;
    // Each movement of a shake goes in the opposite direction of the last one.
    ShakeAmounts m_shakeSigns{1, 1, 1};
    // Whether a frame was drawn since the last movement of the shake.
    bool m_isFrameDrawn = false;
};

CView* GetView();  // Returns null outside the game.

// Returns the direction, from 0 to 7, in which the current camera sees a sprite with this facing. See
// `GetSpriteDir`.
int Get8DirRound(float facing, bool nearest);
// Returns the direction in which the current camera sees this facing, in whole degrees from 0 to 359.
int GetCameraAngle(float facing);
