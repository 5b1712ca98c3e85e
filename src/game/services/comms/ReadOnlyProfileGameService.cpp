#include "game/services/comms/ReadOnlyProfileGameService.h"

#include "model/vantor.commands/session.h"

namespace lumaro {

bool ReadOnlyProfileGameService::IsSendingChange() const {
  using enum vantor::commands::RpcType;
  return std::ranges::any_of(
      std::initializer_list{AddFriend, RemoveFriend, UseFriendInviteToken, ScoreInShowdown},
      [this](vantor::commands::RpcType type) { return IsSending(static_cast<int>(type)); });
}

void ReadOnlyProfileGameService::PopulateBatchRequestHeader(vantor::commands::BatchRequestHeader& header) {
  header.preventProfileWrites = true;
}

}  // namespace lumaro
