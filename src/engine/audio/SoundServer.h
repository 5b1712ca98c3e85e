#pragma once
#include "engine/audio/AudioOutput.h"

namespace engine::audio {

// Plays through the desktop's sound server. Unlike a plain device, the server lets the game replace sound
// that has not been heard yet, and tells when each block will be heard.
// Returns null if no server runs.
std::unique_ptr<AudioOutput> OpenSoundServer(Mixer& mixer);

}  // namespace engine::audio
