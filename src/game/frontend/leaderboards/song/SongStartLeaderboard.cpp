#include "game/frontend/leaderboards/song/SongStartLeaderboard.h"

#include "engine/scene/SceneObject.h"
#include "game/frontend/leaderboards/LeagueLeaderboardElement.h"
#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreenController.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/features/FeatureFlags.h"
#include "logic/requirements/Requirements.h"
#include "logic/song/GameSetup.h"
#include "model/config/events.h"

namespace lumaro {

bool SongStartLeaderboard::CanDisplay() const {
  return featureFlags->SongStartLeaderboard() && leaderboardsConfig &&
         leaderboardsConfig->startSongLeaderboardAmount > 0 &&
         requirements->IsRequirementsMet(leaderboardsConfig->leaderboardOnRhythmGameStartRequirement.get()) &&
         !gameSetup->AssociatedLiveOpsEvent;
}

std::vector<int> SongStartLeaderboard::RowsToShow(int userIndex, int rowCount, int amount) {
  const int skipped = std::max(0, userIndex - amount + 1);
  std::vector<int> rows;
  for (int slot = 0; slot < std::min(amount, rowCount); ++slot) rows.push_back(slot == 0 ? 0 : slot + skipped);
  return rows;
}

void SongStartLeaderboard::Setup() {
  const LeaderboardRows entries =
      CanDisplay() ? controller->GetBeatmapFriendLeaderboardEntries(*gameSetup->BeatMap) : LeaderboardRows();
  const bool hasRivals = entries.size() >= 2;  // the player is one of them
  Owner()->SetActive(hasRivals);
  if (!hasRivals) return;

  const int amount = leaderboardsConfig->startSongLeaderboardAmount, userIndex = IndexOfUser(entries);
  if (leaderboardElements.empty()) leaderboardElements.push_back(leaderboardElement);
  while (std::ssize(leaderboardElements) < amount)
    leaderboardElements.push_back(
        engineFactory->InstantiateFromPrefab(leaderboardElement, leaderboardElement->Placement()->Parent()));
  spacer->SetActive(userIndex >= amount);

  const std::vector<int> rows = RowsToShow(userIndex, static_cast<int>(entries.size()), amount);
  for (std::size_t slot = 0; slot < leaderboardElements.size(); ++slot) {
    leaderboardElements[slot]->Owner()->SetActive(slot < rows.size());
    if (slot >= rows.size()) continue;
    const Ref<LeagueLeaderboardListData>& row = entries[rows[slot]];
    row->BeatmapType = logic::GetBeatmapType(gameSetup->BeatMap.get());
    row->ShowPercentile = row->Position() < 1 || row->Position() >= leaderboardsConfig->maxGlobalLeaderboardRows;
    row->ShowGrades = true;
    row->ShowScore = true;
    leaderboardElements[slot]->SetConfig(row);
  }
}

}  // namespace lumaro
