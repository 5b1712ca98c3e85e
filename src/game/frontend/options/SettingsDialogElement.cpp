#include "game/frontend/options/SettingsDialogElement.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Toggle.h"
#include "game/services/actions/FtueTriggersSystem.h"
#include "game/text/Lang.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void SettingsDialogElement::Setup(const std::string& titleLoc, bool startingState, Callback<bool> onChanged,
                                  const std::string& infoBtnTriggerId) {
  title->SetText(Lang::Tran(titleLoc));
  toggle->SetIsOn(startingState);
  toggle->OnValueChanged.Add(std::move(onChanged));
  ShowInfoButton(infoBtnTriggerId);
}

void SettingsDialogElement::ShowInfoButton(const std::string& triggerId) {
  const FtueTriggerEvent explains(FtueTriggerEventType::OnTriggerableClicked, triggerId);
  infoBtn->SetFtueTriggerId(triggerId);
  infoBtn->Owner()->SetActive(!triggerId.empty() && triggersSystem->HasTrigger(explains));
}

}  // namespace lumaro
