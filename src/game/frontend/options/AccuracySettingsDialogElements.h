// Switches for two settings of the player. Any template of the menus can contain them.
#pragma once
#include "engine/scene/Authored.h"
#include "engine/scene/Component.h"
#include "logic/Systems.h"

namespace lumaro {

class AccuracySettingsDialogElement : public Component {
 protected:
  template <class AuditData> void Setup(bool startingState, bool AuditData::* field);

  Inject<config::GameConfig> gameConfig;
  Inject<logic::UserPlayerCustomisations> playerCustomisations;
  Inject<logic::VexorLegacyClient> vexorClient;
  Ref<Toggle> toggle;

 public:
  using Authored = Fields<Component, &AccuracySettingsDialogElement::toggle>;
};

class AccuracyModeSettingsDialogElement final : public AccuracySettingsDialogElement {
 public:
  void OnInjected() override;
};

class AccuracyTextSettingsDialogElement final : public AccuracySettingsDialogElement {
 public:
  void OnInjected() override;
};

}  // namespace lumaro
