#pragma once
#include "data/Ptr.h"
#include "game/ui/UIElement.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "model/config.fwd.h"

namespace lumaro {

class CardElement;
class CaseUnlockDetailsElement;
class DynamicContextImage;
class ProgressBar;
class SwayText;
namespace logic {
class CasesSystem;
class UserCases;
}  // namespace logic

enum class CaseLook { CanAdd, AllSongsOwned, SongsNotAvailableYet };
class CaseInventoryListState final : public TypedFlowMultiToggle<CaseLook> {};

// A case: the box that it will become, its card, and how many of those are in it. Template: Managed/cases/Case.
class CaseElement final : public UIElement {
 public:
  void Setup(config::CaseTemplate& which);             // as it stands in the profile
  void Setup(config::CaseTemplate& which, int count);  // while cards come in
  void SetCount(int count, int requiredToOpen, bool animateBar);

 private:
  Inject<logic::UserCases> userCases;
  Inject<logic::CasesSystem> casesSystem;
  Ref<CaseInventoryListState> state;
  Ref<SwayText> caseName, counterAndRequiredCombination;
  Ref<SwayText> noSongsText;  // why it takes no cards
  std::vector<Ref<Graphic>> tintWithGachaBox;
  Ref<DynamicContextImage> gachaBoxImage;
  Ref<CardElement> cardForCase;
  Ref<ProgressBar> progressBar;
  Ref<CaseUnlockDetailsElement> unlockDetails;

 public:
  using Self = CaseElement;
  using Authored =
      Fields<UIElement, &Self::state, &Self::caseName, &Self::noSongsText, &Self::tintWithGachaBox,
             &Self::counterAndRequiredCombination, &Self::gachaBoxImage, &Self::cardForCase, &Self::progressBar,
             &Self::unlockDetails>;
};

}  // namespace lumaro
