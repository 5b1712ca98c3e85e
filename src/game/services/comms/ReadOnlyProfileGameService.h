#pragma once
#include "game/services/comms/AbstractGameService.h"

namespace lumaro {

// Carries what leaves the player's profile alone, such as friends and leaderboards: it need not wait for the player's
// commands.
class ReadOnlyProfileGameService final : public AbstractGameService {
 public:
  explicit ReadOnlyProfileGameService(Ref<ISynchronizedClock> serverClock)
      : AbstractGameService(std::move(serverClock)) {}
  std::string ServiceName() const override { return "readonlygameservice"; }

 private:
  void PopulateBatchRequestHeader(vantor::commands::BatchRequestHeader& header) override;
};

}  // namespace lumaro
