#pragma once

#include <string>
#include <vector>

// A small synthesiser for effects and music. One voice is an instrument with what it plays:
//
//     bell v=0.6 c5:0.1 . g5+c6:0.5         notes with their seconds; "+" joins them, "." is a rest
//     sweep 300>900:0.2                     a tone that glides
//     noise at=0.1 500>4000:0.3             wind between two pitches, 0.1 s later
//
// Instruments: bell, pluck, marimba, flute, pad, bass, voice, sweep, noise.
namespace sound {

constexpr int kRate = 32000;

struct Track {
    std::vector<float> samples;
    // Adds a voice that begins at `start`. `step` is the length in seconds of a note without a length of its
    // own.
    void play(const std::string& voice, double start = 0, double step = 0.1);
    // Moves the sound after the end to the start, so that the piece can be looped.
    void fold(double seconds);
    void finish(double loudness);  // scales the sound so that its loudest part has this loudness
};

bool writeOgg(const std::string& file, const Track& track, float quality);

}  // namespace sound
