#pragma once
#include "game/app/events/RecordBoxEvents.h"
#include "game/frontend/rewardinfo/TransactionSteps.h"
#include "model/config/boxes.fwd.h"
#include "model/config/game.fwd.h"
#include "model/config/shop.fwd.h"
#include "model/vantor.model/boxes.fwd.h"

namespace lumaro {

class PlaySongScreenController;
class PostTransitionPopups;
class CurrencyCollector;
class OpenCaseFlow;
class ScreenManager;
class TransactionStepRewarderHelper;
struct ShowPopupWithButtonsEvent;
namespace logic {
class GachaBoxSystem;
}

// Dispatched when boxes begin to open, and again when the opening is over.
struct CampaignGachaBoxOpenerEvent {
  bool Open = false;
};

// Opens the box of a slot and shows what was in it. Can also show boxes that were opened before and that the player has
// not seen. When the player chooses cards, it claims them. Only one opening can run at a time. `opened` is called at
// the end.
class CampaignGachaBoxOpener final : public Object {
 public:
  using Slot = config::CampaignGachaBoxSlotTemplate;
  using Destination = PostOpenRecordBoxDestinationType;
  using BoxSteps = std::vector<Ref<logic::GachaBoxTransactionStep>>;

  // If the box cannot be opened, nothing is shown and `opened` is not called.
  void StartOpening(const Slot& slot, Callback<> opened);   // for a box whose countdown has ended
  void SkipOpening(const Slot& slot, Callback<> opened);    // pays for the rest of the countdown
  void ForceOpenSlot(const Slot& slot, Callback<> opened);  // pays for the whole countdown

  void ShowForUnseenTransaction(const logic::Transaction& transaction, Callback<> opened,
                                Destination destination = Destination::Unknown);
  // Shows boxes again whose opening was interrupted. Does nothing if `transaction` is null.
  void ShowAgain(const logic::Transaction* transaction, Callback<> opened,
                 Destination destination = Destination::Unknown);
  void ShowForUnseenTransactionSteps(BoxSteps steps, Callback<> opened, Destination destination = Destination::Unknown);

  bool CanOpenOrShowDialog(const Slot& slot);  // false: the box has no song left to give, and a popup says so
  bool CanOpenOrShowDialog(const vantor::model::GachaBoxTO* box);

  void OnInjected() override;

 private:
  template <class TAudit> void Open(const Slot& slot, Callback<> opened);
  void ShowWhatElseCame();
  Task<> Show(BoxSteps steps, Callback<> opened, Destination destination);
  Task<> RunFlow(BoxSteps steps, Destination destination);
  Task<> ShowLastSeenAmounts(std::vector<config::CurrencyDefinition*> currencies);
  void OnCardChoiceMade(logic::GachaBoxTransactionStep* box, int claimOption, config::CaseTemplate* caseOption);

  Inject<config::GameConfig> gameConfig;
  Inject<ICoroutineRunner> runner;
  Inject<ScreenManager> screenManager;
  Inject<CurrencyCollector> currencyCollector;
  Inject<EventBus> eventBus;
  Inject<PlaySongScreenController> playSongScreenController;
  Inject<PostTransitionPopups> popups;
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<TransactionStepRewarderHelper> transactionStepRewarderHelper;
  Inject<logic::VexorLegacyClient> vexorClient;
  Inject<logic::UserTransactions> userTransactions;
  Inject<logic::GachaBoxSystem> gachaBoxSystem;
  Inject<logic::CampaignGachaBoxesSystem> campaignGachaBoxSystem;
  Inject<Signal<ShowPopupWithButtonsEvent>> popupSignal;
  Inject<Signal<CampaignGachaBoxOpenerEvent>> openerEvent;
  Ref<OpenCaseFlow> openCaseFlow;
  std::vector<Ref<logic::Transaction>> transactionsShown;
};

}  // namespace lumaro
