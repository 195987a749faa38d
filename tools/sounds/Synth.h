#pragma once

#include <string>
#include <vector>

// A small synthesiser for effects and music. One voice is an instrument with what it plays:
//
//     bell v=0.6  c5:0.1 e5:0.1 g5+c6:0.5        notes with their seconds; "+" sounds them together, "." is a
//     rest sweep 300>900:0.2                          a gliding tone; noise 500>4000:0.3 is wind between two
//     pitches
//
// Instruments: bell, pluck, marimba, flute, pad, bass, voice, sweep, noise.
namespace sound {

constexpr int kRate = 32000;

struct Track {
    std::vector<float> samples;
    // Adds the voice from `start` on. `step` is the length of a note that names none, in seconds.
    void play(const std::string& voice, double start = 0, double step = 0.1);
    void fold(double seconds);     // what rings on after the end sounds at the start again: a loop
    void finish(double loudness);  // makes its loudest moment as loud as this
};

bool writeOgg(const std::string& file, const Track& track, float quality);

}  // namespace sound
