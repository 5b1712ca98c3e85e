#pragma once
#include <map>

#include "logic/campaign/BeatmapRatingEvaluators.h"
#include "logic/random/VexorRandom.h"
#include "model/vantor.model.h"

namespace lumaro::logic {

class BeatmapFilterSystem;
class CampaignSongsSystem;
class DeluxeBeatmaps;
class GachaBoxSystem;
class UserBeatmaps;
class UserLikedBeatmaps;
class UserPurchasingV2;
class UserRandoms;

// What a draw may choose from, and the chance that it uses up.
struct CampaignGachaBoxSetupProfileInfo {
  std::vector<BeatmapTemplate*> campaignBeatmaps, currentlyAllocatedBeatmaps;  // still to win, promised elsewhere
  std::vector<config::GachaBoxTemplate*> previouslyAllocatedGachaBoxes;
  VexorRandom gachaRandom{0};
};

struct ReEvaluateOptions {
  IBeatmapRatingEvaluator* evaluator = nullptr;
  bool reEvaluateIfEmptyBeatmapList = false;
  bool forceReEvaluate = false;
};

// Chooses songs by a rule that designers wrote: so many, of these groups, for this player. All chance comes from a seed
// that is kept with the choice, so it can be repeated when one of its songs has been won elsewhere meanwhile.
class BeatmapPickerSystem final : public Object {
 public:
  using Beatmaps = std::vector<BeatmapTemplate*>;
  using Picker = config::BeatmapPickerTemplate;
  using Group = config::BeatmapPickerSelectionGroupTemplate;
  using Selection = model::BeatmapSelectionTO;

  // with the profile's next seed
  Ptr<Selection> Evaluate(const Picker* picker, IBeatmapRatingEvaluator* evaluator = nullptr);
  Ptr<Selection> Evaluate(const Picker* picker, VexorRandom random, IBeatmapRatingEvaluator* evaluator = nullptr);
  Ptr<Selection> Evaluate(const Picker* picker, IBeatmapRatingEvaluator* evaluator,
                          CampaignGachaBoxSetupProfileInfo& profileInfo);

  // Draws again, from the selection's own seed, when one of its songs can no longer be won or the options say so.
  void ReEvaluate(Selection& selection, const Picker& picker, ReEvaluateOptions options = {}) {
    ReEvaluateWithFixedPullCount(selection, picker.PullCount, options);
  }
  void ReEvaluateWithFixedPullCount(Selection& selection, int pullCount, ReEvaluateOptions options);

  Beatmaps SelectBeatmaps(int pullCount, const Beatmaps& beatmapPool, VexorRandom& random,
                          IBeatmapRatingEvaluator* evaluator);
  Beatmaps CalculateFullBeatmapPool(const Group& group, const Beatmaps& beatmaps, const Beatmaps& allocatedBeatmaps);
  bool IsOwnedOrDisabledOrPendingIAP(BeatmapTemplate* beatmap);

 private:
  static Beatmaps FirstCuratedSongs(const Group& group, const Beatmaps& allocatedBeatmaps);
  Beatmaps EvaluateGroup(const Group& group, const Beatmaps& beatmaps, const Beatmaps& allocatedBeatmaps,
                         VexorRandom& random, IBeatmapRatingEvaluator* evaluator);

  Inject<BeatmapFilterSystem> filters;
  Inject<CampaignSongsSystem> campaignSongs;
  Inject<DeluxeBeatmaps> deluxeBeatmaps;
  Inject<GachaBoxSystem> gachaBoxes;
  Inject<GameConfig> gameConfig;
  Inject<UserBeatmaps> userBeatmaps;
  Inject<UserLikedBeatmaps> likedBeatmaps;
  Inject<UserPurchasingV2> purchases;
  Inject<UserRandoms> randoms;
};

}  // namespace lumaro::logic
