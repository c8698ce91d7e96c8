// Names that players choose can have the maximum length without covering the texts beside them.
#include <cstdlib>

#include "platform/encoding.h"
#include "session/character/player_state.h"
#include "session/chat/chat_state.h"
#include "session/companions/companions.h"
#include "session/guild/guild.h"
#include "session/map/memorial_dungeon.h"
#include "session/party/party.h"
#include "session/post/mail.h"
#include "session/session.h"
#include "tests/support/scoped_service.h"
#include "tests/windows/window_fixture.h"
#include "ui/controls/edit_ctrl.h"

namespace {

// Fills the session and the guild with long strings of wide letters, then opens the registered
// windows one after another and looks at each. ReadTexts redraws a window with a listener
// installed and returns one Text per string drawn, in screen coordinates. The test then requires
// that each string fits into its window and that no two overlap. It runs once per service, because
// the width of the letters changes with the font.
struct Text {
    int x, y, right;
    std::string text;
    bool isWhole;
};
// The listener captures nothing, so it passes its results on through this variable. ReadTexts
// returns a copy, which the next call can't clear.
std::vector<Text> g_drawn;

std::vector<Text> ReadTexts(UIScreen& screen, UIWindow* window) {
    g_drawn.clear();
    window->InvalidateAll();
    UIWindow::SetTextListener([](const UIWindow& drawing, int x, int y, std::string_view text) {
        // x still counts from the edge of the drawing window here, so this must come before the
        // change to screen coordinates. A text 30 wide at x = 90 in a window of 100 has room for
        // 10: its right end is cut to that, and 30 > 11 means that it isn't whole.
        const int room = drawing.Width() - x, width = std::min(drawing.GetTextWidth(text), room);
        // A text box can scroll its text. The outline of other texts may reach beyond the edge by one pixel.
        const bool isWhole = dynamic_cast<const UIEditCtrl*>(&drawing) != nullptr ||
                             (x >= 0 && drawing.GetTextWidth(text) <= room + 1);
        drawing.GetGlobalCoor(x, y);
        // An outline draws the same text again one or two pixels away. Only the first copy is
        // kept, or the text would seem to cover itself.
        const auto isShadow = [&](const Text& other) {
            return other.text == text && std::abs(other.x - x) <= 2 && std::abs(other.y - y) <= 2;
        };
        if (std::ranges::none_of(g_drawn, isShadow))
            g_drawn.push_back({x, y, x + width, std::string(text), isWhole});
    });
    screen.RunFrame();
    UIWindow::SetTextListener(nullptr);
    return g_drawn;
}

// The font depends on the country for which the client is set up. The letters are narrow in the Korean font
// and wide in the Arabic one.
class LongNames : public testing::TestWithParam<ServiceType> {};
INSTANTIATE_TEST_SUITE_P(Services, LongNames, testing::Values(kKoreanService, kArabicService));

}  // namespace

TEST_P(LongNames, CoverNoOtherTexts) {
    WindowScreen screen(CModeMgr::kGame);
    const ScopedService service(GetParam());
    LoadMsgStringTable();
    const std::string name(23, 'W');
    g_session.SetCharName(name);
    g_session.m_viewedPlayer.name = name;
    g_session.m_zeny = 2000000000;
    g_session.m_status.weight = 20000;
    g_session.m_status.maxWeight = 30000;
    MailInfo& mail = g_session.m_mail.open;
    const std::string code = "^ff0000";
    mail.title = code + std::string(32, 'W');
    mail.sender = name;
    g_session.m_mail.list = {{.mailId = 1, .title = mail.title, .sender = name}};
    g_session.m_chat.room.info.title = code + std::string(28, 'W');
    g_session.m_pet.job = g_session.m_homun.job = g_session.m_mer.job = 1002;
    g_session.m_pet.name = g_session.m_homun.name = g_session.m_mer.name = name;
    g_session.m_memorialDungeon.name = name;
    Guild& guild = g_guild.Edit();
    guild.guildId = 7;
    guild.name = guild.masterName = guild.noticeTitle = guild.managedLand = name;
    guild.isMaster = true;
    guild.positions = {{.ranking = 1, .title = code + name}};
    guild.relations = {{1, kAlliance, name}, {2, kHostility, name}};
    guild.positionTitles = {{0, name}};
    guild.AddMember({.accountId = 1, .charId = 1, .name = name, .memo = name});
    for (const int id : g_windowMgr.WindowIds()) {
        UIWindow* const window = g_windowMgr.MakeWindow(id);
        if (window == nullptr) continue;
        screen.RunFrame();
        const auto texts = ReadTexts(screen, window);
        for (std::size_t i = 0; i < texts.size(); ++i) {
            EXPECT_TRUE(texts[i].isWhole) << "window " << id << ": " << platform::ToUtf8(texts[i].text, 949);
            for (std::size_t j = 0; j < i; ++j) {
                const Text &a = texts[i], &b = texts[j];
                // Texts in rows 8 or more pixels apart can't clash. In the same row they may
                // overlap by two pixels: beside a text that ends at 60, one may start at 58 but
                // not at 57.
                const bool isApart = std::abs(a.y - b.y) >= 8 || a.x >= b.right - 2 || b.x >= a.right - 2;
                EXPECT_TRUE(isApart) << "window " << id << ": " << platform::ToUtf8(a.text, 949) << " and "
                                     << platform::ToUtf8(b.text, 949) << " " << a.x << " " << b.x << " "
                                     << a.y;
            }
        }
        g_windowMgr.RemoveAllWindows();
        screen.RunFrame();
    }
    g_guild = {};
}
