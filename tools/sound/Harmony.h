#pragma once
#include <map>
#include <string>
#include <vector>

#include "Score.h"

// Pitches are semitones as in MIDI: 60 is the middle C. A pitch class is a note without its octave, from 0 for C to 11.
struct Chord {
  int root = 0, bass = 0;  // pitch classes
  std::vector<int> tones;  // semitones above the root

  static Chord Read(std::string text, int lift);  // reads "F#m7" or "A/C#"
  bool Has(int pitch) const;
};

class Key {
 public:
  explicit Key(std::string text);  // reads "D major"
  int Tonic() const { return tonic; }
  bool Has(int pitch) const;
  int Degree(int degree) const;  // returns semitones above the tonic; degree 8 is the octave

 private:
  int tonic = 0;
  std::vector<int> scale;
};

// A chord, and the pitches with which an instrument plays it.
struct Harmony {
  Chord chord;
  std::vector<int> voices;
};

// Returns a section's harmonies, by the beat at which they start. Each voice moves as little as possible from the
// previous chord. `voices` passes the last ones on to the next section.
std::map<double, Harmony> ReadHarmony(const Section& section, int lift, int low, std::vector<int>& voices);

// Returns the pitch for a digit of a bass line: 1 is the root, 3 5 7 are notes of the chord, 8 is the octave, and 2 4 6
// 9 are notes of the key beside them.
int BassPitch(const Chord& chord, const Key& key, int lift, int low, int digit);

// Returns the pitch of the second voice: the nearest note of the chord that is at least a third below the melody.
int UnderMelody(const Chord& chord, int melody);
