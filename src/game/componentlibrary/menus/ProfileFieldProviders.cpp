#include "game/componentlibrary/menus/ProfileFieldProviders.h"

#include "game/frontend/players/stats/ProfileStatsDataProvider.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialPlayers.h"

namespace lumaro {

// ---- Players

void SocialPlayerFieldProvider::Fill(const std::string& clide) {
  if (clide.empty()) return Fill(Ref<SocialPlayer>());
  const Ref<SocialPlayer> player = &socialPlayers->GetOrCreatePlayer(clide);
  if (!player->HasLoaded() && !player->IsLoading) loadSocialPlayerDispatcher->Dispatch({player});
  Fill(player);
}

void SocialPlayerFieldProvider::OnSetupChanged() {
  BaseFieldProvider::OnSetupChanged();
  if (statsFieldProvider) statsFieldProvider->Fill(Setup() ? Setup()->Clide : "");
}

FieldValue SocialPlayerFieldProvider::ValueOf(SocialPlayerField field) const {
  const SocialPlayer& player = *Setup();
  switch (field) {
    case SocialPlayerField::Clide: return player.Clide;
    case SocialPlayerField::IsLoading: return player.IsLoading;
    case SocialPlayerField::HasLoaded: return player.HasLoaded();
    case SocialPlayerField::Name: return player.Name();
    case SocialPlayerField::NameUid: return player.NameUid();
    case SocialPlayerField::UniqueName: return player.UniqueName();
    case SocialPlayerField::TotalStars: return player.TotalStars();
    case SocialPlayerField::QvCustomImageKey: return player.QvCustomImageKey();
  }
  return {};
}

// ---- Statistics

void ProfileStatsFieldProvider::Fill(const std::string& clide) {
  awaitedClide = clide;
  if (clide.empty()) return Fill(Ref<PublicProfileStatsData>());
  profileDataProvider->LoadDataFor(
      clide, {this, [this, clide](const Ref<PublicProfileStatsData>& data) {
                if (clide == awaitedClide) Fill(data);
              }});
}

void ProfileStatsFieldProvider::OnSetupChanged() {
  BaseFieldProvider::OnSetupChanged();
  const auto fill = [this](const Ref<ProfileSubStatsFieldProvider>& provider,
                           PublicProfileStatsSubData PublicProfileStatsData::* half) {
    if (provider) provider->Fill(Setup() ? std::optional(Setup().get()->*half) : std::nullopt);
  };
  fill(normalStatsFieldProvider, &PublicProfileStatsData::NormalStats);
  fill(deluxeStatsFieldProvider, &PublicProfileStatsData::DeluxeStats);
}

FieldValue ProfileStatsFieldProvider::ValueOf(ProfileStatsField field) const {
  const PublicProfileStatsData& stats = *Setup();
  switch (field) {
    case ProfileStatsField::TotalStars: return stats.TotalStars;
    case ProfileStatsField::CreationTime: return stats.CreationTime;
    case ProfileStatsField::Emojis: return stats.Emojis;
    case ProfileStatsField::CallingCards: return stats.CallingCards;
    case ProfileStatsField::ProfileImages: return stats.ProfileImages;
    case ProfileStatsField::TrackSkins: return stats.TrackSkins;
    case ProfileStatsField::TotalPlays: return stats.TotalPlays;
  }
  return {};
}

FieldValue ProfileSubStatsFieldProvider::ValueOf(ProfileSubStatsField field) const {
  const PublicProfileStatsSubData& half = *Setup();
  switch (field) {
    case ProfileSubStatsField::SongCount: return half.SongCount;
    case ProfileSubStatsField::BestScoreNormal: return half.BestScoreNormal;
    case ProfileSubStatsField::BestScoreHard: return half.BestScoreHard;
    case ProfileSubStatsField::BestScoreExtreme: return half.BestScoreExtreme;
    case ProfileSubStatsField::TotalScore: return half.TotalScore;
    case ProfileSubStatsField::AverageScoreForNormalSongs: return half.AverageScoreForNormalSongs;
    case ProfileSubStatsField::AverageScoreForHardSongs: return half.AverageScoreForHardSongs;
    case ProfileSubStatsField::AverageScoreForExtremeSongs: return half.AverageScoreForExtremeSongs;
    case ProfileSubStatsField::NumCompletions: return half.NumCompletions;
    case ProfileSubStatsField::NumPerfectScores: return half.NumPerfectScores;
    case ProfileSubStatsField::GlobalStatsSet: return half.GlobalStatsSet;
    case ProfileSubStatsField::GlobalPosition: return half.GlobalPosition;
    case ProfileSubStatsField::GlobalPercentile: return half.GlobalPercentile;
  }
  return {};
}

}  // namespace lumaro
