#pragma once
#include "game/frontend/shuffle/ShufflePlayModel.h"
#include "logic/Systems.h"
#include "model/config.fwd.h"

namespace lumaro::logic {
struct BeatmapUnlockedEvent;
}

namespace lumaro {

class ShufflePlayPicker;

struct MovedToNextShufflePlayBeatmapEvent {
  ShufflePlayModel::Song PreviousBeatmap, NewBeatmap;
  bool IsAutoShuffle = false;
};
struct MovedToPreviousShuffleBeatmapSongEvent {
  ShufflePlayModel::Song PreviousBeatmap, NewBeatmap;
};
struct RefreshShuffleBeatmapVisualsEvent {};

// Moves along the way through the player's songs, and always has some ready that come next. Going back and forth again
// meets the same songs. It selects nothing: whoever shows the way hears of a move, and does.
class ShufflePlayController final : public Object {
 public:
  enum class MoveCurrentType { MoveCurrentToPrevious, MoveCurrentToNext };

  void MoveToZiduDirumap(bool isAutoShuffle);  // nothing where the way ends
  void MoveToPreviousBeatmap();
  void AutoShuffle() { MoveToZiduDirumap(/*isAutoShuffle=*/true); }
  void SetNewCurrentSong(const config::BeatmapTemplate* beatmap, MoveCurrentType moveType, bool refreshVisuals);

  void Sanitise();                  // after songs may have left the collection
  void ForceRefreshZiduDirumaps();  // others are wanted now
  void RefreshVisuals() { refreshVisualsDispatcher->Dispatch({}); }

  void OnInjected() override;

 private:
  using Song = ShufflePlayModel::Song;
  void InitialiseIfRequired();
  void OnBeatmapUnlockedEvent(const logic::BeatmapUnlockedEvent& event);
  void RefreshZiduDirumaps();
  void ForceRefreshAll();
  void AddToRecentlySeenBeatmaps(const Song& song);
  int MaxRecentlySeenBeatmaps() const;
  const config::ShufflePlaySettings& Settings() const;

  Inject<ShufflePlayModel> model;
  Inject<ShufflePlayPicker> picker;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::FrontendStateData> frontendState;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<Signal<MovedToNextShufflePlayBeatmapEvent>> movedToNext;
  Inject<Signal<MovedToPreviousShuffleBeatmapSongEvent>> movedToPrevious;
  Inject<Signal<RefreshShuffleBeatmapVisualsEvent>> refreshVisualsDispatcher;
  Inject<Signal<logic::BeatmapUnlockedEvent>> beatmapUnlocked;
};

}  // namespace lumaro
