#include "game/frontend/rewards/boxes/GachaBoxOpener.h"

#include "core/tasks/Completes.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/rewardinfo/CurrencyCollector.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/frontend/rewardinfo/texts/TransactionExtensions.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/features/FeatureFlags.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/Transaction.h"
#include "model/config/game.h"
#include "model/config/shop.h"

namespace lumaro {

using namespace logic;

void GachaBoxOpener::ShowOpenFor(OpenRecordBoxSetup openBoxSetup, Callback<> onScreenEnter) {
  if (openBoxSetup.Beatmaps.empty() && BoxTests::HasSongs(openBoxSetup.GachaBox.get()))
    for (config::BeatmapTemplate* beatmap : openBoxSetup.GachaBox->beatmapSelection->beatmaps())
      openBoxSetup.Beatmaps.push_back(beatmap);
  screenManager->RequestScreen<OpenRecordBoxDialog>(
      {this, [=, this](OpenRecordBoxDialog* dialog) {
         if (!dialog) {  // the caller waits for both callbacks
           if (openBoxSetup.OnRecordBoxWillTransitionOut) openBoxSetup.OnRecordBoxWillTransitionOut();
           if (openBoxSetup.OnRecordBoxTransitionOutComplete) openBoxSetup.OnRecordBoxTransitionOutComplete();
           return;
         }
         dialog->Setup(openBoxSetup);
         dialog->Enter({this, [=, this] {
                          if (openBoxSetup.ShouldSwitchToPlaySongScreen()) mainMenuController->ShowHomeSilently();
                          if (onScreenEnter) onScreenEnter();
                        }});
       }});
}

Task<> GachaBoxOpener::ShowOpenForCoroutine(
    Ref<TransactionStep> step, Ptr<config::BoxOpeningVisual> visual, PostOpenRecordBoxDestinationType destination) {
  const Ref<Transaction> transaction = step->ParentTransaction.get();
  auto songs = Held(transaction->FindStepsForType<SongAddedTransactionStep>(YesNoAny::No));
  // Each box of a bundle contains one song.
  if (As<GenericBoxTransactionStep>(step->ParentStep.get()) && songs.size() > 1) songs.resize(1);
  const TransactionSteps passes = TransactionExtensions::GetUnseenHardGatePasses(*transaction);
  if (!passes.empty() && mainMenuController->SongFlowActive())
    playSongScreenController->RewindHardGatePassBoughtAnimation(
        TransactionExtensions::GetHardGateRewardDuration(passes));

  Completion<> closing, closed;
  OpenRecordBoxSetup setup{
      .BoxOpeningVisual = visual,
      .SwitchToPlaySongOptions = SwitchToPlaySongOptionsType::DontSwitchToPlayScreen,
      .OnRecordBoxWillTransitionOut = Completes(closing),
      .OnRecordBoxTransitionOutComplete = Completes(closed),
      .PostOpenRecordBoxDestination = destination};
  TransactionSteps shown{step};
  for (const Ref<SongAddedTransactionStep>& song : songs) {
    setup.Beatmaps.push_back(song->Beatmap());
    if (song.get() != step.get()) shown.push_back(song);
  }
  if (!songs.empty()) {
    ShowOpenFor(setup);
    co_await closing;
  }
  transactionStepRewarderHelper->SendTransactionStepsSeenAudit(shown);

  if (!TransactionExtensions::IsInGenericBox(step.get())) {
    const CurrencySteps money = Held(transaction->FindStepsForType<CurrencyTransactionStep>(YesNoAny::No));
    co_await currencyCollector->ShowCurrencies(nullptr, money);
    transactionStepRewarderHelper->SendTransactionStepsSeenAudit(money);
  }
  co_await ShowHardGatePasses(passes);
  if (!songs.empty()) co_await closed;
}

Task<> GachaBoxOpener::ShowHardGatePasses(TransactionSteps passes) {
  if (passes.empty() || !featureFlags->CheckForUnlimitedPlayDuringCaseAndBoxFlows()) co_return;
  transactionStepRewarderHelper->SendTransactionStepsSeenAudit(passes);
  if (!mainMenuController->SongFlowActive()) co_return;
  if (gameConfig->ShopSettings) co_await Wait(gameConfig->ShopSettings->HardGateRewadingProcessDelaySecs);
  co_await playSongScreenController->ShowHardGatePassBoughtAnimationCoroutine(
      TransactionExtensions::GetHardGateRewardDuration(passes));
}

}  // namespace lumaro
