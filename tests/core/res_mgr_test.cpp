/*
 * Tests the resource manager on a temporary client folder: how spellings and aliases lead to one
 * cached object, when unused objects are purged, and how threads share the cache. The fixture
 * gives each test a new manager and folder. Its prototype loads the bytes of a file as text, so
 * the text tells which file was read. A global counter shows whether a lookup read a file again.
 * Reported errors are collected by the folder object, and the tests count them there.
 */
#include "core/res_mgr.h"

#include <gtest/gtest.h>

#include <atomic>
#include <semaphore>
#include <thread>

#include "core/error_msg.h"
#include "tests/support/client_folder.h"
#include "tests/support/test_clock.h"

namespace {

// Atomic, because several threads can load at once. It counts files that were opened, so a load
// that then fails as damaged counts too.
std::atomic<int> g_loads = 0;
// These two stop a load halfway: the loading thread releases the first and then waits for the
// second. Both start at 0, so an acquire waits until the other thread has made its release.
std::binary_semaphore g_slowLoadBegan{0};
std::binary_semaphore g_slowLoadMayEnd{0};

class TextRes : public CRes {
public:
    CRes* Clone() const override { return new TextRes; }
    bool Load(const char* path) override {
        CFile file;
        if (!file.Open(path)) return false;
        ++g_loads;
        m_text.assign(file.Bytes().begin(), file.Bytes().end());
        if (m_text == "slow") {
            g_slowLoadBegan.release();
            g_slowLoadMayEnd.acquire();
        }
        // A file with this text is found and read, but fails to load. That is a different case
        // from a missing file.
        return m_text != "damaged";
    }
    std::size_t Size() const override { return m_text.size(); }
    std::string m_text;
};

class ResMgr : public testing::Test {
protected:
    ResMgr() {
        g_loads = 0;
        m_manager.RegisterType("txt", "texture\\", &m_prototype);
        // A second type with the same prototype but no folder. With it, a test can unload one type
        // and see that the other keeps its resources.
        m_manager.RegisterType("tab", "", &m_prototype);
        m_folder.Write("texture\\a.txt", "a");
        m_folder.Write("texture\\b.txt", "b");
    }

    // Returns "none" if nothing was loaded, while an empty file gives an empty string.
    std::string Text(const char* name) {
        const auto* resource = m_manager.Get<TextRes>(name);
        return resource == nullptr ? "none" : resource->m_text;
    }

    // 0xfffffff0 is 16 below 2^32, so steps like 2000 pass zero, and ages must come out right
    // across it. The order of the members matters as well: the manager is destroyed first, while
    // the prototype it points to, the folder and the clock still exist.
    TestClock m_clock{0xfffffff0};  // The clock is about to wrap around.
    TempClientFolder m_folder;
    const TextRes m_prototype;
    CResMgr m_manager;
};

}  // namespace

TEST_F(ResMgr, LoadsOnceForAllSpellings) {
    CRes* resource = m_manager.Get("A.TXT");
    ASSERT_NE(resource, nullptr);
    EXPECT_STREQ(resource->GetName(), "texture\\a.txt");
    EXPECT_EQ(m_manager.Get("texture\\a.txt"), resource);
    EXPECT_EQ(g_loads, 1);
    EXPECT_TRUE(m_manager.IsExist("a.txt") && m_manager.IsExist("B.txt"));
    EXPECT_FALSE(m_manager.IsExist("c.txt") || m_manager.IsExist("a.xyz"));

    // Names that lead to no registered type are refused without an error. Only a name with a known
    // extension and no file behind it is reported.
    EXPECT_EQ(m_manager.Get(nullptr), nullptr);
    EXPECT_EQ(m_manager.Get("noextension"), nullptr);
    EXPECT_EQ(m_manager.Get("a.xyz"), nullptr);
    EXPECT_TRUE(m_folder.Errors().empty());

    EXPECT_EQ(m_manager.Get("Missing.txt"), nullptr);
    EXPECT_EQ(m_manager.Get("missing.txt"), nullptr);  // The missing file is reported only once.
    // This name has 304 characters and causes the second error. Both spellings of the missing file
    // share the first.
    EXPECT_EQ(m_manager.Get((std::string(300, 'a') + ".txt").c_str()), nullptr);
    ASSERT_EQ(m_folder.Errors().size(), 2u);
    EXPECT_EQ(m_folder.Errors()[0], "ResourceError : Can't find file missing.txt\n");
    // Only the report is remembered, not the failure, so a file that appears later is found.
    m_folder.Write("texture\\missing.txt", "here now");
    EXPECT_EQ(Text("missing.txt"), "here now");
}

