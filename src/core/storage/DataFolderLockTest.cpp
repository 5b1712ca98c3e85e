#include "core/storage/DataFolderLock.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <future>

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

TEST(DataFolderLock, ASecondStartAndAShutdownWaitForTheLastSave) {
  const TemporaryFiles files;
  const std::string folder = files.DataFolder(), save = folder + "/save", pipe = save + ".copy.next.new";
  ASSERT_EQ(mkfifo(pipe.c_str(), S_IRUSR | S_IWUSR), 0);  // a save waits until somebody reads it
  const pid_t ending = fork();
  if (ending == 0) {
    auto lock = std::make_unique<DataFolderLock>(folder, nullptr, 0ms);
    SafeFiles::Write(save, {1});
    lock = nullptr;
    _exit(0);
  }
  const int file = open((folder + "/lock").c_str(), O_RDWR | O_CREAT, S_IRUSR | S_IWUSR);
  for (struct flock found{}; found.l_len != 1;) {  // until the other game has released all but one byte
    found = {};
    found.l_type = F_WRLCK;
    ASSERT_EQ(fcntl(file, F_GETLK, &found), 0);
    std::this_thread::sleep_for(1ms);
  }
  kill(ending, SIGTERM);
  auto secondStart = std::async(std::launch::async, [&] { DataFolderLock(folder, nullptr, 0ms); });
  EXPECT_EQ(secondStart.wait_for(50ms), std::future_status::timeout);
  const int reader = open(pipe.c_str(), O_RDWR);
  EXPECT_NO_THROW(secondStart.get());
  int end = 0;
  waitpid(ending, &end, 0);
  EXPECT_TRUE(WIFEXITED(end));
  EXPECT_EQ(ReadFile(save), Bytes{1});
  close(reader);
  close(file);
}

TEST(DataFolderLock, IsHeldUntilEverythingIsSaved) {
  const TemporaryFiles files;
  const std::string save = files.DataFolder() + "/save";
  {
    const DataFolderLock lock(files.DataFolder(), nullptr, 0ms);
    SafeFiles::Write(save, {1});
  }
  EXPECT_EQ(ReadFile(save), Bytes{1});
}

}  // namespace core
