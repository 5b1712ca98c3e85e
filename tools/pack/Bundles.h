#pragma once
#include "ContentSources.h"
#include "core/storage/Files.h"

// Writes asset bundles, and adds their rows to the content. The rows of shipped bundles are added to the asset
// catalogue, and those of the server's bundles to the catalogue's patch.
class Bundles {
 public:
  struct Asset {
    std::string id;         // the asset's id in the catalogue
    std::string extension;  // tells the game how to read the asset: ".jpg"
    core::Bytes bytes;
  };

  // Empties the folder. A changed bundle gets a new name, so old files would otherwise remain.
  Bundles(ContentSources& sources, std::filesystem::path folder);
  void AddShipped(const std::string& id, const std::vector<Asset>& assets);
  void AddServed(const std::string& id, const std::vector<Asset>& assets,
                 const std::vector<std::string>& dependencies = {});

  // Creates files of the game's own formats. They are packs with named fields.
  static core::Bytes Atlas(const std::string& tag, const std::string& sprite, core::Bytes picture, int size);
  static core::Bytes SpriteOfAtlas(const std::string& tag, const std::string& sprite);
  static core::Bytes JpegWithAlpha(const std::vector<std::uint32_t>& pixels, int width, int height);

 private:
  ContentSources& sources;
  const std::filesystem::path folder;
};
