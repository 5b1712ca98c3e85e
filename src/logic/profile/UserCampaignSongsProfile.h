#pragma once
#include "logic/profile/BaseSubProfile.h"
#include "model/config/campaign.h"
#include "model/config/game.h"
#include "model/vantor.model/songs.h"

namespace lumaro::logic {

// The player's taste in music, from the questionnaire. The player can answer it again after the songs' tags have
// changed, or for a special currency.
class UserCampaignSongsProfile final : public BaseSubProfile<model::CampaignSongsProfileTO> {
 public:
  const List<config::SongWeightingScore>& WeightingScores() { return Data().weightingTags; }
  bool HasAnyWeightingScores() { return !WeightingScores().empty(); }
  int TaggingVersion() { return Data().taggingVersion; }
  bool IsOnLatestTaggingVersion() {
    return TaggingVersion() == (gameConfig->CampaignSongsConfig ? gameConfig->CampaignSongsConfig->taggingVersion : 0);
  }
  bool CanChangePreference(int musicPreferenceChangeCurrencyAmount) {
    return musicPreferenceChangeCurrencyAmount > 0 || !IsOnLatestTaggingVersion();
  }
  int GetNumberOfChangesLeftForDisplay(int musicPreferenceChangeCurrencyAmount) {
    return musicPreferenceChangeCurrencyAmount < 1 && !IsOnLatestTaggingVersion()
               ? 1
               : musicPreferenceChangeCurrencyAmount;
  }

 private:
  Inject<GameConfig> gameConfig;
};

}  // namespace lumaro::logic
