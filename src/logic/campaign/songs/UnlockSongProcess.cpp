#include "logic/campaign/songs/UnlockSongProcess.h"

#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/profile/ProgressSteps.h"
#include "logic/rewards/transactions/Transaction.h"
#include "model/vantor.model/boxes.h"

namespace lumaro::logic {

static std::optional<BeatmapUnlockedSeasonData> SeasonOf(const Transaction* transaction) {
  const auto* tracking = transaction ? transaction->SeasonTrackingData() : nullptr;
  if (!tracking) return {};
  return BeatmapUnlockedSeasonData{
      tracking->activeSeason(), int(tracking->activeSeason_id), tracking->seasonLevelIndex};
}

void UnlockSongProcess::Cmd_UnlockSong(config::BeatmapTemplate& song, config::BeatmapRewardSource rewardSource,
                                       Transaction* transaction, TransactionStep* parentStep) {
  if (beatmaps->IsOwned(&song)) Logger::Warn("UnlockSongProcess - gave a song we already own:", song.idLabel);
  beatmaps->SubCmd_UnlockSong(&song, rewardSource, transaction, parentStep);
  for (auto step : progress->SongUnlocked) step(*container, song);
  for (auto step : progress->SongGiven) step(*container, transaction);

  const auto* box = parentStep ? As<model::GachaBoxTransactionStepTO>(parentStep->BaseStepTO()) : nullptr;
  events->Dispatch(BeatmapUnlockedEvent{
      &song, rewardSource, box && box->gachaBox ? box->gachaBox->box() : nullptr, SeasonOf(transaction)});
  events->Dispatch(SongCollectionDataChanged{.OwnedListChanged = true});
}

}  // namespace lumaro::logic
