#pragma once
#include <vector>

#include "Score.h"

// A note that an instrument plays. Times are in seconds.
struct Note {
  double at = 0, length = 0;
  float pitch = 0;       // in semitones; for a drum relative to its own pitch
  float from = 0;        // the note slides from this pitch to its own; 0: no slide
  bool follows = false;  // no rest before it
  bool isLast = false;   // held until the song's last beat; it fades slowly
  float force = 0;       // 0 to 1
  float light = 1;       // how far the section opens the filters, from 0 to 1
};

// Returns all notes that a track plays in the song.
std::vector<Note> Perform(const Score& score, const Track& track);
