#pragma once
#include "engine/ui/InputField.h"
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"

namespace lumaro {

class CheatCurrencyElement;
class DeveloperSettings;
class TransactionStepRewarderHelper;
namespace logic {
class Profile;
class Transaction;
}  // namespace logic

// Sets the player's currencies to the typed amounts. It can also give the player any beatmap by its id.
// Template: Managed/devtools/CheatCurrenciesScreen.
class CheatCurrenciesScreen final : public UIDialog {
 public:
  void Setup();  // shows the current amounts; call this before each Enter

  void OnInjected() override;

 private:
  struct Change {
    Ptr<config::CurrencyDefinition> currency;
    int difference = 0;
  };
  std::optional<std::vector<Change>> ReadChanges() const;  // nullopt when a field has an invalid amount
  void OnSubmit();
  void OnGiveBeatmap();
  void Present(const logic::Transaction& transaction, bool autoComplete);

  Inject<DeveloperSettings> developerSettings;
  Inject<TransactionStepRewarderHelper> transactionStepRewarderHelper;
  Inject<logic::Profile> profile;
  Inject<logic::VexorLegacyClient> vexorClient;
  Inject<songconfig::SongConfig> songConfig;

  Ref<UIButton> cancelButton, okButton, giveBeatmapButton;
  Ref<CheatCurrencyElement> CurrencyElement;  // copied for each currency
  Ref<InputField> giveBeatmapField;
  std::vector<Ref<CheatCurrencyElement>> Elements;

 public:
  using Self = CheatCurrenciesScreen;
  using Authored = Fields<UIDialog, &Self::cancelButton, &Self::okButton, &Self::giveBeatmapButton,
                          &Self::CurrencyElement, &Self::giveBeatmapField>;
};

}  // namespace lumaro
