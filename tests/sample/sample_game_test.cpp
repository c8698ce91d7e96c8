// The sample game must be complete, and the client must start with it without any error message.
#include <gtest/gtest.h>

#include <cmath>
#include <cstdio>
#include <map>
#include <sstream>

#include "core/act_res.h"
#include "core/attr_res.h"
#include "core/bitmap_res.h"
#include "core/gnd_res.h"
#include "core/granny_model_res.h"
#include "core/imf_res.h"
#include "core/lua_state.h"
#include "core/model_res.h"
#include "core/palette_res.h"
#include "core/res_mgr.h"
#include "core/resource_types.h"
#include "core/service.h"
#include "core/spr_res.h"
#include "core/texture_source.h"
#include "core/wave.h"
#include "core/world_res.h"
#include "platform/window.h"
#include "render/embedded_fonts.h"
#include "render/texts/language.h"
#include "render/texts/msg_strings.h"
#include "sample/content_ids.h"
#include "sample/game/gates.h"
#include "sample/servers/zone/inventory.h"
#include "session/character/common_sprites.h"
#include "session/character/job_names.h"
#include "session/character/sprite_paths.h"
#include "session/chat/chat_state.h"
#include "session/hot_keys.h"
#include "session/items/item_pictures.h"
#include "session/items/item_tables.h"
#include "session/map/map_tables.h"
#include "session/options.h"
#include "session/session.h"
#include "session/session_tables.h"
#include "session/skills/skill_book.h"
#include "shell/client_info.h"
#include "tests/support/client_folder.h"
#include "tests/support/sample_folder.h"

namespace {

class SampleGame : public testing::Test {
protected:
    // The order matters: the files must be in the folder before the archives are added, and the
    // client info is read from them before the language is chosen and the session starts. The
    // folder itself already exists, since members are constructed before SetUp.
    void SetUp() override {
        CopySampleGame(platform::ClientFolder());
        RegisterResourceTypes();
        ASSERT_TRUE(g_fileMgr.AddPak("data.kvf"));
        ASSERT_TRUE(g_fileMgr.AddPak("rdata.kvf"));
        ASSERT_TRUE(ReadClientInfo("clientinfo.xml"));
        ChooseLanguage();
        g_session.Init();
        g_session.Start();
    }
    // Makes each test fail if the client has reported any error, even when nothing else in the
    // test noticed it. It runs while the folder still exists.
    void TearDown() override { EXPECT_EQ(TempClientFolder::Errors(), std::vector<std::string>()); }

    TempClientFolder m_folder;
};

}  // namespace

TEST_F(SampleGame, ItemDescriptionsHaveTheRightWeight) {
    for (const auto& [id, item] : g_itemTable) {
        const auto& lines = item.identified.description;
        ASSERT_FALSE(lines.empty()) << id;
        // If the last line has another form, sscanf leaves the -1 in place. This gives -10, which
        // can't be the weight of an item.
        float weight = -1;
        std::sscanf(lines.back().c_str(), "Weight: %f", &weight);
        const SampleItemList bag{.items = {{.index = 1, .itemId = id, .count = 1}}};
        // GetWeight counts in tenths, so a line "Weight: 2.5" must match 25. Rounding is needed
        // because the product of a float may lie just below the whole number.
        EXPECT_EQ(std::lround(10 * weight), GetWeight(bag)) << id;
    }
}

