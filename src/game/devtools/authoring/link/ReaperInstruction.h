#pragma once

namespace lumaro {

// Reads an instruction of the workstation. Its first two characters say what it is, and its argument follows a colon:
//   tn:kites      load this track           pl:12.5   play from there (seconds)
//   md:...        these are the new notes   st:30     stop there
//   pp:7   cp:7   the cursor has moved there
struct ReaperInstruction {
  static constexpr std::string_view REAPER_COMMAND_TRACK_NAME = "tn";
  static constexpr std::string_view REAPER_COMMAND_PLAY = "pl";
  static constexpr std::string_view REAPER_COMMAND_STOP = "st";
  static constexpr std::string_view REAPER_COMMAND_PLAYBACK_POSITION = "pp";
  static constexpr std::string_view REAPER_COMMAND_CHANGE_POS = "cp";
  static constexpr std::string_view REAPER_COMMAND_BEATMAP_CHANGED = "md";

  static std::string_view CodeOf(std::string_view instruction) { return instruction.substr(0, 2); }
  static std::string WhatIsWrong(std::string_view instruction);  // empty: it can be executed
  // True when nothing is lost if only the newer one is executed.
  static bool Replaces(std::string_view newer, std::string_view older);

  static std::string GetString(std::string_view instruction);       // up to the next colon
  static float GetFloat(std::string_view instruction);              // likewise; 0 when it is no number
  static std::string GetBeatmapText(std::string_view instruction);  // with all its colons
};

}  // namespace lumaro
