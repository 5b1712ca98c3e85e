#pragma once
#include "ContentSources.h"
#include "core/Files.h"

// Writes asset bundles, and adds their rows to the content. Those that ship go into the asset catalogue, those of the
// server into the catalogue's patch.
class Bundles {
 public:
  struct Asset {
    std::string id;         // in the catalogue
    std::string extension;  // tells the game how to read it: ".jpg"
    core::Bytes bytes;
  };

  // The folder is emptied: a changed bundle has another name, and its older files would pile up.
  Bundles(ContentSources& sources, std::filesystem::path folder);
  void AddShipped(const std::string& id, const std::vector<Asset>& assets);
  void AddServed(const std::string& id, const std::vector<Asset>& assets,
                 const std::vector<std::string>& dependencies = {});

  // The files of the game's own kinds: packs with named fields.
  static core::Bytes Atlas(const std::string& tag, const std::string& sprite, core::Bytes picture, int size);
  static core::Bytes SpriteOfAtlas(const std::string& tag, const std::string& sprite);
  static core::Bytes JpegWithAlpha(const std::vector<std::uint32_t>& pixels, int width, int height);

 private:
  ContentSources& sources;
  const std::filesystem::path folder;
};
