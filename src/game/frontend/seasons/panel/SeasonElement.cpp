#include "game/frontend/seasons/panel/SeasonElement.h"

#include "game/assets/emoji/StreamableEmoji.h"
#include "game/frontend/players/looks/CallingCardElement.h"
#include "game/frontend/seasons/SeasonsFrontEnd.h"
#include "game/frontend/seasons/panel/Season_HeaderElement.h"
#include "game/frontend/seasons/panel/Season_HeaderFiller.h"
#include "game/frontend/songinfo/carousel/SongCarouselView.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/images/StreamedPicture.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/TimeElement.h"
#include "logic/seasons/SeasonRewardInfo.h"
#include "model/config/game.h"
#include "model/liveopsemojiconfig.h"
#include "model/vantor.liveopscallingcardsconfig.h"

namespace lumaro {

std::string SeasonElement::GetLocalisedName(const logic::LiveOpsSeasonTemplate* season) {
  if (!season) return {};
  return season->nameLoc() ? Lang::Tran(season->nameLoc()) : season->name;
}

void SeasonElement::ShowTimeLeft(TimeElement& timer, const logic::LiveOpsSeasonTemplate& season,
                                 const config::SeasonSettingsTemplate& settings) {
  const TimeSpan warning = settings.nearEndTimerWarning();
  if (warning > TimeSpan()) timer.SetShowExpiringAnimationTime(season.endTime() - warning);
  timer.InitialiseWithDebugOffset(season.endTime());
}

bool SeasonElement::TryRefresh(RefreshOptions options) {
  if (lasthash == userSeasons->GetUIStateHash()) return false;
  Refresh(options);
  return true;
}

void SeasonElement::Refresh(RefreshOptions options) {
  lasthash = userSeasons->GetUIStateHash();
  if (state) ShowState();
  logic::LiveOpsSeasonTemplate* season = userSeasons->ActiveSeason();
  if (!season) return;
  const config::SeasonSettingsTemplate& settings = *gameConfig->SeasonSettings;

  if (seasonNameTxt) seasonNameTxt->SetLocalisedText(GetLocalisedName(season));
  if (seasonSubtitleTxt)
    seasonSubtitleTxt->SetLoc(SwayLang::GetTranslator("season-number").Bind("seasonNum", season->seasonNumber));
  if (timeLeft) ShowTimeLeft(*timeLeft, *season, settings);
  if (rewardsDescriptionLabel && settings.premiumPassRewardDescription())
    rewardsDescriptionLabel->SetLoc(seasonsFrontEnd->CreateSeasonTranslator(settings.premiumPassRewardDescription()));
  if (songCarousel && options.RefreshCarousel) {
    const std::vector<config::BeatmapTemplate*> songs = season->beatmaps();
    songCarousel->Owner()->SetActive(!songs.empty());
    songCarousel->Setup({songs.begin(), songs.end()});
  }
  if (headerFiller)
    headerFiller->Setup(
        season, {this, [this](Season_HeaderElement*) { ApplyCarouselState(); }}, SeasonBoxButtonClickCallback);
  if (streamablePanelMotifImage && season->panelMotifImage) streamablePanelMotifImage->Load(season->panelMotifImage);
  ShowCosmetics(*season);
}

void SeasonElement::ShowState() {
  const bool isActive = userSeasons->ActiveSeason() != nullptr;
  const bool isLocked = !isActive && !userSeasons->IsRequirementsMet();
  state->SetStateActive("inactive", !isActive && !isLocked);
  state->SetStateActive("locked", isLocked);
  state->SetStateActive("active", isActive);
  state->SetStateActive("premiumActive", userSeasons->PremiumPassActive());
  state->SetStateActive("maxLevel", userSeasons->ReachedEndLevel());
}

void SeasonElement::ShowCosmetics(const logic::LiveOpsSeasonTemplate& season) {
  if (streamableEmojis.empty() && callingCardElements.empty()) return;
  const logic::SeasonRewardInfo rewards = logic::SeasonRewardInfo::Create(season);
  for (std::size_t slot = 0; slot < streamableEmojis.size(); ++slot) {
    auto* emoji = slot < rewards.EmojisRewarded.size() ? rewards.EmojisRewarded[slot] : nullptr;
    streamableEmojis[slot]->Owner()->SetActive(emoji != nullptr);
    if (emoji) streamableEmojis[slot]->Setup(emoji);
  }
  for (std::size_t slot = 0; slot < callingCardElements.size(); ++slot) {
    auto* card = slot < rewards.CallingCardsRewarded.size() ? rewards.CallingCardsRewarded[slot] : nullptr;
    callingCardElements[slot]->Owner()->SetActive(card != nullptr);
    if (card) callingCardElements[slot]->Setup(card);
  }
}

void SeasonElement::Cleanup() {
  lasthash.reset();
  if (headerFiller) headerFiller->CleanupLoadedAsset();
}

// ---- The carousel

SongCarouselView* SeasonElement::SongCarousel() const {
  if (songCarousel) return songCarousel.get();
  return headerFiller ? headerFiller->GetSongCarousel() : nullptr;
}

void SeasonElement::PauseCarouselBehaviour(bool pause) {
  isCarouselPaused = pause;
  ApplyCarouselState();
}

void SeasonElement::ToggleCarouselAudio(bool previewActiveSong) {
  isCarouselHeard = previewActiveSong;
  ApplyCarouselState();
}

void SeasonElement::ApplyCarouselState() {
  SongCarouselView* carousel = SongCarousel();
  if (!carousel) return;
  carousel->SetPreviewActiveSongs(isCarouselHeard && !isCarouselPaused);
  carousel->PauseBehaviour(isCarouselPaused);
}

bool SeasonElement::TestRequiresAudioFocus() const {
  return userSeasons->ActiveSeason() && !userSeasons->ActiveSeason()->beatmaps_id.empty();
}

void SeasonElement::HandleAudioFocusStart() {
  ToggleCarouselAudio(/*previewActiveSong=*/true);
  if (SongCarouselView* carousel = SongCarousel()) carousel->PlayCurrentBeatmap();
}

}  // namespace lumaro
