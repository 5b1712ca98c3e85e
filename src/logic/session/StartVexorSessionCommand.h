#pragma once
#include "logic/campaign/songs/StartVexorSessionChanges.h"
#include "logic/platform/Commands.h"
#include "model/vantor.commands/session.h"

namespace lumaro::logic {

class CampaignSongsSystem;
class FeatureFlags;
class IEnvironmentProvider;
class IGeoIpCountryCodeProvider;
class IVexorAnalytics;
class IVexorEventDispatcher;
class LeaderboardNaming;
class LocalisedCampaignSystem;
class UserBeatmaps;
class UserCurrencies;
class UserGrades;
class UserLocalisedCampaigns;
class UserStarMilestones;
class VexorPlayerData;

struct SessionStartEvent {
  Ptr<analytics::model::v2::AnalyticsDeviceTO> device;
  Ptr<model::PlayerSessionTO> session;
  std::string countryCode;
};
struct SessionStartProfileDataChangedEvent {
  int oldPlatform = 0, newPlatform = 0;
  std::string oldBaseLocation, newBaseLocation;
};

// Starts every session: on the server, or on the phone if there is none. New players get their first songs, old
// profiles are updated, and each system runs its step.
class StartVexorSessionCommand final : public StartSessionCommand<commands::StartVexorSessionRequest> {
 public:
  using Request = commands::StartVexorSessionRequest;

  void OnInjected() override;  // called before the platform stores the new session
  VexorResult ExecuteStartSession(const Request& request) override;
  static bool IsBakedConfigVersion(std::string_view version);  // true for content that is shipped with the app

 private:
  VexorResult Validate(const Request& request) const;
  void InitialiseSessionTo(const Request& request);
  void TrackSession(const Request& request);
  void TrackCampaign();
  void TrackBalances();

  Inject<CampaignSongsSystem> campaignSongs;
  Inject<DiContainer> container;
  Inject<FeatureFlags> featureFlags;
  Inject<GameConfig> gameConfig;
  Inject<IEnvironmentProvider> environment;
  Inject<IGeoIpCountryCodeProvider> geoIp;
  Inject<IVexorAnalytics> analytics;
  Inject<IVexorEventDispatcher> events;
  Inject<LeaderboardNaming> leaderboards;
  Inject<LocalisedCampaignSystem> localisedCampaigns;
  Inject<MyProfileTO> profileTo;
  Inject<SongConfig> songConfig;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserCurrencies> currencies;
  Inject<UserGrades> grades;
  Inject<UserLocalisedCampaigns> userLocalisedCampaigns;
  Inject<UserStarMilestones> starMilestones;
  Inject<VexorPlayerData> playerData;

  int oldPlatform = 0;
  std::string oldBaseLocation;
};

}  // namespace lumaro::logic
