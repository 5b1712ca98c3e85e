#include "game/frontend/tutorials/questionnaire/QuestionnaireAnswerElement.h"

#include "game/config/values/Gradients.h"
#include "game/text/Lang.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/shapes/GradientCore.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "model/config/onboarding.h"

namespace lumaro {

void QuestionnaireAnswerElement::OnInjected() {
  textButton->AddListener({this, [this] {
                             if (onSelected) onSelected(this);
                           }});
}

void QuestionnaireAnswerElement::Setup(
    config::QuestionnaireAnswerTemplate& answer, Callback<QuestionnaireAnswerElement*> whenSelected) {
  answerTemplate = &answer;
  onSelected = std::move(whenSelected);
  face->SetText(Lang::Tran(answer.textLoc()));
  if (artwork) artwork->Owner()->SetActive(answer.artwork() != nullptr);
  if (artwork && answer.artwork()) artwork->SetImage({.imageAsset = answer.artwork()});
  if (gradientCore && answer.gradient) gradientCore->SetGradient(ToGradient(*answer.gradient));
  textButton->SetTouchAudioTriggers(answer.pressDownAudioEvent_id, answer.clickCancelledAudioEvent_id);
  SetSelected(0);
}

void QuestionnaireAnswerElement::SetSelected(int stackCount) {
  SetupNextClickSound(stackCount);
  state->SetStateActive("Selected", stackCount > 0);
  state->SetStateActive("Selected2", stackCount > 1);
}

// The sound of a tap depends on how often the answer will be selected after it.
void QuestionnaireAnswerElement::SetupNextClickSound(int stackCount) {
  const auto& steps = answerTemplate->clickedAudioStepEvents_id;
  if (!steps.empty()) textButton->SetTapAudioTrigger(steps[std::size_t(stackCount + 1) % steps.size()]);
}

}  // namespace lumaro
