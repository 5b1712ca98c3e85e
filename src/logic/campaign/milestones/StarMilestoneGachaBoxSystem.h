#pragma once
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/venues/UserStarMilestoneGachaBoxes.h"

namespace lumaro::logic {

class LikedBeatmapsSystem;
class UnlockSongProcess;

// Creates the box of a milestone when the player reaches it, so that the player can see its content before claiming it.
class StarMilestoneGachaBoxSystem final : public Object {
 public:
  bool HasGachaBoxReward(const StarMilestoneTemplate* milestone) const {
    return boxes->FindDataFromMilestone(milestone) != nullptr;
  }
  bool GachaBoxCanBeClaimed(const StarMilestoneTemplate* milestone) {
    return GachaBoxValid(boxes->GetGachaBoxFromMilestone(milestone));
  }
  bool GachaBoxValid(const model::GachaBoxTO* box);
  // Whether the player must like more songs before the milestone's box can be opened.
  bool NeedsMoreWishes(const StarMilestoneTemplate& milestone) const;
  // Returns what the player gets because they have won all songs. Null if the milestone's box can be opened, now or
  // later.
  Ptr<config::BaseRewardTemplate> FindReplacement(const StarMilestoneTemplate& milestone);

  void Cmd_ReachedStarMilestone(const StarMilestoneTemplate& milestone);
  // Returns false if it had a box already.
  bool Cmd_EnsureRewardsGeneratedForMilestone(const StarMilestoneTemplate& milestone);
  void Cmd_CheckExistingBoxesAreValid();  // because the songs may have been won elsewhere
  void Cmd_GachaBoxClaimed(const StarMilestoneTemplate& milestone, Transaction& transaction,
                           TransactionStep* parentStep, model::RewardSource source);

 private:
  CampaignGachaBoxSetupProfileInfo GenerateProfileInfo();
  void Open(Ptr<model::GachaBoxTO> box, const StarMilestoneTemplate& milestone, Transaction& transaction);

  Inject<BeatmapPickerSystem> picker;
  Inject<CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<CardGachaBoxSystem> cardBoxes;
  Inject<GachaBoxSystem> gachaBoxes;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<LikedBeatmapsSystem> likedBeatmaps;
  Inject<UnlockSongProcess> unlockSong;
  Inject<UserBeatmaps> userBeatmaps;
  Inject<UserPurchasingV2> purchases;
  Inject<UserRandoms> randoms;
  Inject<UserStarMilestoneGachaBoxes> boxes;
};

}  // namespace lumaro::logic
