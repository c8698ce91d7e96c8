#include "client/client.h"

#include "client/login_mode.h"
#include "core/callback_scheduler.h"
#include "core/error_msg.h"
#include "core/file.h"
#include "core/granny_model_res.h"
#include "core/res_mgr.h"
#include "core/resource_types.h"
#include "core/service.h"
#include "effect/catalogue.h"
#include "gamemode/game_mode.h"
#include "platform/files.h"
#include "platform/settings.h"
#include "render/device.h"
#include "render/embedded_fonts.h"
#include "render/frame_timer.h"
#include "render/mouse.h"
#include "render/renderer.h"
#include "render/sound_mgr.h"
#include "render/texts/language.h"
#include "render/texture.h"
#include "replay/replay_file_list.h"
#include "session/character/job_names.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "shell/connection.h"
#include "shell/display_settings.h"
#include "shell/intro_movie.h"
#include "shell/login_messages.h"
#include "shell/mode_mgr.h"
#include "shell/music_fade.h"
#include "ui/focus.h"
#include "ui/layouts.h"
#include "ui/skin.h"
#include "ui/ui_start.h"
#include "ui/window_mgr.h"
#include "windows/all_windows.h"
#include "world/world_callbacks.h"

namespace {

constexpr char kAccountOption[] = "/account:";
constexpr char kTokenOption[] = "-t:";
constexpr char kPcOption[] = "pc";
constexpr char kReplayOption[] = "Replay";
constexpr char kGuildFlagModel[] = "model\\3dmob\\guildflag90_1.gr2";

bool IsOption(const std::string& argument) {
    return argument.starts_with('-') || argument.starts_with('/') || argument == kPcOption;
}

// Parses the command line. Returns the name of the configuration file and stores the launcher's options in
// `g_launchOptions`.
std::string ReadArguments(const std::vector<std::string>& arguments) {
    std::string configuration = "clientinfo.xml";
    g_launchOptions = {};
    // How many of the next arguments may still belong to the launcher's token, which can contain up to two
    // blanks.
    int tokenFields = 0;
    for (const std::string& argument : arguments) {
        if (argument.starts_with(kAccountOption)) configuration = argument.substr(sizeof kAccountOption - 1);
        if (argument == kPcOption) g_launchOptions.isPc = true;
        if (g_launchOptions.playsReplays && argument.ends_with(".rrf")) {
            // File names are relative to the client folder, but this one may be an absolute path.
            const std::string folder = platform::ClientFolder() + '/';
            const std::size_t start = argument.starts_with(folder) ? folder.size() : 0;
            g_launchOptions.replayFile = platform::NameFromUtf8(argument.substr(start));
        }
        if (argument == kReplayOption) g_launchOptions.playsReplays = true;
        if (argument.starts_with(kTokenOption)) {
            g_launchOptions.token = argument.substr(sizeof kTokenOption - 1);
            tokenFields = 2;
        } else if (tokenFields > 0 && !IsOption(argument)) {
            g_launchOptions.token += ' ' + argument;
            --tokenFields;
        } else {
            tokenFields = 0;
        }
    }
    return configuration;
}

bool ReportStartFailure(const std::string& reason) {
    ErrorMsg(reason);
    return false;
}
bool ReportBadArchive(const std::string& name) {
    return ReportStartFailure("The archive " + name + " is missing or damaged.");
}

// Opens the archives. If one of them is damaged, tells the player and returns false. An archive may be
// missing, because its files may lie unpacked in the data folder. `missing` becomes the name of the first
// missing archive.
bool AddArchives(std::string& missing) {
    for (const char* name : {"data.kvf", "rdata.kvf"}) {
        if (g_fileMgr.AddPak(name)) continue;
        if (platform::FileOrFolderExists(name)) return ReportBadArchive(name);
        if (missing.empty()) missing = name;
    }
    return true;
}

// Checks one file of each kind, and tells the player if it is missing. Without this check, every missing file
// would open an error box of its own.
bool CheckGameFiles(const std::string& missingArchive) {
    // The Korean edition needs no message table, because its messages are built in.
    constexpr int kWithOwnMessages = kKoreanService;
    const auto hasLuaFile = [](const std::string& name) {
        return FileExists((name + ".lub").c_str()) || FileExists((name + ".lua").c_str());
    };
    const auto refuse = [&missingArchive](const std::string& name) {
        const std::string archive = missingArchive.empty() ? "" : ", and so is the archive " + missingArchive;
        return ReportStartFailure("The file data\\" + name + " is missing" + archive + ".");
    };
    // Messages and bitmaps may exist only in the player's language, so `kMessages` and `kPicture` are also
    // searched for in the folder of that language.
    constexpr const char *kCursors = "sprite\\cursors.act", *kMessages = "msgStringTable.txt",
                         *kPicture = "유저인터페이스\\login_interface\\win_login.bmp";
    if (!FileExists(kCursors)) return refuse(kCursors);
    if (!GetResMgr()->IsExist(GetUIResPath(kPicture).c_str()))
        return refuse("texture\\" + std::string(kPicture));
    if (g_serviceType != kWithOwnMessages && !FileExists(GetLocalizedPath(kMessages).c_str()))
        return refuse(kMessages);
    const std::string luaFile = "Lua Files\\DataInfo\\jobName";
    return hasLuaFile(luaFile) || refuse(luaFile + ".lub");
}

// Gives the file readers in `core/` the file names of monsters, which only the session knows.
void ProvideMonsterFileNames() {
    g_getClassFileName = [](int classId) { return GetClassName(classId).c_str(); };
}

}  // namespace

