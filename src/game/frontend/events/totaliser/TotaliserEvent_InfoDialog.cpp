#include "game/frontend/events/totaliser/TotaliserEvent_InfoDialog.h"

#include "game/ui/images/SongArtworkElement.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/liveevents/SongSelectionCurator.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "model/config/beatmaps.h"
#include "model/config/songs.h"
#include "model/vantor.model.h"

namespace lumaro {

void TotaliserEvent_InfoDialog::OnStarted() {
  EventDialog::OnStarted();
  if (HasEvent()) return;
  if (auto* running = liveOpsEvents->FindAnyTyped<logic::LiveOpsTotaliserEvent>()) Setup(*running, /*opensFast=*/false);
}

void TotaliserEvent_InfoDialog::Setup(logic::LiveOpsTotaliserEvent& event, bool opensFast) {
  SetEvent(event);
  playFastAnim = opensFast;
  dropRateInfoButton->Owner()->SetActive(messagePopups->CanShowDropRateInfoDialog());
  dropRateInfoButton->ClearListener();
  dropRateInfoButton->AddListener({this, [this] { messagePopups->ShowTotaliserDropRateInfoDialog(); }});
  std::vector<config::SongTemplate*> songs;
  const auto add = [&](const config::BeatmapTemplate* beatmap) {
    if (beatmap && std::ranges::count(songs, beatmap->Song()) == 0) songs.push_back(beatmap->Song());
  };
  std::ranges::for_each(event.GetPlayableBeatmaps(), add);
  std::ranges::for_each(songSelectionCurator->SelectBeatmapsForUi(event.Template().songSelectionCriteria.get()), add);
  for (const vantor::model::BeatmapTO& owned : beatmaps->Songs()) add(owned.template_());
  for (std::size_t i = 0; i < songArtworks.size(); ++i) {
    songArtworks[i]->Owner()->SetActive(i < songs.size());
    if (i < songs.size()) songArtworks[i]->Setup(songs[i]);
  }
}

Task<> TotaliserEvent_InfoDialog::TransitionIn() {
  return playFastAnim && animateInFastChain ? animateInFastChain->PlayCoroutine() : EventDialog::TransitionIn();
}

}  // namespace lumaro
