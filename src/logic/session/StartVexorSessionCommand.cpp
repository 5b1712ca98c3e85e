#include "logic/session/StartVexorSessionCommand.h"

#include "logic/analytics/IVexorAnalytics.h"
#include "logic/campaign/grades/UserGrades.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/LocalisedCampaignSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/features/FeatureFlags.h"
#include "logic/friends/LeaderboardNaming.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/ExternalProviders.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/platform/Text.h"
#include "logic/platform/VexorEnvironment.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserLocalisedCampaigns.h"
#include "logic/session/AccountMigrator.h"
#include "logic/session/LostRows.h"
#include "logic/session/SessionSteps.h"
#include "model/analytics.model.v2.h"
#include "model/config/game.h"
#include "model/songconfig.h"

namespace lumaro::logic {

void StartVexorSessionCommand::OnInjected() {
  oldPlatform = playerData->Platform();
  oldBaseLocation = userLocalisedCampaigns->GetBaseLocation();
}

bool StartVexorSessionCommand::IsBakedConfigVersion(std::string_view version) {
  if (std::size_t plus = version.find('+'); plus != 0) version = version.substr(0, plus);
  return version.ends_with("-baked");
}

VexorResult StartVexorSessionCommand::Validate(const Request& request) const {
  if (request.clide.empty()) return VexorResult::CreateFail(ErrorCodes::ClideIsBlank, "No clide");
  if (VexorEnvironment::IsInServerBuild()) {
    if (IsBakedConfigVersion(gameConfig->version))
      return VexorResult::CreateFail(ErrorCodes::UsingInvalidConfig, "Using invalid config g.");
    if (IsBakedConfigVersion(songConfig->version))
      return VexorResult::CreateFail(ErrorCodes::UsingInvalidConfig, "Using invalid config s.");
  }
  if (!request.session) return VexorResult::CreateFail(ErrorCodes::SessionIsNull, "Session is null");
  DateTime previous = playerData->PreviousSessionStartedTime();
  bool isRepeated = request.timestamp() == previous || playerData->SessionStartedTime() == previous;
  if (isRepeated && playerData->Platform() != 0)
    return VexorResult::CreateFail(
        ErrorCodes::InvalidSessionStartTimestamp,
        Concat("Session start timestamp is the same as last session start time ", request.timestamp().ToString(),
               " vs ", previous.ToString()));
  return VexorResult::CreateSuccess();
}

VexorResult StartVexorSessionCommand::ExecuteStartSession(const Request& request) {
  if (VexorResult valid = Validate(request); !valid.IsSuccessful()) return valid;
  Ref<AccountMigrator> migrator = container->Create<AccountMigrator>();
  if (VexorResult valid = migrator->Validate(request); !valid.IsSuccessful()) return valid;

  StartVexorSessionChanges changes;
  std::string country = geoIp->CountryCodeForLocalisedCampaign();
  if (VexorEnvironment::IsDebug() && !request.cheatClientCountryCode.empty()) country = request.cheatClientCountryCode;
  if (VexorResult chosen =
          localisedCampaigns->InitialiseLocalisedCampaign(country, request.updatedCountryCode, changes);
      !chosen.IsSuccessful())
    return chosen;

  // From here on, nothing may be refused.
  InitialiseSessionTo(request);
  Cmd_SettleLostRows(*profileTo);  // first, because everything below reads the profile
  TrackSession(request);
  events->Dispatch(
      SessionStartEvent{request.analytics_device, request.session, request.currentPlayerLocationCountryCode});
  if (request.forceNameChange) {
    profileTo->name = request.forceNameChange->name;
    profileTo->nameUid = request.forceNameChange->uid;
  }
  TrackCampaign();
  if (VexorResult migrated = migrator->Migrate(request); !migrated.IsSuccessful()) return migrated;
  for (auto step : SessionSteps()) step(*container, request, changes);

  TrackBalances();

  std::string newBaseLocation = userLocalisedCampaigns->GetBaseLocation();
  if (oldPlatform != playerData->Platform() || oldBaseLocation != newBaseLocation)
    events->Dispatch(
        SessionStartProfileDataChangedEvent{oldPlatform, playerData->Platform(), oldBaseLocation, newBaseLocation});
  return VexorResult::CreateSuccess();
}

void StartVexorSessionCommand::InitialiseSessionTo(const Request& request) {
  request.session->country = ToLowerAscii(geoIp->CountryCode());
  request.session->environment = environment->EnvironmentName();
  profileTo->session = request.session;
  featureFlags->ClearCache();  // the flags depend on country and environment
}

// ---- Analytics

void StartVexorSessionCommand::TrackSession(const Request& request) {
  if (!analytics->Enabled) return;
  auto event = New<VexorAnalyticEvent>(AnalyticsNames::Event_SessionStart);
  event->DeviceBlock = request.analytics_device;
  event->AttributionBlock = request.analytics_attribution;
  event->TestingBlocks = request.analytics_testing;
  analytics->Track(event);
}

void StartVexorSessionCommand::TrackCampaign() {
  if (!analytics->Enabled) return;
  auto orUnknown = [](const std::string& text) { return text.empty() ? "unknown" : text; };
  const config::LocalisedCampaignTemplate* campaign = userLocalisedCampaigns->GetCurrentCampaign();
  auto event = New<VexorAnalyticEvent>(AnalyticsNames::CampaignSessionEvent);
  event->Add(AnalyticsNames::LocCampaignBaseLocation, orUnknown(userLocalisedCampaigns->GetBaseLocation()));
  event->Add(AnalyticsNames::LocCampaignActiveLocation, orUnknown(userLocalisedCampaigns->GetActiveLocation()));
  event->Add(AnalyticsNames::LocCampaignLocalisedCampaign, campaign ? campaign->id : "null");
  analytics->Track(event);
}

void StartVexorSessionCommand::TrackBalances() {
  if (!analytics->Enabled) return;
  using enum config::BeatmapVariantType;
  auto event = New<VexorAnalyticEvent>(AnalyticsNames::UserBalances);
  event->Add(AnalyticsNames::LeaderboardRegularScoreTotal, beatmaps->CalculateTotalSongsScore(Regular)->absoluteScore);
  event->Add(AnalyticsNames::LeaderboardDeluxeScoreTotal, beatmaps->CalculateTotalSongsScore(Promode)->absoluteScore);
  event->Add(AnalyticsNames::LeaderboardId, leaderboards->GetGlobalLeaderboardName(Regular));
  event->Add(AnalyticsNames::DeluxeLeaderboardId, leaderboards->GetGlobalLeaderboardName(Promode));
  event->Add(AnalyticsNames::AllBeatmapsInUserCampaign, int(campaignSongs->AllBeatmapsInUserCampaign().size()));
  event->Add(AnalyticsNames::OwnedBeatmapsInUserCampaign, int(campaignSongs->GetOwnedBeatmapsInUserCampaign().size()));
  currencies->AddCommonCurrenciesToAnalyticEvent(*event);
  grades->PopulateTotalMedalAnalytics(*event);
  const config::VenueTemplate* venue = starMilestones->CurrentVenue();
  event->Add(AnalyticsNames::Venue_ID, venue ? venue->id : 0u);
  for (auto step : BalanceSteps()) step(*container, *event);
  analytics->Track(event);
}

}  // namespace lumaro::logic
