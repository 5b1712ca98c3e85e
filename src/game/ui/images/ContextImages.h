#pragma once
#include "engine/render/Texture2D.h"
#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/assets/images/IStreamableImageController.h"
#include "game/ui/images/CatalogueImage.h"
#include "game/ui/screens/EngineFactory.h"
#include "model/config.fwd.h"

namespace lumaro {

class SongArtworkElement;

// Pictures that leave the memory while their context sleeps, as the front end does during a song, and come back with
// it.
class ContextImage : public Component {
 public:
  void OnInjected() override;
  void OnDestroyed() override { Release(); }

 protected:
  virtual void Load() = 0;
  virtual void Wipe() = 0;  // nothing is shown any more, but its source is still known
  virtual void Show(const Ref<EngineObject>& picture) = 0;

  // Of several requests only the latest is shown, however long the others take.
  int NewRequest() { return ++requestCount; }
  bool Counts(int request) const { return contextActive && request == requestCount; }
  void LoadAsset(const Ptr<EngineAsset>& asset);
  void Release();

  static void Place(Graphic* target, const Ref<EngineObject>& picture);  // on an Image or a RawImage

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
  Inject<Signal<ContextEnabledEvent>> contextEnabledListener{optional};  // the session's own screens never rest
  Inject<Signal<ContextDisabledEvent>> contextDisabledListener{optional};
  Ptr<EngineAsset> assetInMemory;
  int requestCount = 0;
  bool contextActive = true;

 public:
  using Authored = Fields<Component>;
};

// Shows whatever it is given.
class DynamicContextImage final : public ContextImage {
 public:
  using LoadFunc = Callback<Callback<Ref<EngineObject>>>;  // brings a sprite or a texture
  struct Source {                                          // one of them
    Ptr<EngineAsset> imageAsset{};
    Ptr<imagestreaming::StreamableImage> streamingImage{};
    Ptr<config::SongTemplate> songTemplate{};  // its cover
    LoadFunc loadFunc{};
  };
  void SetImage(Source newSource, Callback<> onImageSet = {}, Callback<> onImageCleared = {},
                int priority = AssetLoadingPriority::DEFAULT_IMAGE_LOADING_PRIORITY);
  void Clear();
  void CancelLoad();  // what is shown stays
  void SetColour(Color colour);
  Graphic* Target() const;  // of all but covers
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
  Ptr<imagestreaming::StreamableImage> streamedPicture;  // in which it has an interest
  bool hasStreamed = false;
  int loadingPriority = AssetLoadingPriority::DEFAULT_IMAGE_LOADING_PRIORITY;
  Callback<> OnImageSet, OnImageCleared;

 public:
  using Authored = Fields<ContextImage, &DynamicContextImage::swayFlowImage, &DynamicContextImage::image,
                          &DynamicContextImage::rawImage, &DynamicContextImage::artworkImage>;
};

// One asset, named by its author.
class StaticContextImage final : public ContextImage {
 public:
  void SetImage(const Ptr<EngineAsset>& asset);
  void Clear() { Wipe(); }
  const std::string& AssetId() const { return assetId; }
  void OnStarted() override { Load(); }

 private:
  void Load() override;
  void Wipe() override;
  void Show(const Ref<EngineObject>& picture) override;
  Graphic* Target() const { return image ? static_cast<Graphic*>(image.get()) : rawImage.get(); }

  Inject<assets::AssetsConfig> assetConfig;
  Ref<Image> image;
  Ref<RawImage> rawImage;
  std::string assetId;
  bool cacheIfObjectIsActivePreUnload = false;  // what was hidden when the context fell asleep stays hidden
  bool wasActive = true;

 public:
  using Authored = Fields<ContextImage, &StaticContextImage::image, &StaticContextImage::rawImage,
                          &StaticContextImage::assetId, &StaticContextImage::cacheIfObjectIsActivePreUnload>;
};

}  // namespace lumaro
