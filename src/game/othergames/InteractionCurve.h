#pragma once
#include "engine/render/AnimationCurve.h"
#include "logic/beatmaps/InteractionDataExtensions.h"
#include "model/config/common.h"

namespace lumaro {

// Returns the path of a bendy hold, which only old beatmaps contain: its x position for each beat. Returns nullopt for
// other notes.
inline std::optional<AnimationCurve> GetAnimationCurve(const config::InteractionData& note) {
  if (!logic::IsBendyHold(note)) return {};
  AnimationCurve curve;
  for (const config::InteractionPoint* point : logic::GetPoints(note))
    curve.keys.push_back({.time = point->BeatOffset, .value = point->ScreenPosition ? point->ScreenPosition->x : 0});
  return curve;
}

}  // namespace lumaro
