// The messages between the game and the process that runs a companion's AI script: what the companion can
// see, and the actions that the script returns. Both processes use this file.
#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "core/process_message.h"

struct ActorSnapshot {
    int id = 0;
    // The cell where the companion sees the actor. -1 if the actor is hidden.
    int x = -1, y = -1;
    int motion = 0;
    int targetId = -1;
    int kind = -1;  // Which kind of homunculus or mercenary it is.
    bool isMonster = false;
    bool isUnseen = false;
};

struct CompanionSkill {
    int id = 0;
    int range = 1;
    bool isOwn = false;  // False for skills of the player's other companion.
    bool isSupport = false;
};

// A command of the player, in the form in which the script receives it.
struct ScriptCommand {
    int count = 0;
    std::array<int, 5> words{};

    bool operator==(const ScriptCommand&) const = default;
};

// One of the player's companions. There can be two, and a script may command both of them.
struct CommandedCompanion {
    int id = 0;
    ScriptCommand command, nextCommand;
    bool canUseSkill = false;
};

struct WorldSnapshot {
    struct Points {
        int hp = 0, maxHp = 0, sp = 0, maxSp = 0;
    };
    struct Facts {
        int companionId = 0;  // The companion that the script controls.
        bool isHomunculus = false;
        int ownerId = 0;
        std::uint32_t time = 0;  // The game's clock, in milliseconds.
        int attackRange = 0;     // In cells. 0 if unknown.
        Points owner, companion;
    };

    Facts facts;
    std::vector<ActorSnapshot> actors;  // The owner is the last one.
    std::vector<CompanionSkill> skills;
    std::vector<CommandedCompanion> companions;

    std::string Write() const {
        MessageWriter message;
        message.Add(facts);
        message.AddList(actors);
        message.AddList(skills);
        message.AddList(companions);
        return message.GetBytes();
    }
    static WorldSnapshot Read(ByteReader message) {
        WorldSnapshot snapshot;
        snapshot.facts = message.Get<Facts>();
        snapshot.actors = ReadList<ActorSnapshot>(message);
        snapshot.skills = ReadList<CompanionSkill>(message);
        snapshot.companions = ReadList<CommandedCompanion>(message);
        return snapshot;
    }
};

// What a script did. Each value is named after the Lua function that the script called.
enum class CompanionActionKind : std::uint8_t {
    // The first two mean that the script has read a command of the player.
    GetMsg,
    GetResMsg,
    MoveToOwner,
    Move,
    Attack,
    SkillObject,
    SkillGround,
    TraceAI,
};

struct CompanionAction {
    // No script needs more actions in one run. Further ones are ignored.
    static constexpr std::uint32_t kMaxPerRun = 500;
    using Numbers = std::array<int, 5>;

    CompanionActionKind kind{};
    Numbers numbers{};  // The first arguments of the function.
    std::string text;   // The text for `TraceAI`.
};

inline std::string WriteCompanionActions(const std::vector<CompanionAction>& acts) {
    MessageWriter message;
    message.Add(static_cast<std::uint32_t>(acts.size()));
    for (const CompanionAction& act : acts) {
        message.Add(act.kind);
        message.Add(act.numbers);
        message.AddText(act.text);
    }
    return message.GetBytes();
}

// Reads all complete actions. The data is untrusted, so a truncated last action is ignored.
inline std::vector<CompanionAction> ReadCompanionActions(ByteReader message) {
    std::vector<CompanionAction> acts;
    for (std::uint32_t left = std::min(message.U32(), CompanionAction::kMaxPerRun); left > 0; --left) {
        CompanionAction act;
        act.kind = message.Get<CompanionActionKind>();
        act.numbers = message.Get<CompanionAction::Numbers>();
        act.text = ReadText(message);
        if (!message.Ok()) break;
        acts.push_back(std::move(act));
    }
    return acts;
}
