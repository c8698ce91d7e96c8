// What the client knows of pets: moods, words, pictures.
#pragma once

#include <string>

int GetPetEmotion(int group, int grade, int event);  // -1: none
int MakePetTalkKey(int job, int event, int grade);
int GetPetHungerGrade(int hunger);
int GetPetIntimacyGrade(int intimacy);
std::string GetPetHungerText(int hunger);
std::string GetPetIntimacyText(int intimacy);
bool IsPetAccessory(int itemId);
std::string GetPetAccActName(int accessory);
std::string GetPetIllustName(int petId);
