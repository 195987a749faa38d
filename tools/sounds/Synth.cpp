/*
 * Turns short text descriptions into sound samples and writes them as Ogg Vorbis files with one
 * channel. play() splits a voice into words and hands each to tone(), sweep() or noise(), which
 * describe the sound as a function of time; add() evaluates that function and mixes it into the
 * samples of the track. Voices pile up there at whatever level they reach. finish() scales the
 * sum, so it comes after the last play(), and after fold() for a loop, since folding adds samples
 * together and can raise the peaks.
 */
#include "Synth.h"

#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <functional>
#include <map>
#include <random>
#include <sstream>
#include <stdexcept>

namespace sound {

namespace {

constexpr double kTurn = 2 * M_PI;

// Returns the frequency of "c5", "f#4" or a number in hertz.
double pitch(const std::string& name)
{
    static const std::map<char, int> kSteps = {{'c', 0}, {'d', 2}, {'e', 4}, {'f', 5},
                                               {'g', 7}, {'a', 9}, {'b', 11}};
    // An empty name is looked up as '\0' and then read as 0 hertz, so it ends in the exception
    // too.
    auto found = kSteps.find(name[0]);
    if (found == kSteps.end()) {
        const double hertz = std::atof(name.c_str());
        if (hertz <= 0) throw std::runtime_error("no such note: " + name);
        return hertz;
    }
    int step = found->second;
    size_t at = 1;
    if (name[at] == '#') ++step, ++at;
    if (name[at] == 'b') --step, ++at;
    const int octave = std::atoi(name.c_str() + at);
    // Counts from a4, which has 440 hertz: c5 gives (5 - 4) + (0 - 9) / 12 = 0.25 octaves, about
    // 523 hertz.
    return 440 * std::pow(2, (octave - 4) + (step - 9) / 12.0);
}

struct Partial {
    double ratio, level, fall;  // fall: how much faster than the fundamental tone it fades
};
struct Instrument {
    std::vector<Partial> partials;
    double attack, decay;  // in seconds; decay 0 holds the tone until the note ends
    double release = 0.02;
};

const std::map<std::string, Instrument>& instruments()
{
    static const std::map<std::string, Instrument> all = {
        {"bell", {{{1, 1, 1}, {2, 0.35, 1.6}, {2.76, 0.3, 2.2}, {5.4, 0.16, 4}}, 0.002, 0.55, 0.3}},
        {"pluck",
         {{{1, 1, 1}, {2, 0.5, 1.8}, {3, 0.28, 2.6}, {4, 0.14, 3.6}, {5, 0.08, 5}}, 0.002, 0.28, 0.12}},
        {"marimba", {{{1, 1, 1}, {3.9, 0.22, 4}, {9.2, 0.06, 9}}, 0.002, 0.22, 0.12}},
        {"flute", {{{1, 1, 0}, {2, 0.18, 0}, {3, 0.06, 0}}, 0.05, 0, 0.09}},
        {"pad", {{{1, 1, 0}, {2, 0.35, 0}, {3, 0.16, 0}, {4, 0.07, 0}}, 0.25, 0, 0.5}},
        {"bass", {{{1, 1, 1}, {2, 0.4, 2}, {3, 0.12, 3}}, 0.006, 0.6, 0.08}},
    };
    return all;
}

using Wave = std::function<double(double t)>;

// Calls `wave` once per sample in order of time. sweep() and noise() need this, because they carry
// phase and filter state from one call to the next.
void add(std::vector<float>& out, double start, double seconds, const Wave& wave)
{
    const size_t from = size_t(start * kRate), count = size_t(seconds * kRate);
    if (out.size() < from + count) out.resize(from + count);
    for (size_t i = 0; i < count; ++i) out[from + i] += float(wave(double(i) / kRate));
}

void tone(std::vector<float>& out, const Instrument& kind, double hertz, double start, double length,
          double volume)
{
    // A fading tone rings on after a short note: a bell lasts 0.55 * 2.5 = 1.375 seconds even for
    // a note of 0.1. A held tone only gets its release added.
    const double all = kind.decay > 0 ? std::max(length, kind.decay * 2.5) : length + kind.release;
    add(out, start, all, [&](double t) {
        double v = 0;
        const double wobble = kind.decay > 0 ? 0 : 0.004 * std::sin(kTurn * 5 * t) * std::min(1.0, t * 3);
        // Partials from 14,400 hertz up are left out, because above half the sample rate they
        // would come back as false lower tones. The fundamental of a fading tone is down to e^-2,
        // about 0.14, after `decay` seconds.
        for (const Partial& p : kind.partials)
            if (hertz * p.ratio < kRate * 0.45)
                v += p.level * std::exp(kind.decay > 0 ? -t * p.fall / (kind.decay * 0.5) : 0) *
                     std::sin(kTurn * hertz * p.ratio * (t + wobble / 30));
        const double rise = std::min(1.0, t / kind.attack),
                     end = std::clamp((all - t) / kind.release, 0.0, 1.0);
        return volume * v * rise * end;
    });
}

// The start and end of a gliding tone, written "from>to".
std::pair<double, double> glide(const std::string& text)
{
    const size_t cut = text.find('>');
    const double from = pitch(text.substr(0, cut));
    return {from, cut == std::string::npos ? from : pitch(text.substr(cut + 1))};
}

void sweep(std::vector<float>& out, const std::string& text, double start, double length, double volume,
           bool voice)
{
    const auto [from, to] = glide(text);
    double phase = 0;
    add(out, start, length, [&, from = from, to = to](double t) {
        // The pitch glides by equal ratios in equal times: 300>900 is at about 520 hertz halfway,
        // not 600. A length of 0 makes no samples, so nothing is divided by it.
        const double part = t / length, hertz = from * std::pow(to / from, part) *
                                                (voice ? 1 + 0.02 * std::sin(kTurn * 6 * t) : 1);
        // The phase is summed up in turns instead of computed from t * hertz, which would bend the
        // pitch wrongly while hertz changes.
        phase += hertz / kRate;
        double v = std::sin(kTurn * phase);
        if (voice) {  // the sound of a hum through a half-open mouth
            v = 0;
            // Eleven harmonics, each weighted by its distance from two resonances. These move up
            // and back down as the mouth opens and closes: the lower from 490 to 700 hertz, the
            // upper from 980 to 1700.
            for (int k = 1; k < 12; ++k) {
                const double f = k * hertz, open = 0.4 + 0.6 * std::sin(M_PI * part);
                v += std::sin(kTurn * phase * k) *
                     (std::exp(-std::pow((f - 350 - 350 * open) / 260, 2)) +
                      0.5 * std::exp(-std::pow((f - 1200 * open - 500) / 380, 2)) + 0.12 / k);
            }
            v *= 0.8;
        }
        return volume * v * std::min({1.0, t / 0.012, (length - t) / (length * 0.45)});
    });
}

void noise(std::vector<float>& out, const std::string& text, double start, double length, double volume)
{
    const auto [from, to] = glide(text);
    // The seed comes from the pitches, so the same text makes the same noise in each run.
    std::mt19937 chance(uint32_t(from * 7 + to));
    double low = 0, band = 0;
    add(out, start, length, [&, from = from, to = to](double t) {
        // `f` tunes the filter below. The limit of a sixth of the sample rate keeps it at 2 *
        // sin(pi / 6) = 1 or less, where the feedback stays stable.
        const double part = t / length,
                     f = 2 * std::sin(M_PI * std::min(from * std::pow(to / from, part), kRate / 6.0) / kRate);
        const double in = double(chance()) / 2147483648.0 - 1;
        low += f * band;
        band += f * (in - low - 0.5 * band);
        return volume * 1.4 * band * std::min(1.0, t / (length * 0.15)) * std::pow(1 - part, 1.3);
    });
}

}  // namespace

// Words take effect from left to right: "v=" holds for the notes after it, and "at=" delays all
// that follows, adding to earlier delays.
void Track::play(const std::string& voice, double start, double step)
{
    std::istringstream words(voice);
    std::string kind, word;
    words >> kind;
    double volume = 0.5;
    while (words >> word) {
        if (word.starts_with("v=")) {
            volume = std::atof(word.c_str() + 2);
            continue;
        }
        if (word.starts_with("at=")) {
            start += std::atof(word.c_str() + 3);
            continue;
        }
        const size_t colon = word.find(':');
        const double length = colon == std::string::npos ? step : std::atof(word.c_str() + colon + 1);
        const std::string what = word.substr(0, colon);
        if (what == ".") {
        } else if (kind == "sweep" || kind == "voice") {
            sweep(samples, what, start, length, volume, kind == "voice");
        } else if (kind == "noise") {
            noise(samples, what, start, length, volume);
        } else {
            auto found = instruments().find(kind);
            if (found == instruments().end()) throw std::runtime_error("no such instrument: " + kind);
            std::istringstream notes(what);
            for (std::string note; std::getline(notes, note, '+');)
                tone(samples, found->second, pitch(note), start, length, volume);
        }
        // The next note begins after the written length, even if this one still rings. A rest does
        // nothing but this.
        start += length;
    }
}

void Track::fold(double seconds)
{
    const size_t length = size_t(seconds * kRate);
    if (samples.size() < length) samples.resize(length);
    // With a length of 8 seconds, what sounds at 8.5 is added at 0.5. The remainder also brings
    // back tails that are longer than the whole piece.
    for (size_t i = length; i < samples.size(); ++i) samples[i % length] += samples[i];
    samples.resize(length);
}

namespace {

// Applies A-weighting, because the ear hears low tones less well.
std::vector<double> heard(const std::vector<float>& samples)
{
    constexpr double kCorners[] = {108, 738}, kGainAt1000 = 1.25;
    std::vector<double> result(samples.begin(), samples.end());
    for (const double hertz : kCorners) {
        const double share = 1 - std::exp(-kTurn * hertz / kRate);
        double low = 0;
        // `low` is updated first and follows the tone slowly; taking it away leaves what lies
        // above the corner.
        for (double& v : result) v -= low += (v - low) * share;
    }
    for (double& v : result) v *= kGainAt1000;
    return result;
}

}  // namespace

void Track::finish(double loudness)
{
    // The perceived loudness is that of the loudest twentieth of a second. Peaks only have to stay below the
    // clipping level.
    constexpr size_t kWindow = kRate / 20;
    const std::vector<double> weighted = heard(samples);
    // The small starting values keep the divisions below defined for silence.
    double peak = 0.0001, strongest = 0.0001, sum = 0;
    for (size_t i = 0; i < samples.size(); ++i) {
        peak = std::max(peak, double(std::abs(samples[i])));
        sum += weighted[i] * weighted[i];
        if (i >= kWindow) sum -= weighted[i - kWindow] * weighted[i - kWindow];
        // Rounding in the running sum can take it just below 0, where the root would not be a
        // number. A sound shorter than the window is still divided by the full 1600 samples, so it
        // counts as quieter.
        strongest = std::max(strongest, std::sqrt(std::max(0.0, sum) / kWindow));
    }
    // With a peak of 0.9 and a strongest part of 0.3, a loudness of 0.18 gives min(0.78, 0.6) =
    // 0.6. With a peak of 2 the limit of 0.35 wins, and the sound stays quieter than asked.
    const double gain = std::min(0.7 / peak, loudness / strongest);
    for (float& v : samples) v *= float(gain);
}

bool writeOgg(const std::string& file, const Track& track, float quality)
{
    std::FILE* out = std::fopen(file.c_str(), "wb");
    if (!out) return false;
    vorbis_info info;
    vorbis_comment comment;
    vorbis_dsp_state state;
    vorbis_block block;
    ogg_stream_state stream;
    ogg_page page;
    ogg_packet packet, packets[3];
    vorbis_info_init(&info);
    vorbis_encode_init_vbr(&info, 1, kRate, quality);
    vorbis_comment_init(&comment);
    vorbis_analysis_init(&state, &info);
    vorbis_block_init(&state, &block);
    ogg_stream_init(&stream, 1);
    bool good = true;
    // After a failed write the pages are still taken from the stream, but no longer written.
    auto write = [&](int (*next)(ogg_stream_state*, ogg_page*)) {
        while (next(&stream, &page) != 0)
            good = good &&
                   std::fwrite(page.header, 1, size_t(page.header_len), out) == size_t(page.header_len) &&
                   std::fwrite(page.body, 1, size_t(page.body_len), out) == size_t(page.body_len);
    };
    vorbis_analysis_headerout(&state, &comment, &packets[0], &packets[1], &packets[2]);
    for (auto& header : packets) ogg_stream_packetin(&stream, &header);
    // The flush ends the page after the headers, because Vorbis audio has to begin on a new one.
    write(ogg_stream_flush);
    // "<=" allows the last round with 0 samples, which an empty track reaches at once.
    for (size_t at = 0; at <= track.samples.size();) {
        const size_t count = std::min<size_t>(1024, track.samples.size() - at);
        if (count > 0)
            std::copy_n(track.samples.data() + at, count, vorbis_analysis_buffer(&state, int(count))[0]);
        vorbis_analysis_wrote(&state, int(count));  // 0 samples mark the end of the stream
        while (vorbis_analysis_blockout(&state, &block) == 1) {
            vorbis_analysis(&block, nullptr);
            vorbis_bitrate_addblock(&block);
            while (vorbis_bitrate_flushpacket(&state, &packet)) {
                ogg_stream_packetin(&stream, &packet);
                write(ogg_stream_pageout);
            }
        }
        if (count == 0) break;
        at += count;
    }
    write(ogg_stream_flush);
    ogg_stream_clear(&stream);
    vorbis_block_clear(&block);
    vorbis_dsp_clear(&state);
    vorbis_comment_clear(&comment);
    vorbis_info_clear(&info);
    // Closing comes first in the condition, so the file is closed even after an error. It can fail
    // itself when the last buffered bytes don't fit on the disk.
    return std::fclose(out) == 0 && good;
}

}  // namespace sound
