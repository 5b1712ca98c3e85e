#pragma once
#include "data/Ptr.h"
#include "model/config.fwd.h"

namespace lumaro {

class GachaBoxOpener;

// Announces songs that came without a box, one after the other. Whoever calls marks their steps seen.
// The button that goes on can be touched whoever holds the lock, so `forceUnlockInteractions` changes nothing.
class FeaturedSongOpener final : public Object {
 public:
  Task<> ShowOpenFor(std::vector<Ptr<config::BeatmapTemplate>> beatmaps, bool forceUnlockInteractions,
                     bool gotoMainMenu);

 private:
  Inject<GachaBoxOpener> gachaBoxOpener;
};

}  // namespace lumaro
