#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>

#include "core/Files.h"
#include "core/text/Concat.h"

// The whole game as players start it, played from its first screen to a result and back.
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
  WholeGame() { std::filesystem::remove_all(data); }  // of a crashed program that had this number
  ~WholeGame() override { std::filesystem::remove_all(data); }

  Played Start(const std::string& options, const std::string& before = "timeout --foreground -s KILL 900") const {
    Played run{-1, {}};
    FILE* output = popen(Concat(before, " ", program, " --data ", data, " ", options, " 2>&1").c_str(), "r");
    for (char some[4096]; std::size_t size = std::fread(some, 1, sizeof some, output);) run.output.append(some, size);
    const int status = pclose(output);
    run.status = WIFEXITED(status) ? WEXITSTATUS(status) : -1;
    return run;
  }
  static bool Has(const Played& run, std::string_view text) { return run.output.find(text) != std::string::npos; }
};

TEST_F(WholeGame, WhatWasReachedOutlivesAKill) {
  Played first = Start("--robot --headless --thumbs");
  EXPECT_EQ(first.status, 0) << first.output;
  EXPECT_TRUE(Has(first, R"("score": 1000000)")) << first.output;
  for (const char* seconds : {"0.6", "1.5", "3"}) Start("--robot --headless --accuracy 0", Concat("timeout -s KILL ", seconds));
  Played last = Start("--robot --headless --song kites --accuracy 0.5 --seed 2");
  EXPECT_EQ(last.status, 0) << last.output;
  EXPECT_TRUE(Has(last, R"("best": 1000000)")) << last.output;
}

TEST_F(WholeGame, DamagedFilesAreKeptBesideAndTheGameStarts) {
  std::filesystem::create_directories(data);
  const std::vector<std::string> files = {data + "/c_save_prod", data + "/preferences"};
  for (const std::string& file : files) core::WriteTextFile(file, "Not what was written here");
  Played run = Start("--robot --headless");
  EXPECT_EQ(run.status, 0) << run.output;
  for (const std::string& file : files) EXPECT_TRUE(std::filesystem::exists(file + ".damaged")) << file;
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
