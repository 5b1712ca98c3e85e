// Tests the command line, and the effect of its options on the whole game.
#include "game/config/DeviceSettings.h"
#include "game/robot/GameForTests.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "net/hub/GameClock.h"

namespace lumaro {

namespace {

TEST(LaunchOptions, AWrongWordIsRefused) {
  const std::vector<std::string> cases[] = {
      {"--nothing"},     {"--start"},         {"--start", "Quickly"},
      {"--size", "540"}, {"--accuracy", "2"}, {"--music-library", "Missing"}};
  for (const auto& words : cases) EXPECT_THROW(LaunchOptions::Read(words), Error) << words.back();
  EXPECT_THROW(StartApplication(LaunchOptions::Read({"--date", "2027-02-30"})), Error);
}

TEST(LaunchOptions, OnlyAPersonPlaysWithThePersonsData) {
  const struct {
    std::vector<std::string> words;
    bool isPerson;
  } cases[] = {
      {{}, true},
      {{"--developer", "--endpoint", "127.0.0.1:1"}, true},
      {{"--robot"}, false},
      {{"--accuracy", "0.5"}, false},
      {{"--walk", "10"}, false},
      {{"--tap-all", "New"}, false},
      {{"--headless"}, false},
      {{"--developer", "--start", "AutoPlay"}, false},
      {{"--developer", "--start", "Performance"}, false},
      {{"--developer", "--remote-control"}, false}};
  for (const auto& c : cases)
    EXPECT_EQ(LaunchOptions::Read(c.words).app.dataFolder.empty(), !c.isPerson) << (c.isPerson ? "" : c.words.back());
}

TEST(LaunchOptions, WithADateAPersonPlaysOnACopyOfTheirGame) {
  const std::filesystem::path home = testing::TempDir() + Concat("/home-", getpid());
  setenv("XDG_DATA_HOME", home.c_str(), /*replace=*/1);
  const std::filesystem::path save = home / "lumaro/save";
  create_directories(save.parent_path());
  core::WriteTextFile(save, "today");
  StartApplication(LaunchOptions::Read({"--date", "2027-02-03"}));
  const std::filesystem::path copy = std::filesystem::path(Application::PersistentDataPath()) / "save";
  EXPECT_TRUE(exists(copy));
  core::WriteTextFile(copy, "the future");
  EXPECT_EQ(core::ReadFile(save)->size(), 5u) << "it is still the one of today";
  remove_all(home);
  unsetenv("XDG_DATA_HOME");
}

TEST(LaunchOptions, WithoutHomeThePersonsDataIsNotInTheCurrentFolder) {
  const char* const home = std::getenv("HOME");
  const std::string before = home ? home : "";
  unsetenv("HOME");
  unsetenv("XDG_DATA_HOME");
  EXPECT_TRUE(LaunchOptions::Read({}).app.dataFolder.starts_with("/")) << LaunchOptions::Read({}).app.dataFolder;
  if (home) setenv("HOME", before.c_str(), /*replace=*/1);
}

TEST(LaunchOptions, TheStartupTypeHoldsOverTheBuildSettings) {
  LaunchOptions options = LaunchOptions::Read({"--start", "SongList"});
  options.app.dataFolder.clear();
  StartApplication(options);
  StartGame(options);
  EXPECT_TRUE(AppProfile::ShowsDebugSongList());
}

TEST(LaunchOptions, ATypeThatOpensNoMenusNeedsTheDevelopersTools) {
  for (const char* type : {"Performance", "AutoPlay"}) {
    LaunchOptions options = LaunchOptions::Read({"--start", type});
    options.app.dataFolder.clear();
    StartApplication(options);
    EXPECT_THROW(StartGame(options), Error) << type;
  }
}

TEST(LaunchOptions, TheConsolesSettingsHoldOnlyForDevelopers) {
  const auto prefs = New<MemoryPrefsStorage>();
  const auto startWith = [&](const std::vector<std::string>& words) {
    LaunchOptions options = LaunchOptions::Read(words);
    options.app.dataFolder.clear();
    StartApplication(options);
    return New<DeviceSettings>(prefs);
  };
  const auto developers = startWith({"--developer"});
  developers->DebugSettings_PaymentsNoSKUs.SetValue(true);
  developers->SoundEnabled.SetValue(false);
  const auto players = startWith({});
  EXPECT_FALSE(players->DebugSettings_PaymentsNoSKUs.Value()) << "no price would ever appear";
  EXPECT_FALSE(players->SoundEnabled.Value());
  EXPECT_TRUE(startWith({"--developer"})->DebugSettings_PaymentsNoSKUs.Value());
}

using DevelopersGame = GameTest;

TEST_F(DevelopersGame, StartsOnTheGivenDateAndAcceptsCheats) {
  EXPECT_TRUE(Ask<IGameClock>().Now().ToString().starts_with(kDate));
  Own("comet");
  EXPECT_TRUE(Ask<logic::UserBeatmaps>().GetOwnedBeatmap(Beatmap("comet")));
}

class PlayersGame : public GameTest {
  bool IsDeveloper() const override { return false; }
};

TEST_F(PlayersGame, RefusesCheats) {
  EXPECT_THROW(Own("comet"), Error);
  EXPECT_FALSE(Ask<logic::UserBeatmaps>().GetOwnedBeatmap(Beatmap("comet")));
}

}  // namespace

}  // namespace lumaro