TEST_F(SampleGame, EnglishTextsHaveTheKoreanPlaceholders) {
    const auto read = [] {
        std::vector<std::string> texts;
        for (int i = 0; i < kMsgStringCount; ++i) texts.emplace_back(GetMsgStringRaw(TextId{i}));
        return texts;
    };
    // Collects the letter of each placeholder in order: "%2d of %s" gives "ds". Formatting reads
    // its arguments by these letters, so another letter or order in one language would take the
    // wrong argument.
    const auto placeholders = [](std::string_view text) {
        std::string letters;
        // If there is no further "%", find returns a value beyond the size and the loop ends. The
        // step of 2 passes over the character after the "%", so "%%" counts once and its second
        // half doesn't begin a new placeholder.
        for (std::size_t i = 0; (i = text.find('%', i)) < text.size(); i += 2) {
            const std::size_t letter = text.find_first_of("%sdcuxf", i + 1);
            if (letter < text.size()) letters += text[letter];
        }
        return letters;
    };
    // The English texts are copied before the Korean table is loaded, because both are read
    // through the same function.
    const std::vector<std::string> english = read();
    g_serviceType = kKoreanService;
    LoadMsgStringTable();
    const std::vector<std::string> korean = read();
    for (std::size_t i = 0; i < english.size(); ++i) {
        // Only texts that exist in English are compared. The text of the mail date is left out of
        // the comparison.
        if (english[i].empty() || english[i] == "NO MSG" || i == kTextMailDate) continue;
        EXPECT_NE(korean[i], "NO MSG") << i;
        EXPECT_EQ(placeholders(korean[i]), placeholders(english[i])) << i;
    }
}

TEST_F(SampleGame, HasTheTablesAndScriptsOfTheSession) {
    EXPECT_STREQ(MsgStr(kTextAskAgree), "Do you agree?");
    EXPECT_EQ(GetItemTableEntry(kTonic).identified.name, "Herb Tonic");
    EXPECT_EQ(GetItemTableEntry(kKnife).unidentified.description.size(), 2u);
    EXPECT_EQ(GetMapDisplayName("meadow.gat"), "Sunrise Meadow");

    EXPECT_EQ(CountHotKeys(0), 36);
    EXPECT_EQ(GetHotKey(1, 1).command, "Alt + Q");
    EXPECT_EQ(GetHotKey(1, 32).modifiers, 18) << "a script sets this key at each start";
    EXPECT_EQ(GetSkillName(15), "Strong Blow");
    EXPECT_TRUE(IsLevelUseSkill(15));
    std::string description;
    // The letters before ">" describe the arguments, here three numbers, and the one after it the
    // result, a string that is written to the last argument.
    EXPECT_TRUE(g_session.m_lua->CallLuaFunc("GetSkillDescript", "ddd>s", 1, 15, 1, &description));
    EXPECT_NE(description.find("Strong Blow"), std::string::npos);
    EXPECT_EQ(g_session.m_tables.accessoryNames[1], "_리본");
    EXPECT_EQ(g_session.m_tables.classNames[kHare], "MEADOW_HARE");
    EXPECT_EQ(g_session.m_chat.tabsOn.size(), 2u);

    g_session.m_skillBook.BuildTrees(1);
    EXPECT_GT(g_session.m_skillBook.trees[0].Count(), 3) << "the tree has skills of the novice";

    g_session.m_options.musicVolume = 40;
    g_session.m_options.Save();
    // The script's group 2 is the group 1 of GetHotKey, where the new key is checked below.
    g_session.m_lua->CallLuaFunc("ChangeUserHotKey", "ddsdd", 2, 1, "Equipment", platform::kKeyNumpad0 + 5,
                                 17);
    g_session.m_lua->CallLuaFunc("SaveUserHotKeys", "s", "data\\UserKeys_s.lua");
    // Starts the session again, as the next start of the client would. The options and hot keys
    // saved above must still apply after it.
    g_session.Start();
    EXPECT_EQ(g_session.m_options.musicVolume, 40) << "the options are saved";
    EXPECT_EQ(GetHotKey(1, 1).command, "Ctrl + Num 5") << "the hot keys are saved";
}

