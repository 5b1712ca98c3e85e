#include "game/frontend/boxes/FeaturedSongOpener.h"

#include "core/tasks/Completes.h"
#include "game/frontend/boxes/GachaBoxOpener.h"

namespace lumaro {

Task<> FeaturedSongOpener::ShowOpenFor(std::vector<Ptr<config::BeatmapTemplate>> beatmaps, bool, bool gotoMainMenu) {
  Completion<> closed;
  using Switch = SwitchToPlaySongOptionsType;
  gachaBoxOpener->ShowOpenFor(
      {.Beatmaps = beatmaps,
       .SwitchToPlaySongOptions = gotoMainMenu ? Switch::SwitchToPlaySongScreen : Switch::DontSwitchToPlayScreen,
       .OnRecordBoxTransitionOutComplete = Completes(closed)});
  co_await closed;
}

}  // namespace lumaro
