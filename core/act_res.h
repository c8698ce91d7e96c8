// Sprite actions (".act"). An action is an animation, such as walking in one direction. Its frames are called
// motions, and each motion draws one or more images of a sprite sheet.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/res.h"

enum SprImageKind : int;  // Defined in core/spr_res.h.

// An image of the sprite sheet, and how it is drawn. (Elsewhere, a clip is the animation of an effect, see
// `core/effect_res.h`.)
struct CSprClip {
    // The left and top edge of the image, in its own pixels before scaling. They are relative to the position
    // at which the sprite is drawn. For an actor, that is the point on the ground where the actor stands.
    int x = 0;
    int y = 0;
    int imageIndex = 0;       // Index among the sheet's images of `imageKind`; -1 for no image.
    std::uint32_t flags = 0;  // Bit 0: mirrored horizontally.
    std::uint8_t red = 255, green = 255, blue = 255, alpha = 255;  // The image is multiplied by this colour.
    float scaleX = 1;
    float scaleY = 1;
    int angle = 0;  // In degrees, added to the actor's angle.
    SprImageKind imageKind{};

    bool IsMirrored() const { return (flags & 1) != 0; }
};

extern const CSprClip g_emptySprClip;  // Returned for a clip that doesn't exist. It has no image.

// A point at which two layers of a character, such as body and head, are joined. The upper layer is moved so
// that its first attach point meets that of the lower layer. This is done only if both points have the same
// `attribute`.
struct CAttachPoint {
    int x = 0;
    int y = 0;
    int attribute = 0;
};

struct CMotion {
    static constexpr int kMaxClips = 1000;

    std::vector<CSprClip> clips;
    int clipCount = 0;  // The number of clips in the file. `clips` keeps at most `kMaxClips` of them.
    // The index of the motion's event, which `CActRes::GetEventName` turns into a name; -1 for none.
    int eventId = -1;
    std::vector<CAttachPoint> attachPoints;

    const CSprClip& GetClip(int index) const {
        return static_cast<std::size_t>(index) < clips.size() ? clips[index] : g_emptySprClip;
    }
};

struct CAction {
    std::vector<CMotion> motions;

    const CMotion& GetMotion(int index) const;
};

// All functions accept any index. If it is out of range, they return an empty record or a default value.
class CActRes : public CRes {
public:
    CRes* Clone() const override { return new CActRes; }
    bool Load(const char* path) override;
    void Reset() override;

    int GetActionCount() const { return static_cast<int>(m_actions.size()); }
    const CAction& GetAction(int index) const;
    const CMotion& GetMotion(int action, int motion) const { return GetAction(action).GetMotion(motion); }
    int GetMotionCount(int action) const;  // At least 1.
    // Returns the name of a ".wav" file to play, or "atk" if an attack hits at this moment. Empty if there is
    // no such event.
    const char* GetEventName(int index) const;
    // Returns how long each motion of the action is shown, in ticks of 24 ms.
    float GetDelay(int action) const;

private:
    struct File;
    void SetActionCount(int count);
    bool ReadActions(File& file);
    static bool ReadMotion(File& file, CMotion& motion);
    static void ReadClip(File& file, CSprClip& clip);
    bool ReadEventsAndDelays(File& file);

    std::vector<CAction> m_actions;
    std::vector<std::string> m_events;
    std::vector<float> m_delays;
};
