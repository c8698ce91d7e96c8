// The configuration: which service this is, where its servers are, and what else a region decides.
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
    std::string language;  // folder of the service's texts; empty: the usual one
    std::vector<ServerConnection> subConnections;
};

struct ClientInfo {
    std::vector<ServerConnection> connections;
    std::string registrationWeb;
    std::string quitWeb;  // service type 11 shows it when the player leaves
    std::string registryKey = "Software\\Kelvane Soft\\Vexholme";
    std::vector<std::uint32_t> adminAids;
    std::vector<std::uint32_t> yellowAids;  // the administrators included
    std::vector<std::pair<std::uint32_t, TextColor>> specialAidColors;
    bool enciphersPassword = false;  // for the account server, with the key of `g_aesSettings`
    // Words that no character's name may hold: the first as it is written, the second in any letter case.
    std::string reservedName, reservedNameAnyCase;
    bool showNotice = false;         // a picture of warnings before the login
    std::uint32_t debugAccount = 0;  // reads why a server ended the connection in its own words; 0: none
    // By which the zone server knows its clients: what they answer to its 42 questions, in their order. Those
    // that are missing follow the questions' own ids.
    std::vector<std::uint16_t> handshakeAnswers;
};
extern ClientInfo g_clientInfo;

// Reads the configuration file and "etcinfo.txt" through the file manager. False when the file is missing or
// names no server; what it does not say keeps its default.
bool ReadClientInfo(const char* fileName);

// "etcinfo.txt": a word and its values a line.
struct EtcInfo {
    int loadingScreens = 0;                                       // 0: as many as the service has
    std::vector<std::pair<std::string, std::string>> mapWeather;  // map name, weather word
};
extern EtcInfo g_etcInfo;

bool IsAdminAid(std::uint32_t accountId);
bool IsYellowAid(std::uint32_t accountId);
TextColor GetSpecialAidColor(std::uint32_t accountId);  // or `kNoColor`; only on service type 6

// The names of the loading pictures that exist.
std::vector<std::string> ListLoadingPictures();
