#include "engine/assets/Pack.h"

#include <gtest/gtest.h>

#include "engine/assets/PackWriter.h"

namespace engine {

TEST(Pack, GivesBackWhatWasPutIn) {
  PackWriter writer;
  writer.Add("tune", "audio_tune", "TextAsset", {1, 2, 3});
  writer.Add("empty", "", "TextAsset", {});
  writer.SetHoldsScenes();
  std::string error;
  std::unique_ptr<Pack> pack = Pack::Read(writer.Finish(), error);
  ASSERT_TRUE(pack) << error;
  EXPECT_TRUE(pack->HoldsScenes());
  ASSERT_EQ(pack->Entries().size(), 2u);
  ASSERT_EQ(pack->Find("audio_tune"), &pack->Entries()[0]);
  EXPECT_EQ(pack->Load(pack->Entries()[0]), (std::vector<std::uint8_t>{1, 2, 3}));
  EXPECT_TRUE(pack->Load(*pack->Find("empty")).empty());
  EXPECT_FALSE(pack->Find(""));
}

// Packs come from the network, so any byte may be wrong.
TEST(Pack, RefusesWhatLiesOutsideOfTheFile) {
  PackWriter writer;
  writer.Add("tune", "id", "TextAsset", std::vector<std::uint8_t>(100, 7));
  const std::vector<std::uint8_t> good = writer.Finish();
  std::string error;
  for (std::size_t length = 0; length < good.size(); ++length)
    EXPECT_FALSE(Pack::Read(std::span(good).first(length), error)) << length;
  for (std::size_t at = 0; at < good.size(); ++at)
    for (std::uint8_t value : {0x00, 0x01, 0x7f, 0xff}) {
      std::vector<std::uint8_t> damaged = good;
      damaged[at] = value;
      std::unique_ptr<Pack> pack = Pack::Read(damaged, error);
      if (!pack) continue;
      for (const PackEntry& entry : pack->Entries()) {
        try {
          pack->Load(entry);
        } catch (const Error&) {  // the table says that it is compressed, but it is not
        }
      }
    }
}

}  // namespace engine
