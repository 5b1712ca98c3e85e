#pragma once
#include <filesystem>

#include "core/time/Clock.h"
#include "engine/EngineClasses.h"

namespace lumaro {

// The pictures that players have uploaded, kept on this device by their keys. What has not been looked at for ten days
// is deleted when the app starts.
class ImageStorage final : public Object {
 public:
  enum class EncodingType { Jpg_75, Png };

  explicit ImageStorage(std::filesystem::path imageDir) : imageDir(std::move(imageDir)) {}

  // keys come from the server: they may name subfolders, but never lead out
  static bool IsValidId(std::string_view id);
  void StoreImage(const Ref<Texture2D>& texture, const std::string& id, EncodingType encodingType);
  bool GetImageExists(const std::string& id) const;
  Ref<Texture2D> GetImage(const std::string& id);  // none when it is not there, or damaged
  void PurgeImages(DateTime now);

  void OnInjected() override { PurgeImages(SystemClock::Read()); }

 private:
  std::filesystem::path GetImageFilepath(const std::string& id) const;

  const std::filesystem::path imageDir;
  std::unordered_map<std::string, Ref<Texture2D>> cachedTextures;
};

}  // namespace lumaro
