#pragma once
#include "game/frontend/rewardinfo/screens/BaseRewardScreen.h"

namespace lumaro {

class CurrencyCollector;
class CurrencyElement;
class Face;
class FlowMultiToggle;
class GachaBox2DElement;
class PlaySongScreenController;
class PlayerNameChange_GiftDialog;
class SongInfoElement;
class SwayText;
class TimeElement;
class TransactionStepRewarderHelper;
struct ShowPopupWithButtonsEvent;
namespace logic {
class UserCampaignSongsProfile;
}

// Presents the first reward of a gift, which came from a link or from the server. Currencies and passes are given here.
// Songs and boxes are only announced: GenericRewardProcess presents them next.
class PromoRewardClaimDialog final : public BaseRewardScreen {
 public:
  void Enter(Callback<> onTransitionComplete = {}) override;  // ends at once if there is nothing to show

 private:
  void ShowSteps() override;
  // Returns the state to activate; empty if this dialog cannot show the reward.
  std::string_view ShowReward(logic::TransactionStep& reward);
  bool TryShowPlayerNameChangeGiftDialog();
  void ShowGiftDialog(PlayerNameChange_GiftDialog* dialog);
  bool TryShowTextOnlyPrompt();
  Task<> TransitionOut() override;

  Inject<TransactionStepRewarderHelper> rewarderHelper;
  Inject<CurrencyCollector> currencyCollector;
  Inject<PlaySongScreenController> playSongScreenController;
  Inject<Signal<ShowPopupWithButtonsEvent>> popupSignal;
  Inject<logic::UserCurrencies> currencies;
  Inject<logic::UserCampaignSongsProfile> campaignSongs;
  Ref<FlowMultiToggle> rewardState;
  Ref<Face> face;
  Ref<CurrencyElement> currencyElement;
  Ref<SwayText> currencyAmount, currencyName, gachaBoxName;
  Ref<SongInfoElement> songInfoElement;
  Ref<GachaBox2DElement> gachaBoxElement;
  Ref<TimeElement> hardGateDuration;
  Ref<logic::TransactionStep> accompanyingRewardTransactionStep;  // null: there is nothing to show

 public:
  using Self = PromoRewardClaimDialog;
  using Authored =
      Fields<BaseRewardScreen, &Self::rewardState, &Self::face, &Self::currencyElement, &Self::currencyAmount,
             &Self::currencyName, &Self::gachaBoxName, &Self::songInfoElement, &Self::gachaBoxElement,
             &Self::hardGateDuration>;
};

}  // namespace lumaro
