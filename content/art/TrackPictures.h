#pragma once
#include "art/Papers.h"
#include "engine/EngineClasses.h"

namespace lumaro {

// Flat things that lie on the track, for sprites. White ones take the colour that they are given. Each is one texture
// and one sprite over all of it, both of that name:
//   PerfectIndent, PerfectBar   a slot for each lane: their ground, their rims    PerfectLine   the line to aim at
//   BeatLine   LaneLight   MissCross   Star   TileShadow   EqualiserBar   BottomGlow   PerfectGlow   SoftDisc   Area
//   LaneMiss   a lane whose note was let pass    Disc, Ring, Petals, RoundBar   around the circle of the score
//   HitSlot, HitGlow, HitRing, PaperFlake   what a hit leaves behind
std::vector<Ref<Sprite>> MakeTrackSprites();

// Of other materials: NoteLight, by the direction in which a place faces; NoteHaze, light around a body;
// TrackShadow, from a track's edge outwards and up its nearer half.
std::vector<Ref<Texture2D>> MakeNoteTextures();

// Painted in the song's colours: TrackLanes, all lanes side by side; FireRamp, from the tips of flames to their embers.
std::vector<Ref<Texture2D>> MakePaperTextures();
void PaintTrackLanes(Texture2D& lanes, const Papers& papers);
void PaintEqualiserBar(Texture2D& bar, const Papers& papers);
void PaintFireRamp(Texture2D& ramp, const Papers& papers);

}  // namespace lumaro
