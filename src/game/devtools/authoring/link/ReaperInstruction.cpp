#include "game/devtools/authoring/link/ReaperInstruction.h"

#include "core/text/ParseNumber.h"

namespace lumaro {

using Instruction = ReaperInstruction;

static bool IsPosition(std::string_view instruction) {
  const std::string_view code = Instruction::CodeOf(instruction);
  return code == Instruction::REAPER_COMMAND_PLAYBACK_POSITION || code == Instruction::REAPER_COMMAND_CHANGE_POS;
}

static std::optional<float> TimeIn(std::string_view instruction) {
  const std::optional<float> seconds = ParseNumber<float>(Instruction::GetString(instruction));
  return seconds && std::isfinite(*seconds) ? seconds : std::nullopt;
}

std::string ReaperInstruction::WhatIsWrong(std::string_view instruction) {
  const std::string_view code = CodeOf(instruction);
  if (code == REAPER_COMMAND_BEATMAP_CHANGED) return {};  // CreateBeatmapFromMidi tells the author what is wrong
  const bool hasTime = code == REAPER_COMMAND_PLAY || code == REAPER_COMMAND_STOP || IsPosition(instruction);
  if (code != REAPER_COMMAND_TRACK_NAME && !hasTime) return "it is unknown";
  if (instruction.find(':') == std::string_view::npos) return "it has no argument";
  if (code == REAPER_COMMAND_TRACK_NAME && GetString(instruction).empty()) return "it names no track";
  if (hasTime && !TimeIn(instruction)) return "its time is no number";
  return {};
}

bool ReaperInstruction::Replaces(std::string_view newer, std::string_view older) {
  const bool areNotes =
      CodeOf(newer) == REAPER_COMMAND_BEATMAP_CHANGED && CodeOf(older) == REAPER_COMMAND_BEATMAP_CHANGED;
  return areNotes || (IsPosition(newer) && IsPosition(older));
}

std::string ReaperInstruction::GetString(std::string_view instruction) {
  const std::size_t colon = instruction.find(':');
  if (colon == std::string_view::npos) return {};
  const std::string_view value = instruction.substr(colon + 1);
  return std::string(value.substr(0, value.find(':')));
}

float ReaperInstruction::GetFloat(std::string_view instruction) { return TimeIn(instruction).value_or(0); }

std::string ReaperInstruction::GetBeatmapText(std::string_view instruction) {
  return std::string(instruction.substr(instruction.find(':') + 1));  // npos + 1 is 0
}

}  // namespace lumaro
