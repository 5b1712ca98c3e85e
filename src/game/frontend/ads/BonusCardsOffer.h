#pragma once
#include "core/tasks/TaskRunner.h"
#include "logic/Systems.h"
#include "model/vantor.model/boxes.fwd.h"

namespace lumaro {

namespace logic {
class BonusCardsSystem;
}
class CampaignGachaBoxOpener;
class MainMenuController;
class PostTransitionPopups;
class ScreenManager;
class VideoAdShowHelper;

// Offers bonus cards for watching an ad, after some songs. The player chooses cards, watches the ad and gets the cards.
// The offer opens by itself on the home screen only when there is no button for it.
class BonusCardsOffer final : public Object {
 public:
  void Refresh();                 // updates the profile and the button: the offer may have begun or ended
  bool CanCollectAtHome() const;  // as soon as there is an ad
  bool IsAdReady() const;
  bool IsWaitingAtHome() const { return CanCollectAtHome() && IsAdReady(); }
  void ShowBonusCardsPopup(Callback<> done = {}) { coroutineRunner->StartCoroutine(Offer(std::move(done))); }
  // Returns whether the offer was shown; only then `done` is called.
  bool PopBonusCardsRewardIfNecessary(Callback<> done);

  Signal<> Changed;

  void OnInjected() override;

 private:
  Task<> Offer(Callback<> done);
  Task<std::optional<int>> LetPlayerChoose();  // nullopt: the player has skipped the offer, or put it off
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
  Ptr<vantor::model::GachaBoxTO> putOff;  // the cards that the player has put off, and can still get with the button
  bool hasOpened = false;  // by itself, since the popups of the home screen began; it must not open again at once
};

}  // namespace lumaro
