#include "core/lua50_loader.h"

#include <algorithm>
#include <lua.hpp>
#include <map>

#include "core/byte_writer.h"
#include "core/lua50_chunk.h"
#include "core/lua50_syntax.h"
#include "core/lua_libraries.h"

namespace {

using lua50::Constant;
using lua50::Function;
using lua50::Instruction;

// --- Functions that replace instructions which Lua 5.1 lacks
//
// They are fields of all strings, like `upper` and `len`. So the script finds them in any environment.

constexpr char kListName[] = "(list)";

// Lua arguments: (values ...). Appends the values to the table in upvalue 1, and returns the table. Upvalue 2
// is the number of entries that the table already has.
int AppendValues(lua_State* state) {
    const int before = static_cast<int>(lua_tointeger(state, lua_upvalueindex(2)));
    for (int i = lua_gettop(state); i > 0; --i) lua_rawseti(state, lua_upvalueindex(1), before + i);
    lua_pushvalue(state, lua_upvalueindex(1));
    return 1;
}

// Lua arguments: (table, count). Returns a function that appends values to the table after its first `count`
// entries.
int CreateAppender(lua_State* state) {
    luaL_checktype(state, 1, LUA_TTABLE);
    lua_settop(state, 2);
    lua_pushcclosure(state, AppendValues, 2);
    return 1;
}

// --- Instructions of Lua 5.1
//
// Fields from the lowest bit: opcode (6 bits), A (8), C (9), B (9). C and B together may be one number, Bx.
// Operands from 256 on are constants.

namespace lua51 {

enum Opcode : std::uint8_t {
    kMove = 0,
    kLoadK = 1,
    kLoadBool = 2,
    kLoadNil = 3,
    kGetTable = 6,
    kNewTable = 10,
    kJump = 22,
    kEqual = 23,
    kCall = 28,
    kTailCall = 29,
    kForLoop = 31,
    kForPrepare = 32,
    kSetList = 34,
};

constexpr int kFirstConstant = 256;
constexpr int kConstants = 256;  // The number of constants to which an operand can refer.
constexpr int kMaxStack = 250;
constexpr std::ptrdiff_t kFarthestJump = 0x1ffff;

// The opcode in Lua 5.1 for each opcode of Lua 5.0; 0 (except for `kMove`) if Lua 5.1 lacks the instruction.
constexpr std::uint8_t kNewOpcodes[] = {
    0,  1,  2,  3,  4,  5,  6,  7,  8,  9,   // kMove to kSetTable
    10, 11, 12, 13, 14, 15, 17, 18, 19, 21,  // kNewTable to kConcat
    22, 23, 24, 25, 27, 28, 29, 30, 31, 0,   // kJump to kForEachLoop
    0,  34, 34, 35, 36,                      // kForEachPrepare to kClosure
};
static_assert(std::size(kNewOpcodes) == lua50::kOpcodeCount);

}  // namespace lua51

// Translates a function to the instructions of Lua 5.1. Where one instruction becomes several, these may need
// additional registers above those of the function.
class Translator {
public:
    explicit Translator(const Function& from)
        : m_from(from), m_stackSize(from.stackSize), m_constants(from.constants) {}

    // Returns false if the function exceeds a limit of Lua 5.1 after the translation.
    bool Translate() {
        for (m_place = 0; m_place < m_from.code.size(); ++m_place) {
            m_places.push_back(m_code.size());
            m_freeRegister = m_from.stackSize;
            Add(m_from.code[m_place]);
        }
        return m_stackSize <= lua51::kMaxStack && m_constants.size() <= lua51::kFarthestJump &&
               ResolveJumps();
    }

