#pragma once
#include "game/rhythmgame/play/SongIntro.h"
#include "game/rhythmgame/track/IRhythmGameTrack.h"
#include "game/ui/motion/UIAnimCustomAction.h"

// Custom actions that change the song behind a screen.
namespace lumaro {

class IRhythmGameTutorialOverlay;

// Controls the two notes before a song: their look, and from when on the player can start the song.
class GameControllerAnimAction final : public UIAnimCustomActionComponent {
 public:
  void PerformAction(float easedValue) override;

 private:
  Inject<SongIntro> songIntro{optional};
  SongIntro::IntroInteractionSpecifier IntroTileSpecifier = SongIntro::IntroInteractionSpecifier::ALL;
  bool IntroTileAlpha = false, IntroTileFlash = false, AllowGameStart = false;

 public:
  using Authored =
      Fields<UIAnimCustomActionComponent, &GameControllerAnimAction::IntroTileSpecifier,
             &GameControllerAnimAction::IntroTileAlpha, &GameControllerAnimAction::IntroTileFlash,
             &GameControllerAnimAction::AllowGameStart>;
};

// Darkens the track. Another of these actions, in this or in a later animation, makes it bright again.
class GameOverlayAnimAction final : public UIAnimCustomActionComponent {
 public:
  static void GameDestroyed() { overlayToken->reset(); }  // the overlay was destroyed together with the song
  void PrepareState() override { actionCalled = false; }
  void PerformAction(float easedValue) override;

 private:
  static inline Static<std::optional<int>> overlayToken;
  Inject<IRhythmGameTutorialOverlay> rhythmGameTutorialOverlay{optional};
  bool showOverlay = true, fastOverlay = false;
  bool actionCalled = false;

 public:
  using Authored =
      Fields<UIAnimCustomActionComponent, &GameOverlayAnimAction::showOverlay, &GameOverlayAnimAction::fastOverlay>;
};

// Shows or hides the bar at which notes must be hit.
class AnimatePerfectZoneCustomAction : public UIAnimCustomActionComponent {
 public:
  void Setup(bool in);
  // called by the song, for screens that exist before it
  void SetTrackAccuracyTargetView(const Ref<IRhythmGameAccuracyTarget>& view) { trackAccuracyTargetView = view; }
  void OnInjected() override {
    if (injectedView) trackAccuracyTargetView = injectedView;
  }
  void PrepareState() override { PerformAction(0); }
  void PerformAction(float easedValue) override;

 protected:
  virtual void Show(IRhythmGameAccuracyTarget& view, float share) { view.SetPerfectZoneLerpValue(share); }

 private:
  Inject<IRhythmGameAccuracyTarget> injectedView{optional};
  Ref<IRhythmGameAccuracyTarget> trackAccuracyTargetView;
  bool animateIn = true;

 public:
  using Authored = Fields<UIAnimCustomActionComponent, &AnimatePerfectZoneCustomAction::animateIn>;
};

}  // namespace lumaro
