// The icons of items, for windows and for items on the ground.
#include "sample/game/game_files.h"
#include "sample/game/icons.h"
#include "sample/game/interface_style.h"
#include "sample/game/parts.h"
#include "sample/game/picture_sprite.h"

// Uses one painter twice: as a window picture below `item\` and as a sprite with a single frame
// below `아이템\`. In the 24 x 24 pictures that `AddItems` passes, the spot {12, 19} lies in the
// horizontal middle, five rows above the bottom.
void AddItemIcon(GameFiles& files, const std::string& name, const Painter& painter) {
    AddInterfacePicture(files, "item\\" + name, painter);
    PictureSprite sprite;
    sprite.BeginAction(4);
    sprite.AddFrame(painter, {12, 19});
    sprite.AddTo(files, "아이템\\" + name);
}

void AddItems(GameFiles& files) {
    struct Item {
        // The name of the item's files, as in `Num2ItemResNameTable.txt` and `IdNum2ItemResNameTable.txt`.
        const char* name;
        // The lambdas capture nothing, so they convert to plain function pointers and the table
        // can be `constexpr`. A lambda with a capture wouldn't compile here.
        void (*draw)(const Icon&);
    };
    constexpr Item kItems[] = {
        {"약초물", [](const Icon& icon) { icon.DrawPotion(0xffd0443c); }},
        {"사과", [](const Icon& icon) { icon.DrawApple(); }},
        {"클로버", [](const Icon& icon) { icon.DrawClover(); }},
        {"알", [](const Icon& icon) { icon.DrawEgg(); }},
        {"검", [](const Icon& icon) { icon.DrawSword(); }},
        {"작은칼", [](const Icon& icon) { icon.DrawKnife(); }},
        {"지팡이", [](const Icon& icon) { icon.DrawRod(); }},
        {"둥근방패", [](const Icon& icon) { icon.DrawShield(); }},
        {"리본", [](const Icon& icon) { icon.DrawRibbon(); }},
        {"삼베셔츠", [](const Icon& icon) { icon.DrawShirt(0xffe2cfa4); }},
        {"카드", [](const Icon& icon) { icon.DrawCard(); }},
        {"화살", [](const Icon& icon) { icon.DrawArrow(); }},
        {"밀짚모자", [](const Icon& icon) { icon.DrawStrawHat(); }},
        {"책", [](const Icon& icon) { icon.DrawBook(); }},
        {"쇳덩이", [](const Icon& icon) { icon.DrawStone(0xff8b93a3); }},
        {"불씨", [](const Icon& icon) { icon.DrawStone(0xffe8642c); }},
        {"달조각", [](const Icon& icon) { icon.DrawStone(0xff8fb8f0); }},
    };
    // Each item is drawn anew for the large picture rather than scaled up from the small one, so
    // both are painted at their own size.
    for (const Item& item : kItems) {
        Painter painter(24, 24);
        item.draw(Icon(painter, {0, 0}, 24));
        AddItemIcon(files, item.name, painter);
        // The icon takes up 71 of 75 columns, with 2 free on either side. Of the 100 rows, 14 stay
        // free above it and 15 below.
        Painter large(75, 100);
        item.draw(Icon(large, {2, 14}, 71));
        AddInterfacePicture(files, std::string("collection\\") + item.name, large);
    }
}
