/*
 * Stores a moment as seconds since 1970, and converts it to local time and back with the
 * platform's clock functions.
 */
#include "core/date_time.h"

#include <algorithm>

void CDateTime::SetNow() { m_time = platform::SecondsSince1970(); }

void CDateTime::Set(int year, int month, int day, int hour, int minute, int second) {
    m_time = platform::FromLocalTime({year, month, day, 0, hour, minute, second});
}

void CDateTime::Add(int days, int hours, int minutes) {
    const auto now = Parts();
    // The sums aren't normalized here: one day after the 31st is passed on as day 32, so
    // FromLocalTime has to carry it over.
    Set(now.year, now.month, now.day + days, now.hour + hours, now.minute + minutes, now.second);
}

void CDateTime::GetDate(int& year, int& month, int& day, int& hour) const {
    const auto now = Parts();
    year = now.year;
    month = now.month;
    day = now.day;
    hour = now.hour;
}

platform::LocalTime CDateTime::GetLocalParts() {
    m_time = std::max<std::int64_t>(m_time, 0);
    return Parts();
}

bool CDateTime::IsPast() const { return m_time < platform::SecondsSince1970(); }
