// Turns a score into samples. The inner loops run over plain pointers and call nothing, so that a song is
// ready in a moment in an unoptimised build too.
#include <algorithm>
#include <cmath>
#include <map>
#include <numbers>

#include "engine/media/Score.h"

namespace engine {

namespace {

using Signal = std::vector<float>;

constexpr int rate = 32000;
// A power of two, so that the top 11 bits of a 32-bit phase are the place in the table.
constexpr int waveBits = 11, waveSize = 1 << waveBits;
// One millisecond at this rate: short enough to glide smoothly, while the costly functions run
// once per block.
constexpr int block = 32;  // samples for which pitch and timbre stand still
constexpr double turn = 2 * std::numbers::pi;

int samplesIn(double seconds) {
    return static_cast<int>(std::lround(seconds * rate));
}

// Pitch 69 is 440 Hertz, and 12 semitones more double it.
double hertzOf(double pitch) {
    return 440 * std::exp2((pitch - 69) / 12);
}

const float* sineWave() {
    static const Signal wave = [] {
        Signal values(waveSize);
        for (int i = 0; i < waveSize; ++i) values[i] = static_cast<float>(std::sin(turn * i / waveSize));
        return values;
    }();
    return wave.data();
}

// Each peak adds its full share at its centre and half of that one width away; far from both, a
// quarter of the strength remains.
float resonance(const Vowel& vowel, double hertz) {
    const auto near = [&](double centre, double width) {
        return 1 / (1 + std::pow((hertz - centre) / width, 2));
    };
    return static_cast<float>(0.25 + 2 * near(vowel.low, 180) + 3 * near(vowel.high, 260));
}

// One period of everything above the note itself.
Signal overtonesOf(const Tone& tone) {
    Signal wave(waveSize);
    // One table serves the whole tone, so the higher end of a glide decides which overtones fit.
    // Those from half the rate upwards would come out as false pitches.
    const double hertz = hertzOf(std::max(tone.from, tone.to));
    const Vowel* vowel = Vowel::find(tone.vowel);
    const auto& partials = tone.instrument->partials;
    const float* sine = sineWave();
    float* out = wave.data();
    for (int n = 2; n <= std::ssize(partials) && n * hertz < rate / 2; ++n) {
        const float strength = partials[n - 1] * (vowel ? resonance(*vowel, n * hertz) : 1);
        for (int i = 0; i < waveSize; ++i) out[i] += strength * sine[i * n % waveSize];
    }
    return wave;
}

// Vibrato takes a third of a second to reach its full depth. The drop dies away quickly: a drum
// starts near 18 semitones above its note and is about 0.2 above it after a tenth of a second.
double pitchAt(const Tone& tone, double time) {
    const Instrument& instrument = *tone.instrument;
    const double glide = (tone.to - tone.from) * std::min(1.0, time / tone.held);
    const double vibrato = instrument.vibrato * std::min(1.0, time * 3) * std::sin(turn * 5.2 * time);
    return tone.from + glide + vibrato + instrument.drop * std::exp(-45 * time);
}

float loudnessAt(const Tone& tone, double time) {
    const Instrument& instrument = *tone.instrument;
    // Stays 1 while the note is held, then falls to 0 within the release. Being squared below, it
    // leaves a quarter of the loudness halfway.
    const double left = std::clamp(1 - (time - tone.held) / instrument.release, 0.0, 1.0);
    const double swell = std::min(1.0, time / instrument.attack);
    return static_cast<float>(swell * std::exp(-instrument.decay * time) * left * left);
}

// White noise through a band filter.
class Hiss {
  public:
    void add(float* out, double hertz, float strength) {
        // The limit of 0.16 keeps the filter stable at high pitches; from 5120 Hertz upwards it
        // moves no further.
        const float width = static_cast<float>(2 * std::sin(turn / 2 * std::min(hertz / rate, 0.16)));
        // Brings the 32-bit random numbers to -1 to 1; the root evens out the loudness, as a wider
        // band lets more noise through.
        const float scale = strength / std::sqrt(width) / 0x1p31f;
        for (int i = 0; i < block; ++i) {
            seed = seed * 1664525 + 1013904223;
            low += width * band;
            band += width * (static_cast<float>(static_cast<int32_t>(seed)) * scale - low - band);
            out[i] += band;
        }
    }