    // Writes the function as Lua 5.1 stores compiled functions: {source, line, last line, counts of upvalues
    // and parameters, type of varargs, stack size}, then lists, each after its count: code, constants,
    // functions, lines, names of variables, names of upvalues.
    bool Write(StringWriter& out) const {
        constexpr std::uint8_t kVarargsInTable = 7;
        if (m_from.source.empty())
            out.Add(std::size_t{0});
        else
            AddText(out, m_from.source);
        out.Add(m_from.line).Add(m_from.line).Add(m_from.upvalues).Add(m_from.parameters);
        out.U8(m_from.hasVarargs != 0 ? kVarargsInTable : 0).U8(m_stackSize);
        out.U32(m_code.size()).Records(m_code).U32(m_constants.size());
        for (const Constant& constant : m_constants) AddConstant(out, constant);
        out.U32(m_from.functions.size());
        for (const Function& function : m_from.functions) {
            Translator inner(function);
            if (!inner.Translate() || !inner.Write(out)) return false;
        }
        out.U32(m_lines.size()).Records(m_lines).U32(0).U32(0);
        return true;
    }

private:
    struct Jump {
        std::size_t from, to;  // `from` is the index of a new instruction, `to` that of an old one.
    };

    // --- Single instructions

    void Emit(std::uint8_t opcode, int a, int b = 0, int c = 0) { EmitLong(opcode, a, b << 9 | c); }
    void EmitLong(std::uint8_t opcode, int a, int bx) {
        m_code.push_back(opcode | static_cast<std::uint32_t>(a) << 6 | static_cast<std::uint32_t>(bx) << 14);
        if (!m_from.lines.empty()) m_lines.push_back(m_from.lines[m_place]);
    }
    void EmitJump(std::uint8_t opcode, int a, std::size_t to) {
        m_jumps.push_back({m_code.size(), to});
        Emit(opcode, a);
    }

    bool ResolveJumps() {
        for (const Jump& jump : m_jumps) {
            const auto distance = static_cast<std::ptrdiff_t>(m_places[jump.to] - jump.from) - 1;
            if (std::abs(distance) >= lua51::kFarthestJump) return false;
            m_code[jump.from] |= static_cast<std::uint32_t>(distance + lua51::kFarthestJump) << 14;
        }
        return true;
    }

    int AllocateRegister() {
        ReserveRegister(m_freeRegister);
        return m_freeRegister++;
    }
    void ReserveRegister(int last) { m_stackSize = std::max(m_stackSize, last + 1); }

    int AddConstant(const Constant& constant) {
        const auto [added, isNew] = m_added.emplace(constant, static_cast<int>(m_constants.size()));
        if (isNew) m_constants.push_back(constant);
        return added->second;
    }

    void LoadHelperFunction(int to, const char* name) {
        EmitLong(lua51::kLoadK, to, AddConstant(std::string()));
        Emit(lua51::kGetTable, to, to, ToOperand(AddConstant(name) + lua50::kFirstConstant));
    }

    // Returns the operand for Lua 5.1, which numbers constants differently. An operand of Lua 5.1 can refer
    // to fewer constants than one of Lua 5.0. A constant beyond this limit is loaded into a register.
    int ToOperand(int operand) {
        const int constant = operand - lua50::kFirstConstant;
        if (constant < 0) return operand;
        if (constant < lua51::kConstants) return constant + lua51::kFirstConstant;
        const int loaded = AllocateRegister();
        EmitLong(lua51::kLoadK, loaded, constant);
        return loaded;
    }

