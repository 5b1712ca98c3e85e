// Provide players and their statistics as named fields, for templates with bound fields.
#pragma once
#include "game/componentlibrary/fields/FieldProvider.h"
#include "game/frontend/players/stats/PublicProfileStatsData.h"
#include "game/services/social/SocialPlayer.h"

namespace lumaro {

class ProfileStatsDataProvider;
class SocialPlayers;
struct RequestSocialPlayerLoadEvent;

enum class ProfileSubStatsField {
  SongCount,
  BestScoreNormal,
  BestScoreHard,
  BestScoreExtreme,
  TotalScore,
  AverageScoreForNormalSongs,
  AverageScoreForHardSongs,
  AverageScoreForExtremeSongs,
  NumCompletions,
  NumPerfectScores,
  GlobalStatsSet,
  GlobalPosition,
  GlobalPercentile
};

// The statistics for the regular beatmaps, or for the deluxe ones. ProfileStatsFieldProvider fills it.
class ProfileSubStatsFieldProvider final
    : public BaseFieldProvider<std::optional<PublicProfileStatsSubData>, ProfileSubStatsField> {
  FieldValue ValueOf(ProfileSubStatsField field) const override;

 public:
  using Authored = Fields<FieldProvider>;
};

enum class ProfileStatsField { TotalStars, CreationTime, Emojis, CallingCards, ProfileImages, TrackSkins, TotalPlays };

class ProfileStatsFieldProvider final : public BaseFieldProvider<Ref<PublicProfileStatsData>, ProfileStatsField> {
 public:
  using BaseFieldProvider::Fill;
  // Shows the player's statistics when they have loaded; an empty `clide` clears the fields.
  void Fill(const std::string& clide);

 private:
  FieldValue ValueOf(ProfileStatsField field) const override;
  void OnSetupChanged() override;

  Inject<ProfileStatsDataProvider> profileDataProvider;

  Ref<ProfileSubStatsFieldProvider> normalStatsFieldProvider, deluxeStatsFieldProvider;  // each can be null

  std::string awaitedClide;

 public:
  using Authored = Fields<FieldProvider, &ProfileStatsFieldProvider::normalStatsFieldProvider,
                          &ProfileStatsFieldProvider::deluxeStatsFieldProvider>;
};

enum class SocialPlayerField { Clide, IsLoading, HasLoaded, Name, NameUid, UniqueName, TotalStars, QvCustomImageKey };

class SocialPlayerFieldProvider final : public BaseFieldProvider<Ref<SocialPlayer>, SocialPlayerField> {
 public:
  using BaseFieldProvider::Fill;
  void Fill(const std::string& clide);  // loads the player if necessary; an empty `clide` clears the fields

 private:
  FieldValue ValueOf(SocialPlayerField field) const override;
  void OnSetupChanged() override;
  void AddListeners() override { Setup()->Changed.Add(this, &SocialPlayerFieldProvider::OnPlayerChanged); }
  void RemoveListeners() override { Setup()->Changed.Remove(this, &SocialPlayerFieldProvider::OnPlayerChanged); }
  void OnPlayerChanged(SocialPlayer*) { BaseFieldProvider::OnSetupChanged(); }

  Inject<SocialPlayers> socialPlayers;
  Inject<Signal<RequestSocialPlayerLoadEvent>> loadSocialPlayerDispatcher;

  Ref<ProfileStatsFieldProvider> statsFieldProvider;  // can be null

 public:
  using Authored = Fields<FieldProvider, &SocialPlayerFieldProvider::statsFieldProvider>;
};

}  // namespace lumaro
