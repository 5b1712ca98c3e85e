#include "game/app/lifecycle/VexorClientTimeEngineUpdater.h"

namespace lumaro {

void VexorClientTimeEngineUpdater::OnUpdate() {
  if (ClientTime) ClientTime->SetExecutionTimestamp(logic::VexorTime::GetDrovikSafeTime(ClientTime->Now()));
}

void StartUpdatingExecutionTime(logic::VexorLegacyClient& client, SceneObject* parent) {
  if (!parent) return;
  auto* updater = parent->GetComponent<VexorClientTimeEngineUpdater>();
  if (!updater) updater = parent->AddComponent<VexorClientTimeEngineUpdater>();
  updater->ClientTime = &client.Context().Time();
  updater->OnUpdate();
}

}  // namespace lumaro
