// An item that lies on the ground.
#pragma once

#include "world/actors/actor_records.h"
#include "world/objects/render_object.h"

class CItem : public CRenderObject {
public:
    CItem();
    void InitFromRecord(const ItemDropRecord& record);

    bool OnProcess() override;
    void Render(const Matrix& view) override;
    void UpdateBoundingBox(const ScreenRect& drawn, const BodyPlace& feet) override;

    int m_objectId = 0;  // The server's id of this single item on the ground.
    int m_itemId = 0;
    std::string m_name;  // The text of the item's label.
    bool m_isIdentified = false;
    int m_extraType = 0;

private:
    bool m_isFalling = false;
    float m_fallStartY = 0;
};
