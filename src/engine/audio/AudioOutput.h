#pragma once
#include "engine/audio/Mixer.h"

namespace engine::audio {

// Requests sound from the mixer, block by block, as fast as it is played.
class AudioOutput {
 public:
  virtual ~AudioOutput() = default;
  virtual void Pause(bool paused) = 0;
  virtual bool Lost() const { return false; }  // the device has disappeared, and another output must replace it

  // Returns null if no device can play.
  static std::unique_ptr<AudioOutput> OpenDevice(Mixer& mixer, int framesPerBlock);
  // Runs in real time without a device, so that the game also works on machines without sound.
  static std::unique_ptr<AudioOutput> OpenFree(Mixer& mixer, int framesPerBlock);
};

}  // namespace engine::audio
