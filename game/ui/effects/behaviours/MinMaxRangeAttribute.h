#pragma once

// The bounds that a designer may give a range of numbers. The running game does not look at them.
struct MinMaxRangeAttribute {
    float minLimit = 0;
    float maxLimit = 0;
};
