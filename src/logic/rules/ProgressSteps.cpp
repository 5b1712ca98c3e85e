#include "logic/profile/ProgressSteps.h"

#include "logic/campaign/boxes/AdTotaliserSystem.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/milestones/StarMilestoneGachaBoxSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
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

// These systems must no longer offer the unlocked song.
std::span<const Step<config::BeatmapTemplate&>> ProgressSteps::SongUnlocked() {
  static constexpr Step<config::BeatmapTemplate&> kSteps[] = {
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
      Run<&AdTotaliserSystem::Cmd_OnSongUnlocked>,
      RefreshBoxesAfterDeluxeSong,
  };
  return kSteps;
}

std::span<const Step<>> ProgressSteps::VenueReached() {
  static constexpr Step<> kSteps[] = {Run<&ShopSubSystems::Cmd_OnNewVenueReached>};
  return kSteps;
}

std::span<const Step<>> ProgressSteps::VenueSeen() {
  static constexpr Step<> kSteps[] = {
      Run<&ThemedBoxesShopSystem::InvalidateCache>, Run<&ShopSystem::Cmd_RefreshShopNow>};
  return kSteps;
}

std::span<const Step<>> ProgressSteps::CardsOrDeluxeSongsChanged() {
  static constexpr Step<> kSteps[] = {Run<&LiveOpsBundlesSystem::InvalidateCache>};
  return kSteps;
}

std::span<const Step<const config::CurrencyDefinition*>> ProgressSteps::CurrencyGiven() {
  static constexpr Step<const config::CurrencyDefinition*> kSteps[] = {Run<&SeasonCmds::Cmd_OnCurrencyGiven>};
  return kSteps;
}

std::span<const Step<>> ProgressSteps::SeasonChanged() {
  static constexpr Step<> kSteps[] = {Run<&ShopSystem::Cmd_RefreshShopNow>};
  return kSteps;
}

}  // namespace lumaro::logic
