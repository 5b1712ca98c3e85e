#pragma once
#include "game/ui/motion/chain/GroupSteps.h"

// Chain steps that use other parts of the game: functions of a screen, and tutorials.
namespace lumaro {

class InteractionLocker;
struct FtueTriggerEvent;

class CoroutineChainStep final : public GroupChainStep {
 public:
  Func<Task<>> ActionCall;
  Callback<OptionalSkip> SkipCallback;  // ActionCall's task continues after a skip. This callback can shorten it.
  Task<> Play(OptionalSkip skipSettings, float speed) override;
  void Skip(OptionalSkip skipSettings) override;
  using Authored = Fields<GroupChainStep>;
};

// Tells the first-time experience that this point is reached, and waits while it runs.
class FtueTriggerChainStep final : public GroupChainStep {
 public:
  Task<> Play(OptionalSkip skipSettings, float speed) override;

  const std::string& FtueTriggerableString() const { return ftueTriggerable; }

 private:
  std::string ftueTriggerable;
  Inject<Signal<FtueTriggerEvent>> ftueTriggerDispatcher{optional};
  Inject<InteractionLocker> interactionLocker{optional};

 public:
  using Authored = Fields<GroupChainStep, &FtueTriggerChainStep::ftueTriggerable>;
};

}  // namespace lumaro
