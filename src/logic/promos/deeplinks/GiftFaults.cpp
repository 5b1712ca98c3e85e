#include "logic/promos/deeplinks/GiftFaults.h"

#include <algorithm>

#include "core/text/Concat.h"
#include "model/config/boxes.h"
#include "model/config/game.h"
#include "model/config/promos.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"

namespace lumaro::logic {

using Gift = liveopsdeeplinkrewardconfig::LiveOpsDeeplinkRewardTemplate;
using Faults = std::vector<std::string>;

static void TestIdAndTimes(const Gift& gift, Faults& faults) {
  if (gift.id.empty()) faults.push_back("liveOpsDeeplinkRewardTemplate.id is NULL");
  else if (gift.idLabel.empty()) faults.push_back(gift.id + " has NULL idLabel");
  else if (gift.endTimeMsecs == 0) faults.push_back(gift.idLabel + " has default endTime");
  else if (gift.viewerStatus == liveopsdeeplinkrewardconfig::DeeplinkViewerStatus::Unknown)
    faults.push_back(gift.idLabel + " unknown viewer status");
  if (gift.endTime() <= gift.startTime()) faults.push_back(gift.idLabel + " endTime is not after startTime");
}

static void TestRewards(const Gift& gift, const GameConfig& gameConfig, const TestGiftSong& testSong, Faults& faults) {
  int hardCurrency = 0;
  int passes = 0;
  int others = 0;
  for (const config::BaseRewardTemplate& reward : gift.rewards->Rewards) {
    if (const auto* song = As<const config::BeatmapRewardTemplate>(&reward)) {
      testSong(*song, faults);
    } else if (const auto* money = As<const config::CurrencyRewardTemplate>(&reward)) {
      const bool isHard =
          gameConfig.CommonCurrencies && money->Currency_id == gameConfig.CommonCurrencies->HardCurrency_id;
      ++(isHard ? hardCurrency : others);
    } else if (As<const config::HardGatePassRewardTemplate>(&reward)) {
      ++passes;
    } else if (const auto* box = As<const config::GachaBoxRewardTemplate>(&reward)) {
      const auto* settings = gameConfig.DeeplinkRewardSettings.get();
      if (!settings || std::ranges::count(settings->allowedGachaBoxes_id, box->GachaBox_id) == 0)
        faults.push_back(Concat(gift.idLabel, " gachabox :", box->GachaBox() ? box->GachaBox()->idLabel : "",
                                " is not in the DeeplinkRewardSettings.allowedGachaBoxes"));
    } else if (!As<const config::CosmeticGachaBoxRewardTemplate>(&reward)) {
      ++others;
    }
  }
  if (hardCurrency > 1) faults.push_back(gift.idLabel + " has more than 1 Hard Currency Rewards");
  if (passes > 1) faults.push_back(gift.idLabel + " has more than 1 Hard gate Rewards");
  if (others > 0) faults.push_back(gift.idLabel + " has other rewards to Beatmaps/Hard Currency/Hard gate");
}

std::vector<std::string> FindGiftFaults(const Gift& gift, const GameConfig& gameConfig, const TestGiftSong& testSong) {
  Faults faults;
  TestIdAndTimes(gift, faults);
  if (gift.rewards) TestRewards(gift, gameConfig, testSong, faults);
  return faults;
}

}  // namespace lumaro::logic
