#include "logic/rules/StubExternalLogicInstaller.h"

#include "logic/friends/commands/PublicProfileCommand.h"
#include "logic/liveevents/Showdown.h"
#include "logic/platform/VexorContext.h"
#include "logic/platform/VexorTime.h"
#include "logic/promos/commands/ClaimableRewardCommands.h"
#include "logic/rules/StubServerProviders.h"

namespace lumaro::logic {

namespace {

class ClientEnvironmentProvider final : public Object, public IEnvironmentProvider {
 public:
  explicit ClientEnvironmentProvider(std::string name) : name(std::move(name)) {}
  std::string EnvironmentName() const override { return name; }

 private:
  std::string name;
};

class StubNameChangeValidator final : public Object, public INameChangeValidator {
 public:
  bool IsNameAllowed(const std::string&) const override { return true; }
};

class StubPlayerHubStatus final : public Object, public IPlayerHubStatus {
 public:
  bool IsValid() const override { return true; }
};

class StubClaimableRewardsProvider final : public Object, public IClaimableRewardsProvider {
 public:
  void GetClaimableRewards(Callback<Rewards> callback) override { callback({}); }
};

}  // namespace

StubExternalLogicInstaller::StubExternalLogicInstaller(std::string environment) : environment(std::move(environment)) {
  if (this->environment.empty()) throw MissingArgumentError("ClientEnvironmentProvider environment param is not set.");
}

void StubExternalLogicInstaller::Register(DiContainer& container, VexorContext&) {
  container.Bind<INameChangeValidator>().From<StubNameChangeValidator>();
  container.Bind<IGeoIpCountryCodeProvider>().From<StubGeoIpCountryCodeProvider>();
  container.Bind<IEnvironmentProvider>().FromInstance(New<ClientEnvironmentProvider>(environment));
  container.Bind<IPlayerHubStatus>().From<StubPlayerHubStatus>();
  container.Bind<IClaimableRewardsProvider>().From<StubClaimableRewardsProvider>();
  container.Bind<IGetPlayerProfileProvider>().From<StubGetPlayerProfileProvider>();
  container.Bind<IShowdownMultiplayerProvider>().From<StubShowdownMultiplayerProvider>();
}

}  // namespace lumaro::logic
