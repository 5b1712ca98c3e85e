#pragma once
#include "game/ui/images/SongArtworkElement.h"
#include "game/ui/images/StreamedPicture.h"
#include "game/ui/images/SwayRawImage.h"
#include "game/ui/loading/LoadingScreen.h"
#include "model/sharedlang.fwd.h"

// Optional parts of loading screens, apart from the progress bar.
namespace lumaro {

class AppContextFeatureFlags;
class DrovikAssetLoader;
class GameCanvas;
class LoadingScreenLiveOpsController;
class SwayText;

class LoadingScreenQuietExtra : public LoadingScreenUIExtra {  // for parts that only react to the opening
 public:
  void AboutToClose(LoadingScreen&) override {}
  void CloseComplete(LoadingScreen&) override {}
  void SetVisibleState(LoadingScreenVisibleState) override {}
  using Authored = Fields<LoadingScreenUIExtra>;
};

// Shows the song that is being loaded: its title, the artist's name, and the artist's picture or the cover. Each of its
// references can be null. The roots are objects around a picture, such as its frame, which are only visible with it.
class LoadingScreenArtistElementUIExtra final : public LoadingScreenQuietExtra {
 public:
  void AboutToOpen(LoadingScreen& loadingScreen) override;
  void CloseComplete(LoadingScreen&) override;

 private:
  Inject<AppContextFeatureFlags> featureFlags{optional};
  Inject<DrovikAssetLoader> drovikAssetLoader{optional};
  Inject<GameCanvas> gameCanvas{optional};
  bool requirePerspectiveCamera = false;  // its template rotates objects in depth
  Ref<Label> title, artist;
  Ref<SwayFlowImage> artistPromoImage;
  Ref<SceneObject> artistPromoRoot;
  Ref<SongArtworkElement> songArtworkElement;
  Ref<SceneObject> songArtworkRoot;
  Ref<SwayRawImage> songArtworkRawImage;  // shows the cover if there is no songArtworkElement

 public:
  using Self = LoadingScreenArtistElementUIExtra;
  using Authored =
      Fields<LoadingScreenQuietExtra, &Self::title, &Self::artist, &Self::artistPromoImage, &Self::artistPromoRoot,
             &Self::songArtworkElement, &Self::songArtworkRoot, &Self::songArtworkRawImage,
             &Self::requirePerspectiveCamera>;
};

// Shows the picture of a season or an event instead of the screen's own, and colours the texts to match.
class LoadingScreenLiveOpsUIExtra final : public LoadingScreenQuietExtra {
 public:
  void AboutToOpen(LoadingScreen&) override;
  void CloseComplete(LoadingScreen&) override;

 private:
  void Tint(const std::vector<Ref<Graphic>>& graphics, std::int32_t color);

  Inject<LoadingScreenLiveOpsController> loadingScreenLiveOpsController{optional};
  Ref<StreamableImageUI> streamableImageUI;  // null: always shows the screen's own picture
  Ref<SceneObject> streamableImageRoot;      // can be null
  Ref<SceneObject> defaultImageRoot;         // the screen's own picture; null: it stays visible below the other one
  std::vector<Ref<Graphic>> logoImagesToTintAgainstLoadingScreen, textToTintAgainstLoadingScreen;
  std::vector<std::pair<Ref<Graphic>, Color>> ownTints;  // the original colours

 public:
  using Self = LoadingScreenLiveOpsUIExtra;
  using Authored =
      Fields<LoadingScreenQuietExtra, &Self::streamableImageUI, &Self::streamableImageRoot, &Self::defaultImageRoot,
             &Self::logoImagesToTintAgainstLoadingScreen, &Self::textToTintAgainstLoadingScreen>;
};

const sharedlang::Translation* RandomLoadingTip();  // null when the content has no tips

// Shows a new tip each time: about the artist if there is one, otherwise about the game. While the game waits for the
// server, it says so instead.
class LoadingScreenLoadingTipsTextUIExtra final : public LoadingScreenQuietExtra {
 public:
  void AboutToOpen(LoadingScreen& loadingScreen) override;
  void SetVisibleState(LoadingScreenVisibleState visibleState) override;
  const sharedlang::Translation* GetLoadingScreenTipLoc(const LoadingScreenDataProvider& data) const;

 private:
  std::string shownTip;
  Ref<Label> loadingTipText;
  Ref<SceneObject> loadingTipEnabledRoot;  // optional, only visible with a text
  bool artistLoadingTipsEnabled = true, genericLoadingTipsEnabled = true;

 public:
  using Authored =
      Fields<LoadingScreenQuietExtra, &LoadingScreenLoadingTipsTextUIExtra::loadingTipText,
             &LoadingScreenLoadingTipsTextUIExtra::loadingTipEnabledRoot,
             &LoadingScreenLoadingTipsTextUIExtra::artistLoadingTipsEnabled,
             &LoadingScreenLoadingTipsTextUIExtra::genericLoadingTipsEnabled>;
};

// Changes the title screen while the privacy notice covers it.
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

// On the loading screen of a song: names the object that moves to the centre of the song's HUD when the song starts.
class LoadingScreenGamePositioningComponent final : public Component {
 public:
  const Ref<SceneObject>& ElementToPositionInCentralHUD() const { return elementToPositionInCentralHUD; }

 private:
  Ref<SceneObject> elementToPositionInCentralHUD;

 public:
  using Authored = Fields<Component, &LoadingScreenGamePositioningComponent::elementToPositionInCentralHUD>;
};

}  // namespace lumaro
