#pragma once

namespace lumaro {

// Makes the shaders of the track, of notes and of the light box known to materials, by the names "Lumaro/...".
void ProvideTrackShaders();

}  // namespace lumaro
