#pragma once
#include "Score.h"
#include "Signal.h"

// Applies a track's own effects and its level. "loud" is the track's loudness in LUFS while it plays, so a balance can
// be written down without listening.
void Shape(Stereo& sound, const Recipe& mix);

// Mixes a song. Add the tracks one by one. The mix then adds reverb and echo, and lowers the other tracks at each kick
// drum.
class Mixdown {
 public:
  // `kicks` are the times in seconds at which the drum lowers the other tracks.
  Mixdown(std::size_t frames, double secondsPerBeat, const std::vector<double>& kicks);
  void Add(const Stereo& track, const Recipe& mix);
  Stereo Sum(double roomSeconds) const;

 private:
  double secondsPerBeat;
  std::vector<float> pushed;  // how far the kick drum lowers the other tracks at each frame, from 0 to 1
  Stereo dry, room, echo;
};

// Returns the mix at the given loudness in LUFS. No peak is above the ceiling in dB.
Stereo Master(Stereo mix, double loudness, double ceiling);
