#pragma once
#include "game/services/comms/AbstractGameService.h"

namespace lumaro {

namespace logic {
class VexorPlayerData;
}

// Carries all that may change the player's profile. Each batch names the save that it builds on.
// The player's commands wait here for a few seconds: Flush() after one that must not be lost.
class WriteAccessGameService final : public AbstractGameService {
 public:
  explicit WriteAccessGameService(Ref<ISynchronizedClock> serverClock) : AbstractGameService(std::move(serverClock)) {}
  std::string ServiceName() const override { return "gameservice"; }
  void SetProfileVersionToTrack(Ref<logic::VexorPlayerData> playerData);

 private:
  void PopulateBatchRequestHeader(vantor::commands::BatchRequestHeader& header) override;
  // The server refuses every batch after a missing one. Hours may pass before one leaves: the device may have slept.
  bool CanBatchesExpire() const override { return false; }

  Ref<logic::VexorPlayerData> vexorPlayerData;
  int profileSaveVersion = 0;  // as of the batch before
};

}  // namespace lumaro