TEST_F(ResMgr, LoadsAliases) {
    // Each entry is an alias and its target, each ended by '#'. The line without '#' yields
    // nothing and doesn't shift the pairs after it. Of the two entries for new.txt, the first one
    // wins.
    m_folder.Write("ResNameTable.txt",
                   "new.txt#a.txt#\r\n"
                   "dropped\r\nnew.txt#b.txt#\r\n"
                   "damaged.txt#b.txt#\r\n"
                   "map@dungeon.txt#b.txt#\r\n"
                   "ghost.txt#missing.txt#");
    m_folder.Write("texture\\damaged.txt", "damaged");
    m_manager.LoadAliasTable();
    EXPECT_EQ(Text("NEW.txt"), "a");
    EXPECT_EQ(g_loads, 1);
    EXPECT_EQ(m_manager.Get("new.txt"), m_manager.Get("a.txt"));
    EXPECT_EQ(g_loads, 1);
    // The alias gives "b" although a file with the name of the alias exists, whose own text would
    // fail to load.
    EXPECT_EQ(Text("damaged.txt"), "b");
    EXPECT_EQ(m_manager.LoadUncached<TextRes>("damaged.txt")->m_text, "b");
    // The place of the three characters matters. In "ma123p@" they stand before the last letter in
    // front of the '@', and without them the name is "map@". Directly in front of the '@' they
    // lead to no alias.
    EXPECT_EQ(Text("map123@dungeon.txt"), "none");
    // The name of an instance map has three additional characters, here "123". So this is an instance of
    // "map@dungeon.txt" and has the same alias.
    EXPECT_EQ(Text("ma123p@dungeon.txt"), "b");
    EXPECT_EQ(Text("ghost.txt"), "none");
    EXPECT_EQ(m_folder.Errors().size(), 2u);
}

TEST_F(ResMgr, PurgesUnusedResources) {
    CRes* held = m_manager.Get("a.txt");
    held->AddRef();
    m_manager.Get("b.txt");
    // A resource whose age is exactly kPurgeAge stays. It must be older by at least one tick, as
    // in the second purge.
    m_clock.now += kPurgeAge;
    m_manager.PurgeExpired();
    // `Find` counts as a use, so the age of the file starts again.
    EXPECT_NE(m_manager.Find(0, "texture\\b.txt"), nullptr);
    m_clock.now += kPurgeAge + 1;
    m_manager.PurgeExpired();
    EXPECT_EQ(m_manager.Find(0, "texture\\b.txt"), nullptr);
    // A resource with a reference survives every kind of purge here, even though it is also past
    // its age.
    m_manager.PurgeUnused();
    m_manager.UnloadType("txt");
    EXPECT_EQ(m_manager.Find(0, "texture\\a.txt"), held);

    // The last release doesn't delete the object. It stays in the cache, and the next `Get`
    // returns the same pointer, until its own type is unloaded.
    EXPECT_EQ(held->Release(), 0);
    m_manager.UnloadType("tab");
    EXPECT_EQ(m_manager.Get("a.txt"), held);
    m_manager.UnloadType("txt");
    EXPECT_EQ(m_manager.Find(0, "texture\\a.txt"), nullptr);
}

TEST_F(ResMgr, PurgesLargeResourcesOverTheLimit) {
    m_folder.Write("texture\\large.txt", "12345");
    const ResRef<CRes> held = m_manager.Get("a.txt");
    for (const char* name : {"large.txt", "b.txt"}) {
        m_clock.now += 2000;
        m_manager.Get(name);
    }
    m_clock.now += 500;
    const auto isThere = [this](const char* name) { return m_manager.Find(0, name) != nullptr; };
    // Without the held a.txt, the cache has 5 + 1 bytes. Dropping large.txt, last used 2500 ticks
    // ago, leaves 1, which is within the limit. b.txt was used only 500 ticks ago.
    m_manager.PurgeDownTo(1);
    EXPECT_FALSE(isThere("texture\\large.txt"));
    EXPECT_TRUE(isThere("texture\\a.txt")) << "a resource that is still held stays";
    EXPECT_TRUE(isThere("texture\\b.txt")) << "a resource that was just used stays";
    // `isThere` calls `Find`, which counts as a use, so b.txt is now 2000 ticks old. It stays
    // since its 1 byte fits the limit; together with a.txt there would be 2.
    m_clock.now += 2000;
    m_manager.PurgeDownTo(1);
    EXPECT_TRUE(isThere("texture\\b.txt")) << "resources that are held don't count towards the limit";
}

