// What the client knows of pets: moods, words, pictures.
#pragma once

#include <string>

// What a pet feels or says something about, by the numbers of its tables.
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

int GetPetEmotion(int group, int grade, PetEvent event);  // -1: none
int MakePetTalkKey(int job, PetEvent event, int grade);
int GetPetHungerGrade(int hunger);
int GetPetIntimacyGrade(int intimacy);
std::string GetPetHungerText(int hunger);
std::string GetPetIntimacyText(int intimacy);
bool IsPetAccessory(int itemId);
std::string GetPetAccActName(int accessory);
std::string GetPetIllustName(int petId);