    void Add(Instruction i) {
        const int a = i.A();
        switch (i.Op()) {
            case lua50::kLoadBool:
                Emit(lua51::kLoadBool, a, i.B());
                if (i.C() != 0) EmitJump(lua51::kJump, 0, m_place + 2);
                break;
            // The instruction also contains sizes for the new table. They are only hints and are left out.
            case lua50::kNewTable: Emit(lua51::kNewTable, a); break;
            case lua50::kSub:
                if (m_from.IsForLoopStart(m_place))
                    BeginForLoop(a);
                else
                    CopyInstruction(i);
                break;
            case lua50::kJump: EmitJump(lua51::kJump, 0, m_from.GetJumpTarget(m_place)); break;
            case lua50::kCall:
                ReplaceOpenListByAppender();
                CopyInstruction(i);
                break;
            case lua50::kTailCall: Emit(lua51::kTailCall, a, i.B()); break;
            case lua50::kForLoop:
                EmitJump(lua51::kForLoop, a, m_from.GetJumpTarget(m_place));
                // In Lua 5.1, the loop also writes its current number into this register.
                ReserveRegister(a + 3);
                break;
            case lua50::kForEachPrepare: PrepareForEachLoop(a); break;
            case lua50::kForEachLoop: AddForEachLoop(a, i.C() + 1); break;
            case lua50::kSetList:
            case lua50::kSetListOpen: AddSetList(i); break;
            default: CopyInstruction(i); break;
        }
    }

    void CopyInstruction(Instruction i) {
        const std::string_view kinds = lua50::GetOperandKinds(i.Op());
        const std::uint8_t opcode = lua51::kNewOpcodes[i.Op()];
        if (kinds.size() == 2) return EmitLong(opcode, i.A(), i.Bx());
        const int b = kinds[1] == 'v' ? ToOperand(i.B()) : i.B();
        const int c = kinds[2] == 'v' ? ToOperand(i.C()) : i.C();
        Emit(opcode, i.A(), b, c);
    }

    // --- Loops

    // In Lua 5.1, a single instruction subtracts the step and jumps to the end of the loop.
    void BeginForLoop(int first) {
        EmitJump(lua51::kForPrepare, first, m_from.GetJumpTarget(m_place + 1));
        m_places.push_back(m_code.size());
        ++m_place;
    }

    void PrepareForEachLoop(int generator) {
        const int function = AllocateRegister(), nothing = AllocateRegister();
        LoadHelperFunction(function, kLoopFunction);
        Emit(lua51::kLoadNil, nothing, nothing);
        for (int i = 0; i < 2; ++i) Emit(lua51::kMove, AllocateRegister(), generator + i);
        Emit(lua51::kCall, function, 4, 3);
        for (int i = 0; i < 2; ++i) Emit(lua51::kMove, generator + i, function + i);
        EmitJump(lua51::kJump, 0, m_from.GetJumpTarget(m_place));
    }

    // Adds the instructions that call the iterator function and copy its results to the variables of the
    // loop. As in Lua 5.0, these are in the registers after the function and its state. If the first variable
    // is nil, the loop ends. Otherwise the next instruction jumps back to the start of the loop.
    void AddForEachLoop(int generator, int variables) {
        const int first = generator + 2, call = first + variables;
        ReserveRegister(call + 2);
        for (int i = 0; i < 3; ++i) Emit(lua51::kMove, call + i, generator + i);
        Emit(lua51::kCall, call, 3, variables + 1);
        for (int i = 0; i < variables; ++i) Emit(lua51::kMove, first + i, call + i);
        Emit(lua51::kLoadNil, call, call);
        Emit(lua51::kEqual, 1, first, call);
        EmitJump(lua51::kJump, 0, m_place + 2);
    }

    // --- Lists
    //
    // Lua 5.1 fills lists in steps of 50 entries, and Lua 5.0 in steps of 32. So only the first 32 entries
    // are set by an instruction. For the others, a function is called that appends its arguments to the
    // table.
    // The new entries are in the registers after that of the table, and the arguments of a call must be in
    // the registers after that of the function. So the function is put into the table's register. It returns
    // the table, which gets its register back in this way.

    static int CountEntriesBefore(Instruction i) { return i.Bx() / lua50::kListStep * lua50::kListStep; }

