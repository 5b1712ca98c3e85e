#include "engine/app/ScriptedServices.h"
#include "game/robot/GameForTests.h"
#include "game/services/login/grouping/GooglePlayGroupingClientController.h"
#include "game/services/login/grouping/GroupingCommands.h"
#include "model/config/features.h"
#include "model/config/flags.h"

namespace lumaro {

namespace {

struct CountingGrouping final : Grouping {
  CountingGrouping(int doneAfter, std::string error) : doneAfter(doneAfter), error(std::move(error)) {}
  void Start(const std::string& started) override { persona = started; }
  bool Done() override { return ++asked > doneAfter; }
  std::string Error() override { return error; }
  std::string Token() override { return "a token"; }

  const int doneAfter;  // the number of questions before it is done
  const std::string error;
  std::string persona;
  int asked = 0;
};

using GroupingTest = GameTest;

TEST_F(GroupingTest, TheTokenOfThePersonaGoesToTheServerOnce) {
  auto& config = Ask<config::GameConfig>();
  std::vector<std::string> sent;
  auto& signal = Ask<Signal<SetGooglePlayGroupingToken_Event>>();
  signal.Add({&signal, [&](const SetGooglePlayGroupingToken_Event& event) { sent.push_back(event.token); }});
  const auto exchange = [&](int doneAfter, const char* error = "") {
    PlatformServices::Current().grouping = std::make_unique<CountingGrouping>(doneAfter, error);
    auto& plugin = static_cast<CountingGrouping&>(*PlatformServices::Current().grouping);
    sent.clear();
    Ask<GooglePlayGroupingClientController>().Initialise();
    Wait(12);
    return Concat(plugin.persona, " asked ", plugin.asked, ", sent ", sent.size());
  };
  EXPECT_EQ(exchange(0), " asked 0, sent 0") << "switched off";

  for (config::FeatureFlagGroup& group : config.FeatureFlagGroups)
    if (group.id == "on") config.FeatureFlags->set_GooglePlayGroupingEnabled(&group);
  config.GooglePlayGroupingSettings = New<config::GooglePlayGroupingSettings>(config.Root());
  EXPECT_EQ(exchange(0), "mocked-persona asked 1, sent 1");
  EXPECT_EQ(exchange(3), "mocked-persona asked 4, sent 1");
  EXPECT_EQ(exchange(1000), "mocked-persona asked 20, sent 0") << "it gives up after ten seconds";
  EXPECT_EQ(exchange(0, "no service"), "mocked-persona asked 1, sent 0");
}

}  // namespace

}  // namespace lumaro
