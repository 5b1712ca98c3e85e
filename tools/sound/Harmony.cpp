/*
 * Turns the names of chords into pitches for the instruments. ReadHarmony reads each name with
 * Chord::Read, and Voice then tries the possible octaves and keeps the four pitches that Cost
 * rates lowest. These pitches are the starting point for the next chord, so sections must be read
 * in the order in which they are played. BassPitch and UnderMelody find single pitches that suit a
 * chord.
 */
#include "Harmony.h"

#include <algorithm>
#include <cmath>
#include <sstream>
#include <stdexcept>

namespace {

// Takes the name of a note, such as "F#", from the start of a text.
int TakePitchClass(std::string& text) {
  static constexpr int kLetters[] = {9, 11, 0, 2, 4, 5, 7};  // A to G
  if (text.empty() || text[0] < 'A' || text[0] > 'G') throw std::runtime_error("'" + text + "' is no note");
  const int pitch = kLetters[text[0] - 'A'], sign = text[1] == '#' ? 1 : text[1] == 'b' ? -1 : 0;
  text.erase(0, sign ? 2 : 1);
  // Keeps the result between 0 and 11: "Cb" gives 11 and "B#" gives 0.
  return (pitch + sign + 12) % 12;
}

constexpr int kMiddleC = 60;

// Rates four voices by how far they are from the previous ones. Lower is better.
double Cost(const std::vector<int>& voices, const std::vector<int>& before, int low) {
  // Voices that are too high or too close together cost more.
  double cost = std::max(0, voices[3] - low - 17) * 3 + std::max(0, 7 - (voices[3] - voices[0])) * 2;
  for (std::size_t i = 0; i < 3; ++i) {
    const int gap = voices[i + 1] - voices[i];
    cost += gap == 0 ? 60 : gap == 1 ? (i == 1 ? 4 : 10) : gap > 9 ? 4 : 0;
    if (gap == 1 && voices[i] < kMiddleC) cost += 30;
    for (std::size_t k = i + 1; k < 4; ++k)
      if (voices[k] - voices[i] == 13) cost += 20;  // harsher than any other interval
  }
  // The first chord has nothing to move from, so its voices are drawn to 3, 7, 11 and 15 semitones
  // above `low`.
  for (std::size_t i = 0; i < 4; ++i)
    cost += before.empty() ? std::abs(voices[i] - low - 3 - 4 * static_cast<int>(i)) * 0.5
                           : std::abs(voices[i] - before[i]);
  return cost;
}

// Finds four voices in the octave and a half above `low` that move as little as possible.
std::vector<int> Voice(const Chord& chord, const std::vector<int>& before, int low) {
  std::vector<int> tones = chord.tones;
  if (tones.size() > 4) tones.erase(tones.begin());  // the bass plays the root
  const bool triad = tones.size() < 4;               // a chord of three notes uses one of them twice
  std::vector<int> best;
  double bestCost = 1e9;
  // The lowest four bits of `choice` each raise one voice by an octave, and the rest picks the
  // tone that a triad doubles. Choice 21 raises voices 0 and 2 and doubles tones[1].
  for (std::size_t choice = 0; choice < (triad ? 48u : 16u); ++choice) {
    std::vector<int> voices;
    for (std::size_t i = 0; i < 4; ++i) {
      const int tone = triad && i == 3 ? tones[choice / 16 % tones.size()] : tones[i % tones.size()];
      const int octave = static_cast<int>(choice >> i & 1) * 12;
      // Finds the tone at or up to 11 semitones above `low`: low 55, root 0 and tone 4 give 64
      // before the octave is added.
      voices.push_back(low + (chord.root + tone - low % 12 + 36) % 12 + octave);
    }
    // Cost looks at the gaps between neighbours and compares voices with the previous chord by
    // position, so they must be in rising order.
    std::sort(voices.begin(), voices.end());
    const double cost = Cost(voices, before, low);
    if (cost < bestCost) {
      bestCost = cost;
      best = voices;
    }
  }
  return best;
}

}  // namespace

