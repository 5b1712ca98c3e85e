#include "LooseFiles.h"

#include <gtest/gtest.h>
#include <unistd.h>

namespace {

using Files = std::vector<lumaro::ShippedFile>;

TEST(LooseFiles, EachBuildMakesAWholeFolder) {
  const std::filesystem::path folder = testing::TempDir() + "/loose-" + std::to_string(getpid());
  const auto owl = +[] { return Files{{"owl", {1}}}; };
  const auto moth = +[] { return Files{{"moth", {2}}}; };
  const auto isInterrupted = +[]() -> Files { throw std::runtime_error("No space left on device"); };
  EXPECT_THROW(WriteLooseFiles(folder, ".bytes", {owl, isInterrupted}), std::runtime_error);
  WriteLooseFiles(folder, ".bytes", {owl, moth});
  EXPECT_TRUE(exists(folder / "owl.bytes"));
  EXPECT_TRUE(exists(folder / "moth.bytes"));

  last_write_time(folder, std::filesystem::file_time_type::min());  // the program has changed since
  WriteLooseFiles(folder, ".bytes", {moth});
  EXPECT_FALSE(exists(folder / "owl.bytes")) << "the program no longer paints it";
  remove_all(folder);
}

}  // namespace