    void ReplaceTableByAppender(int table, int before) {
        const int function = AllocateRegister(), second = AllocateRegister(), third = AllocateRegister();
        LoadHelperFunction(function, kListName);
        Emit(lua51::kMove, second, table);
        EmitLong(lua51::kLoadK, third, AddConstant(static_cast<double>(before)));
        Emit(lua51::kCall, function, 3, 2);
        Emit(lua51::kMove, table, function);
    }

    // A list can end with all results of a call, as in `{1, f(g())}`. No instruction may come between such
    // calls and the one that uses their results. So if the list has more than 32 entries, the function that
    // appends the others (see above) is put into the table's register before the first of these calls.
    void ReplaceOpenListByAppender() {
        std::size_t end = m_place;
        if (m_from.code[end].TakesOpenValues()) return;
        while (m_from.code[end].LeavesOpenValues()) ++end;
        const Instruction list = m_from.code[end];
        if (list.Op() == lua50::kSetListOpen && CountEntriesBefore(list) > 0)
            ReplaceTableByAppender(list.A(), CountEntriesBefore(list));
    }

    void AddSetList(Instruction i) {
        const bool isOpen = i.Op() == lua50::kSetListOpen;
        const int before = CountEntriesBefore(i), count = isOpen ? 0 : i.Bx() - before + 1;
        if (before == 0) return Emit(lua51::kSetList, i.A(), count, 1);
        if (!isOpen) ReplaceTableByAppender(i.A(), before);
        Emit(lua51::kCall, i.A(), isOpen ? 0 : count + 1, 2);
    }

    // --- File format

    static void AddText(StringWriter& out, const std::string& text) { out.Add(text.size() + 1).Text(text); }
    static void AddConstant(StringWriter& out, const Constant& constant) {
        const auto* number = std::get_if<double>(&constant);
        const auto* text = std::get_if<std::string>(&constant);
        out.U8(number != nullptr ? LUA_TNUMBER : text != nullptr ? LUA_TSTRING : LUA_TNIL);
        if (number != nullptr) out.Add(*number);
        if (text != nullptr) AddText(out, *text);
    }

    const Function& m_from;
    std::size_t m_place = 0;  // The index of the old instruction that is being translated.
    int m_stackSize, m_freeRegister = 0;
    std::vector<std::uint32_t> m_code;
    std::vector<std::int32_t> m_lines;
    std::vector<std::size_t> m_places;  // For each old instruction, the index of its translation.
    std::vector<Jump> m_jumps;
    std::vector<Constant> m_constants;
    std::map<Constant, int> m_added;
};

std::optional<std::string> TranslateChunk(std::string_view chunk) {
    const auto function = lua50::ReadChunk(chunk);
    if (!function) return std::nullopt;
    // Header: {mark, version, format, byte order, sizes, whether numbers are integers}.
    constexpr std::uint8_t kHead[] = {
        '\x1b', 'L', 'u', 'a', 0x51, 0, 1, sizeof(int), sizeof(std::size_t), 4, sizeof(double), 0};
    StringWriter out;
    out.Bytes(kHead);
    Translator translator(*function);
    if (!translator.Translate() || !translator.Write(out)) return std::nullopt;
    return out.GetBytes();
}

}  // namespace

bool LoadLua50Chunk(lua_State* state, std::string_view chunk, const char* name) {
    const auto translated = TranslateChunk(chunk);
    if (!translated) {
        lua_pushliteral(state, "the compiled script is damaged");
        return false;
    }
    lua_pushliteral(state, "");
    if (luaL_getmetafield(state, -1, "__index") != 0) {
        lua_pushcfunction(state, CreateAppender);
        lua_setfield(state, -2, kListName);
        lua_pop(state, 1);
    }
    lua_pop(state, 1);
    return luaL_loadbuffer(state, translated->data(), translated->size(), name) == 0;
}

bool LoadLuaScript(lua_State* state, std::string_view bytes, const char* name) {
    return lua50::IsChunk(bytes) ? LoadLua50Chunk(state, bytes, name) : LoadLuaText(state, bytes, name);
}
