#pragma once
#include "game/rhythmgame/results/GameResultPlayerData.h"
#include "game/ui/UIScreen.h"

namespace lumaro {

class Dial;
class Face;
class JudgementRow;
class LoadingScreenController;
class UIButton;

// After a song: the score counts up to its grade, beside how each note was hit.
class SongResultsScreen final : public UIScreen {
 public:
  void Setup(const Ref<GameResultPlayerData>& result, Callback<> onContinue, Callback<> onRetry);
  const Ref<GameResultPlayerData>& Result() const { return result; }

  std::string AnalayticsTrackingName() const override { return "SongResultsScreen"; }
  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;

 private:
  void OnContinuePressed();
  void OnRetryPressed();
  Task<> ReturnToMainMenu();
  void ShowScore(int score);

  Inject<LoadingScreenController> loadingScreenController;

  Ref<Face> scoreFace;  // the number, and what there is to say of it
  Ref<Label> gradeName, songTitle, streak;
  Ref<Dial> scoreDial;
  std::vector<Ref<JudgementRow>> judgements;  // from the best to the missed
  Ref<UIButton> continueButton, retryButton;

  Ref<GameResultPlayerData> result;
  Callback<> onContinue, onRetry;
  bool continueClicked = false;

 public:
  using Authored = Fields<UIScreen, &SongResultsScreen::scoreFace, &SongResultsScreen::gradeName,
                          &SongResultsScreen::songTitle, &SongResultsScreen::streak, &SongResultsScreen::scoreDial, &SongResultsScreen::judgements,
                          &SongResultsScreen::continueButton, &SongResultsScreen::retryButton>;
};

}  // namespace lumaro
