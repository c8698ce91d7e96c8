// Measures finding a texture that is already in the cache, and compares it with a plain search for its name.
#include <benchmark/benchmark.h>

#include <string>
#include <unordered_set>
#include <vector>

#include "core/error_msg.h"
#include "render/texture.h"

namespace {

std::vector<std::string> Names() {
    std::vector<std::string> names;
    for (int i = 0; i < 2000; ++i)
        names.push_back("interface\\basic_interface\\" + std::to_string(i) + ".bmp");
    return names;
}

template <typename Find>
void MeasureFind(benchmark::State& state, const std::vector<std::string>& names, const Find& find) {
    // 977 shares no factor with 2000, so the index visits each name once before it repeats: 977,
    // 1954, 931 and so on. Neighbouring names are never searched for in a row.
    std::size_t next = 0;
    for (auto _ : state) benchmark::DoNotOptimize(find(names[next = (next + 977) % names.size()].c_str()));
}

void SearchHashSet(benchmark::State& state) {
    const auto names = Names();
    // The set holds views into `names`, so that vector must stay unchanged and outlive it.
    const std::unordered_set<std::string_view> set(names.begin(), names.end());
    MeasureFind(state, names, [&set](const char* name) { return set.find(name); });
}

void FindCachedTexture(benchmark::State& state) {
    SetErrorBox([](const std::string&) { return 1; });
    const auto find = [](const char* name) { return g_texMgr.GetTexture(name); };
    const auto names = Names();
    // This untimed pass requests each name once, so the measured loop repeats only earlier
    // requests.
    for (const auto& name : names) find(name.c_str());
    MeasureFind(state, names, find);
    g_texMgr.Clear();
}

}  // namespace

BENCHMARK(SearchHashSet);
BENCHMARK(FindCachedTexture);
