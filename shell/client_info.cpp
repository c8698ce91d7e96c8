/*
 * Loads the client's settings from an XML file and from "etcinfo.txt", and answers questions about
 * them. `ReadClientInfo` fills `g_clientInfo` and `g_etcInfo`, and passes other values on to the
 * globals for the service type, the password cipher, the packet ids and the session. The account
 * checks, the colour lookup and the list of loading pictures read these globals, so they depend on
 * `ReadClientInfo` having run.
 */
#include "shell/client_info.h"

#include <algorithm>
#include <cstdlib>
#include <sstream>

#include "core/aes.h"
#include "core/file.h"
#include "core/res_mgr.h"
#include "core/service.h"
#include "core/xml.h"
#include "session/session_config.h"
#include "shell/connection.h"

ClientInfo g_clientInfo;
EtcInfo g_etcInfo;

namespace {

// The element names of the configuration file.
constexpr char kRoot[] = "clientinfo";
constexpr char kServiceType[] = "servicetype";
constexpr char kServerType[] = "servertype";
constexpr char kRegistryKey[] = "registrykey";
constexpr char kRegistrationWeb[] = "registrationweb";
constexpr char kQuitWeb[] = "quitweb";
constexpr char kReadFolder[] = "readfolder";
constexpr char kConnection[] = "connection";
constexpr char kSubConnection[] = "subconnection";
constexpr char kAddress[] = "address";
constexpr char kPort[] = "port";
constexpr char kVersion[] = "version";
constexpr char kDisplay[] = "display";
constexpr char kDescription[] = "description";
constexpr char kBalloon[] = "balloon";
constexpr char kLanguage[] = "language";
constexpr char kAdministrators[] = "administrators";
constexpr char kHighlighted[] = "highlighted";
constexpr char kSpecialColors[] = "specialcolors";
constexpr char kAccount[] = "account";
constexpr char kId[] = "id";
constexpr char kColor[] = "color";
constexpr char kPasswordCipher[] = "passwordcipher";
constexpr char kKey[] = "key";
constexpr char kChain[] = "chain";
constexpr char kReservedName[] = "reservedname";
constexpr char kReservedNameAnyCase[] = "reservednameanycase";
constexpr char kPacketKeys[] = "packetkeys";
constexpr char kSeed[] = "seed";
constexpr char kMultiplier[] = "multiplier";
constexpr char kIncrement[] = "increment";
constexpr char kNotice[] = "notice";
constexpr char kDebugAccount[] = "debugaccount";
constexpr char kHandshake[] = "handshake";
constexpr char kAnswer[] = "answer";

// A missing child gives the same empty string as a child without text. Where the difference
// matters, the callers use `FindChild` instead.
std::string GetText(const CXMLElement& parent, const char* name) {
    const CXMLElement* child = parent.FindChild(name);
    return child == nullptr ? std::string() : child->GetText();
}

// Base 0 lets the prefix choose the notation: "0x10" is 16, "010" is octal and gives 8, and "10"
// is 10. A missing child or a text without a number gives 0.
std::uint32_t GetNumber(const CXMLElement& parent, const char* name) {
    return static_cast<std::uint32_t>(std::strtoul(GetText(parent, name).c_str(), nullptr, 0));
}

template <typename Visit>
void ForEachChild(const CXMLElement& parent, const char* name, Visit&& visit) {
    for (const CXMLElement* child = parent.FindChild(name); child != nullptr;
         child = child->FindNextSibling(name)) {
        visit(*child);
    }
}

ServerConnection ReadConnection(const CXMLElement& element) {
    ServerConnection connection;
    connection.address = GetText(element, kAddress);
    // A missing port becomes 0, which `CConnection::Connect` refuses.
    connection.port = static_cast<int>(GetNumber(element, kPort));
    connection.version = GetNumber(element, kVersion);
    connection.display = GetText(element, kDisplay);
    connection.description = GetText(element, kDescription);
    connection.balloon = GetText(element, kBalloon);
    connection.language = GetText(element, kLanguage);
    // Calls this function again for each nested server, so the servers form a tree of any depth.
    // An element without such children ends the recursion.
    ForEachChild(element, kSubConnection,
                 [&](const CXMLElement& sub) { connection.subConnections.push_back(ReadConnection(sub)); });
    return connection;
}

// Account ids are read as decimal, unlike in `GetNumber`: "0123" is 123 here, not octal 83. A
// missing list gives an empty vector.
std::vector<std::uint32_t> ReadAccounts(const CXMLElement& root, const char* listName) {
    std::vector<std::uint32_t> accounts;
    if (const CXMLElement* list = root.FindChild(listName)) {
        ForEachChild(*list, kAccount, [&](const CXMLElement& account) {
            accounts.push_back(
                static_cast<std::uint32_t>(std::strtoul(account.GetText().c_str(), nullptr, 10)));
        });
    }
    return accounts;
}

void ReadAccountLists(const CXMLElement& root, ClientInfo& info) {
    info.adminAids = ReadAccounts(root, kAdministrators);
    info.yellowAids = ReadAccounts(root, kHighlighted);
    // Needs `adminAids` to be filled already. An account in both lists then appears twice, which
    // makes no difference to `IsYellowAid`.
    info.yellowAids.insert(info.yellowAids.end(), info.adminAids.begin(), info.adminAids.end());
    if (const CXMLElement* colors = root.FindChild(kSpecialColors)) {
        ForEachChild(*colors, kAccount, [&](const CXMLElement& account) {
            info.specialAidColors.emplace_back(GetNumber(account, kId),
                                               ColorFromBgr(GetNumber(account, kColor)));
        });
    }
}

// Reads the keys for encrypting passwords and packet ids, and `ClientInfo::handshakeAnswers`.
void ReadKeys(const CXMLElement& root) {
    // The element's presence alone turns the encryption on. Without it, `g_aesSettings` isn't
    // touched.
    if (const CXMLElement* cipher = root.FindChild(kPasswordCipher)) {
        g_clientInfo.enciphersPassword = true;
        SetAESValue(g_aesSettings.key, GetText(*cipher, kKey));
        SetAESValue(g_aesSettings.chain, GetText(*cipher, kChain));
    }
    if (const CXMLElement* handshake = root.FindChild(kHandshake)) {
        // The position of an answer decides which received id it belongs to, so the order in the
        // file matters. Leaving one out in the middle shifts all later ones.
        ForEachChild(*handshake, kAnswer, [](const CXMLElement& answer) {
            g_clientInfo.handshakeAnswers.push_back(
                static_cast<std::uint16_t>(std::strtoul(answer.GetText().c_str(), nullptr, 0)));
        });
    }
    if (const CXMLElement* keys = root.FindChild(kPacketKeys)) {
        // Only stores the keys. The sequence starts from the seed when `CPacketIdSequence::Init`
        // is called, so that has to happen after this.
        g_packetIdSequence.SetKeys(
            {GetNumber(*keys, kSeed), GetNumber(*keys, kMultiplier), GetNumber(*keys, kIncrement)});
    }
}

void ReadEtcInfo() {
    // Forgets the values of an earlier call even if the file can't be opened now.
    g_etcInfo = {};
    CFile file;
    if (!file.OpenInClientFolder("etcinfo.txt")) return;
    const auto bytes = file.Bytes();
    std::istringstream lines(std::string(bytes.begin(), bytes.end()));
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        std::string word, first, second;
        // Words that the line lacks stay empty, and `atoi` turns an empty word into 0. A '\r' at
        // the end of a line counts as white space and doesn't get into a word.
        words >> word >> first >> second;
        // "event 1" adds the archive, while "event 0" or "event" alone doesn't.
        if (word == "event" && std::atoi(first.c_str()) > 0) g_fileMgr.AddPak("event.kvf");
        if (word == "loadingscreen") g_etcInfo.loadingScreens = std::atoi(first.c_str());
        if (word == "weather" && !second.empty()) g_etcInfo.mapWeather.emplace_back(first, second);
    }
}

