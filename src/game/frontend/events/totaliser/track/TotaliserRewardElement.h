#pragma once
#include "engine/scene/Component.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"

namespace lumaro {

namespace logic {
class LiveOpsTotaliserEvent;
}
class EventHeaderElement;
class FlowMultiToggle;
class NoxAudio;
class ProgressBar;
class RewardElement;
class RewardElementTexts;
class SwayText;
class UIButton;

// One reward of a totaliser event, and the progress from the previous reward to it. All parts are optional in the
// template. States: "notReached", "collectable", "collected" and "hasNextLevel".
class TotaliserRewardElement final : public Component {
 public:
  void Setup(logic::LiveOpsTotaliserEvent& event, int index, int points);
  bool ShowNextAt(logic::LiveOpsTotaliserEvent& event, int points);  // returns whether the next reward has changed
  void UpdateState(int points, CurrencyTotaliserSource source = CurrencyTotaliserSource::FromCode);
  int RewardIndex() const { return rewardIndex; }
  UIButton& ClaimButton() const { return *claimClicked; }

 private:
  void PlayReached(bool isLast);
  void ShowProgress(int points);

  Inject<NoxAudio> audio;
  Inject<RewardElementTexts> rewardElementTexts;
  Ref<RewardElement> rewardElement;
  Ref<EventHeaderElement> eventIcon;
  Ref<FlowMultiToggle> state;
  Ref<SwayText> rewardNameTxt, countTxt, progressTxt;
  Ref<ProgressBar> progressImg;
  Ref<ProgressBar> nextLvlProgressImg;  // the progress from this reward to the next one
  Ref<UIButton> claimClicked;
  // true: bar and text count all points of the event; false: the points since the previous reward.
  bool showFullPoints = false;
  std::vector<Ref<Graphic>> thingsToColor;  // get the colour of the reward's state
  Color claimableColor{0.5f, 0.5f, 0.5f, 1}, notReachedColor{1, 1, 1, 1}, claimedColor{1, 1, 1, 1};
  std::string audioRewardReached, audioFinalRewardReached;  // event names of the sound banks
  Ref<logic::LiveOpsTotaliserEvent> totaliserEvent;
  int rewardIndex = -1;
  bool hasEnoughPoints = false;

 public:
  using Self = TotaliserRewardElement;
  using Authored =
      Fields<Component, &Self::rewardElement, &Self::eventIcon, &Self::state, &Self::rewardNameTxt, &Self::countTxt,
             &Self::progressTxt, &Self::progressImg, &Self::nextLvlProgressImg, &Self::claimClicked,
             &Self::showFullPoints, &Self::thingsToColor, &Self::claimableColor, &Self::notReachedColor,
             &Self::claimedColor, &Self::audioRewardReached, &Self::audioFinalRewardReached>;
};

}  // namespace lumaro
