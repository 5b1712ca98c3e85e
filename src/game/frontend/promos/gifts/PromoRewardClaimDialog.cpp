#include "game/frontend/promos/gifts/PromoRewardClaimDialog.h"

#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/profile/naming/PlayerNameChange_GiftDialog.h"
#include "game/frontend/rewardinfo/CurrencyCollector.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/frontend/rewardinfo/elements/GachaBox2DElement.h"
#include "game/frontend/rewardinfo/elements/GachaBoxExtensions.h"
#include "game/frontend/rewardinfo/texts/TransactionExtensions.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/text/SwayText.h"
#include "game/ui/currency/CurrencyElement.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/TimeElement.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/profile/UserCampaignSongsProfile.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/rewards/transactions/NoticeSteps.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/Transaction.h"
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro {

using namespace logic;

static model::GachaBoxTO* BoxOf(TransactionStep& step) {
  if (auto* box = As<GachaBoxTransactionStep>(&step)) return box->GachaBox();
  auto* wishes = As<LikeSongsToOpenWishlistTransactionStep>(&step);
  return wishes ? wishes->GachaBox() : nullptr;
}

void PromoRewardClaimDialog::ShowSteps() {
  accompanyingRewardTransactionStep = nullptr;
  const TransactionStep* present = SingleStep();
  if (!present) return;
  const std::vector<TransactionStep*> inside =
      present->ParentTransaction->GetChildTransactionSteps(*present, YesNoAny::No);
  Logger::LogCh("DeeplinkRewards", "Generic reward dialog, show:", present->Uid());
  const std::string_view shown = inside.empty() ? "" : ShowReward(*inside[0]);
  if (shown.empty()) return;
  accompanyingRewardTransactionStep = inside[0];
  face->SetDetail(TransactionExtensions::GetGenericString(present));
  rewardState->ShowOnly(shown);
}

std::string_view PromoRewardClaimDialog::ShowReward(TransactionStep& reward) {
  if (auto* money = As<CurrencyTransactionStep>(&reward)) {
    currencyElement->Setup(money->Currency());
    currencyAmount->SetLoc(money->AmountGained());
    if (money->Currency()) currencyName->SetLoc(money->Currency()->NameLoc());
    return "Currency";
  }
  if (auto* song = As<SongAddedTransactionStep>(&reward); song && song->Beatmap()) {
    songInfoElement->Setup(*song->Beatmap());
    return "Song";
  }
  if (const model::GachaBoxTO* box = BoxOf(reward); box && box->box()) {
    gachaBoxElement->Setup(*box);
    gachaBoxName->SetLocalisedText(GachaBoxExtensions::GetBoxName(*box->box()));
    return "GachaBox";
  }
  if (auto* pass = TransactionExtensions::TryGetHardGatePass(&reward)) {
    hardGateDuration->Initialise(pass->duration());
    return "HardGatePass";
  }
  if (As<PlayerNameChangeTransactionStep>(&reward)) return "PlayerNameChange";  // shown in a dialog of its own
  return {};
}

void PromoRewardClaimDialog::Enter(Callback<> onTransitionComplete) {
  if (!accompanyingRewardTransactionStep) {
    Logger::LogCh("DeeplinkRewards", "DeepLink Reward dialog, enter but transactions not right");
    return InformFinished();
  }
  if (!TryShowPlayerNameChangeGiftDialog() && !TryShowTextOnlyPrompt())
    BaseRewardScreen::Enter(std::move(onTransitionComplete));
}

bool PromoRewardClaimDialog::TryShowPlayerNameChangeGiftDialog() {
  const bool isNameChange = As<PlayerNameChangeTransactionStep>(accompanyingRewardTransactionStep.get()) != nullptr;
  if (!isNameChange || !gameConfig->CommonCurrencies->PlayerNameChangeCurrency()) return false;
  screenManager->RequestScreen<PlayerNameChange_GiftDialog>({this, &PromoRewardClaimDialog::ShowGiftDialog});
  return true;
}

void PromoRewardClaimDialog::ShowGiftDialog(PlayerNameChange_GiftDialog* dialog) {
  if (!dialog) return InformFinished();
  const TransactionStep* present = SingleStep();
  rewarderHelper->SendTransactionStepsSeenAudit(
      present->ParentTransaction->GetChildTransactionSteps(*present, YesNoAny::No));
  dialog->Setup({this, [this] { InformFinished(); }});
  dialog->Enter();
}

// Changes of the music preference are stored as a currency, but the player should not see them as one.
bool PromoRewardClaimDialog::TryShowTextOnlyPrompt() {
  const auto* money = As<CurrencyTransactionStep>(accompanyingRewardTransactionStep.get());
  const config::CurrencyDefinition* changes = gameConfig->CommonCurrencies->MusicPreferenceChangeCurrency();
  if (!money || !changes || money->Currency() != changes) return false;
  const int count = campaignSongs->GetNumberOfChangesLeftForDisplay(currencies->MusicPreferenceChangeCurrencyAmount());
  ShowPopupWithButtonsEvent popup;
  popup.Title = SwayLang::GetTranslator("change-music-preference-reward-title").Bind("count", count).ToString();
  popup.Description = SwayLang::GetTranslator("change-music-preference-reward-desc").Bind("count", count).ToString();
  popup.ButtonA = {
      .Text = Lang::Tran("change-music-preference-reward-btn"),
      .Action = {this, [this] {
                   rewarderHelper->SendTransactionStepSeenAudit(accompanyingRewardTransactionStep.get());
                   InformFinished();
                 }}};
  popup.DisableBackButton = true;
  popupSignal->Dispatch(popup);
  return true;
}

Task<> PromoRewardClaimDialog::TransitionOut() {
  const Ref<TransactionStep> reward = accompanyingRewardTransactionStep;
  const Ref<CurrencyTransactionStep> money = As<CurrencyTransactionStep>(reward.get());
  const Ptr<config::HardGatePassRewardTemplate> pass = TransactionExtensions::TryGetHardGatePass(reward.get());
  if (money || pass) rewarderHelper->SendTransactionStepSeenAudit(reward.get());
  if (money) co_await currencyCollector->ShowCurrencies(currencyElement->IconTransform(), {money});
  if (pass) playSongScreenController->RewindHardGatePassBoughtAnimation(pass->duration());
  if (money || pass) co_await BaseRewardScreen::TransitionOut();
  else co_await NextFrame();  // other rewards are presented at once, on the RewardGround, which appears in this frame
  if (pass) playSongScreenController->ShowHardGatePassBoughtAnimationCoroutine(pass->duration());
}

}  // namespace lumaro
