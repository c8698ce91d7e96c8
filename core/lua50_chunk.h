// Reads and checks scripts that were compiled by Lua 5.0. Most client folders contain such files.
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
    kForLoop,      // A loop over numbers.
    kForEachLoop,  // A loop over the values of an iterator function.
    kForEachPrepare,
    kSetList,
    kSetListOpen,
    kClose,
    kClosure,
    kOpcodeCount,
};

// Fields from the lowest bit: opcode (6 bits), C (9), B (9), A (8). C and B together may be one number, Bx.
struct Instruction {
    std::uint32_t word = 0;

    Opcode Op() const { return static_cast<Opcode>(word & 0x3f); }
    int A() const { return static_cast<int>(word >> 24); }
    int B() const { return static_cast<int>(word >> 15 & 0x1ff); }
    int C() const { return static_cast<int>(word >> 6 & 0x1ff); }
    int Bx() const { return static_cast<int>(word >> 6 & 0x3ffff); }
    int Distance() const { return Bx() - 0x1ffff; }  // The distance of a jump from the next instruction.

    // Some calls leave any number of values on the stack, as `f()` does in `print(f())`. The next instruction
    // then always takes all of these values.
    bool TakesOpenValues() const {
        return Op() == kSetListOpen || (B() == 0 && (Op() == kCall || Op() == kTailCall || Op() == kReturn));
    }
    bool LeavesOpenValues() const { return Op() == kTailCall || (Op() == kCall && C() == 0); }
};

// Operands from this number on are constants, smaller ones are registers.
constexpr int kFirstConstant = 250;

// An instruction `kSetList` sets up to 32 entries of a list. Its Bx is the index of the last of them, counted
// from 0: 39 for the entries 33 to 40.
constexpr int kListStep = 32;

using Constant = std::variant<std::monostate, double, std::string>;

struct Function {
    std::string source;  // The name of the script. Empty if the enclosing function has the same one.
    std::int32_t line = 0;
    std::uint8_t upvalues = 0, parameters = 0, hasVarargs = 0, stackSize = 0;
    std::vector<std::int32_t> lines;  // The line of each instruction. May be empty.
    std::vector<Constant> constants;
    std::vector<Function> functions;
    std::vector<Instruction> code;

    // Returns the index of the instruction to which a jump leads.
    std::size_t GetJumpTarget(std::size_t place) const {
        return place + 1 + static_cast<std::size_t>(code[place].Distance());
    }
    // Returns whether a loop over numbers begins here. Such a loop first subtracts the step from its
    // variable, and then jumps to its end.
    bool IsForLoopStart(std::size_t place) const;
};

// Returns a character for each operand of an instruction. Three characters are for the fields A, B and C. Two
// are for A and Bx, the number that B and C form together. The characters mean: r register, v register or
// constant, k constant, n constant that is a name, u upvalue, f function, j jump, "-" a plain number.
std::string_view GetOperandKinds(Opcode opcode);

bool IsChunk(std::string_view bytes);

// Returns nothing if the chunk is damaged. The instructions of a returned function refer only to registers,
// constants, upvalues, functions and instructions that exist.
std::optional<Function> ReadChunk(std::string_view bytes);

}  // namespace lua50
