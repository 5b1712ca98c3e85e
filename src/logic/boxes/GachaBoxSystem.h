#pragma once
#include "logic/boxes/GachaBoxTemplateLogicExtensions.h"
#include "logic/campaign/BeatmapPickerSystem.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

class CampaignGachaBoxesSystem;
class CardGachaBoxSystem;
class IRewardSystem;
class UserCampaignGachaBoxSlots;
class UserGachaBoxes;

// Makes boxes: chooses which kind comes next, and fills it with songs or cards. A box that cannot be made is no error;
// whoever asked gets none.
class GachaBoxSystem final : public Object {
 public:
  using Box = config::GachaBoxTemplate;
  using BoxTO = model::GachaBoxTO;
  using Slot = config::CampaignGachaBoxSlotTemplate;
  using ProfileInfo = CampaignGachaBoxSetupProfileInfo;

  // The campaign's next box. It stays the same until another rule takes a seed.
  Ptr<BoxTO> CalculateNextCampaignGachaBox();
  void Cmd_RefreshNextGachaBox();

  Ptr<BoxTO> GenerateGachaBox(Box& box);                                             // with the profile's next seed
  Ptr<BoxTO> GenerateGachaBox(Box& box, bool forceValid, ProfileInfo& profileInfo);  // not forced: only when it is due
  void EvaluateGachaBoxBeatmaps(BoxTO& gachaBox);                                    // with the profile's next seed
  void EvaluateGachaBoxBeatmaps(BoxTO& gachaBox, const VexorRandom& random);
  ProfileInfo GenerateCampaignGachaBoxSetupProfileInfo(const VexorRandom& gachaRandom);

  // Songs of the campaign that the player lacks; then without those that boxes hold already.
  int GetNumCampaignSongsLeft();
  int GetNumCampaignSongsLeftMinusAllocated(const Slot* slotToIgnore = nullptr);
  bool HaveEnoughSongsLeftInCampaign();

  // Would it give anything? Asked before a box is opened, bought or shown; no seed is used up.
  // from a slot, where its songs were kept valid
  bool HasSongToGiveFrom(const BoxTO& gachaBox, const Slot* slotUsed);
  bool HasSongToGiveFromGachaBoxTO(const BoxTO& gachaBox, const Slot* slotToIgnore = nullptr);
  bool HasSongToGiveFromGachaBox(const Box& gachaBox);
  bool IsGachaBoxRewardValid(const config::GachaBoxRewardTemplate& reward);

  // In place of a box of songs when none are left.
  config::BaseRewardTemplate* TryFindSongReplacementReward();
  config::BaseRewardTemplate* TryCreateReplacementRewardTemplate(const config::GachaBoxRewardTemplate& reward);
  bool CanGiveReplacementReward(const config::GachaBoxRewardTemplate& reward) {
    return TryCreateReplacementRewardTemplate(reward) != nullptr;
  }

  std::vector<BeatmapTemplate*> CalculateFullBeatmapPool(const BoxTO& box);  // all that could have been in it

 private:
  void EvaluateGachaBoxBeatmaps(BoxTO& gachaBox, ProfileInfo& profileInfo);
  Ref<IBeatmapRatingEvaluator> CreateEvaluatorForGachaBox(const Box& box);
  bool IsDue(const Box& box, const ProfileInfo& profileInfo);
  bool HasPool(const Box& box);
  std::vector<BeatmapTemplate*> SongsNotInBoxes();

  Inject<BeatmapPickerSystem> picker;
  Inject<CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<CardGachaBoxSystem> cardBoxes;
  Inject<DeluxeBeatmaps> deluxeBeatmaps;
  Inject<DiContainer> container;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<Requirements> requirements;
  Inject<UserBeatmaps> userBeatmaps;
  Inject<UserCampaignGachaBoxSlots> slots;
  Inject<UserGachaBoxes> history;
  Inject<UserPurchasingV2> purchases;
  Inject<UserRandoms> randoms;
};

}  // namespace lumaro::logic
