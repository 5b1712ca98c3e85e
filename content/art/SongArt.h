#pragma once
#include "art/LightBox.h"
#include "engine/EngineClasses.h"

namespace lumaro {

// Adds the art of songs to Resources: meshes of notes, sprites on the track, and materials. README.md lists which of
// them belongs to which field of a template.
void ProvideSongArt();

// Paints the track in the colours of the next song.
void ShowPapers(const Papers& papers);
// Colours the lanes: `front` is the song's nearest sheet, and `inside` a lighter one for the middle lane.
void ShowLanes(Color front, Color inside);

// Returns the light box behind a song: the cover's roof around the score circle, and its landscape on both sides of the
// track. `circleHeight` is the height of the circle's middle, as a share of the screen, and `aspect` the screen's width
// as a share of its height.
LightBox BoxOfSong(const LightBox& cover, float circleHeight, float aspect);
// Draws a box at once. Half of the screen's size is enough. Without a display, the texture stays empty.
Ref<RenderTexture> DrawBox(const LightBox& box, int width, int height);
// The figure of a box, to be drawn in front of a picture of the box without it, so that it can move. Rectangles are in
// pixels of that picture, from the bottom left.
struct LooseFigure {
  core::Rect place;        // where it stands
  core::Rect room;         // where it may move
  Ref<Material> material;  // its uv 0 refers to the figure, its uv 1 to the room
};
LooseFigure DrawLooseFigure(const LightBox& box, int width, int height);
// Draws its sheets without colours, for the shader "Lumaro/Lit Sheets".
Ref<RenderTexture> DrawSheets(const LightBox& box, int width, int height);
// Draws a figure alone: white with a transparent ground.
Ref<Texture2D> DrawFigure(LightBox::Figure figure, int height);

}  // namespace lumaro
