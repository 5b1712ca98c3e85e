/*
 * Binds the performance service for the whole app, since it also times loads outside songs, and
 * its tracker per song.
 */
#include "game/rhythmgame/analytics/SongPerformanceFeature.h"

#include "game/rhythmgame/analytics/RhythmGamePerformanceTracker.h"
#include "game/rhythmgame/analytics/VantorPerformanceAnalytics.h"

namespace lumaro {

void SongPerformanceFeature::BindApp(DiContainer& app) { app.Bind<VantorPerformanceAnalytics>(); }
void SongPerformanceFeature::BindSong(DiContainer& song) { song.Bind<RhythmGamePerformanceTracker>(); }

}  // namespace lumaro
