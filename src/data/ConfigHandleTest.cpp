#include "data/ConfigHandle.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/stat.h>

#include <filesystem>

#include "core/storage/AppFiles.h"
#include "core/testing/Frames.h"
#include "data/ChecksumCalculator.h"
#include "data/ConfigUtils.h"
#include "data/ProtoOutput.h"
#include "model/sharedlang.h"

namespace kestrun {

namespace {

class ConfigHandles : public testing::Test, public AppFiles {
 protected:
  ConfigHandles() { AppFiles::Install(this); }
  ~ConfigHandles() override {
    AppFiles::Install(nullptr);
    std::filesystem::remove_all(folder);
  }
  std::string DataFolder() const override { return folder; }
  std::optional<std::string> BakedResource(const std::string& name) const override {
    return name == "LangConfig" ? shipped : std::nullopt;
  }
  static Bytes Version(const char* version) {
    DrovikRoot elsewhere;
    auto config = New<sharedlang::LangConfig>(elsewhere);
    config->version = version;
    return ToBytes(*config);
  }
  void Ship(const char* version) {
    Bytes bytes = Version(version);
    shipped = std::string(bytes.begin(), bytes.end());
  }
  void Save(ConfigHandleBase& into, Bytes bytes) {
    const TaskHandle saving = StartAsync(into.Save(std::move(bytes)));
    while (!saving.Done()) frames.Run();
  }

  Frames frames;
  std::string folder = testing::TempDir() + "ConfigHandles" + std::to_string(getpid());
  std::optional<std::string> shipped;
  DrovikRoot root, bakedRoot;
  ConfigHandle<sharedlang::LangConfig> handle{root, bakedRoot};
};

TEST_F(ConfigHandles, TheDownloadedCopyComesBeforeTheShippedOneAndNothingIsEmptyData) {
  EXPECT_EQ(handle.Version(), "") << "nothing shipped, nothing downloaded";
  EXPECT_EQ(handle.Checksum(), "");
  EXPECT_EQ(root.GetDb<sharedlang::LangConfig>(), &handle.Data());

  Ship("shipped");
  handle.Reload();
  handle.UnloadBaked();
  EXPECT_EQ(handle.Version(), "shipped");

  Bytes downloaded = Version("downloaded");
  Save(handle, downloaded);
  EXPECT_EQ(handle.Version(), "shipped") << "saved for the next start";
  handle.Reload();
  EXPECT_EQ(handle.Version(), "downloaded");
  EXPECT_EQ(handle.Checksum(), ChecksumCalculator::Calc(downloaded));
  EXPECT_EQ(handle.DataBytes(), downloaded);

  handle.DeleteCached();
  handle.Reload();
  handle.UnloadBaked();
  EXPECT_EQ(handle.Version(), "shipped");
}

TEST_F(ConfigHandles, TheGameGoesOnWhileTheDiskHangs) {
  // Whoever writes into a pipe hangs until somebody reads from it.
  std::filesystem::create_directories(folder);
  const std::string pipe = handle.GetCachePath() + ".new";
  ASSERT_EQ(mkfifo(pipe.c_str(), 0600), 0);
  const TaskHandle saving = StartAsync(handle.Save(Version("downloaded")));
  frames.Run(3);
  EXPECT_FALSE(saving.Done());

  const int reader = open(pipe.c_str(), O_RDONLY);
  while (!saving.Done()) frames.Run();
  close(reader);
}

TEST_F(ConfigHandles, ADamagedDownloadIsSetAsideAndTheShippedCopyUsed) {
  Ship("shipped");
  std::filesystem::create_directories(folder);
  WriteFile(handle.GetCachePath(), std::vector<std::uint8_t>{0xff, 0xff, 0xff});
  EXPECT_EQ(handle.Version(), "shipped");
  EXPECT_FALSE(std::filesystem::exists(handle.GetCachePath()));
  EXPECT_TRUE(std::filesystem::exists(handle.GetCachePath() + ".damaged"));
}

TEST_F(ConfigHandles, ADownloadWithoutItsEndIsNotUsedEvenIfItDecodes) {
  Ship("shipped");
  Bytes downloaded = Version("downloaded");
  downloaded.insert(downloaded.end(), downloaded.begin(), downloaded.end());  // half of it decodes, too
  Save(handle, downloaded);
  const Bytes whole = ReadFile(handle.GetCachePath()).value();
  for (std::size_t size = 0; size <= whole.size(); ++size) {
    WriteFile(handle.GetCachePath(), std::span(whole).first(size));
    handle.Reload();
    EXPECT_EQ(handle.Version(), size < whole.size() ? "shipped" : "downloaded") << size;
  }

  WriteFile(handle.GetCachePath(), Version("by an earlier app"));  // without a checksum
  handle.Reload();
  EXPECT_EQ(handle.Version(), "by an earlier app");
  EXPECT_EQ(handle.DataBytes(), Version("by an earlier app"));
}

TEST_F(ConfigHandles, BytesThatDoNotDecodeChangeNothing) {
  Ship("shipped");
  auto* before = &handle.Data();
  EXPECT_THROW(handle.Set(Bytes{0xff}), Error);
  EXPECT_EQ(&handle.Data(), before);
  EXPECT_EQ(root.GetDb<sharedlang::LangConfig>(), before);
}

TEST_F(ConfigHandles, AnExpiredCacheIsDeletedAndTheBakedCopyUsed) {
  struct Expired final : ConfigHandle<sharedlang::LangConfig> {
    using ConfigHandle::ConfigHandle;
    bool IsCacheExpired() const override { return true; }
  } expired(root, bakedRoot);
  auto baked = New<sharedlang::LangConfig>();
  baked->version = "set by hand";
  expired.SetBaked(baked);
  Save(expired, Version("downloaded"));
  EXPECT_EQ(expired.Version(), "set by hand");
  EXPECT_EQ(expired.Checksum(), "");
  EXPECT_FALSE(std::filesystem::exists(expired.GetCachePath()));
}

TEST(ConfigUtils, NumbersInTextsSortByTheirValue) {
  const struct {
    const char *a, *b;
    int sign;
  } cases[] = {
      {"item2", "item10", -1}, {"abd", "ABC", 1}, {"abc", "abc1", -1}, {"a01", "a1", 0}, {"", "", 0}, {"2b", "2A", 1}};
  for (auto& c : cases)
    EXPECT_EQ(std::clamp(ConfigUtils::NaturalSortCompare(c.a, c.b), -1, 1), c.sign) << c.a << " " << c.b;
}

TEST(Checksums, AreTheOnesTheServerComputes) {
  EXPECT_EQ(ChecksumCalculator::Calc({}), "d41d8cd98f00b204e9800998ecf8427e");
}

}  // namespace

}  // namespace kestrun
