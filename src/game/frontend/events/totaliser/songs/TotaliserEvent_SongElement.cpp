#include "game/frontend/events/totaliser/songs/TotaliserEvent_SongElement.h"

#include "game/frontend/events/totaliser/LiveOpsTotaliserEventsFrontEnd.h"
#include "game/frontend/events/totaliser/songs/TotaliserEvent_SwapSongDialog.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/theme/SongRow.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/profile/UserBeatmaps.h"
#include "model/vantor.model.h"

namespace lumaro {

using SongElement = TotaliserEvent_SongElement;

void SongElement::OnInjected() {
  playBtn->AddListener(
      {this, [this] { runner->StartCoroutine(totaliserEventsFrontEnd->PlaySong(totaliserEvent, beatmap)); }});
  previewBtn->AddListener({this, [this] {
                             if (beatmap) appMusicSelector->SelectMusic(beatmap->Song());
                           }});
  rerollBtn->AddListener({this, [this] { runner->StartCoroutine(OfferSwap()); }});
}

void SongElement::Setup(logic::LiveOpsTotaliserEvent& event, config::BeatmapTemplate& song, Callback<> onSwapped) {
  totaliserEvent = &event;
  beatmap = &song;
  swapped = std::move(onSwapped);
  Show(song, /*played=*/false);
}

void SongElement::SetPlayedBeatmap(const config::BeatmapTemplate& song) { Show(song, /*played=*/true); }

void SongElement::Show(const config::BeatmapTemplate& song, bool played) {
  songElement->Setup(song);
  const vantor::model::BeatmapTO* owned = userBeatmaps->GetOwnedBeatmap(&song);
  row->SetGrade(owned && owned->HighestGrade() ? owned->HighestGrade()->rank : 0);
  row->SetState(played ? SongRow::State::Selected : SongRow::State::Normal);
  playBtn->Owner()->SetActive(!played);
  rerollBtn->Owner()->SetActive(
      !played && totaliserEvent->Template().singleSongSwapGemCost > 0 && totaliserEvent->Settings().swapSongDialog());
}

Task<> SongElement::OfferSwap() {
  const Ref<TotaliserEvent_SwapSongDialog> dialog =
      co_await engineFactory->InstantiateOnDialogLayer<TotaliserEvent_SwapSongDialog>(
          totaliserEvent->Settings().swapSongDialog());
  if (!dialog) co_return;
  dialog->Setup(*totaliserEvent, *beatmap, swapped);
  co_await dialog->ShowOnce();
}

}  // namespace lumaro
