#include "logic/promos/deeplinks/LiveOpsDeeplinkValidation.h"

#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/promos/deeplinks/GiftFaults.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

LiveOpsValidationResult LiveOpsDeeplinkValidation::ValidateLiveDeeplinks(
    const std::vector<const Template*>& templates, const GameConfig& gameConfig,
    const BeatmapUsageData& allBeatmapsInGame, LiveOpsValidationResult result) {
  using enum LiveOpsValidationResult::ResultType;
  for (const Template* link : templates) {
    if (!link) {
      result.AddFail(FailFatal, "Null LiveOpsDeeplinkRewardTemplate");
      continue;
    }
    const auto testSong = [&](const config::BeatmapRewardTemplate& song, std::vector<std::string>& faults) {
      CheckCuratedBeatmapValidity(song.Beatmap(), &allBeatmapsInGame)
          .AddErrorIfNecessary("LiveOpsDeepLinkRewardTemplate [" + link->idLabel + "]", faults);
    };
    for (const std::string& fault : FindGiftFaults(*link, gameConfig, testSong)) result.AddFail(FailFatal, fault);
  }
  return result;
}

}  // namespace lumaro::logic
