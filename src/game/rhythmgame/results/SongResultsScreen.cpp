#include "game/rhythmgame/results/SongResultsScreen.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/Label.h"
#include "game/text/Lang.h"
#include "game/ui/UIButton.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/theme/Dial.h"
#include "game/ui/theme/Face.h"
#include "game/ui/theme/JudgementRow.h"
#include "game/ui/theme/Theme.h"
#include "model/config/beatmaps.h"
#include "model/config/gameplay.h"
#include "model/config/songs.h"

namespace lumaro {

static constexpr ScoreType kJudgements[] = {ScoreType::APLUS, ScoreType::A, ScoreType::B, ScoreType::C, ScoreType::Miss};

void SongResultsScreen::OnInjected() {
  UIScreen::OnInjected();
  continueButton->AddListener({this, &SongResultsScreen::OnContinuePressed});
  retryButton->AddListener({this, &SongResultsScreen::OnRetryPressed});
}

void SongResultsScreen::Setup(const Ref<GameResultPlayerData>& newResult, Callback<> whenContinued, Callback<> whenRetried) {
  result = newResult;
  onContinue = std::move(whenContinued);
  onRetry = std::move(whenRetried);
  continueClicked = false;

  const RhythmGameResult& played = *result->GameResult;
  retryButton->Owner()->SetActive(played.GameSetup->CanRetry());
  songTitle->SetText(Lang::Tran(played.Beatmap->Song()->SongTitleLoc()));
  gradeName->SetText(result->Grade ? Lang::Tran(result->Grade->nameLoc()) : "");
  scoreFace->SetDetail("");
  ShowScore(0);
  scoreDial->SetValue(0);
  streak->SetText(Lang::Number(played.MaxStreak).ToString());

  auto countOf = [&](ScoreType type) {
    const int* count = played.ScoreTypeCounts.Find(type);
    return count ? *count : 0;
  };
  int all = 0;
  for (ScoreType type : kJudgements) all += countOf(type);
  for (std::size_t i = 0; i < judgements.size() && i < std::size(kJudgements); ++i)
    judgements[i]->Show(static_cast<JudgementRow::Kind>(i), countOf(kJudgements[i]), std::max(all, 1));
}

void SongResultsScreen::ShowScore(int score) { scoreFace->SetText(Lang::Number(score).ToString()); }

Task<> SongResultsScreen::TransitionIn() {
  co_await Wait(Motion::kScreenIn.seconds);
  scoreDial->MoveTo(static_cast<float>(result->Score->normalizedScore));
  Tween counting = ValueTo(Func<int>([] { return 0; }), Callback<int>{this, &SongResultsScreen::ShowScore}, result->Score->absoluteScore, Motion::kNumbers.seconds);
  counting.Ease(Motion::kNumbers.ease);
  co_await Wait(Motion::kNumbers.seconds);
  if (result->IsNewHighScore()) scoreFace->SetDetail(Lang::Tran("songresults-new-best"));
}

void SongResultsScreen::OnContinuePressed() {
  if (CanClose() && !std::exchange(continueClicked, true)) coroutineRunner->StartCoroutine(ReturnToMainMenu());
}

Task<> SongResultsScreen::ReturnToMainMenu() {
  co_await loadingScreenController->ShowCoroutine(LoadingScreenType::Default, LoadingScreenDataProvider::CreateForBeatmap(result->GameResult->Beatmap));
  co_await CloseCoroutine({});
  if (onContinue) onContinue();
}

void SongResultsScreen::OnRetryPressed() {
  if (!CanClose() || continueClicked) return;
  if (onRetry) onRetry();
}

}  // namespace lumaro
