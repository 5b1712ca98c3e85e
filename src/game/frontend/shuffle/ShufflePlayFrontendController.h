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

// Keeps the shuffle in step with the menus: it follows a song that was chosen elsewhere, makes room for an event that
// begins, and after a song moves on by itself, if the player likes that and nothing else has to be told first.
class ShufflePlayFrontendController final : public Object {
 public:
  void OnComingHome(bool fromRhythmGame);
  void CancelAutoShuffle() { autoShuffleAfterAnimations = false; }  // there is more to do about this song
  void OnInjected() override;

 private:
  void HandlePlaySongScreenSetSong(const PlaySongScreenSetSongEvent& event);
  void HandleEventStarted(const logic::EventStartedEvent& event);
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
