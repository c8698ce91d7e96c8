// What pets and monsters say, and how monsters move when they use a skill, from XML tables.
//
// The tables of the Korean edition are scrambled. `DescrambleText` makes them readable.
#pragma once

#include <string>
#include <string_view>

void LoadTalkTables();
// Gets the animation that a monster shows when it uses the skill. `action` is its number in the monster's
// sprite file, counted from 1, or -1 if the table doesn't contain the skill. If `loopType` is 0, the
// animation is played once, otherwise it is repeated.
void GetMonsterSkillInfo(const std::string& monsterName, int skillId, int& action, int& loopType);
std::string GetMonsterTalk(int classId, int event, int skillId, int actorId);
std::string GetPetTalk(int petJob, int hungerGrade, int event);
// Returns the line with the speaker's name before it, or an empty text if the name is unknown. `swapWords`
// replaces the words for addressing a man by those for a woman.
std::string FormatTalkLine(std::string_view text, int actorId, bool swapWords);
