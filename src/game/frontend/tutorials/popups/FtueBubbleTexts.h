#pragma once
#include "data/Ptr.h"
#include "model/config/songs.fwd.h"

namespace lumaro {

namespace logic {
class UserCampaignSongsProfile;
class UserCurrencies;
class UserSeasons;
}  // namespace logic
class SwayLangTranslator;

// Fills in the placeholders that all tutorial texts can contain: [seasonName], [seasonRemaining],
// [musicPreferenceChangeCurrency], [lastPreviewedTrackSkinGenre] and [lastPreviewedTrackSkinGenreColour].
class FtueBubbleTexts final : public Object {
 public:
  void TryBindGenericTextReplacements(SwayLangTranslator& translator);
  Ptr<config::SongGenreTemplate> LastViewedTrackSkinGenre;  // set by screens that show track skins

 private:
  Inject<logic::UserSeasons> seasons;
  Inject<logic::UserCurrencies> currencies;
  Inject<logic::UserCampaignSongsProfile> campaignSongsProfile;
};

}  // namespace lumaro
