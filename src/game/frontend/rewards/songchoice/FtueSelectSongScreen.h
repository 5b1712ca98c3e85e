/*
 * Declares the first-song screen, which wraps a SongChoiceList and adds progress reports and a way
 * to close by itself in marketing runs.
 */
#pragma once
#include "game/frontend/rewards/songchoice/SongChoiceList.h"
#include "game/ui/screens/UIAnimationScreen.h"
#include "logic/Systems.h"

namespace lumaro {

class VantorAppAnalytics;
struct Performance_AppStateChangedEvent;

// Lets a new player choose the first song. The player cannot go back. Each instance is used once.
class FtueSelectSongScreen final : public UIAnimationScreen {
 public:
  // Call this before the screen is entered. The callback receives the confirmed song, but it is
  // not called if the screen closes without a choice.
  void Setup(const SongChoiceList::Beatmaps& beatmapTemplates,
             Callback<Ptr<config::BeatmapTemplate>> onBeatmapSelected);
  BackKey OnBackKey() override { return BackKey::OffersToQuit; }

 protected:
  void OnTransitionInComplete() override;

 private:
  void ReportProgress(int phaseId, const char* phaseName, const config::BeatmapTemplate& beatmap);

  Inject<VantorAppAnalytics> appAnalytics;
  Inject<logic::Requirements> requirements;
  Inject<Signal<Performance_AppStateChangedEvent>> performanceAppStateChangedDispatcher;
  Ref<SongChoiceList> choices;
  // When set, the first song of the list is selected as soon as the list is ready, without a tap.
  bool autoPlayFirstSong = false;

 public:
  using Authored = Fields<UIAnimationScreen, &FtueSelectSongScreen::choices, &FtueSelectSongScreen::autoPlayFirstSong>;
};

}  // namespace lumaro
