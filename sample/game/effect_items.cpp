// Items that fly about in the effects of skills. Each image is saved under all the names that effects use for
// such an item.
#include "sample/game/game_files.h"
#include "sample/game/icons.h"
#include "sample/game/interface_style.h"
#include "sample/game/parts.h"

namespace {

// Pairs a drawing with all file names that share it. The table's lambdas capture nothing, which is
// what lets them convert to a plain function pointer. Another source file has an `IconPicture`
// with different members, so this one must stay in the unnamed namespace.
struct IconPicture {
    void (*draw)(const Icon&);
    // A list doesn't own its strings. They stay valid because the table has static storage, and so
    // do the arrays behind its lists.
    std::initializer_list<const char*> names;
};

// clang-format off
const IconPicture kIconPictures[] = {
    {[](const Icon& icon) { icon.DrawSword(); },            {"item\\마사무네", "item\\바스타드소드", "item\\드래곤슬레이어", "item\\글레이브"}},
    {[](const Icon& icon) { icon.DrawKnife(); },            {"item\\베넘나이프", "item\\수리검", "item\\쿠나이_독", "item\\풍마_열화", "item\\아트로스의흉기"}},
    {[](const Icon& icon) { icon.DrawRod(); },              {"item\\모닝스타", "item\\배틀액스", "item\\블레이드휩", "item\\스패너", "item\\골드룩스", "item\\더개리슨", "item\\더블샷건", "item\\더스크"}},
    {[](const Icon& icon) { icon.DrawArrow(); },            {"item\\스피어", "item\\파이크", "item\\궁그닐", "item\\루드라의활"}},
    {[](const Icon& icon) { icon.DrawCoin(); },             {"item\\갈색반지", "item\\금반지", "item\\금방울", "item\\꽃반지", "item\\낡은펜던트", "item\\눈구슬반지"}},
    {[](const Icon& icon) { icon.DrawBook(); },             {"item\\상자"}},
    {[](const Icon& icon) { icon.DrawStone(0xff8b93a3); },  {"item\\돌"}},
    {[](const Icon& icon) { icon.DrawStone(0xff704830); },  {"item\\수제초콜렛", "item\\폭탄버섯포자"}},
    {[](const Icon& icon) { icon.DrawClover(); },           {"item\\하얀허브"}},
    {[](const Icon& icon) { icon.DrawPotion(0xffd04030); }, {"item\\화염병", "item\\버서크포션", "레드슬림포션"}},
    {[](const Icon& icon) { icon.DrawPotion(0xff50b040); }, {"item\\염산병"}},
    {[](const Icon& icon) { icon.DrawPotion(0xffe8c840); }, {"옐로우슬림포션"}},
    {[](const Icon& icon) { icon.DrawPotion(0xffe0e8f0); }, {"item\\빈병", "item\\빈포션병", "item\\알코올", "item\\화이트슬림포션", "화이트슬림포션"}},
};
// clang-format on

}  // namespace

void AddEffectItems(GameFiles& files) {
    // Each drawing is painted once and stored under every name of its row, so another alias needs
    // only one more string.
    for (const IconPicture& thing : kIconPictures) {
        Painter painter(24, 24);
        thing.draw(Icon(painter, {0, 0}, 24));
        for (const char* name : thing.names) AddInterfacePicture(files, name, painter);
    }
    struct Element {
        const char* name;
        Color color;
    };
    // Only the first entry spells out `Element`. The type of the list is deduced from it, and the
    // other entries are converted to that type.
    for (const auto& [name, color] : {Element{"fire-1", 0xffe8642c},
                                      {"lightning-1", 0xfff0d840},
                                      {"water-1", 0xff4c90f0},
                                      {"stone-1", 0xffa89070}}) {
        // Every element gets a new painter, so no stone is drawn on top of the one before.
        Painter painter(24, 24);
        Icon(painter, {0, 0}, 24).DrawStone(color);
        // The names in the list have neither folder nor ending. "fire-1" becomes
        // "texture\effect\fire-1.bmp".
        files.Add("texture\\effect\\" + std::string(name) + ".bmp", WriteBmp(painter.GetColorKeyedPicture()));
    }
}
