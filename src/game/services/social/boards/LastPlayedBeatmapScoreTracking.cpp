#include "game/services/social/boards/LastPlayedBeatmapScoreTracking.h"

#include "logic/profile/FrontendStateData.h"
#include "logic/profile/SongEvents.h"
#include "model/config/beatmaps.h"

namespace lumaro {

void LastPlayedBeatmapScoreTracking::OnInjected() {
  highScoreChangedListener->Add(this, &LastPlayedBeatmapScoreTracking::OnHighScoreChanged);
}

void LastPlayedBeatmapScoreTracking::OnHighScoreChanged(const logic::HighScoreChangedEvent& event) {
  if (!event.Song || !event.NewHighScore || event.Song.get() != frontendState->SelectedBeatmap()) return;
  lastPlayedBeatmap = event.Song;
  lastPlayedScore = event.NewHighScore->absoluteScore;
}

void LastPlayedBeatmapScoreTracking::Reset() {
  lastPlayedBeatmap = nullptr;
  lastPlayedScore = 0;
}

}  // namespace lumaro
