#pragma once
#include "game/app/events/RecordBoxEvents.h"
#include "game/frontend/rewards/TransactionSteps.h"
#include "model/config.fwd.h"
#include "model/vantor.model.fwd.h"

namespace lumaro {

class PlaySongScreenController;
class PostTransitionPopups;
class StarMilestonesScreenController;
class CurrencyCollector;
class OpenCaseFlow;
class ScreenManager;
class TransactionStepRewarderHelper;
struct ShowPopupWithButtonsEvent;
namespace logic {
class GachaBoxSystem;
}

// boxes begin to open; it is over
struct CampaignGachaBoxOpenerEvent {
  bool Open = false;
};

// Opens the box of a slot by the rules, and shows what they gave; also boxes that others have opened and nobody has
// seen. It claims the cards that the player chooses meanwhile. One opening at a time; `opened` is called when it is
// over.
class CampaignGachaBoxOpener final : public Object {
 public:
  using Slot = config::CampaignGachaBoxSlotTemplate;
  using Destination = PostOpenRecordBoxDestinationType;
  using BoxSteps = std::vector<Ref<logic::GachaBoxTransactionStep>>;

  // When the rules refuse, nothing is shown and nobody is called.
  void StartOpening(const Slot& slot, Callback<> opened);   // its countdown has ended
  void SkipOpening(const Slot& slot, Callback<> opened);    // pays for the rest of it
  void ForceOpenSlot(const Slot& slot, Callback<> opened);  // pays for all of it

  void ShowForUnseenTransaction(const logic::Transaction& transaction, Callback<> opened,
                                Destination destination = Destination::Unknown);
  // Boxes whose show was cut short. Without a transaction nothing happens.
  void ShowAgain(const logic::Transaction* transaction, Callback<> opened,
                 Destination destination = Destination::Unknown);
  void ShowForUnseenTransactionSteps(BoxSteps steps, Callback<> opened, Destination destination = Destination::Unknown);

  bool CanOpenOrShowDialog(const Slot& slot);  // false: it has nothing left to give, and the player is told
  bool CanOpenOrShowDialog(const logic::model::GachaBoxTO* box, const Slot* slot = nullptr);

 private:
  template <class TAudit> void Open(const Slot& slot, Callback<> opened);
  Task<> Show(BoxSteps steps, Callback<> opened, Destination destination);
  Task<> RunFlow(BoxSteps steps, Destination destination);
  Task<> ShowLastSeenAmounts(std::vector<config::CurrencyDefinition*> currencies);
  void ShowNewVenue();
  void OnCardChoiceMade(logic::GachaBoxTransactionStep* box, int claimOption, config::CaseTemplate* caseOption);

  Inject<config::GameConfig> gameConfig;
  Inject<ICoroutineRunner> runner;
  Inject<ScreenManager> screenManager;
  Inject<CurrencyCollector> currencyCollector;
  Inject<EventBus> eventBus;
  Inject<PlaySongScreenController> playSongScreenController;
  Inject<PostTransitionPopups> popups;
  Inject<StarMilestonesScreenController> starMilestonesScreenController;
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
