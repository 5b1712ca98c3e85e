#pragma once
#include "game/app/events/RecordBoxEvents.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class Face;
class GachaBoxOpeningSequence;
class OpeningTempo;
class PlaySongScreenController;
class Scaling;
class SongReveal;
class UIButton;
struct FtueStateInvalidatedEvent;
namespace logic {
struct LikedBeatmapsUpdatedEvent;
}

// The dark screen on which boxes open. It locks the player's input, runs OpenBoxes() and closes. The first box already
// falls while the screen fades in.
// Template: Managed/boxes/OpeningRoom.
class BoxOpeningDialog : public UIDialog {
 public:
  bool IsAnimating() const { return State() != ScreenState::Inactive; }
  config::BeatmapTemplate* CurrentBeatmap() const;  // the song that is being presented; null: none
  BackKey OnBackKey() override;                     // continues, but only if nothing more follows
  void OnInjected() override;

 protected:
  virtual Task<> OpenBoxes() = 0;
  Task<> TransitionIn() override;
  void OnTransitionOutComplete() override;

  Task<> RevealSong(Ptr<config::BeatmapTemplate> beatmap, bool wasWishedFor);
  // Remembers the song, which the home screen then presents.
  void Collect(const Ptr<config::BeatmapTemplate>& beatmap);
  // `toFollow`: how many songs or boxes are still to come.
  Task<> WaitForContinue(int toFollow, std::string buttonTextId = {});
  void PostAudioSwitchFor(bool isWishlistBox);

  Inject<PlaySongScreenController> playSongScreenController;
  Ref<OpeningTempo> tempo;
  Ref<GachaBoxOpeningSequence> gachaBoxElement;
  Ref<SongReveal> songReveal;
  PostOpenRecordBoxDestinationType postOpenRecordBoxDestination = PostOpenRecordBoxDestinationType::Unknown;
  Callback<> onRecordBoxTransitionOutBegin, onRecordBoxTransitionOutComplete;
  Completion<> accepted;  // completes the current WaitForContinue()

 private:
  Task<> RunShow();

  Inject<Scaling> scaling;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
  Inject<Signal<FtueStateInvalidatedEvent>> ftueStateInvalidated;
  Inject<Signal<logic::LikedBeatmapsUpdatedEvent>> likedBeatmapsUpdated;
  Ref<UIButton> continueButton;
  Ref<Face> beatmapsLeftLabel;
  bool waitsAtTheEnd = false;
  Ptr<config::BeatmapTemplate> lastCollected;
  std::string previousScalingLevel;

 public:
  using Self = BoxOpeningDialog;
  using Authored = Fields<UIDialog, &Self::tempo, &Self::gachaBoxElement, &Self::songReveal, &Self::continueButton,
                          &Self::beatmapsLeftLabel>;
};

}  // namespace lumaro