TEST_F(ResMgr, KeepsResourcesInUse) {
    ResRef<TextRes> held = m_manager.Get<TextRes>("a.txt");
    ResRef<TextRes> other = m_manager.Get<TextRes>("b.txt");
    other = held;  // Releases b.txt.
    // Now `other` has the only reference to a.txt, and b.txt has none.
    held = nullptr;
    m_manager.PurgeUnused();
    EXPECT_EQ(m_manager.Find(0, "texture\\b.txt"), nullptr);
    EXPECT_EQ(m_manager.Find(0, "texture\\a.txt"), other);
    // `Clear` forgets held resources too, but the object lives on as long as `other` refers to it.
    m_manager.Clear();
    EXPECT_EQ(m_manager.Find(0, "texture\\a.txt"), nullptr);
    EXPECT_EQ(other->m_text, "a");
}

TEST_F(ResMgr, OptionalResourcesArentReported) {
    // Both pairs are on one line: the '#' separates entries, not the line break.
    m_folder.Write("ResNameTable.txt", "new.txt#a.txt#ghost.txt#missing.txt#");
    m_manager.LoadAliasTable();
    EXPECT_TRUE(m_manager.IsExist("new.txt"));
    EXPECT_FALSE(m_manager.IsExist("ghost.txt"));
    EXPECT_NE(m_manager.GetIfExists("b.txt"), nullptr);
    EXPECT_NE(m_manager.GetIfExists("new.txt"), nullptr);
    EXPECT_EQ(m_manager.GetIfExists("ghost.txt"), nullptr);
    EXPECT_EQ(m_manager.GetIfExists("missing.txt"), nullptr);
    EXPECT_EQ(m_manager.GetIfExists(""), nullptr);
    EXPECT_TRUE(m_folder.Errors().empty());
}

TEST_F(ResMgr, ServesTheMainThreadWhileAnotherOneLoads) {
    m_folder.Write("texture\\slow.txt", "slow");
    ASSERT_EQ(Text("a.txt"), "a");
    std::thread loader([this] { EXPECT_EQ(m_manager.Acquire<TextRes>("slow.txt")->m_text, "slow"); });
    // From here the loader is inside `Load`. If the manager held a lock during a load, the calls
    // below would wait for it, the loader would wait for the release, and the test would hang
    // instead of failing.
    g_slowLoadBegan.acquire();
    EXPECT_EQ(Text("a.txt"), "a");  // Is already loaded.
    EXPECT_EQ(Text("b.txt"), "b");  // Isn't loaded yet.
    // A purge during the load must not take away the resource that the loader is about to get.
    m_manager.PurgeUnused();
    g_slowLoadMayEnd.release();
    loader.join();
}

TEST_F(ResMgr, ThreadsShareLoadedResources) {
    constexpr int kFiles = 20, kRounds = 200;
    const auto name = [](int i) { return std::to_string(i % kFiles) + ".txt"; };
    CPakWriter archive;
    for (int i = 0; i < kFiles; ++i)
        archive.Add("data\\texture\\" + name(i), std::to_string(i), pak::kDeflated | pak::kScrambledCycled);
    // The files are in an archive, so the threads also read and unpack from one shared source at
    // the same time.
    ASSERT_TRUE(m_folder.AddPak("a.kvf", archive));
    const auto load = [&](int first) {
        for (int i = first; i < first + kRounds; ++i) {
            // `Get` returns a bare pointer, which a purge on the main thread could make invalid
            // before a reference is added. So the other threads use `Acquire` and keep a reference
            // while they read the text.
            const ResRef<TextRes> held = m_manager.Acquire<TextRes>(name(i).c_str());
            EXPECT_EQ(held->m_text, std::to_string(i % kFiles));
        }
    };
    std::thread loader(load, 0);
    // Starts 10 files ahead of the first thread, so they load different files and also meet each
    // other's.
    std::thread other(load, kFiles / 2);
    for (int i = 0; i < kRounds; ++i) {
        EXPECT_EQ(Text(name(i).c_str()), std::to_string(i % kFiles));
        // Purging in each round forces files to be loaded again, not just once. The main thread
        // can use the bare pointer in `Text` because no other thread purges.
        m_manager.PurgeUnused();
    }
    loader.join();
    other.join();
}

TEST_F(ResMgr, MainThreadReportsErrorsOfOtherThreads) {
    // The thread is joined at once, so its error has certainly occurred before the check. It waits
    // there until the main thread asks for it.
    std::thread([this] { m_manager.Get("missing.txt"); }).join();
    EXPECT_TRUE(m_folder.Errors().empty());
    ShowDeferredErrors();
    EXPECT_EQ(m_folder.Errors().size(), 1u);
}
