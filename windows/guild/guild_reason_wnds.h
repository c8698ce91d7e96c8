// Two windows that ask for a reason: why the player leaves the guild, and why they expel a member.
#pragma once

#include "render/texts/text_ids.h"
#include "session/guild/guild.h"
#include "ui/frame_window.h"

class UIEditCtrl;

class UIGuildLeaveReasonDescWnd : public UIFrameWnd {
public:
    void OnCreate(int width, int height) override;
    void OnDraw() override;
    void OnCommand(const UICommand& command) override;

protected:
    virtual TextId GetPrompt() const { return kTextAskLeavingReason; }
    virtual void SubmitReason(const std::string& reason);

private:
    UIEditCtrl* m_reason = nullptr;
};

class UIGuildBanReasonDescWnd : public UIGuildLeaveReasonDescWnd {
public:
    void SetTarget(const GuildMemberKey& target) { m_target = target; }

private:
    TextId GetPrompt() const override { return kTextAskExpulsionReason; }
    void SubmitReason(const std::string& reason) override;

    GuildMemberKey m_target;
};
