#pragma once

namespace lumaro {

// Reads an instruction of the workstation: two characters for its kind, a colon, and a value.
//   tn:kites      load this track         pl:12.5   play from this time (seconds)
//   md:...        use these notes         st:30     stop at this time
//   pp:7   cp:7   move to this time
struct ReaperInstruction {
  static constexpr std::string_view REAPER_COMMAND_TRACK_NAME = "tn";
  static constexpr std::string_view REAPER_COMMAND_PLAY = "pl";
  static constexpr std::string_view REAPER_COMMAND_STOP = "st";
  static constexpr std::string_view REAPER_COMMAND_PLAYBACK_POSITION = "pp";
  static constexpr std::string_view REAPER_COMMAND_CHANGE_POS = "cp";
  static constexpr std::string_view REAPER_COMMAND_BEATMAP_CHANGED = "md";

  static std::string_view CodeOf(std::string_view instruction) { return instruction.substr(0, 2); }
  // Describes the mistake; empty: the instruction is valid.
  static std::string WhatIsWrong(std::string_view instruction);
  // True when executing only the newer instruction has the same effect as executing both.
  static bool Replaces(std::string_view newer, std::string_view older);

  static std::string GetString(std::string_view instruction);  // the value up to the next colon
  static float GetFloat(std::string_view instruction);         // the same as a number; 0 when it is not a number
  // The value including its colons. Without any colon, it is the whole instruction.
  static std::string GetBeatmapText(std::string_view instruction);
};

}  // namespace lumaro
