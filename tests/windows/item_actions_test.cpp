// What a player can do with items, skills and quests, and in the windows of the game's menu.
#include "platform/settings.h"
#include "render/mouse.h"
#include "session/actor_options.h"
#include "session/character/jobs.h"
#include "session/character/player_state.h"
#include "session/chat/chat_commands.h"
#include "session/companions/companions.h"
#include "session/items/item_rules.h"
#include "session/items/storage.h"
#include "session/map/map_tables.h"
#include "session/map/memorial_dungeon.h"
#include "session/npc/quests.h"
#include "session/options.h"
#include "session/session_tables.h"
#include "session/skills/shortcuts.h"
#include "session/skills/skill_book.h"
#include "shell/tips.h"
#include "tests/windows/item_fixture.h"
#include "tests/windows/window_actions.h"
#include "ui/controls/check_box.h"
#include "ui/window_requests.h"
#include "windows/crafting/make_target_wnd.h"
#include "windows/items/item_collection_wnd.h"
#include "world/actors/actor_records.h"

namespace {

// Runs tables of small player actions against the windows and checks what each one leads to. A row
// names a window, may prepare it in afterOpening, lists clicks and typed texts as steps, and
// expects a text, an opened window, a request or a condition. The constructor of ItemActions
// writes client files and fills global tables, while PrepareSession fills the session with the
// items, skills, quest and dungeon that the rows refer to. The conditions are functions, because
// they have to be evaluated after the steps and not when the table is built.
constexpr int kPear = 501, kApple = 502, kKnife = 1201, kFoxCard = 4001, kBook = 4060;
// The ids of the skills appear in texts: the Lua functions below turn kBow into "Skill 6" and
// describe kAxe as "About 5".
constexpr int kQuest = 7001, kAxe = 5, kBow = 6, kShovel = 7;
constexpr std::int64_t kEnd = 86400 * 100;

// The icon is also the name of the bitmap that the rows click. The level 3 leaves room to go down
// and up again with the arrows, and the rows for the skill list count from it.
SkillInfo MakeSkill(int id, const char* icon, int cell) {
    SkillInfo skill;
    skill.id = id;
    skill.name = icon;
    skill.treePos = cell;
    skill.type = kSkillAtActor;
    skill.level = skill.spCost = 3;
    skill.maxLevel = 10;
    return skill;
}

// The card in the knife gives its description a picture to click, "foxcard", which leads on to the
// description of the card.
ItemInfo MakeKnife() {
    ItemInfo knife = MakeItem(3, kKnife, 1, kWeaponItem);
    knife.cards = {kFoxCard};
    return knife;
}

class ItemActions : public WindowActionTest {
protected:
    ItemActions() {
        // The files must be written before LoadItemTables reads them.
        screen.Folder().Write("IdNum2ItemDisplayNameTable.txt",
                              "501#Pear#\r\n502#Apple#\r\n1201#Knife#\r\n4001#Fox card#\r\n");
        screen.Folder().Write("book\\4060.txt", "%ff8000\r\nOnce upon a time\r\n");
        LoadItemTables();
        // This gives the card the bitmap name that ClickBitmap("foxcard") looks for.
        GetOrAddItemTableEntry(kFoxCard).unidentified.resName = "foxcard";
        g_cardTable[kFoxCard] = {"fox", "Foxy", ""};
        g_bookItemTable[kBook] = {};
        g_questDisplayTable[kQuest] = {"Hares", "small", "large", "Hunt them", "Hunt"};
    }
    // The tables are global and outlive the fixture, and so do settings that the windows have
    // saved. Without this, a later test would start with them.
    ~ItemActions() override {
        g_cardTable.clear();
        g_bookItemTable.clear();
        g_questDisplayTable.clear();
        platform::UserSettings().RemoveKey(g_clientInfo.registryKey);
    }

