#pragma once
#include "game/ui/screens/BasicRefreshAddon.h"
#include "logic/Systems.h"

namespace lumaro {

class EventHeaderElement;
class Face;
class RhythmGameTotaliserEventTilesSystem;

// Shows the event points that the player loses by ending the song early.
class TotaliserEvent_ContinueScreenAddon final : public BasicRefreshAddon {
 public:
  void Refresh() override;
  void HideElement();  // until the next Refresh()

 private:
  Inject<RhythmGameTotaliserEventTilesSystem> totaliserEventTilesSystem{optional};
  Inject<logic::GameSetup> gameSetup;
  Ref<Face> points;
  Ref<EventHeaderElement> eventIcon;

 public:
  using Self = TotaliserEvent_ContinueScreenAddon;
  using Authored = Fields<BasicRefreshAddon, &Self::points, &Self::eventIcon>;
};

// Shows some objects for songs of a totaliser event, others for songs of a contest, and others for all songs that are
// not of a totaliser event.
class SubtitleShower_ContinueScreenAddon final : public BasicRefreshAddon {
 public:
  void Refresh() override;

 private:
  Inject<logic::GameSetup> gameSetup;
  std::vector<Ref<SceneObject>> showIfTotaliserEventActive, showIfTotaliserEventNotActive, showIfContestActive;

 public:
  using Self = SubtitleShower_ContinueScreenAddon;
  using Authored = Fields<BasicRefreshAddon, &Self::showIfTotaliserEventActive, &Self::showIfTotaliserEventNotActive,
                          &Self::showIfContestActive>;
};

}  // namespace lumaro
