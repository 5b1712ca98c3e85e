#include "game/frontend/events/RewardDetails.h"

#include "game/frontend/events/ReplacementRewardDialog.h"
#include "game/frontend/rewards/texts/RewardElementTexts.h"
#include "game/text/Lang.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/screens/EngineFactory.h"
#include "model/config/events.h"

namespace lumaro {

void RewardDetails::Show(const config::BaseRewardTemplate* reward) {
  ShowPopupWithButtonsEvent details;
  details.Title = texts->GetShortText(reward);
  details.Description = texts->GetLongText(reward);
  details.ButtonA.Text = Lang::Tran("back");
  if (!details.Description.empty()) popupSignal->Dispatch(details);
}

Task<> RewardDetails::ShowReplacement(
    Ptr<config::BaseRewardTemplate> original, Ptr<config::BaseRewardTemplate> replacement) {
  const config::LiveOpsLeaderboardEventSettings* settings = gameConfig->LiveOpsLeaderboardEventSettings.get();
  if (!settings || !settings->rewardReplacementDialog()) co_return;
  const auto dialog =
      co_await engineFactory->InstantiateOnDialogLayer<ReplacementRewardDialog>(settings->rewardReplacementDialog());
  if (!dialog) co_return;
  dialog->Setup(original.get(), replacement.get());
  co_await dialog->ShowOnce();
}

}  // namespace lumaro
