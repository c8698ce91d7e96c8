// What only one kind of effect, or of element, knows of itself: a struct of that kind's own.
#pragma once

#include <any>

class OwnState {
public:
    // The first call makes it: `fx.State<GroundTrail>()`. Asking for another one than before throws.
    template <typename Record>
    Record& State() {
        if (!m_record.has_value()) m_record.emplace<Record>();
        return std::any_cast<Record&>(m_record);
    }

private:
    std::any m_record;
};
