#include "game/frontend/events/shuffle/SongShuffleEventSongElement.h"

#include "game/frontend/deluxe/PaintedSongXpBonusElement.h"
#include "game/frontend/events/LiveOpsEventsFrontEnd.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/text/Lang.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/theme/Face.h"
#include "game/ui/theme/SongRow.h"
#include "logic/liveevents/SongShuffleEvent.h"
#include "logic/profile/UserBeatmaps.h"
#include "model/vantor.model.h"

namespace lumaro {

void SongShuffleEventSongElement::OnInjected() {
  previewButton->AddListener({this, [this] { appMusicSelector->ToggleMusic(beatmapTemplate->Song()); }});
  playButton->AddListener({this, [this] {
                             liveOpsEventsFrontEnd->StartRhythmGameForEvent(
                                 *liveOpsSongShuffleEvent, *beatmapTemplate, /*fromHomeScreen=*/false);
                           }});
}

void SongShuffleEventSongElement::Setup(logic::LiveOpsSongShuffleEvent& event, config::BeatmapTemplate& song) {
  liveOpsSongShuffleEvent = &event;
  beatmapTemplate = &song;
  songInfoElement->Setup(song);
  const vantor::model::BeatmapTO* owned = userBeatmaps->GetOwnedBeatmap(&song);
  row->SetGrade(owned && owned->HighestGrade() ? owned->HighestGrade()->rank : 0);
  const float multiplier = event.GetPointsMultiplierForSong(song);
  xpBonusElement->Setup(
      multiplier, logic::GetDifficulty(&song), event.MultiplierDifferentToNormalDifficulty(multiplier));
  playButton->Owner()->SetActive(event.CanPlayMore());
}

}  // namespace lumaro
