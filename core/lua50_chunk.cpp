#include "core/lua50_chunk.h"

#include <algorithm>
#include <array>
#include <bitset>

#include "core/byte_reader.h"

namespace lua50 {

namespace {

constexpr std::string_view kMark = "\x1bLua\x50";
constexpr int kMaxDepth = 100;  // The largest depth of nested functions.

// --- File format
//
// Header: mark, byte order (1: little-endian), size of an int, of the length of a text (4 or 8) and of an
// instruction, number of bits of opcode, A, B and C, size of a number, a test number.
// Function: source, line, four bytes (number of upvalues, number of parameters, whether it takes varargs,
// stack size), then lists, each after its count: lines; local variables {name, first, last}; names of
// upvalues; constants {type, value}; functions; code.

class Reader {
public:
    explicit Reader(std::string_view bytes) : m_in(bytes.data(), bytes.size()) {}

    bool ReadHeader() {
        constexpr std::array<std::uint8_t, 6> kSizes = {4, 6, 8, 9, 9, 8};
        constexpr double kTestNumber = 3.14159265358979323846E7;
        m_in.Skip(kMark.size());
        const bool isLittle = m_in.U8() == 1 && m_in.U8() == 4;
        m_lengthSize = m_in.U8();
        const bool hasLength = m_lengthSize == 4 || m_lengthSize == 8;
        if (!isLittle || !hasLength || !std::ranges::equal(m_in.Bytes(kSizes.size()), kSizes)) return false;
        return std::abs(m_in.Get<double>() - kTestNumber) < 1;
    }

    bool ReadFunction(Function& function, int depth = 0) {
        if (depth > kMaxDepth || !ReadText(function.source)) return false;
        function.line = m_in.I32();
        function.upvalues = m_in.U8();
        function.parameters = m_in.U8();
        function.hasVarargs = m_in.U8();
        function.stackSize = m_in.U8();
        if (!m_in.Records(m_in.U32(), function.lines) || !SkipNames(2 * sizeof(std::int32_t)) ||
            !SkipNames(0) || !ReadConstants(function.constants))
            return false;
        const std::uint32_t count = m_in.U32();
        // Add the functions one by one. If a damaged count reserved memory for all of them, nested functions
        // could use up the memory.
        for (std::uint32_t i = 0; i < count; ++i)
            if (!ReadFunction(function.functions.emplace_back(), depth + 1)) return false;
        return m_in.Records(m_in.U32(), function.code);
    }

private:
    // Reads a text after its length. The length includes the closing zero byte; a length of 0 means that
    // there is no text.
    bool ReadText(std::string& text) {
        const std::uint64_t length = m_lengthSize == 8 ? m_in.Get<std::uint64_t>() : m_in.U32();
        const auto bytes = m_in.Bytes(length);
        if (length > 0 && m_in.Ok()) text.assign(bytes.begin(), bytes.end() - 1);
        return m_in.Ok();
    }

    bool SkipNames(std::size_t sizeBehind) {
        std::string name;
        const std::uint32_t count = m_in.U32();
        for (std::uint32_t i = 0; i < count; ++i) {
            if (!ReadText(name)) return false;
            m_in.Skip(sizeBehind);
        }
        return m_in.Ok();
    }

    bool ReadConstants(std::vector<Constant>& constants) {
        const std::uint32_t count = m_in.U32();
        if (!m_in.HasBytesFor(count, 1)) return false;
        constants.resize(count);
        for (Constant& constant : constants) {
            switch (m_in.U8()) {
                case 0: break;
                case 3: constant = m_in.Get<double>(); break;
                case 4:
                    if (!ReadText(constant.emplace<std::string>())) return false;
                    break;
                default: return false;
            }
        }
        return m_in.Ok();
    }

