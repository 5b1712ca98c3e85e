#include "game/devtools/authoring/link/ReaperInstructionCache.h"

#include "game/devtools/authoring/link/ReaperInstruction.h"

namespace lumaro {

void ReaperInstructionCache::Cache(std::string_view text) {
  parser->GetData(text, [this](std::string instruction) { Add(std::move(instruction)); });
}

void ReaperInstructionCache::Add(std::string instruction) {
  // Only the last position and the last notes matter when the author moves the cursor or edits notes.
  if (!buffer.empty() && ReaperInstruction::Replaces(instruction, buffer.back())) buffer.pop_back();
  buffer.push_back(std::move(instruction));
  if (buffer.size() <= kMostInstructions) return;
  Logger::WarnCh("Reaper", "Too many instructions wait. The oldest was dropped");
  buffer.pop_front();
}

std::optional<std::string> ReaperInstructionCache::GetNextInstruction() const {
  if (buffer.empty()) return {};
  return buffer.front();
}

void ReaperInstructionCache::RemoveFromBuffer(const std::string& instruction) {
  const auto first = std::ranges::find(buffer, instruction);
  if (first != buffer.end()) buffer.erase(first);
}

void ReaperInstructionCache::RemoveAllBeforeTrackName() {
  const auto trackName = std::ranges::find_if(buffer, [](const std::string& instruction) {
    return ReaperInstruction::CodeOf(instruction) == ReaperInstruction::REAPER_COMMAND_TRACK_NAME;
  });
  if (trackName != buffer.end()) buffer.erase(buffer.begin(), trackName);
}

}  // namespace lumaro
