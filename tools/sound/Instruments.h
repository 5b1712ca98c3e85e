#pragma once
#include <istream>

#include "Performance.h"
#include "Signal.h"

// All instruments by name, each a handful of numbers: "drum" (a falling body, noise, metal) or "tone" (waves or FM
// through a filter).
class Instruments {
 public:
  static Instruments Read(std::istream& text);
  // Adds a track's notes to a sound that is long enough. The seed makes no two notes quite alike.
  void Play(const std::string& instrument, const std::vector<Note>& notes, std::uint32_t seed, Stereo& out) const;

 private:
  struct Instrument {
    bool isDrum = false;
    Recipe recipe;
  };
  std::map<std::string, Instrument> instruments;
};
