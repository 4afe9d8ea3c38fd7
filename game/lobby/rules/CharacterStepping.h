// Which of the chosen characters the hub shows, and which arrows lead on from it.
#pragma once

namespace CharacterStepping {

enum Pick { Same = -1, Any = 0, Previous = 1, Next = 2, First = 3 };
enum Status { AtFirst = 0, InBetween = 1, AtLast = 2, OnlyOne = 3 };
enum Mode { Stop = 0, Wrap = 1 };  // any other steps without bounds, and leaves the arrows alone

struct Position {
    int index = 0;
    int status = AtFirst;

    bool HasPrevious() const { return status == InBetween || status == AtLast; }
    bool HasNext() const { return status == InBetween || status == AtFirst; }
    bool operator==(const Position&) const = default;
};

// An index outside the list counts as 0.
Position Step(Position from, int count, int pick, int mode);

}  // namespace CharacterStepping
