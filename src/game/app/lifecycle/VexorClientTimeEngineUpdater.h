#pragma once
#include "engine/scene/SceneObject.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/platform/VexorTime.h"

namespace lumaro {

// Sets the rules' time to the clock's time in every frame. Countdowns and prices on screens read the rules' time, which
// would otherwise change only when a command runs.
class VexorClientTimeEngineUpdater final : public Component {
 public:
  Ref<logic::IVexorTime> ClientTime;

  void OnUpdate() override;
};

// Keeps the client's time current for as long as `parent` lives.
void StartUpdatingExecutionTime(logic::VexorLegacyClient& client, SceneObject* parent);

}  // namespace lumaro
