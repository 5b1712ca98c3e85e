#pragma once
#include "engine/scene/Authored.h"
#include "engine/scene/Component.h"

namespace lumaro {

class Face;
class FtueTriggersSystem;
class UIButton;

// A row with a switch, for any page of settings. Template: Managed/options/SettingRow.
class SettingsDialogElement final : public Component {
 public:
  void Setup(const std::string& titleLoc, bool startingState, Callback<bool> onChanged,
             const std::string& infoBtnTriggerId = {});
  void ShowInfoButton(const std::string& triggerId);  // hides it if no tutorial answers to this id

 private:
  Inject<FtueTriggersSystem> triggersSystem;
  Ref<Face> title;
  Ref<Toggle> toggle;
  Ref<UIButton> infoBtn;

 public:
  using Self = SettingsDialogElement;
  using Authored = Fields<Component, &Self::title, &Self::toggle, &Self::infoBtn>;
};

}  // namespace lumaro