bool CClient::Start(const std::vector<std::string>& arguments) {
    m_isStarted = true;
    RegisterResourceTypes();
    ProvideMonsterFileNames();
    RegisterWorldCallbacks();
    RegisterAllEffects();
    std::string missingArchive;
    if (!AddArchives(missingArchive)) return false;
    platform::UserSettings().Open();
    const std::string configuration = ReadArguments(arguments);
    if (!ReadClientInfo(configuration.c_str())) {
        if (!missingArchive.empty()) return ReportBadArchive(missingArchive);
        return ReportStartFailure("The configuration file " + configuration +
                                  " is missing or names no server.");
    }
    ChooseLanguage();
    GetResMgr()->LoadAliasTable();
    if (!CheckGameFiles(missingArchive)) return false;
    g_session.Init();
    const DisplaySettings display = ReadDisplaySettings();
    ResetFrameTimer();
    g_session.Start();
    m_hasOptions = true;
    if (!CreateMainWindow(display.width, display.height, display.isFullScreen)) return false;
    if (g_soundMode != kSoundOff && !g_soundMgr.Init(display.sound)) {
        // A missing sound device is no reason to end: the game goes on without sound.
        g_soundMode = kSoundOff;
    }
    if (!StartDevice()) return false;
    StartFrameTimer(kTicksPerSecond);
    g_mouse.Init();
    g_grannyAnimStore.LoadFile(kGuildFlagModel, 5, kGrannyStand);
    StartWindows();
    SetUpModes();
    CIntroMovie::Play(true);
    return true;
}

bool CClient::StartDevice() {
    std::string reason;
    if (!g_3dDevice.Create(*GetMainWindow(), &reason)) return ReportStartFailure(reason);
    g_renderer = g_3dDevice.CreateRenderer();
    return true;
}

void CClient::StartWindows() {
    StartUI();
    RegisterAllWindows();
    g_windowMgr.Focus().SetMainWindow(GetMainWindow());
    g_windowMgr.SetScreenSize(g_3dDevice.GetWidth(), g_3dDevice.GetHeight());
    g_windowMgr.Layouts().Load();
    g_skinMgr.Scan();
}

void CClient::SetUpModes() {
    g_startState = GetFirstLoginState();
    if (g_launchOptions.playsReplays)
        g_startState = g_launchOptions.replayFile.empty() ? kStateReplays : kStateReplayFile;
    GetReplayFileList().SetFile(g_launchOptions.replayFile);
    platform::CreateFolder("Replay");
    g_modeMgr.SetFactory(CModeMgr::kLogin, [] { return std::make_unique<CLoginMode>(); });
    g_modeMgr.SetFactory(CModeMgr::kGame, [] { return std::make_unique<CGameMode>(); });
}

void CClient::Run() { g_modeMgr.Run(CModeMgr::kLogin, "login.rsw"); }

void CClient::Shutdown() {
    if (!m_isStarted) return;
    m_isStarted = false;
    GetReplayFileList().EndRecording();
    EndMusicFade();
    GetConnection()->Disconnect();
    SaveMainWindowPosition();
    if (m_hasOptions) g_session.m_options.Save();
    m_hasOptions = false;
    if (g_renderer != nullptr) g_windowMgr.Shutdown();
    platform::UserSettings().Save();
    ReleaseEmbeddedFonts();
    g_grannyAnimStore.Clear();
    GetResMgr()->Clear();
    g_texMgr.Clear();
    if (g_renderer != nullptr) C3dDevice::DestroyRenderer(g_renderer);
    g_renderer = nullptr;
    g_3dDevice.Release();
    DestroyMainWindow();
    g_callbackScheduler.Clear();
    // The sound device comes last, because closing it takes long if the system's sound server hangs.
    g_soundMgr.Shutdown();
}

platform::Window* CClient::GetWindow() const { return GetMainWindow(); }
