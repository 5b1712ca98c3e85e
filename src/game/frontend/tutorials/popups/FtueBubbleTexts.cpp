#include "game/frontend/tutorials/popups/FtueBubbleTexts.h"

#include "game/text/SwayLang.h"
#include "game/ui/widgets/TimeElement.h"
#include "logic/profile/UserCampaignSongsProfile.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/seasons/UserSeasons.h"
#include "model/config/songs.h"
#include "model/vantor.liveopsseasonsconfig.h"

namespace lumaro {

void FtueBubbleTexts::TryBindGenericTextReplacements(SwayLangTranslator& translator) {
  if (Lang::Tran(translator.TranslationId()).find('[') == std::string::npos) return;
  if (const auto* season = seasons->ActiveSeason()) {
    translator.Bind("seasonName", season->nameLoc() ? Lang::Tran(season->nameLoc()) : season->name);
    translator.Bind(
        "seasonRemaining", TimeElement::GenerateTextForTimeSpan(seasons->ActiveSeasonTimeLeft()).ToString());
  }
  const int changesLeft =
      campaignSongsProfile->GetNumberOfChangesLeftForDisplay(currencies->MusicPreferenceChangeCurrencyAmount());
  translator.Bind("musicPreferenceChangeCurrency", changesLeft);
  if (!LastViewedTrackSkinGenre) return;
  translator.Bind("lastPreviewedTrackSkinGenre", LastViewedTrackSkinGenre->displayStringLoc());
  translator.Bind("lastPreviewedTrackSkinGenreColour", LastViewedTrackSkinGenre->colour);
}

}  // namespace lumaro
