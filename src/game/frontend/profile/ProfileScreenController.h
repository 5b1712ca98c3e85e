#pragma once

namespace lumaro::logic {
class LeaderboardNaming;
}  // namespace lumaro::logic

namespace lumaro {

class ProfileStatsDataProvider;
class ScreenManager;
class SocialLeaderboards;

// Opens the player's own profile, counted afresh. The ranks on the large boards are added when they have come.
class ProfileScreenController final : public Object {
 public:
  void Show() { runner->StartCoroutine(ShowCoroutine()); }  // nothing while it is open
  Task<> ShowCoroutine();

 private:
  Inject<ICoroutineRunner> runner;
  Inject<ProfileStatsDataProvider> profileDataProvider;
  Inject<ScreenManager> screenManager;
  Inject<SocialLeaderboards> leaderboards;
  Inject<logic::LeaderboardNaming> leaderboardNaming;
};

}  // namespace lumaro
