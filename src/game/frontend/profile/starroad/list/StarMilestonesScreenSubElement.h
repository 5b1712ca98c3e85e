#pragma once
#include "engine/scene/Authored.h"
#include "game/ui/UIElement.h"
#include "logic/campaign/milestones/StarMilestonesSystem.h"

namespace lumaro::logic {
class StarMilestoneGachaBoxSystem;
class UserStarMilestoneGachaBoxes;
}  // namespace lumaro::logic

namespace lumaro {

class PlaySongScreenController;
class RewardCard;
class ScreenManager;
class StarMilestonesScreenController;
struct StarMilestoneClaimedEvent;

// A reward next to the road. A tap claims it, or explains why a box cannot be opened.
class StarMilestonesScreenSubElement final : public UIElement {
 public:
  void Setup(const logic::StarMilestoneGroup& group, config::StarMilestoneTemplate* shown);  // null hides the element
  void OnInjected() override;

 private:
  void OnSetup();
  Ptr<config::BaseRewardTemplate> FindReachedBox() const;
  void HandleMilestoneClaimed(const StarMilestoneClaimedEvent& event);
  void HandleSelectButtonPressed();
  void ExplainUnclaimableBox();

  Inject<PlaySongScreenController> playSongScreenController;
  Inject<ScreenManager> screenManager;
  Inject<StarMilestonesScreenController> controller;
  Inject<Signal<StarMilestoneClaimedEvent>> milestoneClaimed;
  Inject<logic::StarMilestoneGachaBoxSystem> milestoneBoxSystem;
  Inject<logic::UserStarMilestoneGachaBoxes> milestoneBoxes;
  Inject<logic::UserStarMilestones> userStarMilestones;

  Ref<RewardCard> card;

  const logic::StarMilestoneGroup* milestoneGroup = nullptr;
  Ptr<config::StarMilestoneTemplate> milestone;

 public:
  using Self = StarMilestonesScreenSubElement;
  using Authored = Fields<UIElement, &Self::card>;
};

}  // namespace lumaro
