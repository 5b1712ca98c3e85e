#include "game/frontend/navigation/PlaySongScreenModel.h"

#include "game/app/events/FtueTriggerEvent.h"
#include "game/services/roosters/UserRoostersClient.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "logic/campaign/grades/UserGrades.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/FrontendStateData.h"
#include "model/config/beatmaps.h"
#include "model/vantor.commands/campaign.h"

namespace lumaro {

void PlaySongScreenModel::OnInjected() {
  Ptr<config::BeatmapTemplate> selected = frontendStateData->SelectedBeatmap();
  for (const auto& owned : beatmaps->Songs())
    if (!selected && campaignSongs->IsUserPlayable(owned.template_())) selected = owned.template_();
  if (selected) SetSong(selected, frontendStateData->Data().lastSongSelectionSourceType);
}

void PlaySongScreenModel::SetSong(Ptr<config::BeatmapTemplate> beatmap, lumaro::SongSelectSourceType selectedBy,
                                  bool forceRefreshLeaderboard) {
  if (!beatmap) return Logger::ErrorCh("Frontend", 0, "Trying to set an active beatmap to null");
  currentBeatmapTemplate = beatmap;
  CollectedBeatmapTemplate = nullptr;
  currentBeatmapTO = beatmaps->GetOwnedBeatmap(beatmap.get());
  source =
      selectedBy == lumaro::SongSelectSourceType::Unknown ? lumaro::SongSelectSourceType::SongCollection : selectedBy;
  if (frontendStateData->SelectedBeatmap() != beatmap.get()) {
    auto selection = New<vantor::commands::SetSelectedSong_VexorAudit>(beatmap->Root());
    selection->set_song(beatmap.get());
    selection->songSelectionSourceType = source;
    client->Execute(selection);
    ftueInvalidated->Dispatch({});
  }
  setSong->Dispatch({beatmap, forceRefreshLeaderboard});
}

void PlaySongScreenModel::BeatmapAchievementsSeen() {
  if (currentBeatmapTO) roosters->SetSeen(logic::GradingSystem::GetRoosterQueryForNewGrade(*currentBeatmapTemplate));
}

config::Grade* PlaySongScreenModel::Grade() const {
  return currentBeatmapTO ? currentBeatmapTO->HighestGrade() : nullptr;
}
int PlaySongScreenModel::Score() const {
  return currentBeatmapTO && currentBeatmapTO->HighestScore ? currentBeatmapTO->HighestScore->absoluteScore : 0;
}
bool PlaySongScreenModel::HasPerfectScore() const {
  return currentBeatmapTO && logic::UserGrades::IsPerfect(*currentBeatmapTO);
}

}  // namespace lumaro
