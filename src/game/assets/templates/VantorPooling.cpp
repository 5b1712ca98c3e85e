#include "game/assets/templates/VantorPooling.h"

namespace lumaro {

void VantorPooling::OnInjected() { InstanceCreated.Add(this, &VantorPooling::OnCreated); }

void VantorPooling::OnCreated(PooledGameObject* instance) {
  injector->Inject(*instance->Owner());
  for (const Weak<IVantorPoolingListener>& listener : vantorPoolingListeners)
    if (listener) listener->OnVantorPoolInstanceCreated(*instance);
}

void VantorPooling::RemovePoolingListener(IVantorPoolingListener* listener) {
  auto found = std::ranges::find(vantorPoolingListeners, listener);
  if (found != vantorPoolingListeners.end()) vantorPoolingListeners.erase(found);
}

void VantorPooling::OnDiDestroyed() {
  vantorPoolingListeners.clear();
  Dispose();
  for (auto& [id, loaded] : loadedAssets) loaded->Dispose();
  loadedAssets.clear();
}

}  // namespace lumaro
