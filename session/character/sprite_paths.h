// The names of the files with which characters, monsters and NPCs are drawn.
#pragma once

#include <string>

std::string GetBodyActName(int job, int sex);
std::string GetBodySprName(int job, int sex);
std::string GetPriestDyeSprName(int sex);
// If `head` isn't a known hair style, these two change it to 13, the default style.
std::string GetHeadActName(int& head, int sex);
std::string GetHeadSprName(int& head, int sex);
std::string GetImfName(int job, int sex);
// These return an empty name if the item isn't drawn.
std::string GetAccessoryActName(int head, int sex, int accessory);
std::string GetAccessorySprName(int head, int sex, int accessory);
std::string GetShieldActName(int job, int sex, int shield);
std::string GetShieldSprName(int job, int sex, int shield);
std::string GetRobeActName(int job, int sex, int robe, bool riding);
std::string GetRobeSprName(int job, int sex, int robe, bool riding);
std::string GetHeadPaletteName(int head, int paletteBase, int sex, int palette);
std::string GetBodyPaletteName(int job, int sex, int palette);
std::string GetMonsterActName(int job);  // Returns an empty name if there is no such file.
std::string GetMonsterSprName(int job);
