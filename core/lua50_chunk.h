// Scripts that Lua 5.0 compiled, as most client folders hold them: what stands in such a file.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace lua50 {

enum Opcode : std::uint8_t {
    kMove,
    kLoadK,
    kLoadBool,
    kLoadNil,
    kGetUpvalue,
    kGetGlobal,
    kGetTable,
    kSetGlobal,
    kSetUpvalue,
    kSetTable,
    kNewTable,
    kSelf,
    kAdd,
    kSub,
    kMul,
    kDiv,
    kPow,
    kMinus,
    kNot,
    kConcat,
    kJump,
    kEqual,
    kLess,
    kLessOrEqual,
    kTest,
    kCall,
    kTailCall,
    kReturn,
    kForLoop,      // numbers
    kForEachLoop,  // what a function gives
    kForEachPrepare,
    kSetList,
    kSetListOpen,
    kClose,
    kClosure,
    kOpcodeCount,
};

// Fields from the lowest bit: opcode (6), C (9), B (9), A (8). C and B may be one number, Bx.
struct Instruction {
    std::uint32_t word = 0;

    Opcode Op() const { return static_cast<Opcode>(word & 0x3f); }
    int A() const { return static_cast<int>(word >> 24); }
    int B() const { return static_cast<int>(word >> 15 & 0x1ff); }
    int C() const { return static_cast<int>(word >> 6 & 0x1ff); }
    int Bx() const { return static_cast<int>(word >> 6 & 0x3ffff); }
    int Distance() const { return Bx() - 0x1ffff; }  // of a jump, from the next instruction

    // Some take or leave as many values as there are: one of the first kind follows one of the second.
    bool TakesOpenValues() const {
        return Op() == kSetListOpen || (B() == 0 && (Op() == kCall || Op() == kTailCall || Op() == kReturn));
    }
    bool LeavesOpenValues() const { return Op() == kTailCall || (Op() == kCall && C() == 0); }
};

// An operand from here on is a constant, one below a register.
constexpr int kFirstConstant = 250;

// A list is stored by its first 32 entries, the next 32 and so on: Bx is the number of those before, plus the
// last one's place among these.
constexpr int kListStep = 32;

using Constant = std::variant<std::monostate, double, std::string>;

struct Function {
    std::string source;  // empty: that of the function around it
    std::int32_t line = 0;
    std::uint8_t upvalues = 0, parameters = 0, hasVarargs = 0, stackSize = 0;
    std::vector<std::int32_t> lines;  // of each instruction, or empty
    std::vector<Constant> constants;
    std::vector<Function> functions;
    std::vector<Instruction> code;

    // Where a jump leads.
    std::size_t TargetOf(std::size_t place) const {
        return place + 1 + static_cast<std::size_t>(code[place].Distance());
    }
    // A loop over numbers begins one step early, by a subtraction, and jumps to its end.
    bool BeginsForLoop(std::size_t place) const;
};

// What an instruction's operands are: r register, v register or constant, u upvalue, - a number; of those
// with a long one: k constant, n constant that is a name, f function, j jump.
std::string_view OperandsOf(Opcode opcode);

bool IsChunk(std::string_view bytes);

// Nothing when the chunk is damaged: what comes out reaches only for registers, constants, upvalues,
// functions and instructions that are there.
std::optional<Function> ReadChunk(std::string_view bytes);

}  // namespace lua50
