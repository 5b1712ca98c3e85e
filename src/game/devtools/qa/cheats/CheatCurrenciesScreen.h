#pragma once
#include "engine/ui/InputField.h"
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"

namespace lumaro {

class CheatCurrencyElement;
class DeviceSettings;
class TransactionStepRewarderHelper;
namespace logic {
class Profile;
class Transaction;
}  // namespace logic

// Sets the player's currencies to typed amounts, and gives any beatmap by its id.
// Template: Managed/devtools/CheatCurrenciesScreen.
class CheatCurrenciesScreen final : public UIDialog {
 public:
  void Setup();  // each time before it is entered: shows the present amounts

  void OnInjected() override;

 private:
  struct Change {
    Ptr<config::CurrencyDefinition> currency;
    int difference = 0;
  };
  std::optional<std::vector<Change>> ReadChanges() const;  // none: a field holds no amount that can be set
  void OnSubmit();
  void OnGiveBeatmap();
  void Present(const logic::Transaction& transaction, bool autoComplete);

  Inject<DeviceSettings> deviceSettings;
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