    void PrepareSession() override {
        // The reset comes first, because it would wipe out what the lines below put into the
        // session.
        ResetSession();
        // The windows ask Lua for the names of skills and keys, so these functions must exist
        // before a window opens. Each name contains the number that was asked for, so a row can
        // tell which skill it sees.
        screen.RunLua(
            "function GetSkillName(skill) return 'Skill ' .. skill end\n"
            "function GetSkillDescript(_, skill, _) return 'About ' .. skill end\n"
            "function IsLevelUseSkill() return true end\n"
            "function GetOriginalHotKeyListSize() return 60 end\n"
            "function GetHotKey(_, slot) return 65, 0, 'A', 'Action ' .. slot end\n");
        g_session.m_inventory.Assign({MakeItem(2, kPear, 5), MakeKnife(), MakeItem(4, kBook)});
        // Pear stands before Apple, so sorting by name has a visible effect. The two counts form
        // the text "3/600", by which a row finds the search box.
        g_session.m_storage.items.Assign(
            {MakeItem(1, kPear, 5), MakeItem(2, kApple, 7), MakeItem(3, kFoxCard, 1, kCardItem)});
        g_session.m_storage.itemCount = 3;
        g_session.m_storage.maxItemCount = 600;
        g_session.m_playerOption = kOptionCarts;
        g_session.m_homun.job = kFirstHomunculus;
        // The two targets have different numbers, so the 22 in the quest window can only belong to
        // the fox.
        QuestRecord& quest = g_session.m_quests.Edit(kQuest);
        quest.isActive = true;
        quest.targetCount = 2;
        quest.targets = {QuestTarget{1063, 11, "Hare"}, {1064, 22, "Fox"}};
        g_session.m_tables.mapPosTable = {
            true, {{{"meadow.rsw", {100, 100, 200, 200}}}}, {}, {{0, {0, 0, 640, 480}}}};
        MemorialDungeon& dungeon = g_session.m_memorialDungeon;
        dungeon.name = "Deep cave";
        dungeon.queueNumber = 12;
        dungeon.endsAt = dungeon.closesAt = kEnd;
        SkillBook& book = g_session.m_skillBook;
        book.trees[0].Add(MakeSkill(kAxe, "axe", 0));
        book.trees[0].Add(MakeSkill(kBow, "bow", 9));
        // The axe needs the bow at level 7, while both skills have the level 3. So a 7 in the
        // skill list can only be the needed level.
        book.trees[0].Edit(kAxe, [](SkillInfo& skill) { skill.needs = {{kBow, 7}}; });
        g_session.m_options.describesSkills = true;
        // The first slot of each of the two shortcut windows gets the pear. The shortcut's own
        // count is 0, so the "5" that both windows show comes from the pears in the inventory.
        for (const int slot : {0, Shortcuts::kBarSlots}) g_session.m_shortcuts.Set(slot, {0, kPear, 0});
    }

    // The window is looked up when the check runs. The number is copied, because the returned
    // function outlives this call.
    static std::function<bool()> IsClosed(int window) {
        return [window] { return g_windowMgr.GetWindow(window) == nullptr; };
    }
    // Returns a function that checks whether the window shows these texts in this order.
    std::function<bool()> ShowsTexts(int window, const char* first, const char* second = nullptr) {
        // The search for the second text starts where the first was found. With "Pear" before
        // "Apple" in the window, the pair "Apple", "Pear" fails and "Pear", "Apple" succeeds.
        // Without a second text, finding the first is enough.
        return [=, this] {
            const auto texts = screen.ReadTexts(g_windowMgr.GetWindow(window));
            const auto place = std::ranges::find(texts, first);
            return place != texts.end() &&
                   (second == nullptr || std::find(place, texts.end(), second) != texts.end());
        };
    }
};

}  // namespace

