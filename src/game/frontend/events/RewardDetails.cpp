#include "game/frontend/events/RewardDetails.h"

#include "core/collections/ListQueries.h"
#include "game/frontend/events/ReplacementRewardDialog.h"
#include "game/frontend/profile/customisations/TrackSkinPreviewDialog.h"
#include "game/ui/screens/EngineFactory.h"
#include "model/config/events.h"
#include "model/config/rewards.h"
#include "model/config/songs.h"
#include "model/liveopstrackskinconfig.h"

namespace lumaro {

bool RewardDetails::TryShowPreview(const config::BaseRewardTemplate* reward) {
  const auto* skinReward = As<const config::TrackSkinRewardTemplate>(reward);
  auto* skin = skinReward ? skinReward->trackSkin() : nullptr;
  if (!skin) return false;
  TrackSkinPreviewDialog::Open(
      *screenManager, skin, GetSafe(skin->genreLimits(), 0), /*onClose=*/{},
      TrackSkinPreviewDialog::PreviewSource::totaliserEvent);
  return true;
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
