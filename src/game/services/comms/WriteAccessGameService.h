#pragma once
#include "game/services/comms/AbstractGameService.h"

namespace lumaro {

namespace logic {
class VexorPlayerData;
}

// Sends all requests that may change the player's profile. Each batch contains the save count of the batch before it.
// Commands wait here for a few seconds. After an important command, call Flush().
class WriteAccessGameService final : public AbstractGameService {
 public:
  explicit WriteAccessGameService(Ref<ISynchronizedClock> serverClock) : AbstractGameService(std::move(serverClock)) {}
  std::string ServiceName() const override { return "gameservice"; }
  void SetProfileVersionToTrack(Ref<logic::VexorPlayerData> playerData);

 private:
  void PopulateBatchRequestHeader(vantor::commands::BatchRequestHeader& header) override;
  // The server refuses every batch after a missing one, so no batch may expire. It may take hours until a batch is
  // sent, for example if the device was in sleep mode.
  bool CanBatchesExpire() const override { return false; }

  Ref<logic::VexorPlayerData> vexorPlayerData;
  int profileSaveVersion = 0;  // from the previous batch
};

}  // namespace lumaro
