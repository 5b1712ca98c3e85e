#include "logic/beatmaps/InteractionDataExtensions.h"

#include "logic/features/FeatureFlags.h"

namespace lumaro::logic {

using config::InteractionType;

bool IsTap(const InteractionData& note) {
  return note.InteractionType == InteractionType::Tap && note.TapInteractionData;
}
bool IsDrag(const InteractionData& note) {
  return note.InteractionType == InteractionType::Drag && note.DragInteractionData &&
         !note.DragInteractionData->InteractionPoints.empty();
}
bool IsSwitchHold(const InteractionData& note) {
  return note.InteractionType == InteractionType::SwitchHold && note.SwitchHoldInteractionData &&
         !note.SwitchHoldInteractionData->InteractionPoints.empty();
}
bool IsSwitchHoldSanitised(const InteractionData& note, const FeatureFlags* flags) {
  return flags && flags->SwitchHoldInteractionEnabled() && IsSwitchHold(note);
}
bool IsTapHold(const InteractionData& note) {
  return note.InteractionType == InteractionType::TapHold_Deprecated && note.TapHoldInteractionData;
}
bool IsBendyHold(const InteractionData& note) {
  return note.InteractionType == InteractionType::BendyHold_Deprecated && note.BendyHoldInteractionData;
}

TutorialInteractionType GetTutorialInteractionType(const InteractionData& note) {
  using enum TutorialInteractionType;
  if (IsTap(note)) return HasFlick(note) ? Swipe : Tap;
  if (IsTapHold(note) || IsDrag(note)) return HasFlick(note) ? HoldSwipe : Hold;
  return None;
}

FlickDirection GetFlickDirection(const InteractionData& note) {
  if (IsTap(note)) return note.TapInteractionData->FlickDirection;
  if (IsDrag(note)) return note.DragInteractionData->FlickDirection;
  if (IsSwitchHold(note)) return note.SwitchHoldInteractionData->FlickDirection;
  return FlickDirection::None;
}

bool HasFlick(const InteractionData& note) { return GetFlickDirection(note) != FlickDirection::None; }

FlickDirection GetSanitisedFlickDirection(const InteractionData& note, const FeatureFlags* flags) {
  FlickDirection direction = GetFlickDirection(note);
  bool isDiagonal = direction >= FlickDirection::LeftUp;
  return isDiagonal && flags && !flags->DiagonalSwipeInteractionEnabled() ? FlickDirection::Up : direction;
}

void SetFlickDirection(InteractionData& note, FlickDirection direction) {
  if (IsTap(note)) note.TapInteractionData->FlickDirection = direction;
  else if (IsDrag(note)) note.DragInteractionData->FlickDirection = direction;
}

// Holds and taps keep their points in different lists.
static const List<InteractionPoint>* ListOfPoints(const InteractionData& note) {
  if (IsDrag(note)) return &note.DragInteractionData->InteractionPoints;
  if (IsSwitchHold(note)) return &note.SwitchHoldInteractionData->InteractionPoints;
  if (IsBendyHold(note) && !note.BendyHoldInteractionData->InteractionPoints.empty())
    return &note.BendyHoldInteractionData->InteractionPoints;
  return nullptr;
}

InteractionPoint* GetFirstPoint(const InteractionData& note) {
  if (IsTap(note)) return note.TapInteractionData->InteractionPoint.get();
  if (IsTapHold(note)) return note.TapHoldInteractionData->StartPoint.get();
  const auto* points = ListOfPoints(note);
  return points ? &(*points)[0] : nullptr;
}

InteractionPoint* GetLastPoint(const InteractionData& note) {
  if (IsTap(note)) return note.TapInteractionData->InteractionPoint.get();
  if (IsTapHold(note)) return note.TapHoldInteractionData->EndPoint.get();
  const auto* points = ListOfPoints(note);
  return points ? &(*points)[points->size() - 1] : nullptr;
}

int GetPoints(const InteractionData& note, std::vector<InteractionPoint*>& results) {
  results.clear();
  if (const auto* points = ListOfPoints(note)) {
    for (InteractionPoint& point : *points) results.push_back(&point);
  } else {
    if (InteractionPoint* first = GetFirstPoint(note)) results.push_back(first);
    if (InteractionPoint* last = IsTapHold(note) ? GetLastPoint(note) : nullptr) results.push_back(last);
  }
  return int(results.size());
}

std::vector<InteractionPoint*> GetPoints(const InteractionData& note) {
  std::vector<InteractionPoint*> points;
  GetPoints(note, points);
  return points;
}

int GetNumPoints(const InteractionData& note) {
  const auto* points = ListOfPoints(note);
  return points ? int(points->size()) : int(GetPoints(note).size());
}

static double BeatOf(const InteractionPoint* point) { return point ? point->BeatOffset : 0; }
double GetStartBeatIndex(const InteractionData& note) { return BeatOf(GetFirstPoint(note)); }
double GetEndBeatIndex(const InteractionData& note) { return BeatOf(GetLastPoint(note)); }

bool IsWithinBeatRange(const InteractionData& note, float startBeat, float endBeat, float beatOffset) {
  return GetEndBeatIndex(note) + beatOffset >= startBeat && GetStartBeatIndex(note) + beatOffset < endBeat;
}

}  // namespace lumaro::logic
