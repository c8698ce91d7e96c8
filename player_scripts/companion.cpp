// The functions that the AI scripts of companions (homunculi and mercenaries) can call. They tell a script
// about the world, and collect the actions that it wants the game to carry out.
#include <algorithm>
#include <cstdint>
#include <ctime>
#include <lua.hpp>

#include "gamemode/companions/companion_messages.h"
#include "player_scripts/script_runners.h"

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

WorldSnapshot g_snapshot;
std::vector<CompanionAction> g_actions;  // The actions of this script run.
std::clock_t g_start = 0;                // When this script run began.

// ---- Arguments (the first one is number 1) and results

int Int(lua_State* state, int argument) {
    // Larger numbers count as 0. Smaller ones that don't fit into an `int`, such as some ids, wrap around.
    constexpr double kLimit = 9e18;
    const double value = lua_tonumber(state, argument);
    return value > -kLimit && value < kLimit ? static_cast<int>(static_cast<std::int64_t>(value)) : 0;
}

int PushNumber(lua_State* state, double value) {
    lua_pushnumber(state, value);
    return 1;
}

int PushCommand(lua_State* state, const ScriptCommand& words) {
    lua_createtable(state, words.count, 0);
    for (int i = 0; i < words.count; ++i) {
        lua_pushnumber(state, words.words[i]);
        lua_rawseti(state, -2, i + 1);
    }
    return 1;
}

