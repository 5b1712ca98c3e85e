#include "game/services/comms/WriteAccessGameService.h"

#include "logic/platform/VexorPlayerData.h"
#include "model/vantor.commands/session.h"

namespace lumaro {

void WriteAccessGameService::SetProfileVersionToTrack(Ref<logic::VexorPlayerData> playerData) {
  vexorPlayerData = std::move(playerData);
  profileSaveVersion = vexorPlayerData->SaveCount();
}

void WriteAccessGameService::PopulateBatchRequestHeader(vantor::commands::BatchRequestHeader& header) {
  header.profileVersion = profileSaveVersion;
  if (vexorPlayerData) profileSaveVersion = vexorPlayerData->SaveCount();
}

}  // namespace lumaro
