// Messages in the banner about missions, and about the places and the monsters that are assigned to the
// player's character. There are up to three places and three monsters, one each for the sun, the moon and the
// stars.
#include "core/text_utils.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "render/sound_mgr.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "session/character/job_names.h"
#include "session/items/item_info.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

enum Notice : int {
    kPlace = 0,
    kPlaceChosen = 1,
    kTarget = 10,
    kTargetChosen = 11,
    kProgress = 20,
    kTask = 21,
    kTaskItem = 22,
    kTaskDone = 30,
    kTargetHealth = 40,
};

struct Mission {
    std::string name;
    int id = 0;
    // A character can have three special places and three special monsters: one each of the sun (0), the moon
    // (1) and the stars (2). For `kProgress`: the progress of the mission in percent.
    int kind = 0;
    int notice = 0;
};

// `first` is the text for the sun. The texts for the moon and the stars follow it.
std::string GetSunMoonStarText(const Mission& mission, TextId first) {
    if (mission.kind > 2) return {};
    return FormatMsg(first + mission.kind, g_session.GetCharName(), mission.name);
}

std::string GetMissionItemText(int itemId) {
    ItemInfo item;
    item.SetItemId(itemId);
    item.identified = true;
    return FormatMsg(kTextMissionItem, item.GetItemName());
}

std::string GetMissionText(const Mission& mission) {
    switch (mission.notice) {
        case kPlace: return GetSunMoonStarText(mission, kTextSunPlaceIs);
        case kPlaceChosen: return GetSunMoonStarText(mission, kTextSunPlaceChosen);
        case kTarget: return GetSunMoonStarText(mission, kTextSunTargetIs);
        case kTargetChosen: return GetSunMoonStarText(mission, kTextSunTargetChosen);
        case kProgress: return FormatMsg(kTextMissionProgress, mission.name, mission.kind);
        case kTask: return FormatMsg(kTextMission, mission.name);
        case kTaskItem: return GetMissionItemText(mission.id);
        case kTaskDone: return MsgStr(kTextMissionDone);
        case kTargetHealth: return FormatString("Target HP : %d", mission.id);
        default: return {};
    }
}

void PlayMissionEffects(int notice) {
    CPlayer& player = *GetWorld()->GetPlayer();
    const bool isFound = notice == kPlaceChosen || notice == kTargetChosen;
    if (isFound || (notice >= kProgress && notice <= kTaskItem)) player.LaunchEffect(kBlueVeilEffect);
    if (notice == kTaskDone) player.LaunchEffect(kElectricShockEffect);
    if (isFound) PlayWave("effect\\T_피링.wav", 0, -250, 0);
}

void OnMissionNotice(CGameMode& mode, ByteReader& in) {
    constexpr int kTextSize = 14;
    Mission mission;
    mission.name = in.FixedText(kNameBytes);
    mission.id = in.I32();
    mission.kind = in.U8();
    mission.notice = in.U8();
    const bool isMonster = mission.notice == kTarget || mission.notice == kTargetChosen;
    if (isMonster && mission.name.empty()) mission.name = TruncateText(GetClassName(mission.id), kNameBytes);
    const std::string text = GetMissionText(mission);
    if (!text.empty()) mode.m_notice.Show(text, Rgb(0xc8, 0xc8, 255), kTextSize);
    PlayMissionEffects(mission.notice);
}

constexpr GamePacket kMissionNoticesPackets[] = {{kTellMission, OnMissionNotice}};

}  // namespace

constinit const GameHandlers kMissionNoticesHandlers{kMissionNoticesPackets, {}, {}};
