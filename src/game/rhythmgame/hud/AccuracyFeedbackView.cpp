#include "game/rhythmgame/hud/AccuracyFeedbackView.h"

#include "game/config/DeveloperSettings.h"
#include "game/config/values/Colours.h"
#include "game/graphics/VantorFeatureScaling.h"
#include "game/rhythmgame/feedback/RhythmGameColours.h"
#include "game/rhythmgame/hud/AccuracyFeedbackText.h"
#include "game/rhythmgame/hud/RhythmGameHUDUtils.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/FlowMotion.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/song/CacheScoreTypeNames.h"
#include "logic/song/GameSetup.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"

namespace lumaro {

namespace {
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

// ---- Judgements

void AccuracyFeedbackView::Setup() {
  for (Popup* popup : {&feedbackPopup, &streakPopup, &stagePopup}) {
    popup->animates = !featureScaling || featureScaling->UIFeedbackAnimationsEnabled();
    popup->fadeTime = textFadeInTime;
    popup->pulseTime = textPulseTime;
    popup->pulseScale = pulseScale;
  }
  for (auto& [scoreType, name] : scoreTypeNames->GetScoreTypeNames(TellsEarlyFromLate())) {
    const float kerning = scoreType == ScoreType::Miss ? 0 : name->textKerning;
    MakeFeedbackText(scoreType, name->earlyNameLoc(), kerning);
    MakeFeedbackText(scoreType, name->lateNameLoc(), kerning);
  }
  feedbackTextPrefab->Owner()->SetActive(false);
  for (const Ref<CanvasGroup>& group : {besideWord, streakCanvasGroup, stageCanvasGroup}) group->SetAlpha(0);
  feedbackTextWrongLaneColour = GetColorFromHexString(gameConfig->TopOfFunnelConfig->FeedbackTextWrongLaneColour);
}

void AccuracyFeedbackView::Hide() {
  visible = false;
  feedbackPopup.Hide();
  streakPopup.Hide();
}

void AccuracyFeedbackView::FadeMaster(float deltaTime) {
  const float step = visible ? deltaTime / masterFadeInTime : -deltaTime / masterFadeOutTime;
  const float alpha = std::clamp(mainFader->Alpha() + step, 0.f, 1.f);
  if (alpha != mainFader->Alpha()) mainFader->SetAlpha(alpha);
}

void AccuracyFeedbackView::MakeFeedbackText(
    ScoreType scoreType, const sharedlang::Translation* translation, float kerning) {
  if (!translation || feedbackTexts.contains(translation)) return;
  auto* text = Instantiate(*feedbackTextPrefab->Owner(), feedbackTextPrefab->Placement()->Parent())
                   ->GetComponent<AccuracyFeedbackText>();
  bool best = std::ranges::count(scoresTypeForBestAnimation, scoreType) > 0;
  text->Owner()->SetActive(true);
  text->Initialise(Lang::Tran(translation), rhythmGameColours->GetFeedbackTextColourForScore(scoreType), kerning,
                   PipsOf(scoreType), best);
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

void AccuracyFeedbackView::ShowMissedFeedback(const MissedFeedbackData& missed) {
  if (!queuedMiss && !queuedWord) queuedFrame = FrameClock::Current().FrameCount() + 1;
  queuedMiss = missed;
}

void AccuracyFeedbackView::TryPopUpdateFeedback() {
  if ((!queuedWord && !queuedMiss) || queuedFrame >= FrameClock::Current().FrameCount()) return;
  if (queuedWord) {
    ShowWord(*queuedWord, rhythmGameColours->GetFeedbackTextColourForScore(queuedWord->ScoreType));
    queuedWord.reset();
  } else {
    ShowWord({ScoreType::Miss, ScoreTypeTiming::Early}, feedbackTextWrongLaneColour);
    queuedMiss.reset();
  }
}

void AccuracyFeedbackView::ShowWord(Word word, Color tint) {
  const Ref<AccuracyFeedbackText>* text = feedbackTexts.Find(TranslationFor(word));
  if (activeFeedbackText && (!text || *text != activeFeedbackText)) activeFeedbackText->SetShown(false);
  activeFeedbackText = text ? *text : nullptr;
  if (!activeFeedbackText) return;
  streakCountText->Owner()->SetActive(word.StreakCount > 1);
  streakCountText->SetLoc(word.StreakCount);
  missSign->SetActive(word.ScoreType == ScoreType::Miss);
  for (const Ref<Graphic>& graphic : feedbackGraphicsToTint)
    if (graphic) graphic->SetTint({tint.r, tint.g, tint.b, graphic->Tint().a});
  activeFeedbackText->SetShown(true);
  feedbackPopup.Show(feedbackNonActivityHideTime);
  if (!bestAnimation) return;
  if (feedbackPopup.animates && IsCelebrated(word.ScoreType)) bestAnimation->PlayFromStart();
  else bestAnimation->Skip();  // ends the underline of the previous word
}

bool AccuracyFeedbackView::IsCelebrated(ScoreType scoreType) const {
  return std::ranges::count(scoresTypeForBestAnimation, scoreType) > 0 &&
         developerSettings->EnablePerfectPlusAnimation.Value();
}

void AccuracyFeedbackView::OnUpdate() {
  float deltaTime = FrameClock::Current().DeltaTime();
  FadeMaster(deltaTime);
  for (auto [popup, group] : {std::pair(&streakPopup, &streakCanvasGroup), {&stagePopup, &stageCanvasGroup}})
    if (popup->Moves()) {
      popup->Tick(deltaTime);
      Move(*popup, *group);
    }
  TryPopUpdateFeedback();  // before its first step, or the word would flash up for a frame
  if (feedbackPopup.Moves() && activeFeedbackText) {
    feedbackPopup.Tick(deltaTime);
    activeFeedbackText->SetAlpha(feedbackPopup.Alpha());
    besideWord->SetAlpha(feedbackPopup.Alpha());
    activeFeedbackText->Placement()->SetLocalScale({feedbackPopup.Scale(), feedbackPopup.Scale(), 1});
  }
}

// ---- Streaks and stages

void AccuracyFeedbackView::UpdateStreak(const StreakColorData& streak, int streakAmount) {
  if (!streak.HasData()) {
    ClearStreak();
    return;
  }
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
  if (streak.ShowStreakText() || streakPopup.IsVisible()) streakPopup.Show(streakNonActivityHideTime);
}

void AccuracyFeedbackView::ReduceStreak(const StreakColorData& streak) {
  if (!streakText) return;
  if (multiplierText) multiplierText->SetTint(streak.Colors().baseColor);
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
