#include "game/frontend/rewards/boxes/opening/OpenRecordBoxDialog.h"

#include "game/frontend/rewardinfo/elements/GachaBoxExtensions.h"
#include "game/frontend/rewards/boxes/GachaBoxOpener.h"
#include "game/frontend/rewards/boxes/opening/GachaBoxOpeningSequence.h"
#include "logic/campaign/boxes/GachaBoxTemplateLogicExtensions.h"

namespace lumaro {

bool OpenRecordBoxSetup::ShouldSwitchToPlaySongScreen() const {
  if (SwitchToPlaySongOptions == SwitchToPlaySongOptionsType::SwitchToPlaySongScreenIfSongsRewarded)
    return !Beatmaps.empty();
  return SwitchToPlaySongOptions == SwitchToPlaySongOptionsType::SwitchToPlaySongScreen;
}

void OpenRecordBoxDialog::Setup(OpenRecordBoxSetup boxSetup) {
  setup = std::move(boxSetup);
  if (!setup.BoxOpeningVisual && setup.GachaBox)
    setup.BoxOpeningVisual = GachaBoxExtensions::GetOpeningVisual(setup.GachaBox->box());
  std::erase_if(setup.Beatmaps, [](const auto& beatmap) { return !beatmap; });  // removed from the game since
  postOpenRecordBoxDestination = setup.PostOpenRecordBoxDestination;
  onRecordBoxTransitionOutBegin = setup.OnRecordBoxWillTransitionOut;
  onRecordBoxTransitionOutComplete = setup.OnRecordBoxTransitionOutComplete;
}

Task<> OpenRecordBoxDialog::OpenBoxes() {
  if (setup.Beatmaps.empty()) co_return;
  const bool isLikedSongs = logic::BoxTests::TestIsWishlistBox(setup.GachaBox.get());
  PostAudioSwitchFor(isLikedSongs);
  if (!setup.BoxOpeningVisual) Logger::WarnCh("UI", "Trying to open a record box but the visual asset is null.");
  gachaBoxElement->Setup(setup.BoxOpeningVisual, nullptr);
  co_await gachaBoxElement->AnimateDownAndUnlock();
  int toFollow = static_cast<int>(setup.Beatmaps.size());
  for (const Ptr<config::BeatmapTemplate>& beatmap : setup.Beatmaps) {
    if (&beatmap != &setup.Beatmaps.front()) gachaBoxElement->SetOpen();
    gachaBoxElement->FadeLight(1, 0.3f);
    co_await RevealSong(beatmap, isLikedSongs);
    const bool isWantedForEvent = beatmap == opener->SongWantedForEvent;
    co_await WaitForContinue(--toFollow, isWantedForEvent ? "songleaderboard-joinbtn" : "");
  }
}

}  // namespace lumaro
