#pragma once
#include "game/ui/UIAnimationScreen.h"
#include "logic/Systems.h"

namespace lumaro {

class LevelBars;
class GradeRings;
class PlaySongScreenController;
class PlaySongScreenModel;
class UIButton;

// The home screen: the selected song in its box of light, and the lamp that starts it.
class PlaySongScreen final : public UIAnimationScreen {
 public:
  void SetSong();  // the model's

  std::string AnalayticsTrackingName() const override { return "PlaySongScreen"; }
  void OnInjected() override;

 private:
  void Step(int by);  // through the player's songs

  Inject<PlaySongScreenModel> model;
  Inject<PlaySongScreenController> controller;
  Inject<logic::UserBeatmaps> userBeatmaps;

  Ref<Label> title, artist, difficultyName, gradeName, bestScore;
  Ref<LevelBars> level;
  Ref<GradeRings> grade;
  Ref<UIButton> play, previous, next;

 public:
  using Authored = Fields<UIAnimationScreen, &PlaySongScreen::title, &PlaySongScreen::artist, &PlaySongScreen::difficultyName, &PlaySongScreen::gradeName,
                          &PlaySongScreen::bestScore, &PlaySongScreen::level,
                          &PlaySongScreen::grade, &PlaySongScreen::play, &PlaySongScreen::previous, &PlaySongScreen::next>;
};

}  // namespace lumaro
