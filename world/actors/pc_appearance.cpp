// Loads the files for the layers of a character, from the numbers that the server sends for its appearance.
#include <algorithm>

#include "core/act_res.h"
#include "core/imf_res.h"
#include "core/palette_res.h"
#include "core/res_mgr.h"
#include "core/spr_res.h"
#include "render/texts/korean_service.h"
#include "session/character/hands.h"
#include "session/character/job_rules.h"
#include "session/character/jobs.h"
#include "session/character/sprite_paths.h"
#include "session/items/item_rules.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "shell/client_info.h"
#include "world/actors/pc.h"

namespace {

// These jobs have only one sex, whatever the server sends.
struct SexOfJob {
    int job, sex;
};
constexpr SexOfJob kSexOfJobs[] = {
    {kBard, 1},   {kClown, 1}, {kBabyBard, 1},   {kMinstrel, 1}, {kRebornMinstrel, 1},
    {kDancer, 0}, {kGypsy, 0}, {kBabyDancer, 0}, {kWanderer, 0}, {kRebornWanderer, 0}};

// Returns the file for the body or the weapon of an operator of the game. Operators have their own sprites.
std::string GetOperatorPath(int layer, int sex, bool isSpecial) {
    const std::string rank = isSpecial ? "운영자2" : "운영자", suffix = sex != 0 ? "_남" : "_여";
    if (layer == kLayerBody) return "인간족\\몸통\\" + suffix.substr(1) + "\\" + rank + suffix;
    return "인간족\\운영자\\" + rank + suffix + "_검";
}

}  // namespace

void PcLayer::Load(const std::string& actName, const std::string& sprName) {
    act = actName.empty() ? nullptr : GetResMgr()->GetIfExists<CActRes>(actName.c_str());
    spr = sprName.empty() ? nullptr : GetResMgr()->GetIfExists<CSprRes>(sprName.c_str());
}

bool PcLayer::IsLoaded() const { return act != nullptr && spr != nullptr; }

void CPc::SetLayer(int layer, const std::string& act, const std::string& spr) {
    const auto account = static_cast<std::uint32_t>(m_gid);
    const bool isOperator = IsYellowAid(account);
    if (isOperator && (layer == kLayerBody || layer == kLayerWeapon))
        m_layers[layer].Load(GetOperatorPath(layer, m_sex, IsSpecialIdKorea(account)));
    else if (isOperator && layer == kLayerTrail)
        m_layers[layer] = {};
    else
        m_layers[layer].Load(act, spr);
}

// ---- Setting and reloading all layers

void CPc::ApplyAppearance(const ActorRecord& record) {
    m_sex = record.sex & 1;
    m_headNum = record.head;
    m_weapon = record.weapon;
    m_headPalette = record.headPalette;
    m_useOwnPalette = record.bodyPalette;
    // The files of the layers depend on `m_option`, which includes mounts and costumes. So `m_option` has its
    // new value while the files are loaded. At the end it gets its old value back: the caller then calls
    // `SetEffectState`, which has to notice what has changed, for example to show a cart.
    const std::uint32_t before = std::exchange(m_option, record.option);
    SetJob(record.job);
    SetHeadRes(record.head);
    if (record.isShieldApart) {
        SetWeaponClass(record.weapon);
        SetShieldRes(record.shield);
    } else {
        SetWeaponAndShield(record.weapon);
    }
    SetAccessory1Res(record.accessories[0]);
    SetAccessory2Res(record.accessories[1]);
    SetAccessory3Res(record.accessories[2]);
    SetImfName();
    SetHeadPalette(record.headPalette);
    SetBodyPalette(record.bodyPalette);
    if (!record.isShieldApart) SetRobe(record.robe);
    m_option = before;
}

void CPc::ReloadAppearance() {
    ApplyJob(GetJob());
    SetImfName();
    if (m_weapon != kBareHands && IsWeaponClass(m_weapon))
        SetWeaponClass(m_weapon);
    else
        SetWeaponItems(m_weapon);
    SetShieldRes(m_shield);
    SetHeadPaletteName();
    SetBodyPaletteName();
}

// ---- Body and head

void CPc::ApplyJob(int job) {
    const auto fixed = std::ranges::find(kSexOfJobs, job, &SexOfJob::job);
    if (fixed != std::end(kSexOfJobs)) m_sex = fixed->sex;
    m_shadowZoom = GetShadowSize(job);
    if (const int spriteJob = GetSpriteJob(); spriteJob > 0) {
        SetLayer(kLayerBody, GetMonsterActName(spriteJob), GetMonsterSprName(spriteJob));
    } else {
        if (m_transformed && (m_option & kOptionCostumes) == 0) job = GetRidingSpriteJob(job);
        SetLayer(kLayerBody, GetBodyActName(job, m_sex), GetBodySprName(job, m_sex));
    }
    SetSprite(m_layers[kLayerBody].spr, m_layers[kLayerBody].act);
    SetRobe(m_robe, true);
}

