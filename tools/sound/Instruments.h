#pragma once
#include <istream>

#include "Performance.h"
#include "Signal.h"

// All instruments by name. Each is described by a few numbers. A "drum" consists of a falling sine, noise and metal,
// and a "tone" of waves or FM synthesis with a filter.
class Instruments {
 public:
  static Instruments Read(std::istream& text);
  // Adds a track's notes to `out`, which must be long enough. The seed adds small random differences between notes.
  void Play(const std::string& instrument, const std::vector<Note>& notes, std::uint32_t seed, Stereo& out) const;

 private:
  struct Instrument {
    bool isDrum = false;
    Recipe recipe;
  };
  std::map<std::string, Instrument> instruments;
};
