/*
 * Registers the reporter of lost streaks, fails and stages in a song's container.
 */
#include "game/rhythmgame/analytics/SongAnalyticsFeature.h"

#include "game/rhythmgame/analytics/VantorRhythmGameAnalytics.h"

namespace lumaro {

void SongAnalyticsFeature::BindSong(DiContainer& song) { song.Bind<VantorRhythmGameAnalytics>(); }

}  // namespace lumaro
