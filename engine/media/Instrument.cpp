/*
 * Holds the fixed tables of instruments and vowels and finds their entries by exact name. What is
 * found points into the tables, so it stays valid while the program runs, and one name gives one
 * address; tones rely on this when they compare their instruments by pointer.
 */
#include "engine/media/Instrument.h"

#include <algorithm>

namespace engine {

namespace {

// clang-format off
constexpr Instrument instruments[] = {
    // name     partials                                  attack  decay  mellowing release vibrato noise drop
    {"flute",   {1, .3, .12, .04},                        .05,    .25,   0,        .15,    .12,    .03},
    {"strings", {1, .45, .3, .16, .1, .05, .03},          .35,    .1,    0,        .6,     .06},
    {"horn",    {1, .7, .5, .3, .18, .1, .05},            .03,    .5,    .8,       .12,    .05},
    {"harp",    {1, .55, .25, .14, .07, .04},             .004,   3,     5,        .7},
    {"bell",    {1, 0, .25, .35, 0, 0, .1},               .002,   3.5,   7,        .8},
    {"marimba", {1, 0, 0, .5},                            .002,   14,    40,       .12},
    {"bass",    {1, .5, .2, .08},                         .008,   1.5,   2,        .1},
    {"whistle", {1},                                      .005,   2,     0,        .05},
    {"singer",  {1, .5, .3, .2, .15, .1, .08, .06},       .03,    .8,    0,        .09,    .25,    .01},
    {"drum",    {1, .15},                                 .001,   16,    30,       .15,    0,      .05,  18},
    {"snare",   {.25},                                    .001,   24,    0,        .12,    0,      1},
    {"shaker",  {},                                       .004,   45,    0,        .05,    0,      1},
    {"wind",    {},                                       .06,    2,     0,        .12,    0,      1},
};
// clang-format on

constexpr Vowel vowels[] = {
    {'a', 950, 1450}, {'e', 600, 2300}, {'i', 380, 2900}, {'o', 560, 950}, {'u', 400, 800}};

}  // namespace

// An unknown name, or one in capitals, gives null, which the score reader turns into an error.
// Attack and release must stay above 0 in the table, as the synthesiser divides by both.
const Instrument* Instrument::find(std::string_view name) {
    const Instrument* found = std::ranges::find(instruments, name, &Instrument::name);
    return found == std::end(instruments) ? nullptr : found;
}

// A tone without a vowel asks for '\0', which is not in the table; the null it gets leaves the
// partials as they are.
const Vowel* Vowel::find(char letter) {
    const Vowel* found = std::ranges::find(vowels, letter, &Vowel::letter);
    return found == std::end(vowels) ? nullptr : found;
}

}  // namespace engine
