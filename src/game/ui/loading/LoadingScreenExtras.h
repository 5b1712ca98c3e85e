#pragma once
#include "game/ui/images/CatalogueImage.h"
#include "game/ui/images/SongArtworkElement.h"
#include "game/ui/images/StreamedPicture.h"
#include "game/ui/loading/LoadingScreen.h"
#include "model/sharedlang.fwd.h"

// What loading screens show besides their bar.
namespace lumaro {

class AppContextFeatureFlags;
class DrovikAssetLoader;
class LoadingScreenLiveOpsController;

class LoadingScreenQuietExtra : public LoadingScreenUIExtra {  // for those who only act when it opens
 public:
  void AboutToClose(LoadingScreen&) override {}
  void CloseComplete(LoadingScreen&) override {}
  void SetVisibleState(LoadingScreenVisibleState) override {}
  using Authored = Fields<LoadingScreenUIExtra>;
};

// The song that is on its way: its names, and its artist's picture or else its cover. Each place may be missing.
class LoadingScreenArtistElementUIExtra final : public LoadingScreenQuietExtra {
 public:
  void AboutToOpen(LoadingScreen& loadingScreen) override;
  void CloseComplete(LoadingScreen&) override;

 private:
  Inject<AppContextFeatureFlags> featureFlags{optional};
  Inject<DrovikAssetLoader> drovikAssetLoader{optional};
  Ref<Label> title, artist;
  Ref<SwayFlowImage> artistPromoImage;
  Ref<SongArtworkElement> songArtworkElement;

 public:
  using Self = LoadingScreenArtistElementUIExtra;
  using Authored =
      Fields<LoadingScreenQuietExtra, &Self::title, &Self::artist, &Self::artistPromoImage, &Self::songArtworkElement>;
};

// The picture of a season or an event over the screen's own, with words in the colours that suit it.
class LoadingScreenLiveOpsUIExtra final : public LoadingScreenQuietExtra {
 public:
  void AboutToOpen(LoadingScreen&) override;
  void CloseComplete(LoadingScreen&) override;

 private:
  void Tint(const std::vector<Ref<Graphic>>& graphics, std::int32_t color);

  Inject<LoadingScreenLiveOpsController> loadingScreenLiveOpsController{optional};
  Ref<StreamableImageUI> streamableImageUI;
  Ref<SceneObject> streamableImageRoot;
  std::vector<Ref<Graphic>> logoImagesToTintAgainstLoadingScreen, textToTintAgainstLoadingScreen;
  std::vector<std::pair<Ref<Graphic>, Color>> ownTints;  // to which they return

 public:
  using Self = LoadingScreenLiveOpsUIExtra;
  using Authored = Fields<LoadingScreenQuietExtra, &Self::streamableImageUI, &Self::streamableImageRoot,
                          &Self::logoImagesToTintAgainstLoadingScreen, &Self::textToTintAgainstLoadingScreen>;
};

// Something to know, another one each time: about the artist where there is something, else about the game.
class LoadingScreenLoadingTipsTextUIExtra final : public LoadingScreenQuietExtra {
 public:
  void AboutToOpen(LoadingScreen& loadingScreen) override;
  const sharedlang::Translation* GetLoadingScreenTipLoc(const LoadingScreenDataProvider& data) const;

 private:
  Ref<Label> loadingTipText;
  bool artistLoadingTipsEnabled = true, genericLoadingTipsEnabled = true;

 public:
  using Authored =
      Fields<LoadingScreenQuietExtra, &LoadingScreenLoadingTipsTextUIExtra::loadingTipText,
             &LoadingScreenLoadingTipsTextUIExtra::artistLoadingTipsEnabled,
             &LoadingScreenLoadingTipsTextUIExtra::genericLoadingTipsEnabled>;
};

// Makes room for the privacy notice, which lies over the title.
class LoadingScreenGDPRUIExtra final : public LoadingScreenQuietExtra {
 public:
  void AboutToOpen(LoadingScreen&) override {}
  void SetVisibleState(LoadingScreenVisibleState visibleState) override;

 private:
  std::vector<Ref<SceneObject>> toHideDuringGDPR, toShowDuringGDPR;

 public:
  using Authored = Fields<LoadingScreenQuietExtra, &LoadingScreenGDPRUIExtra::toHideDuringGDPR,
                          &LoadingScreenGDPRUIExtra::toShowDuringGDPR>;
};

}  // namespace lumaro