  private:
    uint32_t seed = 1;
    float low = 0, band = 0;
};

Signal sound(const Tone& tone) {
    const Instrument& instrument = *tone.instrument;
    const Signal wave = overtonesOf(tone);
    const float *overtones = wave.data(), *sine = sineWave();
    const float base = instrument.partials[0];
    // Whole blocks only, since the loops below write a full block each time.
    const int count = samplesIn(tone.held + instrument.release) / block * block;
    Signal signal(count);
    Hiss hiss;
    uint32_t phase = 0;
    float loudness = 0;
    for (int first = 0; first < count; first += block) {
        // Taken at the end of the block, so that loudness climbs in a straight line to its new
        // value; a jump at each block would be heard as a buzz.
        const double time = static_cast<double>(first + block) / rate;
        const double hertz = std::min(hertzOf(pitchAt(tone, time)), rate / 2.0);
        // A full turn is 2 to the power of 32, so the phase wraps round by itself. The limit of
        // half the rate keeps a step to half a turn.
        const auto step = static_cast<uint32_t>(hertz / rate * 0x1p32);
        const auto brightness = static_cast<float>(std::exp(-instrument.mellowing * time));
        const float swell = (loudnessAt(tone, time) - loudness) / block;
        float* out = signal.data() + first;
        // Must come first: the loop below adds the tone to the hiss and shapes both with the same
        // loudness.
        if (instrument.noise > 0) hiss.add(out, hertz, instrument.noise);
        for (int i = 0; i < block; ++i, phase += step, loudness += swell) {
            const uint32_t at = phase >> (32 - waveBits);
            out[i] = (out[i] + base * sine[at] + brightness * overtones[at]) * loudness;
        }
    }
    return signal;
}

void add(float* into, const float* from, int count, float volume) {
    for (const float* end = from + count; from < end;) *into++ += *from++ * volume;
}

Signal mixNotes(const Score& score) {
    // Start and duration are rounded separately, which can reach one sample beyond the rounded
    // end.
    Signal mix(samplesIn(score.ringsUntil()) + 1);
    std::map<Tone, Signal> sounds;
    for (const Score::Note& note : score.notes) {
        // Volume and start are not part of a tone, so a repeated note reuses its signal even when
        // it is louder or softer.
        const auto [known, isNew] = sounds.try_emplace(note.tone);
        if (isNew) known->second = sound(note.tone);
        const Signal& signal = known->second;
        add(mix.data() + samplesIn(note.start), signal.data(), static_cast<int>(signal.size()), note.volume);
    }
    return mix;
}

// The hall as one ear hears it: the sound comes back from three walls again and again, duller each time.
void addHall(Signal& signal, float echo, const int (&delays)[3]) {
    const int count = static_cast<int>(signal.size());
    const int longest = delays[2];
    Signal room(longest + count);
    float *heard = signal.data(), *inRoom = room.data() + longest;
    const float *first = inRoom - delays[0], *second = inRoom - delays[1], *third = inRoom - delays[2];
    // At most 0.27, so three walls together return at most 0.81 of what went in and the echo dies
    // out.
    const float kept = 0.15f + 0.12f * echo;
    float back = 0;
    for (int i = 0; i < count; ++i) {
        back += 0.5f * (first[i] - second[i] + third[i] - back);
        inRoom[i] = heard[i] + kept * back + 1e-12f;  // numbers next to nothing are slow to reckon with
        heard[i] += 0.6f * echo * back;
    }
}

// What rings on behind the end of a loop belongs to its start. Anything else must not end in a click.
void cut(Signal& signal, const Score& score) {
    const int count = samplesIn(score.length());
    // With 4 seconds written and sound until 5.5, the last 1.5 seconds are added to the start. A
    // tail longer than the loop is folded in piece by piece.
    for (int from = count; score.loops && from < std::ssize(signal); from += count)
        add(signal.data(), signal.data() + from, std::min(count, static_cast<int>(signal.size()) - from), 1);
    signal.resize(count);
    // The last 0.03 seconds, or 960 samples, fade until the very last is 0.
    const int fading = score.loops ? 0 : std::min(count, samplesIn(0.03));
    for (int i = 0; i < fading; ++i) signal[count - 1 - i] *= static_cast<float>(i) / fading;
}

float peakOf(const Signal& signal) {
    // Above 0, so that a silent signal does not lead to a division by zero.
    float peak = 1e-6f;
    for (const float *value = signal.data(), *end = value + signal.size(); value < end; ++value)
        if (*value > peak || -*value > peak) peak = *value > 0 ? *value : -*value;
    return peak;
}

}  // namespace

Samples synthesise(const Score& score) {
    if (score.notes.empty()) return {};
    // Both ears start from the same mix; only the different delays of their halls set them apart.
    Signal left = mixNotes(score), right = left;
    if (score.echo > 0) {
        addHall(left, score.echo, {1433, 2861, 4673});
        addHall(right, score.echo, {1777, 3323, 5281});
    }
    cut(left, score);
    cut(right, score);
    // Measured after `cut`, because folding a tail into the start can raise the peak. One scale
    // for both sides keeps their balance; a peak of 0.7 puts the loudest value near 22937.
    const float scale = 32767 * score.peak / std::max(peakOf(left), peakOf(right));
    Samples samples{.rate = rate, .channels = 2, .values = std::vector<int16_t>(2 * left.size())};
    int16_t* out = samples.values.data();
    for (const float *l = left.data(), *r = right.data(), *end = l + left.size(); l < end;) {
        *out++ = static_cast<int16_t>(*l++ * scale);
        *out++ = static_cast<int16_t>(*r++ * scale);
    }
    return samples;
}

}  // namespace engine
