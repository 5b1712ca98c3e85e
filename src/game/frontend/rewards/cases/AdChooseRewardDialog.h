#pragma once
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"
#include "model/vantor.model/boxes.fwd.h"

namespace lumaro {

class CardCaseSelectionVisualsElement;
class OpeningTempo;
class SwayText;
class UIButton;
class VideoAdShowHelper;
namespace logic {
class CasesSystem;
}

struct AdChooseRewardDialogSetup {
  Ptr<vantor::model::GachaBoxTO> gachaBoxTO{};
  Callback<> OnLeft{};  // without an ad: the player has skipped the offer, or put it off
  // Receives the chosen option. The caller then shows the ad and claims the cards.
  Callback<vantor::model::GachaBoxTO*, int> OnWatchAdSelected{};
};

// Offers cards for watching an ad. The cards have already been drawn. If the player skips, the offer ends. The back key
// only closes the dialog, and the offer stays.
class AdChooseRewardDialog final : public UIDialog {
 public:
  void Setup(AdChooseRewardDialogSetup offer) { setup = std::move(offer); }
  BackKey OnBackKey() override;
  std::string AnalayticsTrackingName() const override { return "ad_choose_reward_dialog"; }
  void OnInjected() override;

 private:
  Task<> TransitionIn() override;
  void OnTransitionInComplete() override;
  void SetupVisuals(const vantor::model::CardSelectionTO& selection);
  Task<> DealCards();
  void Select(int optionIndex);
  void HandleCardAreaSelected(int optionIndex);
  void HandleSkipSelected();
  void Leave();
  void HandleWatchAdSelected();

  Inject<logic::CasesSystem> casesSystem;
  Inject<VideoAdShowHelper> ads;
  Inject<logic::VexorLegacyClient> vexorClient;
  Ref<OpeningTempo> tempo;
  Ref<CardCaseSelectionVisualsElement> cardCaseSelectionVisualsPrefab;
  Ref<SwayText> cardRangeText;
  Ref<UIButton> skipButton, watchAdButton;

  AdChooseRewardDialogSetup setup;
  std::vector<Ref<CardCaseSelectionVisualsElement>> options;
  TaskHandle dealing;
  int selectedOption = -1;

 public:
  using Self = AdChooseRewardDialog;
  using Authored = Fields<UIDialog, &Self::tempo, &Self::cardCaseSelectionVisualsPrefab, &Self::cardRangeText,
                          &Self::skipButton, &Self::watchAdButton>;
};

}  // namespace lumaro
