#pragma once
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"

namespace lumaro {

// A HUD for tests, without a screen. To press a button, a test dispatches its signal.
class SilentHud : public IRhythmGameHUD {
 public:
  Signal<> pause, resume;
  Signal<Callback<>> restart, end;

  void Setup() override {}
  void Show() override {}
  void Hide() override {}
  Task<> Reset(bool) override { return UntilNextFrame(); }
  StateType HudState() const override { return state; }
  void SetHudState(StateType next) override { state = next; }
  void SetShowCentralHUD(bool) override {}
  void SetShowPauseButton(bool) override {}
  void SetEnableRestartButton(bool) override {}
  void MarkScoreDirtyForNextFrame() override {}
  void SetStreakCount(int) override {}
  void SetStreakMilestone(StreakMilestoneChangeType, const StreakColorData&, const StreakColorData&,
                          const StreakColorData&, const StreakColorData&) override {}
  void ShowStarCollectedEvent(Vec3, int) override {}
  bool HasGonePastExpiryTime() const override { return false; }
  void ForceShowAsExpired() override {}
  Signal<>& PauseButtonPressed() override { return pause; }
  Signal<>& ResumeButtonPressed() override { return resume; }
  Signal<Callback<>>& RestartGame() override { return restart; }
  Signal<Callback<>>& EndGame() override { return end; }

 private:
  static Task<> UntilNextFrame() { co_await NextFrame(); }
  StateType state = StateType::Init;
};

}  // namespace lumaro
