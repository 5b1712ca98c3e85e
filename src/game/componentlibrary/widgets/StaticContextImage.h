#pragma once
#include "game/ui/images/ContextImages.h"

namespace lumaro {

// Shows an asset that is named in the template.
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
  // true: the first load hides the image's object. Later loads leave it as it was when the context was disabled.
  bool cacheIfObjectIsActivePreUnload = false;
  bool wasActive = false;

 public:
  using Authored = Fields<ContextImage, &StaticContextImage::image, &StaticContextImage::rawImage,
                          &StaticContextImage::assetId, &StaticContextImage::cacheIfObjectIsActivePreUnload>;
};

}  // namespace lumaro
