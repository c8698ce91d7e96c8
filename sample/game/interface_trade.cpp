// Images for trades with another player, and for the kinds of items in the storage.
#include "sample/game/game_files.h"
#include "sample/game/icons.h"
#include "sample/game/interface_style.h"
#include "sample/game/parts.h"

namespace {

constexpr int kDealWidth = 560;

// Adds the title bar and the window of a trade. Each of the two players has a side, with the offered money
// below it.
void AddExchange(GameFiles& files) {
    Painter title(kDealWidth, style::kTitleHeight);
    style::DrawTitleBar(title, {});
    AddInterfacePicture(files, BasicInterfacePath("titlebar_fix2"), title);

    constexpr int kHeight = 360;
    Painter painter(kDealWidth, kHeight);
    painter.Fill(Box(0, 0, kDealWidth, kHeight), style::kEdge);
    painter.Fill(Box(1, 0, kDealWidth - 2, kHeight - 1), style::kPanelShade);
    for (const int left : {4, 283}) {
        const auto x = static_cast<float>(left);
        painter.Fill(Box(x - 1, 3, 274, 312), style::kLine);
        painter.Fill(Box(x, 4, 272, 310), style::kPanel);
    }
    // The game places the text box for the player's zeny over the right part of the left field. Both fields
    // have the same grey as this text box, so that its edge is invisible.
    for (const int x : {112, 392}) {
        constexpr int kEntryWidth = 112;
        style::DrawField(painter, x, 316, kEntryWidth, 16, 0xffe8e8e8);
        painter.DrawWindowText(x + kEntryWidth + 6, 317, "Zeny", style::kCaption);
    }
    style::DrawButtonBar(painter, 26);
    AddInterfacePicture(files, BasicInterfacePath("exchange_bg2"), painter);
}

// Adds a button for each kind of item in the storage. The button opens a small window with the items of that
// kind.
void AddCategories(GameFiles& files) {
    struct Category {
        const char* name;
        void (*draw)(const Icon&);
    };
    constexpr Category kCategories[] = {
        {"소비", [](const Icon& icon) { icon.DrawPotion(0xffd0443c); }},
        {"캐시", [](const Icon& icon) { icon.DrawCoin(); }},
        {"방어구", [](const Icon& icon) { icon.DrawShirt(0xff7fa0d8); }},
        {"무기", [](const Icon& icon) { icon.DrawSword(); }},
        {"투사체", [](const Icon& icon) { icon.DrawArrow(); }},
        {"카드", [](const Icon& icon) { icon.DrawCard(); }},
        {"기타", [](const Icon& icon) { icon.DrawClover(); }},
    };
    for (const Category& category : kCategories) {
        for (const bool isOpen : {true, false}) {
            Painter painter(23, 23);
            painter.Fill(Box(0, 0, 23, 23, 4), isOpen ? style::kEdge : style::kLine);
            painter.Fill(Box(1, 1, 21, 21, 3), isOpen ? style::kChosen : kWhite);
            category.draw(Icon(painter, {3, 3}, 17));
            AddInterfacePicture(files, BasicInterfacePath(category.name) + (isOpen ? "-1" : "-2"), painter);
        }
    }
}

}  // namespace

void AddTradeWindows(GameFiles& files) {
    AddExchange(files);
    AddCategories(files);
}
