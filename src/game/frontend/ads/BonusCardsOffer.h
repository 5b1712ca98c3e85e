#pragma once
#include "core/tasks/TaskRunner.h"
#include "logic/Systems.h"

namespace lumaro {

namespace logic {
class BonusCardsSystem;
}
class CampaignGachaBoxOpener;
class MainMenuController;
class PostTransitionPopups;
class ScreenManager;
class VideoAdShowHelper;

// After some songs cards are offered for an ad: the player chooses, watches, and opens them. It comes by itself at home
// where there is no button for it, or when it was left unanswered.
class BonusCardsOffer final : public Object {
 public:
  void Refresh();  // with the rules: the offer may begin or run out
  bool IsWaitingAtHome() const;
  void ShowBonusCardsPopup(Callback<> done = {}) { coroutineRunner->StartCoroutine(Offer(std::move(done))); }
  bool PopBonusCardsRewardIfNecessary(Callback<> done);  // whether it has; only then it calls back

  Signal<> Changed;

  void OnInjected() override;

 private:
  Task<> Offer(Callback<> done);
  Task<std::optional<int>> LetPlayerChoose();  // none: he has skipped it
  Task<> WatchAndOpen(int choice);
  Task<> GoHome();
  template <class TAudit> void Execute();

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<config::GameConfig> gameConfig;
  Inject<CampaignGachaBoxOpener> boxOpener;
  Inject<EventBus> eventBus;
  Inject<MainMenuController> mainMenuController;
  Inject<PostTransitionPopups> popups;
  Inject<ScreenManager> screenManager;
  Inject<VideoAdShowHelper> ads;
  Inject<logic::BonusCardsSystem> bonusCards;
  Inject<logic::VexorLegacyClient> client;
};

}  // namespace lumaro
