// Makes a content of thousands of songs out of the packed one, and a player who owns four of five songs:
//   manysongs COUNT CONTENT_FOLDER OUTPUT
// tools/many-songs runs it.
#include <filesystem>
#include <iostream>

#include "../pack/WriteDatabases.h"
#include "core/storage/AppFiles.h"
#include "core/storage/SafeFiles.h"
#include "core/text/ParseNumber.h"
#include "data/ProtoInput.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/rules/StubExternalLogicInstaller.h"
#include "logic/rules/VexorGameSetup.h"
#include "logic/testing/ManySongs.h"
#include "model/all.h"
#include "model/assets.h"
#include "model/beatmapsconfig.h"
#include "model/sharedlang.h"
#include "model/songconfig.h"
#include "model/vantor.commands/session.h"
#include "model/vantor.model.h"

using namespace lumaro;
namespace fs = std::filesystem;

namespace {

// Loads all databases of a folder.
void Load(const fs::path& folder, DrovikRoot& root) {
  // Each file is named after its database's short name. A database whose file gives no bytes is
  // skipped, and the others are read into the same root.
  for (const TypeInfo* type : AllRecords())
    if (type->kind == TypeInfo::Database)
      if (const auto bytes = ReadFile(folder / Concat(type->ShortName(), ".bytes"))) FromBytes(*bytes, *type, root);
}

// The new file takes no space on the disk.
void Link(const fs::path& file, const fs::path& copy) {
  // Collects every error of the hard link, not just the one for another disk, and then tries a
  // symbolic link. canonical gives an absolute path with links resolved, so the new link points at
  // the real file from any folder. The name `copy` must be free: if it is taken, both links fail,
  // and the second one throws.
  std::error_code isOtherDisk;
  fs::create_hard_link(fs::canonical(file), copy, isOtherDisk);
  if (isOtherDisk) fs::create_symlink(fs::canonical(file), copy);
}

// Gives copied songs their own titles, covers and notes.
class RowsOfCopies {
 public:
  // Keeps a reference, so the root must outlive this object. The managed folder is the one in the
  // output, and it must already hold the links to the original files, because CopyAsset looks for
  // them there.
  RowsOfCopies(DrovikRoot& root, fs::path managed) : root(root), managed(std::move(managed)) {}

  void Make(const logic::SongCopy& song) {
    const std::string& name = song.copy->idLabel;
    const auto title = DeepCopy(*song.original->SongTitleLoc());
    title->id = song.copy->SongTitleLoc_id = "song_" + name;
    // Takes the end of the name from its last hyphen and turns the hyphen into a space: a name
    // ending in "-12" adds " 12" to each translation. Without a hyphen, substr would throw.
    for (auto& text : title->translations) text.value += name.substr(name.rfind('-')).replace(0, 1, " ");
    titles.push_back(title);
    song.copy->CoverArtAsset_id = CopyAsset(*song.original->CoverArtAsset(), "cover_" + name, ".jpg");
    for (const auto& chart : song.charts)
      chart.copy->InteractionsAsset_id =
          CopyAsset(*chart.original->InteractionsAsset(), "notes_" + chart.copy->idLabel, ".bytes");
  }
  // Called once at the end, because each change of a table makes its next search slow.
  void Add() {
    for (const auto& title : titles) root.GetDb<sharedlang::LangConfig>()->translations.Add(title);
    for (const auto& asset : newAssets) root.GetDb<assets::AssetsConfig>()->assets.Add(asset);
  }

 private:
  std::string CopyAsset(const assets::EngineAsset& original, const std::string& id, const char* extension) {
    const auto copy = DeepCopy(original);
    copy->id = copy->name = id;
    newAssets.push_back(copy);
    const fs::path file = managed / (original.id + extension);
    // An asset without such a file still gets its new row, but no link.
    if (exists(file)) Link(file, managed / (id + extension));
    return id;
  }

