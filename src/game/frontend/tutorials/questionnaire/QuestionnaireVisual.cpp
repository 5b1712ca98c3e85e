#include "game/frontend/tutorials/questionnaire/QuestionnaireVisual.h"

#include "core/collections/ListChanges.h"
#include "core/random/QVRandom.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/frontend/tutorials/questionnaire/QuestionnaireAnswerElement.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/profile/FrontendStateData.h"

namespace lumaro {

void QuestionnaireVisual::OnInjected() { skipButton->AddListener({this, &QuestionnaireVisual::HandleSkip}); }

bool QuestionnaireVisual::Shows(const config::QuestionnaireQuestionTemplate& question) const {
  return question.visualType == visualType && (question.visualId.empty() || question.visualId == visualId);
}

void QuestionnaireVisual::Setup(const config::QuestionnaireTemplate& questionnaire, const Question& question,
                                AnswerAction answerAction, Callback<Question> nextAction) {
  questionTemplate = question;
  answerSelectedAction = std::move(answerAction);
  moveToNextQuestionAction = std::move(nextAction);

  titleLabel->SetLoc(question->questionLoc());
  skipButton->Owner()->SetActive(question->SkipAnswerTemplate != nullptr);
  if (question->SkipAnswerTemplate)
    skipButton->GetComponent<Face>()->SetText(Lang::Tran(question->SkipAnswerTemplate->textLoc()));
  progressText->Owner()->SetActive(questionnaire.displayProgress);
  progressText->SetLoc(
      SwayLang::GetTranslator("questionnaire-page-progress")
          .Bind("page", question->PageNumber)
          .Bind("total", questionnaire.maxNumPages));
  Setup();
}

void QuestionnaireVisual::HandleAnswerSelected(QuestionnaireAnswerElement* element) {
  element->SetSelected(1);
  answerSelectedAction(&element->AnswerTemplate(), 1);
  moveToNextQuestionAction(element->AnswerTemplate().nextQuestion());
}

void QuestionnaireVisual::HandleSkip() {
  config::QuestionnaireAnswerTemplate* skip = questionTemplate->SkipAnswerTemplate.get();
  if (skip) answerSelectedAction(skip, 1);
  moveToNextQuestionAction(skip ? skip->nextQuestion() : nullptr);
}

Task<> QuestionnaireVisual::AnimateIn() {
  if (noxaudio::AudioEvent* sound = questionTemplate->fadeInAudioEvent()) eventBus->Fire(PostAudioEvent{sound});
  animateOut->Clean();  // AnimateOut has faded it out after the previous question
  return animateIn->PlayCoroutine();
}

Task<> QuestionnaireVisual::AnimateOut() {
  if (noxaudio::AudioEvent* sound = questionTemplate->fadeOutAudioEvent()) eventBus->Fire(PostAudioEvent{sound});
  return animateOut->PlayCoroutine();
}

// ---- BasicQuestionnaireVisual

void BasicQuestionnaireVisual::OnInjected() {
  QuestionnaireVisual::OnInjected();
  answerElementPrefab->Owner()->SetActive(false);
}

void BasicQuestionnaireVisual::Setup() {
  for (const Ref<QuestionnaireAnswerElement>& old : std::exchange(answerElements, {})) Destroy(old->Owner());
  std::vector<config::QuestionnaireAnswerTemplate*> answers;
  for (config::QuestionnaireAnswerTemplate& answer : questionTemplate->answers) answers.push_back(&answer);
  if (questionTemplate->shuffleQuestions) Shuffle(answers);
  else if (questionTemplate->reverseQuestionsHalfTheTime) std::ranges::reverse(answers);

  for (config::QuestionnaireAnswerTemplate* answer : answers) {
    QuestionnaireAnswerElement* element =
        engineFactory->InstantiateFromPrefab(answerElementPrefab, answerElementPrefab->Placement()->Parent());
    element->Owner()->SetActive(true);
    element->Setup(*answer, {this, [this](QuestionnaireAnswerElement* selected) { HandleAnswerSelected(selected); }});
    answerElements.push_back(element);
  }
}

// ---- BeatmapQuestionnaireVisual

void BeatmapQuestionnaireVisual::Setup() {
  if (const config::BeatmapTemplate* beatmap = frontendStateData->SelectedBeatmap()) songInfo->Setup(*beatmap);
  std::size_t index = 0;
  for (const Ref<QuestionnaireAnswerElement>& element : {yesElement, noElement}) {
    const bool hasAnswer = index < questionTemplate->answers.size();
    element->Owner()->SetActive(hasAnswer);
    if (hasAnswer)
      element->Setup(questionTemplate->answers[index],
                     {this, [this](QuestionnaireAnswerElement* selected) { HandleAnswerSelected(selected); }});
    ++index;
  }
}

}  // namespace lumaro