namespace {

// Images of the login windows, below the folder of the interface. Each name exists with each of the endings.
struct Pictures {
    // Separated by spaces, so a name can't contain one. It may begin with a subfolder.
    const char* names;
    const char* endings;  // A "." stands for no ending.
};
// Each row is multiplied out: "btn_ok" with ". _a _b" stands for btn_ok.bmp, btn_ok_a.bmp and
// btn_ok_b.bmp. A name may be in several rows, such as btn_del, which also needs the ending "_c".
constexpr Pictures kPictures[] = {
    {"btn_ok btn_cancel btn_back btn_next btn_make btn_del btn_del_res btn_cancel_res btn_charge btn_big_ok "
     "btn_big_next btn_big_cancel btn_big_change btn_big_unused btn_big_used login_interface\\btn_connect "
     "login_interface\\btn_exit login_interface\\btn_request login_interface\\btn_intro "
     "login_interface\\btn_change_name replay_interface\\btn_replay",
     ". _a _b"},
    {"btn_del btn_big_change btn_big_unused", "_c"},
    {"esc_01 esc_02 esc_03 esc_04 esc_05", "a b c"},
    {"basic_interface\\0 basic_interface\\5 basic_interface\\9 basic_interface\\reset", "-a -b -c"},
    {"login_interface\\arw-str login_interface\\arw-agi login_interface\\arw-vit login_interface\\arw-int "
     "login_interface\\arw-dex login_interface\\arw-luk",
     "0 1"},
    {"basic_interface\\sys_base_ basic_interface\\sys_close_ basic_interface\\sys_mini_", "on off"},
    {"basic_interface\\titlebar basic_interface\\btnbar", "_left _mid _right"},
    {"basic_interface\\btnbar", "_left2 _mid2 _right2"},
    {"basic_interface\\txtbox_btn", "_a _b _c"},
    {"basic_interface\\itemwin", "_left _mid _right"},
    {"sysbox", "_lu _mu _ru _lm _rm _ld _md _rd"},
    {"basic_interface\\sysboxs", "_lu _ru _ld _rd"},
    {"basic_interface\\tab_item basic_interface\\tab_quest basic_interface\\tab_cmd", "_01 _02"},
    {"scroll0up scroll0down scroll1left scroll1right checkbox_0 checkbox_1 btn_resize colorchip win_msgbox "
     "win_msgbox1 "
     "basic_interface\\2ndpassword_bg login_interface\\win_login login_interface\\win_service "
     "login_interface\\win_selectmap login_interface\\chk_saveon login_interface\\chk_saveoff "
     "login_interface\\win_select2 login_interface\\box_select login_interface\\win_make "
     "login_interface\\name-edit "
     "login_interface\\change_name login_interface\\selCharForIntergration "
     "login_interface\\selCharForIntergration2 "
     "login_interface\\title login_interface\\select login_interface\\warning",
     "."},
};

// Splits at white space by reading word after word from a stream. The empty braces become the
// iterator that marks the end, and a text without words gives an empty list.
std::vector<std::string> Words(const char* text) {
    std::istringstream words(text);
    return {std::istream_iterator<std::string>(words), {}};
}

void ExpectPictures() {
    for (const Pictures& row : kPictures) {
        for (const std::string& name : Words(row.names)) {
            for (const std::string& ending : Words(row.endings)) {
                const std::string path = "유저인터페이스\\" + name + (ending == "." ? "" : ending) + ".bmp";
                const auto* picture = GetResMgr()->Get<CBitmapRes>(path.c_str());
                // Stops at the first missing image, but leaves only this function, so the checks
                // of people and models still run.
                ASSERT_TRUE(picture != nullptr && picture->GetWidth() > 0) << name << ending;
            }
        }
    }
    EXPECT_FALSE(ListLoadingPictures().empty());
}

void ExpectPeople() {
    for (const int sex : {0, 1}) {
        for (int job = 0; job <= 6; ++job) {
            const auto* act = GetResMgr()->Get<CActRes>(GetBodyActName(job, sex).c_str());
            ASSERT_NE(act, nullptr);
            EXPECT_NE(GetResMgr()->Get<CSprRes>(GetBodySprName(job, sex).c_str()), nullptr);
            EXPECT_NE(GetResMgr()->Get<CImfRes>(GetImfName(job, sex).c_str()), nullptr);
            // The actions of a body are counted with their directions, so 13 * 8 = 104 must be
            // there for each job and sex.
            EXPECT_EQ(act->GetActionCount(), 104) << "13 actions with 8 directions each";
        }
        for (int style = 0; style < 28; ++style) {
            int head = style;
            const auto* act = GetResMgr()->Get<CActRes>(GetHeadActName(head, sex).c_str());
            const auto* spr = GetResMgr()->Get<CSprRes>(GetHeadSprName(head, sex).c_str());
            ASSERT_TRUE(act != nullptr && spr != nullptr) << style;
            // The action file only names its images by kind and number. Looking one up in the
            // sprite shows that the two files belong together.
            const CSprClip& clip = act->GetMotion(7, 0).GetClip(1);
            EXPECT_NE(spr->GetImage(clip.imageKind, clip.imageIndex), nullptr);
            // Each of the 28 styles needs eight palettes for each sex, 448 files in all.
            for (int color = 1; color <= 8; ++color) {
                const std::string palette = GetHeadPaletteName(style, 0, sex, color);
                EXPECT_NE(GetResMgr()->Get<CPaletteRes>(palette.c_str()), nullptr) << palette;
            }
        }
        const std::string shield = GetShieldActName(1, sex, kBuckler);
        EXPECT_NE(GetResMgr()->Get<CActRes>(shield.c_str()), nullptr) << shield;
        for (const int gear : {1, 8, 999}) {
            const std::string name = GetAccessoryActName(1, sex, gear);
            EXPECT_NE(GetResMgr()->Get<CActRes>(name.c_str()), nullptr) << gear;
        }
    }
}

void ExpectModels() {
    constexpr int kGuildFlag = 722, kWoodenFigure = 1287;
    // The model code asks this callback for the file name of a class, so it is set before the
    // first model is loaded. The returned pointer must stay valid after the call, so the name has
    // to be one that is stored elsewhere.
    g_getClassFileName = [](int classId) { return GetClassName(classId).c_str(); };
    const auto model = [](int classId) {
        return GetResMgr()->Get<C3dGrannyModelRes>(GetClassName(classId).c_str());
    };
    ASSERT_NE(model(kGuildFlag), nullptr);
    EXPECT_EQ(model(kGuildFlag)->GetMeshCount(), 2);

    C3dGrannyModelRes* figure = model(kWoodenFigure);
    ASSERT_NE(figure, nullptr);
    const auto instance = figure->Instantiate();
    // Each motion from standing onwards must have an animation that can be played on this figure.
    for (int motion = kGrannyStand; motion < kGrannyMotions; ++motion)
        EXPECT_NE(figure->PlayAnimation(motion, *instance, nullptr, 1), nullptr) << motion;
    g_grannyAnimStore.Clear();
    // The callback is global, so it is removed again and doesn't reach into other tests.
    g_getClassFileName = nullptr;
}

}  // namespace

