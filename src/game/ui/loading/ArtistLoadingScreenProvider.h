#pragma once
#include "game/ui/loading/LoadingScreenProvider.h"

namespace lumaro {

class AppContextFeatureFlags;
class DrovikAssetLoader;

// Provides the loading screen for songs whose artist has a full-screen picture. It never downloads a picture.
class ArtistLoadingScreenProvider final : public LoadingScreenProvider {
 public:
  int Priority() const override { return 1; }
  bool CanShowLoadingScreenForType(LoadingScreenType type) override;
  bool ShouldShowLoadingScreen(LoadingScreenType type, const LoadingScreenDataProvider& data) override;

  // Returns null when there is no such picture. The screen then shows the song's cover.
  static assets::EngineAsset* GetPromoImageForLoadingScreen(
      const config::SongTemplate* song, AppContextFeatureFlags& featureFlags,
      const DrovikAssetLoader& drovikAssetLoader);

 private:
  Ptr<assets::EngineAsset> TemplateOf(LoadingScreenType type) const override;

  Inject<AppContextFeatureFlags> featureFlags;
  Inject<DrovikAssetLoader> drovikAssetLoader;
};

// The same for the deluxe version of a song. It shows the song's cover.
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
