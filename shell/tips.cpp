#include "shell/tips.h"

#include <algorithm>
#include <string_view>

#include "core/file.h"
#include "platform/settings.h"
#include "shell/client_info.h"

namespace {

constexpr char kSetting[] = "SHOWTIPSATSTARTUP";

std::vector<Tip> ReadTips() {
    std::vector<Tip> tips;
    CFile file;
    if (!file.Open("tips.txt")) return tips;
    const auto bytes = file.Bytes();
    std::string_view text(reinterpret_cast<const char*>(bytes.data()), bytes.size());
    bool isNew = true;
    while (!text.empty()) {
        std::string_view line = text.substr(0, text.find('\n'));
        text.remove_prefix(std::min(line.size() + 1, text.size()));
        if (line.ends_with('\r')) line.remove_suffix(1);
        if (line.empty()) {
            isNew = true;
            continue;
        }
        if (isNew) tips.emplace_back();
        isNew = false;
        tips.back().emplace_back(line);
    }
    return tips;
}

}  // namespace

const std::vector<Tip>& GetTips() {
    static const std::vector<Tip> tips = ReadTips();
    return tips;
}

bool AreTipsShown() {
    return platform::UserSettings().GetNumber(g_clientInfo.registryKey, kSetting).value_or(1) != 0;
}

void SetTipsShown(bool shows) {
    platform::UserSettings().SetNumber(g_clientInfo.registryKey, kSetting, shows ? 1 : 0);
}
