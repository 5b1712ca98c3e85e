#pragma once
#include "engine/audio/Mixer.h"

namespace engine::audio {

// Requests sound from the mixer, block by block, as fast as it is played. It begins paused, because only one output may
// use the mixer at a time.
class AudioOutput {
 public:
  virtual ~AudioOutput() = default;
  virtual void Pause(bool paused) = 0;
  virtual bool Lost() const { return false; }  // the device has disappeared, and another output must replace it
  // The name of the Bluetooth device that plays the sound. Null: another device plays it, or an unknown one.
  virtual std::optional<std::string> BluetoothName() const { return {}; }

  // Returns null if no device can play.
  static std::unique_ptr<AudioOutput> OpenDevice(Mixer& mixer, int framesPerBlock);
  // Opens only the desktop's sound server. Without one it returns at once, while OpenDevice goes on to look for a sound
  // card, which takes up to 0.1 s.
  static std::unique_ptr<AudioOutput> OpenServer(Mixer& mixer);
  // Runs in real time without a device, so that the game also works on machines without sound.
  static std::unique_ptr<AudioOutput> OpenFree(Mixer& mixer, int framesPerBlock);
};

}  // namespace engine::audio
