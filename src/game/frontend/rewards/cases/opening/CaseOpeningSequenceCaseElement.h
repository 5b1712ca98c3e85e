#pragma once
#include "core/tasks/TaskRunner.h"
#include "data/Ptr.h"
#include "game/ui/UIElement.h"
#include "model/config/boxes.fwd.h"

namespace lumaro {

class CaseElement;
class Face;
class NoxAudio;
class PaperFlakes;
class ProgressBar;
namespace logic {
class UserCases;
}

// Shows a case while cards fly into it. It counts the cards, and a second bar shows the final amount in advance.
class CaseOpeningSequenceCaseElement final : public UIElement {
 public:
  void Setup(config::CaseTemplate& which, int potentialGain);  // starts with the count that the player has seen last
  void Setup(config::CaseTemplate& which, int startingCount, int currentRequired, int potentialGain);
  void OnCardLandedInside(int cardsGained);

  config::CaseTemplate* CaseTemplate() const { return caseTemplate.get(); }
  Transform& CardTarget() const { return *cardTarget; }
  int BoxFilledCount() const { return boxFilledCount; }

 private:
  Task<> EmptySoon();
  void ShowWhereItWillEnd();

  Inject<logic::UserCases> userCases;
  Inject<NoxAudio> audio{optional};
  Ref<CaseElement> caseElement;
  Ref<Transform> cardTarget;
  Ref<ProgressBar> preFillBar;
  Ref<Face> boxFilledCountTxt;
  Ref<PaperFlakes> flakes;
  Ptr<config::CaseTemplate> caseTemplate;
  // The current count, and the count when all cards have landed. When the case is full, both are reduced by the cards
  // that filled it.
  int animationStepCount = 0, stepEndCount = 0;
  int required = 0, boxFilledCount = 0;
  bool isShownFull = false;

 public:
  using Self = CaseOpeningSequenceCaseElement;
  using Authored = Fields<UIElement, &Self::caseElement, &Self::cardTarget, &Self::preFillBar, &Self::boxFilledCountTxt,
                          &Self::flakes>;
};

}  // namespace lumaro