TEST_F(ItemActions, DescribeItems) {
    // The item is copied into the function, because the temporary from MakeKnife or MakeItem is
    // gone when the row runs.
    const auto look = [](const ItemInfo& item) { return [item] { ShowItemInfo(item); }; };
    const auto lookAtKnife = look(MakeKnife()), lookAtCard = look(MakeItem(1, kFoxCard, 1, kCardItem)),
               lookAtBook = look(MakeItem(4, kBook));
    // The pet's data goes to the open description, so the item must be shown before the window is
    // asked.
    const auto lookAtEgg = [] {
        ShowItemInfo(MakeItem(5, 9001, 1, kPetEggItem));
        PetInfo pet;
        pet.name = "Rex";
        g_windowMgr.Ask(kItemCollectionWnd, kShowPetInEgg, pet);
    };
    const auto hasNoPicture = [] {
        constexpr int kPicture = 194;
        return UIScreen::FindControl(kItemCollectionWnd, kPicture) == nullptr;
    };
    const auto compare = [] { g_windowMgr.Ask(kEquipWnd, kEquipmentIsShown, true); };
    // The cast isn't checked, so the window must have a control with this id and it must be a
    // check box.
    const auto isCompared = [] {
        return static_cast<UICheckBox*>(UIScreen::FindControl(kEquipWnd, kIdCheckBox))->IsChecked();
    };
    // Rows without steps check what opening alone leads to. The status window comes with the
    // equipment window: the first click on the status button closes it and the second opens it
    // again.
    CheckActions({
        {.window = kItemCollectionWnd,
         .steps = {ClickBitmap("foxcard")},
         .shows = "Fox card",
         .afterOpening = lookAtKnife},
        {.window = kItemCollectionWnd,
         .steps = {RightClickOn(ClickBitmap("foxcard"))},
         .opens = kCombinedCardItemCollectionWnd,
         .afterOpening = lookAtKnife},
        {.window = kItemCollectionWnd,
         .steps = {ClickBitmap("btn_view")},
         .isDone = ShowsTexts(kCardItemIllustWnd, "Fox card"),
         .afterOpening = lookAtCard},
        {.window = kItemCollectionWnd,
         .steps = {kTextReadBook},
         .shows = "Once upon",
         .afterOpening = lookAtBook},
        {.window = kItemCollectionWnd, .steps = {}, .isDone = hasNoPicture, .afterOpening = lookAtKnife},
        {.window = kItemCollectionWnd, .steps = {}, .shows = "Rex", .afterOpening = lookAtEgg},
        {.window = kEquipWnd, .steps = {kTextOpenCart}, .opens = kMerchantItemWnd},
        {.window = kEquipWnd, .steps = {kTextStatus}, .isDone = IsClosed(kStatusWnd)},
        {.window = kEquipWnd, .steps = {kTextStatus, kTextStatus}, .opens = kStatusWnd},
        {.window = kEquipWnd, .steps = {}, .isDone = isCompared, .afterOpening = compare},
        {.window = kShortCutWnd, .steps = {}, .shows = "5"},
        {.window = kQuickSlotWnd, .steps = {}, .shows = "5"},
        {.window = kShortCutWnd,
         .steps = {ClickBitmap("sys_close_off")},
         .isDone = [] { return !g_session.m_options.showsShortcutBars; }},
    });
}

