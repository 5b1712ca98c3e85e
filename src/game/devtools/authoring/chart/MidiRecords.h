#pragma once
#include <variant>

namespace lumaro {

// What the workstation's beatmap text says, piece by piece. Beats are counted from the song's start.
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
  float Value = 0;  // a hundredth of what the workstation has sent
};
using IMidiData = std::variant<LyricsMidiData, TempoMidiData, MidiNoteData, MidiCCData>;

}  // namespace lumaro
