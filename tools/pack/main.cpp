// Turns the sources in content/ and what the sound maker heard in them into the databases and pictures that ship with
// the game: pack SCHEMA_FOLDER CONTENT_FOLDER SOUNDS_FOLDER OUTPUT_FOLDER Refuses what would break in the players'
// hands: unknown fields, wrong values, rows that are not there.
#include <iostream>

#include "Songs.h"
#include "WriteDatabases.h"
#include "art/Cosmetics.h"
#include "art/EventPictures.h"
#include "art/NewsPictures.h"
#include "art/RewardPictures.h"
#include "core/Files.h"
#include "data/DrovikJson.h"
#include "engine/render/ImageFile.h"
#include "model/all.h"

namespace {

const kestrun::TypeInfo* DatabaseType(std::string_view name) {
  for (auto* type : kestrun::AllRecords())
    if (type->kind == kestrun::TypeInfo::Database && type->ShortName() == name) return type;
  return nullptr;
}

void WritePicture(const lumaro::RewardPicture& picture, const std::filesystem::path& folder) {
  const std::filesystem::path file = folder / (picture.name + ".png");
  // only this program can change it
  if (exists(file) && last_write_time(file) > std::filesystem::last_write_time("/proc/self/exe")) return;
  core::WriteFile(file, engine::EncodePng(picture.paint(), picture.width, picture.height));
}

// Painted again only when this program has changed.
void WriteCosmetics(const std::filesystem::path& folder) {
  if (exists(folder) && last_write_time(folder) > std::filesystem::last_write_time("/proc/self/exe")) return;
  create_directories(folder);
  for (const auto& files : {lumaro::MakeCosmeticFiles(), lumaro::MakeEventFiles(), lumaro::MakeNewsFiles()})
    for (const lumaro::ShippedFile& file : files) core::WriteFile(folder / (file.name + ".bytes"), file.bytes);
}

int Pack(const std::string& schemaFolder, const std::filesystem::path& content, const std::filesystem::path& sounds,
         const std::filesystem::path& output) {
  Schema schema;
  schema.ReadFolder(schemaFolder);
  schema.Resolve();
  ContentSources sources(schema);
  sources.ReadFolder(content);
  sources.ReadFolder(sounds / "rows");
  Songs songs(sources, sounds / "songs");
  songs.Add(content / "songs/catalogue.json");
  const std::vector<lumaro::RewardPicture> pictures = lumaro::RewardPictures();
  for (const auto& picture : pictures)
    sources.Add(
        "AssetsConfig", {{"assets", {{{"id", picture.name}, {"name", picture.name}}}}}, "picture " + picture.name);
  auto databases = sources.Finish();
  for (auto& mistake : sources.mistakes) std::cerr << mistake << '\n';
  if (!sources.mistakes.empty()) return 1;

  kestrun::DrovikRoot root;
  songs.WriteCovers(output / "Managed");
  for (const auto& picture : pictures) WritePicture(picture, output / "Managed");
  WriteCosmetics(output / "Shipped");
  std::vector<kestrun::Ptr<kestrun::ProtoItem>> packed;
  for (auto& [name, json] : databases)
    packed.push_back(kestrun::DrovikJson::Deserialize(json.dump(), *DatabaseType(name), root));
  WriteDatabases(packed, output);
  return 0;
}

}  // namespace

int main(int argc, char** argv) {
  if (argc != 5) {
    std::cerr << "usage: pack SCHEMA_FOLDER CONTENT_FOLDER SOUNDS_FOLDER OUTPUT_FOLDER\n";
    return 2;
  }
  try {
    return Pack(argv[1], argv[2], argv[3], argv[4]);
  } catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
  }
}