void AddAction(lua_State* state, CompanionActionKind kind) {
    if (g_actions.size() >= CompanionAction::kMaxPerRun) return;
    CompanionAction& act = g_actions.emplace_back();
    act.kind = kind;
    if (kind == CompanionActionKind::TraceAI) {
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
ActorSnapshot* FindActor(int id) {
    constexpr int kFadingActorId = -1;
    return id == kFadingActorId ? nullptr : Find(g_snapshot.actors, id);
}

// ---- What a script can find out

int GetActors(lua_State* state) {
    lua_createtable(state, static_cast<int>(g_snapshot.actors.size()), 0);
    int place = 0;
    for (const ActorSnapshot& actor : g_snapshot.actors) {
        lua_pushnumber(state, actor.id);
        lua_rawseti(state, -2, ++place);
    }
    return 1;
}

// Returns the game's time, plus the time that this script run has taken so far. Some scripts wait in a loop
// until enough time has passed.
int GetTick(lua_State* state) {
    const auto passed = static_cast<std::uint32_t>((std::clock() - g_start) * 1000 / CLOCKS_PER_SEC);
    return PushNumber(state, g_snapshot.facts.time + passed);
}

int IsMonster(lua_State* state) {
    const ActorSnapshot* actor = FindActor(Int(state, 1));
    return PushNumber(state, actor != nullptr && actor->isMonster);
}

// Returns the player's command to the companion, and deletes it.
template <CompanionActionKind kKind>
int GetCommand(lua_State* state) {
    CommandedCompanion* companion = Find(g_snapshot.companions, Int(state, 1));
    if (companion == nullptr) return 0;
    ScriptCommand& words = kKind == CompanionActionKind::GetMsg ? companion->command : companion->nextCommand;
    if (words.words[0] != 0) AddAction(state, kKind);
    PushCommand(state, words);
    words = {.count = 1};
    return 1;
}

int PushSkillRange(lua_State* state) {
    constexpr int kSkillArgument = 3;
    if (lua_gettop(state) < kSkillArgument) return 0;
    const CompanionSkill* skill = Find(g_snapshot.skills, Int(state, kSkillArgument));
    return PushNumber(state, skill != nullptr && skill->isOwn ? skill->range : 1);
}

int PushPoints(lua_State* state, int value, int id) {
    const WorldSnapshot::Facts& facts = g_snapshot.facts;
    if (id != facts.ownerId && id != facts.companionId) return PushNumber(state, kUnknown);
    const WorldSnapshot::Points& points = id == facts.ownerId ? facts.owner : facts.companion;
    return PushNumber(state, value == kHp      ? points.hp
                             : value == kSp    ? points.sp
                             : value == kMaxHp ? points.maxHp
                                               : points.maxSp);
}

// Arguments: value, actor, skill. Returns the requested value, which may concern the actor or the skill.
int GetV(lua_State* state) {
    const WorldSnapshot::Facts& facts = g_snapshot.facts;
    const int value = Int(state, 1), id = Int(state, 2);
    const ActorSnapshot* actor = FindActor(id);
    switch (value) {
        case kOwner: return PushNumber(state, facts.ownerId);
        case kPosition:
            PushNumber(state, actor == nullptr ? kUnknown : actor->x);
            PushNumber(state, actor == nullptr ? kUnknown : actor->y);
            return 2;
        case kGiven: return PushNumber(state, id);
        case kMotion: return PushNumber(state, actor == nullptr ? kUnknown : actor->motion);
        case kAttackRange:
            return PushNumber(state,
                              actor != nullptr && facts.attackRange != 0 ? facts.attackRange : kUnknown);
        case kTarget: return PushNumber(state, actor == nullptr ? kUnknown : actor->targetId);
        case kSkillRange: return PushSkillRange(state);
        case kHomunculusKind:
        case kMercenaryKind:
            if (facts.isHomunculus != (value == kHomunculusKind)) return 0;
            return PushNumber(state, actor == nullptr ? kUnknown : actor->kind);
        case kHp:
        case kSp:
        case kMaxHp:
        case kMaxSp: return PushPoints(state, value, id);
        default: return 0;
    }
}

// ---- Actions of the companion. The game silently ignores those that aren't possible.

template <CompanionActionKind kKind>
int RequestAction(lua_State* state) {
    AddAction(state, kKind);
    return 0;
}

// Arguments: companion, level, skill, target. Returns 1 if a skill that supports others is used, otherwise
// nothing.
int SkillObject(lua_State* state) {
    AddAction(state, CompanionActionKind::SkillObject);
    const CompanionSkill* skill = Find(g_snapshot.skills, Int(state, 3));
    const ActorSnapshot* target = FindActor(Int(state, 4));
    const bool isUsed = Find(g_snapshot.companions, Int(state, 1)) != nullptr && skill != nullptr &&
                        (target == nullptr || !target->isUnseen);
    return isUsed && skill->isSupport ? PushNumber(state, 1) : 0;
}

int TraceAI(lua_State* state) {
    if (lua_type(state, 1) == LUA_TSTRING) AddAction(state, CompanionActionKind::TraceAI);
    return 0;
}

int Trace(lua_State*) { return 0; }  // Does nothing. Older scripts call it.

constexpr luaL_Reg kFunctions[] = {
    {"GetActors", GetActors},
    {"GetTick", GetTick},
    {"GetV", GetV},
    {"IsMonster", IsMonster},
    {"GetMsg", GetCommand<CompanionActionKind::GetMsg>},
    {"GetResMsg", GetCommand<CompanionActionKind::GetResMsg>},
    {"MoveToOwner", RequestAction<CompanionActionKind::MoveToOwner>},
    {"Move", RequestAction<CompanionActionKind::Move>},
    {"Attack", RequestAction<CompanionActionKind::Attack>},
    {"SkillObject", SkillObject},
    {"SkillGround", RequestAction<CompanionActionKind::SkillGround>},
    {"TraceAI", TraceAI},
    {"Trace", Trace},
};

// ---- Running a script

int StartScript(lua_State* state) {
    for (const auto& [name, function] : kFunctions) lua_register(state, name, function);
    static_cast<LuaSandbox*>(lua_touserdata(state, 1))->PushMainScript(state);
    lua_call(state, 0, 0);
    return 0;
}

int CallAI(lua_State* state) {
    lua_pushliteral(state, "AI");
    lua_rawget(state, LUA_GLOBALSINDEX);
    lua_pushnumber(state, g_snapshot.facts.companionId);
    lua_call(state, 1, 0);
    return 0;
}

}  // namespace

std::string RunCompanionScript(LuaSandbox& sandbox, ByteReader question) {
    static bool hasBegun = false;
    g_snapshot = WorldSnapshot::Read(question);
    g_start = std::clock();
    g_actions.clear();
    MessageWriter answer;
    answer.AddText(sandbox.RunProtected(hasBegun ? CallAI : StartScript, &sandbox));
    hasBegun = true;
    return answer.GetBytes() + WriteCompanionActions(g_actions);
}
