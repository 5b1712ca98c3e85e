#include <filesystem>

#include "engine/app/ScriptedServices.h"
#include "game/config/DeveloperSettings.h"
#include "game/devtools/musiclibrary/MusicKitDebugScreen.h"
#include "game/devtools/musiclibrary/MusicKitUIExportSongs.h"
#include "game/robot/OnlineGameForTests.h"
#include "game/services/musiclibrary/MusicKitController.h"
#include "game/services/musiclibrary/MusicKitSongSearcher.h"
#include "game/services/musiclibrary/MusicKitTokenCommands.h"
#include "model/config/songs.h"

namespace lumaro {

namespace {

template <class T> Task<> Keep(Task<T> task, std::shared_ptr<T> result) { *result = co_await std::move(task); }

class MusicLibraryDebug : public OnlineGameTest {
 protected:
  std::vector<std::string> Options() const override {
    std::vector<std::string> words = OnlineGameTest::Options();
    words.insert(words.end(), {"--music-library", "subscribed"});
    return words;
  }
  static std::string Names(const std::vector<std::string>& files) {
    std::string names;
    for (const std::string& file : files) names += std::filesystem::path(file).filename().string() + " ";
    return names;
  }
  static std::vector<std::string>& Shared() {
    auto& sheet = PlatformServices::Current().shareSheet;
    if (!As<ScriptedShareSheet>(sheet.get())) sheet = std::make_unique<ScriptedShareSheet>();
    return As<ScriptedShareSheet>(sheet.get())->shared;
  }
  template <class T> T ResultOf(Task<T> task) {
    const auto result = std::make_shared<T>();
    const TaskHandle running = Ask<ICoroutineRunner>().StartCoroutine(Keep(std::move(task), result));
    EXPECT_TRUE(Until([&] { return running.Done(); }));
    return *result;
  }
  static std::string TextOf(const std::string& file) {
    const Bytes bytes = ReadFile(file).value_or(Bytes());
    return {bytes.begin(), bytes.end()};
  }
};

TEST_F(MusicLibraryDebug, ShowsAndExportsWhatTheServiceSays) {
  PressEntry("QA/Music library");
  Picture("music-debug-menu");
  Tap("Menu/Entry");
  EXPECT_EQ(Read("Status/Text"), "DEVELOPER TOKEN:NOT SET\nUSER TOKEN:NOT SET");
  Tap("Status/SignIn");
  EXPECT_EQ(Read("Status/Text"), "DEVELOPER TOKEN:[Token:OK] [Exp:False]\nUSER TOKEN:[Token:OK] [Exp:False]");
  PressBack();

  Tap(*FindAll("Menu/Entry").at(1));
  ASSERT_TRUE(Until([] { return !FindAll("Library/List").empty(); }));
  Wait(0.5f);
  Picture("music-debug-library");
  EXPECT_EQ(Read(*FindAll("Library/List").at(0)).substr(0, 32), "STOREFRONT: gb | PLAYLISTS | Eve");
  Tap("Library/Buttons/Export");
  EXPECT_EQ(Names(Shared()), "GetPlaylists.txt Playlist-p.evenings.txt Playlist-p.running.txt ");
  Tap("Library/Buttons/ExportSimple");
  EXPECT_TRUE(TextOf(Shared().at(0)).starts_with("PLAYLIST: Evenings\n0: "));
  PressBack();

  Tap(*FindAll("Menu/Entry").at(2));
  ASSERT_TRUE(Until([] { return !FindAll("Storefronts/List").empty(); }));
  Tap("Storefronts/Buttons/Export");
  EXPECT_EQ(Names(Shared()), "Storefronts.txt StorefrontsCSV.txt StorefrontsResultJson.txt ");
  EXPECT_EQ(TextOf(Shared().at(1)), "de,\"Country de\"\ngb,\"Country gb\"\nus,\"Country us\"\n");
}

// Only two songs have no ids in the content: "minnows", and "lighthouse", which the server adds.
TEST_F(MusicLibraryDebug, AnExportFindsTheIdsOfNewSongsOnce) {
  const auto& songs = Ask<songconfig::SongConfig>();
  const auto exportSongs = [&] {
    PressEntry("QA/Music library");
    Tap(*FindAll("Menu/Entry").at(3));
    Tap("Export/All", 0.5f);
    EXPECT_TRUE(Until([] { return Read("Export/Status") == "Export Complete"; }));
    Picture("music-debug-export");
    Tap("Export/Share");
    PressBack();
    Tap("Top/Close");
    std::string found;
    for (const std::string& file : Shared())
      for (const auto& record : MusicKitSongExportedCSVDataImportResult::ImportDataFromFile(file, songs).SongData)
        found += Concat(record.SongTemplate->idLabel, " ", record.StorefrontId, ", ");
    return found;
  };
  const std::string found = exportSongs();
  EXPECT_EQ(found, "minnows de, minnows gb, minnows us, lighthouse de, lighthouse gb, lighthouse us, ");
  EXPECT_EQ(exportSongs(), found);
}

TEST_F(MusicLibraryDebug, NamesFromTheServiceCannotForgeRows) {
  const auto& songs = Ask<songconfig::SongConfig>();
  config::SongTemplate& song = *Beatmap("kites")->Song();
  musickit::SongSearcher_AllSongsInAllStorefronts found;
  auto& entry = found.SongInAllStorefrontBySongId[song.id];
  musickit::Song there;
  there.id = "7";
  there.attributes = musickit::Song::Attributes();
  there.attributes->name = "|Kites||\n1||gb||8||x||y||z|";
  there.attributes->artistName = "Nobody";
  entry.SongInAllStorefronts.SongByStorefronts["gb"] = {"", "gb", {there, there}};
  const std::string file = Application::PersistentDataPath() + "/songs.txt";
  Export(found, file);
  const auto read = MusicKitSongExportedCSVDataImportResult::ImportDataFromFile(file, songs);
  ASSERT_EQ(read.SongData.size(), 1u);
  EXPECT_EQ(read.SongData[0].Name, "Kites| 1|gb|8|x|y|z");
  EXPECT_EQ(read.SongData[0].ExportString(), Concat(song.id, "||gb||7||||Kites| 1|gb|8|x|y|z||Nobody||Unknown"));

  // The service does not have the song. Such a song only gets a line when all searches were answered.
  entry.SongInAllStorefronts.SongByStorefronts.clear();
  EXPECT_EQ(ExportLines(found, /*withMissingSongs=*/true), Concat(song.id, "||||||||||\n"));
  entry.AllAnswered = false;
  EXPECT_EQ(ExportLines(found, /*withMissingSongs=*/true), "");
}

TEST_F(MusicLibraryDebug, TokensComeFromTheGameServerOrADevelopersOwn) {
  auto& controller = Ask<musickit::MusicKitController>();
  Ask<DeveloperSettings>().Debug_MusicKitLocalDeveloperTokenServerLocal.SetValue(true);
  EXPECT_EQ(ResultOf(controller.SignIn()).Error, "");
  EXPECT_FALSE(server->Said("GetMusicKitDeveloperToken"));
  std::string token;
  Ask<Signal<musickit::GetMusicKitExtensionCodeAuthenticationEvent>>().Dispatch(
      {{&controller,
        [&token](const Ptr<vantor::commands::GetMusicKitAuthentication_Resp>& answer) { token = answer->token; }}});
  EXPECT_TRUE(Until([&] { return !token.empty(); }));
}

TEST_F(MusicLibraryDebug, SongsAreFoundByTheirNumbers) {
  auto& controller = Ask<musickit::MusicKitController>();
  auto& searcher = controller.SongSearcher();
  EXPECT_EQ(ResultOf(searcher.SearchByISRCCoroutine("")).Error, "Blank ISRC");
  EXPECT_EQ(
      ResultOf(searcher.SearchByISRCCoroutine("XXLUM2600001")).Songs.at(0).attributes->name, "Kites over Velmora");
  EXPECT_FALSE(ResultOf(searcher.SearchByISRCCoroutine("XXLUM0000000")).HasSongs());

  musickit::Storefront home;
  home.id = "gb";
  const auto all = ResultOf(searcher.SearchAllGameSongsInAllStorefronts({home}));
  EXPECT_EQ(all.SongInAllStorefrontBySongId.size(), Ask<songconfig::SongConfig>().Songs.size());
  Shared().clear();
  Ask<ICoroutineRunner>().StartCoroutine(ExportToShareSheet(all));
  EXPECT_NE(TextOf(Shared().at(0)).find("||gb||900000001||"), std::string::npos);
  EXPECT_TRUE(ResultOf(controller.GatherMusicKitInformation())
                  .starts_with("----- MusicKit Information -----\n[ StoreFront id:gb "));

  server->Control("music?how=Unauthorised");
  const auto none = ResultOf(searcher.SearchAllGameSongsInAllStorefronts({home}));
  EXPECT_EQ(none.SongInAllStorefrontBySongId.size(), 1u) << "without a token it does not go on";
}

}  // namespace

}  // namespace lumaro
