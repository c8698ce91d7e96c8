/*
 * Setters store what a window above an actor shows and call Invalidate, and OnDraw paints from the
 * stored fields. Where the shown state can change without a setter call, OnProcess polls it: the
 * shop sign compares its owner with the shop search, the emblem looks for its file, and the player
 * gauge copies values through its pointers. The signs share one drawing routine, to which
 * subclasses supply the background colour.
 */
#include "ui/actor_windows.h"

#include "core/emblem_res.h"
#include "core/res_mgr.h"
#include "core/text_utils.h"
#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "session/chat/chat_room.h"
#include "session/guild/emblem_cache.h"
#include "session/session.h"
#include "session/trade/shop_search.h"
#include "shell/mode_mgr.h"
#include "ui/controls/control_look.h"
#include "ui/mode_messages.h"
#include "ui/text_split.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

// A maximum of zero or less gives an empty gauge instead of a division by zero. The ratio isn't
// clamped: 150 of 100 gives 1.5.
float GetRatio(int value, int maximum) {
    return maximum <= 0 ? 0 : static_cast<float>(value) / static_cast<float>(maximum);
}

}  // namespace

// --- Signs

void UIActorSign::SetTitle(const std::string& title, int fontType) {
    m_title = title;
    m_fontType = fontType;
    Invalidate();
}

void UIActorSign::OnDraw() {
    constexpr int kMargin = 6;
    constexpr int kLineHeight = 14;
    constexpr std::size_t kMaxLines = 2;
    FillBox(1, 1, m_width - 2, m_height - 2, GetSignColor());
    DrawRoundBox(0, 0, m_width, m_height, Rgb(0x40, 0x40, 0x40));

    const int room = m_width - 2 * kMargin;
    std::vector<std::string> lines = SplitColoredTextByWidth(m_title, room, m_fontType);
    if (lines.size() > kMaxLines) {
        // The second line is rebuilt from everything after the first, so that the shortening
        // covers the whole rest. Colour codes still active after line one are put in front, since
        // the cut would lose them. The offset is right only while `lines[0]` is an unchanged
        // prefix of the title.
        const std::string rest = GetActiveCodes(lines[0]) + m_title.substr(lines[0].size());
        lines = {lines[0], GetShortenedText(rest, room, m_fontType)};
    }
    int y = (m_height - static_cast<int>(lines.size()) * kLineHeight) / 2 + 1;
    // A line of blanks becomes empty: npos + 1 wraps to 0, so the erasure starts at the first
    // character.
    for (std::string& line : lines) {
        // Removes trailing blanks, which would shift the centred text.
        line.erase(line.find_last_not_of(' ') + 1);
        TextColor color;
        DrawColoredString((m_width - GetColoredTextWidth(line, m_fontType)) / 2, y, line, m_fontType, 12,
                          color);
        y += kLineHeight;
    }
}

void UIActorSign::OnMouseShape(int, int) { SetHandCursor(); }
void UIActorSign::OnMouseHover(int, int) { ShowToolTip(*this, m_title); }

void UIChatRoomTitle::SetRoom(const ChatRoomInfo& room, int fontType) {
    m_roomId = room.roomId;
    m_isPrivate = room.type == ChatRoomInfo::kPrivate;
    std::string title = room.title;
    if (room.type != ChatRoomInfo::kTitleOnly)
        title = MsgStr(m_isPrivate ? kTextPrivateRoom : kTextPublicRoom) +
                FormatString("%s (%d/%d)", title.c_str(), room.memberCount, room.memberLimit);
    SetTitle(title, fontType);
}

TextColor UIChatRoomTitle::GetSignColor() const {
    return m_isPrivate ? Rgb(0xf4, 0xe4, 0xe4) : Rgb(0xff, 0xff, 0xff);
}

void UIChatRoomTitle::OnLBtnDblClk(int, int) {
    // A private room first opens the password window, which receives the room's id. If that window
    // can't be made, the double click does nothing.
    if (!m_isPrivate)
        Ask(kModeEnterRoom, m_roomId, "");
    else if (UIWindow* password = g_windowMgr.MakeWindow(kPasswordWnd))
        Ask(*password, kEnterRoomPassword, m_roomId);
}

void UIMerchantShopTitle::SetShop(const std::string& title, int fontType, int ownerId) {
    SetTitle(title, fontType);
    m_ownerId = ownerId;
}

void UIMerchantShopTitle::OnProcess() {
    // Without the test for 0, a sign that has no owner yet would light up whenever `ownerKey` is 0
    // too.
    const bool isLit =
        m_kind == ShopKind::Vending && m_ownerId != 0 && g_session.m_storeSearch.ownerKey == m_ownerId;
    if (isLit == m_isHighlighted) return;
    m_isHighlighted = isLit;
    Invalidate();
}

