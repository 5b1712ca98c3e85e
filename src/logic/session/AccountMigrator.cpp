#include "logic/session/AccountMigrator.h"

#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/friends/LeaderboardNaming.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/platform/VexorLogicVersions.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/profile/SongEvents.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserFtueFlags.h"
#include "logic/profile/UserLocalisedCampaigns.h"
#include "logic/requirements/GameConfigMetaLogicExtensions.h"
#include "logic/session/InitNewAccountCmd.h"
#include "logic/session/StartVexorSessionCommand.h"
#include "model/vantor.model/cosmetics.h"

namespace lumaro::logic {

constexpr AccountMigrator::Step AccountMigrator::kSteps[] = {
    {10, &AccountMigrator::TellLeaderboardsOfEverySong},
    {11, &AccountMigrator::CountPlaysOfAllSongs},
    {17, &AccountMigrator::TellOfPlatformAndLocation},
    {27, &AccountMigrator::ForgetProfileIcons},
};

VexorResult AccountMigrator::Validate(const commands::StartVexorSessionRequest& request) const {
  if (profileTo->version != 1) return VexorResult::CreateSuccess();
  bool hasFinishedTutorial = currencies->NumGoldDiscBoxesOpened() > 2 || ftueFlags->IsSkipTutorialFlagSet();
  const std::string& name = request.forceNameChange ? request.forceNameChange->name : profileTo->name;
  if (!name.empty() && hasFinishedTutorial) return VexorResult::CreateSuccess();
  return VexorResult::CreateFail(
      ErrorCodes::FailedToMigrateToVersion2,
      "This account has not finished the old tutorial and requires migrating from server.");
}

VexorResult AccountMigrator::Migrate(const commands::StartVexorSessionRequest& request) {
  if (VexorResult valid = Validate(request); !valid.IsSuccessful()) return valid;
  int version = profileTo->version;
  if (version < 0 || version >= VexorProfileVersions::VERSION_LATEST) return VexorResult::CreateSuccess();
  profileTo->version = VexorProfileVersions::VERSION_LATEST;
  if (version == VexorProfileVersions::BRAND_NEW_USER)
    return container->Create<InitNewAccountCmd>()->PopulateAsNew(request);
  for (const Step& step : kSteps)
    if (version <= step.from) (this->*step.work)();
  return VexorResult::CreateSuccess();
}

void AccountMigrator::TellLeaderboardsOfEverySong() {
  for (const model::BeatmapTO& song : beatmaps->Songs()) {
    if (!song.template_() || !song.HighestScore || song.HighestScore->normalizedScore <= 0) continue;
    std::string name = leaderboards->GetBeatmapLeaderboardName(*song.template_());
    events->Dispatch(HighScoreChangedEvent{song.template_(), name, name, song.HighestScore});
  }
}

void AccountMigrator::CountPlaysOfAllSongs() {
  int plays = 1;  // for the tutorial's temporary song, unless the player still has it
  for (const auto* songs : {&beatmaps->Songs(), &beatmaps->RemovedSongs()})
    for (const model::BeatmapTO& song : *songs) plays += song.PlayedCount;
  for (const model::BeatmapTO& song : beatmaps->Songs())
    if (song.RewardedSource == config::BeatmapRewardSource::FTUETempSong) {
      --plays;
      break;
    }
  profileTo->beatmaps->totalPlayedCount = profileTo->beatmaps->totalStartedCount = plays;
  if (!userLocalisedCampaigns->Active()) return;
  using enum config::BeatmapVariantType;
  events->Dispatch(HighScoreChangedEvent{
      nullptr, leaderboards->GetGlobalLeaderboardName(Regular), leaderboards->GetGlobalFriendLeaderboardName(Regular),
      beatmaps->CalculateTotalSongsScore(Regular)});
}

void AccountMigrator::TellOfPlatformAndLocation() {
  events->Dispatch(
      SessionStartProfileDataChangedEvent{0, playerData->Platform(), "", userLocalisedCampaigns->GetBaseLocation()});
}

void AccountMigrator::ForgetProfileIcons() {
  if (auto* icons = GameConfigMetaLogicExtensions::FindSubProfileTO<model::PlayerProfileIconsTO>(*profileTo))
    icons->owned_id.clear();
}

}  // namespace lumaro::logic
