#pragma once
#include "engine/EngineClasses.h"

namespace lumaro {

// Creates particle systems, which are cloned when needed. A unit is the width of a lane, so scale them like notes.
//   HitFlakes      scraps of paper that fly up where a note was hit
//   FireEmbers     sparks that rise beside a burning track
std::vector<Ref<SceneObject>> MakeEffects();

}  // namespace lumaro
