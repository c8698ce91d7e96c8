/*
 * Turns the open windows and one option into lists of tagged records, and reads such lists back
 * when the recording is played. Windows are written from the end of the manager's list to its
 * start and opened in the opposite order, so that they are stacked as before. Writers and readers
 * have to agree on the tags and on this order.
 */
#include "ui/recorded_windows.h"

#include <algorithm>
#include <ranges>

#include "core/byte_reader.h"
#include "core/tagged_record.h"
#include "session/options.h"
#include "session/session.h"
#include "ui/window_mgr.h"
#include "ui/window_types.h"

namespace {

// The format in recordings: a list of tagged records, which begins with tag 20000 and ends with 20001. It has
// one record for each window, with the tag 20100 + the window's id and the window's own state.
constexpr std::uint16_t kWindowsBegin = 20000;
constexpr std::uint16_t kWindow = 20100;
// Leaves room for window ids from 0 to 349: id 5 gets the tag 20105, and id 349 gets the last one.
constexpr std::uint16_t kLastWindow = 20449;
constexpr std::uint16_t kSettingsBegin = 25000;
constexpr std::uint16_t kDontAskCount = 25010;
constexpr std::uint16_t kEmptyBegin = 26000;

}  // namespace

std::vector<std::uint8_t> GetReplayWindowChunks() {
    const auto& windows = g_windowMgr.Windows();
    std::vector<std::uint8_t> list;
    AppendTaggedRecord(list, kWindowsBegin);
    for (auto window = windows.rbegin(); window != windows.rend(); ++window) {
        if (!(*window)->HasTrait(kIsRecorded)) continue;
        AppendTaggedRecord(list, static_cast<std::uint16_t>(kWindow + (*window)->Id()),
                           (*window)->GetReplayData());
    }
    AppendTaggedRecord(list, kWindowsBegin + 1);
    return list;
}

std::vector<std::uint8_t> GetReplaySettingsChunks() {
    std::vector<std::uint8_t> list;
    AppendTaggedRecord(list, kSettingsBegin);
    AppendTaggedValue(list, kDontAskCount, std::int32_t{g_session.m_options.sellsWholeStacks});
    AppendTaggedRecord(list, kSettingsBegin + 1);
    return list;
}

std::vector<std::uint8_t> GetReplayEmptyChunks() {
    std::vector<std::uint8_t> list;
    AppendTaggedRecord(list, kEmptyBegin);
    AppendTaggedRecord(list, kEmptyBegin + 1);
    return list;
}

int ReadReplayWindowChunks(std::span<const std::uint8_t> bytes) {
    std::vector<TaggedRecord> windows;
    const int end = ReadTaggedList(bytes, kWindowsBegin, [&](const TaggedRecord& record) {
        const bool isWindow = record.tag >= kWindow && record.tag <= kLastWindow;
        // If a tag occurs twice, the first record counts, so that a window isn't opened and
        // restored again.
        if (isWindow && std::ranges::find(windows, record.tag, &TaggedRecord::tag) == windows.end())
            windows.push_back(record);
    });
    // The topmost window was recorded first, so it has to be opened last.
    for (const TaggedRecord& record : std::views::reverse(windows)) {
        const int id = record.tag - kWindow;
        const UIWindowRow* row = g_windowMgr.FindRow(id);
        // The id comes from the recording, so it is looked up before a window is made. Ids that
        // are unknown or whose windows aren't marked as recorded are skipped.
        if (row == nullptr || (row->traits & kIsRecorded) == 0) continue;
        UIWindow* window = g_windowMgr.MakeWindow(id);
        // A window whose record has no state has been opened by now, but there is nothing to
        // restore.
        if (window == nullptr || record.payload.empty()) continue;
        window->RestoreReplayData(record.payload);
    }
    return end;
}

int ReadReplaySettingsChunks(std::span<const std::uint8_t> bytes) {
    return ReadTaggedList(bytes, kSettingsBegin, [&](const TaggedRecord& record) {
        if (record.tag != kDontAskCount) return;
        // Begins with the current option, which therefore stays the same if the record leaves
        // `value` unchanged.
        std::int32_t value = g_session.m_options.sellsWholeStacks;
        record.To(value);
        g_session.m_options.sellsWholeStacks = value != 0;
    });
}
