#include "logic/campaign/UnlockSongProcess.h"

#include "logic/campaign/AdTotaliserSystem.h"
#include "logic/campaign/DeluxeBeatmaps.h"
#include "logic/campaign/UserBeatmaps.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/cases/CasesSystem.h"
#include "logic/campaign/cases/UserCases.h"
#include "logic/campaign/milestones/StarMilestoneGachaBoxSystem.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/shop/ShopSubSystems.h"
#include "logic/shop/ShopSystem.h"
#include "logic/utilities/Steps.h"

namespace lumaro::logic {

static void RefreshBoxesAfterDeluxeSong(DiContainer& rules, config::BeatmapTemplate& song) {
  if (!rules.Resolve<DeluxeBeatmaps>()->IsValidDeluxeBeatmap(&song)) return;
  rules.Resolve<GachaBoxSystem>()->Cmd_RefreshNextGachaBox();
  rules.Resolve<CampaignGachaBoxesSystem>()->Cmd_EnsureGachaBoxesAreValid();
}

// These systems must no longer offer the unlocked song.
static constexpr Step<config::BeatmapTemplate&> kSongUnlockedSteps[] = {
    // This is first because the next steps fill boxes from the list of deluxe songs. The server updates its list for
    // each
    // call, so the game's list must be up to date too.
    Run<&DeluxeBeatmaps::Cmd_SongUnlocked>,
    Run<&CasesSystem::ClearCaches>,  // boxes ask for cards; called again after the boxes have changed
    Run<&ShopSystem::Cmd_RefreshShopItemsIfRequired>,
    Run<&ShopSubSystems::Cmd_OnSongUnlocked>,
    Run<&GachaBoxSystem::Cmd_RefreshNextGachaBox>,
    Run<&CampaignGachaBoxesSystem::Cmd_EnsureGachaBoxesAreValid>,
    Run<&StarMilestoneGachaBoxSystem::Cmd_CheckExistingBoxesAreValid>,
    Run<&CasesSystem::ClearCaches>,
    Run<&AdTotaliserSystem::Cmd_OnSongUnlocked>,
    RefreshBoxesAfterDeluxeSong,
};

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
  for (auto step : kSongUnlockedSteps) step(*container, song);
  if (transaction) container->Resolve<UserCases>()->Cmd_ExchangeCardsOfFinishedCases(*transaction);

  const auto* box = parentStep ? As<model::GachaBoxTransactionStepTO>(parentStep->BaseStepTO()) : nullptr;
  events->Dispatch(BeatmapUnlockedEvent{
      &song, rewardSource, box && box->gachaBox ? box->gachaBox->box() : nullptr, SeasonOf(transaction)});
  events->Dispatch(SongCollectionDataChanged{.OwnedListChanged = true});
}

}  // namespace lumaro::logic
