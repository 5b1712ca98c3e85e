#pragma once
#include "game/frontend/rewardinfo/elements/RewardCard.h"
#include "logic/Systems.h"
#include "logic/campaign/milestones/StarMilestonesSystem.h"

namespace lumaro::logic {
class GachaBoxSystem;
class StarMilestoneGachaBoxSystem;
class Transaction;
class UserStarMilestoneGachaBoxes;
}  // namespace lumaro::logic

namespace lumaro {

class CampaignGachaBoxOpener;
class GenericRewardProcess;
class PlaySongScreenController;
class PostTransitionPopups;
class ProfileScreenController;
class ScreenManager;
struct CampaignGachaBoxOpenerEvent;

struct StarMilestoneClaimedEvent {
  Ptr<config::StarMilestoneTemplate> Milestone;
};

// Opens and closes the star road (the Journey tab of the profile screen), and claims its milestones. The road opens by
// itself when the player returns to the home screen with a new venue.
class StarMilestonesScreenController final : public Object {
 public:
  using Group = logic::StarMilestoneGroup;
  using Milestone = Ptr<config::StarMilestoneTemplate>;

  void Show(const Group* optionalMilestoneToFocusOn = nullptr, Callback<> onClose = {});

  void Hide() { HideCommon(/*playHomescreenSong=*/true, /*callOnClose=*/true); }
  void HideAndKeepCurrentSong() { HideCommon(/*playHomescreenSong=*/false, /*callOnClose=*/false); }
  void HideCommon(bool playHomescreenSong, bool callOnClose);

  // Claims `specificMilestone`, or all milestones of the group if it is null. Returns false if there is nothing to
  // claim. Currencies fly from `source`. The road closes for boxes, and with `hideScreen` also for other rewards.
  bool HandleMilestoneSelected(const Group& milestoneGroup, const Milestone& specificMilestone,
                               const Ref<RectTransform>& source, bool hideScreen);
  void HandleMilestoneInfoSelected(const Group& milestoneGroup);

  // Ends when the reward has been presented. For a wishlist box, the player may first have to put more songs on the
  // wishlist.
  Task<> ClaimMilestoneCoroutine(Milestone milestone, Ref<RectTransform> source, bool hideScreen);
  // Presents nothing; returns null if the milestone cannot be claimed.
  Ref<logic::Transaction> Claim(config::StarMilestoneTemplate& milestone);

  // Returns false if the box has nothing left to give.
  bool IsContentAvailable(const config::StarMilestoneTemplate& milestone) const;
  RewardCard::State CardStateOf(const config::StarMilestoneTemplate& milestone,
                                logic::UserStarMilestones::MilestoneState status) const;
  bool HasAnyRewardToClaim(int upToStars) const;

  // Boxes that the player has reached, and whose venue has been presented.
  bool HasJourneyBoxesToClaim() const { return !JourneyBoxesToClaim().empty(); }
  Task<> AutoClaimValidJourneyBoxes();
  bool TestCanShowMilestoneReward(const config::StarMilestoneTemplate& milestone) const;

  bool DisableVenueUnlockUI = false;  // true: the road does not open by itself

  void OnInjected() override;

 private:
  Task<> ShowCoroutine(Callback<> onClose);
  bool TryShowVenueUnlock(Callback<> next);
  void OnBoxesOpened(const CampaignGachaBoxOpenerEvent& event);
  bool CanOpenBoxOrTellWhy(const config::StarMilestoneTemplate& milestone);
  Task<> ClaimAll(std::vector<Milestone> milestones, Ref<RectTransform> source, bool hideScreen);
  Task<> ClaimMilestoneAndShowRewards(Milestone milestone, Ref<RectTransform> source, bool hideScreen);
  Task<> ShowWishlistSequence(Ptr<vantor::model::GachaBoxTO> box);
  std::vector<Milestone> JourneyBoxesToClaim() const;

  Inject<CampaignGachaBoxOpener> campaignGachaBoxOpener;
  Inject<EventBus> eventBus;
  Inject<GenericRewardProcess> rewardProcess;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<PostTransitionPopups> popups;
  Inject<ProfileScreenController> profileScreenController;
  Inject<ScreenManager> screenManager;
  Inject<PlaySongScreenController> playSongScreenController;
  Inject<Signal<CampaignGachaBoxOpenerEvent>> boxesOpened;
  Inject<Signal<StarMilestoneClaimedEvent>> milestoneClaimed;
  Inject<logic::GachaBoxSystem> gachaBoxSystem;
  Inject<logic::LikedBeatmapsSystem> likedBeatmaps;
  Inject<logic::StarMilestoneGachaBoxSystem> milestoneBoxSystem;
  Inject<logic::StarMilestonesSystem> starMilestonesSystem;
  Inject<logic::UserStarMilestoneGachaBoxes> milestoneBoxes;
  Inject<logic::UserStarMilestones> userStarMilestones;
  Inject<logic::UserTransactions> transactions;
  Inject<logic::VexorLegacyClient> vexorClient;

  const Group* milestoneToFocusOn = nullptr;  // kept until the road has loaded
};

}  // namespace lumaro
