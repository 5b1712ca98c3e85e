#pragma once
#include "art/LightBox.h"
#include "engine/EngineClasses.h"

namespace lumaro {

// Everything that a song is drawn with, by name from Resources: meshes of notes, sprites on the track, materials.
// README.md tells which of them belongs into which field of a template.
void ProvideSongArt();

// The papers of the song that is about to be played: repaints the track.
void ShowPapers(const Papers& papers);

// The box around a song: its roof around the circle of the score, without ground or figure. The streak lights it: 1 is
// dark, 4 all of it.
// of the circle's middle, as a share of the screen
LightBox BoxOfSong(const LightBox& cover, int streak, float circleHeight = 0.8f);
// Drawn at once, of any size; half the screen's is enough. Needs a display, and is empty without one.
Ref<RenderTexture> DrawBox(const LightBox& box, int width, int height);

}  // namespace lumaro
