/*
 * Swaps the notes of the playing song for those built from the workstation's text. The text is
 * built completely before anything is changed, so a mistake leaves the song as it was. After that
 * the order matters: the current time is read, the new beatmap goes to the game setup, the beatmap
 * instance and the player, and the song skips to the time that was read. The signal comes last, so
 * its listeners find the new beatmap in place.
 */
#include "game/devtools/authoring/play/ReaperBeatmapChangedCommand.h"

#include "game/devtools/authoring/chart/CreateBeatmapFromMidi.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/rhythmgame/music/MusicPlayerPlaybackTime.h"
#include "game/rhythmgame/play/SongBreaks.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/song/GameSetup.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/interface.h"

namespace lumaro {

static constexpr int kErrorGeneratingBeatmap = 2000;
static constexpr int kMostShownErrors = 10;  // the log has all of them

void ReaperBeatmapChangedCommand::OnReaperBeatmapChangedSignal(const std::string& beatmapString) {
  // The new beatmap copies its id and label from the playing one, so there must be one.
  if (!beatmapInstance->BeatmapTemplate()) return Logger::WarnCh("Reaper", "No beatmap is loaded that could change");
  MidiBuildResult result;
  const BeatmapBuilderData built = createBeatmapFromMidi->Create(beatmapString, result);
  if (!result.Success()) return ReportErrors(result);
  Logger::Log("Beatmapping", "Beatmap Generation Complete!");

  // Read before the setup below, so that the song continues from where it was before the swap.
  const float time = musicPlayerPlaybackTime->MusicSystemPlaybackTimeSeconds();
  // SetBeatmapTemplate reads the playing beatmap from beatmapInstance, so it must run before
  // SetupWithBeatmap replaces that one.
  gameSetup->BeatMap = SetBeatmapTemplate(built);  // a restart of the song then also plays the new notes
  beatmapInstance->SetupWithBeatmap(gameSetup->BeatMap.get(), gameConfig->Gameplay->activeBeatmapOverride());
  beatmapPlayer->Setup(beatmapInstance.get());
  songBreaks->SkipToTimeForBeatmapEditor(time);  // this creates the notes again
  beatmapUpdatedSignal->Dispatch();
}

void ReaperBeatmapChangedCommand::ReportErrors(const MidiBuildResult& result) {
  Logger::ErrorCh("Reaper", kErrorGeneratingBeatmap, Concat("Error Generating Beatmap:\n", result.GetErrors()));
  ShowPopupWithButtonsEvent popup;
  popup.PrefabAsset = gameConfig->UIConfig->Screens->PopupScreen();
  popup.Title = "Error Generating Beatmap";
  // Shortens a copy, because the count of the hidden errors comes from the full result: 13 errors
  // give ten entries and "and 3 more".
  MidiBuildResult shown = result;
  if (result.ErrorLength() > kMostShownErrors) {
    shown.Errors.resize(kMostShownErrors);
    shown.AddError(Concat("and ", result.ErrorLength() - kMostShownErrors, " more"));
  }
  popup.Description = shown.GetErrors();
  popup.ButtonA.Text = "Ok";
  popupSignal->Dispatch(popup);
}

// Creates a new beatmap for the song of the playing one. The song itself is changed in the database, so the menus also
// show the new tempo until the game ends.
Ptr<config::BeatmapTemplate> ReaperBeatmapChangedCommand::SetBeatmapTemplate(const BeatmapBuilderData& built) {
  const Ptr<config::BeatmapTemplate> playing = beatmapInstance->BeatmapTemplate();
  const Ptr<config::SongTemplate> song = beatmapInstance->SongTemplate();
  auto variant = New<config::BeatmapVariant>(playing->Root());
  variant->set_Song(song.get());
  auto beatmap = New<config::BeatmapTemplate>(playing->Root());
  // The new beatmap keeps the id and label of the playing one but is not added to the table of
  // beatmaps.
  beatmap->id = playing->id;
  beatmap->idLabel = playing->idLabel;
  beatmap->set_Song(song.get());
  beatmap->set_BeatmapVariantReference(variant.get());
  logic::SetInteractionsReference(beatmap.get(), built.Interactions.get());
  logic::SetDescription(beatmap.get(), built.Lyrics);
  // A difficulty given in the text wins; otherwise the playing beatmap's difficulty is kept.
  logic::SetDifficulty(
      beatmap.get(), built.SongDifficulty ? built.SongDifficulty.get() : logic::GetDifficulty(playing.get()));
  // The song is shared with the playing beatmap, so these values are changed in place, and they
  // are set before the beatmap instance is set up again.
  song->BPM = built.Tempo;
  song->SilentBeats = static_cast<float>(built.SilentBeats);
  song->TimeSignature = built.TimeSignature;
  return beatmap;
}

}  // namespace lumaro
