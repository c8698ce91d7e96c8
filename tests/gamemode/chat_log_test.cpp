/*
 * Checks that the chat log saves lines only for an account with the right to do so and only while
 * the option is on, and that a new start goes on to another file instead of adding to the last
 * one.
 */
#include "gamemode/chat/chat_log.h"

#include "platform/files.h"
#include "platform/settings.h"
#include "session/options.h"
#include "session/session.h"
#include "session/session_config.h"
#include "tests/support/session_test.h"

namespace {

class ChatLogTest : public SessionTest {
protected:
    static std::string Text(const char* name) {
        const auto bytes = platform::ReadWholeFile(name);
        return bytes ? std::string(bytes->begin(), bytes->end()) : "none";
    }
};

}  // namespace

TEST_F(ChatLogTest, EachStartUsesTheNextFreeFileName) {
    g_session.m_accountId = 77;
    g_session.m_options.savesChat = true;
    ChatLog log;
    log.Start();
    log.Append("lost");
    EXPECT_EQ(Text("Chat\\Chat.txt"), "none") << "nothing is saved for an account without this right";

    // The right is followed by another Start, before which nothing was saved.
    platform::UserSettings().SetText(g_sessionConfig.registryKey + "\\AccountRights", "77", "7");
    log.Start();
    log.Append("Ann : hi");
    log.Append("Bea : ho");
    // Chat.txt exists by now, so this start has to choose Chat001.txt.
    log.Start();
    log.Append("Cid");
    g_session.m_options.savesChat = false;
    log.Append("off");
    EXPECT_EQ(Text("Chat\\Chat.txt"), "Ann : hi\r\nBea : ho\r\n");
    EXPECT_EQ(Text("Chat\\Chat001.txt"), "Cid\r\n");
}
