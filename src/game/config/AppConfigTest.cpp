#include "game/config/AppConfig.h"

#include <gtest/gtest.h>

#include "core/storage/AppFiles.h"
#include "game/config/Config.h"
#include "game/services/login/LoginPicker.h"
#include "model/liveopseventconfig.h"
#include "model/vantor.commands/session.h"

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

TEST(Config, ADatabaseThatTheServerDoesNotSendIsEmptyForTheRules) {
  const Build build("");
  Config& configs = Config::Handles();
  const auto earlier = New<liveopseventconfig::LiveOpsEventConfig>();
  earlier->version = "an earlier session's";
  configs.LiveOpsEventConfigHandle->Set(*earlier);
  configs.SetFromSyncResp(nullptr);
  EXPECT_EQ(configs.Root.GetDb<liveopseventconfig::LiveOpsEventConfig>(), earlier.get()) << "offline";
  configs.SetFromSyncResp(New<vantor::commands::SyncResp>().get());
  EXPECT_EQ(configs.Root.GetDb<liveopseventconfig::LiveOpsEventConfig>()->version, "");
  EXPECT_EQ(&configs.LiveOpsEventConfigHandle->Data(), earlier.get());
}

}  // namespace

}  // namespace lumaro
