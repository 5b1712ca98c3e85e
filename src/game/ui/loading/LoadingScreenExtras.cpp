#include "game/ui/loading/LoadingScreenExtras.h"

#include "core/random/QVRandom.h"
#include "engine/ui/Label.h"
#include "game/app/GameObjectUtils.h"
#include "game/config/Config.h"
#include "game/config/values/Colours.h"
#include "game/text/Lang.h"
#include "game/text/SwayText.h"
#include "game/ui/loading/ArtistLoadingScreenProvider.h"
#include "game/ui/loading/LoadingScreenLiveOpsController.h"
#include "game/ui/screens/GameCanvas.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/config/songs.h"
#include "model/imagestreaming.h"
#include "model/liveopsloadingscreenconfig.h"

namespace lumaro {

void LoadingScreenArtistElementUIExtra::AboutToOpen(LoadingScreen& loadingScreen) {
  config::SongTemplate* song = loadingScreen.Data().Song();
  if (title) title->SetText(song ? Lang::Tran(song->SongTitleLoc()) : "");
  if (artist) artist->SetText(song ? Lang::Tran(song->SongArtistLoc()) : "");

  EngineAsset* promo = nullptr;
  if (artistPromoImage && featureFlags && drovikAssetLoader)
    promo = ArtistLoadingScreenProvider::GetPromoImageForLoadingScreen(song, *featureFlags, *drovikAssetLoader);
  if (artistPromoImage) artistPromoImage->Owner()->SetActive(promo);
  SetActiveIfExists(artistPromoRoot, promo);
  const bool showsArtwork = song && !promo && songArtworkElement;
  if (songArtworkElement) songArtworkElement->Owner()->SetActive(showsArtwork);
  SetActiveIfExists(songArtworkRoot, showsArtwork);
  const bool showsRawImage = song && !promo && !songArtworkElement;
  if (songArtworkRawImage) songArtworkRawImage->Owner()->SetActive(showsRawImage);
  if (promo) artistPromoImage->LoadImage(promo);
  else if (song && songArtworkElement) songArtworkElement->Setup(song);
  else if (showsRawImage && songArtworkRawImage) songArtworkRawImage->LoadImage(song->CoverArtAsset());
  if (gameCanvas) gameCanvas->SetUICameraPerspectiveEnabled(requirePerspectiveCamera);
}

void LoadingScreenArtistElementUIExtra::CloseComplete(LoadingScreen&) {
  if (artistPromoImage) artistPromoImage->CleanupLoadedAsset();
  if (songArtworkElement) songArtworkElement->CleanupArtwork();
  if (songArtworkRawImage) songArtworkRawImage->CleanupLoadedAsset();
  if (gameCanvas && requirePerspectiveCamera) gameCanvas->SetUICameraPerspectiveEnabled(false);
}

void LoadingScreenLiveOpsUIExtra::AboutToOpen(LoadingScreen&) {
  const bool canShowSpecial = streamableImageUI && loadingScreenLiveOpsController;
  const auto* special = canShowSpecial ? loadingScreenLiveOpsController->GetAvailableLoadingScreen() : nullptr;
  SetActiveIfExists(streamableImageRoot, special);
  SetActiveIfExists(defaultImageRoot, !special);
  if (!special) return;
  streamableImageUI->Load(special->mainImage);
  Tint(logoImagesToTintAgainstLoadingScreen, special->logoTintColor);
  Tint(textToTintAgainstLoadingScreen, special->textTintColor);
}

void LoadingScreenLiveOpsUIExtra::Tint(const std::vector<Ref<Graphic>>& graphics, std::int32_t color) {
  for (const Ref<Graphic>& graphic : graphics) {
    ownTints.emplace_back(graphic, graphic->Tint());
    graphic->SetTint(GetColorFromInt(color));
  }
}

void LoadingScreenLiveOpsUIExtra::CloseComplete(LoadingScreen&) {
  if (streamableImageUI) streamableImageUI->Cleanup();
  for (const auto& [graphic, tint] : std::exchange(ownTints, {})) graphic->SetTint(tint);
}

const sharedlang::Translation* RandomLoadingTip() {
  const auto& tips = Config::GameConfig().LoadingTips;
  return tips ? QVRandom::Shared().PickOne(tips->TipsLoc()) : nullptr;
}

const sharedlang::Translation* LoadingScreenLoadingTipsTextUIExtra::GetLoadingScreenTipLoc(
    const LoadingScreenDataProvider& data) const {
  const config::SongArtistTemplate* artist = data.Song() ? data.Song()->artist() : nullptr;
  if (artist && artistLoadingTipsEnabled)
    if (const sharedlang::Translation* tip = QVRandom::Shared().PickOne(artist->trivia())) return tip;
  return genericLoadingTipsEnabled ? RandomLoadingTip() : nullptr;
}

void LoadingScreenLoadingTipsTextUIExtra::AboutToOpen(LoadingScreen& loadingScreen) {
  const sharedlang::Translation* translation = GetLoadingScreenTipLoc(loadingScreen.Data());
  shownTip = translation ? Lang::Tran(translation) : "";
  SetVisibleState(LoadingScreenVisibleState::Default);
}

void LoadingScreenLoadingTipsTextUIExtra::SetVisibleState(LoadingScreenVisibleState visibleState) {
  std::string text = shownTip;
  if (visibleState == LoadingScreenVisibleState::Connecting) text = Lang::Tran("title-connecting");
  if (visibleState == LoadingScreenVisibleState::Unreachable) text = Lang::Tran("title-unreachable");
  loadingTipText->Owner()->SetActive(!text.empty());
  SetActiveIfExists(loadingTipEnabledRoot, !text.empty());
  loadingTipText->SetText(text);
}

void LoadingScreenGDPRUIExtra::SetVisibleState(LoadingScreenVisibleState visibleState) {
  const bool isNotice = visibleState == LoadingScreenVisibleState::GDPR;
  for (const Ref<SceneObject>& object : toHideDuringGDPR) object->SetActive(!isNotice);
  for (const Ref<SceneObject>& object : toShowDuringGDPR) object->SetActive(isNotice);
}

}  // namespace lumaro
