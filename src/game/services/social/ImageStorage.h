#pragma once
#include <filesystem>

#include "core/time/Clock.h"
#include "engine/EngineClasses.h"

namespace lumaro {

// Stores the pictures that players have uploaded on this device, by their keys. When the app starts, pictures that were
// not used for ten days are deleted.
class ImageStorage final : public Object {
 public:
  enum class EncodingType { Jpg_75, Png };

  explicit ImageStorage(std::filesystem::path imageDir) : imageDir(std::move(imageDir)) {}

  // Keys come from the server. They may contain subfolders, but must not lead out of the storage.
  static bool IsValidId(std::string_view id);
  void StoreImage(const Ref<Texture2D>& texture, const std::string& id, EncodingType encodingType);
  void StoreImage(std::span<const std::uint8_t> bytes, const std::string& id);  // a downloaded file, as it is
  bool GetImageExists(const std::string& id) const;
  Ref<Texture2D> GetImage(const std::string& id);  // null if it is missing or damaged
  void PurgeImages(DateTime now);

  void OnInjected() override { PurgeImages(SystemClock::Read()); }

 private:
  std::filesystem::path GetImageFilepath(const std::string& id) const;

  const std::filesystem::path imageDir;
  std::unordered_map<std::string, Ref<Texture2D>> cachedTextures;
};

}  // namespace lumaro
