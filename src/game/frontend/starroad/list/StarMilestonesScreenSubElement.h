#pragma once
#include "game/frontend/starroad/StarMilestonesScreenController.h"
#include "game/ui/UIElement.h"

namespace lumaro::logic {
class StarMilestoneGachaBoxSystem;
}  // namespace lumaro::logic

namespace lumaro {

class PlaySongScreenController;
class RewardCard;

// Money or a box beside the road. A tap claims it.
class StarMilestonesScreenSubElement final : public UIElement {
 public:
  void Setup(config::StarMilestoneTemplate* shown);  // none: it hides
  void OnInjected() override;

 private:
  bool TestContentIsAvailable() const;
  void HandleSelectButtonPressed();

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<PlaySongScreenController> playSongScreenController;
  Inject<StarMilestonesScreenController> controller;
  Inject<Signal<StarMilestoneClaimedEvent>> milestoneClaimed;
  Inject<logic::StarMilestoneGachaBoxSystem> boxes;
  Inject<logic::UserStarMilestones> userStarMilestones;
  Ref<RewardCard> card;
  Ptr<config::StarMilestoneTemplate> milestone;

 public:
  using Authored = Fields<UIElement, &StarMilestonesScreenSubElement::card>;
};

}  // namespace lumaro
