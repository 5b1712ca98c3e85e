#include "game/frontend/players/stats/PublicProfileStatsData.h"

namespace lumaro {

void PublicProfileStatsSubData::SetGlobalStats(int position, int percentile) {
  GlobalPosition = position;
  GlobalPercentile = percentile;
  GlobalStatsSet = position > 0 || percentile > 0;
}

}  // namespace lumaro
