// What the program of the players' scripts is told of the world for a companion's thought, and the acts that
// come back. Both sides of the exchange read and write these.
#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "core/letter.h"

struct SeenActor {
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
struct CommandWords {
    int count = 0;
    std::array<int, 5> words{};

    bool operator==(const CommandWords&) const = default;
};

// One of the player's companions. A script may speak for both.
struct CommandedCompanion {
    int id = 0;
    CommandWords command, nextCommand;
    bool isAtLeisure = false;
};

struct CompanionSight {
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
    std::vector<SeenActor> actors;  // the owner is the last one
    std::vector<CompanionSkill> skills;
    std::vector<CommandedCompanion> companions;

    std::string Write() const {
        LetterWriter letter;
        letter.Add(facts);
        letter.AddList(actors);
        letter.AddList(skills);
        letter.AddList(companions);
        return letter.Done();
    }
    static CompanionSight Read(ByteReader letter) {
        CompanionSight sight;
        sight.facts = letter.Get<Facts>();
        sight.actors = ReadList<SeenActor>(letter);
        sight.skills = ReadList<CompanionSkill>(letter);
        sight.companions = ReadList<CommandedCompanion>(letter);
        return sight;
    }
};

// What a script did, by the function that it called.
enum class CompanionActKind : std::uint8_t {
    GetMsg,  // and so heard a command
    GetResMsg,
    MoveToOwner,
    Move,
    Attack,
    SkillObject,
    SkillGround,
    TraceAI,
};

struct CompanionAct {
    // No script needs more in one thought; what comes behind these is left out.
    static constexpr std::uint32_t kMostInAThought = 500;
    using Numbers = std::array<int, 5>;

    CompanionActKind kind{};
    Numbers numbers{};  // its first arguments
    std::string text;   // or a text in place of them
};

inline std::string WriteActs(const std::vector<CompanionAct>& acts) {
    LetterWriter letter;
    letter.Add(static_cast<std::uint32_t>(acts.size()));
    for (const CompanionAct& act : acts) {
        letter.Add(act.kind);
        letter.Add(act.numbers);
        letter.AddText(act.text);
    }
    return letter.Done();
}

// As many as are whole: nobody vouches for them.
inline std::vector<CompanionAct> ReadActs(ByteReader letter) {
    std::vector<CompanionAct> acts;
    for (std::uint32_t left = std::min(letter.U32(), CompanionAct::kMostInAThought); left > 0; --left) {
        CompanionAct act;
        act.kind = letter.Get<CompanionActKind>();
        act.numbers = letter.Get<CompanionAct::Numbers>();
        act.text = ReadText(letter);
        if (!letter.Ok()) break;
        acts.push_back(std::move(act));
    }
    return acts;
}
