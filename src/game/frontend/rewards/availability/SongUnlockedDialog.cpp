#include "game/frontend/rewards/availability/SongUnlockedDialog.h"

#include "game/app/events/RecordBoxEvents.h"
#include "game/config/values/SongExtensions.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/songinfo/SongBackgroundElement.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/rhythmgame/music/AudioEqualizerElement.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/text/Lang.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void SongUnlockedDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, continueButton);
}

void SongUnlockedDialog::Setup(const Ptr<config::BeatmapTemplate>& unlocked, Callback<> whenClosed, bool forceUnlock) {
  beatmap = unlocked;
  onComplete = std::move(whenClosed);
  forceUnlockInteractions = forceUnlock;
  for (const Ref<SongInfoElement>& songInfo : songInfoElements) songInfo->Setup(*beatmap);
  audioEqualizerElement->Setup(beatmap->Song());
  SetCustomContinueButtonText("button-continue");
}

void SongUnlockedDialog::SetCustomContinueButtonText(const std::string& locKey) {
  continueButtonTxt->SetText(Lang::Tran(locKey));
}

Task<> SongUnlockedDialog::TransitionIn() {
  songBackgroundElement->ResetState();
  audioEqualizerElement->Clear();
  appMusicSelector->SelectMusic(beatmap->Song());
  songBackgroundElement->AnimateGradients(SongExtensions::GetColorGradient(beatmap->Song()), BackgroundFadeDuration);
  co_await UIDialog::TransitionIn();
  if (forceUnlockInteractions) liftedLock.emplace(&*interactionLocker);
}

void SongUnlockedDialog::Close(Callback<> onClosed) {
  if (CanClose()) liftedLock.reset();
  UIDialog::Close({this, [this, onClosed] { OnClosed(onClosed); }});
}

Task<> SongUnlockedDialog::TransitionOut() {
  co_await UIDialog::TransitionOut();
  eventBus->Fire(BeatmapPurchasedSequenceEnded{beatmap});
}

void SongUnlockedDialog::OnClosed(const Callback<>& onClosed) {
  if (onClosed) onClosed();
  if (const Callback<> complete = std::exchange(onComplete, {})) complete();
}

void SongUnlockedDialog::TriggerPlaySongScreenCollectedAnimation() {
  playSongScreenController->TriggerPlaySongScreenCollectedAnimation(beatmap);
}

}  // namespace lumaro
