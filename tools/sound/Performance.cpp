#include "Performance.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "Harmony.h"

namespace {

using Harmonies = std::map<double, Harmony>;

// Returns the chord at a note. A long note just before a bar line already uses the next bar's chord.
Harmonies::const_iterator HarmonyAt(const Harmonies& harmonies, const Sign& sign) {
  const bool push = sign.length > 0.5 && sign.untilBar <= 0.5;
  auto next = harmonies.upper_bound(sign.at + (push ? 0.5 : 1e-6));
  if (next == harmonies.begin()) throw std::runtime_error("there are no chords to play");
  return std::prev(next);
}

struct Voice {
  int pitch = 0;
  double at = 0, end = 0;  // beats
};

// Returns the notes of a held chord. When the harmony changes, the voices that the next chord shares ring on, and the
// others move.
std::vector<Voice> HeldChord(const Harmonies& harmonies, const Sign& sign) {
  const double end = sign.at + sign.length - 1e-6;
  std::vector<Voice> voices;
  double from = sign.at;
  for (auto chord = HarmonyAt(harmonies, sign);; from = (++chord)->first) {
    const auto next = std::next(chord);
    const bool isLast = next == harmonies.end() || next->first > end;
    const double until = isLast ? sign.at + sign.length : next->first;
    for (int pitch : chord->second.voices) {
      const auto held =
          std::ranges::find_if(voices, [&](const Voice& voice) { return voice.pitch == pitch && voice.end == from; });
      if (held != voices.end()) held->end = until;
      else voices.push_back({pitch, from, until});
    }
    if (isLast) return voices;
  }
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
    const int lift = section.Lift();
    const Harmonies harmony = ReadHarmony(section, lift, low, voices);
    for (const Sign& sign : section.ReadLine(track.name)) {
      const double share = sign.at / section.Beats();
      Note note;
      const auto place = [&](double from, double to) {
        note.at = swing(start + from) * secondsPerBeat;
        note.length = swing(start + to) * secondsPerBeat - note.at;
      };
      place(sign.at, sign.at + sign.length);
      note.force = sign.force * static_cast<float>(std::pow(10, section.Ramp("level", share, 0) / 20));
      note.light = static_cast<float>(section.Ramp("light", share, 1));
      const auto play = [&](int pitch) {
        note.from = sign.slide && !notes.empty() ? notes.back().pitch : 0;
        note.follows = !notes.empty() && notes.back().at + notes.back().length > note.at - 0.01;
        note.pitch = static_cast<float>(pitch);
        notes.push_back(note);
      };

      const int melody = octave + key.Tonic() + lift + (sign.digit ? key.Degree(sign.digit) : 0) + sign.semitones;
      if (track.reads == "hits") {
        play(sign.digit + sign.semitones);
      } else if (track.reads == "melody") {
        play(melody);
      } else if (track.reads == "harmony") {
        play(UnderMelody(HarmonyAt(harmony, sign)->second.chord, melody));
      } else if (track.reads == "chords") {
        for (const Voice& voice : HeldChord(harmony, sign)) {
          place(voice.at, voice.end);
          play(voice.pitch + sign.semitones);
        }
      } else if (track.reads == "arp") {
        const std::size_t voice = static_cast<std::size_t>(sign.digit + 3) % 4;
        play(HarmonyAt(harmony, sign)->second.voices[voice] + (sign.digit - 1) / 4 * 12 + sign.semitones);
      } else if (track.reads == "bass") {
        play(BassPitch(HarmonyAt(harmony, sign)->second.chord, key, lift, low, sign.digit) + sign.semitones);
      } else {
        throw std::runtime_error("track " + track.name + " reads '" + track.reads + "', which is nothing to play");
      }
    }
    start += section.Beats();
  }
  for (Note& note : notes) note.isLast = note.at + note.length > start * secondsPerBeat - 0.01;
  return notes;
}
