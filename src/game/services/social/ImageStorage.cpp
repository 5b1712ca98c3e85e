#include "game/services/social/ImageStorage.h"

#include "core/storage/FileStorage.h"
#include "core/storage/Files.h"
#include "data/Record.h"
#include "engine/render/ImageFile.h"
#include "engine/render/Texture2D.h"

namespace lumaro {

static constexpr int kDaysKept = 10, kJpegQuality = 75;

bool ImageStorage::IsValidId(std::string_view id) {
  const std::string enclosed = Concat("/", id, "/");
  for (std::string_view forbidden : {std::string_view("//"), std::string_view("/../"), std::string_view("\0", 1)})
    if (enclosed.find(forbidden) != std::string::npos) return false;
  return true;
}

std::filesystem::path ImageStorage::GetImageFilepath(const std::string& id) const {
  if (!IsValidId(id)) throw Error(Concat("No name for a stored image: '", id, "'"));
  return imageDir / (id + ".png");  // in any format, because the content determines how it is read
}

void ImageStorage::StoreImage(const Ref<Texture2D>& texture, const std::string& id, EncodingType encodingType) {
  StoreImage(encodingType == EncodingType::Png
                 ? texture->EncodePng()
                 : EncodeJpeg(texture->Pixels(), texture->Width(), texture->Height(), kJpegQuality),
             id);
  cachedTextures[id] = texture;
}

void ImageStorage::StoreImage(std::span<const std::uint8_t> bytes, const std::string& id) {
  const std::filesystem::path file = GetImageFilepath(id);
  std::filesystem::create_directories(file.parent_path());
  WriteFile(file, bytes);
  cachedTextures.erase(id);
}

bool ImageStorage::GetImageExists(const std::string& id) const {
  return cachedTextures.contains(id) || std::filesystem::is_regular_file(GetImageFilepath(id));
}

Ref<Texture2D> ImageStorage::GetImage(const std::string& id) {
  if (auto cached = cachedTextures.find(id); cached != cachedTextures.end() && cached->second) return cached->second;
  const std::optional<Bytes> bytes = ReadFile(GetImageFilepath(id));
  Ref<Texture2D> texture = Texture2D::Create(1, 1);
  if (!bytes || !texture->Load(*bytes)) return nullptr;
  return cachedTextures[id] = texture;
}

void ImageStorage::PurgeImages(DateTime now) {
  if (!std::filesystem::is_directory(imageDir)) return;
  std::vector<std::filesystem::path> folders = {imageDir};
  for (const auto& each : std::filesystem::recursive_directory_iterator(imageDir))
    if (each.is_directory()) folders.push_back(each.path());
  for (const std::filesystem::path& folder : folders)
    New<FileStorage>(folder)->Purge(now - TimeSpan::FromDays(kDaysKept));
  cachedTextures.clear();
}

}  // namespace lumaro
