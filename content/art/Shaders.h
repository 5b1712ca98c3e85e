#pragma once
#include <string>
#include <vector>

#include "engine/render/ShaderSource.h"

namespace lumaro {

// Registers all shaders of the game under the names "Lumaro/...". README.md lists their purposes and values.
void ProvideShaders();

// Registers the shaders for scenes with lamps, fog and shadows. Songs do not need them, so only code that uses them
// calls this.
void ProvideSceneShaders();

// Each function returns the shaders of one topic.
std::vector<engine::ShaderSource> TrackShaders();    // the track, and all notes without ribbons
std::vector<engine::ShaderSource> RibbonShaders();   // ribbons: notes that change lanes
std::vector<engine::ShaderSource> EffectShaders();   // fire, vortices, and everything behind the track
std::vector<engine::ShaderSource> PictureShaders();  // whole pictures, and reward boxes

// The common beginning of shaders for objects on the track. In the vertex stage, Bent() moves a world position to its
// visible position, and Shown() returns how visible it is in the fade towards the far end.
extern const char* const kOnTrack;

}  // namespace lumaro
