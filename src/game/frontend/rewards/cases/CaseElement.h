#pragma once
#include "data/Ptr.h"
#include "game/ui/UIElement.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "model/config/boxes.fwd.h"

namespace lumaro {

class CardElement;
class CaseUnlockDetailsElement;
class DynamicContextImage;
class ProgressBar;
class SoftLight;
class SwayText;
namespace logic {
class CasesSystem;
class UserCases;
}  // namespace logic

enum class CaseLook { CanAdd, AllSongsOwned, SongsNotAvailableYet };
class CaseInventoryListState final : public TypedFlowMultiToggle<CaseLook> {};

// Shows a case: its box, its card, and how many cards it has. A full case turns into the box. Template:
// Managed/cases/Case.
class CaseElement final : public UIElement {
 public:
  void Setup(config::CaseTemplate& which);             // with the number of cards in the profile
  void Setup(config::CaseTemplate& which, int count);  // with `count` cards, while cards are flying in
  void SetCount(int count, int requiredToOpen, bool animateBar);

 private:
  Inject<logic::UserCases> userCases;
  Inject<logic::CasesSystem> casesSystem;
  Ref<CaseInventoryListState> state;
  Ref<SwayText> caseName, counterAndRequiredCombination;
  Ref<SwayText> noSongsText;  // says why the case takes no cards
  std::vector<Ref<Graphic>> tintWithGachaBox;
  Ref<DynamicContextImage> gachaBoxImage;
  Ref<SoftLight> gachaBoxBackgroundGradient;  // optional
  Ref<CardElement> cardForCase;
  Ref<ProgressBar> progressBar;
  Ref<CaseUnlockDetailsElement> unlockDetails;

 public:
  using Self = CaseElement;
  using Authored =
      Fields<UIElement, &Self::state, &Self::caseName, &Self::noSongsText, &Self::tintWithGachaBox,
             &Self::counterAndRequiredCombination, &Self::gachaBoxImage, &Self::gachaBoxBackgroundGradient,
             &Self::cardForCase, &Self::progressBar, &Self::unlockDetails>;
};

}  // namespace lumaro
