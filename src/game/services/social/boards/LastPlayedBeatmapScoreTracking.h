#pragma once
#include "game/services/social/SocialNames.h"

namespace lumaro::logic {
class FrontendStateData;
struct HighScoreChangedEvent;
}  // namespace lumaro::logic

namespace lumaro {

// The last high score on the selected song. It is kept until the leaderboard has shown which players it has passed.
class LastPlayedBeatmapScoreTracking final : public Object {
 public:
  const Ptr<BeatmapTemplate>& LastPlayedBeatmap() const { return lastPlayedBeatmap; }
  int LastPlayedScore() const { return lastPlayedScore; }
  void Reset();

  void OnInjected() override;

 private:
  void OnHighScoreChanged(const logic::HighScoreChangedEvent& event);

  Inject<logic::FrontendStateData> frontendState;
  Inject<Signal<logic::HighScoreChangedEvent>> highScoreChangedListener;

  Ptr<BeatmapTemplate> lastPlayedBeatmap;
  int lastPlayedScore = 0;
};

}  // namespace lumaro