void CPc::SetHeadRes(int head) {
    m_headNum = head;
    const std::string act = GetHeadActName(m_headNum, m_sex);
    SetLayer(kLayerHead, act, GetHeadSprName(m_headNum, m_sex));
}

void CPc::SetImfName() {
    m_layerOrder = GetResMgr()->GetIfExists<CImfRes>(GetImfName(GetJob(), m_sex).c_str());
}

// ---- Weapons and shield

void CPc::SetWeaponFiles(const WeaponFiles& files) {
    const auto load = [this](int layer, const std::string& path) {
        if (path.empty())
            m_layers[layer] = {};
        else
            SetLayer(layer, path + ".act", path + ".spr");
    };
    load(kLayerWeapon, files.weapon);
    load(kLayerTrail, files.trail);
}

void CPc::SetWeaponClass(int weaponClass) {
    m_weapon = weaponClass;
    SetWeaponFiles(GetWeaponClassFiles(GetJob(), m_sex, weaponClass));
}

void CPc::SetWeaponItems(int items) {
    m_weapon = items;
    SetWeaponFiles(GetWeaponItemFiles(GetJob(), m_sex, items));
}

// Shows the items in both hands. Whether the character can hold two weapons depends on `m_job`, its real job.
// `GetJob` may return the job of a costume, and the second weapon would then be missing when the character
// takes the costume off.
void CPc::SetWeaponAndShield(int items) {
    const Hands hands = UnpackHands(items);
    SetWeaponItems(CanDualWield(m_job) ? items : hands.right);
    SetShieldRes(::GetWeaponClass(hands.left) >= 0 ? 0 : hands.left);
}

void CPc::SetShieldRes(int shield) {
    m_shield = GetDrawnShieldClass(shield);
    SetLayer(kLayerShield, GetShieldActName(GetJob(), m_sex, m_shield),
             GetShieldSprName(GetJob(), m_sex, m_shield));
}

void CPc::Transform(bool on) {
    CGameActor::Transform(on);
    if (on) SetBodyPalette(m_useOwnPalette);
    SetRobe(0, true);
}

// ---- Headgear and robe

void CPc::SetAccessory(int layer, int accessory) {
    SetLayer(layer, GetAccessoryActName(m_headNum, m_sex, accessory),
             GetAccessorySprName(m_headNum, m_sex, accessory));
}

void CPc::SetAccessory1Res(int accessory) {
    m_accessory1 = accessory;
    SetAccessory(kLayerAccessory1, accessory);
}

void CPc::SetAccessory2Res(int accessory) {
    m_accessory2 = accessory;
    SetAccessory(kLayerAccessory2, accessory);
    if (!HasEffect(kFirstHatAuraEffect)) return;
    for (int effect = kFirstHatAuraEffect; effect <= kLastHatAuraEffect; ++effect) StopEffect(effect);
}

void CPc::SetAccessory3Res(int accessory) {
    m_accessory3 = accessory;
    SetAccessory(kLayerAccessory3, accessory);
}

void CPc::SetRobe(int robe, bool keeps) {
    if (!keeps) m_robe = robe;
    const bool isRiding = m_transformed;
    const int job = GetJob();
    if (m_robe < 1)
        m_robeLayer = {};
    else
        m_robeLayer.Load(GetRobeActName(job, m_sex, m_robe, isRiding),
                         GetRobeSprName(job, m_sex, m_robe, isRiding));
}

// ---- Colours

void CPc::SetHeadPaletteName() {
    const std::string name =
        m_headPalette == 0 ? "" : GetHeadPaletteName(m_headNum, GetJob(), m_sex, m_headPalette);
    m_headColors = name.empty() ? nullptr : GetResMgr()->GetIfExists<CPaletteRes>(name.c_str());
}

void CPc::SetBodyPaletteName() {
    SetPaletteName(m_useOwnPalette == 0 ? std::string()
                                        : GetBodyPaletteName(GetJob(), m_sex, m_useOwnPalette));
}

void CPc::SetBodyPalette(int palette) {
    m_useOwnPalette = palette >= 2 ? palette : IsRebornFirstJob(GetJob()) ? 1 : 0;
    SetBodyPaletteName();
}

void CPc::SetHeadPalette(int palette) {
    m_headPalette = palette;
    SetHeadPaletteName();
}
