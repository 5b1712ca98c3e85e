#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"

namespace lumaro {

namespace logic {
class LiveOpsTotaliserEvent;
}  // namespace logic

// Controls the current totaliser event: adds points and boosters, goes to a reward, and claims rewards as a player
// would.
class QAOverlayTotaliserEventElement final : public QAOverlayElement {
 protected:
  void Build(PanelRows rows) override;
  void Refresh() override { SetupLevels(); }

 private:
  using Event = logic::LiveOpsTotaliserEvent;
  enum class Money { Points, Boosters };

  Ref<Event> FindEvent() const;  // call this for each press, because the event may have ended
  const config::CurrencyDefinition* CurrencyOf(Money money) const;
  std::vector<PanelRows::NamedAction> AmountButtons(Money money);
  void AddCurrency(Money money, int amount);
  void ClearSongs();
  void SetupLevels();
  void GoToReward(int index);
  void HandleSetLevelSelected();
  void HandleSetNextLevelSelected();
  void ClaimAllRewards();
  Task<> DoClaimRewards();
  Task<> ClaimRewardAndWait(Ref<Event> event, int index);
  Task<> ShowForUnseenTransactionTask(Ref<logic::Transaction> transaction);

  Inject<config::LiveOpsTotaliserEventSettings> settings;
  Inject<logic::UserCurrencies> userCurrencies;
  Inject<logic::UserLiveOpsEvents> liveOpsEvents;

  Ref<Label> title;
  Ref<Dropdown> levelDropdown;
  Ref<UIButton> nextLevelButton;
  std::vector<int> Levels;  // reward indexes in the order of the list
  TaskHandle claiming;

 public:
  using Authored = Fields<QAOverlayElement>;
};

}  // namespace lumaro
