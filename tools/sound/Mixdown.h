#pragma once
#include "Score.h"
#include "Signal.h"

// One track's own effects and its level: "loud" is its loudness in LUFS while it plays, so that a balance can be
// written down without hearing it.
void Shape(Stereo& sound, const Recipe& mix);

// The finished record: tracks go in one by one, room, echo and the push of the kick come with them.
class Mixdown {
 public:
  // kicks: the seconds at which the drum pushes the others down.
  Mixdown(std::size_t frames, double secondsPerBeat, std::vector<double> kicks);
  void Add(const Stereo& track, const Recipe& mix);
  Stereo Sum(double roomSeconds) const;

 private:
  double secondsPerBeat;
  std::vector<double> kicks;
  Stereo dry, room, echo;
};

// At so many LUFS, with no peak above the ceiling in dB.
Stereo Master(Stereo mix, double loudness, double ceiling);
