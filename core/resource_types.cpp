/*
 * Connects file extensions with the folders and classes of their resources. Each row of the table
 * names a function that returns the one prototype of its class, and registration passes these to
 * the manager, which clones them for loading. Extensions can share a class: "bmp", "tga" and "jpg"
 * use the same CBitmapRes prototype.
 */
#include "core/resource_types.h"

#include "core/act_res.h"
#include "core/anim_model_res.h"
#include "core/attr_res.h"
#include "core/bitmap_res.h"
#include "core/effect_res.h"
#include "core/emblem_res.h"
#include "core/gnd_res.h"
#include "core/granny_model_res.h"
#include "core/imf_res.h"
#include "core/model_res.h"
#include "core/palette_res.h"
#include "core/res_mgr.h"
#include "core/rma_res.h"
#include "core/spr_res.h"
#include "core/wave.h"
#include "core/world_res.h"

namespace {

template <typename T>
const CRes* Prototype() {
    static const T prototype;
    return &prototype;
}

struct ResourceType {
    // Without the dot and in lower case, as the manager looks it up.
    const char* extension;
    // Ends with a backslash unless it is empty, because MakeResPath simply puts the name behind
    // it.
    const char* folder;  // Relative to the data folder.
    // A function instead of an object, so the table can be constexpr and prototypes are built only
    // on registration.
    const CRes* (*prototype)();
};

// clang-format off
constexpr ResourceType kResourceTypes[] = {
    {"act", "sprite\\",           Prototype<CActRes>},
    {"rma", "model\\",            Prototype<CRmaRes>},
    {"gat", "",                   Prototype<C3dAttr>},
    {"bmp", "texture\\",          Prototype<CBitmapRes>},
    {"tga", "texture\\",          Prototype<CBitmapRes>},
    {"jpg", "texture\\",          Prototype<CBitmapRes>},
    {"ebm", "..\\_tmpEmblem\\",   Prototype<CEmblemRes>},
    {"str", "texture\\effect\\",  Prototype<CEZeffectRes>},
    {"gnd", "",                   Prototype<CGndRes>},
    {"imf", "imf\\",              Prototype<CImfRes>},
    {"rsm", "model\\",            Prototype<C3dModelRes>},
    {"rsx", "model\\",            Prototype<C3dAnimModelRes>},
    {"gr2", "model\\3dmob\\",     Prototype<C3dGrannyModelRes>},
    {"pal", "palette\\",          Prototype<CPaletteRes>},
    {"spr", "sprite\\",           Prototype<CSprRes>},
    {"wav", "wav\\",              Prototype<CWave>},
    {"rsw", "",                   Prototype<C3dWorldRes>},
};
// clang-format on

}  // namespace

void RegisterResourceTypes() {
    // The initialiser of a static variable runs once, even with several threads. A second run
    // would add all types again under new indexes.
    static const bool isDone = [] {
        for (const ResourceType& type : kResourceTypes) {
            GetResMgr()->RegisterType(type.extension, type.folder, type.prototype());
        }
        return true;
    }();
    static_cast<void>(isDone);
}
