#pragma once
#include "data/Ptr.h"
#include "model/config.fwd.h"

namespace lumaro {

namespace logic {
class UserCampaignSongsProfile;
class UserCurrencies;
class UserSeasons;
}  // namespace logic
class SwayLangTranslator;

// The values that the text of any tutorial may name: [seasonName], [seasonRemaining], [musicPreferenceChangeCurrency],
// [lastPreviewedTrackSkinGenre] and [lastPreviewedTrackSkinGenreColour].
class FtueBubbleTexts final : public Object {
 public:
  void TryBindGenericTextReplacements(SwayLangTranslator& translator);
  Ptr<config::SongGenreTemplate> LastViewedTrackSkinGenre;  // set by whoever shows track skins

 private:
  Inject<logic::UserSeasons> seasons;
  Inject<logic::UserCurrencies> currencies;
  Inject<logic::UserCampaignSongsProfile> campaignSongsProfile;
};

}  // namespace lumaro
