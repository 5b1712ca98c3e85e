#pragma once
#include "engine/scene/Component.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"

namespace lumaro {

namespace logic {
class LiveOpsTotaliserEvent;
}
class FlowMultiToggle;
class NoxAudio;
class ProgressBar;
class RewardElement;
class RewardElementTexts;
class SwayText;
class UIButton;

// One reward of a totaliser and the way to it. A template has whichever parts it likes, and the states "notReached",
// "collectable" and "collected".
class TotaliserRewardElement final : public Component {
 public:
  void Setup(logic::LiveOpsTotaliserEvent& event, int index, int points);
  bool ShowNextAt(logic::LiveOpsTotaliserEvent& event, int points);  // whether that is another reward than before
  void UpdateState(int points, CurrencyTotaliserSource source = CurrencyTotaliserSource::FromCode);
  int RewardIndex() const { return rewardIndex; }
  UIButton& ClaimButton() const { return *claimClicked; }

 private:
  Inject<NoxAudio> audio;
  Ref<RewardElement> rewardElement;
  Ref<FlowMultiToggle> state;
  Ref<SwayText> rewardNameTxt, countTxt, progressTxt;
  Ref<ProgressBar> progressImg;
  Ref<UIButton> claimClicked;
  std::string audioRewardReached;  // an event of the sound banks
  Inject<RewardElementTexts> rewardElementTexts;
  Ref<logic::LiveOpsTotaliserEvent> totaliserEvent;
  int rewardIndex = -1;
  bool hasEnoughPoints = false;

 public:
  using Self = TotaliserRewardElement;
  using Authored = Fields<Component, &Self::rewardElement, &Self::state, &Self::rewardNameTxt, &Self::countTxt,
                          &Self::progressTxt, &Self::progressImg, &Self::claimClicked, &Self::audioRewardReached>;
};

}  // namespace lumaro
