/*
 * Plays effects and music through SDL_mixer, and keeps track of what should be heard while no
 * device is open. Sounds are loaded at first use and held by the open device, so they go when it
 * closes. The name of the current music is kept outside the device: playMusic sets it even in
 * silence, and openDevice starts the music from it. Requests are recorded with or without a
 * device.
 */
#include "engine/io/Audio.h"

#include <SDL_mixer.h>

#include <memory>
#include <unordered_map>

#include "engine/core/Log.h"
#include "engine/io/Files.h"

namespace engine {

namespace {
struct FreeChunk {
    void operator()(Mix_Chunk* chunk) const { Mix_FreeChunk(chunk); }
};
struct FreeMusic {
    void operator()(Mix_Music* music) const { Mix_FreeMusic(music); }
};
constexpr int kVoices = 32;
constexpr int kBuffer = 2048;  // samples; with half as many, the sound crackles on a busy machine

// A failed load leaves an empty entry in the map, so the next request for that file tries to load
// it again. The map owns the result, which may be null.
template <class Sounds, class Load>
auto loaded(Sounds& sounds, const std::string& file, Load load)
{
    auto& sound = sounds[file];
    if (!sound) sound.reset(load(Files::shared().fullPath(file).c_str()));
    if (!sound) logOnce("no sound " + file);
    return sound.get();
}

// Without a sound device, a missing file is found by its name only.
void logIfMissing(const std::string& file)
{
    if (!Files::shared().exists(file)) logOnce("no sound " + file);
}
}  // namespace

struct Audio::Device {
    std::unordered_map<std::string, std::unique_ptr<Mix_Chunk, FreeChunk>> effects;
    std::unordered_map<std::string, std::unique_ptr<Mix_Music, FreeMusic>> tracks;

    Mix_Chunk* effect(const std::string& file)
    {
        return loaded(effects, file, [](const char* path) { return Mix_LoadWAV(path); });
    }
    Mix_Music* track(const std::string& file) { return loaded(tracks, file, Mix_LoadMUS); }
};

Audio::Audio() = default;
Audio::~Audio() = default;

Audio& Audio::shared()
{
    static Audio audio;
    return audio;
}

bool Audio::openDevice()
{
    if (device_) return true;
    if (Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, kBuffer) != 0) return false;
    Mix_AllocateChannels(kVoices);
    device_ = std::make_unique<Device>();
    if (!music_.empty()) startMusic();
    return true;
}

void Audio::closeDevice()
{
    if (!device_) return;
    Mix_HaltChannel(-1);
    Mix_HaltMusic();
    // The chunks and tracks must be freed while the mixer is still open, so this comes before
    // Mix_CloseAudio.
    device_.reset();
    Mix_CloseAudio();
}

void Audio::playEffect(const std::string& file)
{
    if (!started_.insert(file).second) return;
    record_.add("effect " + file);
    if (!device_) return logIfMissing(file);
    if (Mix_Chunk* chunk = device_->effect(file)) Mix_PlayChannel(-1, chunk, 0);
}

void Audio::preloadEffect(const std::string& file)
{
    if (device_) device_->effect(file);
}

void Audio::unloadEffect(const std::string& file)
{
    if (device_) device_->effects.erase(file);
}

void Audio::preloadMusic(const std::string& file)
{
    if (device_) device_->track(file);
}

void Audio::playMusic(const std::string& file, bool loop)
{
    // Comes before the names are compared: pauseMusic keeps the name, so a request for the same
    // file has to resume it here.
    if (device_) Mix_ResumeMusic();
    if (music_ == file) return;
    music_ = file;
    loops_ = loop;
    record_.add("music " + file);
    if (!device_) return logIfMissing(file);
    Mix_HaltMusic();
    startMusic();
}

// Needs an open device. To SDL_mixer, -1 means endless repetition and 1 a single pass.
void Audio::startMusic()
{
    if (Mix_Music* music = device_->track(music_)) Mix_PlayMusic(music, loops_ ? -1 : 1);
}

void Audio::stopMusic()
{
    music_.clear();
    if (device_) Mix_HaltMusic();
}

void Audio::pauseMusic()
{
    if (device_) Mix_PauseMusic();
}

std::vector<std::string> Audio::takeRecord() { return record_.take(); }

}  // namespace engine
