// Every window that the game can open opens, takes what a player may do to it, and closes. All pictures that
// it asks for are in the sample game.
#include <filesystem>

#include "render/texture.h"
#include "tests/windows/login_fixture.h"

namespace {

void Collect(const UIWindow* window, std::vector<std::pair<int, int>>& places) {
    int x = window->Width() / 2, y = window->Height() / 2;
    window->GetGlobalCoor(x, y);
    places.emplace_back(x, y);
    for (const auto& child : window->Children()) Collect(child.get(), places);
}

}  // namespace

TEST(EveryWindow, OpensWorksAndCloses) {
    LoginScreen screen(CModeMgr::kGame);
    std::filesystem::create_symlink(SAMPLE_FOLDER "/data.kvf", platform::ClientFolder() + "/data.kvf");
    ASSERT_TRUE(g_fileMgr.AddPak("data.kvf"));
    g_texMgr.Clear();  // the options load again what earlier tests left there
    GetResMgr()->Clear();
    StandInPicture::Invented().clear();
    for (const int id : g_windowMgr.WindowIds()) {
        SCOPED_TRACE("window " + std::to_string(id));
        UIWindow* window = g_windowMgr.MakeWindow(id);
        if (window == nullptr) continue;  // it may not open now
        EXPECT_EQ(g_windowMgr.GetWindow(id), window);
        screen.Frame();
        std::vector<std::pair<int, int>> places;
        Collect(window, places);
        for (const auto& [x, y] : places) {
            g_windowMgr.MakeWindow(id);  // the last click may have closed it
            screen.Click(x, y);
            screen.Click(x, y, platform::MouseButton::Right);
            screen.Wheel(1);
            screen.Type("a1");
        }
        for (const int key : {platform::kKeyTab, platform::kKeyUp, platform::kKeyDown, platform::kKeyLeft,
                              platform::kKeyPageUp, platform::kKeyEnter, platform::kKeyEscape}) {
            g_windowMgr.MakeWindow(id);
            screen.Key(key);
        }
        g_windowMgr.MakeWindow(id);
        EXPECT_TRUE(g_windowMgr.DeleteWindow(id));
        EXPECT_EQ(g_windowMgr.GetWindow(id), nullptr);
        g_windowMgr.RemoveAllWindows();
        screen.Frame();
        for (const std::string& name : std::exchange(StandInPicture::Invented(), {}))
            ADD_FAILURE() << "no picture " << platform::ToUtf8(name, 949);
    }
}