// A positive number from "etcinfo.txt" takes precedence over the edition's own. The result is only
// an upper limit, because `ListLoadingPictures` leaves out pictures that don't exist.
int CountLoadingPictures() {
    if (g_etcInfo.loadingScreens > 0) return g_etcInfo.loadingScreens;
    switch (g_serviceType) {
        case kKoreanService: return 7;
        case kEnglishService: return 12;
        case kChineseService: return 4;
        case kThaiService: return 8;
        case kIndonesianService: return 9;
        case kService7: return 6;
        default: return 1;
    }
}

bool Contains(const std::vector<std::uint32_t>& accounts, std::uint32_t accountId) {
    return std::ranges::find(accounts, accountId) != accounts.end();
}

}  // namespace

bool ReadClientInfo(const char* fileName) {
    // Starts from the defaults, because the lists below are only appended to. Otherwise a second
    // call would add the same servers and answers again.
    g_clientInfo = {};
    // Runs before the configuration file is opened, so its settings apply even if this function
    // then returns false.
    ReadEtcInfo();
    CFile file;
    if (!file.Open(fileName) && !file.OpenInClientFolder(fileName)) return false;
    const auto bytes = file.Bytes();
    const char* begin = reinterpret_cast<const char*>(bytes.data());
    CXMLDocument document;
    document.Parse(begin, begin + bytes.size());
    const CXMLElement* root = document.FindChild(kRoot);
    if (root == nullptr) return false;

    g_serviceType = static_cast<int>(GetNumber(*root, kServiceType));
    g_serverType = static_cast<int>(GetNumber(*root, kServerType));
    // Can only switch the option on. Without the element, `g_readFolder` keeps the value it had.
    if (root->FindChild(kReadFolder) != nullptr) g_readFolder = true;
    // An empty or missing key must not replace the default, since the user's settings are stored
    // under this key.
    if (const std::string key = GetText(*root, kRegistryKey); !key.empty()) g_clientInfo.registryKey = key;
    g_clientInfo.registrationWeb = GetText(*root, kRegistrationWeb);
    g_clientInfo.quitWeb = GetText(*root, kQuitWeb);
    g_clientInfo.reservedName = GetText(*root, kReservedName);
    g_clientInfo.reservedNameAnyCase = GetText(*root, kReservedNameAnyCase);
    g_clientInfo.showNotice = root->FindChild(kNotice) != nullptr;
    g_clientInfo.debugAccount = GetNumber(*root, kDebugAccount);
    ReadAccountLists(*root, g_clientInfo);
    ReadKeys(*root);
    // Has to follow the reading of `registryKey`. `IsAdminAid` is passed as a function, so each
    // call looks in the current list of administrators.
    g_sessionConfig = {.registryKey = g_clientInfo.registryKey, .isAdminAid = IsAdminAid};
    ForEachChild(*root, kConnection, [](const CXMLElement& connection) {
        g_clientInfo.connections.push_back(ReadConnection(connection));
    });
    // When no server is listed, the result is false although all the other settings have been
    // taken over.
    return !g_clientInfo.connections.empty();
}

bool IsAdminAid(std::uint32_t accountId) { return Contains(g_clientInfo.adminAids, accountId); }

bool IsYellowAid(std::uint32_t accountId) { return Contains(g_clientInfo.yellowAids, accountId); }

TextColor GetSpecialAidColor(std::uint32_t accountId) {
    if (g_serviceType != kIndonesianService) return kNoColor;
    // If an account is listed twice, its first colour counts.
    for (const auto& [account, color] : g_clientInfo.specialAidColors) {
        if (account == accountId) return color;
    }
    return kNoColor;
}

std::vector<std::string> ListLoadingPictures() {
    std::vector<std::string> names;
    // The numbers start at 0 and have at least two digits: a count of 4 tries "loading00.jpg" to
    // "loading03.jpg". A gap in the numbers doesn't end the search.
    for (int i = 0; i < CountLoadingPictures(); ++i) {
        char name[64];
        std::snprintf(name, sizeof name, "유저인터페이스\\loading%02d.jpg", i);
        if (GetResMgr()->IsExist(name)) names.emplace_back(name);
    }
    return names;
}
