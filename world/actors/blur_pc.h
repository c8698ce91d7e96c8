// Copies of a character that stay behind and fade out: after-images of a quick movement, and hallucinations.
// Effects create them, and the world owns them.
#pragma once

#include "world/actors/pc.h"

// A still image of a character in its current pose. The copy remains even if the character disappears.
class CBlurPC : public CPc {
public:
    explicit CBlurPC(const CPc& source);

    // Colours the copy, and lets it fade more slowly.
    virtual void SetTint(int red, int green, int blue);
    bool OnProcess() override { return StepFade(); }
    void Render(const Matrix& view) override;
    void RegisterCell() override {}  // The copy doesn't block a cell.
    void UnregisterCell() override {}

protected:
    bool StepFade();  // Returns false once the copy is invisible.
    bool IsVisible() const { return (m_option & kOptionUnseen) == 0; }

private:
    // `StepFade` subtracts this from `m_color`. Only the bits of the alpha are set.
    std::uint32_t m_alphaStep = 0x10000000;
};

// A copy that stays for a while before it fades out slowly.
class CHalluPC : public CBlurPC {
public:
    using CBlurPC::CBlurPC;
    bool OnProcess() override;

private:
    int m_copyTicks = 0;
};

// A red copy with a shining weapon.
class CHalluPC2 : public CBlurPC {
public:
    using CBlurPC::CBlurPC;
    void SetTint(int, int, int) override { CBlurPC::SetTint(255, 55, 55); }
    void Render(const Matrix& view) override;
};