TEST_F(ItemActions, SortAndSearchStorage) {
    // The windows of the storage's categories have consecutive ids, and the cards are 5 after the
    // first.
    constexpr int kCards = kItemStoreSubWnd + 5;
    // The typed "ear" is in the middle of "Pear", so the search must find parts of names. Apple
    // must be gone, too, or an unfiltered list would pass.
    const auto findsPearOnly = [this] {
        return ShowsTexts(kItemStoreFindWnd, "Pear")() && !ShowsTexts(kItemStoreFindWnd, "Apple")();
    };
    // The last three rows depend on their order, because each starts with the category windows
    // that the one before left behind. The second row shows that the button for going back
    // restores the unsorted order.
    CheckActions({
        {.window = kItemStoreWnd,
         .steps = {ClickBitmap("btn_sort")},
         .isDone = ShowsTexts(kItemStoreWnd, "Apple", "Pear")},
        {.window = kItemStoreWnd,
         .steps = {ClickBitmap("btn_sort"), ClickBitmap("btn_back")},
         .isDone = ShowsTexts(kItemStoreWnd, "Pear", "Apple")},
        {.window = kItemStoreWnd,
         .steps = {TextBoxAfter("3/600"), TypeText("ear"), ClickBitmap("btn_find")},
         .isDone = findsPearOnly},
        {.window = kItemStoreWnd, .steps = {ClickBitmap("카드-2")}, .isDone = ShowsTexts(kCards, "Fox card")},
        // When the storage opens, it reopens the category windows that were open before. So the window of the
        // cards is open again here. After a click has closed it, it stays closed.
        {.window = kItemStoreWnd, .steps = {ClickBitmap("카드-1")}, .isDone = IsClosed(kCards)},
        {.window = kItemStoreWnd, .steps = {}, .isDone = IsClosed(kCards)},
    });
}

TEST_F(ItemActions, UseItemsAndSkills) {
    constexpr int kGraffiti = 220;
    const auto write = [] {
        g_windowMgr.Ask(kGraffiStrboxWnd, kEnterSkillText, GroundSkillRecord{.skillId = kGraffiti});
    };
    // Two offers arrive one after the other. The second must replace the first, so the shovel,
    // "Skill 7", may not be in the list any more.
    const auto offer = [] {
        g_windowMgr.Ask(kSpellListWnd, kOfferSpells, 0, std::vector{kShovel});
        g_windowMgr.Ask(kSpellListWnd, kOfferSpells, 0, std::vector{kAxe, kBow});
    };
    // The request is missing if the window has posted nothing, so the pointer is tested before the
    // skill and the text are read.
    const auto hasWritten = [this] {
        const auto* const asked = screen.FindLastRequest(kModeSkillOnCellWithText);
        return asked != nullptr && std::get<0>(*asked).skillId == kGraffiti && std::get<1>(*asked) == "Hello";
    };
    const auto make = [] {
        g_windowMgr.GetWindow<UIMakeTargetResultWnd>(kMakeTargetResultWnd)->Show(kKnife, true);
    };
    const auto usesAxeAt = [](int level) {
        return [level] { return g_session.m_skillBook.useLevels[kAxe] == level; };
    };
    // The mouse leaves the list first, so that the cell under it can't influence what is read.
    const auto marksWhatItNeeds = [this] {
        screen.MoveMouseTo(0, 0);
        return player.CanRead("7");
    };
    // Cancelling the spell list still posts a choice, with the skill 0. The rows with arrows begin
    // at level 3 again each time: one click to the left gives 2, and left and right give 3. If the
    // level stayed from the row before, left and right would end at 2. The minimized list has the
    // arrows, too. The homunculus skill list is moved down to keep it off the button that is
    // clicked.
    CheckActions({
        {.window = kSpellListWnd,
         .steps = {"Skill 6", ClickBitmap("btn_ok")},
         .requests = DescribeRequest(kModeChooseAutoSpell, kBow),
         .afterOpening = offer},
        {.window = kSpellListWnd,
         .steps = {ClickBitmap("btn_cancel")},
         .requests = DescribeRequest(kModeChooseAutoSpell, 0),
         .afterOpening = offer},
        {.window = kSpellListWnd,
         .steps = {},
         .isDone = std::not_fn(ShowsTexts(kSpellListWnd, "Skill 7")),
         .afterOpening = offer},
        {.window = kGraffiStrboxWnd,
         .steps = {TypeText("Hello"), ClickBitmap("btn_ok")},
         .isDone = hasWritten,
         .afterOpening = write},
        {.window = kMakeTargetResultWnd,
         .steps = {},
         .shows = MsgStr(kTextHasBeenMade),
         .afterOpening = make},
        {.window = kNewSkillListWnd, .steps = {ClickBitmap("arw_left")}, .isDone = usesAxeAt(2)},
        {.window = kNewSkillListWnd,
         .steps = {ClickBitmap("arw_left"), ClickBitmap("arw_right")},
         .isDone = usesAxeAt(3)},
        {.window = kNewSkillListWnd,
         .steps = {ClickBitmap("sys_mini_off"), ClickBitmap("arw_left")},
         .isDone = usesAxeAt(2)},
        {.window = kNewSkillListWnd, .steps = {RightClickOn(ClickBitmap("axe"))}, .isDone = marksWhatItNeeds},
        {.window = kNewSkillListWnd,
         .steps = {ClickBitmap("axe")},
         .shows = "About 5",
         .isDone = [] { return g_windowMgr.GetWindow(kSkillDescribeWnd)->X() == g_mouse.X() + 24; }},
        {.window = kNewSkillListWnd,
         .steps = {ClickBitmap("axe"), ClickBitmap("sys_close_off")},
         .isDone = IsClosed(kSkillDescribeWnd)},
        {.window = kHomunInfoWnd,
         .steps = {ClickBitmap("btn_del")},
         .isDone = IsClosed(kHomunSkillListWnd),
         .afterOpening = [] { g_windowMgr.MakeWindow(kHomunSkillListWnd)->Move(0, 300); }},
    });
}

