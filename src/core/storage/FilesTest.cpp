#include "core/storage/Files.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>

#include "core/storage/FileStorage.h"

namespace core {

class FilesTest : public testing::Test {
 protected:
  ~FilesTest() override { std::filesystem::remove_all(folder); }
  std::string folder = std::filesystem::temp_directory_path() / Concat("files.", getpid());
};

TEST_F(FilesTest, AWriteThatFailsLeavesTheOldContent) {
  std::filesystem::create_directories(folder);
  std::string path = folder + "/save";
  EXPECT_EQ(ReadFile(path), std::nullopt);
  WriteFile(path, Bytes{1, 2, 3});
  WriteFile(path, Bytes{4});
  std::filesystem::create_directory(path + ".new");  // blocks the next write
  EXPECT_THROW(WriteFile(path, Bytes{5}), Error);
  EXPECT_EQ(ReadFile(path), Bytes{4});
  EXPECT_THROW(ReadFile(folder), Error);
}

TEST_F(FilesTest, AFileInAPrivateFolderIsPrivate) {
  using std::filesystem::perms;
  std::filesystem::create_directories(folder);
  std::filesystem::permissions(folder, perms::owner_all);
  WriteTextFile(folder + "/keys", "secret");
  EXPECT_EQ(std::filesystem::status(folder + "/keys").permissions(), perms::owner_read | perms::owner_write);
}

TEST_F(FilesTest, AKilledWriterLeavesTheOldContentOrTheNew) {
  std::filesystem::create_directories(folder);
  std::string path = folder + "/save";
  for (int round = 0; round < 30; ++round) {
    WriteFile(path, Bytes(300'000, 0));
    pid_t writer = fork();
    if (writer == 0)
      for (std::uint8_t content = 1;; ++content) WriteFile(path, Bytes(300'000 + content, content));
    usleep(500 + 300 * round);
    kill(writer, SIGKILL);
    waitpid(writer, nullptr, 0);
    Bytes found = *ReadFile(path);
    ASSERT_EQ(found, Bytes(300'000 + found.at(0), found.at(0))) << "torn";
  }
}

TEST_F(FilesTest, AStorageKeepsItsFilesAndNoOthers) {
  auto storage = New<FileStorage>(folder + "/deep/images");
  storage->Store(Bytes{1, 2, 3}, "cover");
  storage->Store(Bytes{4}, "cover");
  EXPECT_TRUE(storage->GetExists("cover"));
  EXPECT_EQ(ReadFile(storage->GetFilepath("cover")), Bytes{4});
  storage->Remove("never stored");
  for (const char* id : {"", ".", "..", "../cover", "/etc/passwd", "a/b", "a\\b"})
    EXPECT_THROW(storage->Store(Bytes{5}, id), Error) << id;

  storage->Store(Bytes{6}, "old");
  timespec longAgo[2] = {{1000, 0}, {1000, 0}};
  utimensat(AT_FDCWD, storage->GetFilepath("old").c_str(), longAgo, 0);
  DateTime lastAccess = DateTime::FromUnixMilliseconds(1'000'000);
  storage->Purge(lastAccess);
  EXPECT_TRUE(storage->GetExists("old"));
  storage->Purge(lastAccess + TimeSpan::FromMilliseconds(1));
  EXPECT_FALSE(storage->GetExists("old"));
  EXPECT_TRUE(storage->GetExists("cover"));
}

}  // namespace core