    ByteReader m_in;
    int m_lengthSize = 0;
};

// --- Validation

// The kinds of operands of each opcode: r register, v register or constant, k constant, n constant that is a
// name, u upvalue, f function, j jump, "-" a plain number.
constexpr const char* kOperands[] = {
    "rr-",  // kMove
    "rk",   // kLoadK
    "r--",  // kLoadBool
    "rr-",  // kLoadNil
    "ru-",  // kGetUpvalue
    "rn",   // kGetGlobal
    "rrv",  // kGetTable
    "rn",   // kSetGlobal
    "ru-",  // kSetUpvalue
    "rvv",  // kSetTable
    "r--",  // kNewTable
    "rrv",  // kSelf
    "rvv",  // kAdd
    "rvv",  // kSub
    "rvv",  // kMul
    "rvv",  // kDiv
    "rvv",  // kPow
    "rr-",  // kMinus
    "rr-",  // kNot
    "rrr",  // kConcat
    "-j",   // kJump
    "-vv",  // kEqual
    "-vv",  // kLess
    "-vv",  // kLessOrEqual
    "rr-",  // kTest
    "r--",  // kCall
    "r--",  // kTailCall
    "r--",  // kReturn
    "rj",   // kForLoop
    "r--",  // kForEachLoop
    "rj",   // kForEachPrepare
    "r-",   // kSetList
    "r-",   // kSetListOpen
    "r--",  // kClose
    "rf",   // kClosure
};
static_assert(std::size(kOperands) == kOpcodeCount);

class Checker {
public:
    explicit Checker(const Function& function) : m_function(function), m_code(function.code) {}

    bool IsValid() const {
        const Function& f = m_function;
        if (m_code.empty() || m_code.back().Op() != kReturn) return false;
        if (!f.lines.empty() && f.lines.size() != m_code.size()) return false;
        if (f.stackSize > kFirstConstant || f.parameters + (f.hasVarargs != 0) > f.stackSize) return false;
        for (std::size_t i = 0; i < m_code.size(); ++i)
            if (!HasValidOperands(i) || !HasValidNeighbours(i)) return false;
        return AreSharedVariablesSafe() &&
               std::ranges::all_of(f.functions, [](const Function& g) { return Checker(g).IsValid(); });
    }

private:
    bool IsOperand(char kind, int value, std::size_t place) const {
        const Function& f = m_function;
        const auto isBelow = [value](std::size_t size) { return static_cast<std::size_t>(value) < size; };
        switch (kind) {
            case 'r': return isBelow(f.stackSize);
            case 'v':
                if (value < kFirstConstant) return isBelow(f.stackSize);
                return isBelow(f.constants.size() + kFirstConstant);
            case 'u': return isBelow(f.upvalues);
            case 'k': return isBelow(f.constants.size());
            case 'n': return isBelow(f.constants.size()) && f.constants[value].index() == 2;
            case 'f': return isBelow(f.functions.size());
            case 'j': return f.GetJumpTarget(place) < m_code.size();
            default: return true;
        }
    }

    // Returns the last register that an instruction uses. Some instructions use several registers in a row. A
    // call, for example, uses one for the function and the next ones for the arguments.
    static int LastRegister(Instruction i) {
        switch (i.Op()) {
            case kSelf: return i.A() + 1;
            case kCall:
            case kTailCall: return i.A() + std::max(i.B() - 1, i.C() - 2);
            case kReturn: return i.A() + i.B() - 2;
            case kForLoop:
            case kForEachPrepare: return i.A() + 2;
            case kForEachLoop: return i.A() + i.C() + 2;
            case kSetList: return i.A() + i.Bx() % kListStep + 1;
            default: return i.A();
        }
    }

    bool HasValidOperands(std::size_t place) const {
        const Instruction i = m_code[place];
        if (i.Op() >= kOpcodeCount) return false;
        const std::string_view kinds = GetOperandKinds(i.Op());
        const bool areValid = kinds.size() == 2
                                  ? IsOperand(kinds[1], i.Bx(), place)
                                  : IsOperand(kinds[1], i.B(), place) && IsOperand(kinds[2], i.C(), place);
        return areValid && IsOperand(kinds[0], i.A(), place) && LastRegister(i) < m_function.stackSize &&
               (i.Op() != kConcat || i.B() < i.C());
    }

