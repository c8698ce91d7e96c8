// Model scripts (".rma"): text files that give numbered actions to animated models.
#pragma once

#include <string>
#include <vector>

#include "core/res.h"

class CTokenizer;

struct RmaAction {
    int first = -1;  // -1: the action is not defined
    int second = -1;
    int third = 4;
    std::vector<int> extra;
    int model = 0;  // in the model names; -1 when the script named none before
};

class CRmaRes : public CRes {
public:
    CRes* Clone() const override { return new CRmaRes; }
    bool Load(const char* path) override;  // a missing file is an empty script
    void Reset() override;

    std::vector<RmaAction> m_actions;
    std::vector<std::string> m_rsxNames;
    float m_interiorZoom = 1;
    float m_shadowZoom = 1;
    int m_interiorOffsetX = 0;
    int m_interiorOffsetY = 0;
    int m_interiorFrames[2] = {};

private:
    void ReadStatement(const CTokenizer& line);
    void ReadAction(const CTokenizer& line);
};
