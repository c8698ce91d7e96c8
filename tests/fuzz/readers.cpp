// Reads damaged files with every reader. `readers_fuzz 60` does this for 60 seconds.
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <lua.hpp>

#include "core/anim_model_res.h"
#include "core/byte_writer.h"
#include "core/emblem_res.h"
#include "core/imf_res.h"
#include "core/lua50_loader.h"
#include "core/lua_libraries.h"
#include "core/lua_serialization.h"
#include "core/palette_res.h"
#include "core/process_message.h"
#include "core/rma_res.h"
#include "core/spr_res.h"
#include "core/wave.h"
#include "core/xml.h"
#include "core/zip.h"
#include "sample/writers/effect_writer.h"
#include "sample/writers/figure_model.h"
#include "sample/writers/map_writer.h"
#include "sample/writers/model_writer.h"
#include "sample/writers/sound_writer.h"
#include "sample/writers/sprite_writer.h"
#include "sample/writers/zip_writer.h"
#include "tests/fuzz/fuzzer.h"

namespace {

// Returns a function that loads a resource from a file. If the file can be loaded, `use` does with the
// resource what the game does. A wrong number in the file may cause a crash only then.
template <typename Resource, typename Use>
auto Load(Use use) {
    // Each call creates a new resource, so nothing carries over from one damaged file to the next.
    // `use` is copied, because the returned function lives longer than this call.
    return [use](const std::string& path) {
        Resource resource;
        if (resource.Load(path.c_str())) use(resource);
    };
}
template <typename Resource>
auto Load() {
    return Load<Resource>([](Resource&) {});
}

// Decodes every palette image and drops the result. Sizes that don't fit the coded data matter
// only at this point.
void UseSheet(CSprRes& sheet) {
    for (int i = 0; i < sheet.GetImageCount(kPaletteImage); ++i) {
        const SprImage& image = *sheet.GetImage(kPaletteImage, i);
        CSprRes::DecodeRle(image.data, image.width, image.height);
    }
}

void UseGround(CGndRes& ground) {
    CGndRes::Lightmap tile;
    for (int i = 0; i < ground.GetLightmapCount(); ++i) ground.GetLightmap(i, tile);
}

// The ray starts at a height of 100 and points straight down. It is tested against the last cell,
// which is (1, 0) for the intact file of 2 by 1 cells. The point for the height stays the same,
// whatever size the file claims.
void UseAltitude(C3dAttr& attr) {
    attr.GetHeight(1, 1);
    attr.IntersectCell({{1, 100, 1}, {0, -1, 0}}, attr.GetWidth() - 1, attr.GetHeight() - 1);
}

void UseJointedModel(C3dGrannyModelRes& model) {
    const auto instance = model.Instantiate();
    model.SamplePose(1, *instance);
    GrannyMeshView view;
    // The body is empty because fetching each mesh is the test. The loop ends at the first index
    // without a mesh.
    for (int mesh = 0; model.GetMeshForRender(mesh, view); ++mesh) {
    }
}

// Here the motion is damaged and the model is intact: `Formats` writes "figure_0.gr2" once. The
// motion has to be in the store before the model can play it.
void ReadAnimation(const std::string& path) {
    g_grannyAnimStore.LoadFile(path.c_str(), 0, kGrannyMove);
    C3dGrannyModelRes model;
    if (!model.Load("figure_0.gr2")) return;
    const auto instance = model.Instantiate();
    model.PlayAnimation(kGrannyMove, *instance, nullptr, 1);
    model.SamplePose(0.5f, *instance);
    // The store is global, so the motion is removed before the next file is read.
    g_grannyAnimStore.Clear();
}

// Asks for the three names that `MakeArchive` packs, so each way of storing a file is unpacked.
// The archive is removed afterwards, or the next run would also search this one.
void ReadArchive(const std::string& path) {
    g_fileMgr.AddPak(("data\\" + path).c_str());
    for (const char* name : {"data\\a.txt", "data\\b.act", "data\\c"}) g_fileMgr.ReadFromPaks(name);
    g_fileMgr.RemoveAllPaks();
}

void ReadXml(const std::string& path) {
    CFile file;
    file.Open(path.c_str());
    const auto* text = reinterpret_cast<const char*>(file.Bytes().data());
    // The parser gets both ends of the text, because the bytes of a file have no terminating zero.
    CXMLDocument().Parse(text, text + file.Size());
}

void ReadZip(const std::string& path) {
    CFile file;
    file.Open(path.c_str());
    // If the directory can't be read, the list is empty and no entry is unpacked.
    for (const ZipEntry& entry : ReadZipDirectory(file.Bytes()).value_or(std::vector<ZipEntry>()))
        ReadZipEntry(file.Bytes(), entry);
}

// Runs a script that the loader accepts, with little time and memory. The script may fail in any way, but it
// mustn't damage the process.
void RunOldScript(const std::string& path) {
    constexpr int kInstructions = 20000;
    constexpr std::size_t kMaxMemory = 8 << 20;
    std::size_t memory = 0;
    // Lua calls this function to allocate, resize and free. Only growth beyond 8 MB is refused,
    // because Lua relies on shrinking to succeed. After a refusal the old block stays valid and
    // Lua raises a memory error. A new size of 0 means that the block is freed.
    const auto allocate = [](void* used, void* block, std::size_t oldSize, std::size_t newSize) -> void* {
        std::size_t& all = *static_cast<std::size_t*>(used);
        if (newSize > oldSize && all + newSize - oldSize > kMaxMemory) return nullptr;
        // When a block shrinks, the unsigned difference wraps around, and the sum wraps back. With
        // 1000 bytes in use, a change from 100 to 40 leaves 940.
        all += newSize - oldSize;
        if (newSize > 0) return std::realloc(block, newSize);
        std::free(block);
        return nullptr;
    };
    CFile file;
    file.Open(path.c_str());
    // The state keeps the pointer to `memory` and uses it until `lua_close`, so the variable must
    // outlive the state.
    lua_State* state = lua_newstate(allocate, &memory);
    for (const auto library : {LuaLibrary::Base, LuaLibrary::String, LuaLibrary::Math, LuaLibrary::Table})
        OpenLuaLibrary(state, library);
    const auto end = [](lua_State* late, lua_Debug*) {
        // The script may catch this error. So the error is raised again after each further instruction.
        lua_sethook(late, lua_gethook(late), LUA_MASKCOUNT, 1);
        luaL_error(late, "enough");
    };
    // Stops the script after 20000 instructions. Otherwise an endless loop would run into the
    // fuzzer's time limit and count as a hang.
    lua_sethook(state, end, LUA_MASKCOUNT, kInstructions);
    const std::string_view chunk{reinterpret_cast<const char*>(file.Bytes().data()), file.Size()};
    // The protected call catches the errors of the script, including those from the hook and from
    // a lack of memory. An uncaught error would make Lua abort the process, which the fuzzer would
    // save as a finding.
    if (LoadLua50Chunk(state, chunk, "a")) lua_pcall(state, 0, 0, 0);
    lua_close(state);
}

// Only compiles the text and never runs it, so no limits on instructions are set here.
void ReadScript(const std::string& path) {
    CFile file;
    file.Open(path.c_str());
    lua_State* state = luaL_newstate();
    LoadLuaText(state, {reinterpret_cast<const char*>(file.Bytes().data()), file.Size()}, "a");
    lua_close(state);
}

// Reads a table from the process of a player's script. The script may have taken over that process, so the
// table may contain anything.
void ReadTable(const std::string& path) {
    CFile file;
    file.Open(path.c_str());
    ByteReader table(file.Bytes().data(), file.Size());
    lua_State* state = luaL_newstate();
    // Leaves a table on the stack, into which the damaged one is merged. It shares the keys `old`
    // and `call` with the table from `MakeTable`: `old` is a table in both, but `call` is a
    // function here and a number there.
    luaL_dostring(state, "return {old = {kept = 1}, call = print}");
    MergeLuaTable(table, state);
    lua_close(state);
}

// The table mixes a list with named values and has tables within tables, so that damage can reach
// each of these cases.
std::string MakeTable() {
    lua_State* state = luaL_newstate();
    luaL_dostring(state, "return {1, true, 'text', old = {kept = 2, deep = {{}}}, call = 5}");
    MessageWriter letter;
    WriteLuaTable(state, letter);
    lua_close(state);
    return letter.GetBytes();
}

std::string ReadOldScript(const char* name) {
    std::ifstream in(std::filesystem::path(LUA50_FOLDER) / name, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
}

// Each of the three files is stored with different flags, so one archive leads through several
// ways of unpacking. The 300 equal letters give the compression something to shorten.
std::string MakeArchive(std::uint32_t version) {
    CPakWriter archive;
    archive.Add("data\\a.txt", std::string(300, 'a'), pak::kDeflated | pak::kScrambledCycled);
    archive.Add("data\\b.act", "b", pak::kScrambledHead);
    archive.Add("data\\c", "c", 0);
    const auto bytes = archive.Build(version);
    return {bytes.begin(), bytes.end()};
}

// The two kinds of file differ in how they hold lightmaps: as an entry in the list of the file, or
// as blocks with separate data of 40 bytes.
std::string MakeGround(bool hasBlocks) {
    GroundFile file{.width = 1, .height = 1, .textures = {"a.bmp"}};
    file.surfaces.resize(1);
    file.cubes.resize(1);
    if (hasBlocks) return WriteGround(file, {{{0, 0, 0, 0}}}, std::string(40, 'x'));
    file.lightmaps.resize(1);
    return WriteGround(file);
}

// Each list gets one element. With empty lists, the code that reads the elements would hardly run.
std::string MakeWorld(int major, int minor) {
    WorldFile file{.major = major, .minor = minor, .groundFile = "a.gnd", .attrFile = "a.gat"};
    file.models.resize(1);
    file.sounds.resize(1);
    file.effects.resize(1);
    return WriteWorld(file);
}

// Node "a" names "b" as its parent, although "b" comes later in the list. So the reader has to
// resolve a name that it meets before the node itself.
std::string MakeModel(int minor) {
    ModelNode node{.name = "a", .parent = "b"};
    node.vertices.resize(3);
    node.texVertices.resize(1);
    node.faces = {{{0, 1, 2}, {}}};
    node.rotKeys.resize(2);
    ModelFile file{{"a.bmp"}, "a", {node, {.name = "b"}}, {{}}};
    file.minor = minor;
    return WriteModel(file);
}

// Returns an animated model of a triangle with two frames.
std::string AnimatedModel() {
    StringWriter out;
    out.Bytes("any!").U8(1).U8(3).Skip(20).U32(2).U32(2).Skip(20);
    out.U32(1).FixedText("a.bmp", 40).FixedText("a", 40);
    // The skipped part at the end holds the positions: 2 frames with 3 vertices of 12 bytes each,
    // which is 72 bytes.
    out.U32(1).U32(0x12345678).FixedText("a", 40).Skip(40).U32(1).U32(0).U32(3).Skip(2 * 3 * 12);
    out.U32(1).U32(0).Skip(2 * 12).U32(1).Add(RsmFace{{0, 1, 2}, {}}).U32(0x12345678);
    return out.GetBytes();
}

// Each row has an extension, intact files and a reader. The extension also decides which saved
// findings are read by that row. The fuzzer takes the rows in turn, so a new row gets as many
// files as the others.
std::vector<Format> Formats(TempClientFolder& folder) {
    // This name differs from "a_0", so the fuzzer never overwrites the figure that `ReadAnimation`
    // needs.
    folder.Write("figure_0.gr2", WriteGrannyFile(MakeFigure()));
    const Picture picture{24, 24, std::vector<std::uint32_t>(24 * 24, 0xff336699)};
    const IndexedPicture indexed{4, 1, {0, 1, 2, 3}, {}};
    SpriteSheet sheet{.images = {{3, 2, {0, 0, 0, 1, 2, 0}}}, .trueColorImages = {picture}};
    const std::string codedSheet = WriteSpriteSheet(sheet);
    // The sheet was already written once above. Changing the version only now gives a second file
    // with the same images in the other format. The actions below are also written in two
    // versions.
    sheet.version = 0x200;
    ActionFile actions{.actions = {{{.clips = {{}}, .event = 0, .attachPoints = {{}}}}}, .events = {"atk"}};
    const std::string newActions = WriteActions(actions);
    actions.version = 0x201;
    return {
        {"act", {newActions, WriteActions(actions)}, Load<CActRes>()},
        {"rma", {"#rsxname \"a b\"\n#action 1 2 3 4 5 // x\n#shadowzoom 1"}, Load<CRmaRes>()},
        {"gat", {WriteAltitude(2, 1, std::vector<AttrCell>(2))}, Load<C3dAttr>(UseAltitude)},
        {"bmp",
         {WriteBmp(picture), WriteScrambledBmp(picture), WriteIndexedBmp(indexed),
          WriteScrambledIndexedBmp(indexed)},
         Load<CBitmapRes>()},
        {"tga", {WriteTga(picture)}, Load<CBitmapRes>()},
        {"jpg", {WriteJpg(picture)}, Load<CBitmapRes>()},
        {"ebm", {WriteEmblem(WriteBmp(picture))}, Load<CEmblemRes>()},
        {"str", {WriteEffect({{{"a.bmp"}, {{}}}, {}})}, Load<CEZeffectRes>()},
        {"gnd", {MakeGround(false), MakeGround(true)}, Load<CGndRes>(UseGround)},
        {"imf", {WriteLayerOrder({{{{}, {}}}})}, Load<CImfRes>()},
        {"rsm", {MakeModel(1), MakeModel(4), MakeModel(5)}, Load<C3dModelRes>()},
        {"rsx", {AnimatedModel()}, Load<C3dAnimModelRes>()},
        {"gr2", {WriteGrannyFile(MakeFigure())}, Load<C3dGrannyModelRes>(UseJointedModel)},
        {"motion", {WriteGrannyFile(MakeFigureMotion(kGrannyMove))}, ReadAnimation},
        {"pal", {WritePalette({})}, Load<CPaletteRes>()},
        {"spr", {codedSheet, WriteSpriteSheet(sheet)}, Load<CSprRes>(UseSheet)},
        {"wav", {WriteWave(std::vector<std::int16_t>(2000), 8000)}, Load<CWave>()},
        {"rsw", {MakeWorld(1, 4), MakeWorld(2, 0)}, Load<C3dWorldRes>()},
        {"kvf", {MakeArchive(0x103), MakeArchive(0x200)}, ReadArchive},
        {"xml", {"<a><1>&lt;</1><!-- b --><c/></a>"}, ReadXml},
        {"lub",
         {ReadOldScript("loops.lub"), ReadOldScript("loops-stripped.lub"),
          ReadOldScript("values-stripped.lub")},
         RunOldScript},
        {"lua", {ReadOldScript("loops.lua"), "--[[ [[a]] ]] b = [=[c]=] for d in 5do end"}, ReadScript},
        {"table", {MakeTable()}, ReadTable},
        {"zip", {WriteZip({{"a", "a"}, {"b", "b", false}})}, ReadZip},
    };
}

}  // namespace

// Without arguments the duration is 0. Then only the intact files and the saved findings are read,
// with no random damage.
int main(int argc, char** argv) { return Fuzz(Formats, argc, argv); }
