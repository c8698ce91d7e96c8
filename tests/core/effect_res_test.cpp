/*
 * Writes effect files into a temporary client folder, loads them with `CEZeffectRes` and checks
 * the layers, keys and textures, or that loading fails. Textures are requested when a layer's
 * texture is first asked for and given back by `Reset`, which a recording texture source makes
 * visible.
 */
#include "core/effect_res.h"

#include <gtest/gtest.h>

#include "sample/writers/effect_writer.h"
#include "tests/support/client_folder.h"

namespace {

// Is the global texture source for as long as it lives. The pointers it returns are addresses of
// its own members or itself, good only for comparing and never to be used as textures.
class TextureNameRecorder : public NoTextures {
public:
    TextureNameRecorder() { SetTextureSource(this); }
    ~TextureNameRecorder() override { SetTextureSource(nullptr); }

    CTexture* Acquire(const char* name, bool) override {
        names.push_back(name);
        return reinterpret_cast<CTexture*>(this);
    }
    void Release(CTexture*) override { ++givenBack; }
    CTexture* DummyTexture() override { return reinterpret_cast<CTexture*>(&givenBack); }

    std::vector<std::string> names;
    int givenBack = 0;
};

TEST(EffectResTest, LayersKeysAndTextures) {
    TempClientFolder folder;
    StrKeyFrame key{7, 1, {}};
    key.values.alpha = 200;
    key.values.thirdBlend = 9;
    folder.Write("a.str", WriteEffect({{{}, {}}, {{"fire", "ice.tga"}, {{}, key}}}));
    // Declared before `effect`, so it is destroyed after it and can still take textures back.
    TextureNameRecorder textures;
    CEZeffectRes effect;
    ASSERT_TRUE(effect.Load("a.str"));
    ASSERT_EQ(effect.GetLayerCount(), 2);
    EXPECT_TRUE(effect.GetLayer(0).keys.empty());
    const StrKeyFrame& read = effect.GetLayer(1).keys.at(1);
    EXPECT_EQ(read.frame, 7);
    EXPECT_EQ(read.values.alpha, 200);
    EXPECT_EQ(read.values.thirdBlend, 9);

    // A layer without textures and a negative index both lead to the dummy texture.
    EXPECT_EQ(effect.GetLayerTexture(0, 0), textures.DummyTexture());
    EXPECT_EQ(effect.GetLayerTexture(1, -1), textures.DummyTexture());
    EXPECT_EQ(effect.GetLayerTexture(1, 1), effect.GetLayerTexture(1, 1));
    effect.GetLayerTexture(1, 0);
    // The names appear in the order of the requests, and "ice.tga" only once despite two lookups.
    // A name without an extension gets ".bmp".
    EXPECT_EQ(textures.names, (std::vector<std::string>{"effect\\ice.tga", "effect\\fire.bmp"}));
    effect.Reset();
    EXPECT_EQ(textures.givenBack, 2);
}

TEST(EffectResTest, RefusedEffects) {
    TempClientFolder folder;
    CEZeffectRes effect;
    folder.Write("a.str", WriteEffect({}, 149));
    EXPECT_FALSE(effect.Load("a.str"));
    EXPECT_FALSE(effect.Load("no.str"));
    folder.Write("a.str", WriteEffect(std::vector<EffectLayer>(61)));
    EXPECT_FALSE(effect.Load("a.str"));
    folder.Write("a.str", WriteEffect({{std::vector<std::string>(111), {}}}));
    EXPECT_FALSE(effect.Load("a.str"));
    // Only the wrong version is logged. The missing file, the 61 layers and the 111 textures are
    // refused without a message.
    EXPECT_EQ(TempClientFolder::Errors(), std::vector<std::string>{"LoadAniClip: Version is incorrect"});
}

}  // namespace