TEST_F(ItemActions, LookUpQuestsMapsAndTips) {
    // The expected text is made with the same formatting function for times, so the test doesn't
    // depend on the local time zone.
    const std::string end = FormatMsgTime(kTextDayAndTime, kEnd);
    // The state changes after the window has opened, so the window must follow the session while
    // it is shown.
    const auto become = [](MemorialDungeon::State state) {
        return [state] { g_session.m_memorialDungeon.state = state; };
    };
    // The map table names the file "meadow.rsw", but the command must contain "meadow.gat". The
    // arguments are read only after the command is known to exist and to be the map move.
    const auto movesToMeadow = [this] {
        const auto* const command = screen.FindLastRequest(kModeCommand);
        return command != nullptr && std::get<0>(*command) == kSlashMapMove &&
               std::get<1>(*command)[0] == "meadow.gat";
    };
    // This file in the client folder is what the row for the map move adds before it clicks the
    // name of the map.
    const auto becomeOperator = [this] { screen.Folder().Write("xofyldas.lub", ""); };
    // The setting may be on or off when the test starts. The old value is kept, and the row just
    // expects the opposite.
    const bool showsTips = AreTipsShown();
    CheckActions({
        {.window = kQuestWnd,
         .steps = {"Hares", ClickBitmap("btn_view"), ClickBitmap("que_btn_a"), "Fox"},
         .shows = "22"},
        {.window = kVoMapWnd, .steps = {ClickBitmap("world_view_off")}, .shows = "meadow"},
        {.window = kVoMapWnd,
         .steps = {ClickBitmap("world_view_off"), "meadow"},
         .isDone = movesToMeadow,
         .afterOpening = becomeOperator},
        {.window = kMemorialDunWnd, .steps = {}, .shows = "[Deep cave]"},
        {.window = kMemorialDunWnd, .steps = {}, .shows = FormatMsg(kTextQueuePlace, 12)},
        {.window = kMemorialDunWnd,
         .steps = {},
         .shows = FormatMsg(kTextTimeLimit, end),
         .afterOpening = become(MemorialDungeon::kWithEnd)},
        {.window = kMemorialDunWnd,
         .steps = {},
         .shows = end,
         .afterOpening = become(MemorialDungeon::kWithoutEnd)},
        {.window = kHotKeyWnd, .steps = {ClickBitmap("arw_right")}, .shows = " / 2"},
        {.window = kTipOfTheDayWnd,
         .steps = {kTextTipsAtStart},
         .isDone = [=] { return AreTipsShown() != showsTips; }},
    });
}
