// What the data files and tables contain about pets: emotions, texts and images.
#pragma once

#include <string>

// The events to which a pet reacts. The tables are indexed by these numbers.
enum PetEvent : int {
    kPetIsFed = 0,
    kPetSeesAttack = 1,
    kPetSeesLowHp = 2,
    kPetSeesDeath = 3,
    kPetIsIdle = 4,
    kPetTrick4 = 5,
    kPetSeesLevelUp = 6,
    kPetTrick1 = 7,
    kPetTrick2 = 8,
    kPetTrick3 = 9,
};

int GetPetEmotion(int group, int grade, PetEvent event);  // Returns -1 if the pet shows no emotion.
int MakePetTalkKey(int job, PetEvent event, int grade);
int GetPetHungerGrade(int hunger);
int GetPetIntimacyGrade(int intimacy);
std::string GetPetHungerText(int hunger);
std::string GetPetIntimacyText(int intimacy);
bool IsPetAccessory(int itemId);
std::string GetPetAccActName(int accessory);
std::string GetPetIllustName(int petId);
