#pragma once
// Functions for the kind, the position and the time of a note in a beatmap.
#include "logic/RuleRecords.h"
#include "model/config/notes.h"

namespace lumaro::logic {

class FeatureFlags;
using config::FlickDirection;
using config::InteractionData;
using config::InteractionPoint;

enum class TutorialInteractionType { None, Tap, Swipe, Hold, HoldSwipe };

bool IsTap(const InteractionData& note);
bool IsDrag(const InteractionData& note);        // a hold
bool IsSwitchHold(const InteractionData& note);  // a hold that changes lanes
// False while switch-holds are disabled.
bool IsSwitchHoldSanitised(const InteractionData& note, const FeatureFlags* flags);
bool IsTapHold(const InteractionData& note);  // this kind and the next exist only in old charts
bool IsBendyHold(const InteractionData& note);
TutorialInteractionType GetTutorialInteractionType(const InteractionData& note);

bool HasFlick(const InteractionData& note);
FlickDirection GetFlickDirection(const InteractionData& note);
// Returns Up for a diagonal flick while diagonals are disabled.
FlickDirection GetSanitisedFlickDirection(const InteractionData& note, const FeatureFlags* flags);
// Changes only taps and plain holds. A hold that changes lanes keeps its direction.
void SetFlickDirection(InteractionData& note, FlickDirection direction);

inline int GetLane(const InteractionData& note) { return note.Track; }  // 1 is the leftmost
inline int GetLaneIndex(const InteractionData& note) { return note.Track - 1; }

// From the first to the last. The second form fills an existing list, so that no memory is allocated during a song.
std::vector<InteractionPoint*> GetPoints(const InteractionData& note);
int GetPoints(const InteractionData& note, std::vector<InteractionPoint*>& results);
int GetNumPoints(const InteractionData& note);
InteractionPoint* GetFirstPoint(const InteractionData& note);
InteractionPoint* GetLastPoint(const InteractionData& note);
double GetStartBeatIndex(const InteractionData& note);
double GetEndBeatIndex(const InteractionData& note);
// True if any part of the note is in the range.
bool IsWithinBeatRange(const InteractionData& note, float startBeat, float endBeat, float beatOffset);

}  // namespace lumaro::logic
