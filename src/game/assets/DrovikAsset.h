#pragma once
#include "engine/scene/EngineObject.h"

namespace lumaro {

// A file in the app's resources that describes an asset. Load() creates the asset. A file Managed/<id>.asset is a pack
// with one of these:
//   "Asset"                        the name of another resource, for an asset that has a second name
//   "JpgData", "AlphaJpgData"      a picture, and optionally a second picture with its transparency
class DrovikAsset : public EngineObject {
 public:
  static void RegisterReader();
  virtual Ref<EngineObject> Load() = 0;
  // Reads the data of the source file. Only the build of the content calls this.
  virtual void PopulateFromAsset(const Ref<EngineObject>& o, const std::string& assetPath);
  virtual bool IsSameAsset(const Ref<EngineObject>& o, const std::string& assetPath) { return false; }
};

// A picture whose colours and transparency are two JPEG files, because JPEG has no transparency. Together they are much
// smaller than a PNG.
class DrovikJpgAsset final : public DrovikAsset {
 public:
  std::vector<std::uint8_t> JpgData, AlphaJpgData;
  Ref<EngineObject> Load() override;  // returns the same texture until that is destroyed
  // Reads picture.jpg, and pictureAlpha.jpg if that file exists.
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
