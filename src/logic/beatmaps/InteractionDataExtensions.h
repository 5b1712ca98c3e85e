#pragma once
// What one note of a beatmap is, where it lies, and when.
#include "logic/RuleRecords.h"
#include "model/config/gameplay.h"

namespace lumaro::logic {

class FeatureFlags;
using config::FlickDirection;
using config::InteractionData;
using config::InteractionPoint;

enum class TutorialInteractionType { None, Tap, Swipe, Hold, HoldSwipe };

bool IsTap(const InteractionData& note);
bool IsDrag(const InteractionData& note);                                            // a hold
bool IsSwitchHold(const InteractionData& note);                                      // a hold that changes lanes
bool IsSwitchHoldSanitised(const InteractionData& note, const FeatureFlags* flags);  // not while switch-holds are off
bool IsTapHold(const InteractionData& note);  // this and the next only in old charts
bool IsBendyHold(const InteractionData& note);
TutorialInteractionType GetTutorialInteractionType(const InteractionData& note);

bool HasFlick(const InteractionData& note);
FlickDirection GetFlickDirection(const InteractionData& note);
// up, while diagonals are off
FlickDirection GetSanitisedFlickDirection(const InteractionData& note, const FeatureFlags* flags);
void SetFlickDirection(InteractionData& note, FlickDirection direction);

inline int GetLane(const InteractionData& note) { return note.Track; }  // 1 is the leftmost
inline int GetLaneIndex(const InteractionData& note) { return note.Track - 1; }

// From the first to the last. The second form refills what its caller keeps: during a song nothing is allocated.
std::vector<InteractionPoint*> GetPoints(const InteractionData& note);
int GetPoints(const InteractionData& note, std::vector<InteractionPoint*>& results);
int GetNumPoints(const InteractionData& note);
InteractionPoint* GetFirstPoint(const InteractionData& note);
InteractionPoint* GetLastPoint(const InteractionData& note);
double GetStartBeatIndex(const InteractionData& note);
double GetEndBeatIndex(const InteractionData& note);
// with any part of it
bool IsWithinBeatRange(const InteractionData& note, float startBeat, float endBeat, float beatOffset);

}  // namespace lumaro::logic
