#pragma once
#include "engine/render/AnimationCurve.h"
#include "logic/beatmaps/InteractionDataExtensions.h"

namespace lumaro {

// The path of a bendy hold, as old charts have them: its x on the screen over its beats. None for any other note.
inline std::optional<AnimationCurve> GetAnimationCurve(const config::InteractionData& note) {
  if (!logic::IsBendyHold(note)) return {};
  AnimationCurve curve;
  for (const config::InteractionPoint* point : logic::GetPoints(note))
    curve.keys.push_back({.time = point->BeatOffset, .value = point->ScreenPosition ? point->ScreenPosition->x : 0});
  return curve;
}

}  // namespace lumaro
