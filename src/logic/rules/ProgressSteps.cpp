#include "logic/campaign/boxes/AdTotaliserSystem.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/boxes/UnclaimedBoxes.h"
#include "logic/campaign/boxes/UserCases.h"
#include "logic/campaign/milestones/StarMilestoneGachaBoxSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/rules/RuleLists.h"
#include "logic/seasons/SeasonCmds.h"
#include "logic/shop/ShopSubSystems.h"
#include "logic/shop/ShopSystem.h"
#include "logic/shop/bundles/LiveOpsBundlesSystem.h"
#include "logic/shop/offers/ThemedBoxesShopSystem.h"

namespace lumaro::logic {

static void RefreshBoxesAfterDeluxeSong(DiContainer& rules, config::BeatmapTemplate& song) {
  if (!rules.Resolve<DeluxeBeatmaps>()->IsValidDeluxeBeatmap(&song)) return;
  rules.Resolve<GachaBoxSystem>()->Cmd_RefreshNextGachaBox();
  rules.Resolve<CampaignGachaBoxesSystem>()->Cmd_EnsureGachaBoxesAreValid();
}

Ref<ProgressSteps> ListProgressSteps() {
  // These systems must no longer offer the unlocked song.
  static constexpr Step<config::BeatmapTemplate&> kSongUnlocked[] = {
      // This is first because the next steps fill boxes from the list of deluxe songs. The server updates its list for
      // each call, so the game's list must be up to date too.
      Run<&DeluxeBeatmaps::Cmd_SongUnlocked>,
      Run<&CasesSystem::ClearCaches>,  // boxes ask for cards; called again after the boxes have changed
      Run<&ShopSystem::Cmd_RefreshShopItemsIfRequired>,
      Run<&ShopSubSystems::Cmd_OnSongUnlocked>,
      Run<&GachaBoxSystem::Cmd_RefreshNextGachaBox>,
      Run<&CampaignGachaBoxesSystem::Cmd_EnsureGachaBoxesAreValid>,
      Run<&StarMilestoneGachaBoxSystem::Cmd_CheckExistingBoxesAreValid>,
      Run<&CasesSystem::ClearCaches>,
      Run<&AdTotaliserSystem::Cmd_OnSongsChanged>,
      RefreshBoxesAfterDeluxeSong,
  };
  // With the last song, some cards and boxes have lost their use.
  static constexpr Step<const Transaction*> kSongGiven[] = {
      Run<&UserCases::Cmd_ExchangeCardsOfFinishedCases>, Run<&UnclaimedBoxes::Cmd_ReplaceThoseWithoutUse>};
  static constexpr Step<> kDeluxeSongReached[] = {
      Run<&CasesSystem::ClearCaches>,
      Run<&LiveOpsBundlesSystem::InvalidateCache>,
      Run<&GachaBoxSystem::Cmd_RefreshNextGachaBox>,
      Run<&CampaignGachaBoxesSystem::Cmd_EnsureGachaBoxesAreValid>,
  };
  static constexpr Step<> kCardsChanged[] = {Run<&LiveOpsBundlesSystem::InvalidateCache>};
  static constexpr Step<> kBoxCountdownQueued[] = {Run<&StarMilestoneGachaBoxSystem::Cmd_CheckExistingBoxesAreValid>};
  static constexpr Step<> kVenueReached[] = {Run<&ShopSubSystems::Cmd_OnNewVenueReached>};
  static constexpr Step<> kVenueSeen[] = {
      Run<&ThemedBoxesShopSystem::InvalidateCache>, Run<&ShopSystem::Cmd_RefreshShopNow>};
  static constexpr Step<const config::CurrencyDefinition*> kCurrencyGiven[] = {Run<&SeasonCmds::Cmd_OnCurrencyGiven>};
  static constexpr Step<> kSeasonChanged[] = {Run<&ShopSystem::Cmd_RefreshShopNow>};

  auto steps = New<ProgressSteps>();
  steps->SongUnlocked = kSongUnlocked;
  steps->SongGiven = kSongGiven;
  steps->DeluxeSongReached = kDeluxeSongReached;
  steps->CardsChanged = kCardsChanged;
  steps->BoxCountdownQueued = kBoxCountdownQueued;
  steps->VenueReached = kVenueReached;
  steps->VenueSeen = kVenueSeen;
  steps->CurrencyGiven = kCurrencyGiven;
  steps->SeasonChanged = kSeasonChanged;
  return steps;
}

}  // namespace lumaro::logic
