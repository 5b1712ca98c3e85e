#pragma once
#include "engine/EngineClasses.h"

namespace lumaro {

// Particle systems, ready to be cloned. A unit is the width of a lane: scale them as notes are.
//   HitFlakes      scraps of paper fly up where a note was hit
//   FireEmbers     sparks that rise beside a burning track
std::vector<Ref<SceneObject>> MakeEffects();

}  // namespace lumaro
