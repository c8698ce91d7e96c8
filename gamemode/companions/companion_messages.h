// What the program of the players' scripts is told of the world for a companion's thought, and the acts that
// come back. Both sides of the exchange read and write these.
#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "core/process_message.h"

struct ActorSnapshot {
    int id = 0;
    int x = -1, y = -1;  // its cell, as far as the companion sees it
    int motion = 0;
    int targetId = -1;
    int kind = -1;  // of homunculus or mercenary
    bool isMonster = false;
    bool isUnseen = false;
};

struct CompanionSkill {
    int id = 0;
    int range = 1;
    bool isOwn = false;  // not of the player's other companion
    bool isSupport = false;
};

// What the player told a companion, as its script gets it.
struct ScriptCommand {
    int count = 0;
    std::array<int, 5> words{};

    bool operator==(const ScriptCommand&) const = default;
};

// One of the player's companions. A script may speak for both.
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
        int companionId = 0;  // the one that the script leads
        bool isHomunculus = false;
        int ownerId = 0;
        std::uint32_t time = 0;  // milliseconds
        int attackRange = 0;     // 0: unknown
        Points owner, companion;
    };

    Facts facts;
    std::vector<ActorSnapshot> actors;  // the owner is the last one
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
        WorldSnapshot sight;
        sight.facts = message.Get<Facts>();
        sight.actors = ReadList<ActorSnapshot>(message);
        sight.skills = ReadList<CompanionSkill>(message);
        sight.companions = ReadList<CommandedCompanion>(message);
        return sight;
    }
};

// What a script did, by the function that it called.
enum class CompanionActionKind : std::uint8_t {
    GetMsg,  // and so heard a command
    GetResMsg,
    MoveToOwner,
    Move,
    Attack,
    SkillObject,
    SkillGround,
    TraceAI,
};

struct CompanionAction {
    // No script needs more in one thought; what comes behind these is left out.
    static constexpr std::uint32_t kMaxPerRun = 500;
    using Numbers = std::array<int, 5>;

    CompanionActionKind kind{};
    Numbers numbers{};  // its first arguments
    std::string text;   // or a text in place of them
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

// As many as are whole: nobody vouches for them.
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
