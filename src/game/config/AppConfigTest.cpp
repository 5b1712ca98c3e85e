#include "game/config/AppConfig.h"

#include <gtest/gtest.h>

#include "core/storage/AppFiles.h"
#include "game/services/login/LoginPicker.h"

namespace lumaro {

namespace {

class Build final : public AppFiles {
 public:
  explicit Build(std::string settings) : settings(std::move(settings)) {
    core::ResetStatics();
    AppFiles::Install(this);
  }
  std::string DataFolder() const override { return testing::TempDir(); }
  std::optional<std::string> BakedResource(const std::string&) const override { return settings; }

 private:
  std::string settings;
};

std::string HowItStarts() {
  AppProfile::SetupStartup();
  const EndPoints endPoints = AppConfig::GetEndPoints();
  return Concat(EnumName(AppConfig::AppStartup()), AppProfile::HasTutorials() ? " with" : " without", " tutorials, ",
                AppProfile::MocksOnline() ? "offline" : "at " + endPoints.Default()->host);
}

TEST(AppConfig, ItsSettingsDecideHowABuildStarts) {
  const struct {
    const char *settings, *expected;
  } cases[] = {
      {"{}", "Default with tutorials, offline"},
      {"no JSON", "Default with tutorials, offline"},
      {R"({"DEFAULT_ENDPOINT_URL": "gate.example.com"})", "Default with tutorials, at gate.example.com"},
      {R"({"DEFAULT_ENDPOINT_URL": "gate.example.com", "APP_CONNECTIVITY_STRING": "OfflineWithRemoteBundles"})",
       "Default with tutorials, offline"},
      {R"({"APP_STARTUP_STRING": "Beatmapping"})", "Beatmapping without tutorials, offline"},
      {R"({"APP_STARTUP_STRING": "Marketing"})", "Marketing with tutorials, offline"},
      {R"({"APP_STARTUP_STRING": "Rehearsal"})", "Default with tutorials, offline"}};
  for (auto& c : cases) {
    const Build build(c.settings);
    EXPECT_EQ(HowItStarts(), c.expected) << c.settings;
  }
}

TEST(AppConfig, TheMockEnvironmentPlaysWithoutTheGateway) {
  const Build build(R"({"DEFAULT_ENDPOINT_URL": "gate.example.com"})");
  AppEnvironment::SetCurrent("Mock");
  AppEnvironment::SetCurrent("");
  EXPECT_EQ(AppEnvironment::Current(), "mock");
  EXPECT_TRUE(AppEnvironment::IsCurrent("MOCK"));
  EXPECT_TRUE(AppProfile::MocksOnline());
}

}  // namespace

}  // namespace lumaro
