// Creates the game's databases, pictures and bundles from content/ and from the output of the sound maker. It first
// writes everything that ships with the game, and then the same with content/served/, for the local server. It stops at
// unknown fields, wrong values and missing rows.
#include <zlib.h>

#include <future>
#include <iostream>
#include <set>

#include "LooseFiles.h"
#include "NextWeek.h"
#include "Songs.h"
#include "Texts.h"
#include "WriteDatabases.h"
#include "art/Cosmetics.h"
#include "art/EventPictures.h"
#include "art/NewsPictures.h"
#include "art/RewardPictures.h"
#include "core/storage/Files.h"
#include "data/DrovikJson.h"
#include "data/ProtoInput.h"
#include "engine/assets/PackWriter.h"
#include "engine/render/ImageFile.h"
#include "logic/campaign/boxes/GachaBoxTemplateLogicExtensions.h"
#include "logic/promos/deeplinks/GiftFaults.h"
#include "model/all.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/liveopsbundleconfig.h"

namespace {

namespace fs = std::filesystem;

struct Folders {
  fs::path content, sounds;  // input folders
  fs::path shipped, served;  // output folders
  fs::path Managed() const { return shipped / "resources/Managed"; }
};

using kestrun::liveopsdeeplinkrewardconfig::LiveOpsDeeplinkRewardConfig;

constexpr const char* kBucketVersion = "1";  // part of the address of all served bundles
constexpr std::string_view kServedImages = "served://images/";
constexpr std::string_view kPictureKeptAsJpeg = "decal_star";  // its transparency is a second JPEG

const kestrun::TypeInfo* DatabaseType(std::string_view name) {
  for (auto* type : kestrun::AllRecords())
    if (type->kind == kestrun::TypeInfo::Database && type->ShortName() == name) return type;
  return nullptr;
}

void WritePicture(const lumaro::RewardPicture& picture, const fs::path& folder) {
  const bool asJpeg = picture.name == kPictureKeptAsJpeg;
  const fs::path file = folder / (picture.name + (asJpeg ? ".asset" : ".png"));
  if (IsUpToDate(file)) return;
  const std::vector<std::uint32_t> pixels = picture.paint();
  core::WriteFile(file, asJpeg ? Bundles::JpegWithAlpha(pixels, picture.width, picture.height)
                               : engine::EncodePng(pixels, picture.width, picture.height));
}

// Returns an empty light box.
Bundles::Asset PlaceholderCover(const std::string& id, const char* papers) {
  constexpr int kSize = 128;
  const lumaro::LightBox::Wishes empty{
      .ground = lumaro::LightBox::Ground::None, .figure = lumaro::LightBox::Figure::None};
  std::vector<std::uint32_t> pixels =
      lumaro::LightBox::FromSeed(1, lumaro::PapersNamed(papers), empty).Paint(kSize, kSize);
  // Reduces the brightness to a quarter.
  for (std::uint32_t& pixel : pixels) pixel = 0xff000000 | (pixel & 0xfcfcfc) >> 2;
  return {id, ".jpg", engine::EncodeJpeg(pixels, kSize, kSize)};
}

// The game compares each of an emoji's files with its CRC.
void AddChecksums(Json& emojiConfig, const fs::path& images) {
  for (Json& skeleton : emojiConfig["LiveOpsEmojiSkeletons"]) {
    for (const char* file : {"SpriteAtlas", "SpriteAtlasTxt", "Json"}) {
      const std::string url = skeleton.at(file).at("url");
      if (!url.starts_with(kServedImages)) continue;
      const core::Bytes bytes = core::ReadFile(images / url.substr(kServedImages.size())).value();
      skeleton[file]["crc"] = crc32_z(0, bytes.data(), bytes.size());
    }
  }
}

void AddShippedRows(ContentSources& sources, Songs& songs, const Folders& folders) {
  sources.ReadFolder(folders.sounds / "rows");
  songs.AddShipped(folders.content / "songs/catalogue.json", folders.sounds, folders.Managed());
  for (const lumaro::RewardPicture& picture : lumaro::RewardPictures())
    sources.Add(
        "AssetsConfig", {{"assets", {{{"id", picture.name}, {"name", picture.name}}}}}, "picture " + picture.name);
  Bundles(sources, folders.shipped / "streaming/AssetBundles")
      .AddShipped(
          "placeholders", {PlaceholderCover("cover_not_loaded", "dusk"), PlaceholderCover("cover_hidden", "rain")});
}

std::map<std::string, Json> Finish(ContentSources& sources) {
  auto databases = sources.Finish();
  if (sources.mistakes.empty())
    for (const Texts::Mistake& mistake : Texts::FindMistakes(databases["LangConfig"]))
      sources.mistakes.push_back(core::Concat(
          sources.LineOfRow("LangConfig." + mistake.table, mistake.id), ": \"", mistake.id, "\" ", mistake.what));
  constexpr std::size_t kMostShown = 10;
  const std::size_t count = sources.mistakes.size();
  for (std::size_t i = 0; i < std::min(count, kMostShown); ++i) std::cerr << sources.mistakes[i] << '\n';
  if (count > kMostShown) throw std::runtime_error(core::Concat("and ", count - kMostShown, " more"));
  if (count > 0) throw std::runtime_error("The content has mistakes");
  return databases;
}

// A gift that players could not collect would get lost with its gems.
void CheckGifts(kestrun::DrovikRoot& root) {
  std::string faults;
  for (const auto& gift : root.GetDb<LiveOpsDeeplinkRewardConfig>()->LiveOpsDeeplinkRewards)
    for (const std::string& fault :
         lumaro::logic::FindGiftFaults(gift, *root.GetDb<kestrun::config::GameConfig>(), /*testSong=*/[](auto&...) {}))
      faults += "LiveOpsDeeplinkRewardConfig: " + fault + "\n";
  if (!faults.empty())
    throw std::runtime_error(faults + "src/logic/promos/deeplinks/GiftFaults.h says what a gift can hold");
}

void CheckBundles(kestrun::DrovikRoot& root) {
  using namespace kestrun;
  for (const auto& bundle : root.GetDb<liveopsbundleconfig::LiveOpsBundleConfig>()->LiveOpsBundles)
    if (const auto* generic = As<const liveopsbundleconfig::GenericLiveOpsBundleTemplate>(&bundle))
      for (const config::BaseRewardTemplate& reward : generic->rewards)
        if (const auto* box = As<const config::GachaBoxRewardTemplate>(&reward);
            box && lumaro::logic::BoxTests::TestIsWishlistBox(box->GachaBox()))
          throw std::runtime_error(core::Concat(
              "LiveOpsBundleConfig: \"", bundle.idLabel, "\" contains a box for wishes. ",
              "Players without enough wishes would pay for it and not get it."));
}

fs::path DatabaseFile(const fs::path& folder, const kestrun::TypeInfo& type) {
  return folder / core::Concat(type.ShortName(), ".bytes");
}

// The game would take an empty database in place of one that is too large for it.
void ReadBack(const std::vector<kestrun::Ptr<kestrun::ProtoItem>>& databases, const fs::path& folder) {
  for (const auto& database : databases) {
    const fs::path file = DatabaseFile(folder, database->Type());
    kestrun::DrovikRoot root;
    try {
      kestrun::FromBytes(core::ReadFile(file).value(), database->Type(), root);
    } catch (const kestrun::DecodeError& error) {
      throw std::runtime_error(core::Concat("The game cannot read ", file.string(), ": ", error.what()));
    }
  }
}

void Write(const std::map<std::string, Json>& databases, const fs::path& folder) {
  kestrun::DrovikRoot root;
  std::vector<kestrun::Ptr<kestrun::ProtoItem>> packed;
  for (auto& [name, json] : databases) {
    packed.push_back(kestrun::DrovikJson::Deserialize(json.dump(), *DatabaseType(name), root));
    static_cast<kestrun::DrovikDatabase&>(*packed.back()).RegisterToRoot(root);
  }
  CheckGifts(root);
  CheckBundles(root);
  create_directories(folder);
  WriteDatabases(packed, folder);
  for (const kestrun::TypeInfo* type : kestrun::AllRecords())
    if (type->kind == kestrun::TypeInfo::Database && !databases.contains(std::string(type->ShortName())))
      remove(DatabaseFile(folder, *type));
  ReadBack(packed, folder);
}

// The pictures of rewards lie beside the databases. What was deleted must not stay in the game.
void RemoveDeleted(const Folders& folders) {
  const fs::path made = folders.shipped / "resources";
  if (!exists(made)) return;
  std::set<std::string> pictures;
  for (const lumaro::RewardPicture& picture : lumaro::RewardPictures()) pictures.insert(picture.name);
  std::vector<fs::path> deleted;
  for (const fs::directory_entry& entry : fs::recursive_directory_iterator(made)) {
    const fs::path& file = entry.path();
    const bool isOldPicture = file.extension() == ".png" && !pictures.contains(file.stem());
    const bool isOldTemplate = file.extension() == ".json";               // older builds have copied them
    const bool isNotes = file.filename().string().starts_with("notes_");  // those of all songs are written anew
    if (isOldPicture || isOldTemplate || isNotes) deleted.push_back(file);
  }
  for (const fs::path& file : deleted) remove(file);
}

// The templates are hundreds of small files. The game gets them as one, because a hard disk needs 10 ms to find a file.
void PackResources(const Folders& folders) {
  const fs::path from = folders.content / "resources", to = folders.shipped / "resources";
  const std::set<fs::path> files(begin(fs::recursive_directory_iterator(from)), {});
  engine::PackWriter templates;
  for (const fs::path& file : files) {
    const fs::path name = relative(file, from);
    if (file.extension() == ".json") {
      templates.Add(fs::path(name).replace_extension(), "", "", core::ReadFile(file).value());
    } else if (is_regular_file(file)) {
      create_directories((to / name).parent_path());
      copy_file(file, to / name, fs::copy_options::overwrite_existing);
    }
  }
  core::WriteFile(to / "Templates.pack", templates.Finish());
}

// The game would show an empty rectangle.
void CheckPictures(const ContentSources& sources, const Folders& folders) {
  for (const auto& [url, place] : sources.pictures) {
    const std::string name = url.substr(url.rfind('/') + 1);
    const fs::path file =
        url.starts_with(kServedImages)
            ? folders.served / "images" / name
            : folders.shipped / "resources/Shipped" / (name + ".bytes");
    if (!exists(file)) throw std::runtime_error(place + ": no file of content/art/ draws " + url);
  }
}

void PackShipped(const Schema& schema, const Folders& folders) {
  RemoveDeleted(folders);
  ContentSources sources(schema);
  sources.ReadFolder(folders.content);
  Songs songs(sources);
  AddShippedRows(sources, songs, folders);
  const auto databases = Finish(sources);
  for (const std::string& line : Texts::CountMissing(databases.at("LangConfig"))) std::cerr << line << '\n';
  Write(databases, folders.shipped / "resources");
  PackResources(folders);
  // Painted one after the other, the pictures would take as long as everything else that the first build does at its
  // end.
  std::vector<std::future<void>> painters;
  for (const lumaro::RewardPicture& picture : lumaro::RewardPictures())
    painters.push_back(std::async(std::launch::async, WritePicture, picture, folders.Managed()));
  WriteLooseFiles(
      folders.shipped / "resources/Shipped", ".bytes",
      {&lumaro::MakeCosmeticFiles, &lumaro::MakeEventFiles, &lumaro::MakeNewsFiles, &lumaro::MakeBundleFiles});
  for (std::future<void>& painter : painters) painter.get();
  CheckPictures(sources, folders);
}

void PackServed(const Schema& schema, const Folders& folders) {
  ContentSources sources(schema);
  sources.ReadFolder(folders.content, folders.content / "served");
  Songs songs(sources);
  AddShippedRows(sources, songs, folders);
  Bundles bundles(sources, folders.served / "bundles" / kBucketVersion / "Android");
  songs.AddServed(
      folders.content / "served/songs/catalogue.json", folders.sounds / "served", folders.served / "assets", bundles);
  sources.Add(
      "AssetsPatchConfig", {{"downloadUrl", "served://bundles"}, {"downloadBucketVersion", kBucketVersion}}, "bundles");
  WriteLooseFiles(folders.served / "images", "", {&lumaro::MakeServedCosmeticFiles, &lumaro::MakeServedEventFiles});
  auto databases = Finish(sources);
  CheckPictures(sources, folders);
  AddChecksums(databases["LiveOpsEmojiConfig"], folders.served / "images");
  Write(databases, folders.served / "resources");
}

// Writes only databases, which use the pictures and songs of the shipped content, and a list of what has changed.
void PackNextWeek(const Schema& schema, const Folders& folders, unsigned number) {
  ContentSources sources(schema);
  sources.ReadFolder(folders.content);
  Songs songs(sources);
  AddShippedRows(sources, songs, folders);
  const NextWeek week(schema, sources.Parts(), number);
  ContentSources content = week.Content();
  Write(Finish(content), folders.served / "resources");
  std::string changes;
  for (const std::string& change : week.changes) changes += change + "\n";
  core::WriteTextFile(folders.served / "changes.txt", changes);
}

}  // namespace

int main(int argc, char** argv) {
  if (argc != 6 && argc != 7) {
    std::cerr << "usage: pack SCHEMA_FOLDER CONTENT_FOLDER SOUNDS_FOLDER SHIPPED_OUTPUT SERVED_OUTPUT\n"
                 "       pack SCHEMA_FOLDER CONTENT_FOLDER SOUNDS_FOLDER SHIPPED_OUTPUT NEXT_OUTPUT WEEK\n";
    return 2;
  }
  try {
    Schema schema;
    schema.ReadFolder(argv[1]);
    schema.Resolve();
    const Folders folders{argv[2], argv[3], argv[4], argv[5]};
    if (argc == 7) {
      PackNextWeek(schema, folders, static_cast<unsigned>(std::stoul(argv[6])));
      return 0;
    }
    PackShipped(schema, folders);
    PackServed(schema, folders);
    return 0;
  } catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
  }
}
