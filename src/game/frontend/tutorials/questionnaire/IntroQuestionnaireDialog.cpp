#include "game/frontend/tutorials/questionnaire/IntroQuestionnaireDialog.h"

#include "core/random/QVRandom.h"
#include "game/frontend/tutorials/questionnaire/QuestionnaireController.h"
#include "game/frontend/tutorials/questionnaire/QuestionnaireVisual.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/loading/LoadingScreenProvider.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/UserCampaignSongsProfile.h"
#include "model/vantor.commands/profile.h"

namespace lumaro {

void IntroQuestionnaireDialog::Setup(const Ptr<config::QuestionnaireTemplate>& questionnaire, Callback<> whenComplete) {
  QuestionnaireDialog::Setup(questionnaire, std::move(whenComplete));
  questionnaireInProgress = New<vantor::commands::AnswerQuestionnaire_VexorAudit>(questionnaire->Root());
  questionnaireInProgress->set_questionnaire(questionnaire.get());
  animateProgressOurselves = campaignSongsProfile->HasAnyWeightingScores();
}

Task<> IntroQuestionnaireDialog::TransitionIn() {
  if (intoSeq && !campaignSongsProfile->HasAnyWeightingScores()) co_await intoSeq->PlayCoroutine();
  co_await QuestionnaireDialog::TransitionIn();
}

void IntroQuestionnaireDialog::HandleAnswerSelected(config::QuestionnaireAnswerTemplate* answer, int stackedCount) {
  const int index = QuestionnaireController::IndexOf(*activeQuestion, *answer);
  if (index >= 0 && questionnaireInProgress) {
    Ptr<vantor::commands::QuestionnaireQuestionAnswer> entry;
    for (vantor::commands::QuestionnaireQuestionAnswer& given : questionnaireInProgress->answers)
      if (given.question() == activeQuestion.get()) entry = &given;
    if (!entry) {
      entry = New<vantor::commands::QuestionnaireQuestionAnswer>(activeQuestion->Root());
      entry->set_question(activeQuestion.get());
      questionnaireInProgress->answers.Add(entry);
    }
    entry->answerIndexes.insert(entry->answerIndexes.end(), std::max(1, stackedCount), index);
  }
  QuestionnaireDialog::HandleAnswerSelected(answer, stackedCount);
}

Task<> IntroQuestionnaireDialog::OnAllQuestionsAnsweredTask() {
  InteractionLock lock(*eventBus, kQuestionLock);
  const bool wasBrandNew = userBeatmaps->Songs().empty();
  SubmitQuestionnaire();
  if (activeVisual) co_await activeVisual->AnimateOut();

  // A new player with several tutorial songs chooses one of them next, without a loading screen.
  if (!wasBrandNew || CountTutorialBeatmaps() == 1) {
    co_await loadingScreen->ShowCoroutine(LoadingScreenType::IntroQuestionnaire);
    if (animateProgressOurselves) co_await AnimateProgress();
  }
  lock.End();
  Complete();
}

void IntroQuestionnaireDialog::SubmitQuestionnaire() {
  if (const auto audit = std::exchange(questionnaireInProgress, nullptr)) vexorClient->Execute(audit);
}

int IntroQuestionnaireDialog::CountTutorialBeatmaps() const {
  int count = 0;
  for (const auto& song : userBeatmaps->Songs())
    if (logic::IsTutorial(song.template_())) ++count;
  return count;
}

Task<> IntroQuestionnaireDialog::AnimateProgress() {
  co_await DoLoadingScreenProgress(0, 0.2f, /*duration=*/1.2f);
  co_await Wait(QVRandom::Shared().Range(0.5f, 0.9f));
  co_await DoLoadingScreenProgress(0.2f, 0.8f, /*duration=*/1.2f);
  co_await Wait(QVRandom::Shared().Range(0.5f, 0.9f));
  co_await DoLoadingScreenProgress(0.8f, 1, /*duration=*/0.7f);
  co_await loadingScreen->HideCoroutine();
}

Task<> IntroQuestionnaireDialog::DoLoadingScreenProgress(float start, float end, float duration) {
  for (float elapsed = 0; elapsed <= duration; elapsed += FrameClock::Current().DeltaTime()) {
    const float left = 1 - elapsed / duration;
    const float eased = 1 - left * left;  // ease-out curve
    loadingScreen->SetProgress(start + (end - start) * eased);
    co_await NextFrame();
  }
  loadingScreen->SetProgress(end);
}

}  // namespace lumaro
