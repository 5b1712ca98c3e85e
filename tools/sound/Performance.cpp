#include "Performance.h"

#include <cmath>
#include <stdexcept>

#include "Harmony.h"

namespace {

// Returns the chord at a note. A long note just before a bar line already uses the next bar's chord.
const Harmony& HarmonyAt(const std::map<double, Harmony>& harmony, const Sign& sign) {
  const bool push = sign.length > 0.5 && std::fmod(sign.at, 4) >= 3.5;
  auto next = harmony.upper_bound(sign.at + (push ? 0.5 : 1e-6));
  if (next == harmony.begin()) throw std::runtime_error("there are no chords to play");
  return std::prev(next)->second;
}

}  // namespace

std::vector<Note> Perform(const Score& score, const Track& track) {
  const Key key(score.Text("key"));
  const Swing swing(score);
  const double secondsPerBeat = score.SecondsPerBeat();
  const int low = static_cast<int>(track.mix("low", 55)), octave = static_cast<int>(track.mix("octave", 4) + 1) * 12;

  std::vector<Note> notes;
  std::vector<int> voices;
  double start = 0;
  for (const std::string& part : score.form) {
    const Section& section = score.Find(part);
    const int lift = static_cast<int>(section.Ramp("lift", 0, 0));
    const std::map<double, Harmony> harmony = ReadHarmony(section, lift, low, voices);
    for (const Sign& sign : section.ReadLine(track.name)) {
      const double share = sign.at / (section.bars * 4.0), at = swing(start + sign.at) * secondsPerBeat;
      Note note;
      note.at = at;
      note.length = swing(start + sign.at + sign.length) * secondsPerBeat - at;
      note.force = sign.force * static_cast<float>(std::pow(10, section.Ramp("level", share, 0) / 20));
      note.light = static_cast<float>(section.Ramp("light", share, 1));
      const auto play = [&](int pitch) {
        note.from = sign.slide && !notes.empty() ? notes.back().pitch : 0;
        note.pitch = static_cast<float>(pitch);
        notes.push_back(note);
      };

      const int melody = octave + key.Tonic() + lift + (sign.digit ? key.Degree(sign.digit) : 0) + sign.semitones;
      if (track.reads == "hits") {
        play(sign.digit + sign.semitones);
      } else if (track.reads == "melody") {
        play(melody);
      } else if (track.reads == "harmony") {
        play(UnderMelody(HarmonyAt(harmony, sign).chord, melody));
      } else if (track.reads == "chords") {
        for (int pitch : HarmonyAt(harmony, sign).voices) play(pitch + sign.semitones);
      } else if (track.reads == "arp") {
        const std::size_t voice = static_cast<std::size_t>(sign.digit + 3) % 4;
        play(HarmonyAt(harmony, sign).voices[voice] + (sign.digit - 1) / 4 * 12 + sign.semitones);
      } else if (track.reads == "bass") {
        play(BassPitch(HarmonyAt(harmony, sign).chord, key, lift, low, sign.digit) + sign.semitones);
      } else {
        throw std::runtime_error("track " + track.name + " reads '" + track.reads + "', which is nothing to play");
      }
    }
    start += section.bars * 4;
  }
  return notes;
}
