// A lit rectangle that flies through the world: arrows, cards, pillars, streaks. `m_width` and `m_height` are
// from its middle. It shows its pictures one after the other.
#pragma once

#include "effect/element.h"

extern const PrimType kLightPanel;
extern const PrimType kCrossedPanels;  // two at right angles, along its direction

// An upright light of crossed panels somewhere around the effect, `nearest` to `nearest` + `spread` - 1 units
// away. It moves up or down along its own direction.
enum PillarWay : int { kPillarRises = 90, kPillarSinks = -90 };
CEffectPrim& LaunchPillar(CVexEffect& fx, int ticks, int nearest, int spread, PillarWay way = kPillarRises);

enum PanelFlags : std::uint32_t {
    kPanelScrolls = 0x2,     // its picture runs through it
    kPanelFalls = 0x4,       // on the ground it stays for 25 ticks and tells its effect: `m_state` is 1 then
    kPanelUpperHalf = 0x8,   // only the plain one; so is the next
    kPanelStands = 0x80,     // on its lower edge; its alpha goes up and down, too
    kPanelAimsForIt = 0x10,  // the effect's target is where it is
    kPanelPulses = 0x20,     // grows and shrinks in turn, each for `m_flipEvery` ticks
    kPanelFacesCamera = 0x40,
    kPanelKeepsVelocity = 0x100,  // flies by `m_velocity` and `m_accelVec`, not along its direction
    kPanelTiltsBack = 0x200,      // as the camera looks down
    kPanelStopsAtTarget = 0x400,  // `m_arrived` is true then
    kPanelCyclesColors = 0x800,
};
