#pragma once
#include "game/frontend/results/ResultsElements.h"

namespace lumaro {

class ShufflePlayController;
class ShufflePlayModel;
class SmoothSwitchSongElement;
class UIButton;

// On a result: the song that the shuffle has ready, to be played at once or passed over.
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
