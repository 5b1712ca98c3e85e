#include "game/services/comms/ReadOnlyProfileGameService.h"

#include "model/vantor.commands/session.h"

namespace lumaro {

void ReadOnlyProfileGameService::PopulateBatchRequestHeader(vantor::commands::BatchRequestHeader& header) {
  header.preventProfileWrites = true;
}

}  // namespace lumaro