Chord Chord::Read(std::string text, int lift) {
  // Each list must start with the root, because Voice drops the first tone of a chord of five
  // notes. BassPitch also picks tones by their position.
  static const std::map<std::string, std::vector<int>> kKinds = {
      {"", {0, 4, 7}},
      {"m", {0, 3, 7}},
      {"7", {0, 4, 7, 10}},
      {"maj7", {0, 4, 7, 11}},
      {"m7", {0, 3, 7, 10}},
      {"9", {0, 4, 7, 10, 14}},
      {"maj9", {0, 4, 7, 11, 14}},
      {"m9", {0, 3, 7, 10, 14}},
      {"6", {0, 4, 7, 9}},
      {"69", {0, 4, 7, 9, 14}},
      {"m6", {0, 3, 7, 9}},
      {"sus", {0, 5, 7}},
      {"sus2", {0, 2, 7}},
      {"7sus", {0, 5, 7, 10}},
      {"9sus", {0, 5, 7, 10, 14}},
      {"add9", {0, 4, 7, 14}},
      {"madd9", {0, 3, 7, 14}},
      {"dim", {0, 3, 6}},
      {"m7b5", {0, 3, 6, 10}},
      {"7#5", {0, 4, 8, 10}},
      {"7b9", {0, 4, 7, 10, 13}},
      {"13", {0, 4, 10, 14, 21}},
      {"5", {0, 7}},
      {"m11", {0, 3, 7, 10, 17}}};
  const std::string written = text;
  Chord chord;
  chord.root = chord.bass = (TakePitchClass(text) + lift + 12) % 12;
  // For "F#m7/A" the text is "m7/A" by now and splits into "m7" and "/A". Without a slash `below`
  // stays empty, and the bass remains the root.
  std::string below = text.substr(std::min(text.find('/'), text.size()));
  const auto kind = kKinds.find(text.substr(0, text.size() - below.size()));
  if (kind == kKinds.end()) throw std::runtime_error("'" + written + "' is no chord");
  chord.tones = kind->second;
  if (!below.empty()) {
    below.erase(0, 1);
    chord.bass = (TakePitchClass(below) + lift + 12) % 12;
  }
  return chord;
}

bool Chord::Has(int pitch) const {
  return std::any_of(tones.begin(), tones.end(), [&](int tone) { return (pitch - root - tone + 120) % 12 == 0; });
}

Key::Key(std::string text) : tonic(TakePitchClass(text)) {
  // TakePitchClass has already removed the note from `text`, so the space before the word is still
  // there.
  if (text != " major" && text != " minor") throw std::runtime_error("a key is major or minor, not '" + text + "'");
  scale = text == " minor" ? std::vector{0, 2, 3, 5, 7, 8, 10} : std::vector{0, 2, 4, 5, 7, 9, 11};
}

bool Key::Has(int pitch) const {
  return std::find(scale.begin(), scale.end(), (pitch - tonic + 120) % 12) != scale.end();
}

// Degrees start at 1. Degree 10 of a major key is scale[2] + 12, which is 16.
int Key::Degree(int degree) const { return scale[static_cast<std::size_t>(degree - 1) % 7] + (degree - 1) / 7 * 12; }

std::map<double, Harmony> ReadHarmony(const Section& section, int lift, int low, std::vector<int>& voices) {
  std::map<double, Harmony> harmony;
  const auto line = section.lines.find("chords");
  if (line == section.lines.end()) return harmony;
  for (int bar = 0; bar < section.bars; ++bar) {
    std::istringstream words(line->second[static_cast<std::size_t>(bar) % line->second.size()]);
    std::vector<std::string> names;
    for (std::string word; words >> word;) names.push_back(word);
    for (std::size_t i = 0; i < names.size(); ++i) {
      const Chord chord = Chord::Read(names[i], lift);
      voices = Voice(chord, voices, low);
      // The chords of a bar share it equally: with 4 beats in a bar, two chords in the second bar
      // start at beats 4 and 6.
      harmony[section.beatsInBar * (bar + static_cast<double>(i) / static_cast<double>(names.size()))] = {
          chord, voices};
    }
  }
  return harmony;
}

int BassPitch(const Chord& chord, const Key& key, int lift, int low, int digit) {
  const int root = low + (chord.bass - low % 12 + 12) % 12;
  // Moves at least one semitone. The chord includes the lift but the key does not, so the lift is
  // taken off before the key is asked.
  const auto nextOfKey = [&](int from, int by) {
    do from += by;
    while (!key.Has(root + from - lift));
    return from;
  };
  // Measures from the bass note instead of the chord's root: in C/E the G is 3 semitones above the
  // E. Tones of an octave or more, such as a ninth, give `otherwise`.
  const auto ownTone = [&](std::size_t tone, int otherwise) {
    return chord.tones.size() > tone && chord.tones[tone] < 12
               ? (chord.root + chord.tones[tone] - root + 48) % 12
               : otherwise;
  };
  const int fifth = ownTone(2, 7);
  switch (digit) {
    case 2: return root + nextOfKey(0, 1);
    case 3: return root + ownTone(1, 4);
    case 4: return root + nextOfKey(fifth, -1);
    case 5: return root + fifth;
    case 6: return root + nextOfKey(fifth, 1);
    case 7: return root + ownTone(3, nextOfKey(12, -1));
    case 8: return root + 12;
    case 9: return root + nextOfKey(12, 1);
    default: return root;
  }
}

int UnderMelody(const Chord& chord, int melody) {
  // The root would sound harsh beside the major seventh.
  const bool majorSeventh = std::count(chord.tones.begin(), chord.tones.end(), 11) > 0;
  const auto fits = [&](int pitch) {
    const bool isRoot = (pitch - chord.root + 120) % 12 == 0;
    return chord.Has(pitch) && !(majorSeventh && isRoot);
  };
  // For Cmaj7 below melody 64 the search starts at 61, passes the root at 60 and stops at 59.
  int pitch = melody - 3;
  while (!fits(pitch)) --pitch;
  return pitch;
}
