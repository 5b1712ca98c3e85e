#pragma once
#include "data/Ptr.h"
#include "model/config/beatmaps.fwd.h"

namespace lumaro {

class MainMenuController;
class ScreenManager;

// Presents songs that did not come from a box, one after the other. The caller marks their transaction steps as seen.
// With `forceUnlockInteractions`, the dialog accepts input even while the caller holds an interaction lock.
class FeaturedSongOpener final : public Object {
 public:
  Task<> ShowOpenFor(std::vector<Ptr<config::BeatmapTemplate>> beatmaps, bool forceUnlockInteractions,
                     bool gotoMainMenu);

 private:
  Inject<MainMenuController> mainMenuController;
  Inject<ScreenManager> screenManager;
};

}  // namespace lumaro
