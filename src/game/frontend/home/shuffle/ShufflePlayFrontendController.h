#pragma once
#include "logic/Systems.h"

namespace lumaro::logic {
struct EventStartedEvent;
}

namespace lumaro {

class FtueTriggersSystem;
class PostTransitionPopups;
class ShufflePlayController;
class ShufflePlayModel;
struct PlaySongScreenSetSongEvent;

// Updates the shuffle when the player chooses a song elsewhere, or when an event starts. After a song, it moves to the
// next song automatically, if the player has enabled that and nothing else needs the current song.
class ShufflePlayFrontendController final : public Object {
 public:
  void OnComingHome(bool fromRhythmGame);
  // Call it if the player should stay at the current song.
  void CancelAutoShuffle() { autoShuffleAfterAnimations = false; }
  void OnInjected() override;

 private:
  void HandlePlaySongScreenSetSong(const PlaySongScreenSetSongEvent& event);
  void HandleEventStarted(const logic::EventStartedEvent& event);
  bool IsTutorialWaiting() const;
  bool MayAutoShuffle() const;

  Inject<ShufflePlayController> controller;
  Inject<ShufflePlayModel> model;
  Inject<FtueTriggersSystem> ftueTriggers;
  Inject<PostTransitionPopups> popups;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::Requirements> requirements;
  Inject<logic::UserPlayerCustomisations> customisations;
  Inject<logic::UserTransactions> transactions;
  Inject<Signal<PlaySongScreenSetSongEvent>> setSong;
  Inject<Signal<logic::EventStartedEvent>> eventStarted;
  bool autoShuffleAfterAnimations = false;
};

}  // namespace lumaro
