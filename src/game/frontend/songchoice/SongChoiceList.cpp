#include "game/frontend/songchoice/SongChoiceList.h"

#include "game/assets/streaming/SongSelectDataDownloadScreen.h"
#include "game/config/values/SongExtensions.h"
#include "game/frontend/mainmenu/MainMenuModel.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/theme/SongRow.h"
#include "game/ui/theme/Theme.h"
#include "model/config/beatmaps.h"

namespace lumaro {

void FtueSelectSongElement::Setup(const Ptr<config::BeatmapTemplate>& song, bool showDifficulty,
                                  Callback<> onSelected) {
  beatmap = song;
  songInfoElement->Setup(*song);
  difficulty->SetActive(showDifficulty);
  selectButton->AddListener(std::move(onSelected));
}

void FtueSelectSongElement::Select() {
  row->SetState(SongRow::State::Selected);
  playingSign->SetActive(true);
}

void FtueSelectSongElement::Deselect() {
  row->SetState(SongRow::State::Normal);
  playingSign->SetActive(false);
}

void SongChoiceList::OnInjected() {
  playButton->AddListener({this, [this] {
                             if (selectedBeatmap) Confirmed.Dispatch(std::exchange(selectedBeatmap, nullptr));
                           }});
}

void SongChoiceList::Setup(const Beatmaps& beatmaps, bool showDifficulty, Callback<> onDownloaded) {
  playButton->SetInteractable(false);
  for (const Ptr<config::BeatmapTemplate>& beatmap : beatmaps) {
    auto* element =
        engineFactory->InstantiateFromPrefab(selectSongElementPrefab, selectSongElementPrefab->Placement()->Parent());
    element->Setup(beatmap, showDifficulty, {this, [this, beatmap] {
                                               SelectBeatmap(beatmap);
                                               Previewed.Dispatch();
                                             }});
    selectSongElements.push_back(element);
  }
  dataDownloadScreen->Setup(beatmaps, {this, [this, onDownloaded] {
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
  for (const Ref<FtueSelectSongElement>& element : selectSongElements)
    element->Beatmap() == beatmap ? element->Select() : element->Deselect();
}

}  // namespace lumaro
