// The sounds of hits, by weapon, by element, and by the job of the actor that is hit.
#pragma once

#include <string>

void InitHitSounds();
std::string GetHitSoundByElement(int element);
std::string GetWeaponHitSound(int weaponClass);
std::string GetJobHitSound(int job);
