#pragma once
#include "data/Ptr.h"
#include "model/vantor.model.h"
#include "model/vantor.model/songs.fwd.h"

namespace lumaro {

// The state of the shuffle for one session: the previous songs, the current one and the next ones.
class ShufflePlayModel final : public Object {
 public:
  using Song = Ptr<vantor::model::BeatmapTO>;
  using Songs = std::vector<Song>;  // the nearest song first

  Song CurrentBeatmap;
  Songs PreviousBeatmaps;
  Songs UpcomingBeatmaps;      // the next songs
  Songs RecentlySeenBeatmaps;  // not chosen again for some time
  // Changes by the player since the last song was started.
  int AnalyticsShuffleForwardCount = 0, AnalyticsShuffleBackwardCount = 0;

  Song PreviousBeatmap() const { return PreviousBeatmaps.empty() ? nullptr : PreviousBeatmaps.front(); }
  Song SecondPreviousBeatmap() const { return PreviousBeatmaps.size() < 2 ? nullptr : PreviousBeatmaps[1]; }
  Song SecondUpcomingBeatmap() const { return UpcomingBeatmaps.size() < 2 ? nullptr : UpcomingBeatmaps[1]; }
  Song UpcomingBeatmap() const { return UpcomingBeatmaps.empty() ? nullptr : UpcomingBeatmaps.front(); }
};

}  // namespace lumaro
