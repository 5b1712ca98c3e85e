#pragma once
#include "game/frontend/players/stats/PublicProfileStatsData.h"
#include "model/vantor.commands/profile.fwd.h"
#include "model/vantor.model/songs.fwd.h"

namespace lumaro::logic {
class CampaignSongsSystem;
class FeatureFlags;
class GradingSystem;
class LeaderboardNaming;
class SkillRatingCalculator;
class UserGrades;
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

class ConnectionNotice;
class IOnlineStatus;
class SocialLeaderboards;
class SocialPlayers;
struct LeaderboardListChangedEvent;

// Calculates the statistics of the user's own profile, or of a profile from the server. Songs that are no longer
// available count only for the averages.
class ProfileStatsDataProvider final : public Object {
 public:
  static constexpr std::size_t MaxSongs = 5;

  // The result of the last update; only the ranks change in between.
  const Ref<PublicProfileStatsData>& UserStatsData();
  void UpdateUserStatsData();
  void LoadUserRanks(const Callback<>& onLoaded);  // called for each global rank, at once if it is known
  // Calls back at once for the user, and with null if the server has no such profile or is silent.
  void LoadDataFor(const std::string& clide, Callback<Ref<PublicProfileStatsData>> callback);
  bool PlayerViewingEnabled() const;

  void OnInjected() override;

 private:
  Task<> AskServerFor(std::string clide, Callback<Ref<PublicProfileStatsData>> callback);
  Ref<PublicProfileStatsData> StatsOf(const commands::GetPublicProfile_VexorRpcResp& answer) const;
  void PopulateSharedDataFor(const model::MyProfileTO& profileTO, PublicProfileStatsData& stats) const;
  void CountSongs(const List<model::BeatmapTO>& songs, bool deluxe, PublicProfileStatsSubData& half) const;
  void PopulateOtherPlayerGradeData(const model::MyProfileTO& profileTO, PublicProfileStatsData& stats) const;
  void OnLeaderboardListChanged(const LeaderboardListChangedEvent& event);

  Inject<ConnectionNotice> connection;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<IOnlineStatus> onlineStatus;
  Inject<SocialLeaderboards> leaderboards;
  Inject<SocialPlayers> socialPlayers;
  Inject<config::GameConfig> gameConfig;
  Inject<model::MyProfileTO> userProfileTO;
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::GradingSystem> gradingSystem;
  Inject<logic::LeaderboardNaming> leaderboardNaming;
  Inject<logic::SkillRatingCalculator> skillRatingCalculator;
  Inject<logic::UserGrades> userGrades;
  Inject<logic::VexorLegacyClient> vexorGameClient;
  Inject<Signal<LeaderboardListChangedEvent>> listChangedDispatcher;

  Ref<PublicProfileStatsData> userStatsData;
};

}  // namespace lumaro
