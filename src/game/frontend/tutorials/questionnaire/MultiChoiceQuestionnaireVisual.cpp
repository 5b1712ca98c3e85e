#include "game/frontend/tutorials/questionnaire/MultiChoiceQuestionnaireVisual.h"

#include <numeric>

#include "core/collections/ListChanges.h"
#include "core/random/QVRandom.h"
#include "game/frontend/tutorials/questionnaire/QuestionnaireAnswerElement.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void MultiChoiceQuestionnaireVisual::OnInjected() {
  BasicQuestionnaireVisual::OnInjected();
  continueButton->AddListener({this, &Self::HandleContinueSelected});
}

int MultiChoiceQuestionnaireVisual::MinChoices() const {
  return questionTemplate->multiChoiceSettings ? questionTemplate->multiChoiceSettings->MinChoices : 1;
}

int MultiChoiceQuestionnaireVisual::MaxChoices() const {
  return questionTemplate->multiChoiceSettings ? questionTemplate->multiChoiceSettings->MaxChoices : -1;
}

void MultiChoiceQuestionnaireVisual::Setup() {
  BasicQuestionnaireVisual::Setup();
  selectedAnswers.clear();
  UpdateAnswerCapInfo();
  if (randomiseRowsThenColumns) RandomiseRowsThenColumns();
}

// Shuffles the rows, and the two answers in each row. Answers in the same row stay together.
void MultiChoiceQuestionnaireVisual::RandomiseRowsThenColumns() {
  std::vector<std::size_t> positions(answerElements.size());
  std::iota(positions.begin(), positions.end(), 0);
  Shuffle(positions);
  std::vector<Ref<QuestionnaireAnswerElement>> order;
  for (const std::size_t position : positions)
    for (const std::size_t each : {position, position ^ 1})
      if (each < answerElements.size() && std::ranges::count(order, answerElements[each]) == 0)
        order.push_back(answerElements[each]);
  answerElements = std::move(order);
  for (const Ref<QuestionnaireAnswerElement>& element : answerElements)
    element->Placement()->SetSiblingIndex(int(element->Placement()->Parent()->Children().size()) - 1);
}

void MultiChoiceQuestionnaireVisual::HandleAnswerSelected(QuestionnaireAnswerElement* element) {
  const auto& settings = questionTemplate->multiChoiceSettings;
  const auto selection =
      std::ranges::find(selectedAnswers, Ref<QuestionnaireAnswerElement>(element), &Selection::element);
  if (selection == selectedAnswers.end()) {
    if (!UnlimitedChoices() && std::ssize(selectedAnswers) >= MaxChoices()) return flashCapText->PlayFromStart();
    selectedAnswers.push_back({element});
    element->SetSelected(1);
  } else if (selection->stackCount == 1 && settings && settings->numStacksPerChoice > 1) {
    selection->stackCount = 2;
    element->SetSelected(2);
  } else {
    selectedAnswers.erase(selection);
    element->SetSelected(0);
  }
  UpdateAnswerCapInfo();
}

void MultiChoiceQuestionnaireVisual::UpdateAnswerCapInfo() {
  const int count = int(selectedAnswers.size());
  const char* textId = "multi-choice-questionnaire-select-up-to-max-choices";
  if (count > 0)
    textId =
        UnlimitedChoices() ? "multi-choice-questionnaire-selected" : "multi-choice-questionnaire-how-many-selected";
  else if (MinChoices() > 1) textId = "multi-choice-questionnaire-more-than-one";
  else if (UnlimitedChoices()) textId = "multi-choice-questionnaire-unlimited-choices";
  answerCapText->SetLoc(
      SwayLang::GetTranslator(textId)
          .Bind("min", MinChoices())
          .Bind("max", MaxChoices())
          .Bind("selectedAnswers", count)
          .Bind("maxChoices", MaxChoices()));
  continueButton->SetInteractable(count >= MinChoices());
  if (state) state->SetStateActive(std::string_view(NotEnoughAnswersSelectedState), count < MinChoices());
}

void MultiChoiceQuestionnaireVisual::HandleContinueSelected() {
  for (const Selection& selection : selectedAnswers)
    answerSelectedAction(&selection.element->AnswerTemplate(), selection.stackCount);
  const auto& settings = questionTemplate->multiChoiceSettings;
  moveToNextQuestionAction(settings ? settings->NextQuestion() : nullptr);
}

}  // namespace lumaro
