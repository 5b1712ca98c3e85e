#include "game/config/Config.h"
#include "game/robot/BuiltContentForTests.h"
#include "model/config/flags.h"
#include "model/config/game.h"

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

}  // namespace lumaro
