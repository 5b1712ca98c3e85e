#pragma once
#include "engine/scene/Authored.h"
#include "game/frontend/tutorials/questionnaire/QuestionnaireVisual.h"

namespace lumaro {

class FlowMotion;
class FlowMultiToggle;
class QuestionnaireAnswerElement;
class SwayText;
class UIButton;

// The player selects several answers and then continues. If the question allows it, a second tap selects an answer
// twice, and a third tap clears it.
class MultiChoiceQuestionnaireVisual final : public BasicQuestionnaireVisual {
 public:
  void OnInjected() override;

 protected:
  void Setup() override;
  void HandleAnswerSelected(QuestionnaireAnswerElement* element) override;

 private:
  int MinChoices() const;
  int MaxChoices() const;
  bool UnlimitedChoices() const { return MaxChoices() == -1; }
  void RandomiseRowsThenColumns();
  void UpdateAnswerCapInfo();
  void HandleContinueSelected();

  Ref<UIButton> continueButton;
  Ref<SwayText> answerCapText;
  Ref<FlowMotion> flashCapText;
  Ref<FlowMultiToggle> state;  // can be null
  std::string NotEnoughAnswersSelectedState = "NotEnoughAnswersSelected";
  bool randomiseRowsThenColumns = false;  // for answers in rows of two

  struct Selection {
    Ref<QuestionnaireAnswerElement> element;
    int stackCount = 1;
  };
  std::vector<Selection> selectedAnswers;  // in the order in which they were selected

 public:
  using Self = MultiChoiceQuestionnaireVisual;
  using Authored = Fields<BasicQuestionnaireVisual, &Self::continueButton, &Self::answerCapText, &Self::flashCapText,
                          &Self::state, &Self::NotEnoughAnswersSelectedState, &Self::randomiseRowsThenColumns>;
};

}  // namespace lumaro
