/*
 * Reads asset records and builds their pictures. A record either refers to another resource or
 * holds the bytes of a colour picture and, optionally, of a second picture for its transparency.
 * ReadRecord makes the record from a pack, while PopulateFromAsset fills one from image files.
 * Load joins both pictures into one texture and keeps it.
 */
#include "game/assets/DrovikAsset.h"

#include <filesystem>

#include "core/storage/Files.h"
#include "core/text/Ascii.h"
#include "engine/assets/AssetReader.h"
#include "engine/assets/Pack.h"
#include "engine/assets/Resources.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture2D.h"

namespace lumaro {

static constexpr std::array kJpgExtensions{".jpg", ".jpeg"};

static Ref<EngineObject> ReadRecord(const Bytes& bytes, const std::string&) {
  std::string error;
  std::unique_ptr<Pack> pack = Pack::Read(bytes, error);
  if (!pack) throw Error(std::move(error));
  auto content = [&](std::string_view name) {
    const PackEntry* entry = pack->Find(name);
    return entry ? pack->Load(*entry) : Bytes();
  };
  // An entry "Asset" holds the name of a resource, and it takes precedence over picture data. A
  // missing entry reads as empty bytes.
  if (const Bytes name = content("Asset"); !name.empty()) {
    auto reference = New<DrovikReferencedAsset>();
    reference->Asset = Resources::Load(std::string(name.begin(), name.end()));
    return reference;
  }
  auto picture = New<DrovikJpgAsset>();
  picture->JpgData = content("JpgData");
  picture->AlphaJpgData = content("AlphaJpgData");
  return picture;
}

void DrovikAsset::RegisterReader() { RegisterAssetReader({".asset"}, &ReadRecord); }
void DrovikAsset::PopulateFromAsset(const Ref<EngineObject>&, const std::string&) {
  throw NotImplementedError("This record is not made from a file");
}

static std::string LowerExtension(const std::string& path) {
  return ToLowerAscii(std::filesystem::path(path).extension().string());
}

bool DrovikJpgAsset::IsAssetJpgType(const std::string& assetPath) {
  return std::ranges::find(kJpgExtensions, LowerExtension(assetPath)) != kJpgExtensions.end();
}

// For "a/cover.jpg" this tries "a/coverAlpha.jpg" and then "a/coverAlpha.jpeg"; the first that can
// be read wins. Dots left at the end of the name are dropped first. No such file gives empty
// bytes, which means an opaque picture.
static Bytes AlphaFileOf(const std::string& path) {
  std::string stem = std::filesystem::path(path).replace_extension().string();
  while (stem.ends_with('.')) stem.pop_back();
  for (const char* extension : kJpgExtensions)
    if (std::optional<Bytes> bytes = ReadFile(stem + "Alpha" + extension)) return *bytes;
  return {};
}

void DrovikJpgAsset::PopulateFromAsset(const Ref<EngineObject>&, const std::string& path) {
  JpgData = ReadFile(path).value_or(Bytes());
  AlphaJpgData = AlphaFileOf(path);
}

// A file that cannot be read counts as empty, so it equals a record without data.
bool DrovikJpgAsset::IsSameAsset(const Ref<EngineObject>& o, const std::string& path) {
  return (As<Texture>(o) || As<Sprite>(o)) && JpgData == ReadFile(path).value_or(Bytes()) &&
         AlphaJpgData == AlphaFileOf(path);
}

Ref<EngineObject> DrovikJpgAsset::Load() {
  // The reference becomes null when the texture is destroyed, and the next call builds it again.
  if (!loadedTexture) loadedTexture = CreateTexture2D(JpgData, AlphaJpgData);
  return loadedTexture;
}

// If a picture cannot be read, this logs a warning and returns a dark texture. A null texture would look like a missing
// asset.
Ref<Texture2D> DrovikJpgAsset::CreateTexture2D(
    std::span<const std::uint8_t> rgbData, std::span<const std::uint8_t> alphaData) {
  if (rgbData.empty()) return nullptr;
  Ref<Texture2D> picture = Texture2D::Create(1, 1);
  if (!picture->Load(rgbData)) Logger::Warn("Asset", "Invalid JPEG data");
  if (alphaData.empty()) return picture;
  Ref<Texture2D> alpha = Texture2D::Create(1, 1);
  if (!alpha->Load(alphaData)) Logger::Warn("Asset", "Invalid JPEG data");
  const int width = picture->Width(), height = picture->Height();
  // Taken after Load, because Load replaces the 1 by 1 placeholder with a picture of another size.
  std::span<std::uint32_t> pixels = picture->Pixels();
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      // Samples at the centre of each pixel in relative coordinates, so the second picture may
      // have another size. With width 2, x = 0 reads at 0.25 and x = 1 at 0.75.
      const float shown =
          alpha
              ->Sample((static_cast<float>(x) + 0.5f) / static_cast<float>(width),
                       (static_cast<float>(y) + 0.5f) / static_cast<float>(height))
              .r;
      std::uint32_t& pixel = pixels[static_cast<std::size_t>(y * width + x)];
      // Keeps the three colour bytes and replaces the top one. A red value of 128/255 rounds to
      // 128, so 0xff0000ff becomes 0x800000ff.
      pixel = (pixel & 0xffffff) | static_cast<std::uint32_t>(std::lround(shown * 255)) << 24;
    }
  }
  picture->Apply();
  return picture;
}

}  // namespace lumaro
