#pragma once
#include "data/Ptr.h"
#include "model/config.fwd.h"

namespace lumaro {

class MainMenuController;
class ScreenManager;

// Announces songs that came without a box, one after the other. Whoever calls marks their steps seen.
// With `forceUnlockInteractions` the dialog takes input although the caller holds an input lock.
class FeaturedSongOpener final : public Object {
 public:
  Task<> ShowOpenFor(std::vector<Ptr<config::BeatmapTemplate>> beatmaps, bool forceUnlockInteractions,
                     bool gotoMainMenu);

 private:
  Inject<MainMenuController> mainMenuController;
  Inject<ScreenManager> screenManager;
};

}  // namespace lumaro
