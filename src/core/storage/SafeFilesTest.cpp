#include "core/storage/SafeFiles.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <pthread.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>

#include "core/objects/Error.h"
#include "core/text/Concat.h"

namespace core {

class SafeFilesTest : public testing::Test {
 protected:
  SafeFilesTest() { std::filesystem::create_directories(folder); }
  ~SafeFilesTest() override { std::filesystem::remove_all(folder); }
  void Save(const Bytes& content) {
    SafeFiles::Write(path, content);
    SafeFiles::Flush();
  }
  const std::string folder = std::filesystem::temp_directory_path() / Concat("safe-files.", getpid());
  const std::string path = folder + "/save", copy = path + ".copy";
};

TEST_F(SafeFilesTest, OneDamagedFileLosesNothing) {
  const Bytes saved = {15, 0, 7};
  for (const std::string& damaged : {path, copy}) {
    Save(saved);
    const Bytes whole = *ReadFile(damaged);
    for (std::size_t at = 0; at < whole.size(); ++at) {
      Bytes flipped = whole;
      flipped[at] ^= 8;
      WriteFile(damaged, flipped);
      EXPECT_EQ(SafeFiles::Read(path), saved) << damaged << " at " << at;
      WriteFile(damaged, std::span(whole).first(at));
      EXPECT_EQ(SafeFiles::Read(path), saved) << damaged << " cut to " << at;
      WriteFile(damaged, Bytes(at + 1));
      EXPECT_EQ(SafeFiles::Read(path), saved) << damaged << " holds " << at + 1 << " zeros";
    }
    std::filesystem::remove(damaged);
    EXPECT_EQ(SafeFiles::Read(path), saved) << damaged << " is gone";
  }
}

TEST_F(SafeFilesTest, AFileOfAnOlderGameAndOneThatWasKilledBetweenItsTwoWritesAreSound) {
  EXPECT_EQ(SafeFiles::Read(path), std::nullopt);
  WriteFile(path, Bytes{1});
  EXPECT_EQ(SafeFiles::Read(path), Bytes{1});
  Save({2});
  WriteFile(path, Bytes{1});  // as if the program was killed after it wrote the copy
  EXPECT_EQ(SafeFiles::Read(path), Bytes{2});
}

TEST_F(SafeFilesTest, ADeletedOrDamagedFileLeavesNoCopyBehind) {
  Save({1});
  SafeFiles::Delete(path);
  EXPECT_EQ(SafeFiles::Read(path), std::nullopt);
  Save({1});
  SafeFiles::SetAside(path);
  EXPECT_EQ(SafeFiles::Read(path), std::nullopt);
}

TEST_F(SafeFilesTest, WhatCannotBeWrittenIsKeptAndWrittenLater) {
  Save({1});
  std::filesystem::rename(folder, folder + ".away");
  EXPECT_THROW(SafeFiles::Read(path), Error) << "the folder may come back, with the file";
  for (int attempt = 0; attempt < 2; ++attempt) EXPECT_THROW(Save({2}), Error);
  EXPECT_EQ(SafeFiles::Read(path), Bytes{2});
  std::filesystem::rename(folder + ".away", folder);
  SafeFiles::Flush();
  EXPECT_EQ(ReadFile(path), Bytes{2});
}

TEST_F(SafeFilesTest, WhatIsRefusedOrNoLongerWantedIsNotWrittenLater) {
  const std::string missing = folder + "/missing", other = missing + "/save";
  EXPECT_THROW(SafeFiles::WriteNow(other, {1}), Error);
  for (const auto& forget : {&SafeFiles::Delete, +[](const std::string& file) { SafeFiles::SetAside(file); }}) {
    SafeFiles::Write(other, {1});
    forget(other);
  }
  std::filesystem::create_directories(missing);
  EXPECT_NO_THROW(SafeFiles::Flush());
  EXPECT_EQ(SafeFiles::Read(other), std::nullopt);
}

TEST_F(SafeFilesTest, WhatIsChangedAtOnceComesAfterEverythingElse) {
  const std::string other = folder + "/other";
  std::uint8_t number = 0;
  for (const auto& change : {&SafeFiles::Delete, +[](const std::string& file) { SafeFiles::SetAside(file); },
                             +[](const std::string& file) { SafeFiles::WriteNow(file, {1}); }}) {
    SafeFiles::Write(path, {++number});
    change(other);
    EXPECT_EQ(ReadFile(path), Bytes{number});
  }
}

TEST_F(SafeFilesTest, AfterAFailureEachWriteThrowsUntilOneSucceeds) {
  std::filesystem::create_directories(path + "/in/the/way");
  SafeFiles::Write(path, {1});
  EXPECT_THROW(SafeFiles::Flush(), Error);
  EXPECT_THROW(SafeFiles::Write(path, {2}), Error);
  std::filesystem::remove_all(path);
  EXPECT_NO_THROW(SafeFiles::Write(path, {3}));
  EXPECT_EQ(ReadFile(path), Bytes{3});
}

TEST_F(SafeFilesTest, WithoutANewThreadEachWriteIsOnTheDiskAtOnce) {
  pthread_attr_t before, tooLarge;
  pthread_getattr_default_np(&before);
  pthread_getattr_default_np(&tooLarge);
  pthread_attr_setstacksize(&tooLarge, std::size_t{1} << 50);  // no machine has the memory for such a thread
  pthread_setattr_default_np(&tooLarge);
  for (const std::uint8_t content : {1, 2, 3}) {
    SafeFiles::Write(path, {content});
    EXPECT_EQ(ReadFile(path), Bytes{content});
  }
  std::filesystem::rename(folder, folder + ".away");
  EXPECT_THROW(Save({4}), Error);
  std::filesystem::rename(folder + ".away", folder);
  SafeFiles::Flush();
  EXPECT_EQ(ReadFile(path), Bytes{4});
  pthread_setattr_default_np(&before);
}

TEST_F(SafeFilesTest, OnABusyDiskEachFileWaitsOnceWithItsNewestContent) {
  // Nobody reads this pipe yet, so a save that writes into it takes as long as the test needs.
  const std::string pipe = copy + ".next.new";
  ASSERT_EQ(mkfifo(pipe.c_str(), S_IRUSR | S_IWUSR), 0);
  const std::string other = folder + "/other";
  for (const std::uint8_t content : {1, 2, 3}) {
    for (const std::string& file : {path, other}) {
      SafeFiles::Write(file, {content});
      EXPECT_EQ(SafeFiles::Read(file), Bytes{content});
    }
  }
  SafeFiles::Flush(std::chrono::milliseconds(1));
  EXPECT_EQ(ReadFile(path), std::nullopt) << "Flush had no more patience";

  const int reader = open(pipe.c_str(), O_RDWR);
  SafeFiles::Flush();
  EXPECT_EQ(ReadFile(path), Bytes{3});
  EXPECT_EQ(ReadFile(other), Bytes{3});
  close(reader);
}

}  // namespace core
