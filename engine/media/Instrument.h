#pragma once

#include <array>
#include <string_view>

namespace engine {

// How the synthesiser makes a note sound. Times are seconds, rates are per second.
struct Instrument {
    std::string_view name;
    std::array<float, 8> partials{};  // how strong the note itself and its overtones are
    float attack = 0.004f;            // to swell
    float decay = 0;                  // how fast it dies while it is held
    float mellowing = 0;              // how fast it loses its overtones
    float release = 0.1f;             // to fall silent when let go
    float vibrato = 0;                // in semitones
    float noise = 0;                  // a hiss around the note's pitch
    float drop = 0;                   // semitones that it falls at once from above, as a drum's skin does

    static const Instrument* find(std::string_view name);
};

// The two pitches, in Hertz, at which the mouth resounds.
struct Vowel {
    char letter;
    float low, high;

    static const Vowel* find(char letter);
};

}  // namespace engine
