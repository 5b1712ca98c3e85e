#pragma once
#include <map>
#include <string>
#include <vector>

#include "Score.h"

// Pitches are semitones as in MIDI: 60 is the middle C. A pitch class is one of the twelve, from C.
struct Chord {
  int root = 0, bass = 0;  // pitch classes
  std::vector<int> tones;  // semitones above the root

  static Chord Read(std::string text, int lift);  // "F#m7", "A/C#"
  bool Has(int pitch) const;
};

class Key {
 public:
  explicit Key(std::string text);  // "D major"
  int Tonic() const { return tonic; }
  bool Has(int pitch) const;
  int Degree(int degree) const;  // semitones above the tonic; 8 is the octave

 private:
  int tonic = 0;
  std::vector<int> scale;
};

// A chord and how an instrument plays it.
struct Harmony {
  Chord chord;
  std::vector<int> voices;
};

// The section's harmonies by the beat at which they begin. Each voice moves as little as it can from the chord before;
// `voices` carries the last ones on to the next section.
std::map<double, Harmony> ReadHarmony(const Section& section, int lift, int low, std::vector<int>& voices);

// Steps of a bass line: 1 root, 3 5 7 of the chord, 8 the octave; 2 4 6 9 are tones of the key beside them.
int BassPitch(const Chord& chord, const Key& key, int lift, int low, int digit);

// The second voice: the nearest tone of the chord at least a third below the melody.
int UnderMelody(const Chord& chord, int melody);
