#pragma once

namespace lumaro {

// The delay of the device's sound output. This platform does not report it, so the functions do nothing or return 0.
class AudioExtensions final : public Object {
 public:
  void InitialiseAudioSession() {}
  void PrintAudioSessionDebug() {}
  double OutputLatency() const { return 0; }  // seconds
  double InputLatency() const { return 0; }   // seconds
};

}  // namespace lumaro
