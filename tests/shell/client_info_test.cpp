/*
 * Checks that ReadClientInfo turns an XML file into the client's settings: servers, accounts with
 * special roles, the service type and the server's keys. It also picks up etcinfo.txt, so that
 * file must be written before the call. The results go to several globals, and the return value
 * only tells whether the file was usable. The fixture therefore resets these globals after each
 * test.
 */
#include "shell/client_info.h"

#include <gtest/gtest.h>

#include "core/aes.h"
#include "core/service.h"
#include "shell/connection.h"
#include "tests/support/client_folder.h"

namespace {

class ClientInfoTest : public testing::Test {
protected:
    ~ClientInfoTest() override {
        g_clientInfo = {};
        g_etcInfo = {};
        g_serviceType = kKoreanService;
        g_readFolder = false;
        g_aesSettings = {};
        g_packetIdSequence = {};
    }
    TempClientFolder m_folder;
};

}  // namespace

TEST_F(ClientInfoTest, ReadsServersAndAccounts) {
    m_folder.Write("clientinfo.xml", R"(<?xml version="1.0"?>
<clientinfo>
  <servicetype>6</servicetype> <readfolder/>
  <registrationweb>http://localhost/new</registrationweb>
  <administrators><account>2000001</account></administrators>
  <highlighted><account>7</account></highlighted>
  <specialcolors><account><id>8</id><color>0x00ff00</color></account></specialcolors>
  <connection>
    <display>First</display><address>127.0.0.1</address><port>6900</port><version>22</version>
    <subconnection><display>Sub</display><port>6901</port></subconnection>
  </connection>
  <connection><display>Second</display></connection>
</clientinfo>)");
    // The empty line and the unknown word must be skipped without spoiling the settings before
    // them.
    platform::WriteWholeFile("etcinfo.txt",
                             std::string_view("loadingscreen 3\r\nweather town snow\r\n\r\nnonsense"));
    ASSERT_TRUE(ReadClientInfo("clientinfo.xml"));
    EXPECT_EQ(g_serviceType, 6);
    EXPECT_TRUE(g_readFolder);
    // The second connection has no address or port and still counts.
    ASSERT_EQ(g_clientInfo.connections.size(), 2u);
    const ServerConnection& first = g_clientInfo.connections[0];
    EXPECT_EQ(first.display + first.address, "First127.0.0.1");
    EXPECT_EQ(first.port, 6900);
    EXPECT_EQ(first.version, 22u);
    ASSERT_EQ(first.subConnections.size(), 1u);
    EXPECT_EQ(first.subConnections[0].port, 6901);
    EXPECT_EQ(g_clientInfo.registrationWeb, "http://localhost/new");
    // An administrator is also yellow, but a highlighted account such as 7 isn't an administrator.
    EXPECT_TRUE(IsAdminAid(2000001) && IsYellowAid(2000001) && IsYellowAid(7));
    EXPECT_FALSE(IsAdminAid(7));
    EXPECT_EQ(GetSpecialAidColor(8), Rgb(0, 255, 0));
    EXPECT_EQ(g_etcInfo.loadingScreens, 3);
    ASSERT_EQ(g_etcInfo.mapWeather.size(), 1u);
    EXPECT_EQ(g_etcInfo.mapWeather[0].second, "snow");
}

// The keys for passwords, the handshake and packet ids are the same as in the server. Without them, no server
// understands the client.
TEST_F(ClientInfoTest, ReadsTheServerKeys) {
    m_folder.Write("clientinfo.xml", R"(<clientinfo>
  <passwordcipher><key>0102aF</key><chain>07</chain></passwordcipher>
  <handshake><answer>0x0a5</answer><answer>7</answer></handshake>
  <packetkeys><seed>1</seed><multiplier>65536</multiplier><increment>131072</increment></packetkeys>
  <connection><address>127.0.0.1</address><port>6900</port></connection>
</clientinfo>)");
    ASSERT_TRUE(ReadClientInfo("clientinfo.xml"));
    EXPECT_TRUE(g_clientInfo.enciphersPassword);
    // Two hexadecimal digits make one byte, in upper or lower case: 0102aF becomes 1, 2 and 0xaf.
    EXPECT_EQ(g_aesSettings.key, (AESSettings::Value{1, 2, 0xaf}));
    EXPECT_EQ(g_aesSettings.chain, AESSettings::Value{7});
    EXPECT_EQ(g_clientInfo.handshakeAnswers, (std::vector<std::uint16_t>{0xa5, 7}));
    // Init starts the sequence from the seed that was just read. Next then computes 1 * 65536 +
    // 131072 = 196608, which is 0x30000, and returns the upper 16 bits, 3.
    g_packetIdSequence.Init();
    EXPECT_EQ(g_packetIdSequence.Next(), 3);
}

TEST_F(ClientInfoTest, IsRefusedWithoutServers) {
    // Nothing has been written yet, so this is the case of a missing file.
    EXPECT_FALSE(ReadClientInfo("clientinfo.xml"));
    // The third text has a connection under the wrong root element, and the fourth has the right
    // root but no connection. Both conditions must hold.
    for (const char* text :
         {"", "<clientinfo>", "<other><connection/></other>", "<clientinfo><port>1</port></clientinfo>"}) {
        m_folder.Write("clientinfo.xml", text);
        EXPECT_FALSE(ReadClientInfo("clientinfo.xml")) << text;
    }
}
