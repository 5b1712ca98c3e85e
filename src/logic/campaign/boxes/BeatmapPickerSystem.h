#pragma once
#include <map>

#include "logic/campaign/boxes/BeatmapRatingEvaluators.h"
#include "logic/random/VexorRandom.h"
#include "model/vantor.model.h"
#include "model/vantor.model/boxes.fwd.h"

namespace lumaro::logic {

class BeatmapFilterSystem;
class CampaignSongsSystem;
class DeluxeBeatmaps;
class GachaBoxSystem;
class UserBeatmaps;
class UserLikedBeatmaps;
class UserPurchasingV2;
class UserRandoms;

// The songs that a draw can choose from, and the seed that it uses.
struct CampaignGachaBoxSetupProfileInfo {
  // The songs to win, and those that are reserved elsewhere.
  std::vector<BeatmapTemplate*> campaignBeatmaps, currentlyAllocatedBeatmaps;
  std::vector<config::GachaBoxTemplate*> previouslyAllocatedGachaBoxes;
  VexorRandom gachaRandom{0};
};

struct ReEvaluateOptions {
  IBeatmapRatingEvaluator* evaluator = nullptr;
  bool reEvaluateIfEmptyBeatmapList = false;
  bool forceReEvaluate = false;
};

// Chooses songs by a rule from the content: how many, from which groups, for this player. The seed is stored with the
// selection. So the draw can be repeated if one of its songs has been won elsewhere.
class BeatmapPickerSystem final : public Object {
 public:
  using Beatmaps = std::vector<BeatmapTemplate*>;
  using Picker = config::BeatmapPickerTemplate;
  using Group = config::BeatmapPickerSelectionGroupTemplate;
  using Selection = model::BeatmapSelectionTO;

  // Uses the profile's next seed.
  Ptr<Selection> Evaluate(const Picker* picker, IBeatmapRatingEvaluator* evaluator = nullptr);
  Ptr<Selection> Evaluate(const Picker* picker, VexorRandom random, IBeatmapRatingEvaluator* evaluator = nullptr);
  Ptr<Selection> Evaluate(const Picker* picker, IBeatmapRatingEvaluator* evaluator,
                          CampaignGachaBoxSetupProfileInfo& profileInfo);

  // Draws again with the selection's own seed, if one of its songs can no longer be won or the options require it.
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
