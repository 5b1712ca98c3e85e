#include "game/frontend/options/AccuracySettingsDialogElements.h"

#include "engine/ui/Toggle.h"
#include "game/frontend/options/SendCustomisation.h"
#include "logic/cosmetics/UserCosmetics.h"

namespace lumaro {

template <class AuditData>
void AccuracySettingsDialogElement::Setup(bool startingState, bool AuditData::* field) {
  toggle->SetIsOn(startingState);
  toggle->OnValueChanged.Add(
      {this, [this, field](bool on) { SendCustomisation(*vexorClient, *gameConfig, field, on); }});
}

void AccuracyModeSettingsDialogElement::OnInjected() {
  Setup(playerCustomisations->AccuracyModeEnabled(), &config::SetAccuracyModeAuditData::Enabled);
}

void AccuracyTextSettingsDialogElement::OnInjected() {
  Setup(playerCustomisations->AccuracyTextEnabled(), &config::SetAccuracyTextAuditData::enabled);
}

}  // namespace lumaro
