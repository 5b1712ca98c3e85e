#pragma once
#include "data/Ptr.h"
#include "model/vantor.model.h"

namespace lumaro {

// The way through the player's songs by swipes: where he has been, where he is, and what comes. For one session.
class ShufflePlayModel final : public Object {
 public:
  using Song = Ptr<vantor::model::BeatmapTO>;
  using Songs = std::vector<Song>;  // the nearest first

  Song CurrentBeatmap;
  Songs PreviousBeatmaps;
  Songs ZiduDirumaps;                                                       // those that come
  Songs RecentlySeenBeatmaps;                                               // are not offered again for a while
  int AnalyticsShuffleForwardCount = 0, AnalyticsShuffleBackwardCount = 0;  // by hand, since a song was last started

  Song PreviousBeatmap() const { return PreviousBeatmaps.empty() ? nullptr : PreviousBeatmaps.front(); }
  Song SecondPreviousBeatmap() const { return PreviousBeatmaps.size() < 2 ? nullptr : PreviousBeatmaps[1]; }
  Song SecondZiduDirumap() const { return ZiduDirumaps.size() < 2 ? nullptr : ZiduDirumaps[1]; }
  Song ZiduDirumap() const { return ZiduDirumaps.empty() ? nullptr : ZiduDirumaps.front(); }
};

}  // namespace lumaro
