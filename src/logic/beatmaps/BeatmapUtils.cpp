#include "logic/beatmaps/BeatmapUtils.h"

#include <cmath>
#include "logic/beatmaps/BeatmapTemplateExtensions.h"

namespace lumaro::logic {

float GetFirstInteractionOffset(const Interactions& notes) {
  float first = std::numeric_limits<float>::max();
  for (const InteractionData& note : notes) first = std::min(first, static_cast<float>(GetStartBeatIndex(note)));
  return first;
}

float GetLastInteractionOffset(const Interactions& notes) {
  float last = 0;
  for (const InteractionData& note : notes) last = std::max(last, static_cast<float>(GetEndBeatIndex(note)));
  return last;
}

float GetLengthInBeats(const Interactions& notes) {
  float length = 0;
  for (const InteractionData& note : notes) {
    if (!IsTap(note) && !IsDrag(note) && !IsTapHold(note)) continue;
    for (const InteractionPoint* point : GetPoints(note)) length = std::max(length, std::ceil(point->BeatOffset));
  }
  return length;
}

float CalculateEndInteractionIndex(const config::BeatmapTemplate* beatmap) {
  if (!beatmap) return std::numeric_limits<float>::max();
  const Interactions& notes = GetInteractionData(beatmap);
  return notes.empty() ? 0 : static_cast<float>(GetEndBeatIndex(notes[notes.size() - 1]));
}

int GetFirstIntermediateBeatIndex(const InteractionData& note) {
  return TruncToInt(std::floor(GetStartBeatIndex(note) + 1));
}

int GetNumIntermediateBeats(const InteractionData& note) {
  if (!IsDrag(note) && !IsBendyHold(note)) return 0;
  const int last = TruncToInt(std::ceil(GetEndBeatIndex(note) - 1));
  return std::max(last - GetFirstIntermediateBeatIndex(note) + 1, 0);
}

std::string FindImpossibleNotes(const Interactions& notes) {
  constexpr float kFurthestBeat = 10'000;  // after 50 minutes of fast music
  constexpr std::size_t kMostPoints = 10'000;
  constexpr double kMostHeldBeats = 50'000;
  std::size_t points = 0;
  double heldBeats = 0;
  for (const InteractionData& note : notes) {
    for (const InteractionPoint* point : GetPoints(note)) {
      if (!(std::abs(point->BeatOffset) <= kFurthestBeat)) return Concat("It has a note at beat ", point->BeatOffset);
      ++points;
    }
    heldBeats += std::max(GetEndBeatIndex(note) - GetStartBeatIndex(note), 0.0);
  }
  if (points > kMostPoints) return Concat("Its notes have ", points, " points");
  if (heldBeats > kMostHeldBeats) return Concat("Its notes are held for ", heldBeats, " beats");
  return {};
}

std::string GetLogString(const InteractionData* note) {
  if (!note) return "unknown interaction type";
  if (IsTap(*note)) return HasFlick(*note) ? "flick" : "tap";
  if (IsDrag(*note)) return HasFlick(*note) ? "hold+flick" : "hold";
  return std::string(EnumName(note->InteractionType));
}

}  // namespace lumaro::logic
