/*
 * Reads the text of a score into notes timed in seconds and tells how long they last. `read` goes
 * line by line: `wordsOf` strips comments and bar lines, and ScoreReader either changes a setting
 * or lets the current voice play the steps. Each voice counts its steps from 0, which is how
 * voices come to lie over one another. Whatever cannot be read throws through `refuse`, and `read`
 * puts the number of the line in front.
 */
#include "engine/media/Score.h"

#include <algorithm>
#include <charconv>
#include <fmt/format.h>
#include <span>
#include <stdexcept>

#include "engine/base/Text.h"

namespace engine {

namespace {

constexpr double longestScore = 600;  // seconds
constexpr double hallRings = 3;       // seconds, at an echo of 1

[[noreturn]] void refuse(std::string_view what, std::string_view word) {
    throw std::invalid_argument(fmt::format("{} \"{}\"", what, word));
}

// The whole word must be the number, so "12x" is refused, and so is an empty word, which stands
// for a missing value. The range test is negated so that NaN fails it as well.
double numberOf(std::string_view word, double least, double most) {
    double number = 0;
    const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    if (error != std::errc() || end != word.data() + word.size() || !(number >= least && number <= most))
        refuse(fmt::format("expected a number from {} to {}, not", least, most), word);
    return number;
}

// The place of a letter's first occurrence is its distance from C in semitones. "Bb4" gives 12 * 5
// + 11 - 1 = 70, and "C4" gives 60. A word of three characters without "#" or "b" in the middle
// keeps a shift of 0 and fails the length test.
int pitchOf(std::string_view word) {
    const size_t letter = word.empty() ? word.npos : std::string_view("CCDDEFFGGAAB").find(word[0]);
    const int shift = word.size() != 3 ? 0 : word[1] == '#' ? 1 : word[1] == 'b' ? -1 : 0;
    if (letter == word.npos || word.size() != (shift ? 3 : 2) || word.back() < '0' || word.back() > '8')
        refuse("no such note", word);
    return 12 * (word.back() - '0' + 1) + static_cast<int>(letter) + shift;
}

// A "#" begins a comment only at the start of a word: inside one it sharpens a note.
std::vector<std::string> wordsOf(std::string_view line) {
    std::vector<std::string> words = split(trim(line), " ");
    words.erase(std::ranges::find_if(words, [](const auto& word) { return word.starts_with('#'); }),
                words.end());
    std::erase_if(words, [](const auto& word) { return word.empty() || word == "|"; });
    return words;
}

class ScoreReader {
  public:
    using Words = std::span<const std::string>;

    void readLine(Words words) {
        if (words.empty()) return;
        const std::string value = words.size() > 1 ? words[1] : "";
        if (words[0] == "tempo")
            tempo = numberOf(value, 10, 2000);
        else if (words[0] == "loop")
            score.loops = true;
        else if (words[0] == "echo")
            score.echo = static_cast<float>(numberOf(value, 0, 1));
        else if (words[0] == "peak")
            score.peak = static_cast<float>(numberOf(value, 0, 1));
        else if (words[0] == "voice")
            beginVoice(value, words);
        else
            readSteps(words);
    }

    Score score;

  private:
    struct Voice {
        const Instrument* instrument = nullptr;
        double volume = 1;
        double stepsPerBeat = 1;
        int steps = 0;
        size_t sounding = 0;  // the first of the notes that a "-" would hold
    };

    void beginVoice(const std::string& name, Words words) {
        // A fresh voice starts at step 0. Setting `sounding` behind the existing notes keeps a "-"
        // at its beginning from prolonging the voice before.
        voice = {.instrument = Instrument::find(name), .sounding = score.notes.size()};
        if (!voice.instrument) refuse("no such instrument", name);
        // Settings come in pairs of name and value; a name without a value passes on an empty
        // word, which `numberOf` refuses.
        for (size_t i = 2; i < words.size(); i += 2) {
            const std::string value = i + 1 < words.size() ? words[i + 1] : "";
            if (words[i] == "volume")
                voice.volume = numberOf(value, 0, 10);
            else if (words[i] == "steps")
                voice.stepsPerBeat = numberOf(value, 0.1, 64);
            else
                refuse("a voice has no", words[i]);
        }
    }

    // Whatever is no setting ends up here, so a misspelt one is refused as a note or for want of a
    // voice.
    void readSteps(Words words) {
        if (!voice.instrument) refuse("no voice plays", words[0]);
        const bool repeats = words.back().starts_with('x');
        const double times = repeats ? numberOf(words.back().substr(1), 1, 256) : 1;
        for (int round = 0; round < times; ++round)
            for (const std::string& word : words.first(words.size() - repeats)) readStep(word);
    }

    void readStep(const std::string& word) {
        // At tempo 96 with 2 steps to a beat, a step lasts 60 / 96 / 2 = 0.3125 seconds.
        const double step = 60 / tempo / voice.stepsPerBeat;
        const double start = voice.steps++ * step;
        score.written = std::max(score.written, start + step);
        if (score.written > longestScore) refuse("the score is too long at", word);
        // A rest moves this on without adding notes, so a "-" after it holds nothing.
        if (word != "-") voice.sounding = score.notes.size();
        if (word != "-" && word != ".")
            for (const std::string& note : split(word, "+"))
                score.notes.push_back({toneOf(note), start, static_cast<float>(voice.volume)});
        // Notes begin with nothing held and get their first step here too, all notes of a chord
        // alike: "C4 -" holds for two steps. The synthesiser divides by this time, so it must not
        // stay 0.
        for (size_t i = voice.sounding; i < score.notes.size(); ++i) score.notes[i].tone.held += step;
    }

    // "C5>G5/a" is split at "/" first, then at ">". Without a ">" front and back are the same
    // pitch and nothing glides.
    Tone toneOf(const std::string& note) const {
        const auto parts = split(note, "/");
        const auto pitches = split(parts[0], ">");
        const char vowel = parts.size() == 2 && parts[1].size() == 1 ? parts[1][0] : '\0';
        if (pitches.size() > 2 || (parts.size() > 1 && !Vowel::find(vowel))) refuse("no such note", note);
        return {voice.instrument, pitchOf(pitches.front()), pitchOf(pitches.back()), vowel};
    }

    double tempo = 120;
    Voice voice;
};

}  // namespace

Score Score::read(std::string_view text) {
    ScoreReader reader;
    int number = 0;
    try {
        for (const std::string& line : split(text, "\n")) {
            ++number;
            reader.readLine(wordsOf(line));
        }
    } catch (const std::invalid_argument& error) {
        throw std::invalid_argument(fmt::format("line {}: {}", number, error.what()));
    }
    // A member is not moved by a plain return; without this the notes would be copied.
    return std::move(reader.score);
}

double Score::length() const {
    return loops ? written : ringsUntil();
}

double Score::ringsUntil() const {
    double end = written;
    for (const Note& note : notes)
        end = std::max(end, note.start + note.tone.held + note.tone.instrument->release);
    return end + echo * hallRings;
}

}  // namespace engine
