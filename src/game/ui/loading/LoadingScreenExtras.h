#pragma once
#include "engine/render/Camera.h"
#include "engine/render/RenderTexture.h"
#include "game/ui/images/CatalogueImage.h"
#include "game/ui/images/SongArtworkElement.h"
#include "game/ui/images/StreamedPicture.h"
#include "game/ui/loading/LoadingScreen.h"
#include "model/sharedlang.fwd.h"

// What loading screens show besides their bar.
namespace lumaro {

class AppContextFeatureFlags;
class DrovikAssetLoader;
class EngineFactory;
class GameCanvas;
class LoadingScreenLiveOpsController;
class SwayText;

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
  Inject<GameCanvas> gameCanvas{optional};
  bool requirePerspectiveCamera = false;  // its template turns things in depth
  Ref<Label> title, artist;
  Ref<SwayFlowImage> artistPromoImage;
  Ref<SongArtworkElement> songArtworkElement;

 public:
  using Self = LoadingScreenArtistElementUIExtra;
  using Authored = Fields<LoadingScreenQuietExtra, &Self::title, &Self::artist, &Self::artistPromoImage,
                          &Self::songArtworkElement, &Self::requirePerspectiveCamera>;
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

// The root of a template of its own: a scene that its camera draws into a texture, for a loading screen to show.
// It hands each step on to its own extras. The game's templates do not use it.
class LoadingScreenPosterRenderer final : public LoadingScreenUIExtra {
 public:
  void AboutToOpen(LoadingScreen& loadingScreen) override;
  void AboutToClose(LoadingScreen& loadingScreen) override;
  void CloseComplete(LoadingScreen& loadingScreen) override;
  void SetVisibleState(LoadingScreenVisibleState visibleState) override;
  void CleanupForDestroy();
  void OnDestroyed() override { CleanupForDestroy(); }

 private:
  std::vector<Ref<LoadingScreenUIExtra>> loadingScreenUIExtras;
  Ref<Camera> camera;
  Ref<RenderTexture> renderTexture;

 public:
  using Self = LoadingScreenPosterRenderer;
  using Authored = Fields<LoadingScreenUIExtra, &Self::loadingScreenUIExtras, &Self::camera, &Self::renderTexture>;
};

// Keeps a copy of such a poster for as long as the loading screen is open.
class LoadingScreenPosterRendererUIExtra final : public LoadingScreenUIExtra {
 public:
  void AboutToOpen(LoadingScreen& loadingScreen) override;
  void AboutToClose(LoadingScreen& loadingScreen) override;
  void CloseComplete(LoadingScreen& loadingScreen) override;
  void SetVisibleState(LoadingScreenVisibleState visibleState) override;
  void OnDestroyed() override { DestroyRenderer(); }

 private:
  void DestroyRenderer();

  Inject<EngineFactory> engineFactory;
  Ref<LoadingScreenPosterRenderer> loadingScreenRendererToSpawn, loadingScreenRenderer;

 public:
  using Authored = Fields<LoadingScreenUIExtra, &LoadingScreenPosterRendererUIExtra::loadingScreenRendererToSpawn>;
};

// On a song's loading screen: names what the song's start moves onto the place of the HUD's circle.
class LoadingScreenGamePositioningComponent final : public Component {
 public:
  const Ref<SceneObject>& ElementToPositionInCentralHUD() const { return elementToPositionInCentralHUD; }

 private:
  Ref<SceneObject> elementToPositionInCentralHUD;

 public:
  using Authored = Fields<Component, &LoadingScreenGamePositioningComponent::elementToPositionInCentralHUD>;
};

// A label with another tip each time it appears, on any screen. The game's templates do not use it.
class LoadingTips final : public Component {
 public:
  static const sharedlang::Translation* RandomTip();  // none where the content has none
  void OnEnabled() override;

 private:
  Ref<SwayText> LoadingTip;

 public:
  using Authored = Fields<Component, &LoadingTips::LoadingTip>;
};

}  // namespace lumaro
