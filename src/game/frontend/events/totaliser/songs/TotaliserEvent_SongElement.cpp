#include "game/frontend/events/totaliser/songs/TotaliserEvent_SongElement.h"

#include "game/audio/NoxAudio.h"
#include "game/frontend/events/totaliser/LiveOpsTotaliserEventsFrontEnd.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/SongRow.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/gates/HardGates.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "model/config/scoring.h"
#include "model/config/sounds.h"
#include "model/vantor.model.h"

namespace lumaro {

using SongElement = TotaliserEvent_SongElement;

void SongElement::OnInjected() {
  playBtn->AddListener(
      {this, [this] { runner->StartCoroutine(totaliserEventsFrontEnd->PlaySong(totaliserEvent, beatmap)); }});
  previewBtn->AddListener({this, &SongElement::ShowPreview});
  rerollBtn->AddListener({this, [this] {
                            runner->StartCoroutine(totaliserEventsFrontEnd->ShowSwapSong(
                                totaliserEvent, beatmap, {this, &SongElement::OnSwapped}));
                          }});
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
  state->SetStateActive("played", played);
  state->SetStateActive("notPlayed", !played);
  state->SetStateActive("hardGated", !played && hardGates->IsUserHardGated());
  state->SetStateActive("unlimitedPlay", !played && hardGates->HasActiveHardGatePassNow());
  const bool canSwap =
      !played && totaliserEvent->CanSwapSong() &&
      (totaliserEvent->Template().singleSongSwapGemCost > 0 ||
       totaliserEventsFrontEnd->CanSwapSongViaAd(*totaliserEvent));
  rerollBtn->Owner()->SetActive(canSwap);
}

void SongElement::ShowPreview() {
  if (!beatmap) return;
  noxAudio->PostEvent(gameConfig->Audio->SetMusicPreviewEvent());
  appMusicSelector->SelectMusic(beatmap->Song());
}

// Called after the list has set the new song here.
void SongElement::OnSwapped() {
  swapped();
  if (swappedAni) swappedAni->PlayFromStart();
}

void SongElement::PlayRefreshed() {
  if (allSongsRefreshedAni) allSongsRefreshedAni->PlayFromStart();
}

}  // namespace lumaro
