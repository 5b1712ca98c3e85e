#include "game/devtools/qa/song/QAOverlayRhythmGameElement.h"

#include "game/config/DeveloperSettings.h"
#include "game/devtools/qa/song/CurrentSong.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/SongBreaks.h"
#include "game/ui/widgets/Face.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/song/GameSetup.h"
#include "model/config/songs.h"

namespace lumaro {

static constexpr float kSkippedSeconds = 10;

void QAOverlayRhythmGameElement::Build(PanelRows rows) {
  rows.Heading("Song");
  songLabel = rows.Text("No song is played");
  songId = rows.Text();
  beatmapId = rows.Text();
  variantLabel = rows.Text();
  shortcuts = rows.Buttons(
      {{"Skip 10 seconds", {this, &QAOverlayRhythmGameElement::SkipAheadSelected}},
       {"Skip to the end", {this, &QAOverlayRhythmGameElement::SkipToEndSelected}},
       {"Fail", {this, &QAOverlayRhythmGameElement::FailSelected}}});
  const auto modes = rows.Buttons({{"", {this, &QAOverlayRhythmGameElement::HandleAllFlawlessToggleChanged}},
                                   {"", {this, &QAOverlayRhythmGameElement::HandleSlowPlaybackToggleChanged}}});
  allFlawlessButton = modes.front();
  slowPlaybackButton = modes.back();
}

void QAOverlayRhythmGameElement::OnUpdate() {
  const bool isAvailable = FromCurrentSong<GameController>() != nullptr;
  if (std::exchange(wasAvailable, isAvailable) != isAvailable) Refresh();
}

void QAOverlayRhythmGameElement::Refresh() {
  const auto show = [](UIButton& button, std::string_view name, const PlayerPrefKeyItem<bool>& setting) {
    button.GetComponent<Face>()->SetText(Concat(name, setting.Value() ? ": on" : ": off"));
  };
  show(*allFlawlessButton, "All flawless", developerSettings->DebugSettings_RhythmGameAllFlawless);
  show(*slowPlaybackButton, "Slow playback", developerSettings->DebugSettings_RhythmGameSlowPlayback);
  for (const Ref<UIButton>& button : shortcuts) button->SetInteractable(FromCurrentSong<GameController>() != nullptr);
  UpdateInfoFromGameSetup();
}

// When no song is playing, the texts of the last song stay visible.
void QAOverlayRhythmGameElement::UpdateInfoFromGameSetup() {
  const auto* setup = FromCurrentSong<logic::GameSetup>();
  const config::BeatmapTemplate* beatmap = setup ? setup->BeatMap.get() : nullptr;
  const config::SongTemplate* song = beatmap ? beatmap->Song() : nullptr;
  if (!song) return;
  const config::BeatmapVariant* variant = logic::GetBeatmapVariant(beatmap);
  songLabel->SetText(Lang::Tran(song->SongTitleLoc()));
  songId->SetText(Concat("Song ", song->id));
  beatmapId->SetText(Concat("Beatmap ", beatmap->id));
  variantLabel->SetText(variant ? variant->idLabel : "");
}

void QAOverlayRhythmGameElement::HandleAllFlawlessToggleChanged() {
  Toggle(developerSettings->DebugSettings_RhythmGameAllFlawless);
}

void QAOverlayRhythmGameElement::HandleSlowPlaybackToggleChanged() {
  Toggle(developerSettings->DebugSettings_RhythmGameSlowPlayback);
}

void QAOverlayRhythmGameElement::Toggle(PlayerPrefKeyItem<bool>& setting) {
  setting.SetValue(!setting.Value());
  Refresh();
}

void QAOverlayRhythmGameElement::PlayFlawless() {
  FromCurrentSong<GameInteractionData>()->OverrideInteractionGradingType(
      GameInteractionData::InteractionGradingType::AllFlawless);
}

void QAOverlayRhythmGameElement::SkipAheadSelected() {
  auto* song = FromCurrentSong<GameController>();
  if (!song) return Refresh();
  Logger::Log("Debug: Skipping Ahead");
  PlayFlawless();
  song->SkipAhead(kSkippedSeconds);
}

void QAOverlayRhythmGameElement::SkipToEndSelected() {
  auto* song = FromCurrentSong<GameController>();
  if (!song) return Refresh();
  Logger::Log("Debug: Finishing Song");
  PlayFlawless();
  song->SkipToEndOfSong();
}

// Only a running song can be failed. Otherwise the game's rules would refuse the result.
void QAOverlayRhythmGameElement::FailSelected() {
  const auto* song = FromCurrentSong<GameController>();
  if (!song) return Refresh();
  const bool isOver = song->CurrentState() >= GameController::StateType::SongCompleteWaitingForResults;
  if (!song->HasSongStarted() || isOver) return;
  Logger::Log("Debug: Fail");
  FromCurrentSong<SongBreaks>()->GoStraightToResults();
}

}  // namespace lumaro
