#pragma once
#include "game/devtools/console/MenuEntries.h"
#include "model/vantor.model.fwd.h"

namespace lumaro {

class LocalSaves;

// The menu entries that keep a copy of the player's profile on the device, and restart the game with that copy.
class SaveCopyEntries final : public MenuEntries {
 public:
  void OnInjected() override;

 private:
  void SaveCopy();
  void LoadCopy();

  Inject<LocalSaves> localSaves;
  Inject<vantor::model::MyProfileTO> profile;
};

}  // namespace lumaro
