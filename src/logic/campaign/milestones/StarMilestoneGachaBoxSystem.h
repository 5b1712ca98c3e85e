#pragma once
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/venues/UserStarMilestones.h"

namespace lumaro::logic {

class LikedBeatmapsSystem;
class UnlockSongProcess;
class UserCurrencies;

// The unopened boxes of the star road, at most one for each milestone.
class UserStarMilestoneGachaBoxes final : public Object {
 public:
  using Entry = model::StarMilestoneGachaBoxTO;

  void OnInjected() override { data = EnsureRecord(profileTO->starMilestoneGachaBoxesData, profileTO->Root()); }

  const List<Entry>& GetBoxData() const { return data->gachaBoxes; }
  Entry* FindDataFromMilestone(const StarMilestoneTemplate* milestone) const;
  model::GachaBoxTO* GetGachaBoxFromMilestone(const StarMilestoneTemplate* milestone) const;
  // Replaces an earlier box of the milestone.
  void Cmd_StoreGachaBox(const StarMilestoneTemplate& milestone, Ptr<model::GachaBoxTO> box);
  void Cmd_GachaBoxClaimed(const StarMilestoneTemplate& milestone);
  void Cmd_ForgetGachaBoxesAboveMyStar(int stars);
  void Cmd_OnSessionStarted();  // also removes the boxes of milestones that no longer exist

 private:
  Inject<MyProfileTO> profileTO;
  Inject<UserCurrencies> currencies;
  Ptr<model::StarMilestoneGachaBoxesTO> data;
};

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
  std::vector<BeatmapTemplate*> GetStarRoadBeatmaps() const;  // the songs in all these boxes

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
