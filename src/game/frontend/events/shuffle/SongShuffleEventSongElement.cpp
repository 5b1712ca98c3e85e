#include "game/frontend/events/shuffle/SongShuffleEventSongElement.h"

#include "game/frontend/events/LiveOpsEventsFrontEnd.h"
#include "game/frontend/songinfo/PaintedSongXpBonusElement.h"
#include "game/frontend/songinfo/SongBestScoreElement.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/ui/currency/CostElement.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/liveevents/SongShuffleEvent.h"
#include "logic/seasons/UserSeasons.h"
#include "model/vantor.model.h"

namespace lumaro {

using SongElement = SongShuffleEventSongElement;

void SongElement::OnInjected() {
  previewButton->AddListener({this, [this] { preview(*beatmapTemplate); }});
  playButton->AddListener({this, [this] {
                             liveOpsEventsFrontEnd->StartRhythmGameForEvent(
                                 *liveOpsSongShuffleEvent, *beatmapTemplate, /*fromHomeScreen=*/false);
                           }});
}

void SongElement::Setup(logic::LiveOpsSongShuffleEvent& event, config::BeatmapTemplate& song, Info info,
                        Callback<config::BeatmapTemplate&> onPreview) {
  liveOpsSongShuffleEvent = &event;
  beatmapTemplate = &song;
  preview = std::move(onPreview);
  songInfoElement->Setup(song);
  const float multiplier = event.GetPointsMultiplierForSong(song);
  xpBonusElement->Setup(
      multiplier, logic::GetDifficulty(&song), event.MultiplierDifferentToNormalDifficulty(multiplier));
  UpdateScore();
  states->SetStateActive("Inactive", false);
  states->SetStateActive("ShowPlay", event.CanPlayMore());
  states->SetStateActive("ShowScore", info == Info::Score);
  states->SetStateActive("ShowXpMultiplier", info == Info::XpMultiplier);
  states->SetStateActive("ShowXpGained", false);
}

void SongElement::UpdateScore() {
  const vantor::model::BeatmapTO* owned = userBeatmaps->GetOwnedBeatmap(beatmapTemplate.get());
  const auto* best = owned ? owned->HighestScore.get() : nullptr;
  scoreElement->SetBeatmap(best ? best->absoluteScore : 0, owned ? owned->HighestGrade() : nullptr);
}

void SongElement::SetupForAnimation(bool active, int xpGained) {
  UpdateScore();
  if (userSeasons->ActiveSeason()) costElement->Initialise(userSeasons->SeasonPointsCurrency(), xpGained);
  states->SetStateActive("Inactive", !active);
  for (const char* usual : {"ShowPlay", "ShowScore", "ShowXpMultiplier"}) states->SetStateActive(usual, false);
  states->SetStateActive("ShowXpGained", xpGained > 0);
}

void SongElement::SetFtueUiElementId(const std::string& id) {
  if (!std::exchange(hasFtueId, true)) playButton->SetFtueTriggerId(id);
}

RectTransform* SongElement::XpSourceRect() const { return costElement->currencyIconRect(); }

}  // namespace lumaro
