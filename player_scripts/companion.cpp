// The functions that the AI scripts of companions can call. They tell a script about the world, and collect
// the actions that it wants the game to carry out.
#include <algorithm>
#include <cstdint>
#include <ctime>
#include <lua.hpp>

#include "gamemode/companions/companion_letters.h"
#include "player_scripts/guests.h"

namespace {

constexpr int kUnknown = -1;

// The values that scripts can request with `GetV`.
enum Value : int {
    kOwner = 0,
    kPosition = 1,
    kGiven = 2,
    kMotion = 3,
    kAttackRange = 4,
    kTarget = 5,
    kSkillRange = 6,
    kHomunculusKind = 7,
    kHp = 8,
    kSp = 9,
    kMaxHp = 10,
    kMaxSp = 11,
    kMercenaryKind = 12,
};

CompanionSight g_sight;
std::vector<CompanionAct> g_acts;  // The actions of this script run.
std::clock_t g_start = 0;          // When this script run began.

// ---- Arguments (the first one is number 1) and results

int Int(lua_State* state, int argument) {
    constexpr double kLimit = 9e18;  // Ids that are too large for an int wrap around.
    const double value = lua_tonumber(state, argument);
    return value > -kLimit && value < kLimit ? static_cast<int>(static_cast<std::int64_t>(value)) : 0;
}

int Give(lua_State* state, double value) {
    lua_pushnumber(state, value);
    return 1;
}

int GiveWords(lua_State* state, const CommandWords& words) {
    lua_createtable(state, words.count, 0);
    for (int i = 0; i < words.count; ++i) {
        lua_pushnumber(state, words.words[i]);
        lua_rawseti(state, -2, i + 1);
    }
    return 1;
}

void Note(lua_State* state, CompanionActKind kind) {
    if (g_acts.size() >= CompanionAct::kMostInAThought) return;
    CompanionAct& act = g_acts.emplace_back();
    act.kind = kind;
    if (kind == CompanionActKind::TraceAI) {
        constexpr std::size_t kLongest = 1000;
        std::size_t length = 0;
        const char* text = lua_tolstring(state, 1, &length);
        act.text.assign(text, std::min(length, kLongest));
    } else {
        for (int i = 0; i < std::ssize(act.numbers); ++i) act.numbers[i] = Int(state, i + 1);
    }
}

template <typename T>
T* Find(std::vector<T>& list, int id) {
    const auto found = std::ranges::find(list, id, &T::id);
    return found == list.end() ? nullptr : &*found;
}
SeenActor* FindActor(int id) {
    constexpr int kOfThoseFadingOut = -1;
    return id == kOfThoseFadingOut ? nullptr : Find(g_sight.actors, id);
}

// ---- What a script can find out

int GetActors(lua_State* state) {
    lua_createtable(state, static_cast<int>(g_sight.actors.size()), 0);
    int place = 0;
    for (const SeenActor& actor : g_sight.actors) {
        lua_pushnumber(state, actor.id);
        lua_rawseti(state, -2, ++place);
    }
    return 1;
}

// Also counts the time that this script run has taken, because some scripts wait in a loop.
int GetTick(lua_State* state) {
    const auto passed = static_cast<std::uint32_t>((std::clock() - g_start) * 1000 / CLOCKS_PER_SEC);
    return Give(state, g_sight.facts.time + passed);
}

int IsMonster(lua_State* state) {
    const SeenActor* actor = FindActor(Int(state, 1));
    return Give(state, actor != nullptr && actor->isMonster);
}

// Returns the player's command to the companion, and deletes it.
template <CompanionActKind kKind>
int GetCommand(lua_State* state) {
    CommandedCompanion* companion = Find(g_sight.companions, Int(state, 1));
    if (companion == nullptr) return 0;
    CommandWords& words = kKind == CompanionActKind::GetMsg ? companion->command : companion->nextCommand;
    if (words.words[0] != 0) Note(state, kKind);
    GiveWords(state, words);
    words = {.count = 1};
    return 1;
}

int GiveSkillRange(lua_State* state) {
    constexpr int kSkillArgument = 3;
    if (lua_gettop(state) < kSkillArgument) return 0;
    const CompanionSkill* skill = Find(g_sight.skills, Int(state, kSkillArgument));
    return Give(state, skill != nullptr && skill->isOwn ? skill->range : 1);
}

int GivePoints(lua_State* state, int value, int id) {
    const CompanionSight::Facts& facts = g_sight.facts;
    if (id != facts.ownerId && id != facts.companionId) return Give(state, kUnknown);
    const CompanionSight::Points& points = id == facts.ownerId ? facts.owner : facts.companion;
    return Give(state, value == kHp      ? points.hp
                       : value == kSp    ? points.sp
                       : value == kMaxHp ? points.maxHp
                                         : points.maxSp);
}

// Arguments: value, actor, skill.
int GetV(lua_State* state) {
    const CompanionSight::Facts& facts = g_sight.facts;
    const int value = Int(state, 1), id = Int(state, 2);
    const SeenActor* actor = FindActor(id);
    switch (value) {
        case kOwner: return Give(state, facts.ownerId);
        case kPosition:
            Give(state, actor == nullptr ? kUnknown : actor->x);
            Give(state, actor == nullptr ? kUnknown : actor->y);
            return 2;
        case kGiven: return Give(state, id);
        case kMotion: return Give(state, actor == nullptr ? kUnknown : actor->motion);
        case kAttackRange:
            return Give(state, actor != nullptr && facts.attackRange != 0 ? facts.attackRange : kUnknown);
        case kTarget: return Give(state, actor == nullptr ? kUnknown : actor->targetId);
        case kSkillRange: return GiveSkillRange(state);
        case kHomunculusKind:
        case kMercenaryKind:
            if (facts.isHomunculus != (value == kHomunculusKind)) return 0;
            return Give(state, actor == nullptr ? kUnknown : actor->kind);
        case kHp:
        case kSp:
        case kMaxHp:
        case kMaxSp: return GivePoints(state, value, id);
        default: return 0;
    }
}

// ---- Actions of the companion. The game silently ignores those that aren't possible.

template <CompanionActKind kKind>
int Do(lua_State* state) {
    Note(state, kKind);
    return 0;
}

// Arguments: companion, level, skill, target. Returns 1 if a skill that supports others is used, otherwise
// nothing.
int SkillObject(lua_State* state) {
    Note(state, CompanionActKind::SkillObject);
    const CompanionSkill* skill = Find(g_sight.skills, Int(state, 3));
    const SeenActor* target = FindActor(Int(state, 4));
    const bool isUsed = Find(g_sight.companions, Int(state, 1)) != nullptr && skill != nullptr &&
                        (target == nullptr || !target->isUnseen);
    return isUsed && skill->isSupport ? Give(state, 1) : 0;
}

int TraceAI(lua_State* state) {
    if (lua_type(state, 1) == LUA_TSTRING) Note(state, CompanionActKind::TraceAI);
    return 0;
}

int Trace(lua_State*) { return 0; }  // Does nothing. Older scripts call it.

constexpr luaL_Reg kFunctions[] = {
    {"GetActors", GetActors},
    {"GetTick", GetTick},
    {"GetV", GetV},
    {"IsMonster", IsMonster},
    {"GetMsg", GetCommand<CompanionActKind::GetMsg>},
    {"GetResMsg", GetCommand<CompanionActKind::GetResMsg>},
    {"MoveToOwner", Do<CompanionActKind::MoveToOwner>},
    {"Move", Do<CompanionActKind::Move>},
    {"Attack", Do<CompanionActKind::Attack>},
    {"SkillObject", SkillObject},
    {"SkillGround", Do<CompanionActKind::SkillGround>},
    {"TraceAI", TraceAI},
    {"Trace", Trace},
};

// ---- Running a script

int Begin(lua_State* state) {
    for (const auto& [name, function] : kFunctions) lua_register(state, name, function);
    static_cast<LuaRoom*>(lua_touserdata(state, 1))->PushMainScript(state);
    lua_call(state, 0, 0);
    return 0;
}

int Think(lua_State* state) {
    lua_pushliteral(state, "AI");
    lua_rawget(state, LUA_GLOBALSINDEX);
    lua_pushnumber(state, g_sight.facts.companionId);
    lua_call(state, 1, 0);
    return 0;
}

}  // namespace

std::string ThinkAsCompanion(LuaRoom& room, ByteReader question) {
    static bool hasBegun = false;
    g_sight = CompanionSight::Read(question);
    g_start = std::clock();
    g_acts.clear();
    LetterWriter answer;
    answer.AddText(room.Try(hasBegun ? Think : Begin, &room));
    hasBegun = true;
    return answer.Done() + WriteActs(g_acts);
}
