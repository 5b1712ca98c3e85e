#include "core/storage/DataFolderLock.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "core/objects/Error.h"
#include "core/testing/TemporaryFiles.h"

namespace core {

using std::chrono_literals::operator""ms;

// Starts a process that has the lock and waits. It ends when a second one asks for the lock, if it `obeys`.
static pid_t StartGame(const std::string& folder, bool obeys) {
  int isReady[2];
  if (pipe(isReady) != 0) throw Error("There is no pipe");
  const pid_t game = fork();
  if (game == 0) {
    const DataFolderLock lock(folder, obeys ? +[] { _exit(7); } : +[] {}, 0ms);
    if (write(isReady[1], "!", 1) != 1) _exit(1);
    for (;;) pause();
  }
  char told = 0;
  if (read(isReady[0], &told, 1) != 1) throw Error("The game has failed");
  close(isReady[0]);
  close(isReady[1]);
  return game;
}

TEST(DataFolderLock, OnlyOneGameHasIt) {
  const TemporaryFiles files;
  const std::string folder = files.DataFolder();
  int end = 0;
  const pid_t runs = StartGame(folder, /*obeys=*/false);
  EXPECT_THROW(DataFolderLock(folder, nullptr, 0ms), Error);
  kill(runs, SIGKILL);
  waitpid(runs, &end, 0);
  EXPECT_NO_THROW(DataFolderLock(folder, nullptr, 0ms)) << "a killed game is in nobody's way";

  const pid_t isEnding = StartGame(folder, /*obeys=*/true);
  EXPECT_NO_THROW(DataFolderLock(folder, nullptr, 60'000ms));
  waitpid(isEnding, &end, 0);
  EXPECT_EQ(WEXITSTATUS(end), 7) << "it was told";
}

}  // namespace core
