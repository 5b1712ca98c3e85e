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
  void HideElement();  // hides it for good, because the player cannot continue the song any more

 private:
  Inject<RhythmGameTotaliserEventTilesSystem> totaliserEventTilesSystem{optional};
  Inject<logic::GameSetup> gameSetup;
  Ref<Face> points;
  Ref<EventHeaderElement> eventIcon;
  bool hideElement = false;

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
