/*
 * Loads a map from its files and takes it down again. `LoadWorld` runs `LoadMapFiles`, where the
 * world file names the altitude and ground files, and these feed the ground, the quadtree and the
 * models in turn. A stage that fails returns its message, and `LoadWorld` then clears what was
 * already built. Effects, sounds and the player are added only after that chain has succeeded.
 */
#include "world/map/world.h"

#include "core/attr_res.h"
#include "core/error_msg.h"
#include "core/gnd_res.h"
#include "core/res_mgr.h"
#include "core/world_res.h"
#include "render/overlays.h"
#include "render/texture.h"
#include "session/map/map_tables.h"
#include "session/session.h"
#include "world/higher_layers.h"
#include "world/map/ground.h"
#include "world/map/map_models.h"
#include "world/map/quadtree.h"
#include "world/objects/game_object.h"
#include "world/space/cells.h"

namespace {

CWorld* g_world = nullptr;

}  // namespace

CWorld* GetWorld() { return g_world; }
CPlayer* FindPlayer() { return g_world != nullptr ? g_world->GetPlayer() : nullptr; }

CWorld::CWorld() {
    g_world = this;
    g_teamScoreA = g_teamScoreB = -1;
}

CWorld::~CWorld() {
    // Runs while `GetWorld` can still return this world, so objects deleted here can reach it.
    Clear();
    // A newer world may have registered itself already, and its pointer must survive the end of
    // the old one.
    if (g_world == this) g_world = nullptr;
}

bool CWorld::LoadWorld(const std::string& name) {
    const char* problem = LoadMapFiles(name);
    if (problem != nullptr) {
        Clear();
        ErrorMsg(name + "\n" + problem);
        return false;
    }
    LoadEffectsAndSounds();
    CreatePlayer();
    return true;
}

const char* CWorld::LoadMapFiles(const std::string& name) {
    // Hides the errors of the single files, because `LoadWorld` shows one message that names the map.
    const HideErrors hide;
    CResMgr& files = *GetResMgr();
    m_worldRes = files.LoadUncached<C3dWorldRes>(name.c_str());
    if (m_worldRes == nullptr) return "world에 NULL값이 들어왔습니다";
    // Must be set before the ground and the models are built, because both are given this light.
    m_light = {m_worldRes->m_lightDir, m_worldRes->m_diffuse, m_worldRes->m_ambient};

    if (m_worldRes->m_attrFile.empty()) return "attr 파일이 rsw 내에 지정되어 있지 않습니다";
    m_attr = files.LoadUncached<C3dAttr>(m_worldRes->m_attrFile.c_str());
    if (m_attr == nullptr || m_attr->GetWidth() == 0 || m_attr->GetHeight() == 0)
        return "attr 파일 읽기에 실패";

    if (m_worldRes->m_groundFile.empty()) return "gnd 파일이 rsw 내에 지정되어 있지 않습니다";
    const auto ground = files.LoadUncached<CGndRes>(m_worldRes->m_groundFile.c_str());
    // A missing file gets its own message. One that exists but can't be loaded falls through to
    // the next check, like a ground of invalid size.
    if (ground == nullptr && !files.IsExist(m_worldRes->m_groundFile.c_str()))
        return "ground에 NULL이 들어왔습니다.";
    if (ground == nullptr || !C3dGround15::HasValidSize(*ground)) return "맵이 옛 버젼입니다";

    m_ground = std::make_unique<C3dGround15>(*ground, m_light, *m_attr);
    m_ground->SetWater(m_worldRes->m_water);
    m_quadTreeRoot = std::make_unique<CQuadTreeNode>(*m_ground, *m_attr);
    LoadModels(AreModelsLit(name));
    return nullptr;
}

void CWorld::LoadModels(bool areOnLitGround) {
    // Both coordinates must be set: (-1, 50) falls back to the player's cell, while (0, 0) counts
    // as a load cell.
    const bool hasLoadCell = g_session.m_loadX >= 0 && g_session.m_loadY >= 0;
    const Cell start = hasLoadCell ? Cell{g_session.m_loadX, g_session.m_loadY}
                                   : Cell{g_session.m_playerX, g_session.m_playerY};
    const GroundPoint place = ConvertToWorld(start, *m_attr);
    m_models = std::make_unique<MapModels>(areOnLitGround ? m_ground.get() : nullptr, m_light);
    m_models->Load(m_worldRes->m_models, {place.x, 0, place.z},
                   [](int percent) { GetWorldGame().OnLoadProgress(percent); });
    // Puts the near models into the tree at once, so that point tests find them. `Process` inserts
    // the far ones as they arrive.
    m_models->InsertLoadedModels(*m_quadTreeRoot);
    m_models->StartLoadingFarModels();
}

void CWorld::Clear() {
    ClearObjects();
    // The parts go in reverse order of building, so the tree goes before the models it lists, and
    // the ground before the altitudes it was built with.
    m_quadTreeRoot.reset();
    m_models.reset();
    m_ground.reset();
    m_attr.reset();
    m_worldRes.reset();
    GetResMgr()->PurgeExpired();
    g_texMgr.Purge();
}
