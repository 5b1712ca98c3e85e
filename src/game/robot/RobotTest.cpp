#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>

#include "core/storage/Files.h"
#include "core/text/Concat.h"

// Starts the whole game as a player would, and plays from the first screen to the results and back to the menu.
namespace lumaro {

namespace {

struct Played {
  int status;
  std::string output;
};

class WholeGame : public ::testing::Test {
 protected:
  const std::string program = std::filesystem::canonical("/proc/self/exe").parent_path() / "play";
  const std::string data = Concat(testing::TempDir(), "/whole-game-", getpid());
  // A crashed test program with the same process id may have left this folder.
  WholeGame() { std::filesystem::remove_all(data); }
  ~WholeGame() override { std::filesystem::remove_all(data); }

  Played Start(const std::string& options, const std::string& before = "timeout --foreground -s KILL 900") const {
    Played run{-1, {}};
    FILE* output = popen(Concat(before, " \"", program, "\" --data ", data, " ", options, " 2>&1").c_str(), "r");
    for (char some[4096]; std::size_t size = std::fread(some, 1, sizeof some, output);) run.output.append(some, size);
    const int status = pclose(output);
    run.status = WIFEXITED(status) ? WEXITSTATUS(status) : -1;
    return run;
  }
  static bool Has(const Played& run, std::string_view text) { return run.output.find(text) != std::string::npos; }
};

TEST_F(WholeGame, WhatWasReachedOutlivesKillsAndADamagedSave) {
  Played first = Start("--robot --headless --thumbs");
  EXPECT_EQ(first.status, 0) << first.output;
  EXPECT_TRUE(Has(first, R"("score": 1000000)")) << first.output;
  for (const char* seconds : {"0.6", "1.5", "3"})
    Start("--robot --headless --accuracy 0", Concat("timeout -s KILL ", seconds));
  core::Bytes save = core::ReadFile(data + "/c_save_prod").value();
  save[save.size() / 2] ^= 8;
  core::WriteFile(data + "/c_save_prod", save);
  Played last = Start("--robot --headless --song kites --accuracy 0.5 --seed 2");
  EXPECT_EQ(last.status, 0) << last.output;
  EXPECT_TRUE(Has(last, R"("best": 1000000)")) << last.output;
}

// Weeks later, the home screen shows offers, and the next song leads to a new place.
TEST_F(WholeGame, ARobotTakesOverAnotherPlayersGame) {
  // With a display, this player also draws, which takes fifty times as long as all the rest.
  Played walk = Start("--walk 200 --seed 4 --date 2026-12-05 --skip-tutorials --developer",
                      "env -u SDL_VIDEODRIVER timeout --foreground -s KILL 900");
  EXPECT_EQ(walk.status, 0) << walk.output;
  Played run = Start("--robot --headless --date 2027-01-20");
  EXPECT_EQ(run.status, 0) << run.output;
}

TEST_F(WholeGame, DamagedFilesAreKeptBesideAndTheGameStarts) {
  std::filesystem::create_directories(data);
  const std::vector<std::string> files = {data + "/c_save_prod", data + "/preferences", data + "/LangConfig.bytes"};
  for (const std::string& file : files) core::WriteTextFile(file, "Not what was written here");
  // The robot has to close two messages and a gift.
  Played run = Start(R"(--robot --headless --deeplink '{"status": "FOUND", "deepLink": {"reward": "hello"}}')");
  EXPECT_EQ(run.status, 0) << run.output;
  for (const std::string& file : files) EXPECT_TRUE(std::filesystem::exists(file + ".damaged")) << file;
}

TEST_F(WholeGame, ADamagedInstallationIsNamedAndTouchesNoSave) {
  namespace fs = std::filesystem;
  const struct {
    const char* file;
    void (*damage)(const fs::path& file);
  } cases[] = {
      {"GameConfig.bytes", [](const fs::path& file) { core::WriteTextFile(file, "Not what was packed"); }},
      {"SongConfig.bytes",
       // An empty file reads as a catalogue without songs.
       [](const fs::path& file) { core::WriteTextFile(file, ""); }},
      {"LangConfig.bytes", [](const fs::path&) {}},  // deletes the file
      {"Managed/bank_init.bytes", [](const fs::path& file) { core::WriteTextFile(file, "Not what was packed"); }},
      {"Managed/bank_init.bytes", [](const fs::path&) {}},
      {"Templates.pack", [](const fs::path& file) { core::WriteTextFile(file, "PACK"); }},
      {"Templates.pack", [](const fs::path&) {}}};
  for (auto& c : cases) {
    const fs::path content = data + "/content";
    fs::remove_all(data);
    fs::create_directories(data);
    fs::copy(fs::path(program).parent_path() / "content", content, fs::copy_options::recursive);
    fs::remove(content / "resources" / c.file);
    c.damage(content / "resources" / c.file);
    Played run = Start(Concat("--headless --content ", content.string()));
    EXPECT_EQ(run.status, 1) << run.output;
    EXPECT_TRUE(Has(run, "The game cannot start") && Has(run, fs::path(c.file).filename().string())) << run.output;
    EXPECT_FALSE(fs::exists(data + "/c_save_prod")) << c.file;
  }
}

// Without --headless the game opens the sound device, but then runs in real time. So this test only goes as far as the
// home screen.
TEST_F(WholeGame, StartsWithoutASoundDevice) {
  Played run =
      Start("--robot --song volcano_pro --size 90x160", "SDL_VIDEODRIVER=offscreen SDL_AUDIODRIVER=none timeout 900");
  EXPECT_TRUE(Has(run, "No sound device")) << run.output;
  EXPECT_TRUE(Has(run, "does not own 'volcano_pro'")) << run.output;
}

TEST_F(WholeGame, SaysWhatIsMissing) {
  Played noWindow = Start("", "SDL_VIDEODRIVER=none");
  EXPECT_EQ(noWindow.status, 1);
  EXPECT_TRUE(Has(noWindow, "No window")) << noWindow.output;
  Played noContent = Start("--headless --content /nowhere");
  EXPECT_EQ(noContent.status, 1);
  EXPECT_TRUE(Has(noContent, "/nowhere")) << noContent.output;
  Played notOwned = Start("--robot --headless --song volcano_pro");
  EXPECT_EQ(notOwned.status, 1);
  EXPECT_TRUE(Has(notOwned, "does not own 'volcano_pro'")) << notOwned.output;
}

}  // namespace

}  // namespace lumaro
