#pragma once
#include "game/ui/loading/LoadingScreenProvider.h"

namespace lumaro {

class AppContextFeatureFlags;
class DrovikAssetLoader;

// Before a song whose artist has a picture that is fit to fill the screen. Nothing is downloaded for it.
class ArtistLoadingScreenProvider final : public LoadingScreenProvider {
 public:
  int Priority() const override { return 1; }
  bool CanShowLoadingScreenForType(LoadingScreenType type) override;
  bool ShouldShowLoadingScreen(LoadingScreenType type, const LoadingScreenDataProvider& data) override;

  // None: the song's cover serves.
  static assets::EngineAsset* GetPromoImageForLoadingScreen(
      const config::SongTemplate* song, AppContextFeatureFlags& featureFlags,
      const DrovikAssetLoader& drovikAssetLoader);

 private:
  Ptr<assets::EngineAsset> TemplateOf(LoadingScreenType type) const override;

  Inject<AppContextFeatureFlags> featureFlags;
  Inject<DrovikAssetLoader> drovikAssetLoader;
};

// The same before the deluxe version of a song, with its cover.
class DeluxeBeatmapArtistLoadingScreenProvider final : public LoadingScreenProvider {
 public:
  int Priority() const override { return 2; }
  bool CanShowLoadingScreenForType(LoadingScreenType type) override;
  bool ShouldShowLoadingScreen(LoadingScreenType type, const LoadingScreenDataProvider& data) override;

 private:
  Ptr<assets::EngineAsset> TemplateOf(LoadingScreenType type) const override;

  Inject<AppContextFeatureFlags> featureFlags;
};

}  // namespace lumaro
