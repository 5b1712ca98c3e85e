#include "game/config/Config.h"
#include "game/robot/BuiltContentForTests.h"
#include "model/config/flags.h"
#include "model/config/game.h"
#include "model/config/tracks.h"

namespace lumaro {

// Checks the values in content/ that no mistake of the pack builder reveals.
class ShippedContent : public testing::Test {
 protected:
  ShippedContent() {
    static BuiltContent files;
    AppFiles::Install(&files);
  }
};

TEST_F(ShippedContent, EveryFeatureFlagIsDecided) {
  const Ptr<config::FeatureFlagsConfig> flags = Config::GameConfig().FeatureFlags;
  ASSERT_TRUE(flags);
  for (const FieldInfo& field : config::FeatureFlagsConfig::info.fields) {
    if (field.kind != FieldKind::String) continue;
    const auto* group = reinterpret_cast<const std::string*>(reinterpret_cast<const char*>(flags.get()) + field.offset);
    EXPECT_FALSE(group->empty()) << field.name << " is missing in content/GameConfig/features.json";
  }
}

static std::vector<int> SongsUpToEachVenue() {
  std::vector<int> songs;
  for (const config::VenueTemplate& venue : Config::GameConfig().Venues) songs.push_back(venue.numCampaignSongs);
  return songs;
}

// Otherwise, online players could not win all songs that offline players can.
TEST_F(ShippedContent, TheServersOwnSongTakesNoPlaceOfAnother) {
  std::vector<int> expected = SongsUpToEachVenue();
  for (int& songs : expected)
    if (songs != 1'000'000) ++songs;  // the last venues have all songs
  static BuiltContent served("served");
  AppFiles::Install(&served);
  Config::Handles().ResetConfigs();
  EXPECT_EQ(SongsUpToEachVenue(), expected) << "correct content/served/GameConfig/starroad.json";
}

}  // namespace lumaro
