#pragma once
#include "data/Ptr.h"
#include "game/services/analytics/DynamicEvent.h"
#include "game/ui/UIElement.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/game.fwd.h"

namespace lumaro {

class AppMusicSelector;
class EngineFactory;
class FlowMotion;
class FlowMultiToggle;
class MusicPlayer;
class SongInfoElement;
class SongRow;
class SongSelectDataDownloadScreen;
class UIButton;

// One of the songs to choose from.
class FtueSelectSongElement final : public UIElement {
 public:
  void Setup(const Ptr<config::BeatmapTemplate>& song, bool showDifficulty, Callback<> onSelected);
  const Ptr<config::BeatmapTemplate>& Beatmap() const { return beatmap; }
  void Select();
  void Deselect();

 private:
  Ref<SongInfoElement> songInfoElement;
  Ref<SongRow> row;
  Ref<UIButton> selectButton;
  Ref<FlowMultiToggle> state;  // "SongPlaying", "HarderFTUESong", "ShowFTUEDifficulty"
  Ptr<config::BeatmapTemplate> beatmap;

 public:
  using Self = FtueSelectSongElement;
  using Authored = Fields<Component, &Self::songInfoElement, &Self::row, &Self::selectButton, &Self::state>;
};

// Lets the player choose one of several songs. A tap plays the song and changes the colours. The songs appear when all
// of them have been downloaded. If one does not arrive, they appear anyway, because a song is downloaded again before
// it is played. The button is enabled when a song has been chosen.
class SongChoiceList final : public UIElement {
 public:
  using Beatmaps = std::vector<Ptr<config::BeatmapTemplate>>;
  void Setup(const Beatmaps& beatmaps, bool showDifficulty, Callback<> onDownloaded = {});
  void SelectBeatmap(const Ptr<config::BeatmapTemplate>& beatmap);

  Signal<Ptr<config::BeatmapTemplate>> Previewed;
  // Dispatched once.
  Signal<Ptr<config::BeatmapTemplate>> Confirmed;
  // Creates an event for the analytics.
  DynamicEvent EventAbout(const std::string& eventType, const config::BeatmapTemplate& beatmap) const;

  void OnInjected() override;
  void OnDestroyed() override;

 private:
  void OnBeat();

  Inject<MusicPlayer> musicPlayer;
  Inject<config::GameConfig> gameConfig;
  Inject<AppMusicSelector> appMusicSelector;
  Inject<EngineFactory> engineFactory;
  Inject<EventBus> eventBus;
  Ref<FtueSelectSongElement> selectSongElementPrefab;
  Ref<SongSelectDataDownloadScreen> dataDownloadScreen;
  Ref<UIButton> playButton;
  Ref<FlowMotion> logoPulse;
  std::vector<Ref<FtueSelectSongElement>> selectSongElements;
  Ptr<config::BeatmapTemplate> selectedBeatmap;

 public:
  using Authored = Fields<Component, &SongChoiceList::selectSongElementPrefab, &SongChoiceList::dataDownloadScreen,
                          &SongChoiceList::playButton, &SongChoiceList::logoPulse>;
};

}  // namespace lumaro
