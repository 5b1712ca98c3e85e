/*
 * Tests deep link templates against the game's configuration and turns what it finds into fatal
 * failures of a result. Each link passes two tests in turn, one for its id, label, status and
 * times, the other for its rewards. Both append sentences to one shared list, so a bad link does
 * not hide the faults of later ones. The result is filled from that list at the end, in the order
 * of the links.
 */
#include "logic/deeplinks/LiveOpsDeeplinkValidation.h"

#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"
#include "model/config/promos.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

using Template = LiveOpsDeeplinkValidation::Template;
using Faults = std::vector<std::string>;

static void TestIdAndTimes(const Template& link, Faults& faults) {
  // The chain reports just the first of its problems, because the later messages need the label
  // that the earlier steps look for. The times are compared outside it, so one link can yield two
  // faults here.
  if (link.id.empty()) faults.push_back("liveOpsDeeplinkRewardTemplate.id is NULL");
  else if (link.idLabel.empty()) faults.push_back(link.id + " has NULL idLabel");
  else if (link.endTimeMsecs == 0) faults.push_back(link.idLabel + " has default endTime");
  else if (link.viewerStatus == liveopsdeeplinkrewardconfig::DeeplinkViewerStatus::Unknown)
    faults.push_back(link.idLabel + " unknown viewer status");
  // Equal times are a fault, too.
  if (link.endTime() <= link.startTime()) faults.push_back(link.idLabel + " endTime is not after startTime");
}

static void TestRewards(const Template& link, const GameConfig& gameConfig, const BeatmapUsageData& allBeatmapsInGame,
                        Faults& faults) {
  int hardCurrency = 0;
  int passes = 0;
  int others = 0;
  for (const config::BaseRewardTemplate& reward : link.rewards->Rewards) {
    if (const auto* song = As<const config::BeatmapRewardTemplate>(&reward)) {
      CheckCuratedBeatmapValidity(song->Beatmap(), &allBeatmapsInGame)
          .AddErrorIfNecessary("LiveOpsDeepLinkRewardTemplate [" + link.idLabel + "]", faults);
    } else if (const auto* money = As<const config::CurrencyRewardTemplate>(&reward)) {
      // Without CommonCurrencies no currency is recognised as hard, so each amount counts among
      // the others.
      const bool isHard =
          gameConfig.CommonCurrencies && money->Currency_id == gameConfig.CommonCurrencies->HardCurrency_id;
      // The choice yields the counter itself, not a copy, so the increment lasts.
      ++(isHard ? hardCurrency : others);
    } else if (As<const config::HardGatePassRewardTemplate>(&reward)) {
      ++passes;
    } else if (const auto* box = As<const config::GachaBoxRewardTemplate>(&reward)) {
      // Missing settings allow no box at all.
      const auto* settings = gameConfig.DeeplinkRewardSettings.get();
      if (!settings || !Contains(settings->allowedGachaBoxes_id, box->GachaBox_id))
        faults.push_back(Concat(link.idLabel, " gachabox :", box->GachaBox() ? box->GachaBox()->idLabel : "",
                                " is not in the DeeplinkRewardSettings.allowedGachaBoxes"));
    } else if (!As<const config::CosmeticGachaBoxRewardTemplate>(&reward)) {
      // Soft currencies and kinds without a branch of their own end up here. Cosmetic boxes pass
      // uncounted.
      ++others;
    }
  }
  if (hardCurrency > 1) faults.push_back(link.idLabel + " has more than 1 Hard Currency Rewards");
  if (passes > 1) faults.push_back(link.idLabel + " has more than 1 Hard gate Rewards");
  if (others > 0) faults.push_back(link.idLabel + " has other rewards to Beatmaps/Hard Currency/Hard gate");
}

LiveOpsValidationResult LiveOpsDeeplinkValidation::ValidateLiveDeeplinks(
    const std::vector<const Template*>& templates, const GameConfig& gameConfig,
    const BeatmapUsageData& allBeatmapsInGame, LiveOpsValidationResult result) {
  Faults faults;
  for (const Template* link : templates) {
    if (!link) {
      faults.push_back("Null LiveOpsDeeplinkRewardTemplate");
      continue;
    }
    TestIdAndTimes(*link, faults);
    if (link->rewards) TestRewards(*link, gameConfig, allBeatmapsInGame, faults);
  }
  for (const std::string& fault : faults) result.AddFail(LiveOpsValidationResult::ResultType::FailFatal, fault);
  return result;
}

}  // namespace lumaro::logic
