#pragma once
#include "game/frontend/rewardinfo/TransactionSteps.h"
#include "game/frontend/rewards/boxes/opening/OpenRecordBoxDialog.h"
#include "model/config/boxes.fwd.h"

namespace lumaro {

class CurrencyCollector;
class MainMenuController;
class TransactionStepRewarderHelper;

// Shows the songs that the player got from a box.
class GachaBoxOpener final : public Object {
 public:
  // Only shows the songs: the caller marks the transaction steps as seen. If `Beatmaps` is empty, the songs of the box
  // are shown.
  void ShowOpenFor(OpenRecordBoxSetup openBoxSetup, Callback<> onScreenEnter = {});
  // Shows the songs of a transaction step, then the currency and the hard gate passes that came with them. Marks all of
  // them as seen.
  Task<> ShowOpenForCoroutine(Ref<logic::TransactionStep> step, Ptr<config::BoxOpeningVisual> visual,
                              PostOpenRecordBoxDestinationType destination);
  Ptr<config::BeatmapTemplate> SongWantedForEvent;  // set while the player buys a box for an event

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
