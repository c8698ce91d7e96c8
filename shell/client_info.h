// The configuration file: which regional edition this is, where its servers are, and its other settings.
#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "render/text_color.h"

struct ServerConnection {
    std::string address;
    int port = 0;
    std::uint32_t version = 0;
    std::string display;
    std::string description;
    std::string balloon;
    // The folder with the texts in the player's language. Empty for the default language.
    std::string language;
    std::vector<ServerConnection> subConnections;
};

struct ClientInfo {
    std::vector<ServerConnection> connections;
    std::string registrationWeb;
    // The web page that opens when the player leaves the game. Only used by `kService11`.
    std::string quitWeb;
    std::string registryKey = "Software\\Kelvane Soft\\Vexholme";
    std::vector<std::uint32_t> adminAids;
    std::vector<std::uint32_t> yellowAids;  // Accounts whose names are yellow. Includes the administrators.
    std::vector<std::pair<std::uint32_t, TextColor>> specialAidColors;
    // Whether the account server expects the password encrypted with the key in `g_aesSettings`.
    bool enciphersPassword = false;
    // Words that the names of new characters mustn't contain. `reservedName` only matches in the same letter
    // case.
    std::string reservedName, reservedNameAnyCase;
    bool showNotice = false;  // Whether a picture with warnings is shown before the login.
    // The id of an account for debugging, or 0. When a server ends the connection, this account sees the name
    // of the reason, such as "BAN_PAY_OUT", instead of the usual text. Only for the Korean edition.
    std::uint32_t debugAccount = 0;
    // The zone server checks that it knows this client: it sends packets that consist only of an id, which is
    // one of 42. The client responds to each with another id. This list contains the ids of the responses, in
    // the order of the 42 ids. If an entry is missing, the response is the received id + 42.
    std::vector<std::uint16_t> handshakeAnswers;
};
extern ClientInfo g_clientInfo;

// Reads the configuration file and "etcinfo.txt" through the file manager. Returns false if the configuration
// file is missing or contains no server. Missing settings keep their defaults.
bool ReadClientInfo(const char* fileName);

// The content of "etcinfo.txt". Each of its lines has a word and the values for it.
struct EtcInfo {
    int loadingScreens = 0;  // 0: the usual number for the edition.
    // Pairs of a map's file name and a word for its weather.
    std::vector<std::pair<std::string, std::string>> mapWeather;
};
extern EtcInfo g_etcInfo;

bool IsAdminAid(std::uint32_t accountId);
bool IsYellowAid(std::uint32_t accountId);
// Returns the special colour of this account's name and chat lines, or `kNoColor` if it has none. Only the
// Indonesian edition uses such colours.
TextColor GetSpecialAidColor(std::uint32_t accountId);

// Returns the names of the loading pictures that exist.
std::vector<std::string> ListLoadingPictures();
