/*
 * Shows songs as rows, plays the one that is tapped and passes on the one that is confirmed. Setup
 * creates the rows and hands the songs to the download screen, whose callback reveals them. Both a
 * tap and a direct call go through SelectBeatmap, which keeps the selected song, the music, the
 * theme and the row states in step. The play button reads that selected song and dispatches
 * Confirmed.
 */
#include "game/frontend/rewards/songchoice/SongChoiceList.h"

#include "game/assets/streaming/SongSelectDataDownloadScreen.h"
#include "game/config/values/SongExtensions.h"
#include "game/frontend/navigation/MainMenuModel.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/SongRow.h"
#include "game/ui/widgets/Theme.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"

namespace lumaro {

// The callback is added to the button's listeners, so call this once for each row.
void FtueSelectSongElement::Setup(const Ptr<config::BeatmapTemplate>& song, bool showDifficulty,
                                  Callback<> onSelected) {
  beatmap = song;
  songInfoElement->Setup(*song);
  state->SetStateActive("HarderFTUESong", logic::IsHarderFTUEBeatmap(logic::GetBeatmapVariant(song.get())));
  state->SetStateActive("ShowFTUEDifficulty", showDifficulty);
  selectButton->AddListener(std::move(onSelected));
}

void FtueSelectSongElement::Select() {
  row->SetState(SongRow::State::Selected);
  state->SetStateActive("SongPlaying", true);
}

void FtueSelectSongElement::Deselect() {
  row->SetState(SongRow::State::Normal);
  state->SetStateActive("SongPlaying", false);
}

void SongChoiceList::OnBeat() {
  if (ActiveInHierarchy()) logoPulse->PlayFromStart();
}

void SongChoiceList::OnDestroyed() {
  // Takes back the registration made in OnInjected, so that the player does not call a list that
  // is gone. The player may be null here.
  if (musicPlayer) musicPlayer->StopListeningForBeat({this, &SongChoiceList::OnBeat});
}

DynamicEvent SongChoiceList::EventAbout(const std::string& eventType, const config::BeatmapTemplate& beatmap) const {
  const config::FtueFlowTemplate* flow = gameConfig->FtueConfig->initialGameplayFLow();
  DynamicEvent event(eventType);
  // The flow name is an empty string when no initial flow is configured, so the field is present
  // in each event.
  return event.Add("beatmap_id", std::int64_t(beatmap.id)).Add("tutorial_flow", flow ? flow->analyticsFlowName : "");
}

void SongChoiceList::OnInjected() {
  musicPlayer->ListenForBeat({this, &SongChoiceList::OnBeat});
  playButton->AddListener({this, [this] {
                             // The selection is cleared while it is read, so a second press finds
                             // null and dispatches nothing.
                             if (selectedBeatmap) Confirmed.Dispatch(std::exchange(selectedBeatmap, nullptr));
                           }});
}

void SongChoiceList::Setup(const Beatmaps& beatmaps, bool showDifficulty, Callback<> onDownloaded) {
  // Nothing is selected yet, so the button stays disabled until SelectBeatmap enables it.
  playButton->SetInteractable(false);
  for (const Ptr<config::BeatmapTemplate>& beatmap : beatmaps) {
    // New rows go under the same parent as the prefab, so they take part in the layout authored
    // there.
    auto* element =
        engineFactory->InstantiateFromPrefab(selectSongElementPrefab, selectSongElementPrefab->Placement()->Parent());
    // The song is captured by value, because the loop variable is gone when the row is tapped.
    // Previewed is dispatched here and not in SelectBeatmap, so that it stands for a tap by the
    // player.
    element->Setup(beatmap, showDifficulty, {this, [this, beatmap] {
                                               SelectBeatmap(beatmap);
                                               Previewed.Dispatch(beatmap);
                                             }});
    selectSongElements.push_back(element);
  }
  dataDownloadScreen->Setup(beatmaps, {this, [this, onDownloaded] {
                                         // The download view is hidden before the rows are
                                         // activated, and the caller hears of it last, when a song
                                         // can already be selected.
                                         dataDownloadScreen->Owner()->SetActive(false);
                                         for (const Ref<FtueSelectSongElement>& element : selectSongElements)
                                           element->Owner()->SetActive(true);
                                         if (onDownloaded) onDownloaded();
                                       }});
}

void SongChoiceList::SelectBeatmap(const Ptr<config::BeatmapTemplate>& beatmap) {
  selectedBeatmap = beatmap;
  playButton->SetInteractable(true);
  eventBus->Fire(MainMenuControllerStateChangedEvent{MainMenuState::PlaySong});
  appMusicSelector->SelectMusic(beatmap->Song());
  Theme::SelectSong(static_cast<int>(beatmap->Song()->id), SongExtensions::GetBaseColor(beatmap->Song()));
  // Every row is visited, so the one selected before is reset without having to be remembered. A
  // song that has no row leaves all rows deselected.
  for (const Ref<FtueSelectSongElement>& element : selectSongElements)
    element->Beatmap() == beatmap ? element->Select() : element->Deselect();
}

}  // namespace lumaro
