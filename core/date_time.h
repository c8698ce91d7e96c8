// A date and time in the player's time zone.
#pragma once

#include <cstdint>

#include "platform/clock.h"

class CDateTime {
public:
    void SetTime(std::int64_t secondsSince1970) { m_time = secondsSince1970; }
    void SetNow();
    void Set(int year, int month, int day, int hour, int minute, int second);
    void SetDate(int year, int month, int day, int hour) { Set(year, month, day, hour, 0, 0); }
    void Add(int days, int hours, int minutes);

    int GetYear() const { return Parts().year; }
    int GetMonth() const { return Parts().month; }  // 1 to 12
    int GetDay() const { return Parts().day; }
    int GetHour() const { return Parts().hour; }
    int GetMinute() const { return Parts().minute; }
    int GetSecond() const { return Parts().second; }
    void GetDate(int& year, int& month, int& day, int& hour) const;
    // Returns the local date and time. Also changes the object: a time before 1970 becomes 1970.
    platform::LocalTime GetLocalParts();

    bool IsPast() const;
    bool IsBefore(std::int64_t secondsSince1970) const { return m_time < secondsSince1970; }

private:
    platform::LocalTime Parts() const { return platform::ToLocalTime(m_time); }

    std::int64_t m_time = 0;
};
