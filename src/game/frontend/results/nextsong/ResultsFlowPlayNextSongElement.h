#pragma once
#include "game/frontend/results/ResultsElements.h"

namespace lumaro {

class ShufflePlayController;
class ShufflePlayModel;
class SmoothSwitchSongElement;
class UIButton;

// Shown on the results screen: the next song of the shuffle. The player can start it, or go on to another one.
class ResultsFlowPlayNextSongElement final : public ResultsBaseAddonElement {
 public:
  void Setup(SongResultsScreen& resultsScreen, const GameResultPlayerData& result) override;
  void OnInjected() override;

 private:
  void Play();
  void Next();

  Inject<ShufflePlayController> controller{optional};
  Inject<ShufflePlayModel> model;
  Inject<logic::HardGates> hardGates;
  Ref<UIButton> playButton, nextButton;
  Ref<SmoothSwitchSongElement> nextSongElement;
  Ref<SongResultsScreen> screen;

 public:
  using Self = ResultsFlowPlayNextSongElement;
  using Authored = Fields<ResultsBaseAddonElement, &Self::playButton, &Self::nextButton, &Self::nextSongElement>;
};

}  // namespace lumaro
