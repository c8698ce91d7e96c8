// A texture that is already in the cache.
#include <benchmark/benchmark.h>

#include "core/error_msg.h"
#include "render/texture.h"

static void CachedTexture(benchmark::State& state) {
    SetErrorBox([](const std::string&) { return 1; });
    constexpr int kTextures = 2000;
    std::vector<std::string> names;
    for (int i = 0; i < kTextures; ++i)
        names.push_back("interface\\basic_interface\\" + std::to_string(i) + ".bmp");
    for (const auto& name : names) g_texMgr.GetTexture(name.c_str());
    std::size_t next = 0;
    for (auto _ : state)
        benchmark::DoNotOptimize(g_texMgr.GetTexture(names[next = (next + 977) % kTextures].c_str()));
    g_texMgr.Clear();
}
BENCHMARK(CachedTexture);
