#pragma once

// Whether a time that was noted lies at most so far back. One that is still to come is left from a clock that was
// wrong, and must not count for as long as that clock was ahead.
template <class Time> bool isRecent(Time noted, Time now, Time span) {
    return noted <= now && now - noted <= span;
}
