// What is seen when somebody drinks or eats: a clip over him.
#include "effect/catalogue.h"
#include "effect/particles/particle.h"
#include "render/renderer.h"
#include "world/view/view.h"

namespace {

// Plays one clip from its first frame. Update passes the frame number and then raises it, and the
// effect stays alive until the clip reports its end.
class CEZ2STREffect : public CEffect {
public:
    explicit CEZ2STREffect(const char* file) { m_clip.Load(file); }

    bool IsAlive() const override { return !m_clip.HasEnded(); }
    void Update() override { m_clip.Step(m_frame++); }
    void Render() override {
        constexpr float kAbove = 80;  // pixels
        const CView* view = GetView();
        if (view == nullptr) return;
        float x, y, rhw;
        // The clip is placed in screen pixels, so the world position has to be projected before
        // the offset is subtracted.
        g_renderer->ProjectPoint(GetPos(), view->m_viewMatrix, x, y, rhw);
        m_clip.Render(GetPos(), x, y - kAbove, view->m_viewMatrix);
    }

private:
    StrAnimation m_clip;
    int m_frame = 0;
};

}  // namespace

void RegisterPotions() {
    constexpr int kFirst = 204;
    constexpr const char* kFiles[] = {"빨간포션.str", "주홍포션.str", "노란포션.str", "하얀포션.str",
                                      "파란포션.str", "초록포션.str", "fruit.str",    "fruit_.str"};
    // A file's position decides its effect number: 204 is the first, 211 is "fruit_.str".
    // Inserting a file would renumber those after it.
    for (int i = 0; i < static_cast<int>(std::size(kFiles)); ++i)
        g_effectMgr.Register(kFirst + i,
                             [file = kFiles[i]] { return std::make_unique<CEZ2STREffect>(file); });
}
