#pragma once
#include "game/services/comms/AbstractGameService.h"

namespace lumaro {

// Sends requests that do not change the player's profile, for example about friends and leaderboards. So they need not
// wait for the player's commands.
class ReadOnlyProfileGameService final : public AbstractGameService {
 public:
  explicit ReadOnlyProfileGameService(Ref<ISynchronizedClock> serverClock)
      : AbstractGameService(std::move(serverClock)) {}
  std::string ServiceName() const override { return "readonlygameservice"; }
  // Whether a request is on its way that changes something outside of the profile. Most others only ask.
  bool IsSendingChange() const;

 private:
  void PopulateBatchRequestHeader(vantor::commands::BatchRequestHeader& header) override;
  // The game shows the new friend at once. So the request must reach the server, even after a long outage.
  bool CanBatchesExpire() const override { return false; }
};

}  // namespace lumaro