TEST_F(SampleGame, HasAllImagesCharactersModelsAndSounds) {
    // Nothing is checked here directly. An error reported while loading makes TearDown fail the
    // test.
    PreloadCommonSprites();
    ExpectPictures();
    ExpectPeople();
    ExpectModels();
    EXPECT_NE(GetResMgr()->Get<CWave>("버튼소리.wav"), nullptr);
    // Goes through the whole item table, so a new item without an image is noticed.
    for (const auto& [id, item] : g_itemTable)
        EXPECT_NE(GetResMgr()->Get<CBitmapRes>(GetItemBmpNameById(std::to_string(id), true).c_str()),
                  nullptr);
}

namespace {

void ExpectPicture(const std::string& name) {
    EXPECT_NE(GetResMgr()->Get<CBitmapRes>(name.c_str()), nullptr) << name;
}

// Checks the images that a model requests while it is loading.
class PictureCheck : public NoTextures {
public:
    // Puts this object in place of the real texture source for as long as it exists. It must
    // therefore be created before the models are loaded.
    PictureCheck() { SetTextureSource(this); }
    ~PictureCheck() override { SetTextureSource(nullptr); }

    // Looks for the image in the resource manager and returns null, so no texture is created and
    // no window is needed. The caller must accept null.
    CTexture* Acquire(const char* name, bool) override {
        ExpectPicture(name);
        return nullptr;
    }
};

// A cell can be walked on unless its type is 1 or 5. Positions outside the map have no cell and
// count as closed.
bool IsOpen(const C3dAttr& altitude, int x, int z) {
    const AttrCell* cell = altitude.GetCell(x, z);
    return cell != nullptr && cell->type != 1 && cell->type != 5;
}

}  // namespace

