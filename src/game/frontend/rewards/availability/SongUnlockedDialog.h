#pragma once
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class AppMusicSelector;
class AudioEqualizerElement;
class Face;
class PlaySongScreenController;
class SongBackgroundElement;
class SongInfoElement;
class UIButton;

// Presents one newly unlocked song, with its music and colours. When the dialog closes, it calls the caller back once
// and fires BeatmapPurchasedSequenceEnded.
//   dialog->Setup(beatmap, onComplete, /*forceUnlockInteractions=*/false);
//   dialog->Enter();
class SongUnlockedDialog final : public UIDialog {
 public:
  static constexpr float BackgroundFadeDuration = 0.5f;  // seconds

  // With `forceUnlock`, the dialog accepts input even while the caller holds an interaction lock.
  void Setup(const Ptr<config::BeatmapTemplate>& unlocked, Callback<> whenClosed, bool forceUnlock);
  void SetCustomContinueButtonText(const std::string& locKey);  // call it after Setup
  void Close(Callback<> onClosed = {}) override;
  void TriggerPlaySongScreenCollectedAnimation();  // called by an animation event

  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;

 private:
  void OnClosed(const Callback<>& onClosed);

  Inject<AppMusicSelector> appMusicSelector;
  Inject<InteractionLocker> interactionLocker;
  Inject<PlaySongScreenController> playSongScreenController;

  std::vector<Ref<SongInfoElement>> songInfoElements;
  Ref<AudioEqualizerElement> audioEqualizerElement;
  Ref<SongBackgroundElement> songBackgroundElement;
  Ref<UIButton> continueButton;
  Ref<Face> continueButtonTxt;

  Ptr<config::BeatmapTemplate> beatmap;
  Callback<> onComplete;
  bool forceUnlockInteractions = false;
  std::optional<LiftedInteractionLock> liftedLock;

 public:
  using Self = SongUnlockedDialog;
  using Authored =
      Fields<UIDialog, &Self::songInfoElements, &Self::audioEqualizerElement, &Self::songBackgroundElement,
             &Self::continueButton, &Self::continueButtonTxt, &Self::TriggerPlaySongScreenCollectedAnimation>;
};

}  // namespace lumaro
