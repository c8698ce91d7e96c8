/*
 * Turns a drop record from the server into an item on the ground. The record supplies position,
 * sprite and label; after that `OnProcess` moves a falling item and makes it glint, and drawing
 * passes its screen box to the pick tree.
 */
#include "world/objects/item.h"

#include "core/attr_res.h"
#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "session/items/item_info.h"
#include "session/items/item_pictures.h"
#include "world/view/pick.h"

CItem::CItem() {
    m_shadowOn = m_collectPickBox = true;
    m_fixedColor = 0xffffff00;
}

void CItem::InitFromRecord(const ItemDropRecord& record) {
    constexpr float kDropHeight = 15;
    m_objectId = record.objectId;
    // The record's name holds the item id as digits; `atoi` gives 0 for other text.
    m_itemId = std::atoi(record.name.c_str());
    m_isIdentified = record.isIdentified;
    m_extraType = record.extraType;

    const GroundPoint place = ConvertToWorldSub(record.spot);
    m_pos = {place.x, GetMapGrid().GetHeight(place.x, place.z), place.z};
    m_isFalling = record.falls;
    // Y grows downwards, so subtracting lifts the item above the ground.
    if (m_isFalling) m_pos.y -= kDropHeight;
    m_fallStartY = m_pos.y;
    m_motionStartTime = timeGetTime();

    LoadSprite(GetItemSprName(record.name, record.isIdentified));
    ItemInfo item;
    item.SetItemId(m_itemId);
    item.identified = record.isIdentified;
    m_name = FormatMsg(kTextNameAndPieces, item.GetItemFullName(), record.count);
}

bool CItem::OnProcess() {
    constexpr int kGlintsEvery = 92, kGlint = 2;  // In units of 24 ms.
    const float time = GetMotionTime();
    m_useFixedColor = static_cast<int>(time) % kGlintsEvery >= kGlintsEvery - kGlint;
    if (m_isFalling) {  // The item hops up a little before it falls.
        const float ground = GetMapGrid().GetHeight(m_pos.x, m_pos.z);
        // Measured from the start height, the curve rises about 1.1 at time 3.6, then drops the 15
        // units to level ground at about 17.5.
        m_pos.y = m_fallStartY + time * (time * 0.083f - 0.6f);
        if (m_pos.y > ground) {
            m_pos.y = ground;
            m_isFalling = false;
        }
    }
    return true;
}

void CItem::Render(const Matrix& view) {
    if (!m_visible) return;
    RenderShadow(view, 0.4f * m_zoom);
    RenderBody(view, false);
}

void CItem::UpdateBoundingBox(const ScreenRect& drawn, const BodyPlace& feet) {
    constexpr double kMargin = 300;
    constexpr float kLeastSize = 34;  // In pixels, if the screen is 640 pixels wide.
    constexpr int kItemKind = 25018;
    // This comes before the early return so that the screen position is updated for items that
    // can't be picked too.
    SetScreenPos(feet.x, feet.y);
    if (!m_collectPickBox) return;
    PickBox box{drawn.left,         drawn.top,  drawn.right, drawn.bottom,
                feet.rhw + kMargin, m_objectId, kItemKind,   kPickItem};
    box.WidenTo(static_cast<int>(kLeastSize * g_renderer->GetXScale()));
    g_actorPickTree.Insert(box);
}
