#pragma once
#include "engine/scene/SceneObject.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/platform/VexorTime.h"

namespace lumaro {

// Updates the time of src/logic in every frame. Screens use that time for countdowns and prices. Otherwise it would
// only change when a command is executed.
class VexorClientTimeEngineUpdater final : public Component {
 public:
  Ref<logic::IVexorTime> ClientTime;

  void OnUpdate() override;
};

// Updates the client's time in every frame until `parent` is destroyed.
void StartUpdatingExecutionTime(logic::VexorLegacyClient& client, SceneObject* parent);

}  // namespace lumaro
