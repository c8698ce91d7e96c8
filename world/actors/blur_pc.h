// Copies of a character that stay behind and fade: after-images of a quick move, and hallucinations. An
// effect makes them, and the world owns them.
#pragma once

#include "world/actors/pc.h"

// A still picture of the character in its pose of that moment; it needs nothing of it afterwards.
class CBlurPC : public CPc {
public:
    explicit CBlurPC(const CPc& source);

    virtual void SetTint(int red, int green, int blue);  // it fades more slowly then
    bool OnProcess() override { return StepFade(); }
    void Render(const Matrix& view) override;
    void RegisterCell() override {}  // it stands in nobody's way
    void UnregisterCell() override {}

protected:
    bool StepFade();  // by one step; false once nothing is left
    bool IsVisible() const { return (m_option & kOptionUnseen) == 0; }

private:
    std::uint32_t m_alphaStep = 0x10000000;  // in the place of the alpha of a colour
};

// Stays for a while before it fades slowly.
class CHalluPC : public CBlurPC {
public:
    using CBlurPC::CBlurPC;
    bool OnProcess() override;

private:
    int m_copyTicks = 0;
};

// Red, with a weapon that shines.
class CHalluPC2 : public CBlurPC {
public:
    using CBlurPC::CBlurPC;
    void SetTint(int, int, int) override { CBlurPC::SetTint(255, 55, 55); }
    void Render(const Matrix& view) override;
};
