#pragma once
#include <variant>

namespace lumaro {

// The parts of the workstation's beatmap text. Beats are counted from the start of the song.
struct LyricsMidiData {
  std::string Lyrics;
};
struct TempoMidiData {
  float Tempo = 0;  // beats per minute
  int TimeSignature = 0;
};
struct MidiNoteData {
  int NoteId = 0;
  float StartBeat = 0, EndBeat = 0;
  int Velocity = 0;
  auto operator<=>(const MidiNoteData&) const = default;
};
struct MidiCCData {
  float StartBeat = 0;
  int Channel = 0;  // the controller's number
  float Value = 0;  // the value from the workstation divided by 100
};
using IMidiData = std::variant<LyricsMidiData, TempoMidiData, MidiNoteData, MidiCCData>;

}  // namespace lumaro
