#include "game/rhythmgame/hud/AccuracyFeedbackView.h"

#include "game/config/DeviceSettings.h"
#include "game/graphics/VantorFeatureScaling.h"
#include "game/rhythmgame/hud/AccuracyFeedbackText.h"
#include "game/rhythmgame/hud/RhythmGameHUDUtils.h"
#include "game/rhythmgame/visuals/RhythmGameColours.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/song/CacheScoreTypeNames.h"
#include "logic/song/GameSetup.h"
#include "model/config/game.h"

namespace lumaro {

namespace {
constexpr float kPlainPulse = 0.5f;  // of words that are not the best

int PipsOf(ScoreType scoreType) {
  switch (scoreType) {
    case ScoreType::APLUS: return 4;
    case ScoreType::A: return 3;
    case ScoreType::B: return 2;
    case ScoreType::C: return 1;
    default: return 0;
  }
}

void Move(const Popup& popup, const Ref<CanvasGroup>& group) {
  if (!group) return;
  group->SetAlpha(popup.Alpha());
  group->Placement()->SetLocalScale({popup.Scale(), popup.Scale(), 1});
}
}  // namespace

// ---- The words

void AccuracyFeedbackView::Setup() {
  for (Popup* popup : {&feedbackPopup, &streakPopup, &stagePopup})
    popup->animates = !featureScaling || featureScaling->UIFeedbackAnimationsEnabled();
  for (auto& [scoreType, name] : scoreTypeNames->GetScoreTypeNames(TellsEarlyFromLate())) {
    MakeFeedbackText(scoreType, name->earlyNameLoc());
    MakeFeedbackText(scoreType, name->lateNameLoc());
  }
  feedbackTextPrefab->Owner()->SetActive(false);
  for (const Ref<CanvasGroup>& group : {streakCanvasGroup, stageCanvasGroup})
    if (group) group->SetAlpha(0);
}

void AccuracyFeedbackView::MakeFeedbackText(ScoreType scoreType, const sharedlang::Translation* translation) {
  if (!translation || feedbackTexts.contains(translation)) return;
  auto* text = Instantiate(*feedbackTextPrefab->Owner(), feedbackTextPrefab->Placement()->Parent())
                   ->GetComponent<AccuracyFeedbackText>();
  bool best = std::ranges::count(scoresTypeForBestAnimation, scoreType) > 0;
  text->Owner()->SetActive(true);
  text->Initialise(
      Lang::Tran(translation), rhythmGameColours->GetFeedbackTextColourForScore(scoreType), PipsOf(scoreType), best);
  feedbackTexts[translation] = text;
}

bool AccuracyFeedbackView::TellsEarlyFromLate() const {
  return customisations && customisations->AccuracyTextEnabled();
}

const sharedlang::Translation* AccuracyFeedbackView::TranslationFor(Word word) const {
  const config::ScoreTypeName* name = scoreTypeNames->GetScoreTypeName(word.ScoreType, TellsEarlyFromLate());
  if (!name) return nullptr;
  return word.Timing == ScoreTypeTiming::Late ? name->lateNameLoc() : name->earlyNameLoc();
}

void AccuracyFeedbackView::UpdateFeedback(ScoreType scoreType, ScoreTypeTiming timing, int streakCount) {
  if (!queuedWord) queuedFrame = FrameClock::Current().FrameCount() + 1;
  queuedWord = {scoreType, timing, streakCount};
}

void AccuracyFeedbackView::ShowMissedFeedback() {
  if (!queuedMiss && !queuedWord) queuedFrame = FrameClock::Current().FrameCount() + 1;
  queuedMiss = true;
}

void AccuracyFeedbackView::TryPopUpdateFeedback() {
  if ((!queuedWord && !queuedMiss) || queuedFrame >= FrameClock::Current().FrameCount()) return;
  if (queuedWord) ShowWord(*std::exchange(queuedWord, std::nullopt));
  else if (std::exchange(queuedMiss, false)) ShowWord({ScoreType::Miss, ScoreTypeTiming::Early});
}

void AccuracyFeedbackView::ShowWord(Word word) {
  const Ref<AccuracyFeedbackText>* text = feedbackTexts.Find(TranslationFor(word));
  if (activeFeedbackText && (!text || *text != activeFeedbackText)) activeFeedbackText->SetShown(false);
  activeFeedbackText = text ? *text : nullptr;
  if (!activeFeedbackText) return;
  activeFeedbackText->SetStreakCount(word.StreakCount);
  activeFeedbackText->SetShown(true);
  feedbackPopup.Show(feedbackNonActivityHideTime, /*strength=*/IsCelebrated(word.ScoreType) ? 1 : kPlainPulse);
}

bool AccuracyFeedbackView::IsCelebrated(ScoreType scoreType) const {
  return std::ranges::count(scoresTypeForBestAnimation, scoreType) > 0 &&
         deviceSettings->EnablePerfectPlusAnimation.Value();
}

void AccuracyFeedbackView::OnUpdate() {
  float deltaTime = FrameClock::Current().DeltaTime();
  for (auto [popup, group] : {std::pair(&streakPopup, &streakCanvasGroup), {&stagePopup, &stageCanvasGroup}})
    if (popup->Moves()) {
      popup->Tick(deltaTime);
      Move(*popup, *group);
    }
  if (feedbackPopup.Moves() && activeFeedbackText) {
    feedbackPopup.Tick(deltaTime);
    activeFeedbackText->SetAlpha(feedbackPopup.Alpha());
    activeFeedbackText->Placement()->SetLocalScale({feedbackPopup.Scale(), feedbackPopup.Scale(), 1});
  }
  TryPopUpdateFeedback();
}

// ---- Streaks and stages

void AccuracyFeedbackView::UpdateStreak(const StreakColorData& streak, int streakAmount) {
  if (!streak.HasData()) return ClearStreak();
  if (multiplierText) {
    multiplierText->SetLoc(
        SwayLang::GetTranslator("accuracy-feedback-streak-multiplier").Bind("multiplier", streak.ScoreMultiplier()));
    multiplierText->SetTint(streak.Colors().baseColor);
  }
  if (streakText) {
    if (streak.ShowStreakText())
      streakText->SetLoc(SwayLang::GetTranslator("accuracy-feedback-streak").Bind("streak", streakAmount));
    else streakText->ClearLoc();
    streakText->SetTint(streak.Colors().baseColor);
  }
  streakPopup.size = 1 + (streakTextSizeMaximumScale - 1) * streak.StreakMilestoneSizeExaggeration();
  streakPopup.Show(streakNonActivityHideTime);
}

void AccuracyFeedbackView::ReduceStreak(const StreakColorData&) {
  if (!streakText) return;
  if (multiplierText) multiplierText->ClearLoc();
  streakText->SetLoc("accuracy-feedback-streak-lost");
  streakText->SetTint(colorForMissStreak);
  streakPopup.size = 1;
  streakPopup.Show(missStreakNonActivityHideTime);
}

void AccuracyFeedbackView::ShowStageComplete(int stage) {
  const auto* title = RhythmGameHUDUtils::GetCheckpointTitleLoc(stage, gameSetup->BeatMap.get(), *gameConfig);
  if (!title || !stageCompleteLabel) return;
  stageCompleteLabel->SetLoc(title);
  stagePopup.Show(streakNonActivityHideTime);
}

}  // namespace lumaro
