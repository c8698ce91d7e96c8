// What sounds when a weapon strikes, and when somebody is hit.
#pragma once

#include <string>

void InitHitSounds();
std::string GetHitSoundByElement(int element);
std::string GetWeaponHitSound(int weaponClass);
std::string GetJobHitSound(int job);
