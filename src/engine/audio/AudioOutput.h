#pragma once
#include "engine/audio/Mixer.h"

namespace engine::audio {

// Asks the mixer for sound, block by block, at the speed at which it is heard.
class AudioOutput {
 public:
  virtual ~AudioOutput() = default;
  virtual void Pause(bool paused) = 0;
  virtual bool Lost() const { return false; }  // the device has gone, and another output must take over

  // None: there is no device that can play.
  static std::unique_ptr<AudioOutput> OpenDevice(Mixer& mixer, int framesPerBlock);
  // Real time without a device: on machines without sound the game runs all the same.
  static std::unique_ptr<AudioOutput> OpenFree(Mixer& mixer, int framesPerBlock);
};

}  // namespace engine::audio
