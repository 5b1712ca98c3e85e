#pragma once
#include <vector>

#include "Score.h"

// A note as an instrument plays it. Times are seconds.
struct Note {
  double at = 0, length = 0;
  float pitch = 0;  // semitones; of a drum: from its own
  float from = 0;   // slides up or down from this pitch; 0: starts on its own
  float force = 0;  // 0 to 1
  float light = 1;  // how far the section opens the filters
};

// Every note that a track plays in the whole song.
std::vector<Note> Perform(const Score& score, const Track& track);
