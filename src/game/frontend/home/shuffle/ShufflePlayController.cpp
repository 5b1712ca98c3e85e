#include "game/frontend/home/shuffle/ShufflePlayController.h"

#include "game/frontend/home/shuffle/ShufflePlayPicker.h"
#include "logic/campaign/songs/UnlockSongProcess.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/profile/FrontendStateData.h"
#include "model/config/game.h"

namespace lumaro {

using Song = ShufflePlayModel::Song;
using Songs = ShufflePlayModel::Songs;

static void PutFirst(Songs& songs, const Song& song, int longest = std::numeric_limits<int>::max()) {
  std::erase(songs, song);
  songs.insert(songs.begin(), song);
  if (std::ssize(songs) > longest) songs.resize(std::max(longest, 0));
}

// Returns whether both are beatmaps of the same song, such as the standard and the deluxe one.
static bool AreEditionsOfOneSong(const Song& a, const Song& b) {
  const auto* meta = a->template_()->Song()->SongMeta();
  return meta && meta == b->template_()->Song()->SongMeta();
}

const config::ShufflePlaySettings& ShufflePlayController::Settings() const { return *gameConfig->ShufflePlaySettings; }

void ShufflePlayController::OnInjected() {
  beatmapUnlocked->Add(this, &ShufflePlayController::OnBeatmapUnlockedEvent);
  InitialiseIfRequired();
}

void ShufflePlayController::InitialiseIfRequired() {
  if (model->CurrentBeatmap || !frontendState->SelectedBeatmap()) return;
  model->CurrentBeatmap = userBeatmaps->GetOwnedBeatmap(frontendState->SelectedBeatmap());
  AddToRecentlySeenBeatmaps(model->CurrentBeatmap);
  RefreshUpcomingBeatmaps();
}

// The player has just received the full version of a tutorial song. It counts as recently seen, because the player
// knows it already.
void ShufflePlayController::OnBeatmapUnlockedEvent(const logic::BeatmapUnlockedEvent& event) {
  if (event.rewardSource != config::BeatmapRewardSource::FTUEFullVersion) return;
  if (const Song song = userBeatmaps->GetOwnedBeatmap(event.Template.get()))
    PutFirst(model->RecentlySeenBeatmaps, song);
}

void ShufflePlayController::MoveToUpcomingBeatmap(bool isAutoShuffle) {
  const Song from = model->CurrentBeatmap, to = model->UpcomingBeatmap();
  if (!to) return;
  if (!isAutoShuffle) ++model->AnalyticsShuffleForwardCount;
  SetNewCurrentSong(to->template_(), MoveCurrentType::MoveCurrentToPrevious, /*refreshVisuals=*/false);
  movedToNext->Dispatch({from, to, isAutoShuffle});
}

void ShufflePlayController::MoveToPreviousBeatmap() {
  const Song from = model->CurrentBeatmap, to = model->PreviousBeatmap();
  if (!to) return;
  ++model->AnalyticsShuffleBackwardCount;
  SetNewCurrentSong(to->template_(), MoveCurrentType::MoveCurrentToNext, /*refreshVisuals=*/false);
  movedToPrevious->Dispatch({from, to});
}

void ShufflePlayController::SetNewCurrentSong(
    const config::BeatmapTemplate* beatmap, MoveCurrentType moveType, bool refreshVisuals) {
  InitialiseIfRequired();
  const Song song = userBeatmaps->GetOwnedBeatmap(beatmap);
  if (!song) return;
  std::erase(model->UpcomingBeatmaps, song);
  std::erase(model->PreviousBeatmaps, song);
  const Song left = std::exchange(model->CurrentBeatmap, song);
  if (left && left != song && !logic::IsTutorial(left->template_()) && !AreEditionsOfOneSong(left, song)) {
    if (moveType == MoveCurrentType::MoveCurrentToNext) PutFirst(model->UpcomingBeatmaps, left);
    else PutFirst(model->PreviousBeatmaps, left, Settings().NumPreviousBeatmapsDisplayed);
  }
  AddToRecentlySeenBeatmaps(song);
  RefreshUpcomingBeatmaps();
  if (refreshVisuals) RefreshVisuals();
}

void ShufflePlayController::RefreshUpcomingBeatmaps() {
  while (std::ssize(model->UpcomingBeatmaps) < Settings().NumCalculatedFutureBeatmaps) {
    const Song song = picker->CalculateUpcomingBeatmap();
    if (!song) {
      if (!model->UpcomingBeatmaps.empty() || model->RecentlySeenBeatmaps.empty()) return;
      // The player has seen the whole of a small collection. The song that was seen first may come again.
      model->RecentlySeenBeatmaps.pop_back();
      continue;
    }
    model->UpcomingBeatmaps.push_back(song);
    AddToRecentlySeenBeatmaps(song);
  }
}

void ShufflePlayController::ForceRefreshUpcomingBeatmaps() {
  model->UpcomingBeatmaps.clear();
  RefreshUpcomingBeatmaps();
}

void ShufflePlayController::ForceRefreshAll() {
  model->PreviousBeatmaps.clear();
  model->RecentlySeenBeatmaps.clear();
  AddToRecentlySeenBeatmaps(model->CurrentBeatmap);
  ForceRefreshUpcomingBeatmaps();
}

void ShufflePlayController::Sanitise() {
  auto isLost = [this](const Song& song) { return !userBeatmaps->IsOwned(song->template_()); };
  if (std::ranges::none_of(model->UpcomingBeatmaps, isLost) && std::ranges::none_of(model->PreviousBeatmaps, isLost))
    return;
  ForceRefreshAll();
  RefreshVisuals();
}

void ShufflePlayController::AddToRecentlySeenBeatmaps(const Song& song) {
  if (!song || song->RewardedSource == config::BeatmapRewardSource::FTUETempSong) return;
  PutFirst(model->RecentlySeenBeatmaps, song, MaxRecentlySeenBeatmaps());
}

int ShufflePlayController::MaxRecentlySeenBeatmaps() const {
  const float share =
      Settings().MaxPercentageOfRecentlySeenBeatmaps * static_cast<float>(userBeatmaps->NumUnlockedSongs());
  return std::min(Settings().MaxNumRecentlySeenBeatmaps, static_cast<int>(share));
}

}  // namespace lumaro
