#pragma once
#include "art/Papers.h"
#include "engine/EngineClasses.h"

namespace lumaro {

// Creates the flat pictures on the track. White ones can be tinted. Each name is that of a texture and of a sprite that
// shows the whole texture:
//   PerfectIndent, PerfectBar   the ground and the rim of each lane's slot
//   PerfectLine   the line where notes are hit
//   LaneMiss   a lane whose note was missed
//   Disc, Ring, Petals, RoundBar   parts around the score circle
//   HitSlot, HitGlow, HitRing, PaperFlake   effects of a hit
//   BeatLine, LaneLight, MissCross, Star, TileShadow, EqualiserBar, BottomGlow, PerfectGlow, SoftDisc, Area
std::vector<Ref<Sprite>> MakeTrackSprites();

// Creates textures for other materials: NoteLight, the light on a surface by its direction; NoteHaze, the light around
// a body; TrackShadow, the shadow from a track's edge outwards, and up its nearer half.
std::vector<Ref<Texture2D>> MakeNoteTextures();

// Creates FireRamp: the song's colours, from the tips of flames to their embers.
Ref<Texture2D> MakeFireRamp();
void PaintFireRamp(Texture2D& ramp, const Papers& papers);

}  // namespace lumaro
