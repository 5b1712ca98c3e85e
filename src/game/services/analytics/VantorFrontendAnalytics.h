#pragma once
#include "game/app/IDiUpdater.h"

namespace lumaro {

class BasicFpsRecorder;
class DynamicEvent;
class VantorAppAnalytics;
struct Performance_AppStateChangedEvent;
struct TrackAppViewSessionEvent;

// Measures the frame rate of each tab of the menu: in its first second, and afterwards. The results are sent when a
// song was loaded.
class VantorFrontendAnalytics final : public Object, public IUpdatableBehaviour {
 public:
  void OnInjected() override;
  void Update() override;

 private:
  static constexpr float kNoMinimum = std::numeric_limits<float>::max();
  struct Moment {
    static Moment Now();
    float RateSince(const Moment& before) const;  // in frames per second
    double time = 0;
    std::int64_t frame = 0;
  };
  struct FrontendTabSample {
    const char *viewName, *AnalyticsPrefix;
    std::optional<float> InitialTransitionFps{};
    struct Visits {
      int NumSamples = 0;
      float MinIdleFps = kNoMinimum, MaxIdleFps = 0, AverageIdleFps = 0, AverageTransitionFps = 0;
    } sinceLastReport{};
  };
  struct ActiveFrontendSample {
    FrontendTabSample* TabSample;
    Moment transitionStart;
    std::optional<Moment> transitionEnd{};
    float MinFps = kNoMinimum, MaxFps = 0;
  };

  void OnTrackAppViewChanged(const TrackAppViewSessionEvent& event);
  void OnStateChangedListener(const Performance_AppStateChangedEvent& event);
  void CompleteFrontendSample();
  static void AddAnalytics(DynamicEvent& event, const FrontendTabSample& tab);

  Inject<BasicFpsRecorder> fpsRecorder;
  Inject<IDiUpdater> updater;
  Inject<VantorAppAnalytics> appAnalytics;
  Inject<Signal<Performance_AppStateChangedEvent>> appStateChanged;
  Inject<Signal<TrackAppViewSessionEvent>> trackAppView;
  FrontendTabSample tabSamples[5] = {
      {"ShopScreen", "shop_"},
      {"LeaderboardScreen", "leaderboard_"},
      {"MainSongScreen", "homescreen_"},
      {"EventsScreen", "events_"},
      {"SocialScreen", "social_"}};
  std::optional<ActiveFrontendSample> activeSample;
};

}  // namespace lumaro
