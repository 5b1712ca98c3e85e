#pragma once
#include "game/frontend/rewardinfo/TransactionSteps.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

// The dark ground behind the pages that present rewards. While one reward follows another, it stays from the end of one
// page to the beginning of the next, so that the menus do not flash up between them.
class RewardGround final : public Object {
 public:
  void OnInjected() override;
  void SetNextRewards(TransactionSteps steps) { nextRewards = std::move(steps); }  // those after the current one
  // Whether the next transaction begins with a page, for a caller that presents several.
  void SetPageFollows(bool value) { pageFollows = value; }

 private:
  void OnClose(const UIDialogCloseEvent& event);
  void OnEnter(const UIDialogEnterEvent& event);
  bool AnotherFollows() const;
  Task<> StayUntilNextPage(Ref<UIDialog> closing);

  Inject<EngineFactory> engineFactory;
  Inject<EventBus> eventBus;
  Inject<ICoroutineRunner> coroutineRunner;
  Ref<UIDialog> nextPage;
  TransactionSteps nextRewards;
  bool pageFollows = false;
};

}  // namespace lumaro
