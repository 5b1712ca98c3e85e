#pragma once
#include "logic/beatmaps/InteractionDataExtensions.h"

namespace lumaro::logic {

// Computes beats from the notes of a beatmap.
using Interactions = List<InteractionData>;

// The start of the first note; the largest float if there are no notes.
float GetFirstInteractionOffset(const Interactions& notes);
float GetLastInteractionOffset(const Interactions& notes);  // the end of the last note; 0 if there are no notes
// Rounded to whole beats, up to the end of the last tap or hold.
float GetLengthInBeats(const Interactions& notes);
// Returns the end of the last note in the list. Returns the largest float without a beatmap, and 0 without notes.
float CalculateEndInteractionIndex(const config::BeatmapTemplate* beatmap);

// The whole beats between the start and the end of a hold, without the two ends.
int GetFirstIntermediateBeatIndex(const InteractionData& note);
int GetNumIntermediateBeats(const InteractionData& note);

// Says why no song can have these notes; empty if it can. A damaged or made-up beatmap could ask for so many beats that
// the game would stand still and use up the memory.
std::string FindImpossibleNotes(const Interactions& notes);

std::string GetLogString(const InteractionData* note);  // "tap", "hold+flick"

}  // namespace lumaro::logic
