#pragma once

namespace lumaro {

class ProfileStatsDataProvider;
class ScreenManager;

enum class ProfileScreenTab { Invalid, Stats, Journey };  // Invalid: the tab that was open last

// Fire this to show or hide the tab bar of the profile screen.
struct EnableTabsEvent {
  bool Enable = true;
};

// Opens the user's own profile with up-to-date statistics. The global ranks appear when they have been loaded.
class ProfileScreenController final : public Object {
 public:
  void Show(ProfileScreenTab startingTab = ProfileScreenTab::Stats);  // does nothing if the profile is already open
  Task<> ShowCoroutine(ProfileScreenTab startingTab);

  // Hides the header of the profile screen.
  void EnsureHudHidden();
  void EnsureHudShown();

 private:
  Inject<ICoroutineRunner> runner;
  Inject<ProfileStatsDataProvider> profileDataProvider;
  Inject<ScreenManager> screenManager;
};

}  // namespace lumaro
