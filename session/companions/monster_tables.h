// What pets and monsters say, and how monsters move when they use a skill, from XML tables.
//
// The tables of the Korean service hold their words with the letters exchanged (`DescrambleText`).
#pragma once

#include <string>
#include <string_view>

void LoadTalkTables();
// The action is -1 when the table has none for the skill.
void GetMonsterSkillInfo(const std::string& monsterName, int skillId, int& action, int& loopType);
std::string GetMonsterTalk(int classId, int event, int skillId, int actorId);
std::string GetPetTalk(int petJob, int hungerGrade, int event);
// As it is shown: behind the name of who says it, and in the words for women where asked.
std::string FormatTalkLine(std::string_view text, int actorId, bool swapWords);