TextColor UIMerchantShopTitle::GetSignColor() const {
    if (m_isHighlighted) return Rgb(0xff, 0xd8, 0x60);
    return m_kind == ShopKind::Vending ? Rgb(0xfc, 0xf4, 0xd8) : Rgb(0xe0, 0xf0, 0xdc);
}

void UIMerchantShopTitle::OnLBtnDblClk(int, int) {
    Ask(m_kind == ShopKind::Vending ? kModeVisitShop : kModeVisitBuyingStore, m_ownerId);
}

// --- Marks above players: the emblem of their guild, and the word "Enemy"

void UIEmblemWnd::SetGuild(int guildId, int emblemVersion) {
    m_fileName = GetEmblemFileName(guildId, emblemVersion);
    m_hasFile = false;
    // With 0 here, the next OnProcess looks for the new file at once instead of waiting out the
    // interval, provided the clock has passed 1000.
    m_lastLook = 0;
    Invalidate();
}

void UIEmblemWnd::OnProcess() {
    // How often the emblem's file is looked for, in milliseconds. The server may still be sending it.
    constexpr std::uint32_t kLookInterval = 1000;
    const std::uint32_t now = timeGetTime();
    // The unsigned difference stays right when the clock wraps: from 0xFFFFFF00 to 0x100 is 512
    // ms. Once the file is found, the polling ends until SetGuild resets it.
    if (m_hasFile || now - m_lastLook < kLookInterval) return;
    m_lastLook = now;
    m_hasFile = GetResMgr()->IsExist(m_fileName.c_str());
    if (m_hasFile) Invalidate();
}

void UIEmblemWnd::OnDraw() {
    if (m_hasFile) DrawBitmap(0, 0, GetEmblemPicture(m_fileName.c_str()));
}

namespace {

constexpr std::string_view kEnemyText = "Enemy";

}  // namespace

// The 2 extra pixels leave a border of one on each side for the outline, matching the text
// position (1, 1) in OnDraw.
void UIWordDisplayWnd::FitToText() { Resize(GetTextWidth(kEnemyText) + 2, GetTextHeight(kEnemyText) + 2); }

void UIWordDisplayWnd::OnDraw() { DrawStringOutline(1, 1, kEnemyText, Rgb(0xff, 0x50, 0x50), kBlack); }

// --- Gauges

void UIPcGage::SetHp(int hp, int maxHp) {
    // UIPlayerGage passes its values here on every OnProcess, so without this test the gauge would
    // be redrawn each time.
    if (hp == m_hp && maxHp == m_maxHp) return;
    m_hp = hp;
    m_maxHp = maxHp;
    Invalidate();
}

void UIPcGage::SetSp(int sp, int maxSp) {
    if (sp == m_sp && maxSp == m_maxSp) return;
    m_sp = sp;
    m_maxSp = maxSp;
    Invalidate();
}

void UIPcGage::OnDraw() {
    const float hp = GetRatio(m_hp, m_maxHp);
    // The two gauges overlap by one pixel, so that they share a frame line.
    const int hpHeight = m_maxSp > 0 ? (m_height + 1) / 2 : m_height;
    // With SP and a height of 9, the HP bar covers rows 0 to 4 and the SP bar rows 4 to 8.
    DrawGauge(*this, 0, 0, m_width, hpHeight, hp, GetHpColor(hp));
    if (m_maxSp > 0)
        DrawGauge(*this, 0, hpHeight - 1, m_width, m_height - hpHeight + 1, GetRatio(m_sp, m_maxSp),
                  kSpColor);
}

// Only the addresses are kept, so both integers must outlive the gauge or be replaced by another
// call. Null stops the updates and leaves the last values on display.
void UIPlayerGage::SetHp(const int* hp, const int* maxHp) {
    m_hpSource = hp;
    m_maxHpSource = maxHp;
}

void UIPlayerGage::SetSp(const int* sp, const int* maxSp) {
    m_spSource = sp;
    m_maxSpSource = maxSp;
}

void UIPlayerGage::OnProcess() {
    // The qualified name is needed because this class's own SetHp, which takes pointers, hides the
    // inherited one.
    if (m_hpSource != nullptr && m_maxHpSource != nullptr) UIPcGage::SetHp(*m_hpSource, *m_maxHpSource);
    if (m_spSource != nullptr && m_maxSpSource != nullptr) UIPcGage::SetSp(*m_spSource, *m_maxSpSource);
}

void UIRechargeGage::SetValue(int value, int maximum) {
    m_value = value;
    m_maximum = maximum;
    Invalidate();
}

void UIRechargeGage::OnDraw() {
    DrawGauge(*this, 0, 0, m_width, m_height, GetRatio(m_value, m_maximum), Rgb(0xe8, 0xb8, 0x30));
}
