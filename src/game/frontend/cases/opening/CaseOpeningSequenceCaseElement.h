#pragma once
#include "data/Ptr.h"
#include "game/ui/UIElement.h"
#include "model/config.fwd.h"

namespace lumaro {

class CaseElement;
class Face;
class NoxAudio;
class PaperFlakes;
class ProgressBar;
namespace logic {
class UserCases;
}

// A case while cards fly into it: it counts them, and shows beforehand how far they will bring it.
class CaseOpeningSequenceCaseElement final : public UIElement {
 public:
  void Setup(config::CaseTemplate& which, int potentialGain);  // from where the player last saw it
  void Setup(config::CaseTemplate& which, int startingCount, int currentRequired, int potentialGain);
  void OnCardLandedInside(int cardsGained);

  config::CaseTemplate* CaseTemplate() const { return caseTemplate.get(); }
  Transform& CardTarget() const { return *cardTarget; }
  int BoxFilledCount() const { return boxFilledCount; }

 private:
  void ShowWhereItWillEnd();

  Inject<logic::UserCases> userCases;
  Inject<NoxAudio> audio{optional};
  Ref<CaseElement> caseElement;
  Ref<Transform> cardTarget;
  Ref<ProgressBar> preFillBar;
  Ref<Face> boxFilledCountTxt;
  Ref<PaperFlakes> flakes;
  Ptr<config::CaseTemplate> caseTemplate;
  int animationStepCount = 0, stepEndCount = 0;  // counted so far, and at the end; without those that have filled it
  int required = 0, boxFilledCount = 0;

 public:
  using Self = CaseOpeningSequenceCaseElement;
  using Authored = Fields<UIElement, &Self::caseElement, &Self::cardTarget, &Self::preFillBar, &Self::boxFilledCountTxt,
                          &Self::flakes>;
};

}  // namespace lumaro
