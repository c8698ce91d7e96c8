// Records what the player does in a window.
#include "core/byte_reader.h"
#include "render/texts/text_encoding.h"
#include "replay/client_event.h"
#include "replay/replay_mgr.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/drag_record.h"
#include "ui/window.h"
#include "ui/window_ids.h"

void UIWindow::SaveButtonEventToReplay(int id, int value, int more, int last) {
    if (!GetReplayMgr().IsRecording()) return;
    ClientEvent event(ClientEvent::kButton);
    for (const int number : {m_id, id, value, more, last}) event.U32(number);
    event.Record();
}

void UIWindow::SaveButtonEventToReplay(const UICommand& command) {
    SaveButtonEventToReplay(command.id, command.value, command.recorded[0], command.recorded[1]);
}

// Writes the window's id, a 0, and then a length and the bytes for each direct child that is a
// text box. No box has an id, so `RestoreEditTexts` matches them only by their order in
// `m_children`.
void UIWindow::SaveEditTextsToReplay() {
    if (!GetReplayMgr().IsRecording()) return;
    ClientEvent event(ClientEvent::kTextBoxTexts);
    event.U32(m_id).U32(0);
    for (const auto& child : m_children) {
        const auto* edit = dynamic_cast<const UIEditCtrl*>(child.get());
        if (edit == nullptr) continue;
        const bool mayBeSecret = m_id == kNpcTextEditDialogWnd;
        // Text boxes of this window are written with length 0 and no bytes. Skipping them instead
        // would shift the texts of later boxes when they are restored.
        const std::string text = mayBeSecret ? "" : AddCharsetCodeIfNeeded(edit->GetText());
        event.U32(text.size()).Bytes(text);
    }
    event.Record(false);
}

// `in` must already be past the two leading numbers, at the first length.
void UIWindow::RestoreEditTexts(ByteReader& in) {
    for (const auto& child : m_children) {
        auto* edit = dynamic_cast<UIEditCtrl*>(child.get());
        if (edit == nullptr) continue;
        const std::uint32_t length = in.U32();
        // If too few bytes are left, this box and those after it keep their texts.
        if (!in.HasBytesFor(length, 1)) return;
        edit->SetText(in.FixedText(length));
    }
}

// The event names the window by `windowId`, which may differ from `m_id`.
void UIWindow::SaveItemEventToReplay(int x, int y, const DragRecord& drag, int windowId) {
    if (!GetReplayMgr().IsRecording()) return;
    ClientEvent event(ClientEvent::kDrop);
    event.U32(windowId).U32(x).U32(y).Bytes(PackDragRecord(drag)).Record();
}

void UIWindow::SaveTextEventToReplay(int value, std::string_view text) {
    constexpr std::size_t kTextSize = 100;
    ClientEvent(ClientEvent::kShopTitle).U32(m_id).U32(value).FixedText(text, kTextSize).Record();
}
