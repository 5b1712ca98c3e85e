#pragma once
#include "game/devtools/authoring/chart/MidiBuildResult.h"
#include "game/devtools/authoring/chart/MidiRecords.h"

namespace lumaro {

// Reads the beatmap text of the workstation. Its fields are separated by semicolons:
//   description ; tempo:beats in a bar ; number of notes ; the notes ; number of controllers ; the controllers
//   Pro chart;120:4;2;26:8:8.25:1;24:9:11:50;1;0:14:100
// A note is number:start:end:velocity. A controller is beat:number:value. MidiValueConverter explains these numbers.
class MidiCommandsParser final : public Object {
 public:
  static constexpr float kLastBeat = 10000;  // later notes are refused

  // Returns the description, the tempo, the notes and the controllers, in this order. An empty text gives an empty
  // list. A malformed note or controller is skipped with a warning in the log, and a malformed count is 0. Values that
  // the game cannot use are added to the result's errors.
  std::vector<IMidiData> ParseMidiCommandsString(std::string_view text, MidiBuildResult& result) const;
};

}  // namespace lumaro
