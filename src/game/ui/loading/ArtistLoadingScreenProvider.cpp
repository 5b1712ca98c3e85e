#include "game/ui/loading/ArtistLoadingScreenProvider.h"

#include "game/app/device/AppContextFeatureFlags.h"
#include "game/assets/DrovikAssetLoader.h"
#include "game/assets/EngineAssetExtensions.h"
#include "game/assets/bundles/AssetBundleManager.h"
#include "game/config/Config.h"
#include "game/config/values/VantorGameConfigExtensions.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/features/FeatureFlags.h"
#include "model/assets.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/config/songs.h"

namespace lumaro {

static bool HasCoverForLoadingScreen(const config::SongTemplate* song) {
  return song && song->artist() && song->artist()->albumArtSuitableForLoadingScreen;
}

// Returns the first suitable image that is on the device. With `onlyFirst`, the others are not considered.
static EngineAsset* PromoImageAtHand(const config::SongTemplate* song, const DrovikAssetLoader& loader,
                                     bool onlyFirst) {
  if (!song || !song->artist()) return nullptr;
  for (const config::SongArtistPromoImageTemplate& promo : song->artist()->promoImages) {
    EngineAsset* image = promo.image();
    if (!image || !promo.suitableForLoadingScreen) continue;
    if (!EngineAssetExtensions::IsInAssetBundle(image)) return image;
    if (loader.AssetBundleManager().HasAssetBundleBeenDownloaded(image->bundle(), /*includeDependencies=*/true))
      return image;
    if (onlyFirst) return nullptr;
  }
  return nullptr;
}

EngineAsset* ArtistLoadingScreenProvider::GetPromoImageForLoadingScreen(
    const config::SongTemplate* song, AppContextFeatureFlags& featureFlags,
    const DrovikAssetLoader& drovikAssetLoader) {
  const logic::FeatureFlags& flags = featureFlags.FeatureFlags();
  return flags.ArtistLoadingScreenEnabled() && flags.ArtistPromoArtEnabled()
             ? PromoImageAtHand(song, drovikAssetLoader, /*onlyFirst=*/false)
             : nullptr;
}

Ptr<EngineAsset> ArtistLoadingScreenProvider::TemplateOf(LoadingScreenType) const {
  return Config::GameConfig().UIConfig->LoadingScreens->ArtistRhythmGame();
}

bool ArtistLoadingScreenProvider::CanShowLoadingScreenForType(LoadingScreenType type) {
  return type == LoadingScreenType::RhythmGame && featureFlags->FeatureFlags().ArtistLoadingScreenEnabled() &&
         TemplateOf(type);
}

bool ArtistLoadingScreenProvider::ShouldShowLoadingScreen(
    LoadingScreenType type, const LoadingScreenDataProvider& data) {
  const bool onlyFirst = !featureFlags->FeatureFlags().ArtistPromoArtEnabled();
  return CanShowLoadingScreenForType(type) &&
         (HasCoverForLoadingScreen(data.Song()) || PromoImageAtHand(data.Song(), *drovikAssetLoader, onlyFirst));
}

Ptr<EngineAsset> DeluxeBeatmapArtistLoadingScreenProvider::TemplateOf(LoadingScreenType) const {
  return VantorGameConfigExtensions::GetExtension_LoadingScreen_DeluxeAsset(&Config::GameConfig());
}

bool DeluxeBeatmapArtistLoadingScreenProvider::CanShowLoadingScreenForType(LoadingScreenType type) {
  return type == LoadingScreenType::RhythmGame && featureFlags->FeatureFlags().ArtistLoadingScreenEnabled() &&
         TemplateOf(type);
}

bool DeluxeBeatmapArtistLoadingScreenProvider::ShouldShowLoadingScreen(
    LoadingScreenType type, const LoadingScreenDataProvider& data) {
  return CanShowLoadingScreenForType(type) && HasCoverForLoadingScreen(data.Song()) &&
         logic::GetBeatmapType(data.Beatmap().get()) == config::BeatmapVariantType::Promode;
}

}  // namespace lumaro