namespace {

// Checks a map and all files that it refers to. Returns its altitudes, or null if a file is missing.
const C3dAttr* ExpectMap(const std::string& map) {
    SCOPED_TRACE(map);
    const auto* world = GetResMgr()->Get<C3dWorldRes>((map + ".rsw").c_str());
    if (world == nullptr) return nullptr;
    for (const RswModel& placed : world->m_models) {
        const auto* model = GetResMgr()->Get<C3dModelRes>(placed.modelFile.c_str());
        // The model file alone isn't enough: the node that the map places must exist in it too.
        EXPECT_TRUE(model != nullptr && model->FindNode(placed.nodeName) != nullptr) << placed.modelFile;
    }
    for (const RswSound& sound : world->m_sounds)
        EXPECT_NE(GetResMgr()->Get<CWave>(sound.waveFile.c_str()), nullptr) << sound.waveFile;
    ExpectPicture("유저인터페이스\\map\\" + map + ".bmp");

    const auto* ground = GetResMgr()->Get<CGndRes>(world->m_groundFile.c_str());
    const auto* altitude = GetResMgr()->Get<C3dAttr>(world->m_attrFile.c_str());
    if (ground == nullptr || altitude == nullptr) return nullptr;
    for (int i = 0; i < ground->GetTextureCount(); ++i) ExpectPicture(ground->GetTextureName(i));
    // Each cell of the ground is divided into two cells of altitudes in each direction, so a
    // ground 50 wide needs altitudes 100 wide.
    EXPECT_EQ(altitude->GetWidth(), 2 * ground->GetWidth());
    return altitude;
}

}  // namespace

TEST_F(SampleGame, HasAllFontsForTheChat) {
    // Loading reports a problem with the fonts on the standard error output. It is captured only
    // around the loading, and any text in it fails the test.
    testing::internal::CaptureStderr();
    LoadEmbeddedFonts();
    const std::string missed = testing::internal::GetCapturedStderr();
    ReleaseEmbeddedFonts();
    EXPECT_EQ(missed, "");
}

TEST_F(SampleGame, HasMapsWithDoorsBetweenThem) {
    // Must stay alive while the maps are loaded below, because their models ask it for their
    // textures.
    const PictureCheck pictures;
    std::map<std::string, const C3dAttr*> maps;
    for (const char* name : {"meadow", "room"}) {
        maps[name] = ExpectMap(name);
        ASSERT_NE(maps[name], nullptr) << name;
    }
    const C3dAttr& meadow = *maps["meadow"];
    // Covers the 3 by 3 cells from (49, 49) to (51, 51). For example, i = 5 is the cell (51, 50).
    for (int i = 0; i < 9; ++i)
        EXPECT_TRUE(IsOpen(meadow, 49 + i % 3, 49 + i / 3)) << "the player can stand at the start position";
    EXPECT_TRUE(IsOpen(meadow, 59, 47)) << "the player can walk on the bridge";
    EXPECT_FALSE(IsOpen(meadow, 59, 57)) << "the player can't walk into the pond";
    EXPECT_TRUE(IsOpen(meadow, kGates[0].from.x, 56))
        << "a click on the upper half of the door leads to a free cell";
    EXPECT_FALSE(IsOpen(meadow, kGates[0].from.x, 59)) << "the house has no back door";
    // Counting from 100 keeps the leading zero: 100 without its first digit is "00", which gives
    // water000.jpg. The last frame, 131, gives water031.jpg.
    for (int frame = 100; frame < 132; ++frame)
        ExpectPicture("워터\\water0" + std::to_string(frame).substr(1) + ".jpg");

    for (const Gate& gate : kGates) {
        // Both ends of a gate must be free, since the player walks into one and appears at the
        // other. A gate to a map that isn't in the list above makes at() throw, which fails the
        // test.
        for (const GatePosition& place : {gate.from, gate.to})
            EXPECT_TRUE(IsOpen(*maps.at(place.map), place.x, place.y))
                << place.map << " " << place.x << " " << place.y;
    }
    EXPECT_TRUE(IsIndoorMap("room.rsw"));
    ASSERT_NE(GetViewPoint("room.rsw"), nullptr);
}
