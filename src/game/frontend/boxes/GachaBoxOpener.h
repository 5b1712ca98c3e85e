#pragma once
#include "game/frontend/boxes/opening/OpenRecordBoxDialog.h"
#include "game/frontend/rewards/TransactionSteps.h"

namespace lumaro {

class CurrencyCollector;
class MainMenuController;
class TransactionStepRewarderHelper;

// Shows the player the songs that a box has given him.
class GachaBoxOpener final : public Object {
 public:
  // Only shows; whoever calls marks the steps seen. Without beatmaps: those in the box.
  void ShowOpenFor(OpenRecordBoxSetup openBoxSetup, Callback<> onScreenEnter = {});
  // A step of a transaction with its songs, then the money and the passes that came with it. All of it counts as seen.
  Task<> ShowOpenForCoroutine(Ref<logic::TransactionStep> step, Ptr<config::BoxOpeningVisual> visual,
                              PostOpenRecordBoxDestinationType destination);

 private:
  Task<> ShowHardGatePasses(TransactionSteps passes);

  Inject<config::GameConfig> gameConfig;
  Inject<ScreenManager> screenManager;
  Inject<MainMenuController> mainMenuController;
  Inject<PlaySongScreenController> playSongScreenController;
  Inject<TransactionStepRewarderHelper> transactionStepRewarderHelper;
  Inject<CurrencyCollector> currencyCollector;
  Inject<logic::FeatureFlags> featureFlags;
};

}  // namespace lumaro
