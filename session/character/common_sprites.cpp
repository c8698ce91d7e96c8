#include "session/character/common_sprites.h"

#include <utility>
#include <vector>

#include "core/res_mgr.h"
#include "core/spr_res.h"

namespace {

// Loads the cursor and the damage digits again at full detail, whatever detail level the player has chosen.
void ReloadAtFullDetail() {
    const bool halfWidth = std::exchange(g_halfSprWidth, false);
    const bool halfHeight = std::exchange(g_halfSprHeight, false);
    for (const char* name : {"cursors.spr", "이팩트\\숫자.spr"}) {
        if (CRes* sheet = GetResMgr()->GetIfExists(name)) sheet->Load(sheet->GetName());
    }
    g_halfSprWidth = halfWidth;
    g_halfSprHeight = halfHeight;
}

}  // namespace

void PreloadCommonSprites() {
    static std::vector<ResRef<CRes>> kept;  // Never released, because every map needs these sprites.
    kept.clear();
    for (const char* name :
         {"shadow.act", "shadow.spr", "cursors.act", "cursors.spr", "이팩트\\숫자.act", "이팩트\\숫자.spr"})
        kept.emplace_back(GetResMgr()->Get(name));
    if (g_halfSprWidth || g_halfSprHeight) ReloadAtFullDetail();
}

void ReloadSprites() {
    GetResMgr()->ReloadType("spr");
    ReloadAtFullDetail();
}
