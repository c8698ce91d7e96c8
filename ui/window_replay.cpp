// What the player does in a window, as events of a recording: u16 2222, u16 kind, u16 length of it all, u32
// window id, then what the kind tells.
#include <algorithm>

#include "core/byte_reader.h"
#include "replay/replay_mgr.h"
#include "ui/drag_record.h"
#include "ui/edit_ctrl.h"
#include "ui/window.h"
#include "ui/window_ids.h"

namespace {

constexpr std::size_t kTextSize = 100;

class ClientEvent {
public:
    enum Kind : std::uint16_t { kButton = 900, kItem = 901, kEditTexts = 902, kText = 907 };

    ClientEvent(Kind kind, int windowId) {
        Add16(2222);
        Add16(kind);
        Add16(0);
        Add32(windowId);
    }

    void Add32(std::intptr_t value) {
        Add16(value);
        Add16(value >> 16);
    }
    void AddText(std::string_view text) { m_bytes.insert(m_bytes.end(), text.begin(), text.end()); }
    std::vector<std::uint8_t>& Bytes() { return m_bytes; }

    void Record(bool isStamped = true) {
        m_bytes[4] = static_cast<std::uint8_t>(m_bytes.size());
        m_bytes[5] = static_cast<std::uint8_t>(m_bytes.size() >> 8);
        GetReplayMgr().Record(m_bytes, isStamped);
    }

private:
    void Add16(std::intptr_t value) {
        m_bytes.push_back(static_cast<std::uint8_t>(value));
        m_bytes.push_back(static_cast<std::uint8_t>(value >> 8));
    }

    std::vector<std::uint8_t> m_bytes;
};

}  // namespace

void UIWindow::SaveButtonEventToReplay(std::intptr_t a, std::intptr_t b, std::intptr_t c, std::intptr_t d) {
    if (!GetReplayMgr().IsRecording()) return;
    ClientEvent event(ClientEvent::kButton, m_id);
    for (const std::intptr_t argument : {a, b, c, d}) event.Add32(argument);
    event.Record();
}

void UIWindow::SaveEditTextsToReplay() {
    if (!GetReplayMgr().IsRecording()) return;
    ClientEvent event(ClientEvent::kEditTexts, m_id);
    event.Add32(0);
    for (const auto& child : m_children) {
        const auto* edit = dynamic_cast<const UIEditCtrl*>(child.get());
        if (edit == nullptr) continue;
        const std::string text = m_id == kNpcTextEditDialogWnd ? "" : edit->GetText();  // may be a secret
        event.Add32(static_cast<std::intptr_t>(text.size()));
        event.AddText(text);
    }
    event.Record(false);
}

void UIWindow::RestoreEditTexts(ByteReader& in) {
    for (const auto& child : m_children) {
        auto* edit = dynamic_cast<UIEditCtrl*>(child.get());
        if (edit == nullptr) continue;
        const std::uint32_t length = in.U32();
        if (!in.CanHold(length, 1)) return;
        edit->SetText(in.FixedText(length));
    }
}

void UIWindow::SaveItemEventToReplay(int x, int y, const DragRecord& drag, int windowId) {
    if (!GetReplayMgr().IsRecording()) return;
    ClientEvent event(ClientEvent::kItem, windowId);
    event.Add32(x);
    event.Add32(y);
    AppendDragRecord(event.Bytes(), drag);
    event.Record();
}

void UIWindow::SaveTextEventToReplay(int value, std::string_view text) {
    if (!GetReplayMgr().IsRecording()) return;
    ClientEvent event(ClientEvent::kText, m_id);
    event.Add32(value);
    const std::string_view kept = text.substr(0, kTextSize);
    event.AddText(kept);
    event.Bytes().resize(event.Bytes().size() + kTextSize - kept.size());
    event.Record();
}
