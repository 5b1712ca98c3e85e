#include "game/frontend/home/deluxe/PlaySongScreenSongTypeSelect.h"

#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/home/deluxe/SongTypeSelectElement.h"
#include "game/text/Lang.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"

namespace lumaro {

void PlaySongScreenSongTypeSelect::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, backButton);
  for (const auto& element : {standard, deluxe}) element->Selected.Add(this, &PlaySongScreenSongTypeSelect::OnSelected);
}

Task<> PlaySongScreenSongTypeSelect::TransitionIn() {
  Setup();
  return UIDialog::TransitionIn();
}

void PlaySongScreenSongTypeSelect::Setup() {
  standard->SetOnTappedAudio(standardReleaseSound);
  deluxe->SetOnTappedAudio(deluxeReleaseSound);
  config::BeatmapTemplate* current = model->CurrentBeatmapTemplate().get();
  const bool isDeluxe = logic::GetBeatmapType(current) == config::BeatmapVariantType::Promode;
  standard->Setup(
      isDeluxe ? deluxeBeatmaps->GetCampaignVersion(current) : current, /*deluxeType=*/false, /*isSelected=*/!isDeluxe);
  deluxe->Setup(
      isDeluxe ? current : deluxeBeatmaps->GetDeluxeVersion(current), /*deluxeType=*/true, /*isSelected=*/isDeluxe);
  face->SetText(Lang::Tran(current->Song()->SongTitleLoc()));
  face->SetDetail(deluxe->HowToGetIt());
}

void PlaySongScreenSongTypeSelect::OnSelected(config::BeatmapTemplate* beatmap) {
  if (!CanClose()) return;
  // Both beatmaps have the same music.
  controller->SetSong(beatmap, SongSelectSourceType::SongCollection, /*playAudio=*/false);
  Setup();
  RunWhileOpen(CloseInAMoment());
}

Task<> PlaySongScreenSongTypeSelect::CloseInAMoment() {
  InteractionLock lock(*eventBus, "PlaySongScreenSongTypeSelect");
  co_await Wait(autoCloseDelay);
  lock.End();
  Close();
}

}  // namespace lumaro
