#pragma once
#include "game/frontend/songchoice/SongChoiceList.h"
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

struct Performance_AppStateChangedEvent;

// A new player picks the song that he will learn on. There is no way back, and it is used once.
class FtueSelectSongScreen final : public UIAnimationScreen {
 public:
  void Setup(const SongChoiceList::Beatmaps& beatmapTemplates,
             Callback<Ptr<config::BeatmapTemplate>> onBeatmapSelected);
  BackKey OnBackKey() override { return BackKey::OffersToQuit; }

 private:
  Inject<Signal<Performance_AppStateChangedEvent>> performanceAppStateChangedDispatcher;
  Ref<SongChoiceList> choices;
  bool autoPlayFirstSong = false;

 public:
  using Authored = Fields<UIAnimationScreen, &FtueSelectSongScreen::choices, &FtueSelectSongScreen::autoPlayFirstSong>;
};

}  // namespace lumaro
