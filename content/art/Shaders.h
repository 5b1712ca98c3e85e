#pragma once
#include <string>
#include <vector>

#include "engine/render/ShaderSource.h"

namespace lumaro {

// All shaders of the game, by the names "Lumaro/...". README.md lists what each is for and which values it reads.
void ProvideShaders();

// Those of scenes with lamps, fog and shadows. No song needs them, so they are made known only by who does.
void ProvideSceneShaders();

// Each file has those of its topic.
std::vector<engine::ShaderSource> TrackShaders();    // the track, and notes as far as they are straight
std::vector<engine::ShaderSource> RibbonShaders();   // notes that wind from lane to lane
std::vector<engine::ShaderSource> EffectShaders();   // fire, swirls and everything behind the track
std::vector<engine::ShaderSource> PictureShaders();  // whole pictures, and the boxes that are opened

// What shaders of things on the track begin with: in the vertex stage, Bent() moves a place of the world to where it is
// seen, and Shown() tells how much of it the fade towards the far end has left.
extern const char* const kOnTrack;

}  // namespace lumaro
