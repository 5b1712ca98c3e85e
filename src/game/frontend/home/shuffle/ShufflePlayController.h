#pragma once
#include "game/frontend/home/shuffle/ShufflePlayModel.h"
#include "logic/Systems.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/game.fwd.h"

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

// Moves to the next or previous song of the shuffle, and always prepares the next songs. Going back and forth leads to
// the same songs. This class only fires events. ShufflePlayElement then selects the song.
class ShufflePlayController final : public Object {
 public:
  enum class MoveCurrentType { MoveCurrentToPrevious, MoveCurrentToNext };

  void MoveToUpcomingBeatmap(bool isAutoShuffle);  // does nothing if there is no next song
  void MoveToPreviousBeatmap();
  void AutoShuffle() { MoveToUpcomingBeatmap(/*isAutoShuffle=*/true); }
  void SetNewCurrentSong(const config::BeatmapTemplate* beatmap, MoveCurrentType moveType, bool refreshVisuals);

  void Sanitise();                      // call it when songs may have been removed from the collection
  void ForceRefreshUpcomingBeatmaps();  // chooses the next songs again
  void RefreshVisuals() { refreshVisualsDispatcher->Dispatch({}); }

  void OnInjected() override;

 private:
  using Song = ShufflePlayModel::Song;
  void InitialiseIfRequired();
  void OnBeatmapUnlockedEvent(const logic::BeatmapUnlockedEvent& event);
  void RefreshUpcomingBeatmaps();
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
