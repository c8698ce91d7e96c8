// Holds data that only one kind of effect, or of effect part, needs. The struct for the data is defined
// beside the code of that kind.
#pragma once

#include <any>

class CustomState {
public:
    // Returns the data, for example `fx.GetState<GroundTrail>()`. The first call creates it. Throws if an
    // earlier call used another type.
    template <typename Record>
    Record& GetState() {
        if (!m_record.has_value()) m_record.emplace<Record>();
        return std::any_cast<Record&>(m_record);
    }

private:
    std::any m_record;
};
