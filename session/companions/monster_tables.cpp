/*
 * Loads three XML tables into the session and answers lookups in them: a random spoken line for a
 * pet or a monster, and the animation numbers of a monster's skill. A lookup turns its arguments
 * into element names, with fallback words for numbers outside the word lists, and walks down from
 * the root with FindElement. LoadTalkTables has to run first, because the lookups read the
 * documents in g_session.m_tables. A path that leads nowhere gives a null element, which yields no
 * text or an action of -1.
 */
#include "session/companions/monster_tables.h"

#include <cstdlib>

#include "core/file.h"
#include "core/text_utils.h"
#include "render/texts/korean_service.h"
#include "render/texts/language.h"
#include "session/account_rights.h"
#include "session/higher_layers.h"
#include "session/session.h"
#include "session/session_tables.h"
#include "session/tables/pet_tables.h"

namespace {

// If the file can't be opened, the document isn't touched and keeps what it held before.
bool Load(CXMLDocument& document, const std::string& name) {
    CFile file;
    if (!file.Open(name.c_str())) return false;
    const char* begin = reinterpret_cast<const char*>(file.Bytes().data());
    document.Parse(begin, begin + file.Bytes().size());
    return true;
}

// Follows the names from the root of the document to an element. Returns null if one is missing.
const CXMLElement* FindElement(const CXMLDocument& document, std::initializer_list<std::string> names) {
    const CXMLElement* element = nullptr;
    for (const std::string& name : names) {
        // The plain name is converted to its stored spelling before the comparison. This uses the
        // same function that makes stored text readable, so it relies on a second application
        // undoing the first.
        const std::string stored = DescrambleText(name);
        element = element ? element->FindChild(stored) : document.FindChild(stored);
        if (!element) break;
    }
    return element;
}

// Returns a random text, from this element or one of the following elements with the same name.
std::string GetRandomText(const CXMLElement* element) {
    // Alternative lines are repeated elements with one name, so all of them are collected before
    // one is drawn. A null start leaves the list empty, and the test for that also keeps the
    // remainder from dividing by zero.
    std::vector<const CXMLElement*> all;
    for (; element; element = element->FindNextSibling(element->GetName())) all.push_back(element);
    if (all.empty()) return {};
    return all[std::rand() % all.size()]->GetText();
}

std::string ToLower(std::string text) {
    StringToLower(text);
    return text;
}

template <typename Words>
const char* GetWordOr(const Words& words, int index, const char* otherwise) {
    // The signed size matters: compared with an unsigned one, a negative index would turn into a
    // huge number.
    return index >= 0 && index < std::ssize(words) ? words[index] : otherwise;
}

const char* GetPetElementName(int petJob) {
    for (const PetTalkName& row : kPetTalkNames) {
        if (row.job == petJob) return row.element;
    }
    return "poring";
}

int ToInt(const CXMLElement& element) { return std::atoi(element.GetText().c_str()); }

}  // namespace

void LoadTalkTables() {
    // Only the pet table is parsed again from an empty range when its file can't be opened. The
    // results of the other two loads are ignored.
    if (!Load(g_session.m_tables.petTalkTable, GetLocalizedPath("PetTalkTable.xml")))
        g_session.m_tables.petTalkTable.Parse(nullptr, nullptr);
    Load(g_session.m_tables.monsterSkillTable, "MonsterSkillInfo.xml");
    Load(g_session.m_tables.monsterTalkTable, "MonsterTalkTable.xml");
}

// Has three outcomes. An unknown skill gives an action of -1 and leaves loopType as the caller set
// it, a complete entry gives both numbers, and an entry that lacks one of them gives 0 for both.
// Skill 28 is looked up as "_28" below the monster's name in lower case.
void GetMonsterSkillInfo(const std::string& monsterName, int skillId, int& action, int& loopType) {
    action = -1;
    const CXMLElement* skill =
        FindElement(g_session.m_tables.monsterSkillTable,
                    {"Monster_Action_Table", ToLower(monsterName), "_" + std::to_string(skillId)});
    if (!skill) return;
    const CXMLElement* actionElement = skill->FindChild(DescrambleText("action"));
    const CXMLElement* loopElement = skill->FindChild(DescrambleText("loopType"));
    if (actionElement && loopElement) {
        action = ToInt(*actionElement);
        loopType = ToInt(*loopElement);
        return;
    }
    action = loopType = 0;
    // Only accounts with the developer right see the messages about the incomplete entry; for
    // others the zeros are the only sign.
    if (!g_session.HasAccountRight(kDeveloperRight)) return;
    GetSessionWindows().ShowMessageBox(
        "에러발생. 클라이언트 담당자 에게 에러 사실을 통보 하세요. 위치 - CPlayer :: GetMonsterSkillInfo",
        SessionWindows::kBoxTitle);
    GetSessionWindows().ShowMessageBox("action 또는 loopType 이 존재하지 않음.", SessionWindows::kBoxTitle);
}

std::string GetPetTalk(int petJob, int hungerGrade, int event) {
    return DescrambleText(GetRandomText(FindElement(
        g_session.m_tables.petTalkTable,
        {"monster_talk_table", GetPetElementName(petJob), GetWordOr(kPetHungerWords, hungerGrade, "hungry"),
         GetWordOr(kPetEventWords, event, "normal")})));
}

std::string GetMonsterTalk(int classId, int event, int skillId, int actorId) {
    const char* word = GetWordOr(kMonsterEventWords, event, "");
    const CXMLElement* talk =
        FindElement(g_session.m_tables.monsterTalkTable,
                    {"enemy_monster_talk_table", ToLower(g_session.m_tables.classNames[classId]), word});
    // Lines for events 1 to 3 lie one level deeper, in a child named after the skill id. If that
    // child is missing, talk becomes null and the result is empty.
    const bool isAboutSkill = event >= 1 && event <= 3;
    if (talk && isAboutSkill) talk = talk->FindChild(std::to_string(skillId));
    const std::string text = GetRandomText(talk);
    return text.empty() ? text : FormatTalkLine(text, actorId, false);
}
