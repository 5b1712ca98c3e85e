#pragma once
#include "logic/beatmaps/InteractionDataExtensions.h"

namespace lumaro::logic {

// Beat arithmetic over the notes of a beatmap.
using Interactions = List<InteractionData>;

float GetFirstInteractionOffset(const Interactions& notes);  // the earliest start; the largest float without notes
float GetLastInteractionOffset(const Interactions& notes);   // the latest end; 0 without notes
float GetLengthInBeats(const Interactions& notes);           // whole beats up to the last point of a tap or a hold
// The end of the note that stands last in the list. The largest float without a beatmap, 0 without notes.
float CalculateEndInteractionIndex(const config::BeatmapTemplate* beatmap);

// The whole beats that lie strictly between the start and the end of a hold.
int GetFirstIntermediateBeatIndex(const InteractionData& note);
int GetNumIntermediateBeats(const InteractionData& note);

std::string GetLogString(const InteractionData* note);  // "tap", "hold+flick"

}  // namespace lumaro::logic
