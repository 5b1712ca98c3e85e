/*
 * Packs assets into bundle files and describes each bundle in rows for the content sources. Both
 * ways of adding write the file first, because the rows need the hash, CRC and size that come back
 * from writing. The static functions touch neither the folder nor the sources: they only build
 * bytes that a caller can pass in as an asset.
 */
#include "Bundles.h"

#include "../bundle/BundleFile.h"
#include "engine/render/ImageFile.h"

namespace {

core::Bytes BytesOf(const std::string& text) { return {text.begin(), text.end()}; }

core::Bytes PackOf(std::initializer_list<std::pair<const char*, core::Bytes>> fields) {
  engine::PackWriter writer;
  for (const auto& [name, bytes] : fields) writer.Add(name, "", "", bytes);
  return writer.Finish();
}

BundleFile Write(const std::string& id, const std::vector<Bundles::Asset>& assets,
                 const std::filesystem::path& folder) {
  engine::PackWriter writer;
  for (const Bundles::Asset& asset : assets) writer.Add(asset.id + asset.extension, asset.id, "", asset.bytes);
  return BundleFile::Write(id, writer, folder);
}

// The caller chooses the column that names the bundle, because the catalogue calls it "bundle" and
// the patch "androidBundle".
Json AssetRows(const std::vector<Bundles::Asset>& assets, const char* bundleField, const std::string& bundleId) {
  Json rows = Json::array();
  for (const Bundles::Asset& asset : assets)
    rows.push_back({{"id", asset.id}, {"name", asset.id + asset.extension}, {bundleField, bundleId}});
  return rows;
}

}  // namespace

// Reads nothing from `into` after the move; the body uses the member. The folder is created again
// by the first bundle written. A second object for the same folder would delete the bundles of the
// first.
Bundles::Bundles(ContentSources& sources, std::filesystem::path into) : sources(sources), folder(std::move(into)) {
  std::filesystem::remove_all(folder);
}

void Bundles::AddShipped(const std::string& id, const std::vector<Asset>& assets) {
  const BundleFile file = Write(id, assets, folder);
  const Json row = {
      {"id", id}, {"Location", "Local"}, {"Hash", file.hash}, {"CRC", file.crc}, {"SizeInBytes", file.size}};
  sources.Add("AssetsConfig", {{"assetBundles", {row}}, {"assets", AssetRows(assets, "bundle", id)}}, "bundle " + id);
}

// The rows are also added to the server's own catalogue, so that the content can refer to them.
void Bundles::AddServed(const std::string& id, const std::vector<Asset>& assets,
                        const std::vector<std::string>& dependencies) {
  // The catalogue row has only id and location. Hash, CRC, size and dependencies go into the patch
  // row, under the same bundle id.
  const BundleFile file = Write(id, assets, folder);
  const Json row = {{"id", id}, {"Location", "Remote"}};
  sources.Add("AssetsConfig", {{"assetBundles", {row}}, {"assets", AssetRows(assets, "bundle", id)}}, "bundle " + id);
  const Json patch = {
      {"id", id},
      {"DependenciesAndroid", dependencies},
      {"HashAndroid", file.hash},
      {"CRCAndroid", file.crc},
      {"SizeInBytesAndroid", file.size}};
  sources.Add("AssetsPatchConfig", {{"assetBundles", {patch}}, {"assets", AssetRows(assets, "androidBundle", id)}},
              "bundle " + id);
}

// The one sprite starts at 0 0 and covers size by size, so the picture should be a square of that
// size. For size 256 the line is the name and "0 0 256 256".
core::Bytes Bundles::Atlas(const std::string& tag, const std::string& sprite, core::Bytes picture, int size) {
  return PackOf({{"Tag", BytesOf(tag)},
                 {"Picture", std::move(picture)},
                 {"Sprites", BytesOf(core::Concat(sprite, " 0 0 ", size, " ", size, "\n"))}});
}

core::Bytes Bundles::SpriteOfAtlas(const std::string& tag, const std::string& sprite) {
  return PackOf({{"Tag", BytesOf(tag)}, {"Name", BytesOf(sprite)}});
}

// JPEG has no alpha channel, so the alpha becomes a second, grey picture of the same size.
// `pixels` must hold width times height values with alpha in the top byte.
core::Bytes Bundles::JpegWithAlpha(const std::vector<std::uint32_t>& pixels, int width, int height) {
  constexpr std::uint32_t kOpaque = 0xff000000;
  std::vector<std::uint32_t> colours, alphas;
  for (std::uint32_t pixel : pixels) {
    colours.push_back(pixel | kOpaque);
    // Copies the alpha into all three colour bytes: 0x80 becomes 0x808080, and with the opaque top
    // byte 0xff808080.
    alphas.push_back((pixel >> 24) * 0x010101 | kOpaque);
  }
  return PackOf({{"JpgData", engine::EncodeJpeg(colours, width, height)},
                 {"AlphaJpgData", engine::EncodeJpeg(alphas, width, height)}});
}
