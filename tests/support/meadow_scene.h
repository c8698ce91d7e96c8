// Shows effects on the meadow of the sample game, where the player and a hare stand. Time moves only by logic
// ticks.
#pragma once

#include <filesystem>

#include "core/res_mgr.h"
#include "core/resource_types.h"
#include "effect/catalogue.h"
#include "render/texture.h"
#include "tests/support/fresh_session.h"
#include "tests/support/offscreen_window.h"
#include "tests/support/sample_folder.h"
#include "tests/support/test_clock.h"
#include "ui/ui_start.h"
#include "world/actors/npc.h"
#include "world/actors/player.h"
#include "world/effects/effect_mgr.h"
#include "world/map/ground.h"
#include "world/map/world.h"
#include "world/view/view.h"

// The order of the members matters. The clock, the client folder and the offscreen window are
// declared before `world` and `view`, so they exist when these two are constructed and are still
// there when these two are destroyed.
class MeadowScene {
public:
    static constexpr Cell kPlace{58, 86};

    explicit MeadowScene(int width = 640, int height = 480) : m_offscreen(width, height) {
        ResetSession();
        for (const char* archive : {"data.kvf", "rdata.kvf"}) {
            // The archives are linked, not copied, into the client folder. The links must exist
            // before `AddPak`, which gets only the bare file name.
            std::filesystem::create_symlink(GetSampleFolder() + "/" + archive,
                                            platform::ClientFolder() + "/" + archive);
            g_fileMgr.AddPak(archive);
        }
        RegisterResourceTypes();
        ConnectTextureSource();
        g_session.Init();
        g_session.Start();
        StartUI();
        RegisterAllEffects();
        g_session.SetPlayerPos(kPlace.x, kPlace.y, 4);
        EXPECT_TRUE(world.LoadWorld("meadow.rsw"));
        player = world.GetPlayer();
        constexpr int kHare = 1063;
        monster = world.AddActor(MakeNpc(kHare));
        // The hare stands four cells from the player in x and in the same row, at (62, 86).
        const ActorRecord record{.id = 2, .job = kHare, .cell = {kPlace.x + 4, kPlace.y}, .speed = 150};
        monster->AppearStanding(record);
        view.ResetCamera();
    }
    ~MeadowScene() {
        // This body runs before any member is destroyed, so the world and the cached resources are
        // cleared while the device and the renderer still exist.
        world.Clear();
        GetResMgr()->Clear();
    }

    void Tick() {
        // The clock moves first, so that effects, world and view all process the same new time.
        // Ten ticks move it by 160.
        TestClock::now += 16;
        g_effectMgr.Process();
        world.Process();
        view.OnProcess();
    }
    std::vector<std::uint32_t> DrawFrame() {
        g_3dDevice.Clear(0xff000000);
        view.Render();
        g_renderer->DrawScene();
        // The picture is read once the scene is drawn and before `ShowFrame` ends the frame.
        std::vector<std::uint32_t> picture = m_offscreen.ReadPixels();
        g_renderer->ShowFrame(false);
        return picture;
    }

private:
    TestClock m_clock{100000};
    TempClientFolder m_folder;
    OffscreenWindow m_offscreen;

public:
    CWorld world;
    CView view{world};
    // The scene doesn't delete these two. They point to actors that come from `world`, so don't
    // use them after `world.Clear()`.
    CPlayer* player;
    CGameActor* monster;
};
