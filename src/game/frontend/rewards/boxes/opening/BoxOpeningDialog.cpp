#include "game/frontend/rewards/boxes/opening/BoxOpeningDialog.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/audio/NoxAudio.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/rewards/boxes/opening/GachaBoxOpeningSequence.h"
#include "game/frontend/rewards/boxes/opening/OpeningTempo.h"
#include "game/frontend/rewards/boxes/opening/SongReveal.h"
#include "game/graphics/Scaling.h"
#include "game/text/Lang.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/commands/SongSelectionCommands.h"
#include "model/config/boxes.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/scaling.h"

namespace lumaro {

static constexpr const char* InteractionLockId = "AnimateGachaBoxOpen";

// The hidden button keeps its place in the layout, so that nothing above it moves.
static void ShowButton(UIButton& button, bool shown) {
  CanvasGroup& group = *button.GetComponent<CanvasGroup>();
  group.blocksRaycasts = shown;
  Tweens::KillAll(&group);
  FadeTo(group, shown ? 1 : 0, Motion::kLampOn.seconds);
}

void BoxOpeningDialog::OnInjected() {
  UIDialog::OnInjected();
  continueButton->AddListener({this, [this] { accepted.Set(); }});
}

Task<> BoxOpeningDialog::TransitionIn() {
  eventBus->Fire(StartedOpeningRecordBox{postOpenRecordBoxDestination});
  previousScalingLevel = scaling->ScalingLevelId();
  const auto& rendering = gameConfig->TextureRenderingSystemSettings;
  if (rendering && rendering->HighQualityScalingLevel())
    scaling->SetScalingLevel(rendering->HighQualityScalingLevel()->id);
  lastCollected = nullptr;
  songReveal->Hide();
  gachaBoxElement->Setup(nullptr, nullptr);
  RunToTheEnd(RunShow());
  return UIDialog::TransitionIn();
}

Task<> BoxOpeningDialog::RunShow() {
  InteractionLock lock(*eventBus, InteractionLockId);
  try {
    co_await OpenBoxes();
  } catch (const std::exception& failure) {
    // Rewards that were not shown stay unseen, so the home screen shows them again.
    Logger::ErrorCh("GachaBoxOpening", 0, "The opening of a box failed: ", failure.what());
  }
  co_await WaitUntilReady();  // if there was nothing to open, the dialog is still fading in
  lock.End();
  if (onRecordBoxTransitionOutBegin) onRecordBoxTransitionOutBegin();
  Close();
  ftueStateInvalidated->Dispatch({});
  eventBus->Fire(FinishedOpeningRecordBox{});
  if (scaling->ScalingLevelId() != previousScalingLevel) scaling->SetScalingLevel(previousScalingLevel);
}

void BoxOpeningDialog::OnTransitionOutComplete() {
  UIDialog::OnTransitionOutComplete();
  const Ptr<config::BeatmapTemplate> collected = lastCollected;  // the callback may open the dialog again
  if (onRecordBoxTransitionOutComplete) std::exchange(onRecordBoxTransitionOutComplete, {})();
  if (collected) eventBus->Fire(BeatmapPurchasedSequenceEnded{collected});
  ftueTrigger->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnGachaBoxOpeningDialogClosed));
}

config::BeatmapTemplate* BoxOpeningDialog::CurrentBeatmap() const { return songReveal->CurrentBeatmap(); }

Task<> BoxOpeningDialog::RevealSong(Ptr<config::BeatmapTemplate> beatmap, bool wasWishedFor) {
  co_await songReveal->Show(beatmap, wasWishedFor);
  if (wasWishedFor) likedBeatmapsUpdated->Dispatch({.NumAdded = -1, .NumRemoved = -1});
  Collect(beatmap);
}

void BoxOpeningDialog::Collect(const Ptr<config::BeatmapTemplate>& beatmap) {
  lastCollected = beatmap;
  playSongScreenController->TriggerPlaySongScreenCollectedAnimation(beatmap);
}

Task<> BoxOpeningDialog::WaitForContinue(int toFollow, std::string buttonTextId) {
  if (buttonTextId.empty()) buttonTextId = toFollow > 0 ? "open-record-box-open-next" : "open-record-box-continue";
  continueButton->GetComponent<Face>()->SetText(Lang::Tran(buttonTextId));
  beatmapsLeftLabel->Owner()->SetActive(toFollow > 0);
  beatmapsLeftLabel->SetText(Lang::Number(toFollow).ToString());
  ShowButton(*continueButton, true);
  accepted = {};
  waitsAtTheEnd = toFollow == 0;
  co_await tempo->WaitForPlayer(accepted);
  waitsAtTheEnd = false;
  ShowButton(*continueButton, false);
  if (toFollow == 0) co_return;
  eventBus->Fire(CloseRecordBoxForNextPull{});
  co_await songReveal->Leave();
}

void BoxOpeningDialog::PostAudioSwitchFor(bool isWishlistBox) {
  const auto& settings = gameConfig->GachaBoxSettings;
  if (!settings) return;
  const auto& sound =
      isWishlistBox ? settings->OpeningSequenceAudioSwitchWishlist : settings->OpeningSequenceAudioSwitchNormal;
  if (sound) eventBus->Fire(PostAudioSwitch{sound});
}

BackKey BoxOpeningDialog::OnBackKey() {
  if (!waitsAtTheEnd) return BackKey::Stays;
  accepted.Set();
  return BackKey::Done;
}

}  // namespace lumaro
