// Sprite actions (".act"): which images of a sheet are drawn where, motion by motion.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/res.h"

enum SprImageKind : int;  // core/spr_res.h

// One image of the sheet in its place.
struct CSprClip {
    int x = 0;  // left and top edge from the actor's anchor, in image pixels before scaling
    int y = 0;
    int imageIndex = 0;       // in the sheet's images of `imageKind`; -1: no image
    std::uint32_t flags = 0;  // bit 0: mirrored left to right
    std::uint8_t red = 255, green = 255, blue = 255, alpha = 255;  // multiplied into the drawn colour
    float scaleX = 1;
    float scaleY = 1;
    int angle = 0;  // degrees, added to the actor's
    SprImageKind imageKind{};

    bool IsMirrored() const { return (flags & 1) != 0; }
};

extern const CSprClip g_emptySprClip;  // stands for a clip out of range: no image

// Two layers, such as body and head, are aligned by the difference of their first attach points when the
// attributes match.
struct CAttachPoint {
    int x = 0;
    int y = 0;
    int attribute = 0;
};

struct CMotion {
    static constexpr int kMaxClips = 1000;

    std::vector<CSprClip> clips;
    int clipCount = 0;  // as the file tells: may exceed what is kept
    int eventId = -1;   // for `CActRes::GetEventName`; -1: none
    std::vector<CAttachPoint> attachPoints;

    const CSprClip& GetClip(int index) const {
        return static_cast<std::size_t>(index) < clips.size() ? clips[index] : g_emptySprClip;
    }
};

struct CAction {
    std::vector<CMotion> motions;

    const CMotion& GetMotion(int index) const;
};

// Every accessor takes any index: one out of range gives an empty record.
class CActRes : public CRes {
public:
    CRes* Clone() const override { return new CActRes; }
    bool Load(const char* path) override;
    void Reset() override;

    int GetActionCount() const { return static_cast<int>(m_actions.size()); }
    const CAction& GetAction(int index) const;
    const CMotion& GetMotion(int action, int motion) const { return GetAction(action).GetMotion(motion); }
    int GetMotionCount(int action) const;  // at least 1
    // The name of a ".wav" file to play, or "atk" when the blow lands here. Empty for no event.
    const char* GetEventName(int index) const;
    float GetDelay(int action) const;  // ticks of 24 ms between motions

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
