#pragma once
#include "engine/FieldList.h"

/// When a tap button of a quick-time event appears, in real seconds from the event's start, and how long it lives.
struct QTEButtonTime {
    int id = 0; ///< its place in the list, set when the event starts
    float StartTime = 0;
    float ContinueTime = 2;

    FIELDS(QTEButtonTime, StartTime, ContinueTime)
};
