#pragma once
#include "engine/render/MeshBuilder.h"
#include "game/rhythmgame/track/TrackSpline.h"

namespace lumaro {

// Half of the width of the rails between the lanes, as a share of a lane.
inline constexpr float kRailWidth = 0.016f, kDeluxeRailWidth = 0.038f;

// Adds the lanes of a track, side by side, along `points`. Each vertex has these coordinates:
//   x, y   its place on the whole track: from left to right, and 1 at the far end
//   z      the rail: 1 at the edges of the track, 0.5 between two lanes, 0 beside them
//   w      1 in every second lane
void AddLanes(MeshBuilder& to, std::span<const TrackSpline::TrackSplinePoint> points, int lanes, float trackWidth,
              float railWidth);

}  // namespace lumaro
