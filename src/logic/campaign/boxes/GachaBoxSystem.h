#pragma once
#include "logic/campaign/boxes/BeatmapPickerSystem.h"
#include "logic/campaign/boxes/GachaBoxTemplateLogicExtensions.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/boxes.fwd.h"
#include "model/config/rewards.fwd.h"

namespace lumaro::logic {

class CampaignGachaBoxesSystem;
class CardGachaBoxSystem;
class IRewardSystem;
class LikedBeatmapsSystem;
class UserCampaignGachaBoxSlots;
class UserGachaBoxes;

// Selects the kind of the next box, and fills boxes with songs or cards. If a box cannot be created, the result is
// null, which is no error.
class GachaBoxSystem final : public Object {
 public:
  using Box = config::GachaBoxTemplate;
  using BoxTO = model::GachaBoxTO;
  using ProfileInfo = CampaignGachaBoxSetupProfileInfo;

  // Returns the campaign's next box. The result stays the same until a rule takes another seed.
  Ptr<BoxTO> CalculateNextCampaignGachaBox();
  void Cmd_RefreshNextGachaBox();

  Ptr<BoxTO> GenerateGachaBox(Box& box);  // with the profile's next seed
  // With forceValid false, only if this kind is due.
  Ptr<BoxTO> GenerateGachaBox(Box& box, bool forceValid, ProfileInfo& profileInfo);
  void EvaluateGachaBoxBeatmaps(BoxTO& gachaBox);  // with the profile's next seed
  void EvaluateGachaBoxBeatmaps(BoxTO& gachaBox, const VexorRandom& random);
  ProfileInfo GenerateCampaignGachaBoxSetupProfileInfo(const VexorRandom& gachaRandom);

  // The campaign songs that the player does not own. The second function also leaves out the songs that are in boxes.
  int GetNumCampaignSongsLeft();
  int GetNumCampaignSongsLeftMinusAllocated();
  bool HaveEnoughSongsLeftInCampaign();

  // True if opening the box would give something. Call it before a box is opened, bought or shown. It uses no seed.
  bool HasSongToGiveFrom(const BoxTO& gachaBox);
  // True if all songs that the box could give were won elsewhere. Neither a later venue nor a cancelled purchase brings
  // one back.
  bool IsEmptyForGood(const BoxTO& gachaBox);
  bool HasSongToGiveFromGachaBoxTO(const BoxTO& gachaBox);
  bool HasSongToGiveFromGachaBox(const Box& gachaBox);
  bool IsGachaBoxRewardValid(const config::GachaBoxRewardTemplate& reward);

  Ptr<config::BaseRewardTemplate> TryCreateReplacementRewardTemplate(const config::GachaBoxRewardTemplate& reward);

  // All songs that the box could have contained.
  std::vector<BeatmapTemplate*> CalculateFullBeatmapPool(const BoxTO& box);

 private:
  void EvaluateGachaBoxBeatmaps(BoxTO& gachaBox, ProfileInfo& profileInfo);
  Ref<IBeatmapRatingEvaluator> CreateEvaluatorForGachaBox(const Box& box);
  bool IsDue(const Box& box, const ProfileInfo& profileInfo);
  bool HasPool(const Box& box);
  bool AreDeluxeSongsInBoxes();
  std::vector<BeatmapTemplate*> SongsNotInBoxes();

  Inject<BeatmapPickerSystem> picker;
  Inject<CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<CardGachaBoxSystem> cardBoxes;
  Inject<DeluxeBeatmaps> deluxeBeatmaps;
  Inject<DiContainer> container;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<LikedBeatmapsSystem> likedBeatmaps;
  Inject<Requirements> requirements;
  Inject<UserBeatmaps> userBeatmaps;
  Inject<UserCampaignGachaBoxSlots> slots;
  Inject<UserGachaBoxes> history;
  Inject<UserPurchasingV2> purchases;
  Inject<UserRandoms> randoms;
};

}  // namespace lumaro::logic