    // Returns whether an instruction has the neighbours that it needs. A comparison, for example, must be
    // followed by a jump. There always is a next instruction, because the last one is a return.
    bool HasValidNeighbours(std::size_t place) const {
        const Instruction i = m_code[place];
        switch (i.Op()) {
            case kEqual:
            case kLess:
            case kLessOrEqual:
            case kTest:
            case kForEachLoop: return m_code[place + 1].Op() == kJump;
            case kForLoop:
                return m_function.GetJumpTarget(place) >= 2 &&
                       m_function.IsForLoopStart(m_function.GetJumpTarget(place) - 2);
            case kLoadBool: return i.C() == 0 || place + 2 < m_code.size();
            case kCall:
            case kTailCall: return !i.LeavesOpenValues() || m_code[place + 1].TakesOpenValues();
            case kClosure: {
                const auto first = m_code.begin() + static_cast<std::ptrdiff_t>(place) + 1;
                const std::size_t upvalues = CountUpvalues(i);
                return place + upvalues < m_code.size() &&
                       std::all_of(
                           first, first + static_cast<std::ptrdiff_t>(upvalues),
                           [](Instruction u) { return u.Op() == kMove || u.Op() == kGetUpvalue; });
            }
            default: return true;
        }
    }

    // Returns whether no call uses the register of a variable that nested functions share. A call uses the
    // register of the called function and all registers after it. If a shared variable were in one of these,
    // a nested function could overwrite the called function while it runs. No compiler makes such code.
    bool AreSharedVariablesSafe() const {
        if (m_function.functions.empty()) return true;
        using Registers = std::bitset<kFirstConstant>;
        // For each instruction: the registers that may be shared when it is reached, on any path.
        std::vector<std::optional<Registers>> shared(m_code.size());
        std::vector<std::pair<std::size_t, Registers>> ways = {{0, {}}};
        while (!ways.empty()) {
            auto [place, registers] = ways.back();
            ways.pop_back();
            if (shared[place]) registers |= *shared[place];
            if (shared[place] == registers) continue;
            shared[place] = registers;
            const Instruction i = m_code[place];
            if ((registers >> FirstCalledRegister(i)).any()) return false;
            if (i.Op() == kClose) registers &= ~(~Registers() << i.A());
            const std::size_t behind = place + 1 + CountUpvalues(i);
            for (std::size_t u = place + 1; u < behind; ++u)
                if (m_code[u].Op() == kMove) registers.set(m_code[u].B());
            for (const std::size_t next : GetNextInstructions(place, behind))
                ways.emplace_back(next, registers);
        }
        return true;
    }

    std::vector<std::size_t> GetNextInstructions(std::size_t place, std::size_t behind) const {
        const Instruction i = m_code[place];
        switch (i.Op()) {
            case kReturn: return {};
            case kJump:
            case kForEachPrepare: return {m_function.GetJumpTarget(place)};
            case kForLoop: return {m_function.GetJumpTarget(place), behind};
            case kEqual:
            case kLess:
            case kLessOrEqual:
            case kTest:
            case kForEachLoop: return {behind, behind + 1};
            case kLoadBool: return {behind + (i.C() != 0)};
            default: return {behind};
        }
    }

    // If the instruction creates a function, returns the number of that function's upvalues, otherwise 0. An
    // additional instruction for each upvalue follows.
    std::size_t CountUpvalues(Instruction i) const {
        return i.Op() == kClosure ? m_function.functions[i.Bx()].upvalues : 0;
    }

    static int FirstCalledRegister(Instruction i) {
        switch (i.Op()) {
            case kCall:
            case kTailCall:
            case kSetList:
            case kSetListOpen: return i.A();
            case kForEachLoop: return i.A() + i.C() + 3;
            default: return kFirstConstant;
        }
    }

    const Function& m_function;
    const std::vector<Instruction>& m_code;
};

}  // namespace

std::string_view GetOperandKinds(Opcode opcode) { return kOperands[opcode]; }

bool Function::IsForLoopStart(std::size_t place) const {
    const Instruction i = code[place];
    if (i.Op() != kSub || i.B() != i.A() || i.C() != i.A() + 2 || code[place + 1].Op() != kJump) return false;
    const std::size_t end = GetJumpTarget(place + 1);
    return end < code.size() && code[end].Op() == kForLoop && code[end].A() == i.A() &&
           GetJumpTarget(end) == place + 2;
}

bool IsChunk(std::string_view bytes) { return bytes.starts_with(kMark); }

std::optional<Function> ReadChunk(std::string_view bytes) {
    Reader reader(bytes);
    Function function;
    if (!reader.ReadHeader() || !reader.ReadFunction(function) || !Checker(function).IsValid())
        return std::nullopt;
    return function;
}

}  // namespace lua50
