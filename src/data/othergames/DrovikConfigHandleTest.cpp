#include "data/othergames/DrovikConfigHandle.h"

#include <gtest/gtest.h>

#include "core/testing/TemporaryFiles.h"
#include "data/ProtoOutput.h"
#include "model/sharedlang.h"

namespace kestrun {

TEST(DrovikConfigHandle, LoadsAFileOrSaysWhyNot) {
  const TemporaryFiles files;
  DrovikRoot root, bakedRoot;
  auto load = [&](const std::string& file) -> std::string {
    try {
      return DrovikConfigHandle<sharedlang::LangConfig>::Load(file, root)->Data().version;
    } catch (const Error& error) {
      return error.what();
    }
  };
  const std::string file = files.DataFolder() + "/texts";
  EXPECT_EQ(load(""), "Cannot load empty file");
  EXPECT_EQ(load(file), "File does not exist: " + file);
  DrovikRoot elsewhere;
  auto texts = New<sharedlang::LangConfig>(elsewhere);
  texts->version = "7";
  std::string checksum;
  ASSERT_TRUE(ConfigHandle<sharedlang::LangConfig>(root, bakedRoot).SaveToFile(ToBytes(*texts), file, checksum));
  EXPECT_EQ(load(file), "7");
  EXPECT_TRUE(load(file).starts_with("Failed to load file " + file + ". Another instance of database"));
}

}  // namespace kestrun
