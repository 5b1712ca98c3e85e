#include "game/frontend/events/shuffle/SongShuffleEventElement.h"

#include "engine/scene/RectTransform.h"
#include "game/frontend/events/LiveOpsEventsFrontEnd.h"
#include "game/services/clients/UserRoostersClient.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/theme/Face.h"
#include "logic/liveevents/SongShuffleEvent.h"
#include "model/config/beatmaps.h"

namespace lumaro {

void SongShuffleEventElement::SetupForAnimateIn() {
  auto& event = *Cast<logic::LiveOpsSongShuffleEvent>(BaseEvent());
  const bool complete = !event.CanPlayMore();
  states->SetStateActive("CanPlay", !complete);
  states->SetStateActive("PlayedAll", complete);
  countsLeft->SetLoc(
      SwayLang::GetTranslator("shuffle-event-count")
          .Bind("count", event.NumAttemptsDone() + 1)
          .Bind("total", event.NumAttemptsGiven()));
  completedXpAmountLabel->SetText(Concat("+", Lang::Number(event.Data().pointsEarned).ToString()));
  userRoostersClient->SetSeen(event.GetCompleteNotSeenRoosterQuery());

  std::vector<config::BeatmapTemplate*> songs =
      complete ? event.Data().completedBeatmaps() : event.Data().pickedBeatmaps();
  if (complete && songs.empty()) songs = event.Data().incompleteBeatmaps();
  songElements.ResetIndex();
  for (auto song = songs.begin(); song != songs.end(); ++song)
    if (*song && std::find(songs.begin(), song, *song) == song) songElements.GetNext()->Setup(event, **song);
  songElements.HideRemaining();
}

Task<> SongShuffleEventElement::ShowLastPlay() {
  return liveOpsEventsFrontEnd->AnimateSeasonPassXp(As<RectTransform>(Placement()));
}

}  // namespace lumaro
