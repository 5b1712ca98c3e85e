#pragma once
#include "engine/render/Texture2D.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/assets/images/IStreamableImageController.h"
#include "game/ui/images/CatalogueImage.h"
#include "game/ui/screens/EngineFactory.h"
#include "model/config/songs.fwd.h"

namespace lumaro {

class SongArtworkElement;

// The base of pictures that are unloaded while their context is disabled, and loaded again afterwards. The front end is
// disabled during a song.
class ContextImage : public Component {
 public:
  void OnInjected() override;
  void OnDestroyed() override { Release(); }

 protected:
  virtual void Load() = 0;
  virtual void Wipe() = 0;  // removes the picture but remembers its source
  virtual void Show(const Ref<EngineObject>& picture) = 0;

  // When there are several requests, only the latest one is shown, whatever the order in which they finish.
  int NewRequest() { return ++requestCount; }
  bool Counts(int request) const { return contextActive && request == requestCount; }
  void LoadAsset(const Ptr<EngineAsset>& asset);
  void Release();

  // Shows the picture on an Image or a RawImage. A Cover can light up.
  static void Place(Graphic* target, const Ref<EngineObject>& picture, bool lightsUp = false);

 private:
  void OnContextEnabled(ContextEnabledEvent) {
    contextActive = true;
    Load();
  }
  void OnContextDisabled(ContextDisabledEvent) {
    contextActive = false;
    Wipe();
  }

  Inject<EngineFactory> engineFactory;
  // Null for the session's own screens, whose context is never disabled.
  Inject<Signal<ContextEnabledEvent>> contextEnabledListener{optional};
  Inject<Signal<ContextDisabledEvent>> contextDisabledListener{optional};
  Ptr<EngineAsset> assetInMemory;
  int requestCount = 0;
  bool contextActive = true;

 public:
  using Authored = Fields<Component>;
};

// Shows a picture from any source.
class DynamicContextImage final : public ContextImage {
 public:
  using LoadFunc = Callback<Callback<Ref<EngineObject>>>;  // a function that loads a sprite or a texture
  struct Source {                                          // Only one of these is set.
    Ptr<EngineAsset> imageAsset{};
    Ptr<imagestreaming::StreamableImage> streamingImage{};
    Ptr<config::SongTemplate> songTemplate{};  // shows the song's cover
    LoadFunc loadFunc{};
  };
  void SetImage(Source newSource, Callback<> onImageSet = {}, Callback<> onImageCleared = {},
                int priority = AssetLoadingPriority::DEFAULT_IMAGE_LOADING_PRIORITY);
  void Clear();
  void CancelLoad();  // the current picture stays
  void SetColour(Color colour);
  Graphic* Target() const;  // used for all sources except covers
  void OnDestroyed() override;

 private:
  void Load() override;
  void Wipe() override;
  void Show(const Ref<EngineObject>& picture) override;
  void OnStreamed(Ref<Texture2D> texture);
  void WithdrawInterest();

  Inject<IStreamableImageController> streamableImageController;
  Ref<SwayFlowImage> swayFlowImage;
  Ref<Image> image;
  Ref<RawImage> rawImage;
  Ref<SongArtworkElement> artworkImage;
  Source source;
  Ptr<imagestreaming::StreamableImage> streamedPicture;  // the picture that it has requested and must release
  bool hasStreamed = false, isRequesting = false;
  int loadingPriority = AssetLoadingPriority::DEFAULT_IMAGE_LOADING_PRIORITY;
  Callback<> OnImageSet, OnImageCleared;

 public:
  using Authored = Fields<ContextImage, &DynamicContextImage::swayFlowImage, &DynamicContextImage::image,
                          &DynamicContextImage::rawImage, &DynamicContextImage::artworkImage>;
};

}  // namespace lumaro
