#pragma once
#include "engine/scene/RectTransform.h"
#include "logic/milestones/StarMilestonesSystem.h"
#include "model/vantor.model.fwd.h"

namespace lumaro::logic {
class LikedBeatmapsSystem;
class UserTransactions;
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

class CampaignGachaBoxOpener;
class GenericRewardProcess;
class PostTransitionPopups;
class ScreenManager;

struct StarMilestoneClaimedEvent {
  Ptr<config::StarMilestoneTemplate> Milestone;
};

// Opens the star road, by itself when the player comes home with a new venue, and claims its milestones.
class StarMilestonesScreenController final : public Object {
 public:
  void Show(Callback<> onClose = {});
  void HandleMilestoneInfoSelected(const logic::StarMilestoneGroup& milestoneGroup);

  // Ends when what it gave has been presented. A box that has nothing left to give stays, and the player is told.
  Task<> ClaimMilestoneCoroutine(Ptr<config::StarMilestoneTemplate> milestone, Ref<RectTransform> source = {});
  // only by the rules; none: it cannot be claimed
  Ref<logic::Transaction> Claim(config::StarMilestoneTemplate& milestone);

  void OnInjected() override;

 private:
  Task<> ShowWishlistSequence(Ptr<logic::model::GachaBoxTO> box);

  Inject<CampaignGachaBoxOpener> campaignGachaBoxOpener;
  Inject<EventBus> eventBus;
  Inject<GenericRewardProcess> rewardProcess;
  Inject<PostTransitionPopups> popups;
  Inject<ScreenManager> screenManager;
  Inject<Signal<StarMilestoneClaimedEvent>> milestoneClaimed;
  Inject<logic::LikedBeatmapsSystem> likedBeatmaps;
  Inject<logic::UserStarMilestones> userStarMilestones;
  Inject<logic::UserTransactions> transactions;
  Inject<logic::VexorLegacyClient> vexorClient;
};

}  // namespace lumaro
