#include "game/frontend/rewards/availability/SongAvailabilityNews.h"

#include "game/frontend/rewardinfo/CurrencyCollector.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/frontend/rewards/availability/SongAvailabilityDialog.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/Transaction.h"
#include "model/vantor.commands/campaign.h"

namespace lumaro {

using logic::SongRemovedTransactionStep, logic::SongsDisabledTransactionStep, logic::SongsReenabledTransactionStep;
using Claim = Ptr<logic::VexorCmdAudit>;

static Claim ClaimFor(const SongRemovedTransactionStep& step) {
  auto claim = New<vantor::commands::ClaimSongRemovalReward_VexorAudit>(step.StepTO->Root());
  claim->forBeatmapRemovedId = step.BeatmapId();
  return claim;
}

static Claim ClaimFor(const SongsDisabledTransactionStep& step) {
  auto claim = New<vantor::commands::ClaimSongsDisabledReward_VexorAudit>(step.StepTO->Root());
  claim->disabledBeatmapIds = step.BeatmapIds();
  return claim;
}

static Claim ClaimFor(const SongsReenabledTransactionStep&) { return nullptr; }

template <class TDialog, class TStep>
Task<> SongAvailabilityNews::Show(Ref<TStep> step, Callback<> onComplete) {
  const Ref<TDialog> dialog = co_await screenManager->GetScreen<TDialog>();
  if (dialog) {
    dialog->Setup(*step);
    dialog->Enter();
  }
  // Money flies while the dialog fades, because the dialog covers the currency bar.
  while (dialog && dialog->IsOpen() && dialog->State() != ScreenState::TransitioningOut) co_await NextFrame();
  const Claim claim = ClaimFor(*step);
  Ref<logic::Transaction> amends;
  if (claim) amends = co_await client->ExecuteInTurn<logic::Transaction>(claim);
  rewarder->SendTransactionStepSeenAudit(step.get());
  co_await rewardProcess->ShowRewardsProcess(
      {.Transaction = amends, .CurrencySourceTransform = dialog ? &dialog->ButtonPlace() : nullptr});
  // The next news may need the same dialog, and covers the currency bar.
  while (dialog && dialog->IsOpen()) co_await NextFrame();
  co_await currencyCollector->WaitForArrival();
  onComplete();
}

template <class TDialog, class TStep>
void SongAvailabilityNews::Present() {
  rewardProcess->AddPresenter<TStep>(
      {this, [this](TStep* step, Callback<> onComplete) {
         coroutineRunner->StartCoroutine(Show<TDialog, TStep>(step, std::move(onComplete)));
       }});
}

void SongAvailabilityNews::OnInjected() {
  Present<SongRemovedDialog, SongRemovedTransactionStep>();
  Present<SongsDisabledDialog, SongsDisabledTransactionStep>();
  Present<SongsEnabledDialog, SongsReenabledTransactionStep>();
}

}  // namespace lumaro
