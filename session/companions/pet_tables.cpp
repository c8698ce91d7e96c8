/*
 * Converts a pet's numbers into grades, texts, emotion numbers and talk keys, and asks Lua
 * functions for file names and accessory checks. Hunger and intimacy share one table of grade
 * limits, which GetGrade scales by a unit. Each Lua query starts from a default value that stands
 * unless the script call writes another.
 */
#include "session/companions/pet_tables.h"

#include <algorithm>

#include "core/lua_state.h"
#include "session/session.h"
#include "session/tables/pet_tables.h"

namespace {

// Hunger and intimacy are divided into five grades. These are the highest values of the grades of hunger.
// Those of the intimacy are ten times as high.
constexpr int kGradeEnds[] = {10, 25, 75, 90, 100};

// Returns the first grade whose upper limit isn't exceeded, or -1 for negative values and those
// above the last limit. With unit 1, 25 is grade 1 and 26 is grade 2; with unit 10, the same step
// lies between 250 and 251.
int GetGrade(int value, int unit) {
    for (int grade = 0; value >= 0 && grade < std::ssize(kGradeEnds); ++grade) {
        if (value <= kGradeEnds[grade] * unit) return grade;
    }
    return -1;
}

}  // namespace

int GetPetEmotion(int group, int grade, PetEvent event) {
    // The table has no entries for events above 6, so the tricks 1 to 3 (7 to 9) end here with -1.
    if (group < 0 || group > 4 || grade < 0 || grade > 4 || event < 0 || event > 6) return -1;
    const int emotion = kPetEmotions[group][grade][event];
    // An entry of 3 becomes 32, while -1 has to pass unchanged because callers take it as "no
    // emotion".
    return emotion == -1 ? -1 : emotion * 10 + 2;
}

// Packs the values into decimal places: job 1002, event 3, grade 2 and sex 1 give 1002321. Event
// and grade must stay below 10, or they run into the next place.
int MakePetTalkKey(int job, PetEvent event, int grade) {
    // Recordings may contain any job. The unsigned sum may wrap around.
    const std::uint32_t jobPart = std::uint32_t{1000} * job;
    return static_cast<int>(g_session.GetPlayerSex() + grade * 10 + event * 100 + jobPart);
}

int GetPetHungerGrade(int hunger) { return std::max(GetGrade(hunger, 1), 0); }

// The division drops the remainder, so 109 becomes 10 and still counts as grade 0.
int GetPetIntimacyGrade(int intimacy) { return GetPetHungerGrade(intimacy / 10); }

std::string GetPetHungerText(int hunger) {
    constexpr const char* kTexts[] = {"배고픔", "출출함", "보통", "배부름", "아주 배부름"};
    const int grade = GetGrade(hunger, 1);
    return grade < 0 ? "몰라요." : kTexts[grade];
}

std::string GetPetIntimacyText(int intimacy) {
    constexpr const char* kTexts[] = {"서먹서먹함", "어색함", "보통", "친함", "절친함"};
    const int grade = GetGrade(intimacy, 10);
    return grade < 0 ? "저는 모릅니다아아아." : kTexts[grade];
}

bool IsPetAccessory(int itemId) {
    bool isAccessory = false;
    g_session.m_lua->CallLuaFunc("IsPetAccessory", "d>b", itemId, &isAccessory);
    return isAccessory;
}

std::string GetPetAccActName(int accessory) {
    std::string name = "몬스터\\chocho_방독면.act";
    g_session.m_lua->CallLuaFunc("GetPetAccActName", "d>s", accessory, &name);
    return name;
}

std::string GetPetIllustName(int petId) {
    std::string name = "유저인터페이스\\illust\\펫_포링.bmp";
    g_session.m_lua->CallLuaFunc("GetPetIllustName", "d>s", petId, &name);
    return name;
}
