// Model scripts (".rma"): text files that define numbered actions for animated models.
#pragma once

#include <string>
#include <vector>

#include "core/res.h"

class CTokenizer;

struct RmaAction {
    int first = -1;  // -1 if the action isn't defined.
    int second = -1;
    int third = 4;
    std::vector<int> extra;
    // Index in `m_rsxNames`; -1 if the script names no model before this action.
    int model = 0;
};

class CRmaRes : public CRes {
public:
    CRes* Clone() const override { return new CRmaRes; }
    bool Load(const char* path) override;  // A missing file counts as an empty script.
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