  DrovikRoot& root;
  const fs::path managed;  // the folder of the files
  std::vector<Ptr<sharedlang::Translation>> titles;
  std::vector<Ptr<assets::EngineAsset>> newAssets;
};

// Adds copies of the first `originals` songs. The files beside the databases stay where they are.
void CopyContent(const fs::path& from, const fs::path& to, std::size_t originals, std::size_t copies) {
  fs::create_directories(to);
  // The iterator visits a folder before its contents, so each parent exists when something is put
  // into it.
  for (const fs::directory_entry& each : fs::recursive_directory_iterator(from)) {
    const fs::path copy = to / each.path().lexically_relative(from);
    if (each.is_directory()) fs::create_directory(copy);
    else Link(each.path(), copy);
  }
  DrovikRoot root;
  Load(from / "resources", root);
  RowsOfCopies rows(root, to / "resources/Managed");
  for (const logic::SongCopy& song : logic::CopySongs(*root.GetDb<songconfig::SongConfig>(), originals, copies))
    rows.Make(song);
  // Must come before WriteDatabases, because until here the new titles and assets exist only in
  // the lists of `rows`.
  rows.Add();
  WriteDatabases(root.GetDbs(), to / "resources");
}

std::size_t CountSongs(const fs::path& content) {
  DrovikRoot root;
  Load(content / "resources", root);
  return root.GetDb<songconfig::SongConfig>()->Songs.size();
}

// Directs the app's files to one folder for as long as the object lives. The constructor installs
// it and the destructor removes it, so saving must be finished before it goes out of scope.
class PlayersFolder final : public AppFiles {
 public:
  explicit PlayersFolder(std::string folder) : folder(std::move(folder)) { Install(this); }
  ~PlayersFolder() override { Install(nullptr); }
  std::string DataFolder() const override { return folder; }
  std::optional<std::string> BakedResource(const std::string&) const override { return {}; }

 private:
  const std::string folder;
};

// Takes the server's place. Requests are dropped and their callbacks never called, so nothing may
// wait for an answer. A local failure is thrown instead of being passed over.
class Offline final : public Object, public logic::IVexorServerHook {
 public:
  void OnLocalExecutionFailure(const logic::VexorResult& result) override { throw Error(result.ErrorMessage); }
  void ExecuteStartSessionCommand(Ptr<logic::StartSessionRequest>, Callback<Ptr<DrovikItem>>) override {}
  void ExecuteAuditCommand(Ptr<ExecuteVexorAuditReq>) override {}
  void ExecuteRpcCommand(Ptr<ExecuteVexorRpcReq>, Callback<Ptr<ExecuteVexorRpcResp>>) override {}
};

// Starts the first session of a new player, and adds the songs.
void MakePlayer(const fs::path& content, const fs::path& data, std::size_t songs) {
  fs::create_directories(data);
  // Declared before the client, so that it is installed when the client is created and removed
  // only after the client is destroyed.
  const PlayersFolder files(data);
  DrovikRoot& root = DefaultRoot();
  Load(content / "resources", root);
  const auto rules = New<logic::VexorLegacyClient>(
      logic::VexorClientSettings{
          .GameSetup = New<logic::VexorGameSetup>(logic::VexorConfig(), New<SystemClock>()),
          .Root = &root,
          .LocalStorage = {.FileName = "c_save_prod", .LogToLogger = false},
          .ExternalDiBindingsRegistra = New<logic::StubExternalLogicInstaller>("prod")},
      logic::MyProfileTO::info, New<Offline>());
  const auto session = New<vantor::commands::StartVexorSessionRequest>(root);
  session->clide = "collector";
  session->session = New<vantor::model::PlayerSessionTO>(root);
  rules->StartSession(session);
  auto& profile = static_cast<logic::MyProfileTO&>(rules->Context().BaseProfileTO());
  logic::OwnSongs(profile, *root.GetDb<songconfig::SongConfig>(), songs);
  // The songs were added to the profile in the client's own context, so this save includes them.
  // The flush has to follow while `files` is still installed.
  rules->ForceSave();
  SafeFiles::Flush();
}

}  // namespace

int main(int argc, char** argv) {
  const auto songs = argc == 4 ? ParseNumber<std::uint32_t>(argv[1]) : std::nullopt;
  if (!songs) {
    std::cerr << "usage: manysongs COUNT CONTENT_FOLDER OUTPUT\n";
    return 2;
  }
  try {
    const fs::path shipped = fs::canonical(argv[2]), output = fs::absolute(argv[3]);
    fs::create_directories(output);
    const std::size_t originals = CountSongs(shipped);
    // The min keeps the unsigned subtraction from wrapping. With 40 packed songs, a COUNT of 5000
    // gives 4960 copies, and a COUNT of 30 gives none.
    const std::size_t copies = *songs - std::min<std::size_t>(*songs, originals);
    CopyContent(shipped, output / "content", originals, copies);
    CopyContent(shipped / "../served", output / "served", originals, copies);  // the server needs the same songs
    // Comes last, because it loads the content written above. The division rounds down: of 5000
    // songs the player owns 4000, and of 7 songs 5.
    MakePlayer(output / "content", output / "player", *songs * 4 / 5);
    return 0;
  } catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
  }
}
