/*
 * Gives OpenAL sources a reverb through one effect slot, one effect and one low-pass filter, which
 * all sources share. `Set` creates these three objects when it first succeeds and loads a preset
 * into the slot. `Connect` then routes a source to the slot, and does nothing before that. A
 * nonzero `m_slot` stands for all three objects. The calls act on the current OpenAL context, so
 * it must still be current when the object is destroyed.
 */
#include "platform/reverb.h"

#define AL_ALEXT_PROTOTYPES
#include <alc.h>
#include <efx-presets.h>
#include <efx.h>

#include <iterator>

namespace platform {
namespace {

using Preset = EFXEAXREVERBPROPERTIES;

// `Set` uses the type as an index, so the order matters: 0 is generic, 8 is the cave and 25, the
// last, is psychotic.
const Preset kReverbPresets[] = {
    EFX_REVERB_PRESET_GENERIC,    EFX_REVERB_PRESET_PADDEDCELL,    EFX_REVERB_PRESET_ROOM,
    EFX_REVERB_PRESET_BATHROOM,   EFX_REVERB_PRESET_LIVINGROOM,    EFX_REVERB_PRESET_STONEROOM,
    EFX_REVERB_PRESET_AUDITORIUM, EFX_REVERB_PRESET_CONCERTHALL,   EFX_REVERB_PRESET_CAVE,
    EFX_REVERB_PRESET_ARENA,      EFX_REVERB_PRESET_HANGAR,        EFX_REVERB_PRESET_CARPETEDHALLWAY,
    EFX_REVERB_PRESET_HALLWAY,    EFX_REVERB_PRESET_STONECORRIDOR, EFX_REVERB_PRESET_ALLEY,
    EFX_REVERB_PRESET_FOREST,     EFX_REVERB_PRESET_CITY,          EFX_REVERB_PRESET_MOUNTAINS,
    EFX_REVERB_PRESET_QUARRY,     EFX_REVERB_PRESET_PLAIN,         EFX_REVERB_PRESET_PARKINGLOT,
    EFX_REVERB_PRESET_SEWERPIPE,  EFX_REVERB_PRESET_UNDERWATER,    EFX_REVERB_PRESET_DRUGGED,
    EFX_REVERB_PRESET_DIZZY,      EFX_REVERB_PRESET_PSYCHOTIC,
};

// Pairs each parameter of the effect with its field in a preset. Fields that aren't listed have no
// influence.
constexpr struct {
    ALenum name;
    float Preset::* value;
} kProperties[] = {
    {AL_REVERB_DENSITY, &Preset::flDensity},
    {AL_REVERB_DIFFUSION, &Preset::flDiffusion},
    {AL_REVERB_GAIN, &Preset::flGain},
    {AL_REVERB_GAINHF, &Preset::flGainHF},
    {AL_REVERB_DECAY_TIME, &Preset::flDecayTime},
    {AL_REVERB_DECAY_HFRATIO, &Preset::flDecayHFRatio},
    {AL_REVERB_REFLECTIONS_GAIN, &Preset::flReflectionsGain},
    {AL_REVERB_REFLECTIONS_DELAY, &Preset::flReflectionsDelay},
    {AL_REVERB_LATE_REVERB_GAIN, &Preset::flLateReverbGain},
    {AL_REVERB_LATE_REVERB_DELAY, &Preset::flLateReverbDelay},
};

}  // namespace

Reverb::~Reverb() {
    if (m_slot == 0) return;
    alDeleteAuxiliaryEffectSlots(1, &m_slot);
    alDeleteEffects(1, &m_effect);
    alDeleteFilters(1, &m_filter);
}

bool Reverb::Set(int type) {
    if (type < 0 || type >= static_cast<int>(std::size(kReverbPresets))) return false;
    if (m_slot == 0) {
        if (!alcIsExtensionPresent(alcGetContextsDevice(alcGetCurrentContext()), "ALC_EXT_EFX")) return false;
        alGenAuxiliaryEffectSlots(1, &m_slot);
        alGenEffects(1, &m_effect);
        alGenFilters(1, &m_filter);
        alEffecti(m_effect, AL_EFFECT_TYPE, AL_EFFECT_REVERB);
        alFilteri(m_filter, AL_FILTER_TYPE, AL_FILTER_LOWPASS);
    }
    for (const auto& property : kProperties)
        alEffectf(m_effect, property.name, kReverbPresets[type].*property.value);
    // The slot takes a copy of the effect's values, so the effect must be attached again after
    // each change.
    alAuxiliaryEffectSloti(m_slot, AL_EFFECTSLOT_EFFECT, static_cast<ALint>(m_effect));
    return true;
}

// A source copies the filter's values when it is connected, so one filter can serve sources with
// different shares. A share of 1 sends the full sound to the slot, and 0 sends none. The direct
// sound stays as it is.
void Reverb::Connect(ALuint source, float share) {
    if (m_slot == 0) return;
    alFilterf(m_filter, AL_LOWPASS_GAIN, share);
    alSource3i(source, AL_AUXILIARY_SEND_FILTER, static_cast<ALint>(m_slot), 0, static_cast<ALint>(m_filter));
}

}  // namespace platform
