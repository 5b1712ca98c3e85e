#pragma once

namespace lumaro {

// What a phone can tell of its way from the game to the ear. This build has nothing to set up, and knows no latency.
class AudioExtensions final : public Object {
 public:
  void InitialiseAudioSession() {}
  void PrintAudioSessionDebug() {}
  double OutputLatency() const { return 0; }  // seconds
  double InputLatency() const { return 0; }   // seconds
};

}  // namespace lumaro
