#pragma once
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro {

class EngineFactory;
class RewardElementTexts;
struct ShowPopupWithButtonsEvent;

// What the events say about a reward beside showing it.
class RewardDetails final : public Object {
 public:
  // what it is, in a popup; nothing where there are no words for it
  void Show(const config::BaseRewardTemplate* reward);
  Task<> ShowReplacement(Ptr<config::BaseRewardTemplate> original, Ptr<config::BaseRewardTemplate> replacement);

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<EngineFactory> engineFactory;
  Inject<RewardElementTexts> texts;
  Inject<Signal<ShowPopupWithButtonsEvent>> popupSignal;
};

}  // namespace lumaro
