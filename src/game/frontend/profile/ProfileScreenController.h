#pragma once

namespace lumaro::logic {
class LeaderboardNaming;
}  // namespace lumaro::logic

namespace lumaro {

class ProfileStatsDataProvider;
class ScreenManager;
class SocialLeaderboards;

enum class ProfileScreenTab { Invalid, Stats, Journey };  // Invalid: the tab that was open last

// Shows or hides the profile screen's tab bar.
struct EnableTabsEvent {
  bool Enable = true;
};

// Opens the player's own profile with fresh statistics. The ranks on the global boards are added when they arrive.
class ProfileScreenController final : public Object {
 public:
  void Show(ProfileScreenTab startingTab = ProfileScreenTab::Stats);  // does nothing while it is open
  Task<> ShowCoroutine(ProfileScreenTab startingTab);

  // The top line of the open profile screen.
  void EnsureHudHidden();
  void EnsureHudShown();

 private:
  Inject<ICoroutineRunner> runner;
  Inject<ProfileStatsDataProvider> profileDataProvider;
  Inject<ScreenManager> screenManager;
  Inject<SocialLeaderboards> leaderboards;
  Inject<logic::LeaderboardNaming> leaderboardNaming;
};

}  // namespace lumaro
