#include "game/rhythmgame/hud/RhythmGameIntroHUD.h"

#include "engine/ui/CanvasGroup.h"
#include "game/app/GameObjectUtils.h"
#include "game/rhythmgame/play/SongIntro.h"
#include "game/text/Lang.h"
#include "game/text/SwayText.h"
#include "game/ui/UIButton.h"
#include "logic/song/GameSetup.h"
#include "model/config/beatmaps.h"
#include "model/config/songs.h"
#include "model/vantor.model.h"

namespace lumaro {

static constexpr float kFadeIn = 0.35f, kFadeOut = 0.2f, kNotesAppear = 0.5f;  // seconds

void RhythmGameIntroHUD::Setup() {
  if (quitButton) {
    quitButton->AddListener({this, [this] { OnQuitButtonPressedEvt.Dispatch(); }});
    quitButton->Owner()->SetActive(!gameSetup->HideExitDuringIntro);
  }
  const config::SongTemplate* song = gameSetup->BeatMap ? gameSetup->BeatMap->Song() : nullptr;
  if (song && songTitle) songTitle->SetLoc(song->SongTitleLoc());
  if (song && songArtist) songArtist->SetLoc(song->SongArtistLoc());
  SetThumbs(false, false);
}

Task<> RhythmGameIntroHUD::TransitionIn() {
  SetupBestScore();
  co_await Fade(0, 1, kFadeIn);
}

Task<> RhythmGameIntroHUD::TransitionOut() { co_await Fade(1, 0, kFadeOut); }

Task<> RhythmGameIntroHUD::Fade(float from, float to, float seconds) {
  for (float passed = 0; passed < seconds; passed += FrameClock::Current().DeltaTime()) {
    if (fader) fader->SetAlpha(from + (to - from) * passed / seconds);
    co_await NextFrame();
  }
  if (fader) fader->SetAlpha(to);
}

void RhythmGameIntroHUD::SetupBestScore() {
  if (!previousBestScoreLabel) return;
  const auto* played = gameSetup->BeatmapTO.get();
  if (played && played->HighestScore && played->HighestScore->absoluteScore > 0) previousBestScoreLabel->SetLoc(played->HighestScore->absoluteScore);
  else previousBestScoreLabel->SetLoc("new-song");
}

void RhythmGameIntroHUD::AnimateSongIntro(float delay) {
  introAnimationBusy = true;
  coroutineRunner->StartCoroutine(ShowIntroNotes(delay));
}

Task<> RhythmGameIntroHUD::ShowIntroNotes(float delay) {
  co_await Wait(delay);
  for (float passed = 0; passed < kNotesAppear; passed += FrameClock::Current().DeltaTime()) {
    songIntro->SetIntroInteractionAlpha(passed / kNotesAppear);
    co_await NextFrame();
  }
  songIntro->SetIntroInteractionAlpha(1);
  songIntro->AllowGameStart();
  introAnimationBusy = false;
}

void RhythmGameIntroHUD::SetThumbs(bool leftDown, bool rightDown) {
  SetActiveIfExists(leftThumbHint, !leftDown);
  SetActiveIfExists(rightThumbHint, !rightDown);
}

}  // namespace lumaro
