#pragma once
#include "engine/scene/EngineObject.h"

namespace lumaro {

// Stands for an asset that ships with the app and makes it on request. A file Managed/<id>.asset is a pack with either
//   "Asset"                        the name of another resource, for an asset that has a second name
//   "JpgData", "AlphaJpgData"      a picture; with the second one, which may be missing, also what shines through
class DrovikAsset : public EngineObject {
 public:
  static void RegisterReader();
  virtual Ref<EngineObject> Load() = 0;
  // While the content is built: takes what stands in the source file.
  virtual void PopulateFromAsset(const Ref<EngineObject>& o, const std::string& assetPath);
  virtual bool IsSameAsset(const Ref<EngineObject>& o, const std::string& assetPath) { return false; }
};

// JPEG has no transparency, so it comes as a second picture. Together they are much smaller than a PNG.
class DrovikJpgAsset final : public DrovikAsset {
 public:
  std::vector<std::uint8_t> JpgData, AlphaJpgData;
  Ref<EngineObject> Load() override;  // the same texture until somebody destroys it
  // picture.jpg, and pictureAlpha.jpg if it is there
  void PopulateFromAsset(const Ref<EngineObject>& o, const std::string& path) override;
  bool IsSameAsset(const Ref<EngineObject>& o, const std::string& path) override;
  static Ref<Texture2D> CreateTexture2D(std::span<const std::uint8_t> rgbData, std::span<const std::uint8_t> alphaData);
  static bool IsAssetJpgType(const std::string& assetPath);

 private:
  Ref<Texture2D> loadedTexture;
};

class DrovikReferencedAsset final : public DrovikAsset {
 public:
  Ref<EngineObject> Asset;
  Ref<EngineObject> Load() override { return Asset; }
  void PopulateFromAsset(const Ref<EngineObject>& o, const std::string& path) override { Asset = o; }
  bool IsSameAsset(const Ref<EngineObject>& o, const std::string& path) override { return Asset == o; }
};

}  // namespace lumaro
