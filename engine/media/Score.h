// A piece of music or a sound effect as a text that a person edits; the synthesiser turns it into samples.
//
//     tempo 96                          # beats a minute
//     loop                              # ends with its last step; what rings on is heard at the start
//     echo 0.3                          # how much of a hall is heard, 0 to 1
//     peak 0.6                          # the loudest moment, 0 to 1
//     voice flute volume 0.8 steps 2    # the lines below are played by it, so many steps to a beat
//     E5 - G5 . | C4+E4+G4 - - - x2     # "-" holds, "." rests, "+" joins a chord, "x2" plays the line twice
//     voice singer
//     C5>G5/a Bb4/o                     # ">" glides; the singer takes a vowel: a e i o u
//
// All voices begin together. Bar lines are for the reader. The instruments stand in Instrument.cpp.
#pragma once

#include <compare>
#include <string_view>
#include <vector>

#include "engine/media/AudioClip.h"
#include "engine/media/Instrument.h"

namespace engine {

// One sound of an instrument. Equal ones are worked out only once.
struct Tone {
    const Instrument* instrument = nullptr;
    int from = 0, to = 0;  // in semitones; middle C is 60
    char vowel = 0;
    double held = 0;  // seconds
    auto operator<=>(const Tone&) const = default;
};

struct Score {
    struct Note {
        Tone tone;
        double start = 0;
        float volume = 1;
    };

    std::vector<Note> notes;
    double written = 0;  // seconds up to the end of the longest voice
    bool loops = false;
    float echo = 0;
    float peak = 0.7f;

    static Score read(std::string_view text);  // throws std::invalid_argument, which names the line

    double length() const;
    double ringsUntil() const;
};

Samples synthesise(const Score& score);

}  // namespace engine
