#include "logic/rules/StubExternalLogicInstaller.h"

#include "logic/liveevents/Showdown.h"
#include "logic/platform/VexorTime.h"
#include "logic/profile/commands/ServerCommands.h"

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

// Rooms in which the player is alone.
class StubShowdownMultiplayerProvider final : public Object, public IShowdownMultiplayerProvider {
 public:
  void JoinShowdown(const LeaderboardGameRoomSetup& setup, Ptr<commands::ShowdownPlayerEntry> player,
                    Callback<ShowdownAnswer> callback) override {
    auto room = New<ShowdownTO>(player->Root());
    room->id = "mocked_" + setup.Shard;
    room->set_bucket(setup.BucketInfo.get());
    room->set_endTime(time->Now() + setup.RoomDuration);
    room->players.Add(player);
    callback({room, ""});
  }
  void GetShowdownTO(const std::string&, Callback<ShowdownAnswer> callback) override { callback({}); }
  void SetStatus(const std::string&, const commands::ShowdownPlayerStatus&) override {}

 private:
  Inject<IVexorTime> time;
};

class StubClaimableRewardsProvider final : public Object, public IClaimableRewardsProvider {
 public:
  void GetClaimableRewards(Callback<Rewards> callback) override { callback({}); }
};

// Without a server there are no others.
class StubGetPlayerProfileProvider final : public Object, public IGetPlayerProfileProvider {
 public:
  void GetProfile(const std::string&, Callback<PublicProfileAnswer> callback) override { callback({}); }
  void GetLeaderboardPosition(const std::string&, const std::string&, Callback<PublicProfileAnswer> callback) override {
    callback({});
  }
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
